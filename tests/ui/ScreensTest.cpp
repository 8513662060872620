#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"
#include "ui/aspect/UIScales.h"

// Creates a part of a window with a component of type T.
template <class T>
static Ref<Node> MakePart(const Ref<Node>& parent) {
    Ref<Node> node = Node::Make("Part", parent);
    node->GetLayout()->size = {400, 200};
    node->SetLocalPos({500, 100, 0});
    node->Add<T>();
    return node;
}

static Ref<Node> MakeWindow() {  // designed for 1280 × 720
    Ref<Node> window = Node::Make("Window");
    window->Add<Canvas>();
    window->Add<CanvasScaler>()->reference = {1280, 720};
    Ref<Node> root = Node::Make("Root", window);
    root->Add<UI_AutoAspect>();
    return root;
}

// Positions and sizes must not drift when the screen changes repeatedly.
TEST_F(PlayerTest, WindowPartsScaleWithTheScreen) {
    Ref<Node> root = MakeWindow();
    Ref<Node> back = MakePart<UIBgScale>(root);
    Ref<Node> button = MakePart<UIButtonScale>(root);
    Ref<Node> list = MakePart<UIScrollViewScale>(root);

    struct Case {
        int width, height;
        float root, back, buttonX, listWidth, listX;
    };

    for (const Case& c : std::initializer_list<Case>{{1280, 720, 1, 1, 500, 400, 500},
                                                     {2340, 1080, 1, 1.21875F, 609.375F, 487.5F, 456.25F},
                                                     {1024, 768, 0.75F, 1.33333F, 500, 300, 550},
                                                     {1280, 720, 1, 1, 500, 400, 500}}) {
        t.Screen(c.width, c.height);
        t.Step(2);
        EXPECT_NEAR(root->LocalScale().x, c.root, 0.01) << c.width;
        EXPECT_NEAR(back->LocalScale().x, c.back, 0.01) << c.width;
        EXPECT_NEAR(button->LocalPos().x, c.buttonX, 0.1) << c.width;
        EXPECT_NEAR(list->GetLayout()->Width(), c.listWidth, 0.1) << c.width;
        EXPECT_NEAR(list->LocalPos().x, c.listX, 0.1) << c.width;
    }
}

TEST_F(PlayerTest, WindowPartsWithAnUnknownTypeScaleInBothDirections) {
    Ref<Node> root = MakeWindow();
    Ref<Node> picture = MakePart<UIFixedScale>(root);
    picture->Get<UIFixedScale>()->m_type = static_cast<UIFixedScale::FixedType>(0);
    Ref<Node> list = MakePart<UIScrollViewScale>(root);
    list->Get<UIScrollViewScale>()->m_type = static_cast<UIScrollViewScale::ScrollType>(0);
    t.Screen(1024, 768);
    t.Step(2);
    EXPECT_NEAR(picture->LocalScale().x, 1.33333F, 0.01);
    EXPECT_NEAR(list->GetLayout()->Height(), 266.667F, 0.1);
    t.Screen(2340, 1080);
    t.Step(2);
    EXPECT_NEAR(list->GetLayout()->Width(), 487.5F, 0.1);
    EXPECT_EQ(list->LocalPos(), Vec3(500, 100, 0));
}
