/*
 * Lets the captain rearrange three places locally and sends the result as one list of ids.
 * QuestTeam requests the team, and the refresh with the reason Team fills the places from
 * Base().mPlayerGids. From then on the places' mTempGid values are the working order: clicks go
 * from a place to the panel, which changes the places, and Order reads them back. ClickSaveAll
 * sends that order, and the window stays open until a refresh reports Saved.
 */
#include "features/arena/team/TeamOrder.h"

#include <algorithm>

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/cells/UI_Team3v3MemberHead.h"
#include "ui/refresh/RefreshArenas.h"

static ArenaTeamBaseData& Base() { return Player().mArenaTeamBaseData; }

// ---- Opening
void UI_Team3v3AdjustTeamSortPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mSaveBtn->onClick.Subscribe(this, &UI_Team3v3AdjustTeamSortPanel::ClickSaveAll);
    CloseBtn->onClick.Subscribe(this, &UI_Team3v3AdjustTeamSortPanel::CloseUIForm);
    SetCaptions({{mSaveBtnDesc, 5094}, {mTitle, 5470}});
}

void UI_Team3v3AdjustTeamSortPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // In the state None a place shows none of its three icons and ignores clicks, so nothing can
    // be moved before the team's data arrives.
    for (const auto& item : mItems) item->SetBtnState(FormationBtnState::None);
    mItemRoot->SetActive(false);
    QuestTeam();
}

void UI_Team3v3AdjustTeamSortPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    QuestTeam();
}

void UI_Team3v3AdjustTeamSortPanel::QuestTeam() {
    HOTFIX(QuestTeam);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMTEAMINFO, {{"teamgid", Base().mTeamGid}, {"type", kArrangeOwnTeam}}));
}

void UI_Team3v3AdjustTeamSortPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto reason = data.Get<RefreshTeamOrder>(0);
    if (reason == RefreshTeamOrder::Team) SetItemsUI();
    // An unsaved arrangement survives this refresh as long as the members are the same; otherwise
    // the team is requested again and the places are refilled. While the root is hidden no order
    // has been shown yet, and the request made on opening will bring the current members.
    if (reason == RefreshTeamOrder::Members && mItemRoot->Active() && !HasSameMembers()) QuestTeam();
    if (reason == RefreshTeamOrder::Saved) CloseUIForm();
}

void UI_Team3v3AdjustTeamSortPanel::SetItemsUI() {
    HOTFIX(SetItemsUI);
    mItemRoot->SetActive(true);
    mPower->text = std::to_string(Base().mTeamPower);
    const std::vector<std::int64_t>& order = Base().mPlayerGids;
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        mItems[i]->SetBtnState(FormationBtnState::Default);
        // A team with fewer members than places leaves the remaining ones empty, with id 0.
        mItems[i]->SetItemUI(i < order.size() ? order[i] : 0);
    }
}

// ---- Changing the order
void UI_Team3v3AdjustTeamSortPanel::SetSourceIndex(std::int64_t _sourceGid, int _posIndex) {
    HOTFIX(SetSourceIndex, _sourceGid, _posIndex);
    using enum FormationBtnState;
    mInitPos = _posIndex;
    mInitGid = _sourceGid;
    for (const auto& item : mItems) {
        // Clicking an empty place passes id 0 and so selects nothing. An empty place can still be
        // the target of a selected member.
        if (_sourceGid <= 0) item->SetBtnState(Default);
        else item->SetBtnState(item->mSortIndex == _posIndex ? Selected : Target);
    }
}

void UI_Team3v3AdjustTeamSortPanel::SetTargetIndex(std::int64_t _targetGid, int _targetPos) {
    HOTFIX(SetTargetIndex, _targetGid, _targetPos);
    // Suppose place 0 holds member 7 and is selected, and place 2 holds member 9. The call is then
    // SetTargetIndex(9, 2): place 0 gets 9 and place 2 gets mInitGid, which is 7. Both ids were
    // saved beforehand, so overwriting one place loses nothing. With an empty target, the member
    // moves and its old place becomes empty.
    for (const auto& item : mItems) {
        item->SetBtnState(FormationBtnState::Default);
        if (item->mSortIndex == mInitPos) item->SetItemUI(_targetGid);
        if (item->mSortIndex == _targetPos) item->SetItemUI(mInitGid);
    }
}

std::vector<std::int64_t> UI_Team3v3AdjustTeamSortPanel::Order() const {
    HOTFIX(Order);
    std::vector<std::int64_t> order;
    for (const auto& item : mItems) order.push_back(item->mTempGid);
    return order;
}

bool UI_Team3v3AdjustTeamSortPanel::HasSameMembers() const {  // no member has joined or left since the order was shown
    HOTFIX(HasSameMembers);
    std::vector<std::int64_t> members = Base().mPlayerGids;
    // Pads the ids with 0 to match the empty places in Order: members {7, 9} become {7, 9, 0},
    // which is a permutation of the arrangement {9, 0, 7}.
    members.resize(mItems.size());
    return std::ranges::is_permutation(members, Order());
}

void UI_Team3v3AdjustTeamSortPanel::ClickSaveAll() {
    HOTFIX(ClickSaveAll);
    // Until the team has been shown, the places hold no order worth sending.
    if (!mItemRoot->Active()) return;
    // The order has an entry for each place, with 0 for an empty one. It is stored apart from
    // mPlayerGids, which this method leaves unchanged.
    Base().mPendingPlayerGids = Order();
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMSORT, {{"heroidlist", Base().mPendingPlayerGids}});
}

// ---- A place
void UI_Team3v3AdjustTeamSortItem::Awake() {
    HOTFIX(Awake);
    mSortNum->text = std::to_string(mSortIndex + 1);
    mSelectedBtn->onClick.Subscribe(this, &UI_Team3v3AdjustTeamSortItem::OnClickBtn);
}

void UI_Team3v3AdjustTeamSortItem::SetBtnState(FormationBtnState state) {
    HOTFIX(SetBtnState, state);
    mState = state;
    mBtnIconDefault->SetActive(state == FormationBtnState::Default);
    mBtnIconSelected->SetActive(state == FormationBtnState::Selected);
    mBtnIconTarget->SetActive(state == FormationBtnState::Target);
}

void UI_Team3v3AdjustTeamSortItem::OnClickBtn() {
    HOTFIX(OnClickBtn);
    // The state decides what a click means: select this member, cancel the selection with id 0, or
    // swap with the selected member.
    if (mState == FormationBtnState::Default) mPanel->SetSourceIndex(mTempGid, mSortIndex);
    else if (mState == FormationBtnState::Selected) mPanel->SetSourceIndex(0, mSortIndex);
    else if (mState == FormationBtnState::Target) mPanel->SetTargetIndex(mTempGid, mSortIndex);
}

template <class T>  // returns an empty record for an unknown id
static T FindRecord(std::int64_t gid, const std::vector<Shared<T>>& list) {
    auto found = std::ranges::find(list, gid, [](const auto& item) { return item->mPlayerGid; });
    // The first star reaches the shared pointer and the second its record, which is returned as a
    // copy.
    return found == list.end() ? T{} : **found;
}

void UI_Team3v3AdjustTeamSortItem::SetItemUI(std::int64_t _gid) {
    HOTFIX(SetItemUI, _gid);
    // Negative ids become 0, so an empty place has a single value, the same one that
    // HasSameMembers pads with.
    mTempGid = std::max<std::int64_t>(_gid, 0);
    const ArenaTeamFormation team = FindRecord(mTempGid, Player().mMyTeamDetailData.mFormations);
    const ArenaTeamHeadData player = FindRecord(mTempGid, Base().mHeadDatas);
    mPlayerName->text = team.mForamtionName;
    // The power comes from the head data, not from the line-up. An empty place gets a blank text
    // instead of the default record's number.
    mPower->text = mTempGid > 0 ? std::to_string(player.mPlayerPower) : "";
    mCaptainHead->SetItemUI(team.mPlayerTabId, team.mPlayerLevel, mTempGid == Base().mCaptainGid);
    mPetHead->SetPetHead(team.mPetTabId, false);
    ShowHeads(mMemberHeads, team.mMemberIds, team.mMemberLvs);
}
