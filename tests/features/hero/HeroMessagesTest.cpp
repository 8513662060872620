#include "features/hero/HeroGains.h"
#include "support/CityTest.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/tips/Role1LevelInfoTip.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {
struct HeroMessagesTest : CityTest {};
}  // namespace

TEST_F(HeroMessagesTest, HeroRecordIsUpdatedInPlace) {
    auto ada = Player().GetRole(9001);
    const auto count = Player().m_Roles.size();
    Run("local hero = find_hero(9001) hero.level = 33 hero.equipList[1] = 20101 changed(hero)");
    EXPECT_EQ(Player().GetRole(9001), ada);
    EXPECT_EQ(ada->m_roleLevel, 33);
    EXPECT_EQ(ada->m_equipDic.at(enumWearEquipPosType::Weapon), 20101);
    Run("changed(add_hero(2001, 5))");
    EXPECT_EQ(Player().m_Roles.size(), count + 1);
    Run("push('DELETEHERO', { heroId = 9001 }) push('DELETEHERO', { heroId = 9001 })");
    EXPECT_EQ(Player().m_Roles.size(), count);

    t.ExpectError("hero 77");  // a hero that this client does not know yet
    Run(R"(local hero = find_hero(9002)
        local kind = hero.tabId
        calculate_attributes(hero)
        hero.tabId = 77
        push('ONCEHERO', { hero = hero })
        hero.tabId = kind)");
    EXPECT_FALSE(Player().GetRole(9002));
}

TEST_F(HeroMessagesTest, InvalidListKeepsOldOne) {
    const auto heroes = Player().m_Roles;
    Run("push('HEROLIST', { code = 1017, heroList = {} })");
    EXPECT_EQ(Player().m_Roles, heroes);
    t.ExpectError("has no");
    Run("push('HEROLIST', { code = 0, heroList = { heroes[1], { heroId = 5 } } })");
    EXPECT_EQ(Player().m_Roles, heroes);
}

TEST_F(HeroMessagesTest, NewHeroUnlocksPortrait) {
    EXPECT_THAT(Player().m_HistroyRoleTabIds, Contains(1001));
    Run("push('HISTORYHEROIDLIST', { newHeroId = 1001 })");
    EXPECT_THAT(Player().mNewHeroTempData, IsEmpty());
    Run("push('HISTORYHEROIDLIST', { newHeroId = 4004 })");
    EXPECT_THAT(Player().mNewHeroTempData, ElementsAre(4004));
    EXPECT_THAT(Player().m_HistroyRoleTabIds, Contains(4004));
}

TEST_F(HeroMessagesTest, HeroFromFragmentsIsShown) {
    Run("push('FRAGMENTTOHERO', { code = 0, heroTabId = {}, heroNum = {}, itemId = 40021 })");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
    Run("push('FRAGMENTTOHERO', { code = 0, heroTabId = { 2001 }, heroNum = { 3 }, itemId = 40021 })");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox));
    EXPECT_TRUE(HasText("X3"));
    Press("UI_HeroHeadGridItem", "m_SelectedBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::RoleInfoTip));
}

TEST_F(HeroMessagesTest, EachReceivedItemShowsTip) {
    CallRecorder tips("GetTips", "ShowGetTips");
    Run("push('COMPOSEHERO', { code = 0, itemInfoList = { { tabId = 3, num = 1 }, { tabId = 8, num = 2 } } })");
    EXPECT_THAT(tips.First<int>(), ElementsAre(3, 8));
    ASSERT_EQ(ComposeRole::m_itemlist.size(), 2U);
    EXPECT_EQ(ComposeRole::m_itemlist[1].m_Num, 2);
    Run("push('COMPOSEHERO', { code = 1017, itemInfoList = {} })");
    EXPECT_EQ(ComposeRole::m_itemlist.size(), 2U);
}

// ---- The tip about a hero
TEST_F(HeroMessagesTest, TipShowsHeroOfTheTable) {
    Role1LevelInfoTip::SetTip(2001, 0, false, {});
    t.Run(1);
    EXPECT_THAT(CheckScreenSizes(t, "HeroInfoTip"), IsEmpty());
    auto morrow = Player().CreateRole(2001, 1, 0, false);
    EXPECT_EQ(t.Find<Text>("Role1LevelInfoTip", "mPowerVal")->text, std::to_string(morrow->m_power));
    Press("Role1LevelInfoTip", "mWarnBtn");
    SaveScreenshot("HeroInfoTipValues");
    Press("Role1LevelInfoTip", "mAttrObj");
    Press("Role1LevelInfoTip", "mCloseBtn");
}

TEST_F(HeroMessagesTest, TipShowsOtherPlayersHero) {
    auto info = std::make_shared<HeroInfo>();
    info->m_tabId = 1004;
    info->level = 77;
    info->m_glevel = 2;
    info->m_power = 4321;
    info->m_attr = {11, 22, 33};
    Role1LevelInfoTip::SetTip(0, 0, false, info);
    t.Run(1);
    EXPECT_THAT(t.Texts(), testing::IsSupersetOf({"77", "4321", "11", "22", "33"}));
    EXPECT_EQ(t.Find<Text>("Role1LevelInfoTip", "mSpeedDesc")->text, "");
    const auto job = t.Find<Node>("Role1LevelInfoTip", "mHead")->Search("ZyType")->Get<Image>();
    EXPECT_EQ(job->sprite->name, t.Find<Image>("Role1LevelInfoTip", "mRoleCareer")->sprite->name);
    Press("Role1LevelInfoTip", "mCloseBtn");

    info->m_tabId = 77;  // a hero from a newer version
    Role1LevelInfoTip::SetTip(0, 0, false, info);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::RoleInfoTip));
}

TEST_F(HeroMessagesTest, RecommendedTeamsAreListed) {
    Open(UIFormConst::HeroRecommendPanel);
    EXPECT_THAT(CheckScreenSizes(t, "HeroTeams"), IsEmpty());
    const auto first = TableWrapper<HeroRecommend>::Instance->GetData(1);
    EXPECT_EQ(TextOf("UI_HeroRecommendItem", "mName"), Global::GetString(first->Name));
    std::vector<int> heroes;
    for (const auto& head : t.Find("UI_HeroRecommendItem")->node().Below<UI_RoleHeadItem>()) heroes.push_back(head->heroTabeid);
    EXPECT_THAT(heroes, ElementsAre(1001, 4001, 2001, 3001, 1003, 5002));
}
