#include "features/hero/HeroWindow.h"

#include "battle/Actor.h"
#include "features/hero/AttributesPage.h"
#include "platform/base/Format.h"
#include "platform/motion/Animator.h"
#include "platform/render/Camera.h"
#include "platform/scene/Box.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/FindElement.h"
#include "support/CityTest.h"
#include "ui/refresh/RefreshRole.h"

using testing::AllOf;
using testing::AnyOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

namespace {
struct HeroWindowTest : CityTest {
    Shared<S_Role> Own(int tabId) {
        for (const auto& hero : Player().m_Roles)
            if (hero->m_tabId == tabId) return hero;
        throw std::runtime_error("the player has no hero " + std::to_string(tabId));
    }

    // Opens the window of a hero. The player can page through the list.
    void OpenHero(const Shared<S_Role>& hero, std::vector<Shared<S_Role>> list = {}) {
        if (list.empty()) list = {hero};
        Open(UIFormConst::Role, CampTypeEnum::None, hero, list);
    }

    void Press(std::string_view field) { CityTest::Press("UI_RolePanel", field); }
    void PressOn(std::string_view page, std::string_view field, int index = 0) { CityTest::Press(page, field, index); }

    bool IsOpen(std::string_view page) {
        auto content = t.Find<Node>(page, "mWinObj");
        return content && content->ActiveInScene();
    }

    // Raises the hero to the highest level of its grade, so that the next grade is available.
    void RaiseToLevelCap(const Shared<S_Role>& hero) {
        Run(Format("local hero = find_hero({0}) hero.level = level_cap(hero) changed(hero)", hero->m_guid));
    }

    bool HasButton(std::string_view field) { return t.Find<Component>("UI_RolePanel", field)->node().ActiveInScene(); }
    std::string Name() { return TextOf("UI_RolePanel", "mRoleName"); }
};
}  // namespace

TEST_F(HeroWindowTest, HeroIsShownWithModelAndValues) {
    auto ada = Own(1001);
    OpenHero(ada);
    t.Run(2);
    EXPECT_THAT(CheckScreenSizes(t, "HeroAttributes"), IsEmpty());
    EXPECT_EQ(Name(), Global::TextOf(ada->m_heroData->Name));
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleBattle"), std::to_string(ada->m_power));
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleMaxLevel"), "/" + std::to_string(ada->mRoleMaxLevel()));
    PressOn("UI_HeroAttrWin", "m_WarnBtn");
    SaveScreenshot("HeroAllAttributes");
    EXPECT_THAT(TextOf("UI_HeroAttrWin", "mRoleAttrDesc"), HasSubstr("Health"));
    PressOn("UI_HeroAttrWin", "mAttrClose");
    EXPECT_FALSE(HasButton("mFrontRoleBtn") || HasButton("mBehindRoleBtn"));
    const Ref<Box> body = Scenes::All<Actor>().at(0)->node().Get<Box>();
    const Ref<Camera> camera = body->node().AllAbove<Canvas>().back()->camera;
    t.Press(Vec2(camera->ToScreen(body->node().ToWorld(body->center))));
    t.Release();
    t.Run(0.2);
    EXPECT_NE(body->node().Get<Animator>()->State().hash, Animator::Hash("idle")) << "a tap should start an animation";
    Press("mCloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Role));
}

TEST_F(HeroWindowTest, LevelUpShowsGains) {
    auto ada = Own(1001);
    OpenHero(ada);
    const int level = ada->m_roleLevel;
    const int health = static_cast<int>(ada->m_attrVals.at(HeroAttrType::Hp));
    const int power = ada->m_power;
    CallRecorder tips("TopTowerTips", "ShowTopTips");
    PressOn("UI_HeroAttrWin", "m_LevelUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROLEVELUP), Format(R"({"heroId":{0},"type":1})", ada->m_guid));
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleCurLevel"), std::to_string(level + 1));
    const int gain = static_cast<int>(ada->m_attrVals.at(HeroAttrType::Hp)) - health;
    EXPECT_GT(gain, 0);
    EXPECT_THAT(TextOf("UI_HeroAttrWin", "mRoleAddInfo"), HasSubstr("Health  +" + std::to_string(gain) + "\n"));
    EXPECT_THAT(tips.First<std::string>(), ElementsAre(std::to_string(ada->m_power - power)));
    SaveScreenshot("HeroLevelUp");
    t.Run(2);
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleAddInfo"), "");
}

TEST_F(HeroWindowTest, GainsAreShownWhenRecordArrivesAfterResponse) {
    auto ada = Own(1001);
    Run(Format("local hero = find_hero({0}) hero.level = level_cap(hero) - 1 changed(hero)", ada->m_guid));
    DelayUpdates();
    OpenHero(ada);
    CallRecorder tips("TopTowerTips", "ShowTopTips");
    const int power = ada->m_power;
    PressOn("UI_HeroAttrWin", "m_LevelUpBtn");
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleCurLevel"), std::to_string(ada->m_roleLevel));
    EXPECT_THAT(TextOf("UI_HeroAttrWin", "mRoleAddInfo"), AllOf(HasSubstr("Health  +"), Not(HasSubstr("Health  +0"))));
    EXPECT_THAT(tips.First<std::string>(), ElementsAre(std::to_string(ada->m_power - power)));

    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");
    PressOn("UI_GradeUpWin", "mQuestBtn");
    EXPECT_EQ(TextOf("UI_GradeUpSuccessWin", "mAttr2New"), std::to_string(ada->m_power));
    PressOn("UI_GradeUpSuccessWin", "mCloseBtn");
    EXPECT_FALSE(t.Find<Component>("UI_HeroAttrWin", "m_GradeUpBtn")->node().ActiveInScene())
        << "the button for the next grade should disappear afterwards";

    Press("m_HeroEquipToggle");
    PressOn("UI_HeroEquipWin", "mOneKeyPutOnBtn");
    PressOn("UI_RoleWearCell", "mCellBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::DetailsTips)) << "the tip about the equipped weapon should open";
}

TEST_F(HeroWindowTest, MessageIfBestEquipmentIsAlreadyWorn) {
    OpenHero(Own(1001));
    Press("m_HeroEquipToggle");
    CallRecorder tips("TopTips", "ShowTopTips");
    PressOn("UI_HeroEquipWin", "mOneKeyPutOnBtn");
    EXPECT_THAT(tips.First<int>(), IsEmpty());
    PressOn("UI_HeroEquipWin", "mOneKeyPutOnBtn");
    EXPECT_THAT(tips.First<int>(), ElementsAre(8900130));
}

TEST_F(HeroWindowTest, EachQuickPressRaisesTheLevelEvenIfResponsesAreSlow) {
    auto ada = Own(1001);
    OpenHero(ada);
    const int level = ada->m_roleLevel;
    DelayRequests("HEROLEVELUP", 0.5);
    for (int i = 0; i < 3; ++i) {
        t.Click(t.Find<Component>("UI_HeroAttrWin", "m_LevelUpBtn"));
        t.Run(0.2);
    }
    t.Run(1);
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleCurLevel"), std::to_string(level + 3));
}

TEST_F(HeroWindowTest, RefusedLevelUpChangesNothing) {
    auto ada = Own(1001);
    OpenHero(ada);
    Run("player.gold = 0");
    PressOn("UI_HeroAttrWin", "m_LevelUpBtn");
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleCurLevel"), std::to_string(ada->m_roleLevel));
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleAddInfo"), "");
}

TEST_F(HeroWindowTest, LateLevelUpShowsNoGainsOnOtherHero) {
    auto ada = Own(1001);
    auto morrow = Own(2001);
    OpenHero(ada, {ada, morrow});
    DelayRequests("HEROLEVELUP", 2);
    CallRecorder tips("TopTowerTips", "ShowTopTips");
    PressOn("UI_HeroAttrWin", "m_LevelUpBtn");
    Press("mBehindRoleBtn");
    t.Run(3);
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleAddInfo"), "");  // does not show the gain of another hero
    Press("mFrontRoleBtn");
    PressOn("UI_HeroAttrWin", "m_LevelUpBtn");
    Press("mCloseBtn");
    t.Run(3);
    OpenHero(ada);
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleAddInfo"), "");
    EXPECT_EQ(TextOf("UI_HeroAttrWin", "mRoleCurLevel"), std::to_string(ada->m_roleLevel));
    EXPECT_THAT(tips.calls, IsEmpty());
}

// ---- Paging
TEST_F(HeroWindowTest, PagingStopsAtEndsAndSkipsGoneHeroes) {
    auto ada = Own(1001);
    auto morrow = Own(2001);
    auto cogwin = Own(3001);
    auto notOwned = Player().CreateRole(4001, 1, 0, true);
    OpenHero(ada, {ada, morrow, cogwin, notOwned});
    EXPECT_FALSE(HasButton("mFrontRoleBtn"));
    Run(Format("push('DELETEHERO', { heroId = {0} })", morrow->m_guid));
    Press("mBehindRoleBtn");
    EXPECT_EQ(UI_RolePanel::SelectedRole(), cogwin);
    Press("mBehindRoleBtn");
    EXPECT_EQ(UI_RolePanel::SelectedRole(), notOwned);
    for (const char* button : {"mBehindRoleBtn", "mHeroLockBtn", "m_HeroEquipToggle"}) EXPECT_FALSE(HasButton(button)) << button;
    SaveScreenshot("HeroOfTheTable");
    Press("mFrontRoleBtn");
    Run(Format("push('DELETEHERO', { heroId = {0} })", cogwin->m_guid));  // the hero in this window
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Role));
}

TEST_F(HeroWindowTest, StarPageRequiresHighestGrade) {
    auto hero = Own(1011);
    auto heroWithFewerGrades = Own(1001);
    OpenHero(hero, {hero, heroWithFewerGrades});
    ASSERT_TRUE(HasButton("m_HeroStarToggle"));
    hero->m_roleGradLevel = 5;
    CallRecorder tips("TopTips", "ShowTopTips");
    Press("m_HeroStarToggle");
    EXPECT_THAT(tips.First<int>(), ElementsAre(5143));
    EXPECT_TRUE(IsOpen("UI_HeroAttrWin"));
    hero->m_roleGradLevel = 6;
    Press("m_HeroStarToggle");
    EXPECT_FALSE(IsOpen("UI_HeroAttrWin"));
    Press("mBehindRoleBtn");
    EXPECT_TRUE(IsOpen("UI_HeroAttrWin"));
    EXPECT_FALSE(HasButton("m_HeroStarToggle"));
}

TEST_F(HeroWindowTest, LockFollowsServer) {
    auto ada = Own(1001);
    OpenHero(ada);
    auto locked = [&] { return t.Find<Component>("UI_RolePanel", "mLockIcon")->node().ActiveInScene(); };
    ASSERT_FALSE(locked());
    Press("mHeroLockBtn");
    EXPECT_TRUE(locked());
    EXPECT_EQ(ada->m_lock, 1);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Lock, std::int64_t{77}, 0});  // a message about another hero
    EXPECT_TRUE(locked());
    Press("mHeroLockBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROLOCK), Format(R"({"heroId":{0},"lock":0})", ada->m_guid));
    EXPECT_FALSE(locked());
    Run(Format("game.HEROLOCK { heroId = {0}, lock = 'never' }", ada->m_guid));  // would make the saved heroes unreadable
    Run("push('HEROLIST', game.HEROLIST())");
    EXPECT_EQ(Player().GetRole(ada->m_guid)->m_lock, 0);
}

// ---- Skills
TEST_F(HeroWindowTest, LongPressShowsSkillTip) {
    auto ada = Own(1001);
    ada->m_roleGradLevel = 0;
    OpenHero(ada);
    auto tip = t.Find<Node>("UI_SkillInfoPop", "mChild");
    t.Click(t.Find<Component>("UI_SkillDelayPress", "mIcon", 1));
    EXPECT_FALSE(tip->ActiveInScene());
    t.Press(t.Find<Component>("UI_SkillDelayPress", "mIcon", 1));
    t.Run(1);
    EXPECT_TRUE(tip->ActiveInScene());
    SaveScreenshot("HeroSkillTip");
    EXPECT_THAT(TextOf("UI_SkillInfoPop", "mContent"), HasSubstr("\nOpens at grade 1"));
    t.Release();
    t.Run(0.1);
    EXPECT_FALSE(tip->ActiveInScene());
}

// ---- Equipment
TEST_F(HeroWindowTest, EquipmentIsWornComparedReplacedAndTakenOff) {
    auto ada = Own(1001);
    OpenHero(ada);
    Press("m_HeroEquipToggle");
    EXPECT_THAT(CheckScreenSizes(t, "HeroEquipment"), IsEmpty());
    PressOn("UI_RoleWearCell", "mCellBtn");
    SaveScreenshot("HeroChooser");
    ASSERT_TRUE(IsOpen("UI_FliterEquipWin"));
    PressOn("UI_ItemCell", "m_SelectedBtn", 0);
    SaveScreenshot("HeroWear");
    PressOn("DetailsTips", "m_OneBtn");
    const int worn = ada->m_equipDic.at(enumWearEquipPosType::Weapon);
    EXPECT_EQ(Sent(GAME_MSG_ID::WEAREQUIP), Format(R"({"heroId":{0},"tabId":{1}})", ada->m_guid, worn));
    EXPECT_GT(worn, 0);
    EXPECT_FALSE(IsOpen("UI_FliterEquipWin") || UIManager::isUIActive(UIFormConst::DetailsTips));

    PressOn("UI_RoleWearCell", "mCellBtn");
    PressOn("DetailsTips", "m_RightBtn");
    PressOn("UI_ItemCell", "m_SelectedBtn", 1);
    SaveScreenshot("HeroCompare");
    PressOn("CompareItemsTips", "m_OneBtn");
    const int other = ada->m_equipDic.at(enumWearEquipPosType::Weapon);
    EXPECT_THAT(other, testing::AllOf(testing::Gt(0), testing::Ne(worn)));

    PressOn("UI_HeroEquipWin", "mOneKeyPutOnBtn");
    SaveScreenshot("HeroEquipped");
    for (const auto& [pos, item] : ada->m_equipDic) EXPECT_GT(item, 0) << static_cast<int>(pos);
    PressOn("UI_RoleWearCell", "mCellBtn");
    PressOn("DetailsTips", "m_LeftBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::TAKEOFFEQUIP), Format(R"({"heroId":{0},"pos":1})", ada->m_guid));
    EXPECT_EQ(ada->m_equipDic.at(enumWearEquipPosType::Weapon), 0);
    PressOn("UI_HeroEquipWin", "mOneKeyTakeOffBtn");
    for (const auto& [pos, item] : ada->m_equipDic) EXPECT_EQ(item, 0);
    PressOn("UI_HeroEquipWin", "mOneKeyTakeOffBtn");
    EXPECT_TRUE(t.HasText("This hero has no equipment"));
}

TEST_F(HeroWindowTest, ReconnectClosesChooserIfItemIsAlreadyWorn) {
    auto ada = Own(1001);
    OpenHero(ada);
    Press("m_HeroEquipToggle");
    PressOn("UI_RoleWearCell", "mCellBtn");
    PressOn("UI_ItemCell", "m_SelectedBtn", 0);
    Run(R"(local handler = game.WEAREQUIP
        function game.WEAREQUIP(msg) -- equips the item, but loses the connection before the response
            game.WEAREQUIP = handler
            handler(msg)
            cut()
        end)");
    PressOn("DetailsTips", "m_OneBtn");
    t.Until([&] { return Player().GetRole(ada->m_guid) != ada; });
    t.Run(1);
    EXPECT_GT(Player().GetRole(ada->m_guid)->m_equipDic.at(enumWearEquipPosType::Weapon), 0);
    EXPECT_FALSE(IsOpen("UI_FliterEquipWin") || UIManager::isUIActive(UIFormConst::DetailsTips));
}

TEST_F(HeroWindowTest, EmptySlotGetsFirstCrystal) {
    auto ada = Own(1001);
    GameConfigData::CrystalOpenLevel = ada->m_roleLevel + 1;
    OpenHero(ada);
    Press("m_HeroEquipToggle");
    EXPECT_EQ(TextOf("UI_RoleWearCrystalCell", "m_OpenLevel"), "Lv" + std::to_string(ada->m_roleLevel + 1));
    GameConfigData::CrystalOpenLevel = 1;
    PressOn("UI_RoleWearCrystalCell", "mLockBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCRYSTUPEVEL), Format(R"({"heroId":{0},"isLock":0})", ada->m_guid));
    ASSERT_GT(ada->m_crystalId, 0);
    PressOn("MsgBox", "m_OneOkBtn");
    SaveScreenshot("HeroCrystal");
    PressOn("UI_RoleWearCrystalCell", "mItemBtn");
    EXPECT_TRUE(HasText("Convert") && HasText("Level up"));
}

// ---- The next grade
TEST_F(HeroWindowTest, GradeUpShowsPriceAndGains) {
    auto ada = Own(1001);
    RaiseToLevelCap(ada);
    OpenHero(ada);
    const int cap = ada->mRoleMaxLevel();
    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");
    SaveScreenshot("HeroGradeUp");
    EXPECT_EQ(TextOf("UI_GradeUpWin", "mNeedGoldNum"),
              Format("<color=#48DD00FF>{0}</color>", GameConfigData::gradeCostg.at(ada->m_roleGradLevel)));
    EXPECT_EQ(TextOf("UI_GradeUpWin", "mAttr1Old"), std::to_string(cap));
    const std::string newCap = TextOf("UI_GradeUpWin", "mAttr1New");
    const std::string newPower = TextOf("UI_GradeUpWin", "mAttr2New");
    PressOn("UI_GradeUpWin", "mQuestBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROLEVELUP), Format(R"({"heroId":{0},"type":2})", ada->m_guid));
    EXPECT_FALSE(IsOpen("UI_GradeUpWin"));
    ASSERT_TRUE(IsOpen("UI_GradeUpSuccessWin"));
    SaveScreenshot("HeroGradeUpDone");
    EXPECT_EQ(TextOf("UI_GradeUpSuccessWin", "mAttr1Old"), std::to_string(cap));
    EXPECT_EQ(TextOf("UI_GradeUpSuccessWin", "mAttr1New"), newCap);
    EXPECT_EQ(TextOf("UI_GradeUpSuccessWin", "mAttr2New"), std::to_string(ada->m_power));
    EXPECT_EQ(newPower, std::to_string(ada->m_power)) << "the power should be as announced";
    PressOn("UI_GradeUpSuccessWin", "mCloseBtn");
    EXPECT_TRUE(IsOpen("UI_HeroAttrWin"));
}

TEST_F(HeroWindowTest, FadingPageIgnoresTaps) {
    auto ada = Own(1001);
    RaiseToLevelCap(ada);
    OpenHero(ada);
    const Vec2 gradeUp = *ScreenCenterOf(t.Find<Component>("UI_HeroAttrWin", "m_GradeUpBtn")->node());
    t.Click(t.Find("UI_RolePanel", "m_HeroEquipToggle"));
    t.Press(gradeUp);
    t.Release();
    t.Run(1);
    EXPECT_TRUE(IsOpen("UI_HeroEquipWin"));
    EXPECT_FALSE(IsOpen("UI_GradeUpWin"));
}

TEST_F(HeroWindowTest, GradePageUpdatesPriceAndSecondPressIsIgnoredUntilResponse) {
    auto ada = Own(1001);
    RaiseToLevelCap(ada);
    Run("set_player('gold', 0)");
    OpenHero(ada);
    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");
    EXPECT_THAT(TextOf("UI_GradeUpWin", "mNeedGoldNum"), HasSubstr("#FF2000"));
    Run("set_player('gold', 2000000)");
    DelayRequests("HEROLEVELUP", 3);
    EXPECT_THAT(TextOf("UI_GradeUpWin", "mNeedGoldNum"), HasSubstr("#48DD00"));
    CallRecorder tips("TopTips", "ShowTopTips");
    for (double pause : {0.1, 1.5, 3.0}) {
        t.Click(t.Find<Component>("UI_GradeUpWin", "mQuestBtn"));
        t.Run(pause);
    }
    EXPECT_TRUE(IsOpen("UI_GradeUpSuccessWin"));
    EXPECT_THAT(tips.calls, IsEmpty()) << "the server would refuse a second request";
}

TEST_F(HeroWindowTest, MissingGradeStonesShowWhereToGetMore) {
    auto ada = Own(1001);
    RaiseToLevelCap(ada);
    Run("add_item(7, -item_count(7))");
    OpenHero(ada);
    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");
    PressOn("UI_GradeUpWin", "mQuestBtn");
    EXPECT_TRUE(HasText("Not enough grade stones. Challenges bring more."));
    SaveScreenshot("GradeStonesMissing");
    CallRecorder tips("TopTips", "ShowTopTips");
    PressOn("UI_GradeUpWin", "mQuestBtn");
    EXPECT_EQ(tips.calls.size(), 1U) << "the next press should get an explanation, too";
}

TEST_F(HeroWindowTest, LateGradeUpReturnsToAttributes) {
    auto ada = Own(1001);
    RaiseToLevelCap(ada);
    DelayRequests("HEROLEVELUP", 2);
    OpenHero(ada);
    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");
    PressOn("UI_GradeUpWin", "mQuestBtn");
    PressOn("UI_GradeUpWin", "mCloseBtn");
    Press("m_HeroEquipToggle");
    t.Run(3);
    ASSERT_TRUE(IsOpen("UI_GradeUpSuccessWin"));
    PressOn("UI_GradeUpSuccessWin", "mCloseBtn");
    EXPECT_TRUE(IsOpen("UI_HeroAttrWin"));
    EXPECT_FALSE(IsOpen("UI_HeroEquipWin"));
}

TEST_F(HeroWindowTest, LateGradeUpShowsRequestedGrade) {
    auto ada = Own(1001);
    auto morrow = Own(2001);
    RaiseToLevelCap(ada);
    RaiseToLevelCap(morrow);
    DelayRequests("HEROLEVELUP", 8);
    OpenHero(ada, {ada, morrow});
    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");
    const std::string power = TextOf("UI_GradeUpWin", "mAttr2New");
    PressOn("UI_GradeUpWin", "mQuestBtn");
    PressOn("UI_GradeUpWin", "mCloseBtn");
    Press("mBehindRoleBtn");
    PressOn("UI_HeroAttrWin", "m_GradeUpBtn");  // shows the next grade of the other hero
    ASSERT_NE(TextOf("UI_GradeUpWin", "mAttr2New"), power);
    PressOn("UI_GradeUpWin", "mCloseBtn");
    Press("mFrontRoleBtn");
    ASSERT_FALSE(IsOpen("UI_GradeUpSuccessWin"));
    t.Run(8);
    ASSERT_TRUE(IsOpen("UI_GradeUpSuccessWin"));
    EXPECT_EQ(TextOf("UI_GradeUpSuccessWin", "mAttr2New"), power);
}

// ---- Reconnects
TEST_F(HeroWindowTest, HeroStaysSelectedAfterReconnect) {
    auto ada = Own(1001);
    OpenHero(ada);
    Press("m_HeroEquipToggle");
    Run("cut()");
    Press("mHeroLockBtn");  // sent after the reconnect
    t.Until([&] { return HasButton("mLockIcon"); });
    EXPECT_NE(UI_RolePanel::SelectedRole(), ada);
    EXPECT_EQ(UI_RolePanel::SelectedRole(), Player().GetRole(ada->m_guid));
    EXPECT_TRUE(IsOpen("UI_HeroEquipWin"));
    Press("mCloseBtn");

    auto notOwned = Player().CreateRole(4001, 1, 0, true);
    OpenHero(notOwned);
    GameManager::Manager()->TriggerReconnect();
    EXPECT_EQ(UI_RolePanel::SelectedRole(), notOwned);
    Press("mCloseBtn");

    OpenHero(Own(2001));
    Player().DelRole(Own(2001)->m_guid);
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Role));
}

TEST_F(HeroWindowTest, ClosingDestroysWindowIfCacheIsFull) {
    UIManager::ReleaseCache();
    for (UIFormConst other : {UIFormConst::Call, UIFormConst::Hero, UIFormConst::Bag, UIFormConst::DailyTaskPanel}) {
        Open(other);
        Close(other);
    }
    OpenHero(Own(1001));
    Press("mCloseBtn");
    EXPECT_FALSE(UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::Role)));
}

TEST_F(HeroWindowTest, ChangesUnderOtherWindowsAreShownAfterwards) {
    auto ada = Own(1001);
    OpenHero(ada);
    Open(UIFormConst::PetPanel);  // hides the window of the hero
    Run("push('HEROLIST', game.HEROLIST())");
    GameManager::Manager()->TriggerReconnect();
    Close(UIFormConst::PetPanel);
    EXPECT_NE(UI_RolePanel::SelectedRole(), ada);
    EXPECT_EQ(UI_RolePanel::SelectedRole(), Player().GetRole(ada->m_guid));

    Open(UIFormConst::RoleInfoTip, 2001, std::int64_t{0}, false, Shared<HeroInfo>());  // in front of the window
    Player().DelRole(ada->m_guid);
    GameManager::Manager()->TriggerReconnect();
    Close(UIFormConst::RoleInfoTip);
    t.Run(0.5);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Role));
}
