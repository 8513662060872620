#include <gmock/gmock.h>
#include <unistd.h>

#include "data/GameConfigData.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "support/ClientTest.h"

using testing::ElementsAre;

namespace {
// Logs a player in to the sample world.
struct EnterGameTest : ClientTest {
    EnterGameTest() { LogInAndEnter(); }

    void Push(const std::string& lua, const std::function<bool()>& arrived) {
        servers->Run(lua);
        t.Until(arrived);
    }

    void RecordReceipts() {  // in the Lua variable `got`
        servers->Run(R"(
            got = ""
            function launch.RECEIPT(msg)
                got = got .. msg.payid .. " "
                return { payid = "" }
            end)");
    }

    PlayerData& player() { return *GameManager::PlayerData(); }
};
}  // namespace

TEST_F(EnterGameTest, LoginDeliversConstantsAndPlayerData) {
    EXPECT_EQ(GameConfigData::RoleMaxLevel, 240);
    EXPECT_FLOAT_EQ(GameConfigData::RoleGradeLevelUpRate, 0.1F);
    EXPECT_EQ(GameConfigData::GradeMaxLevel65, 240);
    EXPECT_EQ(GameConfigData::challengeMinLv.size(), 3u);
    EXPECT_EQ(player().m_name, "Iris");
    EXPECT_EQ(player().m_gold, 2000000);
    EXPECT_EQ(player().mFormationHeroGuids4CrystalArena.size(), 6u);
    EXPECT_EQ(player().GetRoleInfo(1)->name, "Iris");
    EXPECT_EQ(player().GetRoleInfo(2), nullptr);
}

TEST_F(EnterGameTest, ServerUpdatesChangeThePlayerData) {
    const char* update = R"(
        push("UPDATE_PLAYER_INFO", {
            level = 70,
            vip = 9,
            gold = 7,
            defFormation = { 5 },
            recharge = { firstPay = 1, smallCard = 3, bagCard = 0, supreCard = 0, rechargeRmb = 6, doublePay = { "gold6" } },
        })
        push("REFRESHTIME", { actionType = 43, secTime = 9 }))";
    Push(update, [&] { return player().m_gold == 7 && player().mHadFirstPay; });
    EXPECT_EQ(player().m_level, 70);
    EXPECT_EQ(player().m_vip, 9);
    EXPECT_THAT(player().mFormationHeroGuids4CrystalArena, ElementsAre(5, 0, 0, 0, 0, 0));
    EXPECT_THAT(player().mDoublePayDatas, ElementsAre("gold6"));
    EXPECT_EQ(player().m_diamond, 5000);  // unchanged, as it is not in the message

    player().m_ShopListInfo.m_shopType = 1;
    Push("push('REFRESHTIME', { actionType = 42, secTime = 100 })", [&] { return player().m_ShopListInfo.m_refTime == 100; });
}

TEST_F(EnterGameTest, MissingConstantLocksItsFeatureOrIsLogged) {
    t.ExpectError("no \"bagnum\"");
    const char* update = R"(
        local msg = game.GAMECONFIG()
        msg.gameConfig.petopenlv = nil
        msg.gameConfig.bagnum = nil
        msg.gameConfig.level = 7
        msg.gameConfig.crylevel = 50
        push("GAMECONFIG", msg))";
    Push(update, [] { return GameConfigData::playerMaxLevel == 7; });
    EXPECT_EQ(GameConfigData::petopenlv, 999);
    EXPECT_EQ(GameConfigData::CrystalOpenLevel, 1);  // values after the missing member stay unchanged
}

TEST_F(EnterGameTest, ReceiptIsSentAndNotStoredAsPlainText) {
    GameData& data = *GameManager::GameData();
    RecordReceipts();
    data.CheckReceipt("order-1", "proof");
    t.Until([&] { return servers->Received(SampleServers::Launch, 3).find("order-1") != std::string::npos; });
    const std::string file = App::dataFolder + "/st.info";
    const std::string kept = Files::Read(file).value();
    EXPECT_EQ(kept.find("proof"), std::string::npos);

    data.CheckReceipt("order-2", "proof");
    data.FinishReceipt("order-1");
    EXPECT_NE(Files::Read(file).value(), kept);
}

TEST_F(EnterGameTest, UnreadableFileIsSetAside) {
    GameData& data = *GameManager::GameData();
    const std::string file = App::dataFolder + "/st.info";
    Files::Write(file, "broken");
    t.ExpectError("JSON");
    data.m_server_type = 3;
    data.init();
    EXPECT_EQ(Files::Read(file + ".unreadable"), "broken");
    EXPECT_EQ(data.m_server_type, 3);  // kept, as the login sends it
}

TEST_F(EnterGameTest, ReceiptIsKeptInMemoryIfItCannotBeSaved) {
    RecordReceipts();
    auto data = MakeOwned<GameData>();  // has no response from the launch server yet
    data->CheckReceipt("order-5", "proof");
    Files::MakeFolders(App::dataFolder + "/st.info." + std::to_string(getpid()) + ".new");  // makes the next write fail
    t.ExpectError("cannot write");
    data->CheckReceipt("order-6", "proof");
    data->init();
    data->tick();
    t.Run(5);
    servers->Run("assert(got == 'order-5 order-6 order-5 order-6 ', got)");
}

TEST_F(EnterGameTest, StoredReceiptIsSentAgainAtTheNextStart) {
    std::string stored = R"({"plist":[{"orderid":"order-3","receipt":"proof"}]})";
    for (char& byte : stored) byte = static_cast<char>(~byte);  // the format that all versions have written
    Files::Write(App::dataFolder + "/st.info", stored);
    RecordReceipts();
    MakeOwned<GameData>()->CheckReceipt("order-4", "proof");  // before the launch server has responded
    GameManager::GameData()->init();
    t.Run(5);
    servers->Run("assert(got == 'order-4 order-3 order-4 ', got)");
}
