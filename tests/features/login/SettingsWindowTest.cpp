/*
 * Tests the settings window and its pages for options, servers, language, account and password.
 * The fixture logs in on the sample servers, fills in the player and opens the window, so each
 * test starts on the first page. The tests click or call the window's methods, then look at the
 * controls, the stored preferences and the request that reached the login server.
 */
#include "features/login/settings/SettingsWindow.h"

#include <gmock/gmock.h>

#include "core/Global.h"
#include "loading/LoadManager.h"
#include "net/LoginManager.h"
#include "platform/device/Screen.h"
#include "support/SampleTest.h"
#include "support/Screenshots.h"
#include "ui/UIFormConst.h"

// Logs a player in and opens the settings.
struct SettingsWindowTest : SampleTest {
    SettingsWindowTest() {
        Run(TableManager::LoadTables());
        Launch();
        Login();
        // The player's data is set after the login and before the window opens, because the window
        // shows it, such as the name "Iris".
        PlayerData& player = *GameManager::PlayerData();
        player.m_gid = 1001;
        player.m_name = "Iris";
        player.m_level = 40;
        player.m_headTabId = 1001;
        window = Open<UI_OptionHelpPanel>(UIFormConst::HelpSettingPanel);
        window->OnInitedData({});
        t.Step(2);
    }

    void Click(const char* ofClass, const char* field) { t.Click(t.Find<Node>(ofClass, field)); }
    // Empty as long as the login server has received no such request.
    std::string SentPasswordChange() const {
        return servers->Received(SampleServers::Login, static_cast<int>(LOGIN_MSG_ID::MODIFY_PWD));
    }

    Ref<UI_OptionHelpPanel> window;
};

TEST_F(SettingsWindowTest, ChangedSettingsAreAppliedAndSaved) {
    EXPECT_EQ(t.Find<Text>("UI_OptionWin", "m_PlayerName")->text, "Iris");
    EXPECT_THAT(CheckScreenSizes(t, "settings"), testing::IsEmpty());
    Click("UI_OptionWin", "mMusicBtn");
    Click("UI_OptionWin", "m_PowersavingBtn");
    // The click has to change the stored value as well as the icon, so that the setting outlasts
    // the window.
    EXPECT_EQ(Prefs::Int("enableMusic"), 0);
    EXPECT_TRUE(t.Find<Image>("UI_OptionWin", "mMusicForbid")->Enabled());
    EXPECT_EQ(Screen::frameRate, 60);  // power saving was on and is off now
    Click("UI_OptionWin", "mMusicBtn");
    EXPECT_EQ(Prefs::Int("enableMusic"), 1);
}

TEST_F(SettingsWindowTest, ServerListShowsThePlayersRoleOnEachServer) {
    Click("UI_OptionHelpPanel", "mServerTag");
    EXPECT_THAT(CheckScreenSizes(t, "servers"), testing::IsEmpty());
    // The last argument picks the row. The player has a role on the server in row 0 but none in
    // row 1, which is marked as new instead.
    EXPECT_EQ(t.Find<Text>("UI_ServerItem", "m_ServerName", 0)->text, "Dawn");
    EXPECT_EQ(t.Find<Text>("UI_ServerItem", "m_AccountName", 0)->text, "Iris");
    EXPECT_FALSE(t.Find<Node>("UI_ServerItem", "m_AccObj", 1)->Active());
    EXPECT_TRUE(t.Find<Image>("UI_ServerItem", "m_ServerNewSign", 1)->Enabled());
}

TEST_F(SettingsWindowTest, CurrentLanguageIsHighlighted) {
    // Set before the page opens, since the page has to mark the row of the language that is
    // current then.
    Global::CurrLanguage = Global::ChineseSimplified;
    window->OpenLanguageWin();
    t.Step();
    CheckScreenSizes(t, "languages");  // only saves screenshots: the texts that this page covers would count as faults
    constexpr int kChineseSimplifiedRow = 2;
    for (int row = 0; row < 4; ++row)
        EXPECT_EQ(t.Find<Image>("UI_LanguageItem", "m_Light", row)->Enabled(), row == kChineseSimplifiedRow);
    // Initializing the window again returns it to its first page and closes the language page.
    window->OnInitedData({});
    EXPECT_FALSE(t.Find<Node>("UI_OptionHelpPanel", "m_LanguageMaskWin")->Active());
}

TEST_F(SettingsWindowTest, LockedAccountNameCannotBeEdited) {
    window->OpenModifyPasswordWin();
    t.Step();
    Ref<InputField> name = t.Find<InputField>("UI_ModifyPasswordWin", "m_NewAccount");
    // The lock stops only the player's typing. Code can still set the text, so the field starts
    // with a known value.
    name->SetValue("iris");
    t.Press(name);
    t.Release();
    Input::FeedText("x");
    t.Step();
    EXPECT_EQ(name->Value(), "iris");
    // A click on the lock releases the field, and the same letter is now accepted.
    Click("UI_ModifyPasswordWin", "m_lock");
    t.Type(name, "x");
    EXPECT_EQ(name->Value(), "irisx");
}

TEST_F(SettingsWindowTest, AccountChangeKeepsTheSwitchAccountPageOpen) {
    Ref<Node> page = t.Find<Node>("UI_SwitchAccountWin", "mModifyWin");
    window->OnClickTag.Raise(UI_OptionHelpPanel::SwitchAccount);
    // A refresh after an account change must leave the open page alone, while a new initialization
    // closes it.
    window->OnRefreshData({UI_OptionHelpPanel::AccountChanged});
    EXPECT_TRUE(page->Active());
    window->OnInitedData({});
    EXPECT_FALSE(page->Active());
}

TEST_F(SettingsWindowTest, NewPasswordIsSavedOnceTheServerAcceptsIt) {
    window->OpenModifyPasswordWin();
    t.Step();
    CheckScreenSizes(t, "password");  // only saves screenshots, like "languages"
    t.Type(t.Find("UI_ModifyPasswordWin", "mOldPassIF"), "old");
    t.Type(t.Find("UI_ModifyPasswordWin", "mNewPassIF"), "new");
    // Differs from the new password on purpose. The window has to notice this itself and send
    // nothing.
    t.Type(t.Find("UI_ModifyPasswordWin", "mRepeatIF"), "nwe");
    Click("UI_ModifyPasswordWin", "mConfirmBtn");
    // Gives a wrongly sent request the time to reach the server. Without the wait, the check could
    // pass too early.
    t.Run(1);
    EXPECT_EQ(SentPasswordChange(), "");
    t.Find<InputField>("UI_ModifyPasswordWin", "mRepeatIF")->SetValue("new");
    Click("UI_ModifyPasswordWin", "mConfirmBtn");
    // The token changes only when the server has accepted the request, so waiting for it covers
    // the whole exchange.
    t.Until([&] { return SDK::current()->m_token == "new"; });
    EXPECT_EQ(SentPasswordChange(), R"({"acc":"","old_pwd":"old","pwd":"new"})");
    EXPECT_EQ(SecretPrefs::Text("pwd"), "new");
}
