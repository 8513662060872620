/*
 * Takes the client through launch, city and back by calling GameManager directly instead of
 * clicking. ReachLogin waits for the tables, the launch and the server list, and ReachCity starts
 * the game and waits for the main scene. The tests then change the server, language or account and
 * check which objects survive, what is sent and what is stored.
 */
#include "battle/BattleController.h"
#include "core/DeviceData.h"
#include "features/login/LoginWindow.h"
#include "loading/LoadScene.h"
#include "platform/ui/Image.h"
#include "support/LaunchTest.h"

// Takes the client from its first scene to the city, with the sample world's package.
struct UpdateSceneTest : LaunchTest {
    void ReachLogin() {
        // The launch object may not exist yet, so it is checked before it is asked whether it has
        // finished.
        t.Until([] { return TableManager::s_bFinish && GameManager::Launch() && GameManager::Launch()->isFinish(); }, 30);
        t.Run(1);
        t.Until([] { return !GameManager::GameData()->m_serverinfo.empty(); });
    }

    void ReachCity() {
        GameManager::Manager()->StartGame();
        Arrive();
    }

    // Tests that leave a city let a frame pass before calling this, since the old scene has the
    // same name and could end the wait at once.
    void Arrive() {
        t.Until([] { return Scenes::Active()->name == "Main"; }, 30);
        t.Run(2);
    }

    std::string Entered() const { return Sent(GAME_MSG_ID::ENTER_GAME); }
};

TEST_F(UpdateSceneTest, FirstLaunchReachesTheCity) {
    ReachLogin();
    EXPECT_EQ(Scenes::Active()->name, "Update");
    auto picture = [](const Node& screen) { return screen.Below<Image>(true).at(0)->sprite; };
    EXPECT_EQ(picture(LoadScene::Active->node()), picture(UI_LoginPanel::Active->node())) << "the pictures should be the same";
    ReachCity();
    EXPECT_EQ(Prefs::Int("lastsid"), 1);
    // No message box has appeared on the way; its text id would be here.
    EXPECT_EQ(boxes.text, 0);
}

TEST_F(UpdateSceneTest, SwitchingServersNeedsNoNewLogin) {
    ReachLogin();
    ReachCity();
    GameManager::PlayerData()->m_name = "Iris";
    // Set only in the client. The role list checked below must take the level over from here when
    // the server changes.
    GameManager::PlayerData()->m_level = 12;
    Ref<GameManager> manager = GameManager::Manager();
    Ref<NetGameManager> session = GameManager::GameNet();
    Ref<PlayerData> player = GameManager::PlayerData();
    manager->ChangeServer(2);
    // The session and the player data go at once, before another frame runs, while the manager
    // stays the same.
    EXPECT_FALSE(session);
    EXPECT_FALSE(player);
    t.Step();
    Arrive();
    EXPECT_EQ(GameManager::Manager(), manager);
    EXPECT_NE(Entered().find(R"("sid":2)"), std::string::npos) << Entered();
    EXPECT_EQ(GameManager::GameData()->m_roleinfo.at(0).level, 12);
    EXPECT_EQ(Prefs::Int("lastsid"), 2);
}

TEST_F(UpdateSceneTest, ChangingTheLanguageReloadsTheTexts) {
    ReachLogin();
    ReachCity();
    std::string before = Global::GetString(1003);
    GameManager::Manager()->ChangeLanguage(Global::ChineseSimplified);
    t.Step();
    Arrive();
    EXPECT_NE(Global::GetString(1003), before);
    EXPECT_NE(Entered().find(R"("lang":0)"), std::string::npos) << Entered();
}

TEST_F(UpdateSceneTest, SwitchingAccountsLeavesNoOldObjects) {
    std::vector<std::size_t> components;
    std::vector<int> routines;
    // Plays three lives and compares the second with the third, so that objects created once
    // during the first do not count as left over.
    for (int life = 0; life < 3; ++life) {
        ReachLogin();
        ReachCity();
        components.push_back(Scenes::All<Component>(true).size());
        routines.push_back(Routines::Count());
        Ref<Object> old[] = {GameManager::Manager(),    GameManager::GameNet(),  GameManager::Launch(),    GameManager::Login(),
                             GameManager::PlayerData(), GameManager::GameData(), GameManager::DeviceData()};
        // Fills the static battle report, which would not disappear with the objects and has to be
        // cleared by the switch.
        BattleController::InitBattleReport(JsonData::Create(), FightType::ARENA);  // a fight is about to start
        GameManager::Manager()->SwitchAccount("iris@example.com", "secret");
        EXPECT_FALSE(BattleController::BattleReportJsonData);
        // The old objects have two frames to disappear.
        t.Step(2);
        for (const Ref<Object>& object : old) EXPECT_FALSE(object);
    }
    EXPECT_EQ(components[1], components[2]);
    EXPECT_EQ(routines[1], routines[2]);
    EXPECT_NE(servers->Received(SampleServers::Login, 1).find("iris@example.com"), std::string::npos);
}

TEST_F(UpdateSceneTest, MissingLaunchServerShowsARetryDialog) {
    t.ExpectError("contains no launch server");
    t.Step();
    // An empty configuration takes the launch server's address away. The frame before lets the
    // client create its game data first.
    GameManager::GameData()->m_gconfig = gameconfig();
    t.Until([&] { return boxes.text != 0; }, 20);
    EXPECT_EQ(boxes.text, 1099);
    EXPECT_FALSE(GameManager::Launch()->port());
}
