#include "platform/render/DrawList.h"

#include "platform/render/ImageEffect.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Frame.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

namespace {
struct DrawListTest : PlayerTest {
    static Ref<Node> Place(const std::string& name, Ref<Node> parent, Vec2 at, Vec2 size) {
        Ref<Node> node = Node::Make(name, parent);
        Ref<Layout> layout = node->GetOrAdd<Layout>();
        layout->at = at;
        layout->size = size;
        return node;
    }

    static Ref<Canvas> MakeCanvas(const std::string& name, int order, Ref<Camera> camera = {}) {
        Ref<Node> node = Place(name, {}, {960, 540}, {1920, 1080});
        Ref<Canvas> canvas = node->Add<Canvas>();
        canvas->order = order;
        canvas->camera = camera;
        if (camera) {
            node->SetPos({0, 0, 10});
            node->SetLocalScale({0.01F, 0.01F, 0.01F});
        }
        return canvas;
    }

    static Ref<Node> Picture(const std::string& name, Ref<Node> parent, Vec2 at = {0, 0}, Vec2 size = {100, 100}) {
        Ref<Node> node = Place(name, parent, at, size);
        node->Add<Image>();
        return node;
    }

    std::string Drawn() {
        t.Step();
        std::string names;
        for (const DrawItem& item : Frame::drawList)
            if (item.node) names += (names.empty() ? "" : " ") + item.node->name;
        return names;
    }

    static const DrawItem& ItemOf(const Ref<Node>& node) {
        for (const DrawItem& item : Frame::drawList)
            if (item.node == node) return item;
        throw std::runtime_error(node->name + " is not drawn");
    }
};

Ref<Camera> MakeCamera(const std::string& name, float depth) {
    Ref<Camera> camera = Node::Make(name)->Add<Camera>();
    camera->depth = depth;
    return camera;
}
}  // namespace

TEST_F(DrawListTest, CanvasesAreDrawnByCameraDepthThenOrderThenPlace) {
    Ref<Camera> late = MakeCamera("late", 5), early = MakeCamera("early", 1);
    Picture("onScreen", MakeCanvas("a", -10)->node());
    Picture("late2", MakeCanvas("b", 2, late)->node());
    Picture("late1", MakeCanvas("c", 1, late)->node());
    Picture("early", MakeCanvas("d", 9, early)->node());
    Picture("late1b", MakeCanvas("e", 1, late)->node());
    Node::Make("model")->Add<Renderer>();
    early->node().SetPos({0, 0, -10});
    EXPECT_EQ(Drawn(), "early model early late late1 late1b late2 onScreen");
}

TEST_F(DrawListTest, DisabledCanvasHidesItsChildren) {
    Ref<Node> outer = MakeCanvas("outer", 0)->node();
    Ref<Node> page = Picture("page", outer);
    Ref<Canvas> inner = page->Add<Canvas>();
    Picture("deep", Picture("shown", page))->Add<Canvas>();
    EXPECT_EQ(Drawn(), "page shown deep");
    inner->SetEnabled(false);
    EXPECT_EQ(Drawn(), "");
    inner->SetEnabled(true);
    outer->Get<Canvas>()->SetEnabled(false);
    EXPECT_EQ(Drawn(), "");
}

TEST_F(DrawListTest, CanvasWithItsOwnOrderStillInheritsTheAlpha) {
    Ref<Node> window = MakeCanvas("window", 0)->node();
    window->Add<GroupAlpha>()->alpha = 0.5F;
    Ref<Node> raised = Picture("raised", window), plain = Picture("plain", window);
    Picture("inside", raised);
    Picture("other", MakeCanvas("other", 1)->node());
    EXPECT_EQ(Drawn(), "raised inside plain other");
    Ref<Canvas> own = raised->Add<Canvas>();
    own->ownOrder = true;
    own->order = 7;
    EXPECT_EQ(Drawn(), "plain other raised inside");
    own->order = 0;
    EXPECT_EQ(Drawn(), "plain raised inside other");
    EXPECT_FLOAT_EQ(ItemOf(raised).color.a, 0.5F);
}

TEST_F(DrawListTest, AlphasMultiplyRegardlessOfTheComponentOrder) {
    Ref<Node> window = MakeCanvas("window", 0)->node();
    window->Add<GroupAlpha>()->alpha = 0.5F;
    Ref<Node> picture = Picture("picture", window);
    picture->Get<Image>()->color = Color{1, 1, 1, 0.8F};
    Ref<GroupAlpha> own = picture->Add<GroupAlpha>();
    own->alpha = 0.25F;
    Picture("below", picture);
    ASSERT_EQ(Drawn(), "picture below");
    EXPECT_FLOAT_EQ(ItemOf(picture).color.a, 0.1F);
    EXPECT_FLOAT_EQ(Frame::drawList.Points(ItemOf(picture))[0].color.a, 0.1F);
    own->alpha = 0;
    EXPECT_EQ(Drawn(), "");
}

TEST_F(DrawListTest, MaskClipsItsChildren) {
    Ref<Node> list = Picture("list", MakeCanvas("window", 0)->node(), {0, 0}, {200, 300});
    list->Add<Mask>();
    Ref<Node> half = Picture("half", list, {0, 150});
    Picture("outside", list, {0, 300});
    Ref<Node> inner = Picture("inner", list, {100, 0}, {100, 100});
    inner->Add<Mask>();
    Ref<Node> deep = Picture("deep", inner, {0, 0}, {400, 400});
    ASSERT_EQ(Drawn(), "list half inner deep");
    EXPECT_EQ(ItemOf(list).clip, (Rect{0, 0, 1920, 1080}));
    Rect area = ItemOf(list).rect;
    EXPECT_EQ(ItemOf(half).clip, area);
    EXPECT_EQ(ItemOf(half).rect, (Rect{area.x + 50, area.Top() - 50, 100, 100}));
    EXPECT_EQ(ItemOf(deep).clip, (Rect{area.Right() - 50, area.y + 100, 50, 100})) << "both masks should clip it";
}

TEST_F(DrawListTest, DrawnAreaFollowsRotationAndScale) {
    Ref<Node> window = MakeCanvas("window", 0)->node();
    Ref<Node> parent = Place("parent", window, {100, 0}, {400, 400});
    parent->SetLocalScale({2, 2, 1});
    parent->SetAngles({0, 0, 90});
    Ref<Node> stretched = Picture("stretched", parent);
    Ref<Layout> layout = stretched->Get<Layout>();
    layout->anchorMin = {0, 0};
    layout->anchorMax = {0.5F, 1};
    layout->pivot = {0, 0};
    layout->size = {0, -100};
    layout->at = {0, 50};
    ASSERT_EQ(Drawn(), "stretched");
    const DrawItem& item = ItemOf(stretched);
    EXPECT_NEAR(item.scale, 2, 1e-4F);
    EXPECT_NEAR(item.rect.width, 600, 0.01F);  // its height, as it is rotated
    EXPECT_NEAR(item.rect.height, 400, 0.01F);  // its width
    Vec3 corner = stretched->Pos();  // the position that code reads is where it is drawn
    EXPECT_NEAR(item.rect.Right(), corner.x, 0.01F);
    EXPECT_NEAR(item.rect.y, corner.y, 0.01F);
}

TEST_F(DrawListTest, CamerasDrawOnlyModelsOfTheirLayers) {
    Ref<Camera> camera = MakeCamera("camera", 0), stage = MakeCamera("stage", 1);
    camera->node().SetPos({0, 0, -10});
    camera->clear = stage->clear = Camera::None;
    stage->mask = 1 << Layer("Stage");
    stage->target = RenderTexture::Make(256, 256);
    Node::Make("near")->Add<Renderer>();
    Ref<Node> far = Node::Make("far");
    far->Add<Renderer>();
    far->SetPos({0, 0, 50});
    Ref<Node> behind = Node::Make("behind");
    behind->Add<Renderer>();
    behind->SetPos({0, 0, -50});
    Ref<Node> staged = Node::Make("staged");
    staged->layer = Layer("Stage");
    staged->SetPos({0, 0, 5});
    staged->Add<Renderer>();
    EXPECT_EQ(Drawn(), "staged far staged near") << "render textures should be drawn first";
    EXPECT_EQ(Frame::drawList[0].target, stage->target);
    EXPECT_TRUE(far->Get<Renderer>()->visible);
    EXPECT_FALSE(behind->Get<Renderer>()->visible);
}

TEST_F(DrawListTest, EachImageEffectReadsTheResultOfTheLastOne) {
    struct Twice : ImageEffect {
        void Apply(Ref<RenderTexture> source, Ref<RenderTexture> target) override {
            Ref<RenderTexture> half = RenderTexture::Temp(source->width / 2, source->height / 2);
            Draw::Copy(source, half);
            Draw::Copy(half, target, {}, 3);
            RenderTexture::Release(half);
        }
    };

    Ref<Camera> camera = MakeCamera("camera", 0);
    camera->node().Add<Twice>();
    camera->node().Add<Twice>();
    t.Step();
    std::vector<const DrawItem*> copies;
    for (const DrawItem& item : Frame::drawList)
        if (item.kind == DrawItem::Copy) copies.push_back(&item);
    ASSERT_EQ(copies.size(), 4U);
    EXPECT_EQ(copies[0]->target->width, 960);
    EXPECT_EQ(copies[1]->target, copies[2]->texture) << "the second effect should read the result of the first one";
    EXPECT_EQ(copies[3]->pass, 3);
    EXPECT_FALSE(copies[3]->target) << "the last effect should write to the screen";
}
