#include "platform/device/Screen.h"
#include "platform/render/FrameChanges.h"
#include "platform/scene/Frame.h"
#include "support/CityTest.h"

namespace {
struct DecorativeAnimationTest : CityTest {
    int Changes() {  // returns how many frames within a second differ from the last one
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

struct WithoutCard {
    WithoutCard() { Screen::hasGpu = false; }
    ~WithoutCard() { Screen::hasGpu = true; }
};

struct DecorativeAnimationWithoutCardTest : WithoutCard, DecorativeAnimationTest {};
}  // namespace

TEST_F(DecorativeAnimationTest, CityAnimationsPauseBehindAWindow) {
    EXPECT_GT(Changes(), 25);
    Open(UIFormConst::MarketplacePanel);
    t.Run(1);  // until all goods are shown
    EXPECT_LT(Changes(), 5) << "only the displayed time should change";
}

TEST_F(DecorativeAnimationWithoutCardTest, CityAnimationsRestWithoutAGraphicsCard) { EXPECT_LT(Changes(), 5); }
