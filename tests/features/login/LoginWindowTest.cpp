/*
 * Takes the login window through successful, failed and missing logins, from the phone's answer to
 * the entry into the game. The phone is replaced by a handler that sends a prepared answer, while
 * the login and game servers are samples whose handlers the tests can exchange by script. A test
 * sets the phone's answer first and then calls StartLogin, because the login begins there. It then
 * waits for a button to appear, which tells how the login has ended.
 */
#include "features/login/LoginWindow.h"

#include <gmock/gmock.h>

#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/device/Phone.h"
#include "platform/ui/ScrollView.h"
#include "support/SampleTest.h"
#include "support/Screenshots.h"
#include "ui/UIFormConst.h"

using testing::HasSubstr;

// Opens the login window. The test determines how the phone responds to a login.
struct LoginWindowTest : SampleTest {
    // Turns on the login through the phone, which PhoneSays answers.
    LoginWindowTest() { GameManager::GameData()->m_IsDisableThirdSDK = false; }

    // Replaces the previous handler, so a test can change the answer between two attempts. The
    // lambda keeps its own copy of the text, because it runs long after this call has returned.
    void PhoneSays(const std::string& answer) {
        Phone::SetHandler("login", [answer](const Args&) {
            Phone::Send("BNSDK Connector", "LoginResultCallBack", answer);
            // The result travels in the message above, so the call itself returns an empty value.
            return Value();
        });
    }

    void StartLogin() {
        Launch();
        window = Open<UI_LoginPanel>(UIFormConst::LoginPanel);
        window->LoginGame();
        t.Step(3);
    }

    // Also false if the window has no such button at the moment, which lets tests wait with it.
    bool CanClick(const char* field) {
        Ref<Node> button = t.Find<Node>("UI_LoginPanel", field);
        return button && button->ActiveInScene();
    }

    void Click(const char* field) {
        t.Run(0.3);  // longer than the time of a double tap
        t.Click(t.Find<Button>("UI_LoginPanel", field));
    }

    static constexpr const char* kGood = R"({"loginRes":"1","uid":"iris7","token":"t1"})";
    Ref<UI_LoginPanel> window;
};

TEST_F(LoginWindowTest, FailedLoginCanBeRetriedUntilItSucceeds) {
    PhoneSays(R"({"loginRes":"2"})");  // cancelled by the player
    StartLogin();
    EXPECT_FALSE(CanClick("m_EnterGameBtn"));
    // The phone reports success, but without an id nobody can be logged in, so the retry button
    // has to come back.
    PhoneSays(R"({"loginRes":"1","uid":"","token":"t1"})");  // a successful login without a player id
    Click("m_FailedLoginBtn");
    t.Step(3);
    PhoneSays(kGood);
    // Keeps the real handler in a variable, so that the script below can restore it after the
    // refusal.
    servers->Run("accept = login.LOGIN function login.LOGIN() return refuse(2) end");
    Click("m_FailedLoginBtn");
    t.Until([&] { return CanClick("m_FailedLoginBtn"); });
    servers->Run("login.LOGIN = accept");
    Click("m_FailedLoginBtn");
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    EXPECT_FALSE(CanClick("m_FailedLoginBtn"));
    EXPECT_THAT(t.Find<Text>("UI_LoginPanel", "m_PlacardContent")->text, HasSubstr("Welcome"));
    Click("m_PlacardCloseBtn");
    Click("m_EnterGameBtn");
    EXPECT_EQ(GameManager::GameNet()->port(), servers->Port(SampleServers::Game));
    // The token is a secret of the player and must not appear in any line of the log.
    EXPECT_THAT(t.Log(), testing::Each(testing::Not(HasSubstr("t1"))));
}

TEST_F(LoginWindowTest, RetryButtonAppearsIfThePhoneDoesNotRespond) {
    Phone::SetHandler("login", [](const Args&) { return Value(); });
    StartLogin();
    // The window gives the phone about 15 seconds: the button is still missing after 14 and is
    // there after 16.
    t.Run(14);
    EXPECT_FALSE(CanClick("m_FailedLoginBtn"));
    t.Run(2);
    EXPECT_TRUE(CanClick("m_FailedLoginBtn"));
    // An answer that comes after the time limit still counts.
    Phone::Send("BNSDK Connector", "LoginResultCallBack", kGood);
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    // Waits longer than the time limit again. A timer that was still running would bring back the
    // retry button.
    t.Run(16);
    EXPECT_FALSE(CanClick("m_FailedLoginBtn"));
}

TEST_F(LoginWindowTest, RefusedNewPlayerLoginRestoresTheOldAccount) {
    PhoneSays(kGood);
    StartLogin();
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    const std::string password = SDK::current()->m_token;
    servers->Run("function login.LOGIN() return refuse(2) end");
    Ref<Button> newPlayer = t.Find<Button>("UI_LoginPanel", "m_NewBtn");
    // The second press comes while the first request is running and the account is already empty.
    // It must not overwrite the remembered account with the empty one, or the refusal could not
    // restore "iris7".
    for (int press = 0; press < 2; ++press) newPlayer->Press();
    EXPECT_EQ(SDK::current()->m_account, "") << "the account should be empty in the request for a new one";
    t.Until([] { return !GameManager::Login()->iswaiting(); });
    EXPECT_EQ(SDK::current()->m_account, "iris7");
    EXPECT_EQ(SDK::current()->m_token, password);
}

TEST_F(LoginWindowTest, NewButtonReturnsToThePreviousAccountDuringASwitch) {
    PhoneSays(kGood);
    StartLogin();
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    SDK& sdk = *SDK::current();
    // Sets the state of an account switch directly. The button then has to return to the
    // remembered account instead of asking for a new one.
    sdk.m_switch = true;
    sdk.m_switch_account = "finn3";
    t.Find<Button>("UI_LoginPanel", "m_NewBtn")->Press();
    EXPECT_EQ(sdk.m_account, "finn3");
}

TEST_F(LoginWindowTest, EnteringATestServerNeedsAConfirmation) {
    PhoneSays(kGood);
    // Wraps the real handler and adds one field to its response, so the rest of the launch runs as
    // usual.
    servers->Run(R"(local handler = launch.VERSION
        function launch.VERSION(msg)
            local response = handler(msg)
            response.restip = 1
            return response
        end)");
    StartLogin();
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    Click("m_PlacardCloseBtn");
    Click("m_EnterGameBtn");
    EXPECT_EQ(boxes.text, 30009);
    // Declining the confirmation quits the app instead of returning to the window.
    boxes.Cancel();
    EXPECT_TRUE(App::Quitting());
}

TEST_F(LoginWindowTest, StoredPasswordIsNotFilledIntoTheLoginForm) {
    PhoneSays(kGood);
    StartLogin();
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    Ref<Button> other = t.Find<Button>("UI_LoginPanel", "m_ShowLoginBtn");
    other->SetActive(true);  // hidden with the logins of partner channels
    other->Press();
    EXPECT_EQ(t.Find<InputField>("UI_LoginPanel", "m_InputAccount")->Value(), "iris7");
    EXPECT_EQ(t.Find<InputField>("UI_LoginPanel", "m_InputPassword")->Value(), "");
    // Shows that a password is stored, so the field is not empty merely for lack of one.
    EXPECT_FALSE(SDK::current()->m_token.empty());
}

TEST_F(LoginWindowTest, LongNoticeCanBeScrolledToItsEnd) {
    PhoneSays(kGood);
    StartLogin();
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    Ref<Text> notice = t.Find<Text>("UI_LoginPanel", "m_PlacardContent");
    for (int line = 0; line < 40; ++line) notice->text += "\nand so on";
    t.Step(3);
    Ref<Node> board = notice->node().Parent();
    // Scrolls to the lower end. The bottom edge of the text then has to meet that of the board,
    // with a tolerance of 1.
    board->Get<ScrollView>()->SetPosition({0, 0});
    t.Step(2);
    // The text has to be taller than the board, or there would be nothing to scroll.
    EXPECT_GT(notice->layout().Height(), board->GetLayout()->Height());
    EXPECT_NEAR(notice->layout().Area().y + notice->node().LocalPos().y, board->GetLayout()->Area().y, 1);
}

TEST_F(LoginWindowTest, HasNoLayoutFaultsOnAnyScreenSize) {
    PhoneSays(kGood);
    StartLogin();
    t.Until([&] { return CanClick("m_EnterGameBtn"); });
    // The notice lies open at first, so it gets its own screenshot before the window itself is
    // checked.
    SaveScreenshot("login_notice");
    Click("m_PlacardCloseBtn");
    EXPECT_THAT(CheckScreenSizes(t, "login"), testing::IsEmpty());
}
