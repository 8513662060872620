#include <gmock/gmock.h>

#include "core/ObjectPool.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/tables/SkillTables.h"
#include "support/SampleTables.h"
#include "support/Test.h"

using testing::ElementsAre;
using enum CampTypeEnum;
using Sort = enumRoleListSortType;

namespace {
struct HeroesTest : PlayerTest {
    SampleTables tables;
    PlayerData player;

    HeroesTest() {
        GameConfigData::GradeMaxLevel0 = 20;
        GameConfigData::RoleMaxLevel = 20;
        GameConfigData::RoleGradeLevelUpRate = 0.1F;
        GameConfigData::RoleGradeLevelUpRate2 = 0.5F;
        tables.Load<HeroData>("Hero", R"(
            {"_id": 1, "ID": 1, "Group": 1, "Show": 1, "MaxStar": 5, "BaseHp": 600, "HpGrow": 10, "BaseArm": 50, "ArmGrow": 1, "BaseSpeed": 10},
            {"_id": 2, "ID": 2, "Group": 1, "Show": 1, "MaxStar": 4, "BaseHp": 600, "Skill": [7, 8, 99]},
            {"_id": 3, "ID": 3, "Group": 2, "Show": 0, "MaxStar": 5, "BaseHp": 600})");
        tables.Load<SkillData>("Skill", R"(
            {"_id": 7, "StartCond": 1, "Events": [{"EventCond": -1, "EventValue": 1}, {"EventCond": -1, "EventValue": 2},
                                                  {"EventCond": 3, "EventValue": 1}, {"EventCond": -1, "EventValue": 404}]},
            {"_id": 8, "StartCond": 1, "Events": [{"EventCond": -1, "EventValue": 3}, {"EventCond": -1, "EventValue": 4}]})");
        tables.Load<BuffData>("Buff", R"(
            {"_id": 1, "Type": 6, "TypeValue": 1, "Value": 40}, {"_id": 2, "Type": 6, "TypeValue": 19, "Value": 0.5},
            {"_id": 3, "Type": 6, "TypeValue": 11, "Value": 0.01}, {"_id": 4, "Type": 5, "TypeValue": 1, "Value": 1000})");
    }

    Shared<S_Role> Own(std::int64_t guid, int tabId, int level, int power) {
        auto role = player.CreateRole(tabId, level, 0, false);
        role->m_guid = guid;
        role->m_power = power;
        player.AddRole(role);
        return role;
    }

    static std::vector<std::int64_t> Guids(const Records<S_Role>& roles) {
        std::vector<std::int64_t> guids;
        for (const auto& role : roles) guids.push_back(role->m_guid);
        return guids;
    }
};
}  // namespace

TEST_F(HeroesTest, AttributesGrowWithLevelGradeAndPassiveSkills) {
    using enum HeroAttrType;
    auto young = player.CreateRole(1, 1, 0, false);
    auto grown = player.CreateRole(1, 21, 1, false);
    EXPECT_EQ(young->m_attrVals.at(Hp), 600);
    EXPECT_EQ(young->m_power, 150);  // 600 / 6 + 50
    EXPECT_EQ(grown->m_attrVals.at(Hp), 880);  // (600 + 20 * 10) * 1.1
    EXPECT_EQ(grown->m_attrVals.at(Armor), 70);  // armour has no bonus for grades
    EXPECT_EQ(grown->m_attrVals.at(Speed), 15);
    auto skilled = player.CreateRole(2, 1, 0, false);
    EXPECT_EQ(skilled->m_attrVals.at(Hp), 960);  // (600 + 40) * 1.5
    EXPECT_FLOAT_EQ(skilled->m_attrVals.at(InjuryFreePer), 0.01F);
    EXPECT_EQ(skilled->m_power, 180);
}

TEST_F(HeroesTest, HeroGrowthStopsAtAMaximumLevel) {  // an absurd level from a server would block the game for minutes
    auto power = [this](int level) { return player.CreateRole(1, level, 1, false)->m_power; };
    EXPECT_GT(power(10'000), power(9'999));
    EXPECT_EQ(power(std::numeric_limits<int>::max()), power(10'000));
}

TEST_F(HeroesTest, HeroMissingFromTheTablesIsSkipped) {
    t.ExpectError("hero 77");
    t.ExpectError("hero 78");
    EXPECT_FALSE(player.CreateRole(77, 1, 1, false));
    auto unknown = ObjectPool<S_Role>::Instance().New();
    *unknown = S_Role();
    unknown->m_tabId = 78;
    Own(1, 1, 1, 5);
    player.AddRole(unknown);
    Own(2, 2, 1, 5);
    player.SortRoles(Sort::Default);
    EXPECT_THAT(Guids(player.m_Roles), ElementsAre(1, 2));

    auto held = player.GetRole(2);  // the hero turns into one that this client does not know
    held->m_tabId = 78;
    held->m_heroData = nullptr;
    player.UpdateRole(held);
    EXPECT_THAT(Guids(player.m_Roles), ElementsAre(1));
}

TEST_F(HeroesTest, ExtremeNegativePowerIsSortedLast) {
    Own(1, 1, 10, std::numeric_limits<int>::min());
    Own(2, 1, 10, 100);
    player.SortRoles(Sort::Default);
    EXPECT_THAT(Guids(player.m_Roles), ElementsAre(2, 1));
}

TEST_F(HeroesTest, ListsAreFilteredAndSorted) {
    Own(4, 2, 30, 900);
    Own(3, 1, 10, 100);
    Own(2, 1, 10, 100);
    Own(1, 3, 5, 500);
    Records<S_Role> roles;
    EXPECT_EQ(player.GetRolosCount(None, Sort::Default, roles), 4);
    EXPECT_THAT(Guids(player.m_Roles), ElementsAre(1, 2, 3, 4));
    EXPECT_EQ(player.GetRolosCount(Renlei, Sort::Level, 10, roles), 3);
    EXPECT_THAT(Guids(roles), ElementsAre(4, 2, 3));
    player.SortRoles(Sort{5});  // an invalid order
    EXPECT_THAT(Guids(player.m_Roles), ElementsAre(1, 2, 3, 4));
    player.GetAllRolesBaseInfoFromTable();
    EXPECT_EQ(player.GetHerosCount(Renlei, Sort::Default, roles), 2);
    EXPECT_EQ(roles.at(0)->m_tabId, 2);
    EXPECT_EQ(roles.at(0)->m_roleLevel, 20);
    EXPECT_EQ(player.GetHerosCount(None, Sort::Default, roles), 0);
}
