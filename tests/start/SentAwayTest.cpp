/*
 * Checks the ways out of a running game: being kicked by the server, switching the account and
 * quitting. After a kick or a switch the player must be able to enter the city again through the
 * login window, without anything left over from the previous session.
 */
#include "battle/BattleController.h"
#include "loading/LoadScene.h"
#include "net/NetGameManager.h"
#include "platform/device/App.h"
#include "platform/device/Phone.h"
#include "start/PlayedWorld.h"

TEST_F(PlayedWorld, KickedPlayerCanSignInAgain) {
    Start();
    EnterCity();
    t.Run(1);
    Ref<GameManager> before = GameManager::Manager();
    Ref<PlayerData> player = GameManager::PlayerData();
    servers.Run("push('QUIT_GAME', {})");
    Wait("SysDialog", "m_OneOkBtn");
    EXPECT_TRUE(HasText("You have left the server. Please sign in again."));
    Click("SysDialog", "m_OneOkBtn");
    // Waits until the old manager is destroyed; the player data must be gone by then, too.
    t.Until([&] { return !before; });
    EXPECT_FALSE(player);
    EnterCity();
    EXPECT_EQ(GameManager::PlayerData()->m_name, "Iris");
}

TEST_F(PlayedWorld, PlayerKickedFromAPausedFightCanPlayOn) {
    Start();
    EnterCity();
    t.Run(1);
    BattleController::InitBattleMapId(1);
    // Adds the instance for the player, so that the request below can start its fight without
    // clicks through the city.
    servers.Run("gm.addinstance(10201)");
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEFIGHT, {{"formation", std::vector<std::int64_t>{9001}}, {"instanceId", 10201}});
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 30));
    Click("UI_BattleUIPanel", "m_CampBtn");
    // The fight is paused, so the kick, its dialog and the way to the login have to work while the
    // scaled time stands still.
    EXPECT_EQ(Clock::scale, 0);
    servers.Run("push('QUIT_GAME', {})");
    Wait("SysDialog", "m_OneOkBtn");
    Click("SysDialog", "m_OneOkBtn");
    EnterCity();
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_EQ(BattleController::MapId, -1);
}

// The parameter is the number of frames between the beginning of the city's loading and the
// account switch.
struct AccountSwitchTest : PlayedWorld, testing::WithParamInterface<int> {};

TEST_P(AccountSwitchTest, SwitchingWhileTheCityLoadsReturnsToTheLogin) {
    Start();
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    Click("UI_LoginPanel", "m_PlacardCloseBtn");
    Click("UI_LoginPanel", "m_EnterGameBtn");
    t.Until([] { return LoadScene::Active->TargetScene() == "Main"; }, 20);
    t.Step(GetParam());
    for (int time = 0; time < 2; ++time) Phone::Send("BNSDK Connector", "SdkSwitchAccount");  // some phones send this twice
    // A login result that arrives while the client is still on its way back must not keep it from
    // showing the login window.
    Phone::Send("BNSDK Connector", "LoginResultCallBack", R"({"loginRes":"1","token":"early","uid":"iris"})");
    t.Step(3);
    EnterCity();
}
INSTANTIATE_TEST_SUITE_P(Frames, AccountSwitchTest, testing::Values(1, 4));

TEST_F(PlayedWorld, LeavingTheGameNeedsAConfirmation) {
    Start();
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    // The order matters: cancelling must leave the game running and able to ask again, and only
    // the second answer quits.
    for (const char* answer : {"m_CancelBtn", "m_OkBtn"}) {
        t.Key(Keys::Escape);
        t.Step(2);
        EXPECT_FALSE(App::Quitting());
        EXPECT_TRUE(HasText("Leave the game?"));
        Click("SysDialog", answer);
    }
    EXPECT_TRUE(App::Quitting());
}
