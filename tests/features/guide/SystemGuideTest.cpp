#include "features/guide/FeatureGuides.h"
#include "features/guide/GuidSystem.h"
#include "features/guide/NewPlayer.h"
#include "features/main/UI_Main.h"

namespace {
// Logs in as Iris, who has finished the guide on another device.
struct SystemGuideTest : NewPlayer {
    SystemGuideTest() : NewPlayer("iris") {}

    void FollowFinger() {
        t.Click(t.Find<Node>("GuidSystem", "mFinger"));
        t.Run(0.8);
    }
};
}  // namespace

TEST_F(SystemGuideTest, EachNewFeatureIsIntroducedOnceInTheCity) {
    const std::pair<UIFormConst, std::string> features[] = {
        {UIFormConst::Bag, "This is your bag.\nSome things in it can be used."},
        {UIFormConst::ArenaChoosePanel, "The arena is open!\nTest your team against others."},
        {UIFormConst::DrunkeryPanel, "The tavern is open!\nGuests pay well for small errands."},
        {UIFormConst::Tower, "The tower has forty floors.\nHow high can you climb?"}};
    for (const auto& [window, text] : features) {
        EXPECT_TRUE(HasText(text)) << text;
        EXPECT_FALSE(UI_Main::mInstance->CheckLevelBg->Active());
        SaveScreenshot("Feature" + std::to_string(static_cast<int>(window)));
        FollowFinger();
        EXPECT_FALSE(GuidSystem::_instance) << "the guide should have ended";
        EXPECT_TRUE(UIManager::isUIActive(window)) << text;
        EXPECT_FALSE(UIManager::GetInstance()->isCanMove) << text;
        if (window == UIFormConst::ArenaChoosePanel) Press("UI_ArenaPanel", "mCloseBtn");  // has to return to the last window
        else Close(window);
        t.Run(1);
    }
    EXPECT_FALSE(GuidSystem::_instance);
    EXPECT_EQ(Prefs::Text("1001"), "|1|2|3|5");
    EXPECT_TRUE(UIManager::GetInstance()->isCanMove);
}

TEST_F(SystemGuideTest, IntroductionWaitsUntilNoWindowCoversTheCity) {
    FollowFinger();
    Prefs::SetText("1001", "|1|2|3|5");
    Close(UIFormConst::Bag);
    Open(UIFormConst::SevenActivity);
    Open(UIFormConst::Battle);
    FeatureGuides::Reset();  // as if a feature had opened there
    Close(UIFormConst::Battle);
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::SevenActivity));
    EXPECT_FALSE(GuidSystem::_instance);
    Close(UIFormConst::SevenActivity);
    t.Run(1);
    EXPECT_TRUE(GuidSystem::_instance);
}

TEST_F(SystemGuideTest, FingerPointsAtTheBagOnEveryScreenSize) {
    FollowFinger();
    for (auto [width, height] : {std::pair{2400, 1080}, {1440, 1080}}) {
        ASSERT_TRUE(UIManager::isUIActive(UIFormConst::Bag));
        t.Screen(width, height);
        FeatureGuides::Reset();
        Close(UIFormConst::Bag);
        t.Run(1);
        FollowFinger();
        EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Bag)) << width;
    }
}

TEST_F(SystemGuideTest, IntroductionOfAMissingButtonEndsAfterFivePresses) {
    Main("m_Bag")->SetActive(false);
    for (int press = 0; press < 4; ++press) FollowFinger();
    EXPECT_TRUE(GuidSystem::_instance);
    FollowFinger();
    EXPECT_FALSE(GuidSystem::_instance);
    EXPECT_TRUE(UIManager::GetInstance()->isCanMove);
    t.Click(Main("m_Setting"));
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::HelpSettingPanel));
}
