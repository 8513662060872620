// Whatever goes wrong between the start and the city, the player sees a message and a button to continue.
#include "net/NetGameManager.h"
#include "platform/device/App.h"
#include "platform/device/Phone.h"
#include "platform/files/Files.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/FindElement.h"
#include "sdk/PhoneSimulator.h"
#include "start/PlayedWorld.h"
#include "support/Paths.h"
#include "support/Screenshots.h"

using testing::HasSubstr;

namespace {
struct WaysOutTest : PlayedWorld {
    bool TextOf(const std::string& part) const {
        return std::ranges::any_of(t.Texts(), [&](const std::string& text) { return text.find(part) != text.npos; });
    }

    void Answer(const char* question) {  // waits for the message box with a single button and presses it
        Wait("SysDialog", "m_OneOkBtn");
        t.Run(1);  // another box may appear in front of it
        EXPECT_TRUE(TextOf(question)) << question;
        Click("SysDialog", "m_OneOkBtn");
    }

    void ReachLogin() { Wait("UI_LoginPanel", "m_PlacardCloseBtn"); }

    void PressEnter() {
        ReachLogin();
        Click("UI_LoginPanel", "m_PlacardCloseBtn");
        Click("UI_LoginPanel", "m_EnterGameBtn");
    }

    void Fight() {
        servers.Run("gm.addinstance(10102)");
        NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEFIGHT,
                                {{"instanceId", 10102}, {"formation", std::vector{9001}}, {"petTabId", 1}});
    }

    void PutInPlaceOf(const std::string& file, const std::string& another) {
        auto read = [](const std::string& one) { return ::Files::Read(std::string(kSourceFolder) + "/sample/" + one).value(); };
        PackSample({{file, read(file), read(another)}}, App::packageFolder);
    }

    void AskWithoutAnswer() {  // sends a request that the servers ignore
        constexpr int kRequest = 60000;
        servers.Run("ids.game.ASK = " + std::to_string(kRequest) + " function game.ASK() end");
        GameManager::GameNet()->RegisterWaitid(kRequest);
        NetGameManager::sendmsg(kRequest, {});
        t.Step(2);
    }

    void BeginWithANotice() {  // the servers send a notice with the next launch
        servers.Run(R"(
            version = launch.VERSION
            function launch.VERSION(msg)
                return copy(version(msg), { showplacard = 1, platitle = "News", placont = "Text", entertype = 1, oktype = 1 })
            end)");
    }

    std::string Blocks(const char* ofClass, const char* field) { return ClickObstacle(*t.Find<Node>(ofClass, field)); }
};
}  // namespace

// ---- Waiting
TEST_F(WaysOutTest, WaitingOverlayBlocksClicks) {
    Start();
    EnterCity();
    AskWithoutAnswer();
    EXPECT_THAT(Blocks("UI_Main", "m_Setting"), HasSubstr("MainObj")) << "the overlay should block clicks at once";
    t.Run(2);
    EXPECT_NE(Blocks("UI_Main", "m_Setting"), "");
}

TEST_F(WaysOutTest, SilentLoginServerIsReported) {
    servers.Run("answer_login = login.LOGIN function login.LOGIN() end");
    Start();
    Wait("SysDialog", "m_OneOkBtn");
    SaveScreenshot("SilentLoginServer");
    Answer("The server does not answer");
    servers.Run("login.LOGIN = answer_login");
    EnterCity();
}

TEST_F(WaysOutTest, WaitingOverlayEndsWithItsSession) {
    Start();
    EnterCity();
    AskWithoutAnswer();
    BeginWithANotice();
    Phone::Send("BNSDK Connector", "SdkSwitchAccount");
    Wait("UI_PlacardPanel", "m_OkBtn");
    Click("UI_PlacardPanel", "m_OkBtn");
    EnterCity();
}

TEST_F(WaysOutTest, EarlyLoginCallbackDoesNotBlockTheNotice) {
    BeginWithANotice();
    Start();
    Wait("UI_PlacardPanel", "m_OkBtn");
    Phone::Send("BNSDK Connector", "LoginResultCallBack", R"({"loginRes":"1","token":"early","uid":"iris"})");
    t.Run(1);
    EXPECT_EQ(Blocks("UI_PlacardPanel", "m_OkBtn"), "");
    Click("UI_PlacardPanel", "m_OkBtn");
    EnterCity();
}

TEST_F(WaysOutTest, BlockingNoticeCannotBeDismissed) {
    BeginWithANotice();
    servers.Run(R"(
        local answer = launch.VERSION
        function launch.VERSION(msg) return copy(answer(msg), { entertype = 0 }) end)");
    Start();
    Wait("UI_PlacardPanel", "m_OkBtn");
    Click("UI_PlacardPanel", "m_OkBtn");
    t.Run(2);
    EXPECT_TRUE(t.Find<Node>("UI_PlacardPanel", "m_OkBtn")->ActiveInScene());
    const Ref<Node> enter = t.Find<Node>("UI_LoginPanel", "m_EnterGameBtn");
    ASSERT_TRUE(enter);
    EXPECT_FALSE(enter->ActiveInScene()) << "the login should not begin";
}

TEST_F(WaysOutTest, FightStartedWhileTheCityLoadsReturnsToTheCity) {
    Start();
    PressEnter();
    t.Until([] { return static_cast<bool>(UIManager::GetInstance()); });
    Fight();
    Wait("UI_BattleResultPanel", "m_close");
    Click("UI_BattleResultPanel", "m_close");
    WaitForCity();
}

// ---- Damaged packages
TEST_F(WaysOutTest, BrokenTableIsReportedAndRetried) {
    PackSample({{"tables/Buff.json", "\"tvq\"", "\"tvx\""}}, App::packageFolder);
    t.ExpectError("Table/Buff");
    Start();
    Answer("Table/Buff");
    Answer("Table/Buff");
}

TEST_F(WaysOutTest, BrokenWindowTableIsReportedInTheLaunchWindow) {
    PackSample({{"tables/UIForm.json", "\"tvq\"", "\"tvx\""}}, App::packageFolder);
    t.ExpectError("Table/UIForm");
    Start();
    Wait("LaunchPanel", "m_RetryBtn");
    EXPECT_TRUE(TextOf("Table/UIForm"));
    SaveScreenshot("LaunchProblem");
    Click("LaunchPanel", "m_RetryBtn");
    Wait("LaunchPanel", "m_RetryBtn");
}

TEST_F(WaysOutTest, DamagedBundleListIsReportedAndCanBeRetried) {
    const std::string file = App::packageFolder + "/ab";
    const std::string whole = ::Files::Read(file).value();
    TruncateFile(file);
    t.ExpectError("is not a valid bundle");
    t.ExpectError("the list of the game's files is missing");
    Start();
    Wait("LaunchPanel", "m_RetryBtn");
    EXPECT_TRUE(TextOf("the list of the game's files"));
    ::Files::Write(file, whole);
    Click("LaunchPanel", "m_RetryBtn");
    EnterCity();
}

TEST_F(WaysOutTest, UnreadableLanguageFallsBackToEnglish) {
    PackSample({{"tables/Languages_zh_Hans.json", "\"tvq\"", "\"tvx\""}}, App::packageFolder);
    t.ExpectError("Table/Languages_zh_Hans");
    Prefs::SetInt("language", Global::ChineseSimplified);
    Start();
    EnterCity();
    EXPECT_EQ(Prefs::Int("language"), Global::English);
    GameManager::Manager()->ChangeLanguage(Global::ChineseSimplified);
    t.Run(2);
    WaitForCity();
    EXPECT_EQ(Prefs::Int("language"), Global::English);
    EXPECT_TRUE(HasText("Campaign"));
}

TEST_F(WaysOutTest, DamagedSharedBundleIsReportedAtTheLogin) {
    TruncateFile(App::packageFolder + "/ui/common");
    t.ExpectError("ui/common is not a valid bundle");
    t.ExpectError("no asset Assets/ArtRes/UI/common/");
    Start();
    Answer("ui/common");
    ReachLogin();
}

struct DamagedBundle : WaysOutTest, testing::WithParamInterface<const char*> {};

TEST_P(DamagedBundle, OfTheCityLeadsBackToTheLogin) {
    TruncateFile(App::packageFolder + "/" + GetParam());
    t.ExpectError(std::string(GetParam()) + " is not a valid bundle");
    t.ExpectError("the city cannot be opened");
    Start();
    PressEnter();
    Answer("Please sign in again");
    Answer(GetParam());
    ReachLogin();
}
INSTANTIATE_TEST_SUITE_P(WaysOut, DamagedBundle, testing::Values("scenes", "prefabs/ui/ui_main"));

struct Mixup {
    const char *name, *file, *holds;
    friend void PrintTo(const Mixup& mixup, std::ostream* out) { *out << mixup.name; }
};

struct MixedUpFile : WaysOutTest, testing::WithParamInterface<Mixup> {};

TEST_P(MixedUpFile, IsReportedAndLeadsBackToTheLogin) {
    const std::string name = GetParam().name;
    PutInPlaceOf(GetParam().file, GetParam().holds);
    t.ExpectError(name + " has unexpected content");
    if (name == "Scenes/Story") {
        InstallPhoneSimulator("newcomer");
        servers.Run("guides = 1");
    }
    Start();
    PressEnter();
    if (name == "Scenes/BattleFeild") {
        WaitForCity();
        Fight();
    }
    Answer(GetParam().name);
    ReachLogin();
}
INSTANTIATE_TEST_SUITE_P(WaysOut, MixedUpFile,
                         testing::Values(Mixup{"Scenes/Main", "scenes/Main.json", "scenes/Effects.json"},
                                         Mixup{"Scenes/Story", "scenes/Story.json", "scenes/Film.json"},
                                         Mixup{"Scenes/BattleFeild", "scenes/BattleFeild.json", "scenes/Main.json"},
                                         Mixup{"Prefabs/UI/UI_Main", "templates/UI_Main.json", "templates/UI_MailPanel.json"}));

TEST_F(WaysOutTest, FightWithABrokenResultWindowReturnsToTheCity) {
    PutInPlaceOf("templates/UI_BattleResultPanel.json", "templates/UI_MailPanel.json");
    Start();
    EnterCity();
    Fight();
    Answer("Prefabs/UI/UI_BattleResultPanel");
    WaitForCity();
}

// ---- Incomplete responses
TEST_F(WaysOutTest, IncompletePlayerDataLeadsBackToTheLogin) {
    servers.Run("base = game.BASEINFO function game.BASEINFO() return { gid = 1001 } end");
    t.ExpectError("the document has no \"name\"");
    t.ExpectError("the city cannot be opened");
    Start();
    PressEnter();
    t.Run(8);
    servers.Run("game.BASEINFO = base");
    Answer("Please sign in again");
    EnterCity();
}

TEST_F(WaysOutTest, IncompleteLoginResponseCanBeRetried) {
    servers.Run(R"(
        accept = login.LOGIN
        function login.LOGIN(msg)
            local answer = accept(msg)
            answer.notice = nil
            return answer
        end)");
    t.ExpectError("notice");
    Start();
    Wait("UI_LoginPanel", "m_FailedLoginBtn");
    servers.Run("login.LOGIN = accept");
    Click("UI_LoginPanel", "m_FailedLoginBtn");
    EnterCity();
}

TEST_F(WaysOutTest, RequiredUpdateDialogComesBackAfterEachAnswer) {
    servers.Run("function launch.VERSION() return { code = 1, appurl = 'https://example.com/new' } end");
    Start();
    Answer("A new version is ready");
    Answer("A new version is ready");
    EXPECT_THAT(t.Urls(), testing::ElementsAre("https://example.com/new", "https://example.com/new"));
}
