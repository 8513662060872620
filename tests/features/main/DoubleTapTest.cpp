/*
 * Checks that quick repeated taps act once where a second action would do harm, such as on a
 * window that has just opened or closed under the finger. Tap sends presses and releases to one
 * point in consecutive frames, then lets a second pass so that windows and answers can settle. The
 * tests compare the stack of open windows, visible texts, or the number of requests that reached
 * the servers.
 */
#include "core/PlayerPrefsKeys.h"
#include "core/SysDialog.h"
#include "data/Formations.h"
#include "platform/base/Format.h"
#include "platform/ui/FindElement.h"
#include "support/CityTest.h"
#include "ui/boxes/MsgBox.h"

using testing::ElementsAre;

namespace {
struct DoubleTapTest : CityTest {
    // Taps in consecutive frames. The servers can respond between the taps.
    void Tap(int times, Vec2 point) {
        for (int i = 0; i < times; ++i) {
            t.Press(point);
            t.Release();
            t.Step();
        }
        // This wait comes after the last tap, so the taps themselves are not spread out by it.
        t.Run(1);
    }

    // The position is looked up once, before the first tap. Later taps hit the same place even if
    // the button has moved or its window has closed.
    void Tap(int times, std::string_view className, std::string_view field) {
        Tap(times, *ScreenCenterOf(t.Find<Component>(className, field)->node()));
    }

    // Returns the ids of the open windows, from back to front.
    static std::vector<int> Shown() { return UIManager::GetInstance()->Shown(); }
};
}  // namespace

TEST_F(DoubleTapTest, OpensOrClosesOneWindow) {
    // The city lies behind the other windows, so it is the first entry.
    const int city = Shown().front();
    Tap(2, "UI_Main", "m_Arena");
    EXPECT_THAT(Shown(), ElementsAre(city, static_cast<int>(UIFormConst::ArenaChoosePanel)));
    Close(UIFormConst::ArenaChoosePanel);
    Open(UIFormConst::PlayerInfoPanel);
    Tap(2, "UI_PlayerInfoPanel", "m_CloseBtn");
    EXPECT_THAT(Shown(), ElementsAre(city)) << "the second tap should not reach the island below the window";
    Open(UIFormConst::ChatPanel);
    Open(UIFormConst::DetailsTips, 0, 20201);
    Tap(2, Vec2(1600, 50));  // outside of both windows
    // The first tap closes the details in front, and the second must not go on to close the chat.
    EXPECT_THAT(Shown(), ElementsAre(city, static_cast<int>(UIFormConst::ChatPanel)));
}

TEST_F(DoubleTapTest, ChoosesAHeroAndACamp) {
    Open(UIFormConst::HeroDecomposePanel);
    Tap(2, "UI_RoleHeadItem", "m_SelectedBtn");
    // One hero stays chosen. If the second tap counted too, it would take the hero out again and
    // the text would begin with 0.
    EXPECT_TRUE(HasText(Format("1/{0}", Player().m_Roles.size())));
    Tap(2, "UI_HeroTogBtn", "m_TogBtn");
    EXPECT_TRUE(t.Find<Node>("UI_HeroTogBtn", "m_SelectedSign")->Active());
}

TEST_F(DoubleTapTest, ChoosesAPet) {
    // Six zeros describe a formation without heroes.
    Open(UIFormConst::Formation, 0, FormationType::Tower, std::vector<std::int64_t>(6));
    Press("UI_BattleFormationWin", "m_ChosePetBtn");
    Tap(2, "UI_PetItem", "m_BattleBtn");
    // An id of 0 means no pet, which is what a second tap would leave if it undid the choice.
    EXPECT_NE(Player().m_CurrentPetTabId, 0);
}

TEST_F(DoubleTapTest, ClosesOnlyOneDialog) {
    // Confirming the first question opens the next at once, right where the second tap lands.
    Ask("Sell it?", {t.Find<Component>("UI_Main"), [] { Ask("Sell all?", {}); }});
    t.Run(0.6);
    Tap(2, "MsgBox", "m_OkBtn");
    EXPECT_TRUE(HasText("Sell all?"));
    SysDialog::ShowText("The shop has closed.", {});
    // The newer message covers the older one. A double tap may close the newer one, after which
    // the older must still be readable.
    SysDialog::ShowText("The line was cut.", {});
    Tap(2, "SysDialog", "m_OneOkBtn");
    EXPECT_TRUE(HasText("The shop has closed."));
    t.Press(t.Find<Component>("SysDialog", "m_OneOkBtn"));
    SysDialog::ShowText("The line was cut.", {});
    t.Release();
    EXPECT_TRUE(HasText("The line was cut.")) << "a release should not close a message that appeared after the press";
}

TEST_F(DoubleTapTest, CollectsAllMailWithoutAnError) {
    Open(UIFormConst::MailPanel);
    Tap(2, "UI_MailPanel", "m_OneKeyReceivedBtn");
    EXPECT_FALSE(HasText("There is nothing to collect yet"));
}

// A double tap sends most requests once. Only buttons that are meant for quick taps react to each of them.
TEST_F(DoubleTapTest, SendsMostRequestsOnlyOnce) {
    // Gold and items are plentiful, so a low count of requests is not caused by a lack of means.
    Run("add_item(18, 9) set_player('gold', 9000000) add_item(37, 9000)");
    // This calls the servers' handlers directly to choose the dungeon hero, without going through
    // the game's window.
    Run("game.DUNGEONHEROLIST { heroIdList = { 9008 } } game.DUNGEONCHOOSE { heroIndex = 1 }");
    Prefs::SetInt(PlayerPrefsKeys::MarKetShopSkip, 1);  // buys without a confirmation

    struct Case {
        UIFormConst window;
        const char* className;
        const char* button;
        const char* request;
        int requests;  // expected number for three taps
        Args arguments;  // of the window
    };

    // The order of the mail rows matters. The first collects the letter's gifts, and just then
    // does the same button delete the letter in the second row. The last two rows expect 3, as
    // their buttons are meant for quick taps.
    const Case cases[] = {
        {UIFormConst::MailPanel, "UI_MailPanel", "m_ReceivedBtn", "MAILRECEIVE", 1, {}},
        {UIFormConst::MailPanel, "UI_MailPanel", "m_ReceivedBtn", "MAILDEL", 1, {}},
        {UIFormConst::MarketplacePanel, "UI_MarketplacePanel", "m_RefreshBtn", "SHOPREFRESH", 1, {}},
        {UIFormConst::Role,
         "UI_RolePanel",
         "mHeroLockBtn",
         "HEROLOCK",
         1,
         {CampTypeEnum::None, Player().m_Roles.front(), Player().m_Roles}},
        {UIFormConst::IslandBuildLevelUp, "UI_IslandLevelUpPanel", "mRedBtn", "FIELDBUILDUPLEVEL", 1, {1001, 0}},
        {UIFormConst::IslandMain, "UI_IslandMainPanel", "mOneKeyBtn", "FIELDRECEIVEALL", 1, {}},
        {UIFormConst::DungeonPanel, "UI_DungeonPanel", "m_SkipbattleBtn", "DUNGEONSKIP", 1, {}},
        {UIFormConst::Formation,
         "UI_BattleFormationWin",
         "m_SkipBtn",
         "CHALLENGESKIP",
         1,
         {0, FormationType::Challenge, std::vector<std::int64_t>(6), 101}},
        {UIFormConst::GuildSkill, "UI_GuildSkillPanel", "mLevelUpBtn", "GUILDSKILLUP", 3, {}},
        {UIFormConst::DrunkeryPanel, "UI_DrunkeryPanel", "m_AddTaskBtn2", "PUBADD", 3, {}},
    };

    for (const auto& c : cases) {
        // The counter starts at 0 again for each row, and the hook adds one whenever the servers
        // have handled the named request.
        Run(Format("requests = 0 after('{0}', function() requests = requests + 1 end)", c.request));
        OpenWith(c.window, c.arguments);
        Tap(3, c.className, c.button);
        // The count is also the second argument of assert, so the error carries the real number.
        EXPECT_NO_THROW(servers->Run(Format("assert(requests == {0}, requests)", c.requests))) << c.request;
        Close(c.window);
    }
}
