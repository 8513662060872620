/*
 * Passes guild war messages as JSON directly to their handler, without a server or a window, and
 * checks what they leave in the player's data. The tests cover how teams are read, that a message
 * with invalid parts is rejected as a whole, and that old enemy data does not survive a message
 * without an enemy.
 */
#include "core/json/JsonExt.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "platform/base/Format.h"
#include "support/WidgetTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct GuildWarMessagesTest : WidgetTest {
    // Runs in the caller, so an error thrown by the handler reaches the test, which the checks for
    // invalid messages rely on.
    static void Receive(const char* handler, const std::string& json) {
        MessageHandlers::Find(handler)->Execute(*JsonExt::Parse(json));
    }

    static PlayerData& Player() { return *GameManager::PlayerData(); }
};
}  // namespace

TEST_F(GuildWarMessagesTest, OnlyTheFirstFifteenTeamsJoinTheArmy) {
    const std::string team = R"({
        "gid": {0}, "index": {1}, "name": "<size=99>Ada", "level": 9, "headId": 1001, "power": 70, "jointime": 5, "hide": 1,
        "heroTabId": [1001], "heroLevel": [30], "petTabId": 2
    })";
    // Places 15 and 16 lie on either side of the limit: the first gives m_Join 1, the second 0.
    // The size tag in the name has to be removed, which leaves "Ada".
    Receive("GuildWarInfo", R"({"code":0,"type":0,"teamList":[)" + Format(team, 7, 15) + "," + Format(team, 8, 16) + "]}");
    ASSERT_EQ(Player().mTeamList.size(), 2U);
    const TeamList& first = *Player().mTeamList[0];
    EXPECT_EQ(first.m_Join, 1);
    EXPECT_EQ(Player().mTeamList[1]->m_Join, 0);
    EXPECT_EQ(first.m_name, "Ada");
    EXPECT_THAT(first.m_teamList.m_heroIdList, ElementsAre(1001));
    EXPECT_EQ(first.m_teamList.m_PetTabId, 2);
    EXPECT_EQ(first.m_teamList.m_hide, 1);
}

TEST_F(GuildWarMessagesTest, InvalidWarStateChangesNothing) {
    // The object is left open on purpose: each message adds its own "point" and the closing
    // braces.
    const std::string hall =
        R"("baseInfo":{"type":1,"timesec":9,"ranknum":3,"integral":40,"join":1,"heroIdList":[5],"petTabId":0)";
    Receive("GuildWarInfo", R"({"code":0,"type":2,)" + hall + R"(,"point":1}})");
    EXPECT_EQ(Player().mThehallbaseinfo.m_ranknum, 3);
    // Type 3 is rejected. The rank of 8 and the time of 0 in the same message must not be stored,
    // so rank 3 and the countdown of 9 remain.
    EXPECT_ANY_THROW(
        Receive("GuildWarInfo", R"({"code":0,"type":2,"teamList":[],"baseInfo":{"type":3,"timesec":0,"ranknum":8}})"));
    EXPECT_EQ(Player().mThehallbaseinfo.m_type, 1);
    EXPECT_EQ(Player().mThehallbaseinfo.m_ranknum, 3);
    EXPECT_EQ(Player().m_TimerManager.GetTime(GameConfigData::GuildWarThehallTime), 9);
    // Here baseInfo is complete and only fightInfo is empty. The point must stay 1, so nothing may
    // be stored before the whole message has been checked.
    EXPECT_ANY_THROW(Receive("GuildWarInfo", R"({"code":0,"type":2,)" + hall + R"(,"point":0},"fightInfo":{}})"));
    EXPECT_EQ(Player().mThehallbaseinfo.m_point, 1);
}

TEST_F(GuildWarMessagesTest, EnemyIsClearedWhenTheMessageHasNone) {
    const auto receiveEnemy = [](const std::string& enemy) {
        const std::string message = R"({ "code": 0, "type": 1, "fightInfo": {
            "type": 1,
            "pointRace": { "tili": 1, "tilitime": 0, "matchtime": 0, "fighttime": 0 {0} }
        } })";
        Receive("GuildWarInfo", Format(message, enemy));
    };
    const EnemyInfo& enemy = Player().mBattlehallBaseInfo.m_pointRace.m_enemyInfo;
    // There are two ways to have no enemy: the field is missing, or its guildid is 0. An enemy is
    // received before each, so that there is something to clear.
    for (const char* nobody : {"", R"(,"enemyinfo":{"guildid":0})"}) {
        receiveEnemy(R"(, "enemyinfo": {
            "guildid": 9, "guildicon": 2, "guildname": "Owls", "guildrank": 3, "sname": "Dawn",
            "teamList": [{ "heroIdList": [1], "heroLvList": [2], "petTabId": 0, "hide": 0 }]
        })");
        EXPECT_EQ(enemy.guildname, "Owls");
        EXPECT_EQ(enemy.m_teamList.size(), 1U);
        receiveEnemy(nobody);
        EXPECT_EQ(enemy.guildid, 0);
        EXPECT_THAT(enemy.guildname, IsEmpty());
        EXPECT_THAT(enemy.m_teamList, IsEmpty());
    }
}
