/*
 * Tests the developers' battle bench, where two heroes fight without a server. One fixture opens
 * the real scene and follows a fight from the input fields through the battle and back to the
 * bench, including the menu over it. The other loads a few small tables and checks the report that
 * the bench writes for a fight. BattleController::Active and the bench's static settings are
 * shared state, so the fixtures wait for the scenes and set the options themselves.
 */
#include "battle/Actor.h"
#include "battle/BattleTest.h"
#include "battle/actor/AnimationController.h"
#include "battle/hud/UI_ActorHud.h"
#include "battle/script/ScriptParser.h"
#include "core/json/JsonExt.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "features/devtools/TestScenes.h"
#include "features/devtools/TestSkill.h"
#include "features/devtools/UIMountainBattleFeild.h"
#include "platform/device/Screen.h"
#include "platform/motion/Animator.h"
#include "platform/render/DrawList.h"
#include "platform/ui/Controls.h"
#include "support/SampleTables.h"
#include "support/WidgetTest.h"

using testing::IsEmpty;

namespace {
struct TestBattleTest : PlayerTest {
    TestBattleTest() {
        // The folder has to be set before the scene opens, since the sample data is to be loaded
        // from there.
        App::packageFolder = std::string(kBuildFolder) + "/sample";
        Routines::Start(TestScenes::Open("TestBattle"));
        // The bench can appear before the hero table is loaded, and a fight needs both.
        t.Until([this] { return Bench() && TableWrapper<HeroData>::Instance; });
        t.Run(0.5);
    }

    ~TestBattleTest() override { Scenes::Clear(); }

    // Returns an empty reference while no bench exists, as during a battle, so the result can be
    // used as a condition.
    Ref<TestSkill> Bench() {
        auto all = Scenes::All<TestSkill>();
        return all.empty() ? Ref<TestSkill>() : all.front();
    }

    void Type(const std::string& field, int number) { t.Find<InputField>("TestSkill", field)->SetValue(std::to_string(number)); }

    void Fight(int attacker, int defender) {
        Type("m_attackid", attacker);
        Type("m_defendid", defender);
        t.Click(t.Find<Button>("TestSkill", "m_go"));
        // The battle loads over many frames. Waiting for m_BattleStart and not just for the
        // controller lets the tests use the actors at once.
        t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 30);
    }

    bool MenuIsShown() const {
        for (const DrawItem& item : t.Frame())
            if (item.text == "Menu (F12)") return true;
        return false;
    }

    void PressMenu(Vec2 at) {  // from the menu's upper left corner
        // The menu is 190 wide and centred, and its upper edge is at a height of 160. Heights
        // count from the bottom, so the offset is subtracted: at a view width of 1920 the point
        // 95, 75 becomes 960, 85.
        Vec2 corner((static_cast<float>(Screen::viewWidth) - 190) / 2, 160);
        t.Press(Vec2(corner.x + at.x, corner.y - at.y));
        t.Step();
        t.Release();
        t.Step(2);
    }
};
}  // namespace

TEST_F(TestBattleTest, TwoHeroesFightWithoutAServer) {
    EXPECT_THAT(CheckScreenSizes(t, "TestBattle"), IsEmpty());
    TestSkill::relive = TestSkill::buff = true;
    Fight(1001, 2001);
    t.Until([] { return BattleController::Active->m_BattleFinished; }, 120);
    t.Run(3);
    SaveScreenshot("TestBattleResult");
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_close"));
    // Leaving the result destroys the battle and loads the bench anew, so its old elements must
    // not be used any more.
    t.Until([this] { return !BattleController::Active && Bench(); });
    t.Run(1);
    EXPECT_EQ(t.Find<InputField>("TestSkill", "m_attackid")->Value(), "1001") << "the input should have been kept";
    // The report must be released too, or it would remain after the fight it belongs to.
    EXPECT_FALSE(BattleController::BattleReportJsonData);
}

TEST_F(TestBattleTest, AutoButtonShowsEachHeroInTurn) {
    t.Click(t.Find<Button>("TestSkill", "m_auto"));
    for (int fight = 0; fight < 2; ++fight) {
        t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 60);
        // The heroes are taken in the order of their table, so the number of the fight is also the
        // index of the hero.
        const int hero = TableWrapper<HeroData>::Instance->GetDictionary()[static_cast<std::size_t>(fight)].ID;
        EXPECT_EQ(BattleController::Active->EnemyActorList.at(0)->ActorId, hero);
        // Keeps hold of this particular battle, because Active may already be the next one. The
        // reference turns empty when the battle is destroyed.
        Ref<BattleController> battle = BattleController::Active;
        battle->OnBattleExit();
        t.Until([&] { return !battle; }, 30);
    }
}

TEST_F(TestBattleTest, MenuControlsTheFight) {
    Fight(TestSkill::aid, TestSkill::did);  // the default values
    const Vec2 normalSpeed(95, 75), slower(130, 75), faster(165, 75);
    // Slower at a speed of 1 stays at 1, the lowest step. Faster then goes to 2 and 3, and the
    // normal button returns to 1 directly.
    for (const auto& [button, speed] : {std::pair(normalSpeed, 1.0F), {slower, 1}, {faster, 2}, {faster, 3}, {normalSpeed, 1}}) {
        PressMenu(button);
        EXPECT_EQ(BattleController::PlaySpeed, speed);
        EXPECT_EQ(Clock::scale, speed);
    }
    EXPECT_TRUE(MenuIsShown());
    const Vec2 showNumbers(25, 115), skip(140, 35), replay(50, 35), leave(140, 115);
    PressMenu(showNumbers);
    EXPECT_TRUE(UI_ActorHud::ShowDigitalHp);
    t.Key(Keys::F12);
    t.Step(2);
    EXPECT_FALSE(MenuIsShown());
    // The menu is needed again for the remaining buttons, so the key is pressed a second time to
    // bring it back.
    t.Key(Keys::F12);
    t.Step(2);
    PressMenu(skip);
    t.Until([] { return BattleController::Active->m_BattleFinished; }, 30);
    PressMenu(replay);
    t.Run(3);
    // Replaying has to clear the finished state, which the skip before had set.
    EXPECT_FALSE(BattleController::Active->m_BattleFinished) << "the fight should play again";
    PressMenu(leave);
    t.Until([this] { return !BattleController::Active && Bench(); }, 30);
}

TEST_F(TestBattleTest, AttackButtonsPlayTheirAttacks) {
    Fight(1001, 2001);
    BattleController& battle = *BattleController::Active;
    // The fight is brought to its end first, so that no attack of its own mixes with the test
    // attacks.
    battle.SkipBattle();
    t.Until([&] { return battle.m_BattleFinished; }, 30);
    for (const char* button : {"Melee", "Area"}) {
        Scenes::Find(button)->Get<Button>()->onClick.Raise(*Scenes::Find(button)->Get<Button>());
        EXPECT_TRUE(battle.testScript);
        // testScript exists only while the attack plays, so its end is also the end of the attack.
        t.Until([&] { return !battle.testScript; }, 10);
        SaveScreenshot(std::string("TestAttack") + button);
    }
    // Only one hero stands on each side here, so this button must do nothing.
    Scenes::Find("Ranged")->Get<Button>()->onClick.Raise(*Scenes::Find("Ranged")->Get<Button>());
    EXPECT_FALSE(battle.testScript) << "this test should need three heroes on each side";
}

TEST_F(PlayerTest, DemoSceneOpensItsWindow) {
    App::packageFolder = std::string(kBuildFolder) + "/sample";
    Routines::Start(TestScenes::Open("DemoUI"));
    t.Until([this] { return t.HasText("Demo window"); });
    Scenes::Clear();
}

TEST_F(BattleTest, RangedTestAttackHitsTheThirdHero) {
    // Three heroes on each side are what the ranged attack needs, so this test builds its own
    // report instead of using the bench.
    StartFight(CreateReport("ours = side(1001, 2001, 3001), enemies = side(1002, 2002, 3002)"));
    BattleController& battle = *BattleController::Active;
    battle.SkipBattle();
    t.Until([&] { return battle.m_BattleFinished; }, 30);
    Ref<UIMountainBattleFeild> menu = Node::Make("menu")->Add<UIMountainBattleFeild>();
    menu->Init();
    t.Run(0.5);
    menu->OnRemoteAtkButton();
    // The bullet is created some time after the button was pressed, so its appearance has to be
    // awaited.
    t.Until([&] { return static_cast<bool>(battle.GetCreatedActorByName("bullet1")); }, 10);
    t.Run(0.1);
    SaveScreenshot("TestAttackRanged");
    // Index 2 is the third hero of our own side, and the hit is recognised by the animation it
    // plays.
    const Animator& hit = *battle.OurArmyActorList[2]->AnimationController->Animator;
    t.Until([&] { return hit.State().hash == Animator::Hash("injure"); }, 10);
    t.Until([&] { return !battle.testScript; }, 10);
    EXPECT_FALSE(battle.GetCreatedActorByName("bullet1"));
}

// ---- The report
namespace {
// Works with the bench alone, without a battle scene. The tables hold just enough to tell the
// cases apart: hero 5 has three skills, of which 52 has no script, and hero 6 has only a basic
// attack.
struct TestSkillTest : PlayerTest {
    TestSkillTest() {
        tables.Load<HeroData>("Hero", R"(
            {"_id": 5, "ID": 5, "Star": 4, "BaseAttAct": 50, "Skill": [0, 51, 52, 53]},
            {"_id": 6, "ID": 6, "BaseAttAct": 60}
        )");
        tables.Load<SkillData>("Skill", R"(
            {"_id": 51, "ID": 51, "ScriptID": 9},
            {"_id": 52, "ID": 52},
            {"_id": 53, "ID": 53, "ScriptID": 9}
        )");
        tables.Load<BuffData>("Buff", R"({"_id": 1, "ID": 1})");
        tables.Load<ColorText>("ColorText", R"({"_id": 1, "ID": 1})");
        bench = file->Make()->Get<TestSkill>();
        t.Step();
    }

    // Returns the report of the fight, or an empty text if there was none.
    std::string Fight(int attacker, int defender, bool relive, bool buff) {
        TestSkill::relive = relive;
        TestSkill::buff = buff;
        t.Find<InputField>("TestSkill", "m_attackid")->SetValue(std::to_string(attacker));
        t.Find<InputField>("TestSkill", "m_defendid")->SetValue(std::to_string(defender));
        // Drops the report of an earlier call, which would otherwise be returned when this fight
        // is refused.
        BattleController::ReleaseReport();
        bench->Fight();
        return BattleController::BattleReportJsonData ? JsonExt::Print(*BattleController::BattleReportJsonData) : "";
    }

    // Parsing and printing again gives the expected text the same form as the report, so it can be
    // written with line breaks in the tests.
    static std::string WithoutSpaces(const char* json) { return JsonExt::Print(*JsonExt::Parse(json)); }

    SampleTables tables;
    Owned<Template> file = Template::Read("Bench", R"({ "Canvas": {}, "TestSkill": {} })");
    Ref<TestSkill> bench;
};
}  // namespace

TEST_F(TestSkillTest, ReportHasOneHitForEachScriptedSkill) {
    // Each hit takes 1. Without a revival the defender has one point more than it receives hits,
    // here 2 for one hit, and so survives with 1. The attacker has 1 and falls to the single hit
    // in return.
    EXPECT_EQ(Fight(6, 6, false, false), WithoutSpaces(R"({
        "formations": {
            "ourArmies": [{ "id": 0, "actor": 6, "hp": 1, "mhp": 1, "mp": 0, "lv": 1 }],
            "enemies": [{ "id": 7, "actor": 6, "hp": 2, "mhp": 2, "mp": 0, "lv": 1 }]
        },
        "result": {
            "victory": 1, "agid": -1, "dgid": -1,
            "stat": {
                "ourArmies": [{ "id": 0, "actor": 6, "damage": 2, "cure": 0, "hp": 0, "star": 0 }],
                "enemies": [{ "id": 7, "actor": 6, "damage": 1, "cure": 0, "hp": 1, "star": 0 }]
            }
        },
        "process": [
            { "skill": 60, "sender": 0, "round": 1, "receivers": [{ "id": 7, "damage": 1, "hp": 1, "block": 1 }] },
            { "skill": 60, "sender": 7, "round": 2, "receivers": [{ "id": 0, "damage": 1, "hp": 0, "block": 1 }] }
        ]
    })"));
}

TEST_F(TestSkillTest, ReportContainsBuffsAndTheRevival) {
    // With a revival the defender starts with only as many points as there are hits. Its 1 point
    // falls to 0, and the next step gives it back.
    EXPECT_THAT(Fight(6, 6, true, false),
                testing::HasSubstr(R"("hp":0,"relive":1,"block":1}]},{"receivers":[{"id":7,"reliveHp":1,)"));
    const JsonDoc report = JsonExt::Parse(Fight(5, 6, true, true));
    // Hero 5 strikes with 50, 51 and 53; skill 52 is left out because it has no script. The
    // defender goes from 3 over 2 and 1 to 0 and is revived with 3. Steps for buffs and the
    // revival have no round, so the answering attack is round 4.
    EXPECT_EQ(JsonExt::Print((*report)["process"]), WithoutSpaces(R"([
        { "skill": 50, "sender": 0, "round": 1, "receivers": [{ "id": 7, "damage": 1, "hp": 2, "block": 1 }] },
        { "receivers": [{ "buff": [{ "id": 1381 }], "id": 7 }] },
        { "skill": 51, "sender": 0, "receivers": [{ "id": 7, "damage": 1, "hp": 1, "crit": 1 }], "round": 2 },
        { "receivers": [{ "buff": [{ "id": 1349, "val": 0 }], "id": 7 }] },
        { "skill": 53, "sender": 0, "receivers": [{ "id": 7, "damage": 1, "hp": 0, "relive": 1, "crit": 1 }], "round": 3 },
        { "receivers": [{ "buff": [{ "id": 1347, "val": 0 }], "id": 7 }] },
        { "receivers": [{ "id": 7, "reliveHp": 3, "mp": 100 }] },
        { "skill": 60, "sender": 7, "round": 4, "receivers": [{ "id": 0, "damage": 1, "hp": 0, "block": 1 }] }
    ])"));
}

TEST_F(TestSkillTest, UnknownHeroOrPositionStartsNoFight) {
    // The errors must be announced before the fight, one for an unknown attacker and the other for
    // an unknown defender.
    t.ExpectError("进攻方id在hero表里不存在！");
    EXPECT_EQ(Fight(77, 6, false, false), "");
    t.ExpectError("防守方id在hero表里不存在！");
    EXPECT_EQ(Fight(6, 77, false, false), "");
    for (const char* place : {"x", "-1", "6"}) {  // positions are 0 to 5
        // Fight sets only the two heroes, so the position typed here is still in its field when
        // the bench reads it.
        t.Find<InputField>("TestSkill", "m_defendpos")->SetValue(place);
        EXPECT_EQ(Fight(6, 6, false, false), "") << place;
    }
}
