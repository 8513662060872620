/*
 * Shows the boss and the isles, and turns clicks into a fight window, a chest request or a sweep.
 * Everything is drawn from the player's stored data, where position 0 is the boss and position n
 * belongs to item n - 1. Answers from the server reach the window as a refresh in OnRefreshData.
 * Isles whose countdown has ended are collected in m_expiredIsles and requested together once the
 * network is free. The items call the window through mInstance, so OnAwake must have set it before
 * they are drawn or clicked.
 */
#include "features/pve/island/IslesWindow.h"

#include "core/GameManager.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/pve/island/Island.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/tips/TopTips.h"

static int TypeOf(const IslandData& isle) {
    auto row = TableWrapper<HomeBossData>::Instance->GetData(isle.mTabId);
    // An isle without a table row gets type 0. ShowInfo leaves the pictures as they are for types
    // outside its range.
    return row ? row->Type : 0;
}

// ---- Opening
void UI_HomelandChallengePanel::OnAwake() {
    HOTFIX(OnAwake);
    IslandForm::OnAwake();
    // The first window stays registered, and a later one doesn't replace it while the reference is
    // set.
    if (!mInstance) mInstance = this;
    m_Boss1Btn->onClick.Subscribe(this, &UI_HomelandChallengePanel::BossBtn);
    m_Boss2Btn->onClick.Subscribe(this, &UI_HomelandChallengePanel::BossBtn);
    m_MainIsleBtn->onClick.Subscribe(this, &UI_HomelandChallengePanel::ClickBack);
    m_BackBtn->onClick.Subscribe(this, &UI_HomelandChallengePanel::ClickBack);
    m_ClearAllBtn->onClick.Subscribe(this, &UI_HomelandChallengePanel::ClearAllBtn);
    m_HelpBtn->onClick.Subscribe(this, &UI_HomelandChallengePanel::ClickHelp);
}

void UI_HomelandChallengePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // ClickBack hides this node when the window closes, so each opening has to show it again.
    m_IsleBossItem->SetActive(true);
    UpdateCostNum();
    // The stored isles are drawn at once, without waiting for the answer to RequestIsles.
    ShowHomelandUI();
    if (IsActive()) RequestIsles();
}

void UI_HomelandChallengePanel::RequestIsles() {
    HOTFIX(RequestIsles);
    // The isles' base info is requested anew, so the separate requests for expired isles are
    // dropped.
    m_expiredIsles.clear();
    StartRoutine(SendWhenIdle(GAME_MSG_ID::FIELDBASEINFO, {{"type", Island::IsleInfo}}));
}

void UI_HomelandChallengePanel::OnDisplay() {
    HOTFIX(OnDisplay);
    UpdateCostNum();
    ShowHomelandUI();
    // Countdowns that ended while the window was inactive have only noted their position, so their
    // isles are requested now.
    if (!m_expiredIsles.empty()) StartRoutine(RequestExpiredIsles());
}

void UI_HomelandChallengePanel::OnReconnect() {  // the response with an isle may have been lost
    HOTFIX(OnReconnect);
    UpdateCostNum();
    ShowHomelandUI();
    RequestIsles();
}

void UI_HomelandChallengePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshHomelandChallenge>(0);
    // The position is an optional argument. If it is missing, no isle is redrawn and just the
    // costs are updated.
    if (part == RefreshHomelandChallenge::Isle && data.GetInteger(1)) RefreshOneItem(static_cast<int>(*data.GetInteger(1)));
    if (part == RefreshHomelandChallenge::RefreshHomeland) ShowHomelandUI();
    UpdateCostNum();
}

void UI_HomelandChallengePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    UpdateCostNum();
}

// ---- The isles
void UI_HomelandChallengePanel::ShowHomelandUI() {
    HOTFIX(ShowHomelandUI);
    ShowBoss();
    for (int i = 0; i < static_cast<int>(m_IsleItemList.size()); ++i) {
        const auto& item = m_IsleItemList[static_cast<std::size_t>(i)];
        // The ten items stand for positions 1 to 10, so index 0 shows position 1. An item without
        // an isle is hidden.
        auto isle = Island::Isle(i + 1);
        item->SetActive(isle != nullptr);
        if (isle) item->ShowInfo(*isle);
    }
}

void UI_HomelandChallengePanel::RefreshOneItem(int pos) {
    HOTFIX(RefreshOneItem, pos);
    // The boss has no entry in m_IsleItemList, and pos - 1 would turn into a huge index for him.
    if (pos == 0) return ShowBoss();
    auto isle = Island::Isle(pos);
    // With ten items, position 10 uses index 9 and position 11 is ignored.
    if (isle && pos <= static_cast<int>(m_IsleItemList.size()))
        m_IsleItemList[static_cast<std::size_t>(pos - 1)]->ShowInfo(*isle);
}

void UI_HomelandChallengePanel::ShowBoss() {
    HOTFIX(ShowBoss);
    auto boss = Island::Isle(0);
    if (!boss) return;
    const bool dead = boss->mIsDeath != 0;
    if (BossAni) BossAni->Play(dead ? "die" : "idle");
    dieTx->SetActive(dead);
    idleTx->SetActive(!dead);
    // There is one button for the living boss and one for the dead boss. Both call BossBtn, so his
    // window can be opened in either state.
    m_Boss1Btn->SetActive(!dead);
    m_Boss2Btn->SetActive(dead);
    ShowIsleTime(0, m_BossTime);
}

// Shows an isle's countdown. Requests the isle once when the countdown ends, as it can then be fought for again.
void UI_HomelandChallengePanel::ShowIsleTime(int pos, Ref<Text> text) {
    HOTFIX(ShowIsleTime, pos, text);
    // The position and the text are captured by value, because this runs when the countdown ends,
    // long after ShowIsleTime has returned.
    auto onEnd = [this, pos, text] {
        text->SetActive(false);
        m_expiredIsles.push_back(pos);
        // In an inactive window the position stays in the list until OnDisplay starts the routine.
        if (IsActive()) StartRoutine(RequestExpiredIsles());
    };
    text->SetActive(Player().m_TimerManager.GetTime(Island::TimerOf(pos)) > 0);
    ShowCountdown(Island::TimerOf(pos), text, {this, onEnd});
}

Routine UI_HomelandChallengePanel::RequestExpiredIsles() {
    HOTFIX_ROUTINE(RequestExpiredIsles);
    co_await WaitForNetNotBusy();
    // The list is emptied before anything is sent, so several waiting routines don't repeat a
    // request. If isles 3 and 5 expire while the network is busy, the first routine to go on sends
    // both and the second finds an empty list.
    for (int pos : std::exchange(m_expiredIsles, {})) NetGameManager::sendmsg(GAME_MSG_ID::FIELDUPDATEISLE, {{"pos", pos}});
}

void UI_HomelandChallengePanel::ShowOpenedChest() {
    HOTFIX(ShowOpenedChest);
    if (m_CurrentIsleItem) m_CurrentIsleItem->ShowOpened();
}

void UI_HomelandChallengePanel::UpdateCostNum() {
    HOTFIX(UpdateCostNum);
    ShowMoney(m_GoldNum, m_DiamonNum, m_BuildCostNum, m_FightCostNum);
    m_GoldRedpoint->SetActive(Island::IsGoldFingerReady());
}

// ---- The buttons
void UI_HomelandChallengePanel::BossBtn() {
    HOTFIX(BossBtn);
    if (Island::Isle(0)) UIManager::ShowUIForms(UIFormConst::IslandChallengePanel, {RefreshIslandChallenge::Boss, 0});
}

void UI_HomelandChallengePanel::ClearAllBtn() {
    HOTFIX(ClearAllBtn);
    Ask(1237, {this, &UI_HomelandChallengePanel::SweepAll});
}

void UI_HomelandChallengePanel::SweepAll() {
    HOTFIX(SweepAll);
    // The stamina is checked here, in the callback given to Ask, so the value at the time of the
    // answer counts.
    if (Island::Stamina() < 1) return TopTips::ShowTopTips(406);
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::FieldClear, LoadTeam(PlayerPrefsKeys::IslandChallengeTeam), 1, 0, 0});
}

void UI_HomelandChallengePanel::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9524});
}

void UI_HomelandChallengePanel::ClickBack() {
    HOTFIX(ClickBack);
    m_IsleBossItem->SetActive(false);
    CloseUIForm();
}

// ---- An isle
void UI_IsleItem::Awake() {
    HOTFIX(Awake);
    m_GoldIcon->node().GetOrAdd<Button>()->onClick.Subscribe(this, &UI_IsleItem::GoldIconBtn);
    // The pictures of the undefeated and the defeated isle share a handler, so a defeated isle can
    // be opened too.
    for (const Ref<Image>& icon : {m_IsleIcon, m_IsleIcon1})
        icon->node().GetOrAdd<Button>()->onClick.Subscribe(this, &UI_IsleItem::IsleIconBtn);
}

void UI_IsleItem::ShowInfo(const IslandData& isle) {
    HOTFIX(ShowInfo, isle);
    m_Pos = isle.mPos;
    // The window runs the countdown for its items, as it also collects the expired positions. An
    // item without m_Time has no countdown, and its expiry is not noted here.
    if (m_Time) UI_HomelandChallengePanel::mInstance->ShowIsleTime(m_Pos, m_Time);
    const int type = TypeOf(isle);
    if (type < Island::PlainIsle || type > Island::RichIsle) return;
    const bool chest = type == Island::ChestIsle;
    const bool dead = isle.mIsDeath == 1;
    // A chest isle shows the closed chest whatever mIsDeath says, and the two isle pictures are
    // then both hidden. The open chest appears through ShowOpened and lasts until the next
    // ShowInfo.
    m_GoldIcon->SetActive(chest);
    m_GoldIcon1->SetActive(false);
    m_IsleIcon->SetActive(!chest && !dead);
    m_IsleIcon1->SetActive(!chest && dead);
}

void UI_IsleItem::ShowOpened() {
    HOTFIX(ShowOpened);
    m_GoldIcon->SetActive(false);
    m_GoldIcon1->SetActive(true);
}

void UI_IsleItem::GoldIconBtn() {
    HOTFIX(GoldIconBtn);
    // The item is noted before the request is sent, because ShowOpenedChest uses it when the
    // answer arrives.
    UI_HomelandChallengePanel::mInstance->m_CurrentIsleItem = this;
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDBOX, {{"pos", m_Pos}});
}

void UI_IsleItem::IsleIconBtn() {
    HOTFIX(IsleIconBtn);
    UI_HomelandChallengePanel::mInstance->m_CurrentIsleItem = this;
    UIManager::ShowUIForms(UIFormConst::IslandChallengePanel, {RefreshIslandChallenge::Isle, m_Pos});
}
