/*
 * Shows the player's team and the season ranking and leads to the other windows of the team arena.
 * Most requests are first marked in two flags, which OnUpdate works off while the network is idle.
 * The answer with the base data decides in OnBaseInfo whether the ranking is wanted, whether a
 * missing defence opens the formation and whether a newly joined team is shown. The ranking answer
 * fills the list and then follows a chat link. Player() holds the data, so it must be up to date
 * before a refresh is sent here.
 */
#include "features/arena/team/TeamHallWindow.h"

#include "battle/IsFighting.h"
#include "core/GameManager.h"
#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "features/arena/Rankings.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamRankRow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

static const ArenaTeamBaseData& Base() { return Player().mArenaTeamBaseData; }

// ---- Opening
void UI_Team3v3HallPanel::OnAwake() {
    HOTFIX(OnAwake);
    CloseBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::CloseWin);
    mHelpBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::ClickHelpBtn);
    mBattleBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::ClickBattleBtn);
    mSettingBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::ClickSettingBtn);
    mAwardBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::ClickAwardBtn);
    mRecordBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::ClickRecordBtn);
    mFormationBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::OpenFormationWin);
    mHallBtn->onClick.Subscribe(this, &UI_Team3v3HallPanel::ClickHallTeamBtn);
    SetCaptions({{mAwardDesc, 5017},
                 {mRecordDesc, 5463},
                 {mForDesc, 5240},
                 {mHallDesc, 5461},
                 {mTitle, 5149},
                 {mBattleDesc, 5366},
                 {mTitleDesc2, 5471},
                 {mRankDesc, 5459},
                 {mPointDesc, 5460}});
}

void UI_Team3v3HallPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mIsFromChat = data.GetInteger(0) == 1;
    // Marks left from an earlier opening must not act on this one. The ranking is queued again
    // when the base data arrives.
    m_rankRequestQueued = false;
    m_openTeamWhenKnown = false;
    mItemsRoot->SetActive(false);
    SetTime();
    SetTeamInfo();
    QueueBaseRequest();
}

void UI_Team3v3HallPanel::OnReconnect() {  // a response may have been lost
    HOTFIX(OnReconnect);
    QueueBaseRequest();
}

void UI_Team3v3HallPanel::OnUpdate() {  // a request is dropped while another is pending, maybe from a window above this one
    HOTFIX(OnUpdate);
    if (!(m_baseRequestQueued || m_rankRequestQueued) || GameManager::GameNet()->iswaiting()) return;
    // The base data goes first, because its answer sets or clears the ranking request. With both
    // queued, the ranking waits for a later update that finds the network idle.
    if (std::exchange(m_baseRequestQueued, false)) return NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMBASEINFO);
    m_rankRequestQueued = false;
    QuestRankData();
}

void UI_Team3v3HallPanel::QuestRankData() {
    HOTFIX(QuestRankData);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMRANKLIST, {{"type", kSeasonRanking}});
}

// ---- Refreshing
void UI_Team3v3HallPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    SetTime();
    switch (data.Get<RefreshTeamHall>(0).value_or(RefreshTeamHall{})) {
        case RefreshTeamHall::Base: return OnBaseInfo();
        case RefreshTeamHall::Team:
            SetTeamInfo();
            m_rankRequestQueued = true;
            return;
        case RefreshTeamHall::Ranking:
            m_rankRequestQueued = false;  // after a fight the opponents' window requests the ranking, too
            SetRankUI();
            return OpenTeamFromChat();
        // If the team is already known, there is nothing to wait for. Otherwise OnBaseInfo opens
        // the team's window once HasTeam() is true.
        case RefreshTeamHall::Joined: m_openTeamWhenKnown = !HasTeam(); return;
        default: return;
    }
}

void UI_Team3v3HallPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    // Only this one state is turned back; a state set by another window is kept.
    if (Player().mTeam3v3WinState == Team3v3_State::Team3v3_RefreshMainWin)
        Player().mTeam3v3WinState = Team3v3_State::Team3v3_MainWin;
    SetTeamInfo();
}

void UI_Team3v3HallPanel::OnBaseInfo() {
    HOTFIX(OnBaseInfo);
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_MainWin;
    SetTeamInfo();
    // A base request that is still queued would only fetch again what has just arrived.
    m_baseRequestQueued = false;
    m_rankRequestQueued = Base().mCurState > 0;
    if (!m_rankRequestQueued) mItemsRoot->SetActive(false);
    // Turning the page makes that window request the ranking itself, and its answer then clears
    // the mark set above. During a fight nothing is sent, and the battle flag stays set for a
    // later base answer.
    if (m_rankRequestQueued && Player().mFromTeam3v3Battle && !IsFighting())  // the opponents' window is open again, too
        UIManager::RefreshUIForms(UIFormConst::Team3v3Enemy, {RefreshTeamEnemies::BackFromFight});
    if (!HasTeamDefence()) OpenFormationWin();
    // HasTeam() has to be tested first: without a team the mark is not touched and waits for the
    // next base answer.
    if (HasTeam() && std::exchange(m_openTeamWhenKnown, false)) UIManager::ShowUIForms(UIFormConst::Team3v3MyTeam);
}

void UI_Team3v3HallPanel::SetTime() {
    HOTFIX(SetTime);
    mTimeDesc->text = Show(Base().mIsOpened ? 5151 : 5478);
    // The callback only queues the request, since a message sent directly could meet a pending one
    // and be lost.
    ShowCountdown(GameConfigData::ArenaTeam3v3Time, mTime, {this, &UI_Team3v3HallPanel::QueueBaseRequest});
}

void UI_Team3v3HallPanel::QueueBaseRequest() {
    HOTFIX(QueueBaseRequest);
    m_baseRequestQueued = true;
}

void UI_Team3v3HallPanel::SetTeamInfo() {
    HOTFIX(SetTeamInfo);
    const ArenaTeamBaseData& team = Base();
    mHasDefineTeameObj->SetActive(IsTeamRegistered());
    mDisDefineTeamObj->SetActive(!IsTeamRegistered());
    if (!IsTeamRegistered()) return;
    mTeamName->text = team.mTeamName;
    mTeamId->text = "ID " + std::to_string(team.mTeamGid);
    mTeamPower->text = std::to_string(team.mTeamPower);
    mTeamRank->text = std::to_string(team.mTeamRank);
    mTeamPoint->text = std::to_string(team.mPoint);
    for (std::size_t i = 0; i < mHeads.size(); ++i) {
        // With two records, the third head gets a default one. The captain is found by id here,
        // not by the first place as in ShowHeads.
        const ArenaTeamHeadData member = RecordOrDefault(team.mHeadDatas, i);
        mHeads[i]->SetMember(member.mPlayerGid, member.mPlayerHeadTabId, member.mPlayerLevel,
                             member.mPlayerGid == team.mCaptainGid);
    }
}

void UI_Team3v3HallPanel::SetRankUI() {
    HOTFIX(SetRankUI);
    mItemsRoot->SetActive(true);
    mLoopListView->Init(static_cast<int>(Player().mArenaTeamRankDatas.size()), {this, &UI_Team3v3HallPanel::OnGetItemByIndex});
}

Ref<Component> UI_Team3v3HallPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    const auto& ranking = Player().mArenaTeamRankDatas;  // may have been replaced by the all-time ranking
    // If 50 rows were set up and the list then shrinks to 20, rows 20 to 49 give no item. A
    // replacement of the same length passes this check.
    if (static_cast<std::size_t>(index) >= ranking.size()) return {};
    auto row = list.NewRow<UI_Team3v3HallItem>("Point3V3RankItem");
    row->SetItem(*ranking[static_cast<std::size_t>(index)]);
    return row;
}

// ---- The buttons
void UI_Team3v3HallPanel::OpenTeamFromChat() {
    HOTFIX(OpenTeamFromChat);
    // The flag is cleared even if the team is registered, so a link acts once and later ranking
    // answers open nothing.
    if (std::exchange(mIsFromChat, false) && !IsTeamRegistered()) ClickHallTeamBtn();
}

void UI_Team3v3HallPanel::ClickHallTeamBtn() {
    HOTFIX(ClickHallTeamBtn);
    UIManager::ShowUIForms(HasTeam() ? UIFormConst::Team3v3MyTeam : UIFormConst::Team3v3HallTeams);
}

void UI_Team3v3HallPanel::OpenFormationWin() {
    HOTFIX(OpenFormationWin);
    // A copy, so that the padding does not reach the player data. The heroes {11, 12} become {11,
    // 12, 0, 0, 0, 0}, and entries after the sixth are cut off.
    std::vector<std::int64_t> defence = Base().mDefFormationGids;
    defence.resize(6);  // one hero for each position; 0: none
    // The chat mark is handed to the formation and cleared here. Otherwise the next ranking answer
    // could open a team window as well.
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::Team3v3Defence, defence, std::exchange(mIsFromChat, false)});
}

void UI_Team3v3HallPanel::ClickHelpBtn() {
    HOTFIX(ClickHelpBtn);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9520});
}

void UI_Team3v3HallPanel::ClickBattleBtn() {
    HOTFIX(ClickBattleBtn);
    // Asked at each click and not once at opening, so a change of captain in the meantime counts.
    if (IsCaptain()) UIManager::ShowUIForms(UIFormConst::Team3v3Enemy);
    else TopTips::ShowTopTips(298);
}

void UI_Team3v3HallPanel::ClickSettingBtn() {
    HOTFIX(ClickSettingBtn);
    if (IsCaptain()) UIManager::ShowUIForms(UIFormConst::Team3v3AdjustSort);
    else TopTips::ShowTopTips(298);
}

void UI_Team3v3HallPanel::ClickAwardBtn() {
    HOTFIX(ClickAwardBtn);
    UIManager::ShowUIForms(UIFormConst::Team3v3Award);
}

void UI_Team3v3HallPanel::ClickRecordBtn() {
    HOTFIX(ClickRecordBtn);
    if (IsTeamRegistered()) UIManager::ShowUIForms(UIFormConst::Team3v3BattleRecord);
    else TopTips::ShowTopTips(376);
}

void UI_Team3v3HallPanel::CloseWin() {
    HOTFIX(CloseWin);
    mItemsRoot->SetActive(false);
    CloseUIForm();
}

void UI_Team3v3HallPanel::OnClose() {  // also when a player without a defence leaves the formation
    HOTFIX(OnClose);
    // Reset here and not in CloseWin, which runs only for the close button.
    UIManager::isJumpMainUI = false;
}

// ---- A member
void UI_Team3v3HeadSignalWithCaptainIcon::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_Team3v3HeadSignalWithCaptainIcon::ClickHeadIcon);
}

void UI_Team3v3HeadSignalWithCaptainIcon::SetMember(std::int64_t gid, int heroTabId, int level, bool isCaptain) {
    HOTFIX(SetMember, gid, heroTabId, level, isCaptain);
    mPlayrGid = gid;
    SetItemUI(heroTabId, level, isCaptain);
    // Depends on the hero and not on the player: a member whose hero id has no table record gets
    // the default icon, too.
    mDefaultIcon->SetActive(!TableWrapper<HeroData>::Instance->GetData(heroTabId));
}

void UI_Team3v3HeadSignalWithCaptainIcon::ClickHeadIcon() {
    HOTFIX(ClickHeadIcon);
    RequestArenaPlayerCard(mPlayrGid, UIFormConst::Team3v3MainWin);
}
