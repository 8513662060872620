// Messages of the boss hunt and its ranking. Whatever a request changes is sent in separate messages.
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/RewardCards.h"
#include "features/friends/FriendsWindow.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/team/TeamWindow.h"
#include "ui/tips/TopTips.h"

// For updates that need no further values. FriendGetBoss also passes an id and a percentage, so it
// calls UIManager directly.
static void Refresh(RefreshFriend part) { UIManager::RefreshUIForms(UIFormConst::FriendPanel, {part}); }

// ---- The player's own boss
static Shared<S_FightList> ReadFighter(const JsonData& from) {
    auto record = NewRecord<S_FightList>();
    record->m_name = Text::Plain(from["name"]);
    record->m_headId = from["headId"];
    record->m_blood = from["blood"];
    return record;
}

ON_MESSAGE(FriendCombatInfo) {
    S_FriendFightData hunt = Player().m_FriendFightInfo;  // a copy, stored once the whole message has been read
    hunt.m_combatTime = msg["combatTime"];
    hunt.m_combatIntegral = msg["combatIntegral"];
    hunt.m_bossTabId = msg["bossTabId"];
    // From now on CanSearchForBoss goes by the hunt's data and no longer by the flag from the list
    // of friends.
    hunt.m_IsHave = true;
    // Without a boss these fields are not read, and the copy keeps the values of the previous one.
    // Test m_bossTabId before using the health or the fighters.
    if (hunt.m_bossTabId > 0) {
        hunt.m_bossCurBlood = msg["bossCurBlood"];
        hunt.m_bossMaxBlood = msg["bossMaxBlood"];
        hunt.m_FightList = ReadList(msg["fightList"], ReadFighter);
    }
    // The data and the timer have to be stored before the refresh below. The page reads both to
    // choose between the search and the boss, and to decide whether the search button is locked.
    Player().m_FriendFightInfo = hunt;
    Player().m_FriendListInfo.m_bosspoint = 0;
    Player().m_TimerManager.SetTimer(GameConfigData::CombatTime, hunt.m_combatTime);
    Refresh(RefreshFriend::BossFight);
    RefreshMainWindow(RefreshMain::FriendRedPoint);
}

ON_MESSAGE(FriendFindBoss) {  // the search may also find an item
    // The boss may already have been found if only the server's response was lost.
    if (ShowError(msg)) return NetGameManager::sendmsg(GAME_MSG_ID::FRIENDCOMBATINFO);
    // A result without an item shows nothing here. The amount is read only once the id has turned
    // out to be above 0.
    if (const int item = ValueOr<int>(msg, "itemId"); item > 0) ShowNewItem(item, msg["itemNum"]);
}

// ---- A friend's boss
ON_MESSAGE(FriendGetBoss) {
    if (ShowError(msg)) return NetGameManager::sendmsg(GAME_MSG_ID::FRIENDBASEINFO);  // others may have defeated the boss
    const JsonData& boss = msg["bossInfo"];
    const std::int64_t owner = boss["gid"];
    const int tabId = boss["tabId"];
    const int percent = boss["percent"];
    // Both values have to be stored before the refresh. The panel compares the owner with the
    // player to choose the source of the health, and it later passes the owner and the id on to
    // the formation window.
    Player().m_FightResult.FriendBossGid = owner;
    Player().m_FightResult.bossTabId = tabId;
    UIManager::RefreshUIForms(UIFormConst::FriendPanel, {RefreshFriend::FriendGetBoss, tabId, percent});
}

// ---- The fight
static FriendBossFightInfo ReadFight(const JsonData& fight) {
    FriendBossFightInfo info;
    info.win = fight["win"];
    info.damage = fight["damage"];
    info.integral = fight["integral"];
    // The two lists run in parallel: the amount at an index belongs to the item id at the same
    // index.
    info.itemIdList = ReadList<int>(fight["itemIdList"]);
    info.itemNumList = ReadList<int>(fight["itemNumList"]);
    info.RewardIndex = fight["rewardIndex"];
    info.ItemList = ReadRewardCards(fight);
    return info;
}

ON_MESSAGE(FriendBossFight) {
    // The values of "clear" in the message: 0 for a single fight, 1 for a sweep.
    enum { Fought, Swept };
    if (ShowError(msg)) return;
    const int mode = msg["clear"];
    JsonData& fight = msg["fightInfo"];
    // Stored before any window is refreshed, because the panel with the rewards takes its numbers
    // from here and not from the message.
    Player().m_FightResult.FriendBossFightinfo = ReadFight(fight);
    // A sweep plays no battle. The team windows are closed and the rewards are shown at once.
    if (mode == Swept) {
        UI_TeamWindow::CloseAll();
        Refresh(RefreshFriend::MopupAward);
    }
    constexpr int kKeepMap = -1;  // the one that was set with the request
    if (mode == Fought) Global::GotoBattle(fight, FightType::FRIENDBOSS, kKeepMap);
    // Runs after a fight as well as after a sweep.
    Refresh(RefreshFriend::RefreshTopInfo);
}

// ---- The points
static Shared<IntegralList> ReadRank(const JsonData& from) {
    auto record = NewRecord<IntegralList>();
    record->m_HeadId = from["headId"];
    record->m_name = Text::Plain(from["name"]);
    record->m_level = from["level"];
    record->m_Integral = from["integral"];
    record->m_ranknum = from["ranknum"];
    return record;
}

ON_MESSAGE(FriendIntegral) {
    FriendIntegralInfo& ranking = Player().m_FriendIntegralInfo;
    if (ShowError(msg)) {
        // Only the code is replaced. The earlier ranking stays in place, and the window is not
        // refreshed.
        ranking.m_Code = msg["code"];
        return;
    }
    // The values follow the order of the fields. The leading 0 clears the code of an earlier
    // error, and the whole ranking is replaced before the window reads it.
    ranking = {0, msg["selfRankNum"], msg["selfIntegral"], ReadList(msg["integralList"], ReadRank)};
    Refresh(RefreshFriend::PointRanks);
}
