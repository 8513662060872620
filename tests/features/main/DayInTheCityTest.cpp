/*
 * Checks what a player meets in the main city: timed gifts, level-ups, the player's own window,
 * reconnects, fights and help texts. Tests change the state through Lua on the servers, directly
 * in the player's data or by raising the game's events, let frames pass, and then look at active
 * windows, red points and visible texts. The sample player starts at level 40 as Iris, with the id
 * 1001. Time matters in many tests, because windows and answers need some frames to arrive.
 */
#include "features/main/LevelUp.h"
#include "features/main/MainScene.h"
#include "platform/prefs/Prefs.h"
#include "support/CityTest.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/input/UWPInput.h"
#include "ui/refresh/RefreshMain.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct DayInTheCityTest : CityTest {};
}  // namespace

TEST_F(DayInTheCityTest, TimeGiftCanBeCollectedOnceItsCountdownEnds) {
    t.Click(t.Find<Button>("UI_ItemCell", "m_SelectedBtn"));
    t.Run(0.6);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::DetailsTips)) << "a click should show the item until the gift is ready";
    Close(UIFormConst::DetailsTips);
    // The gift's countdown ends within these 25 seconds, which lights the red point.
    t.Run(25);
    EXPECT_TRUE(Main<Image>("mMainRedPoint")->node().Active());
    // The original handler is kept in the global give, because the next script needs it again. A
    // refused request must leave the gift collectable.
    Run("give = game.GETTIMEGIFT function game.GETTIMEGIFT() return refuse(5419) end");
    t.Click(t.Find<Button>("UI_ItemCell", "m_SelectedBtn"));
    t.Run(1);
    EXPECT_TRUE(HasText(Global::GetString(5419)));
    // The counter sees each request that arrives, and the wait of half a second keeps the first
    // one open while the second press follows.
    Run(R"(requests = 0
        function game.GETTIMEGIFT(msg)
            requests = requests + 1
            wait(0.5)
            return give(msg)
        end)");
    for (int press = 0; press < 2; ++press) t.Click(t.Find<Button>("UI_ItemCell", "m_SelectedBtn"));
    t.Run(1.5);
    // A failed assert in Lua arrives here as an exception, which is how the test reads a counter
    // that lives on the servers.
    EXPECT_NO_THROW(servers->Run("assert(requests == 1)")) << "the second press should be ignored";
    EXPECT_EQ(Sent(GAME_MSG_ID::GETTIMEGIFT), R"({"timeGiftId":1})");
    EXPECT_THAT(t.Texts(GlobalUI::Active->m_gettipsRoot), Contains(Global::GetString(8100005)));
    EXPECT_FALSE(Main<Image>("mMainRedPoint")->node().Active()) << "the next gift should not be ready yet";
}

TEST_F(DayInTheCityTest, CountdownsContinueWhileTheDeviceSleeps) {
    EXPECT_FALSE(Main<Image>("mMainRedPoint")->node().Active());
    // The clock jumps by 28800 seconds while no frame runs. A countdown that added up frame times
    // would notice just the two seconds that follow.
    Clock::Advance(8 * 3600);
    t.Run(2);
    EXPECT_TRUE(Main<Image>("mMainRedPoint")->node().Active()) << "the gift should be ready";
}

TEST_F(DayInTheCityTest, FriendRequestShowsARedPointBeforeTheWindowIsOpened) {
    // Boss and chat points can light the same red point, so they are cleared and the waiting
    // friend request remains as the cause.
    Player().m_FriendListInfo.m_bosspoint = 0;
    for (const auto& friendData : Player().m_FriendListInfo.m_FriendListData) friendData->m_chatpoint = 0;
    RefreshMainWindow(RefreshMain::FriendRedPoint);
    EXPECT_TRUE(Main<Image>("mFriendRedPoint")->node().Active());
}

TEST_F(DayInTheCityTest, LevelUpShowsTheRatingDialogOnlyOnce) {
    // The player goes from level 40 to 41, which is exactly the level that asks for a rating.
    GameManager::GameData()->m_reviewlv = 41;
    GameManager::GameData()->m_reviewurl = "https://store.example/game";
    Run("level_up()");
    t.Run(1.5);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::LevelUp));
    EXPECT_THAT(t.Texts(), Contains("LV 41"));
    Look("LevelUp");
    UIManager::CloseUIForms(UIFormConst::LevelUp);
    t.Run(1);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::PlayerScorePanel));
    SaveScreenshot("PlayerAppScore");
    t.Click(t.Find<Button>("PlayerAppScore", "mReceiveBtn"));
    t.Step(2);
    EXPECT_THAT(t.Urls(), testing::ElementsAre("https://store.example/game"));
    EXPECT_EQ(Prefs::Int("review"), 1);

    // The flag is raised again, so a value left over from the first level-up cannot be what keeps
    // the dialog away.
    LevelUp::showReview = true;
    Run("level_up()");
    t.Run(1.5);
    Close(UIFormConst::LevelUp);
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::PlayerScorePanel));
}

TEST_F(DayInTheCityTest, SeveralLevelsAtOnceShowOneLevelUpWindow) {
    // The sum of two table rows lifts the player from 40 to 42 in one step. The window has to show
    // 42 as the new level and 40 as the old one.
    Run("gain_exp(tables.TeamExp[41].Exp + tables.TeamExp[42].Exp)");
    t.Run(1);
    EXPECT_THAT(t.Texts(t.Find<Node>("LevelUp")), testing::IsSupersetOf({"LV 42", "40"}));
    Close(UIFormConst::LevelUp);
    t.Run(1);
    // One close must be enough. A window queued for level 41 would be open by now.
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::LevelUp));
}

TEST_F(DayInTheCityTest, LevelUpWindowAnnouncesLevelsReachedWhileItIsOpen) {
    Run("level_up()");
    t.Run(1);
    Run("level_up()");
    t.Run(1);
    // The open window takes in the second level-up: it moves on to 42 but still counts from 40,
    // the level before it opened.
    EXPECT_THAT(t.Texts(t.Find<Node>("LevelUp")), testing::IsSupersetOf({"LV 42", "40"}));
    Close(UIFormConst::LevelUp);
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::LevelUp));
}

TEST_F(DayInTheCityTest, CampaignLevelUpIsLeftToTheCampaignWindow) {
    // With the argument 21 the level-up is stored in mLevelUpCache, from where it can be shown
    // later, and no window opens over the campaign.
    Run("level_up(21)");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::LevelUp));
    EXPECT_TRUE(Player().mLevelUpCache.valid);
    EXPECT_EQ(Player().mLevelUpCache.level, 41);
}

TEST_F(DayInTheCityTest, PlayerCanChangeNameAndAvatar) {
    Player().m_HistroyRoleTabIds = {1001, 2001, 3001, 4001, 1002, 1011, 2001};
    // A new hero lights the red point for avatars, and opening the list of heads has to clear it.
    Player().mNewHeroTempData = {2001};
    t.Click(Main("m_PlayerInfo"));
    t.Run(1);
    EXPECT_THAT(t.Texts(), testing::IsSupersetOf({"Iris", "ID:1001", "40"}));
    Look("PlayerInfo");

    t.Click(t.Find<Button>("UI_PlayerInfoPanel", "m_ChangeBtn"));
    SaveScreenshot("PlayerName");
    t.Click(t.Find<Button>("UI_PlayerInfoPanel", "m_ChangeNameBtn"));
    // Sent gives an empty string if no such request was made.
    EXPECT_EQ(Sent(GAME_MSG_ID::CHANGENAMEAGAIN), "") << "nothing should be sent without a name";
    t.Type(t.Find("UI_PlayerInfoPanel", "m_PlayerNameInput"), "Rose");
    t.Click(t.Find<Button>("UI_PlayerInfoPanel", "m_ChangeNameBtn"));
    t.Run(0.5);
    EXPECT_THAT(t.Texts(), Contains("Rose"));

    t.Click(t.Find<Button>("UI_PlayerInfoPanel", "m_ChangeHeadBtn"));
    t.Step(2);
    SaveScreenshot("PlayerHeads");
    EXPECT_FALSE(Main<Image>("mHeadRedPoint")->node().Active());
    // Index 1 is the second head in the list, that of hero 2001.
    t.Click(t.Find("UI_HeroTeamHeadItem", "m_HeroHead", 1));
    t.Run(0.5);
    EXPECT_EQ(Player().m_headTabId, 2001);
    EXPECT_TRUE(t.Find<Node>("UI_PlayerInfoPanel", "m_PlayerInfo")->Active());
    Close(UIFormConst::PlayerInfoPanel);
    // The player begins with 5000 diamonds, so 4980 means that 20 were paid for the name.
    EXPECT_THAT(t.Texts(), Contains("4980")) << "changing the name should cost diamonds";
}

TEST_F(DayInTheCityTest, LatePushUpdatesNameAndAvatar) {
    // The player's new data now comes later than the answer to the request, so a window that
    // redraws just on the answer would keep the old name and picture.
    DelayUpdates();
    Open(UIFormConst::PlayerInfoPanel);
    const Ref<Image> avatar = t.Find<Image>("UI_PlayerInfoPanel", "m_PlayerIcon");
    const auto oldPicture = avatar->sprite;
    t.Click(t.Find<Button>("UI_PlayerInfoPanel", "m_ChangeBtn"));
    t.Type(t.Find("UI_PlayerInfoPanel", "m_PlayerNameInput"), "Rose");
    Press("UI_PlayerInfoPanel", "m_ChangeNameBtn");
    EXPECT_EQ(t.Find<Text>("UI_PlayerInfoPanel", "m_PlayerName")->text, "Rose");
    Press("UI_PlayerInfoPanel", "m_ChangeHeadBtn");
    Press("UI_HeroTeamHeadItem", "m_HeroHead", 1);
    EXPECT_NE(avatar->sprite, oldPicture);
}

TEST_F(DayInTheCityTest, NameCanBeEnteredInTheDevicesInputDialog) {
    // The stub makes the game ask for the device's own dialog instead of taking typed characters.
    MethodStub usesDialog("Global", "NeedSpecInput", [](std::span<Value>) -> Value { return true; });
    // The subscriber plays the part of the user and closes the dialog with a name as soon as it
    // opens.
    UWPInput::OnOpen.Subscribe(UIManager::GetInstance(), [](const std::string&) { UWPInput::CloseInput("Rose"); });
    Open(UIFormConst::PlayerInfoPanel);
    Press("UI_PlayerInfoPanel", "m_ChangeBtn");
    t.Press(t.Find("UI_PlayerInfoPanel", "m_PlayerNameInput"));
    t.Release();
    Press("UI_PlayerInfoPanel", "m_ChangeNameBtn");
    t.Run(0.5);
    EXPECT_EQ(Sent(GAME_MSG_ID::CHANGENAMEAGAIN), R"({"name":"Rose"})");
}

TEST_F(DayInTheCityTest, NameIsRefreshedAfterAReconnect) {
    Open(UIFormConst::PlayerInfoPanel);
    // The name changes in the data alone, without a message, so the window can learn of it just
    // through the reconnect.
    Player().m_name = "Rose";
    GameManager::Manager()->TriggerReconnect();
    EXPECT_TRUE(HasText("Rose"));
}

TEST_F(DayInTheCityTest, CityIsHiddenDuringAFightAndRestoredAfterwards) {
    Ref<Node> root = MainScene::Active->mainRoot;
    LoadScene::onBattleBefore.Raise();
    t.Step(2);
    EXPECT_FALSE(root->Active());
    // A level-up during the fight has to wait, and its window must appear once the fight is over.
    Run("level_up()");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::LevelUp));
    LoadScene::onBattleAfter.Raise();
    t.Run(1);
    EXPECT_TRUE(root->Active());
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::LevelUp));
    Close(UIFormConst::LevelUp);
    t.Run(0.5);
    // A click that opens a window shows that the restored city reacts to input again, not merely
    // that it is visible.
    t.Click(Main("m_PlayerInfo"));
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::PlayerInfoPanel));
}

TEST_F(DayInTheCityTest, CountdownsAreRefreshedWhenAFightEnds) {
    // Two plain objects are enough here: one stands for a running fight, the other owns the
    // callback.
    auto fight = MakeOwned<Object>();
    auto window = MakeOwned<Object>();
    std::int64_t shown = 0;  // the seconds that the window shows
    constexpr int kTimer = 5;
    Player().m_TimerManager.SetTimer(kTimer, 100, {&*window, [&](std::int64_t seconds, std::int64_t) { shown = seconds; }});
    TimerManager::battle = fight;
    // During a fight the new time is stored but not passed on, so the window still shows 100.
    Player().m_TimerManager.SetTimer(kTimer, 60);
    EXPECT_EQ(shown, 100);
    // Releasing the object empties the reference in TimerManager::battle. The event that follows
    // then brings the callback the stored 60.
    fight = nullptr;
    LoadScene::onBattleAfter.Raise();
    EXPECT_EQ(shown, 60);
}

TEST_F(DayInTheCityTest, GuideContinuesAfterAReconnect) {
    CallRecorder triggers("Tutorial", "Trigger");
    // Step 10 is resumed as it is, while a player who left at step 11 continues with 12.
    for (int step : {10, 11}) {
        Player().m_guideId = step;
        GameManager::Manager()->TriggerReconnect();
    }
    EXPECT_THAT(triggers.First<int>(), testing::ElementsAre(10, 12));
}

TEST_F(DayInTheCityTest, HelpWindowShowsTheGivenTitleAndText) {
    struct Case {
        Args args;
        const char *title, *text;
    };

    // A single number is the id of the text, and a missing id is shown as the number itself. After
    // 1 comes the text, and after 2 come the id of a title and the text. A written backslash and n
    // must become a line break.
    const Case cases[] = {{{5073}, "Rules", "OK"},
                          {{1, std::string("a\\nb")}, "Rules", "a\nb"},
                          {{2, 5319, std::string("log")}, "Guild", "log"},
                          {{77777}, "Rules", "77777"}};
    for (const Case& c : cases) {
        UIManager::ShowUIForms(UIFormConst::HelpPanel, c.args);
        t.Run(0.5);
        EXPECT_EQ(t.Find<Text>("HelpTips", "m_titleDesc")->text, c.title);
        EXPECT_EQ(t.Find<Text>("HelpTips", "m_TextDes")->text, c.text);
        t.Click(t.Find<Button>("HelpTips", "m_CloseBtn"));
        t.Step(2);
    }
}

// The table rows are changed in place before the windows open. Each text ends with its own id, as
// in two5019, so a check cannot be satisfied by another entry.
TEST_F(DayInTheCityTest, EscapedLineBreaksInTextTablesAreShown) {
    // These texts are shown in different ways: by Show, SetCaptions, a template, and Format.
    for (int id : {5428, 5019, 5020, 1225012})
        const_cast<LanguageData&>(*TableWrapper<LanguageData>::Instance->GetData(id)).txt = "one\\ntwo" + std::to_string(id);
    Open(UIFormConst::MailPanel);
    EXPECT_THAT(t.Texts(), testing::IsSupersetOf({"one\ntwo5019", "one\ntwo5020"}));
    Open(UIFormConst::PlayerScorePanel);
    EXPECT_THAT(t.Texts(), Contains("one\ntwo5428"));
    Open(UIFormConst::Battle);
    Press("UI_BattleMainWin", "mSpeedUpBtn");
    EXPECT_THAT(t.Texts(), Contains("one\ntwo1225012"));
}
