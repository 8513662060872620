/*
 * Starts challenge fights through the formation window and checks how the number of remaining
 * attempts changes. One test lets the server skip the fight, so the result panel appears without a
 * battle; the other removes the data that the count is based on.
 */
#include "battle/BattleController.h"
#include "data/Formations.h"
#include "features/pve/challenge/ChallengeCells.h"
#include "support/CityTest.h"

using testing::Contains;

struct ChallengeTest : CityTest {
    void Fight(int id) {
        Open(UIFormConst::Formation, 0, FormationType::Challenge, std::vector<std::int64_t>{9008, 9002, 9003}, id);
        Press("UI_BattleFormationWin", "m_BattleBtn");
    }
};

TEST_F(ChallengeTest, SkippedFightGoesStraightToItsResult) {
    // Has to be set before the fight is requested, and the wait below lets the answer arrive.
    NetGameManager::sendmsg(GAME_MSG_ID::CHALLENGESKIP, {{"skip", 1}});
    t.Run(0.5);
    const int before = ChallengesLeft(1);
    Fight(TableWrapper<ChallengeData>::Instance->GetDictionary().begin()->ID);
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::BattleResultPanel); }));
    EXPECT_FALSE(BattleController::Active);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
    EXPECT_EQ(ChallengesLeft(1), before - 1);
    t.Run(3);
    SaveScreenshot("ChallengeResult");
}

TEST_F(ChallengeTest, NoAttemptsAreLeftBeforeTheServerDataArrives) {
    EXPECT_GT(ChallengesLeft(3), 0);
    // An empty list is the state before the first answer; the count must then be 0 instead of
    // reading a missing entry.
    Player().mChallengelist.challengeListdata.clear();
    EXPECT_EQ(ChallengesLeft(3), 0);
}
