/*
 * Drives the loading screen through changes between a city and a fight, both packed as tiny
 * scenes. A test asks for a scene, waits until its node exists, and calls Finish, without which
 * the screen stays open. Two subscriptions write "leave " and "return " into story, so the order
 * of the battle events can be compared as text. Further tests cover stopped time, a missing scene
 * and missing tips.
 */
#include "loading/LoadScene.h"

#include <gmock/gmock.h>

#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/ABManager.h"
#include "loading/LoadManager.h"
#include "platform/assets/Template.h"
#include "platform/scene/Scenes.h"
#include "support/PackageTest.h"

// Wraps the wait in a routine of its own, so that a test can ask whether it has ended.
static Routine AwaitFight() { co_await WaitForIntoBattle(); }

namespace {
struct LoadSceneTest : PackageTest {
    LoadSceneTest() {
        // The tip with ID 501 takes its text from language row 501, so the screen shows "Heal
        // first".
        Pack({{"templates/Prefabs/Loading.json", R"({"LoadScene":{}})"},
              {"tables/LoadingTips.json", R"({"tvq":[{"_id":1,"ID":501}]})"},
              {"tables/Languages_en.json",
               R"({"tvq":[{"_id":501,"txt":"Heal first"},{"_id":1097,"txt":"Start"},{"_id":30011,"txt":"Loading"}]})"},
              {"scenes/Main.json", R"({"children":[{"name":"City","at":[0,0,0]}]})"},
              {"scenes/BattleFeild.json", R"({"children":[{"name":"Fight","at":[0,0,0]}]})"}});
        Utility::StartCoroutine(TableWrapper<LanguageData>::Load("Table/Languages_en"));
        Utility::StartCoroutine(TableWrapper<LoadingTipsData>::Load("Table/LoadingTips"));
        auto load = LoadManager::LoadAsset<Template>("Assets/Prefabs/Loading.prefab");
        // The screen is made only after both tables have arrived, since its texts come from them.
        t.Until([&] { return load.Done() && TableWrapper<LanguageData>::Instance && TableWrapper<LoadingTipsData>::Instance; });
        // Without this the screen would go away with the scene it was made in.
        load.Result()->Make()->KeepAcrossScenes();
        screen = LoadScene::Active;
        LoadScene::onBattleBefore.Subscribe(screen, [this] { story += "leave "; });
        LoadScene::onBattleAfter.Subscribe(screen, [this] { story += "return "; });
    }

    // Carries out a complete change: load, finish, and time for the screen to close. A failed
    // ASSERT_TRUE leaves only this helper, and the test goes on.
    void Enter(const std::string& scene, const std::string& node) {
        LoadScene::ChangeScene(scene, false, false);
        ASSERT_TRUE(t.Until([&] { return static_cast<bool>(Scenes::Find(node)); })) << scene;
        screen->Finish();
        t.Run(0.5);
    }

    Ref<LoadScene> screen;
    std::string story;
};

TEST_F(LoadSceneTest, LoadingBarWaitsAt99PercentUntilTheSceneIsReady) {
    LoadScene::ChangeScene("Main", false, false);
    LoadScene::ChangeScene("BattleFeild", false, false);  // ignored while another scene is loading
    t.Run(2);
    EXPECT_THAT(t.Texts(), testing::IsSupersetOf({"Heal first", "Loading"}));
    // After six seconds in total the bar still stands at 99%, as Finish has not been called.
    t.Run(4);
    EXPECT_THAT(t.Texts(), testing::Contains("99.0%"));
    EXPECT_EQ(screen->TargetScene(), "Main");
    screen->Finish();
    // Short enough to catch the full bar before the screen hides; 0.2 more and it is closed.
    t.Run(0.15);
    EXPECT_THAT(t.Texts(), testing::Contains("100.0%"));
    t.Run(0.2);
    EXPECT_FALSE(screen->node().Active());
    EXPECT_EQ(screen->CurScene(), "Main");
    EXPECT_FALSE(Scenes::Find("Fight"));
}

TEST_F(LoadSceneTest, CityStaysLoadedDuringAFight) {
    Enter("Main", "City");
    Ref<Node> city = Scenes::Find("City");
    Enter("BattleFeild", "Fight");
    Ref<Node> fight = Scenes::Find("Fight");
    EXPECT_TRUE(city);
    EXPECT_EQ(Scenes::Active()->name, "BattleFeild");
    EXPECT_EQ(story, "leave ");

    LoadScene::ChangeScene("BattleFeild", false, false);  // starts another fight during this one
    // Both fights have a node of the same name. The old reference turns empty when its scene goes,
    // which tells the new node from the old one.
    ASSERT_TRUE(t.Until([&] { return !fight && Scenes::Find("Fight"); }));
    screen->Finish();
    t.Run(0.5);

    LoadScene::ChangeScene("Main", false, false);
    ASSERT_TRUE(t.Until([&] { return !Scenes::Find("Fight"); }));
    t.Run(0.5);
    EXPECT_TRUE(city) << "the city should not have been loaded again";
    // The second fight adds another "leave ", but there is only one "return ", on the way back to
    // the city.
    EXPECT_EQ(story, "leave leave return ");
    EXPECT_FALSE(screen->node().Active());
}

TEST_F(LoadSceneTest, LoadingScreenClosesEvenWhileTimeIsStopped) {  // happens on slow phones
    LoadScene::ChangeScene("BattleFeild", false, false);
    ASSERT_TRUE(t.Until([] { return static_cast<bool>(Scenes::Find("Fight")); }));
    screen->Finish();
    // Stopped only after Finish, so the closing itself has to work without scaled time.
    Clock::scale = 0;
    t.Run(0.5);
    EXPECT_FALSE(screen->node().Active());
    // The scale is shared by the whole process and must be restored for later tests.
    Clock::scale = 1;
}

TEST_F(LoadSceneTest, LoadingScreenStaysForAFightStartedOnArrival) {
    for (int frames : {1, 5, 7, 9}) {  // at different moments before the loading screen is hidden
        LoadScene::ChangeScene("Main", false, false);
        // From the second round on, the previous fight is still loaded and has to disappear first.
        ASSERT_TRUE(t.Until([] { return Scenes::Find("City") && !Scenes::Find("Fight"); }));
        screen->Finish();
        t.Step(frames);
        LoadScene::ChangeScene("BattleFeild", false, false);
        ASSERT_TRUE(t.Until([] { return static_cast<bool>(Scenes::Find("Fight")); })) << frames;
        t.Run(0.5);
        // The closing begun for the city must not hide the screen that now serves the fight; only
        // the next Finish may do so.
        EXPECT_TRUE(screen->node().Active()) << frames;
        screen->Finish();
        t.Run(0.5);
    }
}

TEST_F(LoadSceneTest, AMissingSceneLeadsBackToTheCity) {
    Enter("Main", "City");
    LoadScene::ChangeScene("Nowhere", false, false);
    t.Run(0.5);
    t.ExpectError("is missing");  // the new package lacks assets in use
    // This package holds only the city's scene, so the fight's scene cannot be loaded.
    PackageTest::Pack({{"scenes/Main.json", "{}"}});
    ABManager::Active->UpdateManifest(ABManager::Active->Manifest());
    t.ExpectError("has no scene BattleFeild");
    t.ExpectError("the battle's scene could not be loaded");
    // Sets a map and a report that the failed fight has to clear again: MapId goes from 3 to -1.
    BattleController::InitBattleMapId(3);
    BattleController::InitBattleReport(JsonData::Create(), FightType::ARENA);
    RoutineRef guide = Routines::Start(AwaitFight());
    LoadScene::ChangeScene("BattleFeild", false, false);
    t.Run(2);
    EXPECT_TRUE(guide.Done()) << "the guide should not wait for a fight that does not exist";
    // The failed fight still announced itself, so it must be matched by a return. The change to
    // "Nowhere" added neither.
    EXPECT_EQ(story, "leave return ");
    EXPECT_FALSE(BattleController::BattleReportJsonData) << "the old battle report should have been discarded";
    EXPECT_EQ(BattleController::MapId, -1);
    EXPECT_FALSE(screen->node().Active());
}

TEST_F(LoadSceneTest, LoadingScreenWorksWithoutTips) {
    // With no tips table the tip is left out, but the "Loading" label must still appear.
    TableWrapper<LoadingTipsData>::Instance = nullptr;
    LoadScene::ChangeScene("Main", false, false);
    t.Step(2);
    EXPECT_THAT(t.Texts(), testing::Not(testing::Contains("Heal first")));
    EXPECT_THAT(t.Texts(), testing::Contains("Loading"));
}
}  // namespace
