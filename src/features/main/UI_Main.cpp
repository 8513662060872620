/*
 * Opens the main window, fills in the player's values and runs its countdowns. OnAwake binds the
 * buttons and settles which of them are visible; Start then sets the captions, leads into the
 * guide and starts the countdown for the first payment. Later changes arrive through RefreshUI,
 * the callbacks of the timers and OnUpdate. The values are read from Player() whenever they are
 * shown, so data has to be changed there before a refresh is requested.
 */
#include "features/main/UI_Main.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "features/guide/StepGuide.h"
#include "features/guide/Tutorial.h"
#include "features/main/FirstPaymentCountdown.h"
#include "features/main/MainScene.h"
#include "features/story/StoryManager.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/motion/Clip.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/GlobalUI.h"
#include "ui/UISound.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

DESCRIBED_HERE(UI_Main)

UI_Main::UI_Main() {
    m_needFixed = UIFixedType::Show;
    HOTFIX_CTOR();
}

// ---- Opening
void UI_Main::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    BindButtons();
    m_TimeGift->OnSelectedItem = {this, &UI_Main::SendGetTimeGiftMsg};
    m_GM->SetActive(GameManager::OpenGM());
    ShowPayButtons();
    if (Ref<UIManager> windows = UIManager::GetInstance()) mFixedObj->SetParent(windows->m_transFixed);
    m_firstChargeBtn->SetActive(!Player().mHadFirstPay);
    ShowSignInfo();
    CheckSevenActivityVisible();
    CheckDailyRechargeVisible();
    CheckInvestPlanVisible();
}

void UI_Main::ShowPayButtons() {
    HOTFIX(ShowPayButtons);
    const bool open = GameManager::OpenPay();
    m_VipUpgrade->SetActive(open);
    mWonderfulObj->SetActive(open);
    mPayObj->SetActive(open);
}

// Hides the button for the sign-in rewards, unless the next reward is one of the first four of a round or the last one before it.
// The fourth one is a bear.
void UI_Main::ShowSignInfo() {
    HOTFIX(ShowSignInfo);
    constexpr int kDaysPerRound = 30;
    // The index runs on across rounds: 33 % 30 = 3 shows the bear, while 35 % 30 = 5 hides the
    // button.
    const int day = Player().mCurSignInfo.curIndex % kDaysPerRound;
    if (day >= 5) m_signInfoBtn->SetActive(false);
    if (day != 3 && day != 4) return;
    m_SignInfoTex->text = TextOrDefault(2099002, "四日送熊");
    m_SignInfImg->SetSprite(m_SignInXiong);
}

void UI_Main::Start() {
    HOTFIX(Start);
    LevelOpenText();
    SetCaptions({{mBtnDesc1, 5267},       {mBtnDesc2, 5268},       {mBtnDesc3, 5269},        {mBtnDesc4, 5270},
                 {mBtnDesc5, 5271},       {mBtnDesc6, 5272},       {mBtnDesc7, 5273},        {mBtnDesc8, 5274},
                 {mBtnDesc9, 5275},       {mBtnDesc10, 5276},      {mBtnDesc11, 5277},       {mBtnDesc12, 5278},
                 {mBtnDesc13, 5279},      {mBtnDesc14, 5280},      {mBtnDesc16, 5147},       {mBtnDesc17, 1109},
                 {mBtnDesc18, 1142},      {mGuildBtnDesc, 5319},   {m_MagicbeastText, 1172}, {mIslandBtnDesc, 5534},
                 {mExpeditionDesc, 5431}, {m_WorldBossText, 1231}, {m_DungeonText, 1168}});
    if (!GameManager::GameData()->m_IsNeedGuid) NetGameManager::sendmsg(GAME_MSG_ID::GUIDESTEP, {{"guideid", -1}});
    // Both branches lead to the guide. With the flag at 0 the gift's window comes first, and
    // ShowGuidePanel is called from that routine or when the window is closed.
    if (Player().mNewPlayerGiftData.mNewPlayerGiftFlag != 0) ShowGuidePanel();
    else StartRoutine(ShowNewPlayerGift());
    if (MainScene::Active) MainScene::Active->usound = node().Get<UISound>();
    CheckLevel();
    if (!GameManager::FullScreen()) SetFullScreen();
    Tutorial::Trigger(Player().m_guideId);
    if (TestMillSecond::mInstance) TestMillSecond::mInstance->CheckTime();
}

void UI_Main::SetFullScreen() {
    HOTFIX(SetFullScreen);
    mLeft->SetLocalPos({0, 0, 0});
    mRight->SetLocalPos({70, 0, 0});
    mHead->SetLocalPos({110, -203, 0});
}

// The guide starts when the gift's window is closed, or at once if that window could not be opened.
Routine UI_Main::ShowNewPlayerGift() {
    HOTFIX_ROUTINE(ShowNewPlayerGift);
    co_await While(StoryManager::IsActiveOrPending);
    UIManager::ShowUIForms(UIFormConst::NewPlayerGiftPanel, {Slot<>(this, &UI_Main::ShowGuidePanel)});
    auto inputEnabled = [] { return EventSystem::Current()->Enabled(); };  // true once no window is opening
    // Without this wait, the check below would run while the gift's window is still opening, take
    // it for missing and start the guide too early.
    co_await Until(inputEnabled);
    if (!UIManager::isUIActive(UIFormConst::NewPlayerGiftPanel)) ShowGuidePanel();
}

// Starts the guide, unless the player has finished it or the server has disabled guides.
void UI_Main::ShowGuidePanel() {
    HOTFIX(ShowGuidePanel);
    const bool running = UI_GuidPanel::IsDue();
    // The button and the guide exclude each other. It is hidden as soon as the guide is due, even
    // while BeginGuide still waits for the story.
    stronger->SetActive(!running);
    if (running && GlobalUI::Active) StartRoutine(BeginGuide());
}

Routine UI_Main::BeginGuide() {
    HOTFIX_ROUTINE(BeginGuide);
    co_await While(StoryManager::IsActiveOrPending);
    co_await GlobalUI::Active->CreatGuidPanel();
}

// ---- Refreshing
void UI_Main::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    RefreshUI();
}

void UI_Main::OnUpdate() {
    HOTFIX(OnUpdate);
    // TestMillSecond has no callback, so its static fields are polled here. Once it has stopped,
    // the label is switched off, because ShowLab keeps its last text.
    if (TestMillSecond::isstop != 0) m_FirstChargeTime->text = TestMillSecond::ShowLab;
    else m_FirstChargeTime->SetEnabled(false);
}

void UI_Main::OnDisplay() {
    HOTFIX(OnDisplay);
    LevelOpenText();
    if (!UIManager::isJumpMainUI) CheckLevel();
    ShowEffects(true);
    if (Ref<ClipPlayer> clips = node().Get<ClipPlayer>()) {
        clips->Stop();
        clips->Play();
    }
}

void UI_Main::OnHiding() {
    HOTFIX(OnHiding);
    ShowEffects(false);
    CheckLevelBg->SetActive(false);  // a guide that is still opening is stopped together with the window
}

void UI_Main::ShowEffects(bool shown) {
    HOTFIX(ShowEffects, shown);
    for (const Ref<Node>& effect : mTxlist) effect->SetActive(shown);
    m_MainTaskPreTips->Send(shown ? "ShowTxGameObjs" : "HideTxGameObjs");
}

void UI_Main::OnReconnect() {
    HOTFIX(OnReconnect);
    RefreshUI();
    // After the guide, the tutorial may be waiting for a window to open. Another trigger would replace that step.
    if (!Player().HasUnfinishedGuide()) return;
    constexpr int kRepeatedStep = 10;
    const int step = Player().m_guideId;
    // Start triggers the stored step itself, but after a reconnect the tutorial goes on with the
    // following one: 9 leads to 10 and 11 to 12. Step 10 is the exception and is triggered again
    // as 10.
    Tutorial::Trigger(step == kRepeatedStep ? step : step + 1);
}

void UI_Main::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetMoneyCount();
    CheckBagRedPoint();
}

// ---- The player
void UI_Main::SetMoneyCount() {
    HOTFIX(SetMoneyCount);
    m_GoldNum->text = Global::SetCurrencyShow(Player().m_gold);
    m_DiamondNum->text = std::to_string(Player().m_diamond);
}

void UI_Main::SetHead() {
    HOTFIX(SetHead);
    const PlayerData& player = Player();
    m_Level->text = Format(Show(1100101), player.m_level);
    SetHeroHeadIcon(m_PlayerIcon, player.m_headTabId);
    // If the table has no hero for the avatar, the group's icon stays as it was.
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(player.m_headTabId)) SetGroupIcon(m_PlayerGroup, hero->Group);
    VIPText->text = SetVIP(player.m_vip);
    m_VIPIcon->SetActive(player.m_vip > 0);
}

std::string UI_Main::SetVIP(int num) {
    HOTFIX(SetVIP, num);
    static const std::string titles[] = {"至尊一阶", "至尊二阶", "至尊三阶", "至尊四阶", "至尊五阶", "至尊六阶", "至尊七阶",
                                         "至尊八阶", "至尊九阶", "至尊十阶", "至尊开缘", "至尊化境", "至尊普渡"};
    // Levels count from 1 and the array from 0: level 1 takes titles[0] and text 2099031, level 13
    // takes the last title and text 2099043. Level 0 and levels above 13 give an empty string,
    // which keeps the index within the array.
    return num >= 1 && num <= static_cast<int>(std::size(titles)) ? TextOrDefault(2099030 + num, titles[num - 1]) : "";
}

// ---- Countdowns
void UI_Main::ShowTimeGift() {
    HOTFIX(ShowTimeGift);
    const ItemGifeInfo& gift = Player().m_ItemGifeInfo;
    m_TimeGift->SetActive(gift.m_timeGiftId != 0);
    // An id of 0 means that there is no gift. The cell is hidden then, and no callback is set for
    // its timer.
    if (gift.m_timeGiftId == 0) return;
    if (auto item = TableWrapper<ItemData>::Instance->GetData(gift.m_itemId)) m_TimeGift->SetItemUI(item, gift.m_itemNum, true);
    RefreshTime();
}

void UI_Main::RefreshTime() {
    HOTFIX(RefreshTime);
    // The handler of TimeGiftInfo sets the timer under the same key, GiftTime. Here the window
    // only attaches ShowTime to it.
    SetUITimer(GameConfigData::GiftTime, {this, &UI_Main::ShowTime});
}

void UI_Main::ShowTime(std::int64_t time, std::int64_t id) {
    HOTFIX(ShowTime, time, id);
    ItemGifeInfo& gift = Player().m_ItemGifeInfo;
    // While the timer runs, the field keeps the full duration: 300 stays 300 until the time is up
    // and then becomes 0. That 0 marks the gift as ready, both for the red point below and for
    // SendGetTimeGiftMsg, so it has to be set before the red point is updated.
    if (time <= 0) gift.m_timeGiftTime = 0;  // the server sends only the duration
    m_GiftTime->SetActive(time > 0);
    Utility::ShowTimeBySecond(time, m_GiftTime);
    mMainRedPoint->SetActive(gift.m_timeGiftId != 0 && gift.m_timeGiftTime < 1);
}

void UI_Main::SendGetTimeGiftMsg(int _TabId, Ref<Node> _trs) {
    HOTFIX(SendGetTimeGiftMsg, _TabId, _trs);
    const ItemGifeInfo& gift = Player().m_ItemGifeInfo;
    // A tap on a gift that is not ready only describes the item. Otherwise the gift is requested,
    // and the items are shown when the server's GetTimeGift message arrives without an error.
    if (gift.m_timeGiftTime >= 1) return ShowItemTip(gift.m_itemId);
    NetGameManager::sendmsg(GAME_MSG_ID::GETTIMEGIFT, {{"timeGiftId", gift.m_timeGiftId}});
}

void UI_Main::SetDailyRechargeTime(std::int64_t time, std::int64_t id) {
    HOTFIX(SetDailyRechargeTime, time, id);
    // An expired countdown is hidden, so that no zero time stays on the button.
    m_DailyRechargeTime->SetActive(time > 0);
    Utility::ShowTimeBySecond(time, m_DailyRechargeTime);
}

void UI_Main::SetTime(std::int64_t _time, std::int64_t id) {
    HOTFIX(SetTime, _time, id);
    // Only the text changes here. Unlike the two countdowns above, this one leaves the visibility
    // of its label alone.
    Utility::ShowTimeBySecond(_time, m_LevelGiftTime);
}
