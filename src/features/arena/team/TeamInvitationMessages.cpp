// Messages about joining a team of three: its captain invites friends, or players apply to it. The new members themselves arrive
// with the message TeamArenaBaseInfo.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

static std::string Name(const JsonData& from) { return Text::Plain(from); }

// Handles the response to an invitation or application. The client counts each as sent when it makes the request; after a refusal
// this function removes it again, so that the player can retry.
static bool FinishRequest(const JsonData& msg, std::vector<std::int64_t>& sent, std::int64_t& pending) {
    const int code = msg["code"];
    if (code) std::erase(sent, pending);
    pending = 0;
    TopTips::ShowTopTips(code);  // also on success: text 0 confirms it
    return code == 0;
}

// ---- Friends whom the player invites
static Shared<ArenaTeamFriendData> ReadFriend(const JsonData& from) {
    auto player = NewRecord<ArenaTeamFriendData>();
    player->mPlayrGid = from["gid"];
    player->mName = Name(from["name"]);
    player->mLevel = from["level"];
    player->mHeadTabId = from["headId"];
    player->mLoginTime = from["loginTime"];
    return player;
}

ON_MESSAGE(TeamArenaAbleFriendList) {
    if (ShowError(msg)) return;
    Player().mTeamFriendDatas = ReadList(msg["inviteList"], ReadFriend);
    UIManager::RefreshUIForms(UIFormConst::Team3v3FriendInvite, {RefreshTeamFriends::Friends});
}

ON_MESSAGE(TeamArenaSendPlease) {
    const bool invited = FinishRequest(msg, Player().mHadInvitedGids, Player().mTempHadInvitedGid);
    UIManager::RefreshUIForms(UIFormConst::Team3v3FriendInvite,
                              {invited ? RefreshTeamFriends::Invited : RefreshTeamFriends::Refused});
}

// ---- Teams that invite the player
static Shared<ArenaTeamReceiveData> ReadInvitation(const JsonData& from) {
    auto team = NewRecord<ArenaTeamReceiveData>();
    team->mTeamGid = from["teamgid"];
    team->mTeamName = Name(from["teamname"]);
    team->mTeamPower = from["teampower"];
    team->mTeamLimitPower = from["powerlimit"];
    team->mHeads = ReadList<int>(from["headIdList"]);
    team->mLevels = ReadList<int>(from["levelList"]);
    return team;
}

ON_MESSAGE(TeamArenaWelcomeList) {
    if (ShowError(msg)) return;
    Player().mReceiveQuestDatas = ReadList(msg["inviteList"], ReadInvitation);
    UIManager::RefreshUIForms(UIFormConst::Team3v3Invite, {RefreshTeamInvitations::List});
}

ON_MESSAGE(TeamArenaReceivePlease) {
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::Team3v3Invite);  // first, as only the topmost window can be closed
    UIManager::CloseUIForms(UIFormConst::Team3v3HallTeams);
    UIManager::ShowUIForms(UIFormConst::Team3v3MyTeam);
    UIManager::RefreshUIForms(UIFormConst::Team3v3MainWin, {RefreshTeamHall::Joined});
    Player().mTeam3v3WinState = Team3v3_State::Team3v3_MyTeam;
}

ON_MESSAGE(TeamArenaDelInvite) {
    if (ShowError(msg)) return;
    auto& invitations = Player().mReceiveQuestDatas;
    auto refused =
        std::ranges::find(invitations, msg["teamgid"].As<std::int64_t>(), [](const auto& item) { return item->mTeamGid; });
    if (refused == invitations.end()) return;
    invitations.erase(refused);
    UIManager::RefreshUIForms(UIFormConst::Team3v3Invite, {RefreshTeamInvitations::Refused});
}

ON_MESSAGE(TeamArenaDelAllInvite) {
    if (ShowError(msg)) return;
    Player().mReceiveQuestDatas.clear();
    UIManager::RefreshUIForms(UIFormConst::Team3v3Invite, {RefreshTeamInvitations::AllRefused});
}

// ---- Teams that the player applies to
ON_MESSAGE(TeamArenaQuestTeam) {
    const bool applied = FinishRequest(msg, Player().mHopeAddTeamGids, Player().mTempQuestGid);
    UIManager::RefreshUIForms(UIFormConst::Team3v3HallTeams, {applied ? RefreshTeamList::Applied : RefreshTeamList::Refused});
}

ON_MESSAGE(TeamArenaSendQuest) { ShowError(msg); }  // no window sends this request

// ---- Players who apply to the player's team
static Shared<ArenaTeamReceiveQuestData> ReadApplicant(const JsonData& from) {
    auto player = NewRecord<ArenaTeamReceiveQuestData>();
    player->mPlayerGid = from["gid"];
    player->mName = Name(from["name"]);
    player->mLevel = from["level"];
    player->mHeadTabId = from["headId"];
    player->mPower = from["power"];
    return player;
}

static void RemoveApplicant(std::int64_t gid) {
    auto& applicants = Player().mTeamReceiveQuestDatas;
    auto decided = std::ranges::find(applicants, gid, [](const auto& item) { return item->mPlayerGid; });
    if (decided != applicants.end()) applicants.erase(decided);
}

ON_MESSAGE(TeamArenaQuestTeamList) {
    if (ShowError(msg)) return;
    Player().mTeamReceiveQuestDatas = ReadList(msg["applyList"], ReadApplicant);
    UIManager::RefreshUIForms(UIFormConst::Team3v3ReceiveQuestList, {kRefreshAll});
}

ON_MESSAGE(TeamArenaApplyQuest) {
    if (ShowError(msg)) return;
    RemoveApplicant(msg["gid"]);
    UIManager::RefreshUIForms(UIFormConst::Team3v3ReceiveQuestList, {kRefreshAll});
    UIManager::RefreshUIForms(UIFormConst::Team3v3MyTeam, {kRefreshAll});
}

ON_MESSAGE(TeamArenaDefuseQuest) {
    if (ShowError(msg)) return;
    RemoveApplicant(msg["gid"]);
    UIManager::RefreshUIForms(UIFormConst::Team3v3ReceiveQuestList, {kRefreshAll});
}

ON_MESSAGE(TeamArenaDeleteAllQuest) {
    if (ShowError(msg)) return;
    Player().mTeamReceiveQuestDatas.clear();
    UIManager::RefreshUIForms(UIFormConst::Team3v3ReceiveQuestList, {kRefreshAll});
}
