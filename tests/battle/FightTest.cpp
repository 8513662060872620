/*
 * Plays whole fights through the real scenes and compares what is on the field and on the screen
 * with the battle report. Most tests make a report, start it, and look at the actors, the clock or
 * the texts while frames are run. The recorders `tips` and `questions` collect the messages to the
 * player, so an empty `tips.calls` means that the player was told of no problem. Further groups
 * cover matches of three fights, reports with broken contents, and fights whose window or report
 * is absent. Whatever is read from BattleController::Active has to be read before Leave, which
 * waits until it is gone.
 */
#include <gmock/gmock.h>

#include "battle/Actor.h"
#include "battle/BattleTest.h"
#include "battle/actor/AnimationController.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/PositionController.h"
#include "battle/hud/UI_PopupNumberManager.h"
#include "battle/panel/UI_BattleUIPanel.h"
#include "battle/rendering/MaterialConstant.h"
#include "battle/rendering/ShadowProjector.h"
#include "battle/script/ScriptParser.h"
#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ResolutionChecker.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "loading/ABManager.h"
#include "loading/LoadScene.h"
#include "platform/motion/Animator.h"
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "support/Screenshots.h"
#include "ui/UIFormConst.h"

namespace {
const char* const kSixAgainstFive = "ours = side(1001, 2001, 3001, 4001, 1011, 2001), enemies = enemy_group(3), pet = 1";
const char* const kTwoAgainstTwo = "ours = side(1001, 2001), enemies = enemy_group(1)";

struct FightTest : BattleTest {
    // Keyed by position, so that comparing two of these maps also finds a fighter who is absent or
    // surplus, and the order of the rows does not matter.
    static std::map<int, std::int64_t> Health(const JsonData& rows) {
        std::map<int, std::int64_t> health;
        for (const JsonData& row : rows) health[row["id"]] = row["hp"];
        return health;
    }

    static std::map<int, std::int64_t> HealthOnTheField(const std::vector<Ref<Actor>>& side) {
        std::map<int, std::int64_t> health;
        for (const Ref<Actor>& actor : side) health[actor->PosId] = actor->HealthController->HP.Value;
        return health;
    }

    // Call this before Leave: the controller and the report are both gone once the city is back.
    void ExpectTheReportedEnd() {
        const JsonData& stat = (*BattleController::BattleReportJsonData)["result"]["stat"];
        EXPECT_EQ(HealthOnTheField(BattleController::Active->OurArmyActorList), Health(stat["ourArmies"]));
        EXPECT_EQ(HealthOnTheField(BattleController::Active->EnemyActorList), Health(stat["enemies"]));
    }

    template <class T = Button>
    Ref<T> Panel(const char* field) {
        return t.Find<T>("UI_BattleUIPanel", field);
    }

    // Starts a match against three teams. Only the first `reports` fights have a battle report.
    void GoToMatch(int reports) {
        PlayerData& player = *GameManager::PlayerData();
        // The score is fixed here and not worked out from the fights; the tests look for it as
        // "2:1".
        player.mTeamArenaResult.mFightNum = 3;
        player.mTeamArenaResult.mWinNum = 2;
        player.mTeamArenaResult.mFailNum = 1;
        player.mTeamArenaJsonData = JsonData::Create();
        int fights = 0;
        for (const char* enemy : {"Rook", "Wren", "Kite"}) {
            JsonDoc fight{{"atkName", "Iris"}, {"atkHeadId", 1001}, {"atkLevel", 20},
                          {"defName", enemy},  {"defHeadId", 2001}, {"defLevel", 9}};
            // With `reports` = 1, only the fight against "Rook" gets a report, and the other two
            // get an empty document.
            const bool hasReport = fights < reports;
            ++fights;
            fight->Set("battleInfo", hasReport ? CreateReport(kTwoAgainstTwo) : JsonDoc());
            player.mTeamArenaJsonData->Add(std::move(fight));
        }
        // Only the first fight is passed on. The other two stay in the player's data.
        Global::GotoBattle(player.mTeamArenaJsonData[0], FightType::Team3V3, 1);
    }

    // One of the texts has to be equal to `text`; being a part of a longer text is not enough.
    bool Shown(const char* text) { return testing::Value(t.Texts(), testing::Contains(text)); }
    void Next() { t.Click(t.Find<Button>("UI_FightSeriesResult", "mFinishBtn")); }
};
}  // namespace

TEST_F(FightTest, FightEndsAsReportedAndReleasesItsAssets) {
    std::map<std::string, int> held;
    // The first round gives the reference counts to compare with, and the second must come back to
    // exactly these. An asset that a fight does not release would raise its count in the second
    // round.
    for (int fight : {1, 2}) {
        StartFight(CreateReport(kSixAgainstFive));
        ASSERT_TRUE(PlayToResult());
        ExpectTheReportedEnd();
        Leave();
        if (fight == 1) held = ABManager::Active->RefCounts();  // assets that the city has loaded stay in memory
    }

    EXPECT_FALSE(BattleController::BattleReportJsonData);
    EXPECT_TRUE(Scenes::All<Actor>(true).empty());
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_EQ(ABManager::Active->RefCounts(), held);
    EXPECT_TRUE(tips.calls.empty());
}

TEST_F(FightTest, FightCanBePausedSpedUpAndSkipped) {
    StartFight(CreateReport(kSixAgainstFive));
    EXPECT_FLOAT_EQ(Clock::scale, 1.6F);
    t.Click(Panel("m_SpeedBtn"));
    EXPECT_FLOAT_EQ(Clock::scale, 3);

    t.Click(Panel("m_CampBtn"));
    double time = Clock::time;
    // Frames go on while the game time has to stand still. As the pause outlasts the limit for an
    // entry, this also shows that a paused entry is not cut short.
    t.Step(1100);  // longer than the time limit for an entry of the report
    EXPECT_EQ(Clock::time, time);
    t.Click(Panel("m_CloseCampBtn"));
    // Closing the window has to bring back the speed chosen before the pause, not the 1.6 of the
    // start.
    EXPECT_FLOAT_EQ(Clock::scale, 3);

    t.Click(Panel("m_SkipBtn"));
    ASSERT_EQ(questions.calls.size(), 1u);
    // The recorder has taken the place of the message box, so the test gives the answer itself by
    // calling the slot that was passed as argument 1. It is kept in a variable to be called again
    // after the fight.
    Slot<> yes = questions.calls[0].at(1).As<Slot<>>();
    yes.Call();
    // Much shorter than the default of 300, because a skipped fight has to come to its end soon.
    ASSERT_TRUE(PlayToResult(20));
    ExpectTheReportedEnd();
    yes.Call();  // has no effect after the end of the fight
    t.Run(1);
    EXPECT_TRUE(tips.calls.empty());
    Leave();
}

TEST_F(FightTest, PressingTheCampSignShowsItsBonus) {
    StartFight(CreateReport("ours = side(1001, 2001, 3001, 4001, 5001, 6001), enemies = enemy_group(1)"));
    EXPECT_FALSE(Panel<Node>("m_RightGroupAdd")->ActiveInScene());
    // The bonus shows only while the button is held down, so this needs Press and Release instead
    // of Click.
    t.Press(Panel("m_LeftBtn"));
    t.Run(0.3);
    SaveScreenshot("fight_bonus");
    EXPECT_TRUE(Shown("All together"));
    t.Release();
    t.Run(0.1);
    EXPECT_FALSE(Panel<Node>("m_GroupAddObj")->ActiveInScene());
    // Has to come before the next click, which is expected to give a tip: the sign of the other
    // side answers with tip 1070 instead of a bonus.
    EXPECT_TRUE(tips.calls.empty());
    t.Click(Panel("m_RightBtn"));
    EXPECT_EQ(tips.First<int>(), std::vector{1070});
}

TEST_F(FightTest, PopupTextsAreDrawnBelowOpenedWindows) {
    StartFight(CreateReport(kTwoAgainstTwo));
    // The popups are added before the window is opened and must still be there when the frame is
    // taken.
    for (int i = 0; i < 3; ++i)
        UI_PopupNumberManager::Active->AddPopupText(BattleController::Active->OurArmyActorList[0], {}, PopupNumberType::Miss, 0);
    t.Click(Panel("m_CampBtn"));
    t.Step();
    std::vector<std::string> texts;
    // The items come in the order in which they are drawn, and later ones cover earlier ones.
    // "Camps" in the last place therefore means that the window lies above all three popups.
    for (const DrawItem& item : t.Frame())
        if (item.text == "Miss" || item.text == "Camps") texts.push_back(item.text);
    EXPECT_THAT(texts, testing::ElementsAre("Miss", "Miss", "Miss", "Camps"));
}

TEST_F(FightTest, ResultAndStatisticsHaveNoTextFaults) {
    t.Screen(1920, 1080);
    StartFight(CreateReport(kSixAgainstFive));
    for (int picture = 1; picture <= 6; ++picture) {
        t.Run(0.9);
        SaveScreenshot("fight_" + std::to_string(picture));  // not checked for overlaps: the displays of neighbours may touch
    }
    ASSERT_TRUE(PlayToResult());
    t.Run(1);
    SaveScreenshot("fight_result");
    EXPECT_EQ(FindTextFaults(), std::vector<std::string>());
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_DetailsBtn"));
    t.Run(0.5);
    SaveScreenshot("fight_statistics");
    EXPECT_TRUE(t.Find<Toggle>("UI_BattleStatistics", "m_damageTog")->On());
    // Each also accepts an empty list, so the page may have no faults at all, but any other kind
    // of fault fails the test.
    EXPECT_THAT(FindTextFaults(), testing::Each(testing::StartsWith("hidden behind"))) << "only the covered page may have faults";
}

TEST_F(FightTest, AllFightersFitOnNarrowAndWideScreens) {
    Ref<ResolutionChecker> screen = Node::Make("screen")->Add<ResolutionChecker>();
    // StartFight and Leave change the scene, and the checker has to outlive this to serve both
    // screen sizes.
    screen->node().KeepAcrossScenes();
    for (auto [width, height] : {std::pair{1024, 768}, {2560, 1080}}) {
        t.Screen(width, height);
        // Applies the new size before the fight is started, so that the fight begins with it.
        screen->Check();
        StartFight(
            CreateReport("ours = side(1001, 2001, 3001, 4001, 1011, 2001), enemies = side(1001, 2001, 3001, 4001, 1011, 2001)"));
        for (const auto* side : {&BattleController::Active->OurArmyActorList, &BattleController::Active->EnemyActorList})
            for (const Ref<Actor>& actor : *side) {
                // The position as a part of the screen's width, so one pair of limits serves both
                // sizes: 0.04 is about 41 pixels of 1024 and 102 pixels of 2560.
                float x = Camera::Main()->ToScreen(actor->node().Pos()).x / static_cast<float>(width);
                EXPECT_TRUE(x > 0.04F && x < 0.96F) << width << ": " << actor->PosId << " stands at " << x;
            }
        Ref<Renderer> ground = ShadowPlane::Active->node().Get<Renderer>();
        EXPECT_TRUE(ground->visible && ground->materials.at(0)->Get<Ref<Texture>>("_ShadowTex"));
        ASSERT_TRUE(PlayToResult());
        Leave();
    }
}

TEST_F(FightTest, EverySkillPlaysAtAnyFrameRate) {
    std::set<int> skills;
    // Takes the basic attack and the first skill of each hero; the set drops those that several
    // heroes have in common.
    for (const HeroData& hero : TableWrapper<HeroData>::Instance->GetDictionary())
        skills.insert({hero.BaseAttAct, hero.Skill.at(0)});
    std::map<int, int> skillOf;  // one skill for each script, as many heroes share scripts
    // The set is sorted, so the highest id stays for each script: if skills 5 and 9 share a
    // script, 9 is played.
    for (int skill : skills) skillOf[TableWrapper<SkillData>::Instance->GetData(skill)->ScriptID] = skill;
    ASSERT_GT(skillOf.size(), 20u);

    for (float secondsInAFrame : {0.05F, 0.3F, 1.0F}) {
        JsonDoc report = CreateReport("ours = side(1001, 2001, 3001), enemies = side(4001, 5001, 6001)");
        JsonDoc process = JsonData::Create();
        for (const auto& [script, skill] : skillOf)
            for (auto [sender, receiver] : {std::pair(0, 8), std::pair(7, 1)}) {
                JsonDoc entry{{"skill", skill}, {"sender", sender}};
                JsonDoc receivers = JsonData::Create();
                // The receiver keeps 500 health after each hit, so the same heroes can go on
                // through the whole list.
                receivers->Add({{"id", receiver}, {"damage", 1}, {"hp", 500}});
                entry->Set("receivers", std::move(receivers));
                process->Add(std::move(entry));
            }
        // The new entries no longer lead to the result in the report, which is why this test does
        // not compare the end with it.
        report->Set("process", std::move(process));
        StartFight(std::move(report));
        // Set after StartFight, because a fight sets its own speed when it starts. With 30 frames
        // a second, 0.3 gives a scale of 9, so each frame moves the game on by 0.3 seconds.
        Clock::scale = secondsInAFrame * 30;
        ASSERT_TRUE(PlayToResult());
        EXPECT_TRUE(tips.calls.empty()) << secondsInAFrame;
        for (const Ref<Actor>& hero : BattleController::Active->OurArmyActorList)
            EXPECT_LT(glm::distance(hero->node().Pos(), hero->PositionController->OriginalTransform->Pos()), 0.01F)
                << "the hero should have returned to its position";
        Leave();
    }
}

TEST_F(FightTest, AttackerRunsToTheEnemyAndLeapsBack) {
    StartFight(CreateReport("ours = side(1001), enemies = side(1001)"));
    std::set<int> animations;  // of heroes who moved
    std::map<int, Vec3> places;
    for (int frame = 0; frame < 90; ++frame) {
        for (int place : {0, 6}) {
            Ref<Actor> actor = BattleController::Active->GetActorByPosId(place);
            // Stores the new position and returns the one of the frame before. In frame 0 there is
            // none yet, so that frame never counts as a move.
            const Vec3 before = std::exchange(places[place], actor->node().Pos());
            const bool hasMoved = frame > 0 && before != places[place];
            if (hasMoved) animations.insert(actor->AnimationController->Animator->State().hash);
        }
        t.Step();
    }
    // Other animations may also move a hero, so only these two are required; "idle" is ruled out
    // separately.
    EXPECT_THAT(animations, testing::IsSupersetOf({Animator::Hash("run"), Animator::Hash("back")}));
    EXPECT_FALSE(animations.contains(Animator::Hash("idle"))) << "a hero should not move while standing idle";
}

TEST_F(FightTest, HitFlashesTheTargetAndPausesBothHeroes) {
    StartFight(CreateReport("ours = side(1001), enemies = side(1001)"));
    const Ref<Actor> attacker = BattleController::Active->GetActorByPosId(0);
    const Ref<Actor> target = BattleController::Active->GetActorByPosId(6);
    // Reads the strength of the flash from the first material of the actor's first renderer.
    const auto white = [](const Ref<Actor>& actor) {
        return actor->node().Below<Renderer>().front()->materials.at(0)->Get<float>(MaterialConstant::AttackedFlash);
    };
    const auto speed = [](const Ref<Actor>& actor) { return actor->AnimationController->Animator->speed; };
    // Stops at the first frame in which the target flashes, since the flash and the pause are
    // brief. If no hit comes within 90 frames, the next check fails.
    for (int frame = 0; frame < 90 && white(target) == 0; ++frame) t.Step();
    EXPECT_GT(white(target), 0.3F);
    EXPECT_EQ(white(attacker), 0);
    // The larger of both speeds is below 0.1 only if both heroes are paused. In the same way, the
    // smaller one is 1 below only if both are back at full speed or faster.
    EXPECT_LT(std::max(speed(attacker), speed(target)), 0.1F);
    t.Run(0.2);
    EXPECT_EQ(white(target), 0);
    EXPECT_EQ(std::min(speed(attacker), speed(target)), 1);
}

TEST_F(FightTest, FightCanBeReplayedFromItsStart) {
    StartFight(CreateReport(kTwoAgainstTwo));
    ASSERT_TRUE(PlayToResult());
    // Replays the report in the same scene, without StartFight. The health has to be refilled at
    // once, before any frame runs.
    BattleController::Active->OnExecuteScirpt();
    EXPECT_GT(BattleController::Active->EnemyActorList.at(0)->HealthController->HP.Value, 0);
    t.Run(3);
    ASSERT_TRUE(PlayToResult());
    ExpectTheReportedEnd();
}

// The number of the skill's use is put in front of the event's name.
TEST_F(FightTest, SkillEventsAreNumberedFromZero) {
    StartFight(CreateReport(kTwoAgainstTwo));
    std::string commands;
    // Keeps the list in `commands`, so that the check below looks at the very text that ended the
    // wait.
    auto waitsForAnEvent = [&] {
        commands = BattleController::Active->ScriptParser->ShowAllCommand();
        return commands.find(" event ") != commands.npos;
    };
    ASSERT_TRUE(t.Until(waitsForAnEvent));
    EXPECT_THAT(commands, testing::HasSubstr(" event 0."));
}

TEST_F(FightTest, TeamMatchPlaysAllThreeFights) {
    GoToMatch(3);
    for (const char* enemy : {"Rook", "Wren"}) {
        ASSERT_TRUE(t.Until([&] { return Shown(enemy); }, 200)) << enemy;
        // Active alone would not do for the wait below, as it still holds the old fight right
        // after the click. `fight` turns empty when the old controller is destroyed, so the wait
        // ends only when another one has taken its place.
        Ref<BattleController> fight = BattleController::Active;
        Next();
        ASSERT_TRUE(t.Until([&] { return !fight && BattleController::Active; }));
    }
    // After the third fight the test waits for the score of the match instead of the enemy's name.
    ASSERT_TRUE(t.Until([&] { return Shown("2:1"); }, 200));
    Next();
    EXPECT_TRUE(t.Until([] { return !BattleController::Active && LoadScene::Active->CurScene() == "Main"; }));
    EXPECT_TRUE(tips.calls.empty());
}

TEST_F(FightTest, TeamMatchWithoutItsNextReportSkipsToTheResult) {
    GoToMatch(1);
    ASSERT_TRUE(t.Until([&] { return Shown("Rook"); }, 200));
    Next();
    // The limit is 5 instead of the 200 for a fight that is played, so the two fights without a
    // report must be passed over quickly.
    ASSERT_TRUE(t.Until([&] { return Shown("2:1"); }, 5));
    Next();
    EXPECT_TRUE(t.Until([] { return !BattleController::Active && LoadScene::Active->CurScene() == "Main"; }));
}

// ---- Broken reports: the player sees one message at most, and can leave
struct Broken {
    // Becomes a part of the test's name, so it has to be unique and made of letters and digits.
    const char* name;
    // Gets a complete report from the sample rules, so that what it changes is the only thing
    // wrong with it.
    std::function<void(JsonData& report)> breakReport;
    std::vector<const char*> log;  // parts of the expected errors
};

struct BrokenFightTest : FightTest, testing::WithParamInterface<Broken> {};

TEST_P(BrokenFightTest, BrokenReportStillLetsThePlayerLeave) {
    JsonDoc report = CreateReport(kTwoAgainstTwo);
    GetParam().breakReport(*report);
    // Announced before the fight starts, because some of the reports already fail while the fight
    // is being set up.
    for (const char* line : GetParam().log) t.ExpectError(line);
    StartFight(std::move(report));
    ASSERT_TRUE(PlayToResult(100));
    EXPECT_LE(tips.calls.size(), 1u);
    Leave();
    // Counted again after leaving, as the limit of one message holds for the whole way back to the
    // city.
    EXPECT_LE(tips.calls.size(), 1u);
}

// The numbers are chosen against the two enemies of the report: position 6 already belongs to the
// first of them, so moving the second there makes a clash, and nobody stands on 11.
INSTANTIATE_TEST_SUITE_P(
    Reports, BrokenFightTest,
    testing::Values(
        Broken{"NoEntries", [](JsonData& r) { r.Set("process", JsonDoc(std::vector<int>())); }, {}},
        Broken{"NoProcess", [](JsonData& r) { r.Remove("process"); }, {""}},
        Broken{"NoResult", [](JsonData& r) { r.Remove("result"); }, {}},
        Broken{"NoFormations", [](JsonData& r) { r.Remove("formations"); }, {""}},
        Broken{"UnknownHero", [](JsonData& r) { r["formations"]["enemies"][0].Set("actor", 77); }, {""}},
        Broken{"TwoOnOnePosition", [](JsonData& r) { r["formations"]["enemies"][1].Set("id", 6); }, {"two units on position 6"}},
        Broken{
            "UnknownReceiver", [](JsonData& r) { r["process"][0]["receivers"][0].Set("id", 11); }, {"no actor on position 11"}},
        Broken{"UnknownSkill", [](JsonData& r) { r["process"][0].Set("skill", 77); }, {""}},
        Broken{"UnknownFinalPosition",
               [](JsonData& r) {
                   // Two changes at once: the first entry names an unknown skill, and the result
                   // names a position that has no actor to take its final health.
                   r["result"]["stat"]["enemies"][0].Set("id", 9);
                   r["process"][0].Set("skill", 77);
               },
               {""}}),
    [](const auto& info) { return info.param.name; });

TEST_F(FightTest, ReportEntryThatNeverEndsIsCutShort) {
    t.ExpectError("does not end");
    StartFight(CreateReport(kTwoAgainstTwo));
    // The actors exist only once the fight has started. All animators stay off, so later entries
    // get no hit either, yet the player may see just one message and the reported health must
    // still be reached.
    for (const auto* side : {&BattleController::Active->OurArmyActorList, &BattleController::Active->EnemyActorList})
        for (const Ref<Actor>& actor : *side) actor->AnimationController->Animator->SetEnabled(false);  // no hit ever comes
    ASSERT_TRUE(PlayToResult(60));
    EXPECT_EQ(tips.calls.size(), 1u);
    ExpectTheReportedEnd();
    Leave();
}

TEST_F(FightTest, FightWithoutAResultWindowReturnsToTheCity) {
    Ptr<const UIFormData> window = TableWrapper<UIFormData>::Instance->GetData(static_cast<int>(UIFormConst::BattleResultPanel));
    // Makes the window's path lead nowhere, so the result window cannot be loaded in either round.
    const_cast<UIFormData&>(*window).Path += "Lost";
    std::map<std::string, int> held;
    for (int fight : {1, 2}) {
        StartFight(CreateReport(kTwoAgainstTwo));
        // In the second round this also shows that the panel of the first fight is gone.
        EXPECT_EQ(Scenes::All<UI_BattleUIPanel>(true).size(), 1u);
        // PlayToResult would wait in vain for the window, so the test waits for the return to the
        // city, which has to happen without a click.
        ASSERT_TRUE(t.Until([] { return !BattleController::Active && LoadScene::Active->CurScene() == "Main"; }, 300));
        t.Run(0.5);
        if (fight == 1) held = ABManager::Active->RefCounts();
    }
    EXPECT_EQ(ABManager::Active->RefCounts(), held);
    EXPECT_TRUE(tips.calls.empty());
}

TEST_F(FightTest, ResponseWithoutAReportStartsNoFight) {
    t.ExpectError("came without its report");
    JsonDoc msg{{"code", 0}};
    // Called directly, because StartFight would put a "battleInfo" into the message and then wait
    // for a fight.
    Global::GotoBattle(*msg, FightType::INSTANCE, 1);
    t.Run(1);
    EXPECT_EQ(LoadScene::Active->CurScene(), "Main");
    EXPECT_FALSE(BattleController::Active);
    EXPECT_EQ(tips.calls.size(), 1u);
}
