/*
 * Passes server data and the player's actions on to the two pages of the summon window.
 * UI_CallHeroPanel raises events with a page number, Types or Result, and each page subscribes to
 * them and shows, refreshes or hides itself. The pages find the window through mInstance, so its
 * OnAwake has to run before their Awake. On the first page, UI_CallSelectTypeWin refreshes one
 * UI_CallHeroAloneTable per kind, which in turn sets up its buttons.
 */
#include "features/hero/summon/SummonWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/hero/EnergyBar.h"
#include "net/NetGameManager.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

// ---- Opening and closing
void UI_CallHeroPanel::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    mCloseBtn->onClick.Subscribe(this, &UI_CallHeroPanel::ClosePanel);
    mAddDiamondBtn->onClick.Subscribe(this, &UI_CallHeroPanel::OpenAddDiamondWin);
    mRuleBtn->onClick.Subscribe(this, &UI_CallHeroPanel::ClickOpenRule);
    mEnergy->OnClickSignBtn = {this, &UI_CallHeroPanel::QuestGetHero};
    mEnergy->OnClickOpenRule = {this, &UI_CallHeroPanel::ClickOpenRule};
    mAddDiamondBtn->SetActive(GameManager::OpenPay());
    mCloseBtnDesc->text = Show(5073);
}

void UI_CallHeroPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Closes a result left over from the last time. The first page does not listen to this event
    // and is opened directly below.
    OnInitChildWin.Raise();
    ShowOwned();
    // It may still be hidden from a result.
    mCloseBtn->SetActive(true);
    mMainWin->OpenMainWin();
    ShowScene(true);
}

void UI_CallHeroPanel::ClosePanel() {
    HOTFIX(ClosePanel);
    CloseUIForm();
}

void UI_CallHeroPanel::OnClose() {
    HOTFIX(OnClose);
    // Hides both pages and stops a reveal that is still running.
    OnCloseWin.Raise();
    ShowScene(false);
}

void UI_CallHeroPanel::ShowScene(bool on) {
    HOTFIX(ShowScene, on);
    showjx->SetActive(on);
    callAni->SetActive(on);
}

// ---- Refreshing
void UI_CallHeroPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    ShowOwned();
    const auto page = data.GetInteger(0);
    if (page == Types) RefreshWin(Types);
    // Only a Result refresh carries a second entry, so others must not get to the line below.
    if (page != Result) return;
    // Has to be stored before the page is switched, because the result page reads the heroes from
    // here as soon as the event is raised.
    mAwarItems = data.at(1).As<std::vector<int>>();
    ShowCallResultWin();
}

// The number of tickets decides how a Diamond summon is paid for, so the prices are worked out
// again along with the amounts.
void UI_CallHeroPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    ShowOwned();
    RefreshWin(Types);
}

void UI_CallHeroPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    ShowOwned();
    RefreshWin(Types);
}

void UI_CallHeroPanel::OnDisplay() {  // also restarts a result that was interrupted
    HOTFIX(OnDisplay);
    OnReconnect();
    RefreshWin(Result);
}

void UI_CallHeroPanel::ShowOwned() {
    HOTFIX(ShowOwned);
    const PlayerData& player = Player();
    mEnergy->SetSlider(player.m_heroEnergy, GameConfigData::CallHeroEneryTotal);
    mOwnerDiamond->text = Global::SetCurrencyShow(player.m_diamond);
}

// ---- Called by the pages
void UI_CallHeroPanel::ShowCallAni(int index) {
    HOTFIX(ShowCallAni, index);
    // The index is the kind plus 1, so a Diamond summon plays "CallHero2".
    callAni->Play("CallHero" + std::to_string(index));
}

void UI_CallHeroPanel::ShowCallWin() {
    HOTFIX(ShowCallWin);
    mCloseBtn->SetActive(true);
    OnClickTag.Raise(Types);
}

void UI_CallHeroPanel::ShowCallResultWin() {
    HOTFIX(ShowCallResultWin);
    // While a result is shown, its own close button leads back to the first page through
    // ShowCallWin, which brings this one back.
    mCloseBtn->SetActive(false);
    OnClickTag.Raise(Result);
}

void UI_CallHeroPanel::RefreshWin(int page) {
    HOTFIX(RefreshWin, page);
    OnRefreshWin.Raise(page);
}

// ---- The player's actions
void UI_CallHeroPanel::OpenAddDiamondWin() {
    HOTFIX(OpenAddDiamondWin);
    UIManager::ShowUIForms(UIFormConst::VIP);
}

void UI_CallHeroPanel::ClickOpenRule() {
    HOTFIX(ClickOpenRule);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9506});
}

void UI_CallHeroPanel::QuestGetHero() {
    HOTFIX(QuestGetHero);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::HEROENERGY)) return;  // a second request could spend energy again
    NetGameManager::sendmsg(GAME_MSG_ID::HEROENERGY);
}

// ---- The first page
void UI_CallSelectTypeWin::Awake() {
    HOTFIX(Awake);
    auto window = UI_CallHeroPanel::mInstance;
    window->OnClickTag.Subscribe(this, &UI_CallSelectTypeWin::ClickWinSwitch);
    window->OnRefreshWin.Subscribe(this, &UI_CallSelectTypeWin::RefreshWin);
    window->OnCloseWin.Subscribe(this, &UI_CallSelectTypeWin::CloseWin);
}

void UI_CallSelectTypeWin::OpenMainWin() {
    HOTFIX(OpenMainWin);
    mWinObj->SetActive(true);
    // These are the timers that the CallRoleData message sets. Their callbacks write into the
    // first two tables.
    SetUITimer(GameConfigData::CallHeroNormalTimer, {this, &UI_CallSelectTypeWin::ShowNormalTime});
    SetUITimer(GameConfigData::CallHeroDiamondTimer, {this, &UI_CallSelectTypeWin::ShowDiamondTime});
    ShowTables();
}

void UI_CallSelectTypeWin::ClickWinSwitch(int page) {
    HOTFIX(ClickWinSwitch, page);
    if (page == UI_CallHeroPanel::Types) OpenMainWin();
    else CloseWin();
}

void UI_CallSelectTypeWin::RefreshWin(int page) {
    HOTFIX(RefreshWin, page);
    if (page == UI_CallHeroPanel::Types) ShowTables();
}

void UI_CallSelectTypeWin::ShowTables() {
    HOTFIX(ShowTables);
    for (const auto& table : mTables) table->SetUI();
}

void UI_CallSelectTypeWin::CloseWin() {
    HOTFIX(CloseWin);
    mWinObj->SetActive(false);
}

// The text for the free summon falls back to the caption of the free button. {0} keeps the place
// for the time, and without any text the line stays empty, tags included.
static void ShowFreeCountdown(std::int64_t seconds, const std::string& color, const Ref<Text>& text) {
    const std::string free = TextOrDefault(2099068, Global::TextOf(5118));
    const std::string line = free.empty() ? "" : free + " <color=" + color + "><size=40>{0}</size></color>\n\n\r\t";
    Utility::ShowTimeBySecond(seconds, line, text);
}

void UI_CallSelectTypeWin::ShowNormalTime(std::int64_t seconds) {
    HOTFIX(ShowNormalTime, seconds);
    // Relies on the order of mTables: Normal has to come first and Diamond second.
    ShowFreeCountdown(seconds, "#1AC7F9FF", mTables.front()->m_TimeDesc);
}

void UI_CallSelectTypeWin::ShowDiamondTime(std::int64_t seconds) {
    HOTFIX(ShowDiamondTime, seconds);
    ShowFreeCountdown(seconds, "#FFFF00", mTables.at(1)->m_TimeDesc);
}

// ---- One kind of summons
void UI_CallHeroAloneTable::SetUI() {
    HOTFIX(SetUI);

    struct KindInfo {
        int payment;  // item id of the tickets or points
        int name;  // text id
        bool hasCountdown;  // for the next free summon
    };

    const PlayerData& player = Player();
    // Built anew on each call because the countdown flags depend on the player's current state.
    // The entries follow the order of SummonKind, so Diamond (1) gets tickets 9 and name 5116.
    const KindInfo infos[] = {{8, 5115, player.mNormalCallState != enumCallHeroState::Free},
                              {9, 5116, player.mDiamondCallState != enumCallHeroState::Free},
                              {14, 5117, false}};
    const KindInfo& info = infos[static_cast<int>(mCurType)];
    mPropTabId = info.payment;
    // While a summon is free, there is nothing to count down to. Friendship has no free summons at
    // all.
    m_TimeDesc->SetActive(info.hasCountdown);
    m_TypeName->text = Global::TextOf(info.name);
    // Friendship points are kept in a field of the player, not counted as an item. Their item id
    // serves for the icon.
    const std::int64_t owned = mCurType == SummonKind::Friendship ? player.m_friendPoint : player.GetItemCount(info.payment);
    mOwnerNum->text = std::to_string(owned);
    SetItemIcon(m_ItemIcon, info.payment);
    for (const auto& button : mBtns) {
        // Has to be set first, since SetUIFirstPage derives the row, the payment and the free
        // state from it.
        button->mCurType = mCurType;
        button->SetUIFirstPage();
    }
}
