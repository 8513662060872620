#include "features/arena/crystal/CrystalArenaWindow.h"

#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/ArenaTickets.h"
#include "features/friends/PlayerCard.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/team/TeamWindow.h"
#include "ui/tips/TopTips.h"

// ---- The window
void UI_CrystalArenaPanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    SetCaptions({{mTitleDesc, 5149},
                 {mTitleDesc2, 5148},
                 {mRemainTimeDesc, 5151},
                 {mBattleBtnDesc, 5102},
                 {mAwardBtnDesc, 5238},
                 {mRecordBtnDesc, 5239},
                 {mDefBtnDesc, 5240},
                 {mTitleDesc3, 5187}});
    mRankDesc->text = Show(5242) + ":";
    mPointDesc->text = Show(5243) + ":";
}

void UI_CrystalArenaPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mMainWin->HideRankRootObj();
    OnClickTag.Raise({});
    RequestState();
}

void UI_CrystalArenaPanel::RequestState() {
    HOTFIX(RequestState);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENABASEINFO);
}

void UI_CrystalArenaPanel::OnUpdate() {
    HOTFIX(OnUpdate);
    const bool running = Player().m_TimerManager.GetTime(GameConfigData::CrystalDailyEndTime) > 0;
    if (std::exchange(m_dayCountdownRunning, running) && !running) StartRoutine(RequestNewDay());
}

Routine UI_CrystalArenaPanel::RequestNewDay() {  // a new day brings new free fights
    HOTFIX_ROUTINE(RequestNewDay);
    co_await Seconds(1);  // the countdown may end up to a second too early
    co_await SendWhenIdle(GAME_MSG_ID::ARENABASEINFO);
}

void UI_CrystalArenaPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.size() > 1) return mMainWin->ShowValue(data.Get<RefreshCrystalValue>(1).value_or(RefreshCrystalValue{}));
    const RefreshCrystalArena part = data.Get<RefreshCrystalArena>(0).value_or(RefreshCrystalArena{});
    switch (part) {
        case RefreshCrystalArena::State:
            mMainWin->OpenMainWin();
            if (mMainWin->IsFormationEmpty) mMainWin->OpenFormationWin();
            break;
        case RefreshCrystalArena::Ranks: mMainWin->UpdateScrollData(); break;
        case RefreshCrystalArena::RequestAgain:
            RequestState();
            OnClickTag.Raise(part);
            break;
        default: OnClickTag.Raise(part);
    }
}

void UI_CrystalArenaPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    mMainWin->ShowValue(RefreshCrystalValue::Tickets);
}

void UI_CrystalArenaPanel::OnDisplay() {  // shows responses that arrived while another window covered this one
    HOTFIX(OnDisplay);
    if (!Player().mCrystalRanklist.empty()) mMainWin->UpdateScrollData();
    mMainWin->OpenMainWin();
}

void UI_CrystalArenaPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    UI_TeamWindow::CloseAll();
    UIManager::CloseUIForms(UIFormConst::CrystalArenaEnemies);
    RequestState();
}

// ---- The main page
void UI_CrystalMainWin::Awake() {
    HOTFIX(Awake);
    CloseBtn->onClick.Subscribe(this, &UI_CrystalMainWin::CloseWin);
    mAwardBtn->onClick.Subscribe(this, &UI_CrystalMainWin::OpenAwardWin);
    mRecordBtn->onClick.Subscribe(this, &UI_CrystalMainWin::OpenRecordWin);
    mDefFormationBtn->onClick.Subscribe(this, &UI_CrystalMainWin::OpenFormationWin);
    mBuyTicketBtn->onClick.Subscribe(this, &UI_CrystalMainWin::OpenBuyTicketWin);
    mBattleBtn->onClick.Subscribe(this, &UI_CrystalMainWin::OpenEnemyWin);
    mHelpBtn->onClick.Subscribe(this, &UI_CrystalMainWin::OpenHelpWin);
}

void UI_CrystalMainWin::OpenMainWin() {
    HOTFIX(OpenMainWin);
    SetCrystalState();
    ShowCountdown(GameConfigData::CrystalArenaSeasonTime, mSeasonTime);
    SetMyInfo();
    QuestRankInfo();
}

void UI_CrystalMainWin::ShowValue(RefreshCrystalValue value) {
    HOTFIX(ShowValue, value);
    if (value == RefreshCrystalValue::Tickets) MyTicketNum->text = std::to_string(ArenaTickets());
    if (value == RefreshCrystalValue::Defence) SetCrystalState();
    if (value == RefreshCrystalValue::Power) MyPower->text = std::to_string(Player().mCrystalPower);
}

void UI_CrystalMainWin::SetCrystalState() {
    HOTFIX(SetCrystalState);
    IsFormationEmpty =
        std::ranges::none_of(Player().mFormationHeroGuids4CrystalArena, [](std::int64_t guid) { return guid > 0; });
}

void UI_CrystalMainWin::SetMyInfo() {
    HOTFIX(SetMyInfo);
    const PlayerData& player = Player();
    ShowPlayerHead(*this, player.m_headTabId, {MyHeadIcon, mFrameBK, mCamp});
    MyLevel->text = std::to_string(player.m_level);
    MyRank->text = std::to_string(player.mCrystalRank);
    MyPoint->text = std::to_string(player.mCrystalPoint);
    ShowValue(RefreshCrystalValue::Power);
    ShowValue(RefreshCrystalValue::Tickets);
}

// ---- The ranking
void UI_CrystalMainWin::QuestRankInfo() {
    HOTFIX(QuestRankInfo);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENARANKINGLIST);
}

void UI_CrystalMainWin::HideRankRootObj() {
    HOTFIX(HideRankRootObj);
    mRankRootObj->SetActive(false);
}

void UI_CrystalMainWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    mRankRootObj->SetActive(true);
    mLoopListView->Init(static_cast<int>(Player().mCrystalRanklist.size()), {this, &UI_CrystalMainWin::OnGetItemByIndex});
}

Ref<Component> UI_CrystalMainWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_CrystalPointRankItem>("CrystalPointRankItem");
    row->SetItem(*Player().mCrystalRanklist.at(static_cast<std::size_t>(index)), index + 1);
    return row;
}

void UI_CrystalPointRankItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_CrystalPointRankItem::ClickHead);
    SetCaptions({{mPointDesc, 5243}});
}

void UI_CrystalPointRankItem::SetItem(const CrystalArenaRankData& data, int rank) {
    HOTFIX(SetItem, data, rank);
    mPlayerGuild = data.PlayerGuid;
    ShowPlayerHead(*this, data.PlayerHeadTabId, {mPlayerHeadIcon, mFrameBK, mCampIcon});
    ShowRank(rank, mRank, {mRank1, mRank2, mRank3});
    mPlayerName->text = data.PlayerName;
    mPlayerPower->text = std::to_string(data.PlayerPower);
    mPoint->text = std::to_string(data.PlayerPoint);
    mPlayerLevel->text = std::to_string(data.PlayerLevel);
}

void UI_CrystalPointRankItem::ClickHead() {
    HOTFIX(ClickHead);
    RequestPlayerCard(mPlayerGuild, UIFormConst::CrystalArena);
}

// ---- Buttons
void UI_CrystalMainWin::OpenEnemyWin() {
    HOTFIX(OpenEnemyWin);
    SetCrystalState();  // the defence is known since the login, even if the arena has not responded yet
    if (IsFormationEmpty) return TopTips::ShowTopTips(212);
    UIManager::ShowUIForms(UIFormConst::CrystalArenaEnemies);
}

void UI_CrystalMainWin::OpenFormationWin() {
    HOTFIX(OpenFormationWin);
    std::vector<std::int64_t> team = Player().mFormationHeroGuids4CrystalArena;
    team.resize(6);  // one hero for each position; 0: none
    UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::ArenaDefence, team});
}

void UI_CrystalMainWin::OpenBuyTicketWin() {
    HOTFIX(OpenBuyTicketWin);
    OpenBuyTicket();
}

void UI_CrystalMainWin::OpenAwardWin() {
    HOTFIX(OpenAwardWin);
    UIManager::ShowUIForms(UIFormConst::CrystalArenaAward, {0});
}

void UI_CrystalMainWin::OpenRecordWin() {
    HOTFIX(OpenRecordWin);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENAFIGHTRECORD);
}

void UI_CrystalMainWin::OpenHelpWin() {
    HOTFIX(OpenHelpWin);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9508});
}

void UI_CrystalMainWin::CloseWin() {
    HOTFIX(CloseWin);
    UIManager::isJumpMainUI = false;
    UIManager::CloseUIForms(UIFormConst::CrystalArena);
}
