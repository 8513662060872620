/*
 * Lets an officer choose the teams that fight, and then order and hide them. The window edits its
 * own copies in mTmpTeamList; mJoinTeamList holds the chosen ones and shares their records, so a
 * change made through one list shows in the other. One view selects teams and the other arranges
 * them, and rows hand their team back to the window through callbacks. Edits stay local until
 * SendSaveFormationMsg passes them to Army::Send, on saving or when changing views.
 */
#include "features/guild/war/ArmyWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "features/guild/war/Army.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/input/Tabs.h"
#include "ui/tips/TopTips.h"

static bool IsInArmy(const Shared<TeamList>& team) { return team->m_Join == 1; }

// ---- Opening
void UI_GuildBattleSetFormationPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mSaveFormationBtn->onClick.Subscribe(this, &UI_GuildBattleSetFormationPanel::ClickSave);
    mCloseBtn->onClick.Subscribe(this, &UI_GuildBattleSetFormationPanel::CloseUIForm);
    mChangeForCloseBtn->onClick.Subscribe(this, [this] { mChangeFormation->SetActive(false); });
    BindTabs(std::array{m_Tog1, m_Tog2}, {this, &UI_GuildBattleSetFormationPanel::ClickTogEvent});
    SetCaptions({{m_ChangeTitle, 1229}, {mTitle, 5496}, {mSaveBtnDes, 5094}});
}

void UI_GuildBattleSetFormationPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    CopyTeams();
    // With enough teams chosen the window opens on their order, otherwise on the selection.
    ShowView(std::ssize(mJoinTeamList) >= GameConfigData::gwteammin);
}

void UI_GuildBattleSetFormationPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto view = data.Get<RefreshSetFormation>(0);
    if (!view) return;
    // Edits that have not been sent are lost here, replaced by the state in the player data.
    CopyTeams();
    ShowView(*view == RefreshSetFormation::Tog1);
}

void UI_GuildBattleSetFormationPanel::CopyTeams() {
    HOTFIX(CopyTeams);
    mTmpTeamList.clear();
    // The records themselves are copied, not just the pointers; otherwise an edit would change the
    // player data before it is saved.
    for (const auto& team : Player().mTeamList) mTmpTeamList.push_back(std::make_shared<TeamList>(*team));
    GetJoinTeamList();
}

void UI_GuildBattleSetFormationPanel::GetJoinTeamList() {
    HOTFIX(GetJoinTeamList);
    mJoinTeamList.clear();
    std::ranges::copy_if(mTmpTeamList, std::back_inserter(mJoinTeamList), IsInArmy);
    // Equal positions are settled by id, so that the order is the same each time.
    std::ranges::sort(mJoinTeamList, {}, [](const auto& team) { return std::pair(team->m_myindex, team->m_gid); });
    int position = 0;
    // Numbering again closes gaps: if the second of three teams leaves, positions 1 and 3 become 1
    // and 2. ClickItem relies on position p being element p - 1.
    for (const auto& team : mJoinTeamList) team->m_myindex = ++position;
}

// ---- The two views
const Records<TeamList>& UI_GuildBattleSetFormationPanel::ShownTeams() const {
    HOTFIX(ShownTeams);
    return m_showsOrder ? mJoinTeamList : mTmpTeamList;
}

void UI_GuildBattleSetFormationPanel::ShowView(bool order) {
    HOTFIX(ShowView, order);
    // The flag is set before the tab is switched on, so that ClickTogEvent, if that calls it,
    // finds the view already current and returns.
    m_showsOrder = order;
    (order ? m_Tog1 : m_Tog2)->SetOn(true);
    tog1Name->SetActive(!order);
    tog2Name->SetActive(order);
    mChangeFormation->SetActive(false);
    // Chosen teams come first, as the others have index 99. SelectTeam does not sort, so a clicked
    // row keeps its place until the view is shown again.
    Army::Sort(mTmpTeamList);
    // This rebuilds mJoinTeamList, whose size the next line may use.
    ShowTitleTips();
    mLoopListView->Init(static_cast<int>(ShownTeams().size()), {this, &UI_GuildBattleSetFormationPanel::GetTeam});
}

void UI_GuildBattleSetFormationPanel::ShowTitleTips() {
    HOTFIX(ShowTitleTips);
    GetJoinTeamList();
    std::int64_t power = 0;
    for (const auto& team : mJoinTeamList) power += team->m_power;
    const std::string chosen = std::to_string(mJoinTeamList.size()) + "/" + std::to_string(mTmpTeamList.size());
    // The selection view adds the number of chosen teams out of all, such as "12/30".
    m_Tips1->text = m_showsOrder ? Show(1210) : Show(1209) + chosen;
    mPower->text = std::to_string(power);
}

Ref<Component> UI_GuildBattleSetFormationPanel::GetTeam(LoopList& list, int index) {
    HOTFIX(GetTeam, list, index);
    auto row = list.NewRow<UI_GuildBattleSetFormationItem>("Formation");
    row->OnSelect = {this, &UI_GuildBattleSetFormationPanel::SelectTeam};
    row->OnHide = {this, &UI_GuildBattleSetFormationPanel::HideTeam};
    row->OnChange = {this, &UI_GuildBattleSetFormationPanel::SetFormation};
    // The row receives the shared record, so the team it passes to a callback is the one in this
    // window's lists.
    row->ShowInfo(ShownTeams().at(static_cast<std::size_t>(index)), m_showsOrder);
    return row;
}

void UI_GuildBattleSetFormationPanel::ClickTogEvent(int tab) {
    HOTFIX(ClickTogEvent, tab);
    const bool order = tab == 0;
    if (order == m_showsOrder) return;
    GetJoinTeamList();
    // An invalid selection keeps the player in the selection view. CanSend has already shown the
    // reason.
    if (order && !CanSend()) return m_Tog2->SetOn(true);
    // The order view cannot remove teams, so having fewer than the player data means that the
    // copies are out of date. Sending them would drop the added teams.
    if (!order && HasRemovedTeams()) CopyTeams();  // keeps teams that another officer has added
    else SendSaveFormationMsg();
    ShowView(order);
}

bool UI_GuildBattleSetFormationPanel::CanSend() {
    HOTFIX(CanSend);
    const bool enough = std::ssize(mJoinTeamList) >= GameConfigData::gwteammin;
    if (!enough) TopTips::ShowTopTipsWithParam(1208, {GameConfigData::gwteammin});  // "Choose at least {0} teams"
    // Before the guild has entered the war, teams may still be taken out.
    const bool removed = Player().mThehallbaseinfo.m_join == 1 && HasRemovedTeams();
    if (enough && removed) TopTips::ShowTopTips(336);  // "The guild has entered the war: no team can leave it now"
    return enough && !removed;
}

bool UI_GuildBattleSetFormationPanel::HasRemovedTeams() {
    HOTFIX(HasRemovedTeams);
    // Compares numbers of teams: 9 chosen here against 10 in the player data means that one was
    // removed.
    return std::ssize(mJoinTeamList) < std::ranges::count_if(Player().mTeamList, IsInArmy);
}

// ---- Saving
void UI_GuildBattleSetFormationPanel::SendSaveFormationMsg() {
    HOTFIX(SendSaveFormationMsg);
    // Army::Send takes the positions from m_myindex, so they must run from 1 without gaps first.
    GetJoinTeamList();
    if (!CanSend()) return;
    if (std::ssize(mJoinTeamList) > GameConfigData::gwteammax)
        return TopTips::ShowTopTipsWithParam(1207, {GameConfigData::gwteammax});  // "Only {0} teams can fight"
    Army::Send(m_showsOrder ? Army::Order : Army::Selection, mJoinTeamList);
}

void UI_GuildBattleSetFormationPanel::ClickSave() {
    HOTFIX(ClickSave);
    SendSaveFormationMsg();
    CloseUIForm();
}

// ---- Selecting, hiding and moving teams
void UI_GuildBattleSetFormationPanel::SelectTeam(Shared<TeamList> team) {
    HOTFIX(SelectTeam, team);
    if (!Army::CanChange()) return;
    GetJoinTeamList();
    const auto count = std::ssize(mJoinTeamList);
    const bool joins = !IsInArmy(team);
    // The limit applies to joining; a full army can still give up a team.
    if (joins && count >= GameConfigData::gwteammax)
        return TopTips::ShowTopTipsWithParam(1207, {GameConfigData::gwteammax});  // "Only {0} teams can fight"
    team->m_Join = joins ? 1 : 0;
    team->m_hide = 0;  // hidden teams that come back could exceed the limit
    // A new team goes to the end: with six chosen, it gets place 7.
    team->m_index = joins ? static_cast<int>(count) + 1 : Army::kNotInArmy;
    team->m_myindex = team->m_index;
    // This rebuilds mJoinTeamList with the change and closes the gap left by a removed team.
    ShowTitleTips();
    mLoopListView->Refresh();
}

void UI_GuildBattleSetFormationPanel::HideTeam(Shared<TeamList> team) {
    HOTFIX(HideTeam, team);
    if (!Army::CanChange()) return;
    const auto hidden = std::ranges::count_if(mJoinTeamList, [](const auto& other) { return other->m_hide == 1; });
    if (!IsInArmy(team)) return TopTips::ShowTopTips(1203);  // "Choose this team first"
    // The count was taken before the change, so with a limit of 3 the fourth team is refused.
    // Showing a hidden team again is not limited.
    if (team->m_hide == 0 && hidden >= GameConfigData::gwhidemax)
        return TopTips::ShowTopTipsWithParam(1204, {GameConfigData::gwhidemax});  // "Only {0} teams can be hidden"
    team->m_hide = team->m_hide == 0 ? 1 : 0;
    constexpr int kHidden = 1205, kVisibleAgain = 1206;
    TopTips::ShowTopTips(team->m_hide == 1 ? kHidden : kVisibleAgain);
    mLoopListView->Refresh();
}

void UI_GuildBattleSetFormationPanel::SetFormation(Shared<TeamList> team) {
    HOTFIX(SetFormation, team);
    constexpr int kPerRow = 5;
    if (!Army::CanChange()) return;
    if (!IsInArmy(team)) return TopTips::ShowTopTips(1203);  // "Choose this team first"
    // Stored before the cells are filled, because it decides which one is disabled, and kept for
    // the swap in ClickItem.
    mCurrentSelectindex = team->m_myindex;
    mChangeFormation->SetActive(true);
    auto fill = [this](UI_GuildBattleSetForItem& cell, int index) {
        cell.Onselect = {this, &UI_GuildBattleSetFormationPanel::ClickItem};
        // Cells count from 0 and positions from 1. The team's present position cannot be clicked,
        // as swapping it with itself would do nothing.
        cell.Init(index + 1, index + 1 == mCurrentSelectindex);
    };
    const int teams = static_cast<int>(mJoinTeamList.size());
    mFormationLoopListView->InitCells<UI_GuildBattleSetForItem>(teams, kPerRow, "ItemLine", {this, fill});
}

void UI_GuildBattleSetFormationPanel::ClickItem(int index) {  // swaps two teams
    HOTFIX(ClickItem, index);
    auto team = [this](int position) { return mJoinTeamList.at(static_cast<std::size_t>(position - 1)); };
    // Just these two teams move: swapping 2 and 5 leaves 3 and 4 where they are.
    std::swap(team(index)->m_myindex, team(mCurrentSelectindex)->m_myindex);
    // Sorts the list by the new positions, so that the refreshed rows appear in the new order.
    GetJoinTeamList();
    mChangeFormation->SetActive(false);
    mLoopListView->Refresh();
}

// ---- A team
void UI_GuildBattleSetFormationItem::Awake() {
    HOTFIX(Awake);
    // The team is read at the time of the click, so a row that ShowInfo has since given another
    // team reports that one.
    mSelectBtn->onClick.Subscribe(this, [this] { OnSelect.Call(m_CurTeamlist); });
    mHideBtn->onClick.Subscribe(this, [this] { OnHide.Call(m_CurTeamlist); });
    mChangeBtn->onClick.Subscribe(this, [this] { OnChange.Call(m_CurTeamlist); });
}

void UI_GuildBattleSetFormationItem::ShowInfo(Shared<TeamList> team, bool order) {
    HOTFIX(ShowInfo, team, order);
    m_CurTeamlist = team;
    mRank->text = order ? std::to_string(team->m_myindex) : "";
    mName->text = team->m_name;
    mPower->text = std::to_string(team->m_power);
    // Hiding and moving belong to the order view, selecting to the other.
    for (const Ref<Button>& button : {mHideBtn, mChangeBtn}) button->SetActive(order);
    mSelectBtn->SetActive(!order);
    mSelectImage->SetActive(IsInArmy(team));
    mHideImage->SetActive(team->m_hide != 0);
    mShowImage->SetActive(team->m_hide == 0);
    for (std::size_t i = 0; i < mHeroHeads.size(); ++i)
        mHeroHeads[i]->SetItemUI(NumberAt(team->m_teamList.m_heroIdList, i), NumberAt(team->m_teamList.m_HeroLvList, i), -1);
    mPetHead->SetPetHead(team->m_petTabId);
}

// ---- A place in the order
void UI_GuildBattleSetForItem::Awake() {
    HOTFIX(Awake);
    // Reports the position that Init stored last, counted from 1 as ClickItem expects.
    m_ChangeBtn->onClick.Subscribe(this, [this] { Onselect.Call(m_index); });
}

void UI_GuildBattleSetForItem::Init(int index, bool isCurrent) {
    HOTFIX(Init, index, isCurrent);
    m_index = index;
    m_Text->text = std::to_string(index);
    m_ChangeBtn->interactable = !isCurrent;
    SetGrey(m_ChangeBtn->image, isCurrent);
}
