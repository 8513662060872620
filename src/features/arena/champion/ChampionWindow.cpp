/*
 * Runs the arena's main window, which loads in two steps: the base data first, then the season's
 * ranking. Other methods only set a flag for the request they want, and OnUpdate sends it once the
 * network is idle. Answers come back through OnRefreshData, which redraws the part concerned and
 * queues the next step. The click command in Player() marks a first loading that still waits for
 * its base data; after a fight the window skips that step unless the countdown has run out.
 */
#include "features/arena/champion/ChampionWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/ArenaTickets.h"
#include "features/arena/Rankings.h"
#include "features/arena/champion/ChampionFormationWindow.h"
#include "features/arena/champion/ChampionRanks.h"
#include "features/arena/champion/Champions.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_Team3v3TeamHead.h"
#include "ui/refresh/RefreshArenas.h"

// ---- Opening
void UI_ChampionArenaMainPanel::OnAwake() {
    HOTFIX(OnAwake);
    CloseBtn->onClick.Subscribe(this, &UI_ChampionArenaMainPanel::CloseWin);
    mHelpBtn->onClick.Subscribe(this, &UI_ChampionArenaMainPanel::ClickHelp);
    mBattleBtn->onClick.Subscribe(this, &UI_ChampionArenaMainPanel::ClickBattle);
    mAwardBtn->onClick.Subscribe(this, &UI_ChampionArenaMainPanel::ClickAward);
    mRecordBtn->onClick.Subscribe(this, &UI_ChampionArenaMainPanel::ClickRecord);
    mFormationBtn->onClick.Subscribe(this, &UI_ChampionArenaMainPanel::ClickFormation);
    mBuyTicketBtn->onClick.Subscribe(this, [] { OpenBuyTicket(); });
    SetCaptions({{mTitle, 5149},
                 {mBattleDesc, 5366},
                 {mAwardDesc, 5017},
                 {mRecordDesc, 5463},
                 {mForDesc, 5240},
                 {mTitleDesc2, 5495},
                 {mRankDesc, 5459},
                 {mPointDesc, 5460}});
}

void UI_ChampionArenaMainPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The rows stay hidden until SetRankUI has a ranking to show.
    mItemsRoot->SetActive(false);
    IsFightAfterDealing = false;
    // Requests left from an earlier opening are dropped before SetTime, whose countdown can queue
    // a new one.
    m_baseRequestQueued = false;
    m_rankRequestQueued = false;
    SetTime();
    SetTeamInfo();
    // The command is only read here. It stays until the base data arrives, because OnReconnect and
    // OnRefreshData use it to tell whether the first loading is still under way.
    if (!Player().IsFromClickOpened(CommandType_Champion::MainWin)) {
        // The season may have ended during the fight.
        m_baseRequestQueued = Player().m_TimerManager.GetTime(GameConfigData::ChampionArenaTime) <= 0;
        return Player().AfterFightDeal(WinType_Champion::MainWin);
    }
    Player().AddPreFightWin(WinType_Champion::MainWin);
    QueueBaseRequest();
}

void UI_ChampionArenaMainPanel::OnReconnect() {  // a response may have been lost
    HOTFIX(OnReconnect);
    // If the base data is still awaited, asking for it is enough, since its answer queues the
    // ranking. Otherwise only the ranking can be missing.
    if (Player().IsFromClickOpened(CommandType_Champion::MainWin)) QueueBaseRequest();
    else m_rankRequestQueued = true;
}

void UI_ChampionArenaMainPanel::OnUpdate() {  // a request is dropped while another is pending, maybe from a window above
    HOTFIX(OnUpdate);
    // Waiting keeps the flags set, so a request is delayed and not lost.
    if (!(m_baseRequestQueued || m_rankRequestQueued) || GameManager::GameNet()->iswaiting()) return;
    // At most one request leaves per call, the base data first. If both are queued, the ranking
    // keeps its flag and goes out in a later update, when the network is idle again.
    if (std::exchange(m_baseRequestQueued, false)) return NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORBASEINFO);
    m_rankRequestQueued = false;
    NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORRANKLIST, {{"type", kSeasonRanking}});
}

void UI_ChampionArenaMainPanel::QueueBaseRequest() {
    HOTFIX(QueueBaseRequest);
    m_baseRequestQueued = true;
}

// ---- Refreshing
void UI_ChampionArenaMainPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    SetTime();
    // A missing or different first argument falls back to the enumeration's zero value.
    switch (data.Get<RefreshChampion>(0).value_or(RefreshChampion{})) {
        case RefreshChampion::Base:
            SetTeamInfo();
            // Base data can also be requested when the countdown ends. Then there is no click
            // command, and the ranking is not loaded again.
            if (!Player().IsFromClickOpened(CommandType_Champion::MainWin)) return;
            // Removed before the ranking is queued, so a later base answer does not count as a
            // first loading.
            Player().RemoveChampionCommand(CommandType_Champion::MainWin);
            m_rankRequestQueued = true;
            return;
        case RefreshChampion::Ranking:
            SetRankUI();
            // The ranking is the last step after a fight, so the end is reported here. Clearing
            // the flag keeps later rankings from reporting it again.
            if (std::exchange(IsFightAfterDealing, false)) Player().FinishFightDeal(WinType_Champion::MainWin);
            return;
        case RefreshChampion::Ticket: return SetTicketNum();
        case RefreshChampion::AfterFight:
            // Set before the ranking is requested, so that its answer ends the dealing.
            IsFightAfterDealing = true;
            m_rankRequestQueued = true;
            return SetTeamInfo();
        default: return;
    }
}

void UI_ChampionArenaMainPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetTicketNum();
}

void UI_ChampionArenaMainPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    SetTeamInfo();
}

void UI_ChampionArenaMainPanel::SetTime() {
    HOTFIX(SetTime);
    mTimeDesc->text = Show(Player().mChampionBaseData.mIsOpened ? 5151 : 5478);
    // The callback queues a request for new base data, which brings the state and the standing up
    // to date.
    ShowCountdown(GameConfigData::ChampionArenaTime, mTime, {this, &UI_ChampionArenaMainPanel::QueueBaseRequest});
}

void UI_ChampionArenaMainPanel::SetTeamInfo() {
    HOTFIX(SetTeamInfo);
    mTeamPower->text = std::to_string(Player().CalcChampionArenaAtkAllPower());
    mTeamRank->text = std::to_string(Player().mChampionBaseData.mRank);
    mTeamPoint->text = std::to_string(Player().mChampionBaseData.mPoint);
    // Also called alone for ticket and inventory changes, which do not affect the other values.
    SetTicketNum();
    mPlayerHead->SetItemUI(Player().m_headTabId, Player().m_level);
}

void UI_ChampionArenaMainPanel::SetTicketNum() {
    HOTFIX(SetTicketNum);
    mTicketNum->text = std::to_string(ArenaTickets());
}

void UI_ChampionArenaMainPanel::SetRankUI() {
    HOTFIX(SetRankUI);
    mItemsRoot->SetActive(true);
    // Only the size is fixed here. Rows are read from the leaderboard when the list asks for them,
    // so OnGetItemByIndex has to check the index again.
    mLoopListView->Init(static_cast<int>(Player().mChampionLeaderboard.size()),
                        {this, &UI_ChampionArenaMainPanel::OnGetItemByIndex});
}

Ref<Component> UI_ChampionArenaMainPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    const auto& ranking = Player().mChampionLeaderboard;  // may have been replaced by the all-time ranking
    if (static_cast<std::size_t>(index) >= ranking.size()) return {};
    auto row = list.NewRow<UI_ChampionAreaRankItem>("PointChampionArenaRankItem");
    row->SetItem(*ranking[static_cast<std::size_t>(index)]);
    return row;
}

// ---- The buttons
void UI_ChampionArenaMainPanel::ClickBattle() {
    HOTFIX(ClickBattle);
    // The command must be in place before the window opens, as it marks an opening by click. The
    // award, formation and help windows below get no such command.
    Player().ClickChampionAddCommand(CommandType_Champion::EnemyWin);
    UIManager::ShowUIForms(UIFormConst::ChampionEnemies, {1});
}

void UI_ChampionArenaMainPanel::ClickRecord() {
    HOTFIX(ClickRecord);
    Player().ClickChampionAddCommand(CommandType_Champion::RecordWin);
    UIManager::ShowUIForms(UIFormConst::ChampionFightRecord);
}

void UI_ChampionArenaMainPanel::ClickAward() {
    HOTFIX(ClickAward);
    UIManager::ShowUIForms(UIFormConst::ChampionAward);
}

void UI_ChampionArenaMainPanel::ClickFormation() {
    HOTFIX(ClickFormation);
    Player().mSetDefFormationType = 2;  // ArenaWindow.cpp sets 1; only patches use the difference
    UIManager::ShowUIForms(UIFormConst::ChampionSetFormation, {UI_ChampionArenaSetFormationPanel::Defence});
}

void UI_ChampionArenaMainPanel::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9526});
}

void UI_ChampionArenaMainPanel::CloseWin() {
    HOTFIX(CloseWin);
    UIManager::isJumpMainUI = false;
    CloseUIForm();
}

void UI_ChampionArenaMainPanel::OnClose() {
    HOTFIX(OnClose);
    // Runs for both kinds of opening, although OnInitedData adds the window itself only after a
    // click.
    Player().RemovePreFightWin(WinType_Champion::MainWin);
}
