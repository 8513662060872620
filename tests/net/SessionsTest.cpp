#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "platform/net/Socket.h"
#include "support/CityTest.h"
#include "support/ClientTest.h"
#include "support/TestListener.h"

namespace {
// Ids of the texts in message boxes.
constexpr int kUnreachable = 1001;
constexpr int kConnectionLost = 1002;
constexpr int kLeftServer = 1003;
constexpr int kServerIsFull = 1006;
constexpr int kNoResponse = 1099;

struct SessionsTest : ClientTest {
    static constexpr auto ASK = static_cast<GAME_MSG_ID>(60000);  // waits for its response; registered as by a patch

    SessionsTest() { Know(); }
    void Know() { servers->Run("ids.game.ASK = 60000"); }

    void LogInAndEnter() {
        ClientTest::LogInAndEnter();
        GameManager::GameNet()->RegisterDelegate(60000, {GameManager::Manager(), [this] { ++answers; }});
        GameManager::GameNet()->RegisterWaitid(60000);
        servers->Run(R"(
            function game.ASK(msg) return { code = 0 } end
            entries = 0
            entered = game.ENTER_GAME
            function game.ENTER_GAME(msg)
                entries = entries + 1
                return entered(msg)
            end)");
    }

    void LoseConnection() {
        servers->Run("cut()");
        t.Step(10);
    }

    bool Busy() { return GameManager::GameNet()->iswaiting(); }
    int answers = 0;
    CallRecorder changes{"LoadScene", "ChangeScene"};  // there is no loading screen to change the scene
};

struct Window : Object {  // is notified when the player has reconnected
    void OnReconnect() {
        ++reconnects;
        if (request != GAME_MSG_ID::Null) NetGameManager::sendmsg(request);
    }
    int reconnects = 0;
    GAME_MSG_ID request = GAME_MSG_ID::Null;  // for the data that it shows
};
}  // namespace

TEST_F(SessionsTest, PlayerEntersTheGameThroughLaunchAndLogin) {
    Launch();
    EXPECT_EQ(GameManager::GameData()->m_loginport, servers->Port(SampleServers::Login));
    Login();
    EXPECT_EQ(login, true);
    EXPECT_EQ(GameManager::GameData()->m_serverinfo.size(), 2U);
    EnterGame();
    EXPECT_EQ(Prefs::Int("lastsid"), 1);
    EXPECT_EQ(changes.First<std::string>(), std::vector<std::string>{"Main"});
    EXPECT_NE(Sent(GAME_MSG_ID::ENTER_GAME).find(R"("cookie":"sample-cookie")"), std::string::npos);
    EXPECT_EQ(boxes.text, 0);
}

TEST_F(SessionsTest, RequestsAreIgnoredWhileOneIsPending) {
    LogInAndEnter();
    servers->Run("function game.ASK() wait(3) return { code = 0 } end");
    NetGameManager::sendmsg(ASK, {{"first", 1}});
    NetGameManager::sendmsg(ASK, {{"second", 1}});
    t.Run(2);
    EXPECT_TRUE(Busy());
    t.Run(2);
    EXPECT_FALSE(Busy());
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Sent(ASK), R"({"first":1})");
}

TEST_F(SessionsTest, RequestOnALostConnectionIsSentAfterReconnecting) {
    LogInAndEnter();
    Window window;
    GameManager::m_reconnectEvent.Subscribe(&window, &Window::OnReconnect);
    LoseConnection();
    EXPECT_FALSE(Busy());  // there is no pending request
    servers->Run("function game.ASK() assert(entries == 1) return { code = 0 } end");
    NetGameManager::sendmsg(ASK, {{"num", 2}});
    EXPECT_TRUE(Busy());
    t.Until([&] { return answers == 1; });
    EXPECT_EQ(Sent(ASK), R"({"num":2})");
    EXPECT_EQ(window.reconnects, 1);
}

TEST_F(SessionsTest, LostResponseCausesAReconnectEvenAfterOtherMessages) {
    LogInAndEnter();
    servers->Run(R"(
        function game.GOLDFINGER()
            push("UPDATE_PLAYER_INFO", { gold = 5 })
            wait(3)
            cut()
        end)");
    NetGameManager::sendmsg(GAME_MSG_ID::GOLDFINGER, {{"type", 1}});
    t.Run(2);
    servers->Run("assert(entries == 0)");
    t.Run(5);
    servers->Run("assert(entries == 1)");
}

// The server ends the connection whenever the window requests its data.
TEST_F(SessionsTest, PlayerCanLeaveAWindowWhoseRequestEndsEachConnection) {
    LogInAndEnter();
    Window window;
    window.request = GAME_MSG_ID::SHOPINFO;
    GameManager::m_reconnectEvent.Subscribe(&window, &Window::OnReconnect);
    servers->Run("function game.SHOPINFO() cut() end");
    NetGameManager::sendmsg(window.request);
    t.Run(10);
    EXPECT_EQ(window.reconnects, 1);
    EXPECT_FALSE(Busy()) << "the overlay would keep the player from closing the window";

    window.request = ASK;  // now with an overlay
    servers->Run("function game.ASK() cut() end");
    NetGameManager::sendmsg(ASK);
    EXPECT_TRUE(t.Until([this] { return boxes.text == kConnectionLost; }, 60));
}

TEST_F(SessionsTest, PlayerIsAskedIfAWindowNeverGetsItsData) {
    LogInAndEnter();
    Window window;
    window.request = ASK;
    GameManager::m_reconnectEvent.Subscribe(&window, &Window::OnReconnect);
    servers->Run("each_second = {} function game.ASK() end");
    NetGameManager::sendmsg(ASK);
    t.Run(29);
    EXPECT_EQ(window.reconnects, 1);
    EXPECT_EQ(boxes.text, 0);
    t.Run(3);
    EXPECT_EQ(boxes.text, kConnectionLost);
}

// After a change of networks, requests get no response until the system reports that the connection is broken.
TEST_F(SessionsTest, ClientReconnectsWhenABrokenConnectionIsReported) {
    LogInAndEnter();
    servers->Run("each_second = {} function game.TOWERRANK() end");
    NetGameManager::sendmsg(GAME_MSG_ID::TOWERRANK);
    t.Run(Socket::kAcknowledgementTimeout / 1000 + 1);
    LoseConnection();
    t.Run(5);
    servers->Run("assert(entries == 1)");
}

TEST_F(SessionsTest, ConnectionLostLongAfterTheLastRequestIsNotRestored) {
    LogInAndEnter();
    servers->Run("function game.GUIDESTEP() end");  // without a response
    NetGameManager::sendmsg(GAME_MSG_ID::GUIDESTEP, {{"guideid", -1}});
    t.Run(20);
    LoseConnection();
    t.Run(5);
    servers->Run("assert(entries == 0)");
    EXPECT_FALSE(Busy());
}

TEST_F(SessionsTest, PaymentResultIsSentOnceTheSessionIsFree) {
    LogInAndEnter();
    servers->Run(R"(
        function game.ASK()
            wait(3)
            return { code = 0 }
        end
        paid = ""
        function game.PAYINFOSTATE(msg) paid = paid .. msg.payid .. " " end)");
    NetGameManager::sendmsg(ASK);
    for (const char* payid : {"77", "78"}) NetGameManager::sendmsg(GAME_MSG_ID::PAYINFOSTATE, {{"state", "1"}, {"payid", payid}});
    t.Run(1);
    servers->Run("assert(paid == '')");
    t.Until([&] { return Sent(GAME_MSG_ID::PAYINFOSTATE) == R"({"state":"1","payid":"78"})"; });
    servers->Run("assert(paid == '77 78 ')");

    LoseConnection();
    NetGameManager::sendmsg(GAME_MSG_ID::PAYINFOSTATE, {{"state", "2"}, {"payid", "79"}});
    t.Until([&] { return Sent(GAME_MSG_ID::PAYINFOSTATE) == R"({"state":"2","payid":"79"})"; });
}

TEST_F(SessionsTest, PaymentResultIsResentUntilDeliveryIsCertain) {
    const std::string file = App::dataFolder + "/payments.json";
    LogInAndEnter();
    t.Run(2);
    servers->Run(R"(
        paid = ""
        function game.PAYINFOSTATE(msg) paid = paid .. msg.payid .. " " end)");
    NetGameManager::sendmsg(GAME_MSG_ID::PAYINFOSTATE, {{"state", "1"}, {"payid", "77"}});
    t.Run(3);
    servers->Run("assert(paid == '77 ')");
    NetGameManager::sendmsg(ASK);
    t.Run(1);  // so that the request arrives before the connection is lost
    LoseConnection();
    EXPECT_NE(Files::Read(file)->find("77"), std::string::npos);
    NetGameManager::sendmsg(ASK);
    t.Run(3);
    servers->Run("assert(paid == '77 77 ', paid)");
    t.Run(25);
    NetGameManager::sendmsg(ASK);
    t.Run(1);
    EXPECT_EQ(Files::Read(file), R"({"results":[]})");
}

TEST_F(SessionsTest, OversizedRequestLeavesNoAnswerPending) {
    LogInAndEnter();
    NetGameManager::sendmsg(ASK, {{"text", std::string(6000, '9')}});
    EXPECT_FALSE(NetGameManager::HasPendingRequest());
}

TEST_F(SessionsTest, ClientReconnectsWhenTheServerStopsAnswering) {
    LogInAndEnter();
    servers->Run("function game.ASK() end");
    NetGameManager::sendmsg(ASK);
    t.Run(14.5);
    servers->Run("assert(entries == 0)");
    t.Run(4);
    servers->Run("assert(entries == 1)");
    EXPECT_FALSE(Busy());
    EXPECT_EQ(boxes.text, 0);
}

// The server accepts the connection and pushes a message, but never responds to ENTER_GAME.
TEST_F(SessionsTest, ServerThatNeverAnswersTheEntryIsGivenUp) {
    Launch();
    Login();
    servers->Run(R"(
        enter = game.ENTER_GAME
        entries = 0
        function game.ENTER_GAME(msg)
            entries = entries + 1
            push("GAMECONFIG", game.GAMECONFIG())
        end)");
    GameManager::Manager()->StartGame();
    t.Run(29);
    EXPECT_TRUE(Busy());
    EXPECT_EQ(boxes.text, 0);
    t.Run(5);
    EXPECT_EQ(boxes.text, kUnreachable);
    servers->Run("assert(entries == 2) game.ENTER_GAME = enter");
    boxes.Ok();
    t.Run(3);
    EXPECT_EQ(changes.First<std::string>(), std::vector<std::string>{"Main"});
}

TEST_F(SessionsTest, ServerThatCutsEveryConnectionIsGivenUp) {
    Launch();
    Login();
    servers->Run("enter = game.ENTER_GAME");
    servers->Run("function game.ENTER_GAME() cut() end");
    GameManager::Manager()->StartGame();
    t.Run(30);
    EXPECT_EQ(boxes.text, 0);
    t.Run(15);
    EXPECT_EQ(boxes.text, kUnreachable);
    servers->Run("game.ENTER_GAME = enter");
    boxes.Ok();
    t.Run(3);
    EXPECT_EQ(changes.First<std::string>(), std::vector<std::string>{"Main"});
}

TEST_F(SessionsTest, KickedPlayerSendsNoMoreRequests) {
    LogInAndEnter();
    servers->Run("push('QUIT_GAME', {})");
    t.Until([&] { return boxes.text == kLeftServer; });
    NetGameManager::sendmsg(ASK);  // for example because a countdown has ended
    t.Run(5);
    servers->Run("assert(entries == 0)");
    EXPECT_FALSE(Busy());
}

TEST_F(SessionsTest, FailedReconnectAsksThePlayerToRetryOrLeave) {
    t.ExpectError("the package has no scene Update");
    LogInAndEnter();
    servers = nullptr;
    t.Step(3);
    NetGameManager::sendmsg(ASK, {{"num", 3}});
    t.Run(29);
    EXPECT_EQ(boxes.text, 0);
    t.Run(2);
    EXPECT_EQ(boxes.text, kConnectionLost);
    StartServers();
    Know();
    t.Run(5);
    EXPECT_EQ(Sent(GAME_MSG_ID::ENTER_GAME), "");  // waits for the player to press the button
    boxes.Ok();
    t.Run(3);
    EXPECT_EQ(Sent(ASK), R"({"num":3})");

    servers = nullptr;
    t.Step(3);
    NetGameManager::sendmsg(ASK);
    t.Run(40);
    ASSERT_EQ(boxes.text, kConnectionLost);
    Ref<GameManager> old = GameManager::Manager();
    boxes.Cancel();
    EXPECT_FALSE(old);
}

TEST_F(SessionsTest, RefusedEntryReturnsToTheStart) {
    t.ExpectError("the package has no scene Update");
    const std::pair<const char*, int> answers[] = {{"2", kServerIsFull}, {"1", kLeftServer}, {"3", kLeftServer}};
    for (auto [code, text] : answers) {
        if (!GameManager::Manager()) CreateClient();
        login.reset();
        Launch();
        Login();
        servers->Run("function game.ENTER_GAME() return refuse(" + std::string(code) + ") end");
        GameManager::Manager()->StartGame();
        t.Until([&] { return boxes.text != 0; });
        EXPECT_EQ(boxes.text, text) << code;
        EXPECT_FALSE(Busy());
        Ref<GameManager> old = GameManager::Manager();
        boxes.Ok();
        EXPECT_FALSE(old);
        t.Step();
    }
}

TEST_F(SessionsTest, SilentLaunchServerCanBeRetried) {
    servers->Run("version = launch.VERSION function launch.VERSION() end");
    GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
    t.Until([&] { return boxes.text != 0; }, 16);
    EXPECT_EQ(boxes.text, kNoResponse);
    servers->Run("launch.VERSION = version");
    boxes.Ok();
    t.Until([] { return GameManager::Launch()->isFinish(); }, 3);
}

TEST_F(SessionsTest, IncompleteLaunchAnswerDoesNotAffectTheNext) {
    servers->Run(R"(
        version = launch.VERSION
        answers = 0
        function launch.VERSION(msg)
            local answer = version(msg)
            answer.addev = nil
            answers = answers + 1
            if answers == 1 then
                answer.showplacard = 1
                answer.platitle = "News"
                answer.placont = "Text"
                answer.addev = true
                answer.ip = nil -- a required member
            end
            return answer
        end)");
    t.ExpectError("ip");
    GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
    t.Until([&] { return boxes.text != 0; }, 16);
    boxes.Ok();
    t.Until([] { return GameManager::Launch()->isFinish(); });
    EXPECT_FALSE(GameManager::GameData()->m_showPlacard);
    EXPECT_FALSE(GameManager::GameData()->m_adDev);
}

TEST_F(SessionsTest, LaunchAnswerWithoutANoticeNeedsNoNoticeText) {
    servers->Run(R"(
        local version = launch.VERSION
        function launch.VERSION(msg) return copy(version(msg), { showplacard = 0 }) end)");
    Launch();
    EXPECT_FALSE(GameManager::GameData()->m_showPlacard);
}

TEST_F(SessionsTest, UnknownLaunchHostShowsAnErrorDialog) {
    auto& server = GameManager::GameData()->m_gconfig->serverChannelList[0];
    server.ip = kUnknownHost;
    GameManager::Manager()->StartRoutine(GameManager::Manager()->StartLaunch());
    t.Until([&] { return boxes.text != 0; }, 16);
    EXPECT_EQ(boxes.text, kNoResponse);
}

TEST_F(SessionsTest, RefusedLoginCanBeRetried) {
    Launch();
    servers->Run("answer_login = login.LOGIN function login.LOGIN() return refuse(2) end");
    Login();
    EXPECT_EQ(login, false);
    servers->Run("function login.LOGIN() end");  // the second response is lost
    login.reset();
    SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
    t.Run(5);
    servers->Run("login.LOGIN = answer_login");
    t.Until([this] { return login.has_value(); }, 30);
    EXPECT_EQ(login, true);
}

TEST_F(SessionsTest, PlayerIsToldWhileTheLoginServerCannotBeReached) {
    Launch();
    servers = nullptr;
    GameManager::Login()->connectLogin("127.0.0.1", GameManager::GameData()->m_loginport);
    SDK::current()->Login({GameManager::Manager(), [this](bool result) { login = result; }});
    for (int notice = 0; notice < 2; ++notice) {
        t.Run(29);
        EXPECT_EQ(boxes.text, 0);
        t.Run(2);
        EXPECT_EQ(boxes.text, kNoResponse);
        boxes.Ok();
    }
    StartServers();
    EXPECT_TRUE(t.Until([this] { return login == true; }));
}

TEST_F(SessionsTest, PlayerIsToldWhenTheResponseToAForgottenPasswordIsLost) {
    Launch();
    Login();
    servers->Run("answer = login.FIND_PWD function login.FIND_PWD() end");
    GameManager::Login()->sendmsg(LOGIN_MSG_ID::FIND_PWD, {{"acc", "iris@example.org"}});
    t.Run(14);
    EXPECT_EQ(boxes.text, 0);
    t.Run(4);
    EXPECT_EQ(boxes.text, kNoResponse);
    EXPECT_FALSE(GameManager::Login()->iswaiting());
}

TEST_F(SessionsTest, PlayerCanContinueWithoutTheLoginServer) {
    LogInAndEnter();
    servers = nullptr;
    t.Step(3);
    GameManager::Login()->sendmsg(LOGIN_MSG_ID::MODIFY_PWD, {{"acc", "iris"}, {"pwd", "first"}});
    t.Run(29);
    EXPECT_TRUE(GameManager::Login()->iswaiting());
    t.Run(2);
    EXPECT_EQ(boxes.text, kNoResponse);
    EXPECT_FALSE(GameManager::Login()->iswaiting());
    boxes.Ok();

    StartServers();
    t.Run(5);
    EXPECT_EQ(servers->Received(SampleServers::Login, 3), "") << "the player may have changed their mind";
    GameManager::Login()->sendmsg(LOGIN_MSG_ID::MODIFY_PWD, {{"acc", "iris"}, {"pwd", "second"}});
    EXPECT_TRUE(t.Until([this] { return servers->Received(SampleServers::Login, 3).find("second") != std::string::npos; }));
    EXPECT_EQ(boxes.text, 0);
}

TEST_F(CityTest, PlayerIsToldWhenAResponseCannotBeRead) {
    const std::string notice = Global::GetString(1100106);
    t.ExpectError("code");
    Run("function game.CHANGENAMEAGAIN() return {} end");  // without its code
    Run("push('CHANGENAMEAGAIN', {})");
    EXPECT_FALSE(HasText(notice)) << "the player has not asked for the first message";
    NetGameManager::sendmsg(GAME_MSG_ID::CHANGENAMEAGAIN, {{"name", "Iris"}});
    EXPECT_TRUE(t.Until([&] { return HasText(notice); }));
    SaveScreenshot("UnreadableResponse");
    Press("SysDialog", "m_OneOkBtn");
    EXPECT_FALSE(HasText(notice));
}

TEST_F(CityTest, PlayerIsToldWhenARequestCannotBeSent) {
    NetGameManager::sendmsg(GAME_MSG_ID::ADDCHAT, {{"chatData", std::string(6000, '9')}});  // larger than the send buffer
    EXPECT_TRUE(t.Until([this] { return HasText(Global::GetString(1100105)); }));
}

TEST_F(SessionsTest, SavedPaymentResultIsSentAfterARestart) {
    const std::string file = App::dataFolder + "/payments.json";
    Files::Write(file, R"({"results":[{"sid":1,"msg":"{ damaged"},)"  // damaged by an earlier run
                       R"({"sid":0,"msg":"{\"name\":\"Mallory\",\"_id\":6}"},)"  // a forged request
                       R"({"sid":1,"msg":"{\"state\":\"1\",\"payid\":\"80\",\"_id\":4000}"}]})");
    t.ExpectError("invalid JSON");
    t.ExpectError("not a payment result");
    servers->Run(R"(
        paid = ""
        function game.PAYINFOSTATE(msg)
            paid = paid .. msg.payid .. " "
            push("PAYBACK", { code = 3 })
        end)");
    t.ExpectError("cannot be sent");
    for (const std::string& payid : {std::string("81"), std::string(6000, '9'), std::string("82")})  // while the client starts
        NetGameManager::sendmsg(GAME_MSG_ID::PAYINFOSTATE, {{"state", "1"}, {"payid", payid}});
    EXPECT_NE(Files::Read(file)->find("82"), std::string::npos);
    LogInAndEnter();
    t.Run(3);
    servers->Run("assert(paid == '80 81 82 ' and player.name == 'Iris', paid)");
    EXPECT_EQ(Files::Read(file), R"({"results":[]})");
}
