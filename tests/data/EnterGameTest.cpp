#include <gmock/gmock.h>

#include <thread>

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableManager.h"
#include "data/tables/StageTables.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetGameManager.h"
#include "server/SampleServers.h"
#include "support/SampleTables.h"
#include "support/Test.h"

using testing::ElementsAre;

namespace {
// A player who has just entered the sample world.
struct EnterGameTest : testing::Test {
    ::Test t;
    SampleTables tables;
    SampleServers servers{std::string(kSourceFolder) + "/sample/server"};

    EnterGameTest() {
        t.BeforeFrame([this] {
            std::this_thread::sleep_for(std::chrono::microseconds(200));  // bytes take some time, also within one machine
            servers.Step();
        });
        tables.Load<ChallengeData>("Challenge");
        TableManager::s_bFinish = true;
        GameManager::Create();
        GameManager::GameData()->m_gconfig = gameconfig{1, false, {{1, "127.0.0.1", servers.Port(SampleServers::Launch)}}};
        GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
        t.Until([] { return GameManager::Launch()->isFinish(); });
        const GameData& data = *GameManager::GameData();
        GameManager::Login()->connectLogin(data.m_loginip, data.m_loginport);
        GameManager::Login()->login();
        t.Until([&] { return !data.m_cookie.empty(); });
        GameManager::Manager()->StartGame();
        t.Until([] { return GameManager::PlayerData()->m_gid != 0; });
    }
    ~EnterGameTest() override { GameManager::Manager()->node().Destroy(); }
    void Push(const std::string& lua, const std::function<bool()>& arrived) {
        servers.Run(lua);
        t.Until(arrived);
    }
    PlayerData& player() { return *GameManager::PlayerData(); }
};
}  // namespace

TEST_F(EnterGameTest, TheServersConstantsAndThePlayersValuesArrive) {
    EXPECT_EQ(GameConfigData::RoleMaxLevel, 240);
    EXPECT_FLOAT_EQ(GameConfigData::RoleGradeLevelUpRate, 0.1F);
    EXPECT_EQ(GameConfigData::GradeMaxLevel65, 240);
    EXPECT_EQ(GameConfigData::challengeMinLv.size(), 3u);
    EXPECT_EQ(player().m_name, "Iris");
    EXPECT_EQ(player().m_gold, 100000);
    EXPECT_EQ(player().mFormationHeroGuids4CrystalArena.size(), 6u);
    EXPECT_EQ(player().GetRoleInfo(1)->name, "Iris");
    EXPECT_EQ(player().GetRoleInfo(2), nullptr);
}
