#include "loading/LoadScene.h"
#include "platform/device/Screen.h"
#include "platform/render/FrameChanges.h"
#include "platform/scene/Frame.h"
#include "support/CityTest.h"

namespace {
struct DecorativeAnimationTest : CityTest {
    // Returns how many frames within a second differ from the last one.
    int Changes() {
        FrameChanges look;
        int changes = 0;
        for (int frame = 0; frame <= 30; ++frame) {
            t.Run(1.0 / 30);
            const auto changed = look.Update(Frame::drawList, [](const DrawItem&) { return false; });
            changes += !changed || !changed->empty();
        }
        return changes - 1;
    }
};

// Simulates a device without a graphics card.
struct WithoutGraphicsCard {
    WithoutGraphicsCard() { Screen::hasGpu = false; }
    ~WithoutGraphicsCard() { Screen::hasGpu = true; }
};

// The card is already missing when the city opens, as the first base class is constructed first.
struct NoGraphicsCardTest : WithoutGraphicsCard, DecorativeAnimationTest {};
}  // namespace

TEST_F(DecorativeAnimationTest, CityAnimationsPauseBehindAWindow) {
    EXPECT_GT(Changes(), 25);
    Open(UIFormConst::MarketplacePanel);
    t.Run(1);  // until all goods are shown
    EXPECT_LT(Changes(), 5) << "only the displayed time should change";
}

TEST_F(NoGraphicsCardTest, CityAnimationsArePaused) {
    EXPECT_LT(Changes(), 5);
    LoadScene::onBattleBefore.Raise();
    t.Run(1);
    LoadScene::onBattleAfter.Raise();
    t.Run(1);
    EXPECT_LT(Changes(), 5) << "after a battle, which hides the city";
}
