/*
 * Lists friends and sends them team invitations. QuestList requests the friends, the refresh for
 * them builds the rows from Player(), and a click on a row's button records the friend and sends
 * the invitation. The invited ids in Player() link the window and its rows: they decide which of
 * the two button nodes a row shows and block a second invitation.
 */
#include "features/arena/team/TeamFriendsWindow.h"

#include <algorithm>

#include "core/Utility.h"
#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_Team3v3TeamHead.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

UI_Team3v3FriendInvitePanel::UI_Team3v3FriendInvitePanel() : UI_ArenaListPanel(5456) { HOTFIX_CTOR(); }

void UI_Team3v3FriendInvitePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    Player().mHadInvitedGids.clear();
    UI_ArenaListPanel::OnInitedData(data);
}

void UI_Team3v3FriendInvitePanel::QuestList() {
    HOTFIX(QuestList);
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_InviteFriend;
    // Takes back just the latest invitation: after inviting 11, 12 and 13, only 13 can be invited
    // again.
    std::erase(Player().mHadInvitedGids, Player().mTempHadInvitedGid);  // the response may have been lost: allow another try
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMTOINVITE));
}

void UI_Team3v3FriendInvitePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshTeamFriends;
    const auto reason = data.Get<RefreshTeamFriends>(0);
    if (reason == Friends) ShowList(Player().mTeamFriendDatas.size());
    // OnInvite redraws nothing itself, so the buttons change with this refresh.
    if (reason == Invited || reason == Refused) mLoopListView->Refresh();
}

Ref<Component> UI_Team3v3FriendInvitePanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_Team3v3FriendInviteItem>("Team3V3FriendInviteItem");
    // at() throws past the end, so the count given to ShowList must not exceed this list.
    row->SetItem(*Player().mTeamFriendDatas.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- A friend
static bool IsInvited(std::int64_t gid) { return std::ranges::count(Player().mHadInvitedGids, gid) > 0; }

void UI_Team3v3FriendInviteItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3FriendInviteItem::OnClickHead);
    mInviteBtn->onClick.Subscribe(this, &UI_Team3v3FriendInviteItem::OnInvite);
    SetCaptions({{mBtnDesc, 5457}, {mBtnDescGray, 5457}});
}

void UI_Team3v3FriendInviteItem::SetItem(const ArenaTeamFriendData& player) {
    HOTFIX(SetItem, player);
    mPlayerGid = player.mPlayrGid;
    mTeamName->text = player.mName;
    mTime->text = Utility::CaculateTimeDelay(player.mLoginTime);
    mTeamHead->SetItemUI(player.mHeadTabId, player.mLevel);
    mGrayObj->SetActive(IsInvited(mPlayerGid));
    mRedObj->SetActive(!IsInvited(mPlayerGid));
}

void UI_Team3v3FriendInviteItem::OnInvite() {
    HOTFIX(OnInvite);
    // Checked first, so that a player who is not the captain leaves no mark among the invited ids.
    if (!IsCaptain()) return TopTips::ShowTopTips(5468);
    if (IsInvited(mPlayerGid)) return;
    Player().mTempHadInvitedGid = mPlayerGid;
    // Recorded before sending, so a second click before the answer stops at the check above. The
    // id stored in mTempHadInvitedGid is the one that QuestList takes back.
    Player().mHadInvitedGids.push_back(mPlayerGid);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMSENDINVITE,
                            {{"gid", mPlayerGid}, {"teamgid", Player().mArenaTeamBaseData.mTeamGid}});
}

void UI_Team3v3FriendInviteItem::OnClickHead() {
    HOTFIX(OnClickHead);
    RequestArenaPlayerCard(mPlayerGid, UIFormConst::Team3v3FriendInvite);
}
