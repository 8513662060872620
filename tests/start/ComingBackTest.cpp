/*
 * Checks how a player who is already in the city gets back into it after changing the server or
 * the language, and how the first login looks and sounds. The ComingBackTest constructor enters
 * the city, notes the bundle counts, the player data and the city window, and then makes the
 * servers refuse another launch or login. A way back that asked them again would therefore fail in
 * ExpectNewCity, which both of its tests share. The LoginTest cases use PlayedWorld directly and
 * begin before the login.
 */
#include "core/Global.h"
#include "net/NetGameManager.h"
#include "platform/ui/Text.h"
#include "sdk/SDK.h"
#include "start/PlayedWorld.h"

using testing::HasSubstr;

namespace {
// Takes a player into the city, where the settings allow to change the server and the language.
struct ComingBackTest : PlayedWorld {
    ComingBackTest() {
        Start();
        EnterCity();
        t.Run(2);
        // Baseline for UnreleasedBundles, taken once the city has run for a while, so that the
        // bundles it needs are already counted.
        bundles = ABManager::Active->RefCounts();
        player = GameManager::PlayerData();
        city = UIManager::isUIActive(UIFormConst::MainUIPanel) ? t.Find<Component>("UI_Main") : Ref<Component>();
        // From now on the servers refuse another launch or login.
        servers.Run("function launch.VERSION() return { code = 1, appurl = '' } end");
        servers.Run("function login.LOGIN() return refuse(2) end");
    }

    void OpenSettings() {
        Click("UI_Main", "m_Setting");
        Wait("UI_OptionHelpPanel", "mServerTag");
        t.Run(0.5);
    }

    void ExpectNewCity() {
        // The old city window has to be gone first, because WaitForCity looks for the same window
        // class and could otherwise be content with the old one. The reference turns false when
        // its window is destroyed.
        t.Until([this] { return !city; }, 20);
        WaitForCity();
        t.Run(2);
        EXPECT_FALSE(player) << "the old server's player data should have been destroyed";
        EXPECT_EQ(GameManager::PlayerData()->m_name, "Iris");
        EXPECT_FALSE(t.Find<Component>("UI_OptionHelpPanel"));
        EXPECT_THAT(UnreleasedBundles(), testing::IsEmpty());
    }

    std::vector<std::string> UnreleasedBundles() const {  // returns bundles that have not been released
        std::vector<std::string> names;
        for (const auto& [name, count] : ABManager::Active->RefCounts()) {
            const auto before = bundles.find(name);
            // A bundle counts as unreleased if it is new or has more references than before: 2
            // before and 3 now is reported, 2 or 1 now is not.
            if (before == bundles.end() || before->second < count) names.push_back(name);
        }
        return names;
    }

    std::map<std::string, int> bundles;
    Ref<PlayerData> player;
    Ref<Component> city;
};
}  // namespace

TEST_F(ComingBackTest, SwitchingServersNeedsNoNewLogin) {
    OpenSettings();
    Click("UI_OptionHelpPanel", "mServerTag");
    Click("UI_ServerItem", "m_SelectedBtn", 1);
    Wait("MsgBox", "m_OkBtn");
    t.Run(0.5);
    Click("MsgBox", "m_OkBtn");
    ExpectNewCity();
    // The request to enter must carry the id of the server chosen in the list, not that of the
    // first one.
    EXPECT_THAT(servers.Received(SampleServers::Game, static_cast<int>(GAME_MSG_ID::ENTER_GAME)), HasSubstr(R"("sid":2)"));

    OpenSettings();
    Click("UI_OptionHelpPanel", "mServerTag");
    EXPECT_EQ(t.Find<Text>("UI_ServerItem", "m_ServerName", 0)->text, "Dusk");
    EXPECT_EQ(t.Find<Text>("UI_ServerItem", "m_ServerName", 1)->text, "Dawn");
    EXPECT_EQ(t.Find<Text>("UI_ServerItem", "m_AccountName", 1)->text, "Iris") << "the player's name on that server";
}

TEST_F(ComingBackTest, ChangedLanguageIsUsedEverywhere) {
    // Proves that the text is visible at first; otherwise its absence after the change would show
    // nothing.
    EXPECT_TRUE(HasText("Campaign"));
    SDK::current()->m_selectlanguage = true;  // some channels do not offer this choice
    OpenSettings();
    Click("UI_OptionWin", "mLanguageBtn");
    Click("UI_LanguageItem", "m_ItemBtn", 2);
    ExpectNewCity();
    EXPECT_EQ(Global::CurrLanguage, Global::ChineseSimplified);
    EXPECT_FALSE(HasText("Campaign"));
    OpenSettings();
    EXPECT_TRUE(HasText("设置"));
}

// ---- Login
using LoginTest = PlayedWorld;

TEST_F(LoginTest, LoginAndCityPlayTheirOwnMusic) {
    Start();
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    EXPECT_EQ(t.Music(), "login");
    EnterCity();
    t.Run(1);
    EXPECT_EQ(t.Music(), "city");
}

TEST_F(LoginTest, RefusedLoginShowsTheReasonAndCanBeRetried) {
    // Keeps the working login function in accept, so that the test can put it back later.
    servers.Run("accept = login.LOGIN function login.LOGIN() return refuse(2) end");
    Start();
    Wait("UI_LoginPanel", "m_FailedLoginBtn");
    t.Until([this] { return HasText("There is no such account"); }, 1);
    Click("UI_LoginPanel", "m_FailedLoginBtn");
    // The server still refuses this retry, so the button has to become clickable a second time
    // before the login is accepted again.
    Wait("UI_LoginPanel", "m_FailedLoginBtn");
    servers.Run("login.LOGIN = accept");
    Click("UI_LoginPanel", "m_FailedLoginBtn");
    EnterCity();
}
