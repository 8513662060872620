// Messages about friends and friend requests. Whatever a request changes is sent in separate messages, before the response.
#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/friends/FriendsWindow.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

constexpr int kFriendPoint = 14;  // the item that the player gets for a heart

// The part becomes argument 0, by which UI_FriendPanel::OnRefreshData chooses what to draw.
static void Refresh(RefreshFriend part) { UIManager::RefreshUIForms(UIFormConst::FriendPanel, {part}); }
static void RefreshMainRedPoint() { RefreshMainWindow(RefreshMain::FriendRedPoint); }

// ---- The lists
static Shared<S_FriendListData> ReadFriend(const JsonData& from) {
    // Reads one friend, both for the whole list and for a single update, so the two messages must
    // use the same keys.
    auto record = NewRecord<S_FriendListData>();
    record->m_guid = from["fgid"];
    record->m_headId = from["headId"];
    record->m_name = Text::Plain(from["name"]);
    record->m_level = from["level"];
    record->m_loginTime = from["loginTime"];
    record->m_giveHeart = from["giveHeart"];
    record->m_getHeart = from["getHeart"];
    record->m_haveBoss = from["haveBoss"];
    record->m_chatpoint = from["chatpoint"];
    return record;
}

// Recommended players and applicants share this shorter record, which has no hearts, login time or
// boss.
static Shared<S_OneFriendData> ReadPlayer(const JsonData& from) {
    auto record = NewRecord<S_OneFriendData>();
    record->m_guild = from["fgid"];
    record->m_headId = from["headId"];
    record->m_name = Text::Plain(from["name"]);
    record->m_level = from["level"];
    return record;
}

// Call this after the list has changed, since all four receivers read it anew. The player card is
// refreshed without arguments, which makes it choose again between its buttons for adding and
// removing a friend.
static void RefreshFriends() {
    Refresh(RefreshFriend::FriendInfo);
    Refresh(RefreshFriend::FriendListRedPoint);
    UIManager::RefreshUIForms(UIFormConst::PlayerFormationTip);
    RefreshMainRedPoint();
}

ON_MESSAGE(FriendBaseInfo) {
    auto friends = ReadList(msg["friendList"], ReadFriend);
    // Starts from a copy of the present data, so that fields missing from this message, such as
    // m_FriendFormation, survive the assignment below.
    S_FriendList info = Player().m_FriendListInfo;
    info.m_TIli = msg["tili"];
    info.m_TIliTime = msg["tiliTime"];
    info.m_bosspoint = msg["bosspoint"];
    info.m_FriendListData = std::move(friends);
    Player().m_FriendListInfo = info;
    // UI_FriendPanel::OnUpdate watches this timer and requests this message again when it has run
    // out and stamina isn't full.
    Player().m_TimerManager.SetTimer(GameConfigData::TiliTime, info.m_TIliTime);
    RefreshFriends();
}

ON_MESSAGE(FriendUpdate) {  // adds a friend, or updates one in the same place
    auto& friends = Player().m_FriendListInfo.m_FriendListData;
    auto changed = ReadFriend(msg);
    // Matches by id. In a list with the ids 5, 8 and 9, an update for 8 replaces the second record
    // as a whole, while one for 12 is appended as the fourth.
    auto old = std::ranges::find(friends, changed->m_guid, [](const auto& record) { return record->m_guid; });
    if (old == friends.end()) friends.push_back(changed);
    else *old = changed;
    RefreshFriends();
}

ON_MESSAGE(FriendRecommendInfo) {
    Player().m_RecommendList = ReadList(msg["recommendList"], ReadPlayer);
    Refresh(RefreshFriend::AddFriend);
}

// The red points depend on whether m_ApplyList is empty, so change the list before calling this.
static void RefreshApplications() {
    Refresh(RefreshFriend::RecivedQuestUpdate);
    Refresh(RefreshFriend::AddFriendRedPoint);
    RefreshMainRedPoint();
}

ON_MESSAGE(FriendApplyInfo) {
    Player().m_ApplyList = ReadList(msg["applyList"], ReadPlayer);
    RefreshApplications();
}

// Searches the list from the front. An empty result means that the player isn't a friend, which is
// how the player card tells friends from others.
Shared<S_FriendListData> PlayerData::GetFriendData(std::int64_t guid) const {
    HOTFIX(GetFriendData, guid);
    for (const auto& record : m_FriendListInfo.m_FriendListData)
        if (record->m_guid == guid) return record;
    return {};
}

bool Global::FriendListRedPoint() {
    HOTFIX_STATIC(Global, FriendListRedPoint);
    // One friend with the value 1 is enough. The rows use the same test for their own red points.
    return std::ranges::any_of(Player().m_FriendListInfo.m_FriendListData,
                               [](const auto& record) { return record->m_chatpoint == 1; });
}

// ---- Hearts
ON_MESSAGE(FriendGiveHeart) {
    if (ShowError(msg)) return;
    TopTips::ShowTopTips(1079);  // "Heart sent"
    // Draws the rows and the player's points again from data that earlier messages have already
    // updated; nothing is changed here.
    Refresh(RefreshFriend::FriendInfoUpdate);
}

ON_MESSAGE(FriendGetHeart) {
    if (ShowError(msg)) return;
    GetTips::ShowGetTips(kFriendPoint, 1);
    Refresh(RefreshFriend::FriendInfoUpdate);
}

ON_MESSAGE(FriendDisposeheart) {
    if (ShowError(msg)) return;
    // With no heart collected there is no reward to show, but the page is still refreshed, as
    // hearts may have been sent.
    if (const int count = msg["getCount"]; count > 0) GetTips::ShowGetTips(kFriendPoint, count);
    Refresh(RefreshFriend::FriendInfoUpdate);
}

// ---- Adding and removing friends
ON_MESSAGE(FriendApply) {
    // Sending a request changes neither the friends nor the received requests, so no page is
    // refreshed.
    if (!ShowError(msg)) TopTips::ShowTopTips(1080);  // "Your request is on its way"
}

ON_MESSAGE(FriendAccept) {
    // The request isn't removed from m_ApplyList here. The list is drawn as the latest
    // FriendApplyInfo left it.
    if (!ShowError(msg)) RefreshApplications();
}

ON_MESSAGE(FriendRefuse) {
    if (!ShowError(msg)) RefreshApplications();
}

ON_MESSAGE(FriendDelAll) {
    if (ShowError(msg)) return;
    // Unlike accepting and refusing, this empties the list itself, and only once the server has
    // reported no error.
    Player().m_ApplyList.clear();
    RefreshApplications();
}

ON_MESSAGE(FriendDelete) {
    // The card stays open while the server handles the removal and is closed only on success.
    // After an error the player is still looking at it.
    if (!ShowError(msg)) UIManager::CloseUIForms(UIFormConst::PlayerFormationTip);
}

// ---- A friendly fight
ON_MESSAGE(FriendFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    FriendFightInfo last;
    last.atkName = Text::Plain(fight["atkName"]);
    last.atkLevel = fight["atkLevel"];
    last.atkHeadId = fight["atkHeadId"];
    last.defName = Text::Plain(fight["defName"]);
    last.defLevel = fight["defLevel"];
    last.defHeadId = fight["defHeadId"];
    // Stored before the battle starts, so that names, levels and heads of both sides are there
    // when the result is shown.
    Player().m_FightResult.FriendFightinfo = last;
    Global::GotoBattle(fight, FightType::FRIEND, GameConfigData::ArenaMapid);
}
