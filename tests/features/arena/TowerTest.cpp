/*
 * Checks the tower from its doors through a fight to the reward, along with the ranking, replays
 * and reward list. The stored floor is the next one to fight, so winning floor 1 makes it 2, and
 * 41 means that all forty are won. Tests set this progress, open the window and read which door is
 * unlocked. Several then change progress or refresh a page while another window is open or
 * closing, to check that the tower neither keeps an old floor nor closes the wrong one.
 */
#include "battle/BattleController.h"
#include "data/Formations.h"
#include "features/arena/tower/TowerWindow.h"
#include "platform/ui/LoopList.h"
#include "support/CityTest.h"

using testing::Contains;

namespace {
struct TowerTest : CityTest {
    // Stores the progress before opening the window, so the window shows the right page from the
    // start.
    void SetFloor(int floor, int state = 0) {
        Run("set_player('towerFloor', { floor = " + std::to_string(floor) + ", state = " + std::to_string(state) + " })");
        Open(UIFormConst::Tower);
    }

    // Doors count from 0 on the current page: odd floors are behind door 0 and even floors behind
    // door 1.
    void PressDoor(int door) { Press("UI_ClimbTowerFloorBtn", "mDoorBtn", door); }
};
}  // namespace

TEST_F(TowerTest, EachPageShowsTwoFloors) {
    struct Case {
        int floor, state;
        std::string first;  // the number on the first door
        int current;  // the door of the next fight; -1 if there is none
    };

    // A page starts at an odd floor, so floor 40 is on the page of 39, behind door 1. Floor 41
    // lies past the last fight, and state 1 leaves floor 7 without an open door, so both expect
    // -1.
    for (const Case& test : {Case{1, 0, "1", 0}, Case{2, 0, "1", 1}, Case{3, 0, "3", 0}, Case{40, 0, "39", 1},
                             Case{41, 0, "41", -1}, Case{7, 1, "7", -1}}) {
        SCOPED_TRACE(test.floor);
        SetFloor(test.floor, test.state);
        EXPECT_EQ(TextOf("UI_ClimbTowerFloorBtn", "mStairNum"), test.first);
        for (int door : {0, 1}) {
            EXPECT_EQ(IsVisible("UI_ClimbTowerFloorBtn", "mDoorUnLockObj", door), door == test.current);
            // Each door has its own effect, which must be on for the same door that is unlocked.
            EXPECT_EQ(IsVisible("UI_ClimbTowerMainWin", door ? "mPs[1]" : "mPs[0]"), door == test.current);
        }
        Close(UIFormConst::Tower);
    }
}

TEST_F(TowerTest, CompletedTowerOffersNoMoreFights) {
    SetFloor(40);
    Look("Tower");
    PressDoor(1);
    t.Run(0.5);
    SaveScreenshot("TowerFloor");
    Press("UI_ClimbBattleWin", "mBattleBtn");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
    Close(UIFormConst::Formation);
    // Progress moves past the last floor while the tower is open. Reopening the window must not
    // bring back the floor that was on show before.
    Run("set_player('towerFloor', { floor = 41, state = 0 })");
    Close(UIFormConst::Tower);
    Open(UIFormConst::Tower);
    EXPECT_FALSE(IsVisible("UI_ClimbBattleWin", "mWinObj"));
    PressDoor(0);
    EXPECT_FALSE(IsVisible("UI_ClimbBattleWin", "mWinObj")) << "a floor that is won should offer no fight";
}

TEST_F(TowerTest, VictoryGivesARewardAndOpensTheNextFloor) {
    SetFloor(1);
    const std::vector<std::int64_t> team{9007, 9008, 9002, 9003, 0, 0};
    // Opens the formation window and then a tip above it, so the end of the test can check that
    // returning from the fight closes both.
    Open(UIFormConst::Formation, 0, FormationType::Tower, team);
    Press("UI_FormationAttrAdditiveItem", "mBtn");
    // Starts the fight by a direct request with the same team; the zeros are empty places.
    NetGameManager::sendmsg(GAME_MSG_ID::TOWERFIGHT, {{"formation", team}, {"floor", 1}, {"petTabId", 0}});
    ASSERT_TRUE(t.Until([] { return static_cast<bool>(BattleController::Active); }, 30));
    EXPECT_EQ(BattleController::FightType, FightType::TOWER);
    EXPECT_EQ(Player().m_FightResult.TowerFightfloor, 1);
    ASSERT_TRUE(t.Until([] { return BattleController::Active->m_BattleFinished; }, 300));
    // Progress has already moved on when the fight ends, before the result is closed.
    EXPECT_EQ(Player().mTowerFloor, 2);
    t.Run(4);
    SaveScreenshot("TowerWon");
    EXPECT_THAT(t.Texts(), Contains("1000")) << "the result should show the gold";
    Press("UI_BattleResultPanel", "m_close");
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::Tower); }, 30));
    t.Run(1);
    EXPECT_TRUE(IsVisible("UI_ClimbTowerFloorBtn", "mDoorUnLockObj", 1));
    // The last window shown is the topmost, so nothing may be left above the tower.
    EXPECT_EQ(UIManager::GetInstance()->Shown().back(), static_cast<int>(UIFormConst::Tower))
        << "the formation window and the tip above it should have closed";
}

TEST_F(TowerTest, FloorReopenedWhileItClosesStaysOpen) {
    SetFloor(1);
    PressDoor(0);
    t.Run(0.5);
    t.Click(t.Find<Button>("UI_ClimbBattleWin", "mCloseBtn"));
    // A tenth of a second is too short for the window to finish closing. Opening the floor now has
    // to cancel that, or the window would vanish during the second that follows.
    t.Run(0.1);
    UIManager::RefreshUIForms(UIFormConst::Tower, {TowerPage::Floor});
    t.Run(1);
    EXPECT_TRUE(IsVisible("UI_ClimbBattleWin", "mWinObj"));
    // Closing through a refresh takes effect at once, so no time passes before the check.
    UIManager::RefreshUIForms(UIFormConst::Tower, {TowerPage::CloseFloor});
    EXPECT_FALSE(IsVisible("UI_ClimbBattleWin", "mWinObj"));
}

TEST_F(TowerTest, MissedVictoryIsShownAfterAReconnect) {
    SetFloor(1);
    PressDoor(0);
    // Changes only the stored progress, as after a victory whose result the window never received.
    // The reconnect has to close the old floor and unlock the second door.
    Player().mTowerFloor = 2;
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(IsVisible("UI_ClimbBattleWin", "mWinObj"));
    EXPECT_TRUE(IsVisible("UI_ClimbTowerFloorBtn", "mDoorUnLockObj", 1));
}

TEST_F(TowerTest, FloorPassedBehindAnotherWindowGivesWayToTheNext) {
    SetFloor(1);
    PressDoor(0);
    t.Run(0.5);
    const std::string before = TextOf("UI_ClimbBattleWin", "mTitle");
    Open(UIFormConst::Bag);
    // The floor changes while the bag covers the tower, so closing the bag is the moment when the
    // tower must read its progress again.
    Player().mTowerFloor = 2;
    Close(UIFormConst::Bag);
    EXPECT_NE(TextOf("UI_ClimbBattleWin", "mTitle"), before);
}

TEST_F(TowerTest, LateRankingDoesNotCloseTheOpenFloor) {
    SetFloor(1);
    PressDoor(0);
    t.Run(0.5);
    // Brings up the ranking while a floor is open, as a late response would. Closing it must leave
    // the floor's window in place.
    UIManager::RefreshUIForms(UIFormConst::Tower, {TowerPage::Ranks});
    Press("UI_ClimbRankWin", "CloseBtn");
    EXPECT_TRUE(IsVisible("UI_ClimbBattleWin", "mWinObj"));
    EXPECT_FALSE(IsVisible("UI_ClimbTowerMainWin", "mPs[0]")) << "the flames should be hidden while the floor's window is open";
}

TEST_F(TowerTest, OtherPlayersFightsCanBeReplayed) {
    SetFloor(30);
    PressDoor(1);
    t.Run(0.5);
    Press("UI_ClimbBattleWin", "mHistroyBtn");
    SaveScreenshot("TowerReports");
    EXPECT_TRUE(IsVisible("UI_ClimbRecordWin", "mItems[1]"));
    EXPECT_FALSE(IsVisible("UI_ClimbRecordWin", "mItems[2]")) << "only two players have got further";
    Press("UI_ClimbRecordWin", "mHistoryBtn2");
    ASSERT_TRUE(t.Until([] { return static_cast<bool>(BattleController::Active); }, 30));
    // Floor 30 is even and so behind door 1; the replay must carry that floor's number.
    EXPECT_EQ(Player().m_FightResult.TowerRePlayFloor, 30);
}

TEST_F(TowerTest, RewardListMarksTheFloorsAlreadyPassed) {
    SetFloor(12);
    Press("UI_ClimbTowerMainWin", "mRankBtn");
    SaveScreenshot("TowerRanks");
    // The third place has no number, while the fourth, index 3, shows "4".
    EXPECT_FALSE(IsVisible("UI_ClimbTowerRankItem", "mRank", 2));
    EXPECT_EQ(TextOf("UI_ClimbTowerRankItem", "mRank", 3), "4");
    EXPECT_FALSE(IsVisible("UI_ClimbTowerMainWin", "mAwardBtn"));
    // The ranking hides the reward button, so it has to be closed first.
    Press("UI_ClimbRankWin", "CloseBtn");
    Press("UI_ClimbTowerMainWin", "mAwardBtn");
    Look("TowerRewards");
    const Ref<LoopList> list = t.Find<LoopList>("UI_ClimbAwardPanel", "mLoopListView");
    // Floor 12 means that eleven floors are won, which completes only the first two rewards, index
    // 0 and 1.
    for (const Ref<ListRow>& row : list->Rows())
        EXPECT_EQ(row->node().Search("mFinishBg")->Active(), row->index < 2) << row->index;
}
