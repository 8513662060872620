/*
 * Drives the campaign window against the scripted server: idle rewards, stage selection, ranking,
 * speed-up, world map and the small preview battle behind the window. Each test starts with stage
 * 10102 as the current one and the window open. The tests then press buttons, replace server
 * functions or push messages in Lua, and compare the texts, the player's stage data and the state
 * of the preview. WinStages() raises the events around a fight by hand, so the window goes through
 * leaving and returning without a real fight. Stage ids such as 10102 belong to the server and the
 * tables, while LastStageId and HookStageId hold small numbers such as 2.
 */
#include "battle/Actor.h"
#include "battle/BattleController.h"
#include "battle/preview/MiniBattleController.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "features/pve/campaign/CoinEffect.h"
#include "platform/base/Format.h"
#include "platform/render/Camera.h"
#include "platform/render/HoldFrame.h"
#include "platform/scene/Scenes.h"
#include "support/CityTest.h"
#include "ui/cells/UI_ItemCell.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

namespace {
struct CampaignWindowTest : CityTest {
    CampaignWindowTest() {
        // The old go_on is kept in a global, so that a test about advancing can put it back.
        Run(R"(gm.addinstance(10102)
               original_go_on = go_on
               go_on = function() end  -- the player stays at the stage after a victory)");
        t.Click(Main<Button>("m_Battle"));
        t.Run(1);
    }

    using CityTest::TextOf;
    // An overload declared here hides the inherited ones with the same name, hence the
    // using-declaration above.
    std::string TextOf(std::string_view field) { return TextOf("UI_BattleMainWin", field); }
    static S_LevelNode& Stages() { return Player().m_LevelNodeData; }
    static MiniBattleController& Battle() { return *MiniBattleController::Active; }
    // The preview has its own camera. Its controller can outlive its visibility, so the camera has
    // to be checked as well.
    static bool IsBattleVisible() { return MiniBattleController::Active && Battle().node().Get<Camera>()->Enabled(); }

    static bool IsCityCovered() {  // by the backdrop
        return MiniBattleController::Active && Battle().node().Search("Backdrop")->ActiveInScene();
    }

    void WinStages(int first, int last) {  // on the server, without showing the fights
        // Both ends are included: 10102 to 10105 wins four stages. Format() fills in {0} and {1}
        // and leaves the other braces to Lua.
        Run(Format(R"(for stage = {0}, {1} do
                          game.INSTANCEFIGHT { formation = { 9001, 9002, 9003, 9004, 9005 }, instanceId = stage }
                      end)",
                   first, last));
        LoadScene::onBattleBefore.Raise();
        t.Run(1);
        // Checked between the two events, which is when a real fight would be on the screen.
        for (const Camera* camera : Camera::All())
            EXPECT_NE(camera->node().name, "Eye") << "the camera of the window's background would cover the fight";
        LoadScene::onBattleAfter.Raise();
        t.Run(1);
    }
};
}  // namespace

TEST_F(CampaignWindowTest, WindowAppearsOnceItsPreviewBattleIsLoaded) {
    Close(UIFormConst::Battle);
    t.Run(1);
    UIManager::ShowUIForms(UIFormConst::Battle);
    // No further frame may run after this, as the preview has to be visible as soon as the frame
    // is no longer held.
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::Battle) && !HoldFrame::Active(); }));
    EXPECT_TRUE(IsBattleVisible());
}

// ---- Income
TEST_F(CampaignWindowTest, IdleRewardsGrowAndCanBeCollected) {
    EXPECT_EQ(TextOf("mAwardGoldInfo"), "4200");
    t.Run(6);
    // One step of five seconds has passed and brought 24 gold, which is 20% more than the 20
    // listed in the stage details.
    EXPECT_EQ(TextOf("mAwardGoldInfo"), "4224");
    const std::int64_t before = Player().m_gold;
    Press("UI_BattleMainWin", "mReceivedBtn");
    // 4248 is 4200 plus two steps of 24.
    EXPECT_THAT(Player().m_gold - before, testing::AnyOf(4224, 4248)) << "the server may be one step of five seconds ahead";
    EXPECT_EQ(TextOf("mAwardGoldInfo"), "0");
    auto coins = [] {
        auto all = Scenes::All<UI_HookAwardItem>();
        // Only coins in the Show state count, so coin objects that exist but are not flying do not
        // matter.
        return std::ranges::count_if(all, [](const auto& coin) { return coin->State() == UI_HookAwardItem::CoinState::Show; });
    };
    EXPECT_GT(coins(), 0);
    t.Run(2);
    EXPECT_EQ(coins(), 0);
    // 2000000 and the collected 4224 make 2004224, shortened to 2004K; one step more gives the
    // same text.
    EXPECT_EQ(TextOf("mOwnerGold"), "2004K") << "should be updated when the last coin arrives";

    EXPECT_THAT(t.Texts(), Contains("Collect all"));  // the received items are shown, too
    SaveScreenshot("CampaignSpoils");
    Press("UI_LevelNodeAwardItemsWin", "mReceivedBtn");
    EXPECT_THAT(Stages().mHookAwardItemTabIds, IsEmpty());
}

TEST_F(CampaignWindowTest, RefusedIdleRewardsAreNotShownAsCollected) {
    // Replaces the server's handler, so the client gets a refusal to an ordinary request.
    Run("game.INSTANCEGETEXP = function() return refuse() end");
    Press("UI_BattleMainWin", "mReceivedBtn");
    EXPECT_FALSE(Player().mGetHookAward);
    EXPECT_NE(TextOf("mAwardGoldInfo"), "0");
}

// ---- Stages
TEST_F(CampaignWindowTest, StageDetailsShowItsIdleRewards) {
    Press("UI_BattleMainWin", "mNodeDetailBtn");
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Stage 1-2", "+20/5s", "+11/5s", "+3/5s"}));
    // This button moves the player to the stage, which is pointless here as the player is already
    // idling at 1-2.
    EXPECT_FALSE(t.Find<Button>("UI_LevelNodeDetailWin", "mHookObj")->node().Active());
    EXPECT_FALSE(IsBattleVisible()) << "the small battle would cover the panel";
    Look("CampaignStage");
    Press("UI_LevelNodeDetailWin", "mCloseBtn");
    EXPECT_TRUE(IsBattleVisible());
}

TEST_F(CampaignWindowTest, LockedStageExplainsHowToUnlockIt) {
    // The items count from 0, so index 3 is stage 10104. The stage before it, 10103, is not won
    // yet either.
    Press("UI_BattleLevelNodeItem", "mLevelBtn", 3);
    EXPECT_THAT(t.Find<Text>("TitleContentTip", "mContent")->text,
                testing::HasSubstr("<color=#FF0000>Win the one before it first</color>"));
}

TEST_F(CampaignWindowTest, ClickingTheIdleStageOnlyHighlightsIt) {
    const Ref<Node> light(t.Find<Image>("UI_BattleLevelNodeItem", "mLight", 1)->node());
    t.Click(t.Find<Button>("UI_BattleLevelNodeItem", "mLevelBtn", 1));
    // The highlight is short: after 0.1 seconds the light is enlarged, and a second later it is
    // back at its normal size. A longer wait here would miss it.
    t.Run(0.1);
    EXPECT_GT(light->LocalScale().x, 1.05F);
    t.Run(1);
    EXPECT_EQ(light->LocalScale().x, 1);
    EXPECT_FALSE(t.Find<Node>("UI_LevelNodeDetailWin", "mWinObj")->Active());
}

TEST_F(CampaignWindowTest, PlayerCanMoveToTheNextStageAfterAVictory) {
    Look("Campaign");
    // Index 1 is stage 10102, the next one to win.
    for (int stage = 0; stage < 4; ++stage)
        EXPECT_EQ(t.Find<Image>("UI_BattleLevelNodeItem", "mLastNodeLight", stage)->Enabled(), stage == 1)
            << "only the next stage should be highlighted";
    WinStages(10102, 10102);
    EXPECT_FALSE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active()) << "this stage is already won";
    // The reference becomes empty when the actor is destroyed, which shows whether the preview
    // battle went on or was restarted.
    Ref<Actor> hero = Battle().GetActorByPosId("0");

    // The handler is kept in a global, because the same move is tried again below with a server
    // that accepts it.
    Run(R"(original = game.INSTANCEONHOOK
           game.INSTANCEONHOOK = function() return refuse() end)");
    Press("UI_BattleLevelNodeItem", "mLevelBtn", 2);
    SaveScreenshot("CampaignNextStage");
    Press("UI_LevelNodeDetailWin", "mHookObj");
    EXPECT_TRUE(hero && IsBattleVisible()) << "the small battle should go on after a refusal";
    // 2 is still stage 10102, although 10103 was asked for.
    EXPECT_EQ(Stages().HookStageId, 2);

    Run("game.INSTANCEONHOOK = original");
    Press("UI_BattleLevelNodeItem", "mLevelBtn", 2);
    Press("UI_LevelNodeDetailWin", "mHookObj");
    EXPECT_EQ(Sent(GAME_MSG_ID::INSTANCEONHOOK), R"({"instanceId":10103})");
    EXPECT_EQ(TextOf("mLevelNodeName"), Global::GetString(Stages().HookStageData->Name));
    EXPECT_TRUE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active());
    EXPECT_FALSE(hero) << "the small battle should restart with other enemies";
}

TEST_F(CampaignWindowTest, VictoryAdvancesToTheNextStageAllowedByLevel) {
    // Brings back the advance that the fixture switched off. At level 1, winning 10103 makes 10104
    // the next stage, but the player cannot move there before level_up().
    Run(R"(go_on = original_go_on
           player.level = 1
           player.exp = 0
           gm.addinstance(10103))");
    WinStages(10103, 10103);
    EXPECT_EQ(Stages().LastStageId, 4);
    EXPECT_FALSE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active()) << "the next stage needs a higher level";
    Run("level_up()");
    t.Run(1.5);
    Close(UIFormConst::LevelUp);
    // The move happens without another request from the test, once the level is high enough.
    EXPECT_EQ(Stages().HookStageId, 4);
    EXPECT_TRUE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active());
}

TEST_F(CampaignWindowTest, LatePushUpdatesTheStage) {
    WinStages(10102, 10102);
    // The answer reports success but brings no stage data, as if the push that belongs to it were
    // late.
    Run("game.INSTANCEONHOOK = function() return { code = 0 } end");
    Press("UI_BattleLevelNodeItem", "mLevelBtn", 2);
    Press("UI_LevelNodeDetailWin", "mHookObj");
    // The answer alone must not move the player; the pushed onHookMapId does that below.
    EXPECT_EQ(Stages().HookStageId, 2);
    Run(R"(local update = game.INSTANCEINFO()
           update.instance.onHookMapId = 10103
           push('INSTANCEINFO', update))");
    EXPECT_EQ(TextOf("mLevelNodeName"), Global::GetString(Stages().HookStageData->Name));
    EXPECT_TRUE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active()) << "this stage is not won yet";
}

TEST_F(CampaignWindowTest, NewPlayerStartsAtTheFirstStage) {
    // All ids are 0 for a player who has not won anything, and no row of the stage table can be
    // expected for that.
    Run(R"(push('INSTANCEINFO', { code = 0, instance = {
               instanceId = 0, instanceStatus = 0, onHookMapId = 0, goldNum = 0, heroexp = 0, expNum = 0, itemList = {},
               onHookHero = { 9001, 9002, 9003 }, formation = {} } }))");
    // The window is opened again, so that it is built from this empty state instead of just being
    // updated.
    Close(UIFormConst::Battle);
    t.Click(Main<Button>("m_Battle"));
    t.Run(1);
    // An instanceId of 0 has to lead to the first stage.
    EXPECT_EQ(Stages().LastStageData->ID, 10101);
    EXPECT_TRUE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active());
    // The three heroes sent above are filled up with zeros to 16 positions, so index 3 is the
    // first empty one.
    EXPECT_EQ(Player().mHookHeroGuids.size(), 16u);
    EXPECT_EQ(Player().mHookHeroGuids[3], 0);
}

TEST_F(CampaignWindowTest, FightReturnsToTheCampaignWindow) {
    Press("UI_BattleMainWin", "mBattleBtn");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
    SaveScreenshot("CampaignTeam");
    Press("UI_BattleFormationWin", "m_BattleBtn");
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 30));
    EXPECT_EQ(BattleController::Active->OurArmyActorList.size(), 6u);
    // The preview still exists during the real fight but must not be running.
    EXPECT_FALSE(Battle().isStart());
    EXPECT_FALSE(IsCityCovered()) << "the backdrop should not cover the fight";
    // The stage data changes in the middle of the fight, while the window that shows it is not on
    // the screen.
    Run("game.INSTANCEONHOOK { instanceId = 10101 }");  // as the server sends it again after a reconnect
    EXPECT_EQ(Stages().mHookLevelId, 10101);
    ASSERT_TRUE(t.Until([] { return BattleController::Active->m_BattleFinished; }, 300));
    t.Run(4);
    Press("UI_BattleResultPanel", "m_close");
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && IsBattleVisible(); }, 30));
    t.Run(1);
    // The victory at 10102 counts although the idle stage was set back to 10101 during the fight.
    EXPECT_EQ(Stages().LastStageId, 3);
    EXPECT_FALSE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active());
    Look("CampaignAfterFight");
}

TEST_F(CampaignWindowTest, PetOfTheLastVictoryStaysSelected) {
    // The fight runs on the server alone, so the client can learn about the pet only from what the
    // server sends.
    Run("game.INSTANCEFIGHT { formation = { 9008 }, instanceId = 10102, petTabId = 1 }");
    EXPECT_EQ(Player().m_BattlePetTabId, 1);
}

TEST_F(CampaignWindowTest, LevelUpFromIdleRewardsIsShownAtOnce) {
    // One point short of the next level, so that even a small idle reward is enough to reach it.
    Run("set_player('exp', tables.TeamExp[41].Exp - 1)");
    Press("UI_BattleMainWin", "mReceivedBtn");
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::LevelUp));
    EXPECT_EQ(Player().m_level, 41);
    EXPECT_LT(Player().m_exp, 200) << "only the remaining experience should count for the next level";
}

// ---- The small battle in the background
TEST_F(CampaignWindowTest, ClosingWhileThePreviewBattleLoadsLeavesNoActors) {
    // The world map is opened once in advance, so that whatever it keeps loaded is already part of
    // the snapshot below.
    Press("UI_BattleMainWin", "mMapBtn");
    Close(UIFormConst::WorldMap);
    Close(UIFormConst::Battle);
    // Gives late releases time to finish; they would otherwise change the counts after the
    // snapshot.
    t.Run(6);
    const auto loadedBefore = ABManager::Active->RefCounts();
    // The different numbers of frames interrupt the loading at different points. With 3, the
    // window gets 4 frames, is covered for 3, and closes 3 frames after it was uncovered.
    for (int frames : {0, 1, 2, 3, 5}) {
        UIManager::ShowUIForms(UIFormConst::Battle);
        t.Step(1 + frames);
        UIManager::ShowUIForms(UIFormConst::WorldMap, {0});  // covers the window and shows it again
        t.Step(3);
        UIManager::CloseUIForms(UIFormConst::WorldMap);
        t.Step(frames);
        UIManager::CloseUIForms(UIFormConst::Battle);
    }
    t.Run(6);
    EXPECT_THAT(Scenes::All<Actor>(true), IsEmpty());
    EXPECT_FALSE(IsBattleVisible());
    // Equal counts mean that every interrupted loading has also given back its bundles.
    EXPECT_EQ(ABManager::Active->RefCounts(), loadedBefore);
}

TEST_F(CampaignWindowTest, PreviewBattleActorsDoNotAppearInARealFight) {
    Close(UIFormConst::Battle);
    // The fight begins 1, 2, 3, 4 or 6 frames after the window was opened, so the actors of the
    // preview may still be loading at that moment.
    for (int frames : {0, 1, 2, 3, 5}) {
        UIManager::ShowUIForms(UIFormConst::Battle);
        t.Step(1 + frames);
        LoadScene::onBattleBefore.Raise();
        // Long enough for a loading that was not cancelled to deliver its actors.
        t.Run(3);
        EXPECT_THAT(Scenes::All<Actor>(true), IsEmpty()) << frames;
        EXPECT_FALSE(IsBattleVisible() || IsCityCovered()) << frames;
        LoadScene::onBattleAfter.Raise();
        // The next round needs a closed window, or opening it would not start the loading again.
        Close(UIFormConst::Battle);
        t.Run(1);
    }
}

TEST_F(CampaignWindowTest, PreviewBattleReappearsWithTheWindow) {
    ASSERT_TRUE(t.Until([] { return IsBattleVisible(); }));
    Press("UI_BattleMainWin", "mMapBtn");
    EXPECT_FALSE(IsBattleVisible());
    Press("UI_WorldChapterNodeWin", "mCloseBtn");
    // Another window hides the preview just for as long as it is open.
    EXPECT_TRUE(IsBattleVisible());
    EXPECT_TRUE(IsCityCovered());
    Press("UI_BattleMainWin", "mCloseBtn");
    EXPECT_FALSE(IsCityCovered()) << "the backdrop should not cover the city";
}

TEST_F(CampaignWindowTest, ChangesBehindAnotherWindowAreShownWhenItCloses) {
    Press("UI_BattleMainWin", "mMapBtn");
    // Both changes reach the client while the campaign window is covered, so it has to catch up
    // when it is shown again.
    Run(R"(add_item(1, 1000000)
           game.INSTANCEFIGHT { formation = { 9001, 9002, 9003, 9004, 9005 }, instanceId = 10102 })");
    // Makes sure that the data has arrived, so a failure below can only come from the display.
    ASSERT_EQ(Stages().LastStageId, 3);
    Press("UI_WorldChapterNodeWin", "mCloseBtn");
    EXPECT_EQ(TextOf("mOwnerGold"), Global::SetCurrencyShow(Player().m_gold));
    EXPECT_FALSE(t.Find<Button>("UI_BattleMainWin", "mBattleBtn")->node().Active()) << "this stage is already won";
}

TEST_F(CampaignWindowTest, LateRankingReplacesTheOpenPanel) {
    Press("UI_BattleMainWin", "mSpeedUpBtn");
    // Sent directly instead of by the button, so the ranking arrives while the speed-up panel is
    // open.
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCERNAK);
    t.Run(0.5);
    EXPECT_FALSE(t.Find<Node>("UI_SpeedUpWin", "mWinObj")->Active());
    Press("UI_LevelRankWin", "mCloseBtn");
    // Both panels hide the preview, and the one that was replaced must not keep it hidden.
    EXPECT_TRUE(IsBattleVisible());
}

// ---- Ranking and speed-up
TEST_F(CampaignWindowTest, RankingListsPlayersWithTheirStages) {
    Press("UI_BattleMainWin", "mRankBtn");
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Juno", "22-3", "Iris", "1-2"}));
    Look("CampaignRanks");
    // The name changes on the client only, so the list has to take the player's own name from
    // there.
    Player().m_name = "Rose";
    Press("UI_LevelRankWin", "mCloseBtn");
    Press("UI_BattleMainWin", "mRankBtn");
    EXPECT_THAT(t.Texts(), Contains("Rose"));
}

TEST_F(CampaignWindowTest, ReachingTheSpeedUpLevelShowsItsRedPoint) {
    auto isShown = [this] { return t.Find<Component>("UI_BattleMainWin", "mSpeedUpRedPoint")->node().ActiveInScene(); };
    // One level above the current one, so a single level-up reaches the limit. The state has to be
    // refreshed by hand because it depends on this setting.
    GameConfigData::InstanceSpeedUpLv = Player().m_level + 1;
    Stages().RefreshRedPoint();
    Close(UIFormConst::Battle);
    Open(UIFormConst::Battle);
    ASSERT_FALSE(isShown());
    // The window stays open here, so the red point has to appear without opening it again.
    Run("set_player('level', player.level + 1)");
    EXPECT_TRUE(isShown());
}

TEST_F(CampaignWindowTest, EachSpeedUpCostsMoreUntilTheDailyLimit) {
    // The price of the next use, and the number of uses left before it.
    struct Use {
        int price, left;
    };

    Press("UI_BattleMainWin", "mSpeedUpBtn");
    Look("CampaignSpeedUp");
    // The first use is free, the others cost 50, 80 and 100 diamonds. The last round starts with
    // one use left, so the attempt after the loop is refused.
    for (const Use& use : {Use{0, 4}, {50, 3}, {80, 2}, {100, 1}}) {
        const int diamonds = Player().m_diamond;
        EXPECT_EQ(TextOf("UI_SpeedUpWin", "mRemainTimesLabel"), "Left today: " + std::to_string(use.left));
        Press("UI_SpeedUpWin", "mStartBtn");
        Press("MsgBox", "m_OkBtn");
        EXPECT_EQ(Player().m_diamond, diamonds - use.price);
        if (use.price == 0) SaveScreenshot("CampaignSpeedingUp");
        // The received items appear only after the animation, and their button is needed to get
        // back to the panel.
        t.Run(2);
        if (use.price == 0) SaveScreenshot("CampaignSpedUp");
        Press("UI_SpeedUpAwardItemsWin", "mReceivedBtn");
    }
    Press("UI_SpeedUpWin", "mStartBtn");
    EXPECT_THAT(t.Texts(), Contains("No more today. A higher VIP level allows more."));
    // The refusal has to come before the question about the price.
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
}

// ---- The world map
TEST_F(CampaignWindowTest, WorldMapOpensTheNextChapterOnceItIsReached) {
    Press("UI_BattleMainWin", "mMapBtn");
    Look("WorldMap");
    // Index 1 is the second chapter, which opens when the first one is complete.
    Press("UI_WorldNodeBtn", "mBtn", 1);
    EXPECT_THAT(t.Texts(), Contains("This chapter is still locked"));
    Press("UI_WorldChapterNodeWin", "mCloseBtn");

    // Wins the rest of the first chapter, from 10102 to 10105.
    WinStages(10102, 10105);
    ASSERT_EQ(Stages().LastMapId, 2);
    t.Run(1);
    SaveScreenshot("CampaignNextChapter");
    Press("UI_BattleMainWin", "mMapBtn");
    SaveScreenshot("WorldMapNextChapter");
    Press("UI_WorldNodeBtn", "mBtn", 1);
    Press("MsgBox", "m_OkBtn");
    // Moving to a chapter is a move to its first stage. It has to be confirmed here because go_on
    // does nothing in this fixture.
    EXPECT_EQ(Sent(GAME_MSG_ID::INSTANCEONHOOK), R"({"instanceId":10201})");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::WorldMap));
    EXPECT_EQ(Stages().HookMapId, 2);
    EXPECT_THAT(t.Texts(), Contains("2-1"));
}

TEST_F(CampaignWindowTest, EachDifficultyHasItsOwnChapters) {
    Press("UI_BattleMainWin", "mMapBtn");
    Press("UI_WorldMapDiffBtn", "mBtn", 1);
    EXPECT_THAT(t.Texts(), IsSupersetOf({Global::GetString(8400009)}));
    SaveScreenshot("WorldMapHard");
    // Even the first chapter is locked at this difficulty, although the player has already reached
    // the second stage at the normal one.
    Press("UI_WorldNodeBtn", "mBtn", 0);
    EXPECT_THAT(t.Texts(), Contains("This chapter is still locked"));
}
