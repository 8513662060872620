/*
 * Pages through Player().mAllTeamDatas and lets the player apply to the teams in it. QuestList
 * asks for the teams, a refresh with the reason Teams shows the current page, and the list then
 * gets its rows from OnGetItemByIndex. The page buttons work on the data already held and send
 * nothing. Applications are kept in mHopeAddTeamGids, which the rows read to choose their button,
 * while mTempQuestGid holds the one that awaits its response.
 */
#include "features/arena/team/TeamListWindow.h"

#include <algorithm>

#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"

// ---- Opening
UI_Team3v3HallTeamListPanel::UI_Team3v3HallTeamListPanel() : UI_ArenaListPanel(5461) { HOTFIX_CTOR(); }

void UI_Team3v3HallTeamListPanel::OnAwake() {
    HOTFIX(OnAwake);
    UI_ArenaListPanel::OnAwake();
    mCreateBtn->onClick.Subscribe(this, &UI_Team3v3HallTeamListPanel::ClickCreateBtn);
    mInviteBtn->onClick.Subscribe(this, &UI_Team3v3HallTeamListPanel::ClickInviteBtn);
    mPrePageBtn->onClick.Subscribe(this, &UI_Team3v3HallTeamListPanel::ClickPrePage);
    mNextPageBtn->onClick.Subscribe(this, &UI_Team3v3HallTeamListPanel::ClickNetPage);
    SetCaptions({{mCreateBtnDesc, 5445}, {mInviteBtnDesc, 5481}, {mPreBtnDesc, 5441}, {mNextBtnDesc, 5440}});
}

void UI_Team3v3HallTeamListPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    UI_ArenaListPanel::OnInitedData(data);
    // Forgets earlier applications, so the rows offer their button again after the window is
    // reopened.
    Player().mHopeAddTeamGids.clear();
    mPageNum->text.clear();
    mCurPage = 1;
}

void UI_Team3v3HallTeamListPanel::QuestList() {
    HOTFIX(QuestList);
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_HallTeams;
    std::erase(Player().mHopeAddTeamGids, Player().mTempQuestGid);  // the response may have been lost: allow another try
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMALLTEAM));
}

// ---- Refreshing
void UI_Team3v3HallTeamListPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshTeamList;
    const auto reason = data.Get<RefreshTeamList>(0);
    // The list may have shrunk: on page 3 with 12 teams left, MaxPage is 2, so page 2 is shown.
    // With no teams MaxPage is 0, and the inner max keeps the upper bound at 1, because std::clamp
    // needs its bounds in order.
    if (reason == Teams) ShowPage(std::clamp(mCurPage, 1, std::max(MaxPage(), 1)));
    // OnQuest does not redraw its row, so the response has to: the rows call HasApplied again and
    // show the gray button for an accepted request or the red one after a refusal.
    if (reason == Applied || reason == Refused) mLoopListView->Refresh();
}

void UI_Team3v3HallTeamListPanel::OnUpdate() {  // a team may have accepted the player meanwhile: opens its window
    HOTFIX(OnUpdate);
    if (!HasTeam()) return;
    CloseUIForm();
    // CloseUIForm can leave this window open, as only the topmost window can be closed. The team's
    // window then waits until a later update manages to close this one.
    if (!IsActive()) UIManager::ShowUIForms(UIFormConst::Team3v3MyTeam);
}

int UI_Team3v3HallTeamListPanel::MaxPage() const {
    HOTFIX(MaxPage);
    // Rounds up: 21 teams give (21 + 9) / 10 = 3 pages, 20 teams give 2, and an empty list gives
    // 0.
    return (static_cast<int>(Player().mAllTeamDatas.size()) + ItemsPrePageCount - 1) / ItemsPrePageCount;
}

void UI_Team3v3HallTeamListPanel::ShowPage(int page) {
    HOTFIX(ShowPage, page);
    mCurPage = page;
    mPageNum->text = std::to_string(page) + "/" + std::to_string(MaxPage());
    // On page 3 of 21 teams 21 - 20 = 1 row remains; on page 1 all 21 remain, which the clamp
    // below cuts to 10.
    const int remaining = static_cast<int>(Player().mAllTeamDatas.size()) - (page - 1) * ItemsPrePageCount;
    ShowList(static_cast<std::size_t>(std::clamp(remaining, 0, ItemsPrePageCount)));
    mLoopListView->MoveTo(0);
}

Ref<Component> UI_Team3v3HallTeamListPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The index counts within the page: index 3 on page 2 is team 10 + 3 = 13, counted from 0.
    const auto team = static_cast<std::size_t>((mCurPage - 1) * ItemsPrePageCount + index);
    auto row = list.NewRow<UI_Team3v3HallTeamListItem>("Team3V3HallTeamItem2");
    row->SetItem(*Player().mAllTeamDatas.at(team));
    return row;
}

// ---- The buttons
void UI_Team3v3HallTeamListPanel::ClickCreateBtn() {
    HOTFIX(ClickCreateBtn);
    UIManager::ShowUIForms(UIFormConst::Team3v3CreateTeam, {1});
}

void UI_Team3v3HallTeamListPanel::ClickInviteBtn() {
    HOTFIX(ClickInviteBtn);
    UIManager::ShowUIForms(UIFormConst::Team3v3Invite, {1});
}

void UI_Team3v3HallTeamListPanel::ClickPrePage() {
    HOTFIX(ClickPrePage);
    if (mCurPage > 1) ShowPage(mCurPage - 1);
}

void UI_Team3v3HallTeamListPanel::ClickNetPage() {
    HOTFIX(ClickNetPage);
    if (mCurPage < MaxPage()) ShowPage(mCurPage + 1);
}

// ---- A team
static bool HasApplied(std::int64_t team) { return std::ranges::count(Player().mHopeAddTeamGids, team) > 0; }

void UI_Team3v3HallTeamListItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3HallTeamListItem::OnClickHead);
    mQuestBtn->onClick.Subscribe(this, &UI_Team3v3HallTeamListItem::OnQuest);
    SetCaptions({{mQuestDesc, 5022}, {mQuestDesc2, 5022}, {mPowerLimitDesc, 5442}});
}

void UI_Team3v3HallTeamListItem::SetItem(const ArenaTeam3V3TeamData& team) {
    HOTFIX(SetItem, team);
    mTeamGid = team.mTeamGid;
    mTeamName->text = team.mTeamName;
    mPower->text = std::to_string(team.mPower);
    mPowerLimit->text = std::to_string(team.mPowerLimit);
    ShowHeads(mTeamHeads, team.mHeads, team.mLevels);
    mGrayObj->SetActive(HasApplied(mTeamGid));
    mRedObj->SetActive(!HasApplied(mTeamGid));
}

void UI_Team3v3HallTeamListItem::OnQuest() {
    HOTFIX(OnQuest);
    if (!HasApplied(mTeamGid)) {
        // Both are set before the request goes out, because a refusal makes FinishRequest remove
        // the pending id from the list. The check above keeps a team from being listed twice.
        Player().mTempQuestGid = mTeamGid;
        Player().mHopeAddTeamGids.push_back(mTeamGid);
    }
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMAPPLY, {{"teamgid", mTeamGid}});
}

void UI_Team3v3HallTeamListItem::OnClickHead() {
    HOTFIX(OnClickHead);
    RequestLineUps(mTeamGid);
}
