#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/render/Material.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "support/MethodStub.h"
#include "support/WidgetTest.h"
#include "ui/UIBaseItem.h"
#include "ui/boxes/BuyBox.h"
#include "ui/carousel/Ellipse.h"
#include "ui/effects/Blinking.h"
#include "ui/effects/Graphics.h"
#include "ui/input/PassEvent.h"
#include "ui/input/ScrollRectRefreshExt.h"
#include "ui/input/UWPInput.h"

// Tests the parts that windows are made of: carousels, masks, lists, pictures and texts.
namespace {
struct WindowPartsTest : WindowTest {
    WindowPartsTest() { UIManager::GetInstance()->m_transPopUp->SetActive(false); }  // hides the main window's substitute

    Ref<Node> Make(const std::string& json) {
        files.push_back(Template::Read("Test", json));
        return files.back()->Make(UIManager::GetInstance()->m_transGuid);
    }

    std::vector<Owned<Template>> files;
};
}  // namespace

TEST_F(WindowPartsTest, CarouselTurnsOneStepPerSwipe) {
    Ref<Node> node = Make(R"({ "size": [600, 400], "Image": {}, "Ellipse": {}, "children": [
        { "field": "m_center", "size": [1, 1] },
        { "field": "m_group", "size": [9, 9] },
        { "field": "m_group", "size": [9, 9] },
        { "field": "m_group", "size": [9, 9] },
        { "field": "m_group", "size": [9, 9] } ] })");
    Ref<Ellipse> ring = node->Get<Ellipse>();
    auto x = [&] { return std::round(t.Find<Node>("Ellipse", "m_group[0]")->LocalPos().x); };
    EXPECT_EQ(x(), 200);
    Vec2 middle = Vec2(960, 540);
    for (float expected : {0, -200, 0, 200}) {
        t.Press(middle);
        t.Move(middle + Vec2(150, 0));
        t.Release();
        ring->RightButtonEvent();  // ignored, as the ring is already turning
        t.Run(0.7);
        EXPECT_EQ(x(), expected);
    }
    ring->LeftButtonEvent();
    t.Run(0.7);
    EXPECT_EQ(x(), 0);
}

TEST_F(WindowPartsTest, GuideMaskOnlyPassesClicksToItsTarget) {
    Make(R"({ "children": [
        { "name": "Buy", "at": [-200, 0], "size": [200, 90], "Image": {}, "PointerEvents": {} },
        { "name": "Sell", "at": [200, 0], "size": [200, 90], "Image": {}, "PointerEvents": {} },
        { "name": "Mask", "Image": { "color": "#00000080" }, "BtnPenetrate": {} } ] })");
    std::string pressed;
    Ref<UIManager> ui = UIManager::GetInstance();
    for (const char* name : {"Buy", "Sell"})
        Scenes::Find(name)->Get<PointerEvents>()->on[Pointer::Click].Subscribe(ui, [&pressed, name] { pressed += name; });
    BtnPenetrate::mGuidBtnName = "Buy";
    BtnPenetrate::onPassed = {ui, [&] { pressed += "!"; }};
    for (float x : {1160.0F, 760.0F}) {
        t.Press({x, 540});
        t.Release();
    }
    EXPECT_EQ(pressed, "Buy!");
}

TEST_F(WindowPartsTest, OverlayCanBeDraggedAndPassesClicksThrough) {
    Ref<Node> root = Make(R"({ "children": [
        { "name": "Below", "size": [200, 90], "Image": {}, "PointerEvents": {} },
        { "name": "Over", "size": [300, 200], "Image": { "color": "#FFFFFF40" }, "PassEvent": {} } ] })");
    int clicks = 0;
    root->Child("Below")->Get<PointerEvents>()->on[Pointer::Click].Subscribe(UIManager::GetInstance(), [&] { ++clicks; });
    t.Click(root->Child("Over"));
    EXPECT_EQ(clicks, 1);
    t.Press({960, 540});
    t.Move({1200, 600});
    t.Release();
    EXPECT_EQ(clicks, 1);
    EXPECT_NEAR(root->Child("Over")->LocalPos().x, 240, 1);
}

TEST_F(WindowPartsTest, PullingAListPastItsEndLoadsMoreOnce) {
    Ref<Node> node = Make(R"({ "size": [400, 400], "Image": {}, "ScrollRectRefreshExt": {}, "rows": [
        { "name": "Row", "size": [400, 150], "Image": {} } ] })");
    Ref<ScrollRectRefreshExt> list = node->Get<ScrollRectRefreshExt>();
    int loads = 0;
    bool isTipShown = false;
    bool wasTipShown = false;
    Ref<UIManager> ui = UIManager::GetInstance();
    list->Init(4, {ui, [](LoopList& rows, int) -> Ref<Component> { return rows.NewRow<Image>("Row"); }});
    list->DoRefreshCB = {ui, [&] { ++loads; }};
    auto showTip = [&](bool show) {
        isTipShown = show;
        wasTipShown |= show;
    };
    list->ShowRefreshTipCB = {ui, showTip};
    for (float distance : {100.0F, 350.0F}) {
        t.Press({960, 440});
        for (int i = 1; i <= 10; ++i) t.Move({960, 440 + distance * static_cast<float>(i) / 10});
        EXPECT_EQ(wasTipShown, distance > 200);
        t.Release();
        EXPECT_FALSE(isTipShown);
    }
    EXPECT_EQ(loads, 1);
}

TEST_F(WindowPartsTest, BuyBoxAllowsOneToTwentyItems) {
    Make(R"({ "BuyBox": {} })");
    std::string bought;
    auto buy = [&](int item, int count) { bought = Format("{0} x {1}", item, count); };
    BuyBox::ShowBuyBox(5073, 3, {UIManager::GetInstance(), buy});
    t.Step();
    auto press = [&](const char* button, int times) {
        for (int i = 0; i < times; ++i) t.Click(t.Find<Button>("BuyBox", button));
    };
    press("m_ReduceBtn", 1);
    EXPECT_EQ(t.Find<Text>("BuyBox", "m_TotalPrice")->text, "10");
    press("m_AddBtn", 25);
    EXPECT_EQ(t.Find<Text>("BuyBox", "m_TotalPrice")->text, "200");
    press("m_ReduceBtn", 17);
    press("m_BuyBtn", 1);
    EXPECT_EQ(bought, "3 x 3");
    for (int item : {3, 0}) {
        BuyBox::ShowBuyBox(5073, item, {});
        EXPECT_EQ(t.Find<Image>("BuyBox", "m_ItemIcon")->Enabled(), item == 3);
    }
}

TEST_F(WindowPartsTest, ImageStaysColouredIfGreyingWasCancelled) {
    Ref<UIBaseItem> item = Node::Make("Item")->Add<UIBaseItem>();
    Ref<Image> picture = item->node().Add<Image>();
    {
        auto loadNothing = [](std::span<Value>) -> Value { return {}; };
        MethodStub unfinishedLoad("ABManager", "LoadABSync", loadNothing);
        item->SetGrey(picture, true);
    }
    item->SetGrey(picture, false);
    t.Run(1);
    ASSERT_TRUE(picture->material);
    EXPECT_FALSE(picture->material->Grey());
}

TEST_F(WindowPartsTest, GroupsBlinkInSyncAndStopTransparent) {
    Ref<UI_MatBlinking> blinking = Node::Make("Blinking")->Add<UI_MatBlinking>();
    Ref<GroupAlpha> one = Node::Make("1")->Add<GroupAlpha>();
    Ref<GroupAlpha> two = Node::Make("2")->Add<GroupAlpha>();
    for (const Ref<GroupAlpha>& group : {one, one, two}) blinking->AddList(group);
    t.Run(0.5);
    EXPECT_GT(one->alpha, 0.5F);
    EXPECT_EQ(one->alpha, two->alpha);
    blinking->PopList(one);
    t.Run(0.2);
    EXPECT_EQ(one->alpha, 0);
    two->node().Destroy();  // while it is blinking
    t.Run(0.2);
}

TEST_F(WindowPartsTest, GradientHandlesZeroHeight) {
    Ref<Gradient3> gradient = Node::Make("Text")->Add<Gradient3>();
    Vertices flat;
    flat.all.resize(4);
    gradient->Change(flat);
    EXPECT_EQ(flat.all[0].color.r, 1);
    flat.all[1].at.y = flat.all[2].at.y = 10;
    gradient->Change(flat);
    EXPECT_EQ(flat.all[0].color.r, 0);
    EXPECT_EQ(flat.all[1].color.r, 1);
}

TEST_F(WindowPartsTest, TypedTextIsLimitedByItsWidth) {
    struct Case {
        int most;
        const char *typed, *kept;
    };

    for (const Case& c : std::initializer_list<Case>{
             {2, "abcde", "abcd"}, {2, "神杖详", "神杖"}, {2, "ab神杖", "ab神"}, {0, "神杖详", "神杖详"}}) {
        UWPInput::OpenInput({}, c.most);
        EXPECT_EQ(UWPInput::LimitString(c.typed), c.kept);
    }
}
