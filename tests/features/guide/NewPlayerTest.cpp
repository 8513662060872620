/*
 * Plays the whole guide for new players, then the explanations that follow it, and finally guides
 * that are broken off by a lost connection or a return to the login screen. NewPlayer logs in
 * directly, whereas RestartTest goes through the login window, so that it can leave the game and
 * come back within one test. Both hand their player t to GuideFollower, which does the clicking.
 * The step numbers are ids and do not rise along the way: the complete guide passes 5 and 7 before
 * it comes to 3 and 12.
 */
#include "features/guide/NewPlayer.h"

#include "battle/BattleController.h"
#include "features/guide/Tutorial.h"
#include "features/story/StoryManager.h"
#include "sdk/PhoneSimulator.h"
#include "start/PlayedWorld.h"

using testing::HasSubstr;

// ---- The complete guide, on different screens
struct CompleteGuideTest : NewPlayer, testing::WithParamInterface<std::pair<int, int>> {};

TEST_P(CompleteGuideTest, GuideLeadsFromTheStoryToTheFirstSummonAndStage) {
    t.Screen(GetParam().first, GetParam().second);
    t.Run(1);
    EXPECT_TRUE(HasText("They say the town of Dawn never sleeps,\nbecause its heroes keep watch over it."));
    EXPECT_FALSE(IsGuided()) << "the guide should begin after the story";
    WaitForGuide();
    EXPECT_TRUE(HasText("Welcome to Dawn! I am Hoot,\nand I see everything here."));

    FollowTo(5);
    EXPECT_EQ(Clock::scale, 0) << "the fight should pause while the player is reading";
    FollowTo(7);
    EXPECT_EQ(Player().m_LevelNodeData.mLastLevelId, 10102) << "the first fight should be won";
    FollowTo(3);
    // FollowTo has already confirmed the suggested name on its way here, so the message must carry
    // the name that the player has now.
    EXPECT_EQ(Sent(GAME_MSG_ID::CHANGE_NAME), R"({"name":")" + Player().m_name + "\"}");
    EXPECT_NE(Player().m_name, "Newcomer");
    FollowTo(12);
    EXPECT_EQ(Player().m_Roles.size(), 3U) << "the first summon should have brought a hero";
    FollowUntil([] { return !IsGuided(); });
    t.Run(1);
    EXPECT_EQ(Player().m_LevelNodeData.mLastLevelId, 10103);
    EXPECT_EQ(Player().m_guideId, -1);
    EXPECT_EQ(Clock::scale, 1);

    Press("UI_BattleMainWin", "mCloseBtn");
    t.Run(1);
    EXPECT_TRUE(HasText("This is your bag.\nSome things in it can be used."))
        << "features should be explained when they are opened";
}

// At the same height, these widths give a 16:9 screen, a wider one and a 4:3 one.
INSTANTIATE_TEST_SUITE_P(Screens, CompleteGuideTest,
                         testing::Values(std::pair(1920, 1080), std::pair(2340, 1080), std::pair(1440, 1080)));

// ---- After the guide
using NewPlayerTest = NewPlayer;

TEST_F(NewPlayerTest, BagAndFirstHeroAreExplainedOnce) {
    WaitForGuide();
    FollowUntil([] { return !IsGuided(); });
    t.Run(1);
    Press("UI_BattleMainWin", "mCloseBtn");
    t.Run(1);
    auto follow = [this] {  // clicks the highlighted button
        const Vec3 at = t.Find<Node>("Tutorial", "m_mask")->LocalPos();
        // The position of the mask counts from the middle of a 1920 by 1080 screen. A mask at
        // (100, -40) is pressed at (1060, 500).
        t.Press({960 + at.x, 540 + at.y});
        t.Release();
        t.Run(1);
    };
    // Reconnects while an explanation is under way. It has to go on afterwards, as the click on
    // the finger below shows.
    GameManager::Manager()->TriggerReconnect();
    const std::string things = "Scrolls and potions\nare kept here. Have a look!";
    const std::string grow = "Gold and books make\nheroes stronger.\nRaise this one!";
    EXPECT_FALSE(HasText(things));
    t.Click(t.Find<Node>("GuidSystem", "mFinger"));
    t.Run(1);
    EXPECT_TRUE(HasText(things));
    EXPECT_TRUE(CheckScreenSizes(t, "ExplainedBag").empty());
    follow();
    EXPECT_TRUE(HasText("Summons one hero.")) << "the tab of usable items should be open";
    EXPECT_FALSE(HasText(things));
    // The next explanation is due now but belongs to the hero window, so it must not appear over
    // the city.
    Close(UIFormConst::Bag);
    t.Run(1);
    EXPECT_FALSE(HasText(grow)) << "the explanation should wait for its window";

    t.Click(Main("m_Hero"));
    t.Run(1);
    Press("UI_HeroHeadGridItem", "m_SelectedBtn");
    t.Run(1);
    EXPECT_TRUE(HasText(grow));
    EXPECT_TRUE(CheckScreenSizes(t, "ExplainedHero").empty());
    follow();
    EXPECT_NE(Sent(GAME_MSG_ID::HEROLEVELUP), "");
    EXPECT_FALSE(HasText(grow));
    EXPECT_FALSE(Tutorial::Active);
}

// ---- Interrupted
TEST_F(NewPlayerTest, GuideContinuesAfterALostConnection) {
    WaitForGuide();
    FollowTo(18);
    // Cuts the connection in the middle of the guide, which has to find its way to the next step
    // by itself. Two heroes from the start and one summoned make the three at the end, so no
    // summon may count twice.
    Run("cut()");
    FollowTo(9);
    Run("cut()");
    FollowTo(12);
    EXPECT_EQ(Player().m_Roles.size(), 3U);
}

namespace {
struct RestartTest : PlayedWorld, GuideFollower {
    // PlayedWorld is the first base, so t exists when GuideFollower takes it. The account and the
    // guides are set up before Start, so that the first login already finds them.
    explicit RestartTest(const std::string& account = "newcomer") : GuideFollower(t) {
        InstallPhoneSimulator(account);
        servers.Run("guides = 1");
        Start();
    }

    // Begins at the login screen with its notice still open, as it is after Start and after
    // GotoUpdate. With asNewPlayer it also confirms the question behind m_NewBtn.
    void LogIn(bool asNewPlayer = false) {
        Wait("UI_LoginPanel", "m_PlacardCloseBtn");
        Click("UI_LoginPanel", "m_PlacardCloseBtn");
        if (asNewPlayer) {
            Click("UI_LoginPanel", "m_NewBtn");
            Click("SysDialog", "m_OkBtn");
            t.Run(1);
        }
        Click("UI_LoginPanel", "m_EnterGameBtn");
    }
};

struct AccountTest : RestartTest {
    AccountTest() : RestartTest("iris") {}
};
}  // namespace

TEST_F(RestartTest, InterruptedGuideResumesAtItsCheckpoint) {
    LogIn();
    t.Until(StoryManager::IsActiveOrPending, 30);
    WaitForGuide();
    // Pairs of the step at which the game is left and the step shown after the next login. Leaving
    // at 4 leads back to 2, while leaving at 5 goes on at 19. Step 5 lies in a paused fight, which
    // is why the clock is checked.
    for (auto [step, afterwards] : {std::pair(4, 2), std::pair(5, 19), std::pair(9, 8)}) {
        FollowTo(step);
        GameManager::GotoUpdate(false);
        t.Step(2);
        EXPECT_EQ(Clock::scale, 1) << "the game should not stay paused after leaving a fight";
        EXPECT_FALSE(IsGuided());
        LogIn();
        t.Until(IsGuided, 30);
        t.Run(1);
        EXPECT_FALSE(StoryManager::Active) << "the story should not be told again";
        EXPECT_EQ(UI_GuidPanel::mInstance->ShownStep(), afterwards);
    }
    FollowUntil([] { return !IsGuided(); });
    t.Run(1);
    EXPECT_EQ(GameManager::PlayerData()->m_guideId, -1);
}

TEST_F(RestartTest, NewPlayerButtonStartsTheStoryAgain) {
    LogIn();
    t.Until(StoryManager::IsActiveOrPending, 30);
    WaitForGuide();
    FollowTo(4);
    GameManager::GotoUpdate(false);
    // The notice is only awaited here, since LogIn closes it further down.
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    const std::string account = SDK::current()->m_account;
    Click("UI_LoginPanel", "m_NewBtn");
    Click("SysDialog", "m_CancelBtn");
    EXPECT_EQ(SDK::current()->m_account, account) << "the account should not change without a confirmation";
    LogIn(true);
    t.Until([] { return static_cast<bool>(StoryManager::Active); }, 30);
}

TEST_F(AccountTest, NewPlayerButtonStartsNewWorldAndAccountButtonSwitchesBack) {
    LogIn(true);
    t.Until(StoryManager::IsActiveOrPending, 30);
    WaitForGuide();
    FollowTo(4);
    GameManager::GotoUpdate(false);
    // Without the new-player button this login must return to the new player and the guide. Only
    // after ExitLogin does the same login lead back to Iris.
    LogIn();
    t.Until(IsGuided, 30);
    SDK::current()->ExitLogin();
    t.Run(1);
    LogIn();
    t.Until([] { return GameManager::PlayerData()->m_name == "Iris"; }, 30);
}
