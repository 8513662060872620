#include "core/PlayedWorld.h"

TEST_F(PlayedWorld, WhoTheServerSendsAwaySignsInAgain) {
    Start();
    EnterCity();
    t.Run(1);
    Ref<GameManager> before = GameManager::Manager();
    Ref<PlayerData> player = GameManager::PlayerData();
    servers.Run("push('QUIT_GAME', {})");
    Wait("SysDialog", "m_OneOkBtn");
    EXPECT_TRUE(Reads("You have left the server. Please sign in again."));
    Click("SysDialog", "m_OneOkBtn");
    t.Until([&] { return !before; });
    EXPECT_FALSE(player);
    EnterCity();
    EXPECT_EQ(GameManager::PlayerData()->m_name, "Iris");
}
