#include "features/guide/Tutorial.h"

#include "platform/ui/Button.h"
#include "support/RenderedFrame.h"
#include "support/WidgetTest.h"

namespace {
// Loads the tutorial's overlay, and opens a window whose template defines two steps: the button Buy, then Sell.
struct TutorialTest : WindowTest {
    TutorialTest() { RunToEnd(GlobalUI::Active->PreloadTutorial()); }

    void OpenWindow() {
        const auto shopTemplate = Template::Read("Shop", R"({
            "UIBaseForm": {},
            "TutorialManager": {
                "form": ".", "step": 7, "next": 8, "button": "Buy",
                "needblack": true, "lang": 8700403, "girlpos": [0, 300, 0]
            },
            "TutorialManager#2": { "form": ".", "step": 8, "button": "Sell" },
            "children": [
                { "name": "Buy", "at": [-300, 0], "size": [200, 90], "Image": {}, "Button": {} },
                { "name": "Sell", "at": [300, 0], "size": [200, 90], "pivot": [0, 1], "Image": {}, "Button": {} }
            ]
        })");
        shop = shopTemplate->Make(UIManager::GetInstance()->m_transPopUp);
        shop->Get<UIBaseForm>()->Open(0, false);
        for (const char* name : {"Buy", "Sell"})
            shop->Child(name)->Get<Button>()->onClick.Subscribe(shop->Get<UIBaseForm>(), [this, name] { pressed += name; });
        t.Run(0.5);
    }

    bool IsShown() { return Tutorial::Active && Tutorial::Active->node().Child("m_show")->Active(); }

    void PressAt(float x, float y) {  // relative to the centre of the screen
        t.Press({960 + x, 540 + y});
        t.Release();
        t.Run(0.5);
    }

    Ref<Node> shop;
    std::string pressed;
};
}  // namespace

TEST_F(TutorialTest, OverlayIsTheLowestNodeOfItsLayer) {
    Ref<Node> layer = GlobalUI::Active->m_root;
    Ref<Node> other = Node::Make("Debug", layer);
    RunToEnd(GlobalUI::Active->PreloadTutorial());
    EXPECT_EQ(layer->Child(0), Ref<Node>(Tutorial::Active->node()));
    EXPECT_EQ(layer->Child(layer->Count() - 1), other);
}

TEST_F(TutorialTest, StepAppearsWithItsWindowAndLeadsToTheNext) {
    Tutorial::Trigger(7);
    t.Run(1);
    EXPECT_FALSE(IsShown());
    OpenWindow();
    ASSERT_TRUE(IsShown());
    EXPECT_TRUE(t.HasText("There they are. Let's fight!"));
    SaveScreenshot("Tutorial");
    const RenderedFrame shown;
    EXPECT_GT(shown.At({960 - 380, 540 + 20}).r, 0.95) << "the button should be bright";
    EXPECT_LT(shown.At({960 + 400, 540 - 45}).r, 0.5) << "everything else should be dark";
    PressAt(-300, 0);
    EXPECT_EQ(pressed, "Buy");
    EXPECT_FALSE(t.HasText("There they are. Let's fight!"));
    const Vec3 middle = t.Find<Node>("Tutorial", "m_mask")->LocalPos();
    EXPECT_EQ(middle, Vec3(400, -100, 0)) << "the highlight should be a square that begins at the button's pivot";
    PressAt(400, -45);
    EXPECT_EQ(pressed, "BuySell");

    Tutorial::Block(false);
    PressAt(-300, 0);
    EXPECT_EQ(pressed, "BuySellBuy");
    EXPECT_EQ(Tutorial::Active->m_curstep, 8) << "the step should not change while the overlay is hidden";
}

TEST_F(TutorialTest, FiveMissedPressesInARowEndTheTutorial) {
    Tutorial::Trigger(8);
    OpenWindow();
    for (int i = 0; i < 4; ++i) PressAt(0, 300);
    PressAt(-300, 0);  // a click on any button resets the count
    for (int i = 0; i < 4; ++i) PressAt(0, 300);
    EXPECT_TRUE(Tutorial::Active);
    PressAt(0, 300);
    EXPECT_FALSE(Tutorial::Active);
    Tutorial::Trigger(8);
    PressAt(-300, 0);
    EXPECT_EQ(pressed, "BuyBuy");
}

TEST_F(TutorialTest, OverlayHidesWhenItsWindowIsDestroyed) {
    Tutorial::Trigger(8);
    OpenWindow();
    EXPECT_TRUE(IsShown());
    shop->Destroy();
    t.Run(0.5);
    EXPECT_FALSE(IsShown()) << "the overlay should close when its button is gone";
    Tutorial::Trigger(8);
    OpenWindow();
    EXPECT_TRUE(IsShown());
}
