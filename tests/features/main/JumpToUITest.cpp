/*
 * Checks jumps to a feature from elsewhere in the game, both when the player's level is too low
 * and when the feature opens and is closed again.
 */
#include "features/main/UI_Main.h"
#include "support/CityTest.h"

namespace {
// Opens features as buttons do that lead to them. The player has level 40.
struct FeatureJumpsTest : CityTest {
    static void Jump(UIFormConst feature) { Utility::JumpToUI(feature); }
};
}  // namespace

TEST_F(FeatureJumpsTest, LockedFeatureShowsAMessageInsteadOfOpening) {
    // The limit lies one above the player's level 40, so the three features are just barely
    // locked.
    GameConfigData::publevel = GameConfigData::dialopenlv = GameConfigData::mCrystalArenaOpenLevel = 41;
    UI_Main::mInstance->turnChooseId = 2;
    for (UIFormConst feature : {UIFormConst::DrunkeryPanel, UIFormConst::TurntablePanel, UIFormConst::CrystalArena}) {
        Jump(feature);
        t.Until([this] { return HasText("Your level is too low"); }, 1);
        EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MainUIPanel));
        // The message disappears in this time, so the next feature cannot pass with the message of
        // the one before.
        t.Run(3);
    }
    // A refused jump must not change which turntable was chosen before.
    EXPECT_EQ(UI_Main::mInstance->turnChooseId, 2);
}

TEST_F(FeatureJumpsTest, ClosingAFeatureReturnsToTheCity) {
    Jump(UIFormConst::PlayerInfoPanel);
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::PlayerInfoPanel));
    Close(UIFormConst::PlayerInfoPanel);
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MainUIPanel));
}
