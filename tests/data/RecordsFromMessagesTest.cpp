#include <gmock/gmock.h>

#include "core/GameManager.h"
#include "core/Utility.h"
#include "core/json/JsonExt.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "support/SampleTables.h"
#include "support/Test.h"

using testing::ElementsAre;

namespace {
struct RecordsFromMessagesTest : PlayerTest {
    SampleTables tables;

    RecordsFromMessagesTest() {
        tables.Load<HeroData>("Hero", R"({"_id": 5, "ID": 5})");
        GameManager::Create();
    }
};

struct Builder {
    const char* json;
    std::function<void(const JsonData&)> build;
};
}  // namespace

static S_Role ReadRole(const JsonData& data) {
    S_Role role;
    Utility::Json2Role(data, role, false);
    return role;
}

// Complete records as the server sends them.
static constexpr const char* kRole = R"({
    "heroId": 8000000001, "tabId": 5, "level": 3, "gradeLevel": 1, "equipList": [1, 0, 0, 0, 9], "crystalId": 1,
    "crystalAttrType": 2, "crystalAttrNum": 0.5, "power": 77, "attr": [10, 20.5, 30], "lock": 1
})";
static constexpr const char* kPub = R"({
    "pubId": 70, "tabId": 2, "condition": [{"class": 1, "type": 2}], "seconds": 60, "desc": 1, "state": 1,
    "islock": 0, "itemId": 3, "itemNum": 4, "heroList": [{"heroId": 9, "level": 1, "tabId": 5, "group": 0}]
})";
static constexpr const char* kChat = R"({
    "gid": 1, "type": 0, "name": "Ada", "level": 3, "vip": 0, "headId": 5, "chatText": "hi", "time": "12:00",
    "guildid": 0, "textType": 1, "heroInfo": {"tabId": 5, "level": 1, "glevel": 0, "power": 9, "attr": [1, 2]}
})";
static constexpr const char* kBattle = R"({
    "win": 1, "atkHeadId": 1, "atkName": "a", "atkLevel": 2, "atkHeroId": [1], "atkHeroLv": [1], "atkDeath": [0],
    "atkPetId": 0, "defHeadId": 1, "defName": "b", "defLevel": 2, "defHeroId": [], "defHeroLv": [], "defDeath": [],
    "defPetId": 0, "battleId": 44
})";
static constexpr const char* kIsland = R"({
    "pos": 3, "tabId": 1, "hplist": [1, 2], "bosshp": 5, "reftime": 90, "death": 0, "count": 1, "skin": 0
})";
static constexpr const char* kComment = R"({
    "commentId": 6, "playerLevel": "12", "playerName": "Ada", "playerHeadIconId": 5, "content": "good", "time": "now",
    "likeNum": 1, "isOwnLiked": true
})";
static constexpr const char* kMail = R"({
    "mailId": 1, "tabId": 1, "createTime": "a", "time": 1, "state": 0, "mailType": 0, "itemId": [1], "itemNum": [2],
    "mailFrom": "", "mailTitle": "", "mailContex": "", "param": 0
})";
static constexpr const char* kFriendChat = R"({
    "gid": 1, "fgid": 2, "name": "a", "level": 1, "vip": 0, "headId": 1, "chatText": "", "time": "", "teamgid": 0
})";
static constexpr const char* kAchievement = R"({"groupId": 1, "tabId": 1, "actualNum": 1, "state": 0})";
static constexpr const char* kDailyTask = R"({"tabId": 1, "actualNum": 1, "state": 0})";
static constexpr const char* kPet = R"({"tabId": 1, "level": 1, "gradeLevel": 1, "skillLevel": [1, 0]})";
static constexpr const char* kGuildRecord = R"({"win": 1, "guildid": 1, "icon": 1, "name": "", "sname": ""})";
static constexpr const char* kFight = R"({
    "win": 1, "atkHeadId": 1, "atkName": "", "atkLevel": 1, "defHeadId": 1, "defName": "", "defLevel": 1
})";

// A document that lacks a member or has one of the wrong type must be either read or refused with an exception.
TEST_F(RecordsFromMessagesTest, EveryBuilderSurvivesMissingAndWrongMembers) {
    const Builder builders[] = {
        {kRole, ReadRole},
        {kPub, Utility::JsonPubOneInfo},
        {kChat, Utility::JsonChatInfoInfo},
        {kBattle, Utility::JsonBattleInfo},
        {kIsland, Utility::JsonIslandInfo},
        {kComment, [](const JsonData& data) { Utility::JsonPlayerCommentInfo(5, data); }},
        {kMail, Utility::JsonMailInfoInfo},
        {kFriendChat, Utility::JsonFriendChatOneInfo},
        {kAchievement, Utility::JsonAchievementOneInfo},
        {kDailyTask, Utility::JsonDailyTaskOneInfo},
        {kPet, Utility::JsonPetInfo},
        {kGuildRecord, Utility::JsonRecordInfo},
        {kFight, Utility::JsonFightInfo},
    };
    for (const auto& [json, build] : builders) {
        EXPECT_NO_THROW(build(*JsonExt::Parse(json))) << json;
        int refused = 0;
        auto attempt = [&](const JsonDoc& data) {
            try {
                build(*data);
            } catch (const std::exception&) {  // in the client, the guard around each message handler logs it
                ++refused;
            }
        };
        const std::vector<std::string> keys = JsonExt::Parse(json)->Keys();
        for (const std::string& key : keys) {
            JsonDoc without = JsonData::Create();
            for (JsonDoc all = JsonExt::Parse(json); const std::string& other : keys)
                if (other != key) without->Set(other, all->Remove(other));
            attempt(without);
            for (const char* wrong : {"{}", "[]", "\"text\"", "null", "1e300"}) {
                JsonDoc data = JsonExt::Parse(json);
                data->Set(key, JsonExt::Parse(wrong));
                attempt(data);
            }
        }
        EXPECT_GE(refused, static_cast<int>(keys.size())) << json;
        attempt(JsonExt::Parse("[1]"));
    }
}

TEST_F(RecordsFromMessagesTest, MessageValuesAreCopiedIntoTheRecord) {
    S_Role role = ReadRole(*JsonExt::Parse(kRole));
    EXPECT_EQ(role.m_guid, 8000000001);
    EXPECT_EQ(role.m_equipDic.at(enumWearEquipPosType::Artifact), 9);
    EXPECT_FLOAT_EQ(role.m_attrVals.at(HeroAttrType::Attack), 20.5F);
    EXPECT_EQ(role.m_attrVals.size(), 3u);
    EXPECT_TRUE(role.m_heroData);

    const TimerManager& timers = GameManager::PlayerData()->m_TimerManager;
    auto task = Utility::JsonPubOneInfo(*JsonExt::Parse(kPub));
    EXPECT_EQ(task->m_state1, 2);  // running tasks are sorted after those with a reward to collect
    EXPECT_EQ(timers.GetTime(70), 60);
    Utility::JsonIslandInfo(*JsonExt::Parse(kIsland));
    EXPECT_EQ(timers.GetTime(GameConfigData::IslandRefreshTime * 1000 + 3), 90);
    EXPECT_FALSE(Utility::JsonPlayerCommentInfo(5, *JsonExt::Parse("{}")));
}

// Records come from a pool and must not contain values from their last use.
TEST_F(RecordsFromMessagesTest, ReusedRecordStartsEmpty) {
    Utility::JsonBattleInfo(*JsonExt::Parse(kBattle));
    JsonDoc second = JsonData::Create();
    for (JsonDoc all = JsonExt::Parse(kBattle); const std::string& key : all->Keys())
        if (key != "battleId") second->Set(key, all->Remove(key));
    EXPECT_EQ(Utility::JsonBattleInfo(*second)->battleId, 0);
    for (int i = 0; i < 2; ++i)
        EXPECT_THAT(Utility::JsonChatInfoInfo(*JsonExt::Parse(kChat))->m_heroinfo.m_attr, ElementsAre(1, 2));
}

TEST_F(RecordsFromMessagesTest, MissingOptionalMembersKeepTheValue) {
    JsonDoc data = JsonExt::Parse(R"({"number":5,"list":[1,2]})");
    int number = 1;
    std::vector<int> list{9};
    EXPECT_FALSE(Utility::TryGetIntFromJson(*data, "other", number));
    EXPECT_EQ(number, 1);
    EXPECT_TRUE(Utility::TryGetIntFromJson(*data, "number", number));
    EXPECT_EQ(number, 5);
    EXPECT_TRUE(Utility::TryGetIntArrayFromJson(*data, "list", list, false));
    EXPECT_THAT(list, ElementsAre(9, 1, 2));
}
