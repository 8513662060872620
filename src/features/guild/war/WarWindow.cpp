/*
 * Runs the main window of the guild war, with one tab for the hall and one for the battle. What it
 * shows is read from Player(); the message handlers update that state and then call OnRefreshData
 * with the part to redraw. ClickTogEvent carries out a change of tab, and ShowBattle chooses the
 * view that fits the current phase. A guild that has not joined is kept on the hall's tab. The
 * buttons send a message or open another window.
 */
#include "features/guild/war/WarWindow.h"

#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "features/guild/GuildIdentity.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/Army.h"
#include "features/guild/war/ComingRound.h"
#include "features/guild/war/Knockout.h"
#include "features/guild/war/PointsRace.h"
#include "features/guild/war/WarPhase.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/input/Tabs.h"
#include "ui/tips/TopTips.h"

namespace {
// The values are sent as "type" when the state is requested, so they must match those in the
// GuildWarInfo handler.
enum Tab { kHall, kBattle };
}  // namespace

static const ThehallBaseInfo& Hall() { return Player().mThehallbaseinfo; }

static bool AreFinalsOn() {  // also while they are being prepared
    return CurrentWarPhase() == WarPhase::BeforeFinals || CurrentWarPhase() == WarPhase::Finals;
}

// ---- Opening
void UI_GuildBattlePanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_HelpBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::HelpPanel, {9522}); });
    // The ranking and the records open only for a guild that has joined, while the help and the
    // awards are open to everyone.
    m_GuildRankBtn->onClick.Subscribe(this, [this] { OpenIfInWar(UIFormConst::GuildBattleRankPanel); });
    m_GuildBattleRecordBtn->onClick.Subscribe(this, [this] { OpenIfInWar(UIFormConst::GuildBattleRecordPanel); });
    m_GuildBattleAwardBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::GuildBattleAwardPanel); });
    m_JoinBtn->onClick.Subscribe(this, [] { NetGameManager::sendmsg(GAME_MSG_ID::GUILDWARJOIN); });
    m_MyTeamBtn->onClick.Subscribe(this, &UI_GuildBattlePanel::ClickMyTeam);
    m_SetFormationBtn->onClick.Subscribe(this, &UI_GuildBattlePanel::ClickSetFormation);
    m_CloseBtn->onClick.Subscribe(this, &UI_GuildBattlePanel::CloseUIForm);
    // The order of the tabs gives their numbers: m_Tog1 is kHall (0) and m_Tog2 is kBattle (1).
    BindTabs(std::array{m_Tog1, m_Tog2}, {this, &UI_GuildBattlePanel::ClickTogEvent});
    SetCaptions({{m_Title1, 1213},
                 {m_Title2, 1214},
                 {m_SetFormationText, 5470},
                 {m_RankText, 1215},
                 {m_IntegralDes, 1216},
                 {m_JoinBtnDes, 1218},
                 {m_MyTeamBtnDes, 5103}});
}

void UI_GuildBattlePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The hall's state is requested only if the caller asks for it. Otherwise the window opens
    // with the stored state.
    if (data.Get<RefreshGuildBattle>(0) == RefreshGuildBattle::SendThehallMsg) RequestState(kHall);
    // The stored number is the tab plus one: 1 for the hall, 2 for the battle.
    const bool wasOnBattle = Player().mGuildBattleUIType == kBattle + 1;  // for example before a replay
    const int tab = wasOnBattle && Hall().m_join != 0 ? kBattle : kHall;
    m_tab = kHall;  // so that ClickTogEvent requests the battle's state if it opens that tab
    (tab == kBattle ? m_Tog2 : m_Tog1)->SetOn(true);
    // If SetOn has already led to ClickTogEvent, this second call finds the tab unchanged and
    // sends no second request.
    ClickTogEvent(tab);
}

void UI_GuildBattlePanel::RequestState(int tab) {
    HOTFIX(RequestState, tab);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDWARINFO, {{"type", tab}}));
}

void UI_GuildBattlePanel::ClickTogEvent(int tab) {
    HOTFIX(ClickTogEvent, tab);
    // Turned away before anything is stored, so m_tab and the remembered tab keep their values.
    // IsInWar has already told the player why.
    if (tab == kBattle && !IsInWar()) return m_Tog1->SetOn(true);
    // Stores the new tab and compares the old one with it in a single step. Going from 0 to 1
    // gives true; a repeated call with 1 gives false, which prevents another request. ShowBattle
    // reads m_tab, so this must come before it.
    const bool changed = std::exchange(m_tab, tab) != tab;
    Player().mGuildBattleUIType = tab + 1;
    m_HallInfoObj->SetActive(tab == kHall);
    ShowThehallInfo();
    ShowBattle();
    if (changed && tab == kBattle) RequestState(kBattle);
}

void UI_GuildBattlePanel::OnReconnect() {  // the response to a search or a request may have been lost
    HOTFIX(OnReconnect);
    m_PointsRaceObj->EndSearch();
    // Requested on both tabs, because the phase and whether the guild has joined are part of the
    // hall's state.
    RequestState(kHall);
    if (m_tab == kBattle) RequestState(kBattle);
}

void UI_GuildBattlePanel::OnDisplay() {  // shows what has arrived while another window was open
    HOTFIX(OnDisplay);
    ShowThehallInfo();
    ShowBattle();
}

// ---- Refreshing
void UI_GuildBattlePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshGuildBattle>(0);
    if (!part) return;
    switch (*part) {
        case RefreshGuildBattle::ThehallUI: return ShowThehallInfo();
        case RefreshGuildBattle::RefreshPointsRace: return m_PointsRaceObj->ShowUI();
        case RefreshGuildBattle::RefreshMatchTime:  // second argument: whether an enemy was found
            // Without a second argument, the refresh counts as a successful search.
            if (data.Get<bool>(1).value_or(true)) return m_PointsRaceObj->MatchTime();
            return m_PointsRaceObj->EndSearch();
        case RefreshGuildBattle::RefreshFightTime:  // the hall shows the guild's new points
            m_PointsRaceObj->ShowUI();
            return ShowThehallInfo();
        case RefreshGuildBattle::ShowTheHallUI:  // the new state may belong to the next phase
        case RefreshGuildBattle::ShowBattleHallUI:
            if (m_tab == kBattle && Hall().m_join == 0) return m_Tog1->SetOn(true);  // not joined: a new war has begun
            ShowThehallInfo();
            return ShowBattle();
        // Has a meaning only as an argument for opening the window, where OnInitedData handles it.
        case RefreshGuildBattle::SendThehallMsg: return;
    }
}

// ---- The hall
void UI_GuildBattlePanel::ShowThehallInfo() {
    HOTFIX(ShowThehallInfo);
    const Records<TeamList>& teams = Player().mTeamList;
    // Summed in 64 bits, as the total of all teams can exceed the range of an int.
    std::int64_t power = 0;
    for (const auto& team : teams) power += team->m_power;
    m_Power->text = std::to_string(power);
    m_MyGuildNum->text = std::to_string(Army::Teams().size()) + "/" + std::to_string(teams.size());
    ShowGuild();
    ShowCountdownOfPhase();
    m_MyGuildLoopListView->Init(static_cast<int>(teams.size()), {this, &UI_GuildBattlePanel::GetTeam});
}

void UI_GuildBattlePanel::ShowGuild() {
    HOTFIX(ShowGuild);
    const bool joined = Hall().m_join != 0;
    const int identity = Player().mPlayerGuildInfo.mPlayerIdentity;
    m_CurrentRank->text = joined ? std::to_string(Hall().m_ranknum) : "--";
    m_Integral->text = joined ? std::to_string(Hall().m_integral) : "--";
    // Set in both directions, so that the button becomes usable again when a new war begins and
    // the guild has not joined yet.
    m_JoinBtn->interactable = !joined;
    SetGrey(m_JoinBtn->image, joined);
    m_MyTeamBtnPoint->SetActive(Hall().m_point == 1);
    // Hides the button from ordinary members. Whether the army may be changed at the moment is
    // checked separately when it is clicked.
    m_SetFormationBtn->SetActive(identity == kGuildLeader || identity == kGuildOfficer);
}

void UI_GuildBattlePanel::ShowCountdownOfPhase() {
    HOTFIX(ShowCountdownOfPhase);
    if (AreFinalsOn()) m_CountdownDes->text = Show(1247);
    if (CurrentWarPhase() == WarPhase::Race) m_CountdownDes->text = Show(1217);
    if (CurrentWarPhase() == WarPhase::Over) m_CountdownDes->text = Show(1160);
    // During the finals and their preparation only the caption remains, without a running time.
    m_Countdown->SetActive(!AreFinalsOn());
    ShowCountdown(GameConfigData::GuildWarThehallTime, m_Countdown);
}

Ref<Component> UI_GuildBattlePanel::GetTeam(LoopList& list, int index) {
    HOTFIX(GetTeam, list, index);
    auto row = list.NewRow<UI_GuildBattleMemberItem>("GuildMemberItem");
    row->SetPlayerInfo(*Player().mTeamList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildBattleMemberItem::SetPlayerInfo(const TeamList& team) {
    HOTFIX(SetPlayerInfo, team);
    constexpr int kRankLimit = 20;  // teams that do not fight have a higher index
    // The limit itself is excluded: index 19 still shows its number, index 20 does not.
    m_Rank->SetActive(team.m_index < kRankLimit);
    m_Rank->text = std::to_string(team.m_index);
    // These labels are optional, and a row without them skips the text.
    if (m_PlayerName) m_PlayerName->text = team.m_name;
    if (m_PlayerLvl) m_PlayerLvl->text = std::to_string(team.m_level);
    if (m_Powervalue) m_Powervalue->text = std::to_string(team.m_power);
    ShowPlayerHeadWithMaxStars(*this, team.m_headId, {mHedIcon, mHeadFrame, mCampyIcon});
    ShowLineup(m_HeadCells, mPetHead, team.m_teamList, false);
}

// ---- The battle
void UI_GuildBattlePanel::ShowBattle() {
    HOTFIX(ShowBattle);
    // On the hall's tab all three conditions below are false, which hides every view. On the
    // battle's tab the phase selects exactly one: the race, the finals (also while they are being
    // prepared) or the results.
    const bool visible = m_tab == kBattle;
    const bool race = visible && CurrentWarPhase() == WarPhase::Race;
    const bool finals = visible && AreFinalsOn();
    m_PointsRaceObj->SetActive(race);
    m_FinalDetailsObj->SetActive(finals);
    m_FinalObj->SetActive(visible && CurrentWarPhase() == WarPhase::Over);
    if (race) m_PointsRaceObj->ShowUI();
    if (finals) m_FinalDetailsObj->ShowFinalDetailsInfo();
}

// ---- The player's actions
bool UI_GuildBattlePanel::IsInWar() {
    HOTFIX(IsInWar);
    // Besides answering, this shows a tip, so it is meant for actions of the player. OnInitedData
    // and OnRefreshData test m_join directly and stay silent.
    if (Hall().m_join == 0) TopTips::ShowTopTips(1202);  // "Your guild has not entered the war"
    return Hall().m_join != 0;
}

void UI_GuildBattlePanel::OpenIfInWar(UIFormConst window) {
    HOTFIX(OpenIfInWar, window);
    if (IsInWar()) UIManager::ShowUIForms(window);
}

void UI_GuildBattlePanel::ClickMyTeam() {
    HOTFIX(ClickMyTeam);
    std::vector<std::int64_t> heroes = Hall().m_heroIdList;
    // Brings the list to exactly six places: with four heroes, two zeros are appended, and entries
    // beyond the sixth are dropped. This changes only the local copy, not the stored team.
    heroes.resize(6);
    UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::GuildWar, heroes});
}

void UI_GuildBattlePanel::ClickSetFormation() {
    HOTFIX(ClickSetFormation);
    if (Army::CanChange()) UIManager::ShowUIForms(UIFormConst::GuildBattleSettingFormationPanel);
}
