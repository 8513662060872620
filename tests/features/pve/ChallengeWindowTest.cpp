/*
 * Checks the attempts shown in the challenge window, both when the player buys more and when the
 * server's list is empty. The texts are compared after each purchase or pushed CHALLENGEINFO, so
 * the open window has to update itself.
 */
#include "support/CityTest.h"

using testing::Contains;

struct ChallengeWindowTest : CityTest {
    ChallengeWindowTest() { Open(UIFormConst::ActivityChallenge); }
    std::string RemainingFights() { return t.Find<Text>("UI_ActivityChallengePanel", "m_Residuedegree")->text; }

    void BuyOne() {
        Press("UI_ActivityChallengePanel", "m_BuyTime");
        Press("ItemDealNoItem", "m_DealBtn");
        t.Run(0.5);
    }
};

TEST_F(ChallengeWindowTest, ExtraAttemptsCanBeBoughtUpToTheVipLimit) {
    Look("Challenges");
    Press("UI_ChallengeType", "m_ChallengeBtn", 1);
    EXPECT_THAT(t.Texts(), Contains("Experience trial"));
    EXPECT_EQ(RemainingFights(), "3/3");
    SaveScreenshot("ChallengeLevels");
    BuyOne();
    // The button with index 1 stands for mapType 2, as the server counts the types from 1.
    EXPECT_EQ(Sent(GAME_MSG_ID::CHALLENGEBUY), R"({"mapType":2,"buyNum":1})");
    // A bought attempt raises the remaining number and the total alike, from 3/3 to 4/4.
    EXPECT_EQ(RemainingFights(), "4/4");
    // The second entry belongs to the type that is open. Its 99 purchases are far above the limit,
    // so the window has to refuse before it asks for the price.
    Run(R"(local challenges = { { fightnum = 0, buynum = 0 }, { fightnum = 0, buynum = 99 } }
           push('CHALLENGEINFO', { time = 5, skip = 0, challengelist = challenges }))");
    Press("UI_ActivityChallengePanel", "m_BuyTime");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ItemDealNoItem)) << "the VIP level should not allow to buy more";
    Press("UI_ActivityChallengePanel", "m_ChallengeInfoCloseBtn");
    Press("UI_ChallengeType", "m_ChallengeBtn", 0);
    Press("UI_ChallengeItem", "m_ChallengeBtn", 0);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
}

TEST_F(ChallengeWindowTest, NoAttemptsAreShownBeforeTheServerDataArrives) {
    // The list has no entry for any type, so both numbers and the red point need a fallback.
    Run("push('CHALLENGEINFO', { time = 5, skip = 0, challengelist = {} })");
    Press("UI_ChallengeType", "m_ChallengeBtn", 0);
    EXPECT_EQ(RemainingFights(), "0/0");
    EXPECT_FALSE(t.Find<Node>("UI_ChallengeType", "m_RedPoint", 0)->Active());
    // Pushes the server's regular answer, which has to replace the 0/0 while the panel stays open.
    Run("push('CHALLENGEINFO', game.CHALLENGEINFO())");
    EXPECT_EQ(RemainingFights(), "3/3");
}
