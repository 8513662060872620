#include "core/ResolutionChecker.h"

#include "core/ProfilerHelper.h"
#include "support/Test.h"

namespace {
using ResolutionCheckerTest = PlayerTest;

TEST_F(ResolutionCheckerTest, AspectRatioIsLimited) {
    struct {
        int width, height;
        float ratio, interpolation;
        bool locked;
    } const cases[] = {{2400, 1080, 2.1666667F, 1, true},  {2340, 1080, 2.1666667F, 1, false},
                       {1024, 768, 1.3333334F, 0, false},  {960, 1280, 1.3333334F, 0, false},
                       {1000, 1000, 1.3333334F, 0, false}, {1920, 1080, 1.7777778F, 0.5333F, false}};

    for (const auto& c : cases) {
        t.Screen(c.width, c.height);
        Node::Make("checker")->Add<ResolutionChecker>();
        Ref<ResolutionChecker> checker = ResolutionChecker::Active;
        EXPECT_FLOAT_EQ(checker->ScreenRatio, c.ratio) << c.width;
        EXPECT_NEAR(checker->Interpolation, c.interpolation, 0.0001) << c.width;
        EXPECT_EQ(checker->IsNeedLockScreenRatio, c.locked) << c.width;
        EXPECT_EQ(checker->ScreenWidth, std::max(c.width, c.height));
    }
}

TEST_F(ResolutionCheckerTest, FrameTimeLimitIsThirtyMilliseconds) {
    ProfilerHelper::StartWatch();
    Clock::Advance(0.0299);
    EXPECT_FALSE(ProfilerHelper::IsElapsedTimeOverLimit());
    Clock::Advance(0.0002);
    EXPECT_TRUE(ProfilerHelper::IsElapsedTimeOverLimit());
}
}  // namespace
