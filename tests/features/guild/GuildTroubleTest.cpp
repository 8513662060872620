/*
 * Checks that the guild windows recover when a request is refused, answered late or cut off with
 * the connection. Tests replace a server handler through Run, or with LoseRequest and
 * LoseResponse, and this has to happen before the action that sends the message. Then they let
 * time pass for the reconnection and look at the texts of one window. The fixture only joins the
 * guild; the tests open its window themselves with OpenGuild.
 */
#include "features/formation/FormationWindow.h"
#include "platform/base/Format.h"
#include "support/CityTest.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {
// Shows how to test connection errors: a member of a guild whose requests are refused, answered late or lost.
struct GuildTroubleTest : CityTest {
    GuildTroubleTest() {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
    }

    // The connection breaks when the client sends this message for the first time. The server does not handle the message.
    void LoseRequest(const char* message) {
        // The real handler is put back before the connection is cut. Otherwise the request
        // repeated after the reconnection would be lost as well, and the window could never
        // recover.
        const std::string script = R"(
            local handler = game.{0}
            function game.{0}()
                game.{0} = handler
                cut()
            end
        )";
        Run(Format(script, message));
    }

    // The same, but the server handles the message: only its response is lost.
    void LoseResponse(const char* message) {
        // Handling the message before the cut leaves the server changed while the client knows
        // nothing of it. The client has to learn the new state after reconnecting.
        const std::string script = R"(
            local handler = game.{0}
            function game.{0}(msg)
                game.{0} = handler
                handler(msg)
                cut()
            end
        )";
        Run(Format(script, message));
    }

    // Uses the button of the main screen, so what opens depends on the player: the guild's main
    // window for a member, the list of guilds to join for others.
    void OpenGuild() {
        t.Click(Main("m_GuildBtn"));
        t.Run(1);
    }

    // Needs the guild's main window to be open, since it presses a button there and then confirms
    // the message box.
    void Leave() {
        Press("UI_GuildMainPagePanel", "mDismissBtn");
        Press("MsgBox", "m_OkBtn");
        t.Run(1);
    }

    // Limits the search to one window, so that the same name in another open window cannot satisfy
    // a check.
    std::vector<std::string> TextsIn(const char* window) { return t.Texts(t.Find(window)->node()); }
};
}  // namespace

// ---- Refused requests
TEST_F(GuildTroubleTest, BossRankingReloadsAfterARefusedFight) {
    OpenGuild();
    Press("UI_GuildMainPagePanel", "mNextPageBtn");
    Press("UI_GuildMapPanel", "mBossBtn");
    Press("UI_GuildBossCardItem", "mUnlockBtn", 2);

    Run("function game.GUILDBOSSFIGHT() return refuse(52) end");
    Press("UI_GuildBossInfoPanel", "mBattleBtn");
    t.Run(1);
    // Two heroes and four empty places, which are zeros.
    t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList = {9007, 9008, 0, 0, 0, 0};
    Press("UI_BattleFormationWin", "m_BattleBtn");
    t.Run(1);
    Close(UIFormConst::Formation);
    Press("UI_GuildBossInfoPanel", "mCloseBtn");

    // With the stored ranking gone, Orla can only appear if the reopened window requests it again.
    Player().mGuildAtkRank.clear();
    Press("UI_GuildBossCardItem", "mUnlockBtn", 2);
    t.Run(1);
    EXPECT_THAT(TextsIn("UI_GuildBossInfoPanel"), Contains(HasSubstr("Orla")));
}

// ---- Late responses
TEST_F(GuildTroubleTest, DataOfAFormerGuildIsNotShown) {
    EXPECT_TRUE(Main<Image>("mGuildRedpoint")->Enabled());
    OpenGuild();
    Leave();
    EXPECT_FALSE(Main<Image>("mGuildRedpoint")->Enabled());
    // Holds the guild's data back for three seconds. The check after one second therefore sees the
    // window still waiting, and the one after four seconds sees the new guild.
    Run(R"(
        local handler = game.GUILDINFO
        function game.GUILDINFO(msg)
            wait(3)
            return handler(msg)
        end
    )");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDCREATE, {{"name", "Owls"}, {"head", 2}, {"notice", ""}});
    t.Run(1);
    EXPECT_THAT(TextsIn("UI_GuildMainPagePanel"), AllOf(Not(Contains("Dawn Watch")), Not(Contains(HasSubstr("6/40")))))
        << "the old guild should not be shown while the new one is loading";
    SaveScreenshot("GuildUnknown");
    t.Run(3);
    EXPECT_THAT(TextsIn("UI_GuildMainPagePanel"), Contains("Owls"));
}

TEST_F(GuildTroubleTest, LateGuildNameIsShownInTheOpenWindow) {
    OpenGuild();
    Open(UIFormConst::GuildModify);
    // The request succeeds but changes nothing on the server, so the new name can reach the window
    // only through the message pushed below.
    Run("function game.GUILDREVISE() return { code = 0 } end");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDREVISE, {{"type", 1}, {"name", "Ravens"}});
    t.Run(0.5);
    Run(R"(
        local info = game.GUILDINFO()
        info.guildInfo.baseinfo.name = 'Ravens'
        push('GUILDINFO', info)
    )");
    EXPECT_THAT(TextsIn("UI_GuildModifyInfoPanel"), Contains(HasSubstr("Ravens")));
}

// ---- Lost connections
TEST_F(GuildTroubleTest, WindowsReloadDataLostWithTheConnection) {
    OpenGuild();

    // Each row names the window to open with its arguments, the message to lose, and the text that
    // must still appear in the window's panel.
    struct {
        UIFormConst window;
        Args arguments;
        const char *request, *shows, *text;
    } const cases[]{{UIFormConst::GuildMemberManager, {}, "GUILDPLAYERLIST", "UI_GuildManagerMemeberPanel", "Orla"},
                    {UIFormConst::GuildMemberList, {}, "GUILDAPPLYLIST", "UI_GuildQuestAddListPanel", "Juno"},
                    {UIFormConst::GuildBoss, {}, "GUILDPLAYERINFO", "UI_GuildBossMainPanel", "1/2"},
                    {UIFormConst::GuildBossInfo, {}, "GUILDBDRANK", "UI_GuildBossInfoPanel", "Orla"},
                    {UIFormConst::GuildBossAtkRank, {1}, "GUILDBDRANK", "UI_GuildBossCardAtkAwardPanel", "Orla"},
                    {UIFormConst::GuildTask, {}, "GUILDPLAYERINFO", "UI_GuildTaskPanel", "Orders: 3"}};

    for (const auto& one : cases) {
        // Must come before the window opens, because opening it sends the request. Some messages
        // occur in two rows, which works because the lost request has restored the real handler.
        LoseRequest(one.request);
        OpenWith(one.window, one.arguments);
        t.Run(5);
        EXPECT_THAT(TextsIn(one.shows), Contains(HasSubstr(one.text))) << one.shows;
        Close(one.window);
    }
}

TEST_F(GuildTroubleTest, MainWindowShowsItsMembersAlthoughTheFirstRequestWasLost) {
    LoseRequest("GUILDPLAYERLIST");
    OpenGuild();
    // Another window covers the main one while the connection returns. Once it is closed, the main
    // window must have its members all the same.
    Open(UIFormConst::GuildMap);
    t.Run(5);
    Close(UIFormConst::GuildMap);
    t.Run(1);
    EXPECT_THAT(TextsIn("UI_GuildMainPagePanel"), Contains("Orla"));
}

TEST_F(GuildTroubleTest, LeavingAndFoundingSurviveALostResponse) {
    OpenGuild();
    // The server has already removed the player, but the client is not told. After the
    // reconnection the guild's window must have closed, and the button must lead to the list of
    // guilds.
    LoseResponse("GUILDOUT");
    Leave();
    t.Run(4);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GuildMainPanel));
    OpenGuild();
    EXPECT_THAT(TextsIn("UI_GuildInitPanel"), Contains("Silver Oak"));

    // The guild now exists on the server although the answer was lost. Its window has to open
    // without a second attempt to found it.
    LoseResponse("GUILDCREATE");
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDCREATE, {{"name", "Owls"}, {"head", 2}, {"notice", ""}});
    t.Run(5);
    EXPECT_THAT(TextsIn("UI_GuildMainPagePanel"), Contains("Owls"));
}
