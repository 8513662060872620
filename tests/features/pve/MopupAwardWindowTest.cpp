/*
 * Opens the sweep reward window with item ids and their amounts, then checks the amounts that it
 * lists and that its button closes it.
 */
#include "support/CityTest.h"

using testing::ElementsAre;

TEST_F(CityTest, SweepRewardWindowListsTheRewardsAndCloses) {
    // The two lists pair up by position, so the unknown id 999999 takes its amount 7 with it.
    Open(UIFormConst::MopupAwardPanel, std::vector<int>{2, 7, 999999, 12}, std::vector<int>{5, 6, 7, 8});
    SaveScreenshot("Mopup");
    EXPECT_THAT(t.Texts(t.Find<Node>("UI_MopupAwardPanelPanel", "mLoopListView")), ElementsAre("5", "6", "8"))
        << "an item that the table lacks should not be shown";
    Press("UI_MopupAwardPanelPanel", "m_OkBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MopupAwardPanel));
}
