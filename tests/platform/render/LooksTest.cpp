#include "support/Screenshots.h"

#include "platform/render/Camera.h"
#include "platform/render/Material.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

namespace {
struct LooksTest : PlayerTest {
    Ref<Node> canvas = Node::Make("canvas");

    LooksTest() {
        t.Screen(1280, 720);
        canvas->Add<Canvas>();
        canvas->Add<CanvasScaler>();
    }

    static Ref<Node> Place(const Ref<Node>& parent, Vec2 at, Vec2 size, const std::string& name = "element") {
        Ref<Node> node = Node::Make(name, parent);
        Ref<Layout> layout = node->GetOrAdd<Layout>();
        layout->at = at;
        layout->size = size;
        return node;
    }

    static Ref<Image> Picture(const Ref<Node>& parent, Vec2 at, Vec2 size, const char* color, Ref<Sprite> sprite = {}) {
        Ref<Image> image = Place(parent, at, size)->Add<Image>();
        image->color = Color::Parse(color);
        image->SetSprite(sprite);
        return image;
    }

    template <class T = Text>
    static Ref<T> Write(const Ref<Node>& parent, Vec2 at, Vec2 size, const std::string& text, float height = 28) {
        Ref<T> made = Place(parent, at, size)->Add<T>();
        made->text = text;
        made->size = height;
        return made;
    }

    template <class T>
    static Ref<T> Control(const Ref<Node>& parent, Vec2 at, Vec2 size) {
        Ref<Node> node = Place(parent, at, size);
        node->Add<Image>()->color = Color::Parse("#5A7A9A");
        return node->Add<T>();
    }

    // Creates a frame of 48 x 48 pixels for nine-slicing: corners, edges and centre differ in colour.
    Ref<Sprite> Frame() {
        constexpr int kSize = 48, kBorder = 12;
        texture->width = texture->height = kSize;
        for (int y = 0; y < kSize; ++y)
            for (int x = 0; x < kSize; ++x) {
                auto isBorder = [](int i) { return i < kBorder || i >= kSize - kBorder; };
                std::uint32_t color = 0xff60a040;
                if (isBorder(x) || isBorder(y)) color = 0xffd0d0d0;
                if (isBorder(x) && isBorder(y)) color = 0xff3060f0;
                texture->pixels.push_back(color);
            }
        sprite->texture = texture;
        sprite->border = Vec4(kBorder);
        return sprite;
    }

    Owned<Texture> texture = MakeOwned<Texture>();
    Owned<Sprite> sprite = MakeOwned<Sprite>();
};
}  // namespace

TEST_F(LooksTest, TextsInAllScriptsFitTheirControls) {
    Ref<Node> window = Picture(canvas, {0, 0}, {1800, 1000}, "#2C3E50")->node();
    Write(window, {0, 440}, {1000, 70}, "Heroes · Герои · 英雄", 48);
    Picture(window, {-600, 200}, {520, 300}, "#1C2A38");
    Write(window, {-600, 200}, {500, 280},
          "The quick brown fox jumps over the lazy dog, and then goes home to sleep until the <color=#FFC040>sun</color> comes "
          "up again.");
    Picture(window, {-50, 200}, {520, 300}, "#1C2A38");
    Write(window, {-50, 200}, {500, 280},
          "Съешь же ещё этих мягких французских булок, да выпей чаю. Широкая электрификация <size=40>южных</size> губерний.");
    Picture(window, {-600, -130}, {520, 300}, "#1C2A38");
    Write(window, {-600, -130}, {500, 280},
          "天地玄黄，宇宙洪荒。日月盈昃，辰宿列张。寒来暑往，秋收冬藏。闰余成岁，律吕调阳。云腾致雨，露结为霜。");

    Ref<Button> button = Control<Button>(window, {-50, -20}, {300, 70});
    Write(button->node(), {0, 0}, {280, 60}, "Подтвердить");
    Ref<Toggle> toggle = Control<Toggle>(window, {-50, -110}, {60, 60});
    toggle->SetOn(true);
    Control<Slider>(window, {-50, -190}, {400, 30})->SetValue(0.4F);
    Control<InputField>(window, {-50, -260}, {400, 60})->SetValue("Имя 名字 Name");
    Ref<AdvancedText> outlined = Write<AdvancedText>(window, {-600, -400}, {500, 80}, "Victory 胜利", 56);
    outlined->effectType = AdvancedText::Outline8;
    outlined->effectColor = Color::Parse("#802000");
    outlined->gradient = true;
    outlined->gradientColor = Color::Parse("#FFC000");

    Ref<Node> listNode = Place(window, {560, 0}, {560, 760});
    listNode->Add<Image>()->color = Color::Parse("#1C2A38");
    Ref<LoopList> list = listNode->Add<LoopList>();
    list->AddRowTemplate("row", [](const Ref<Node>& parent) {
        Ref<Node> row = Place(parent, {0, 0}, {540, 110}, "row");
        Picture(row, {0, 0}, {530, 100}, "#3C5570");
        Write(row, {0, 0}, {500, 80}, "");
        return row;
    });
    list->Init(30, {list, [](LoopList& from, int index) -> Ref<Component> {
                        Ref<ListRow> row = from.NewRow<ListRow>("row");
                        row->node().Below<Text>().front()->text = "Hero " + std::to_string(index) + " · Герой · 英雄";
                        return row;
                    }});
    list->SetPosition({0, 0.73F});
    t.Step(2);
    SaveScreenshot("window");
    EXPECT_EQ(FindTextFaults(), std::vector<std::string>());
}

TEST_F(LooksTest, ImagesOfEveryModeAreDrawnWithoutErrors) {
    Ref<Node> window = Picture(canvas, {0, 0}, {1800, 1000}, "#2C3E50")->node();
    Ref<Sprite> frame = Frame();
    Picture(window, {-600, 250}, {400, 300}, "#FFFFFF", frame);
    Picture(window, {-150, 250}, {400, 300}, "#FFFFFF", frame)->mode = Image::Sliced;
    Picture(window, {300, 250}, {400, 300}, "#FFFFFF", frame)->mode = Image::Tiled;
    for (int i = 0; i < 5; ++i) {
        Ref<Image> filled = Picture(window, {static_cast<float>(i) * 220 - 700, -50}, {200, 200}, "#FFFFFF", frame);
        filled->mode = Image::Filled;
        filled->fillFrom = static_cast<Image::From>(i);
        filled->SetFill(0.7F);
    }
    Ref<Material> grey = Material::Make(Shader::Find("UI/Grey"));
    Picture(window, {500, -50}, {200, 200}, "#FFFFFF", frame)->material = grey;
    Ref<Image> turned = Picture(window, {-600, -300}, {200, 200}, "#FFFFFF80", frame);
    turned->node().SetAngles({0, 0, 30});
    Ref<Text> along = Write(window, {-250, -300}, {400, 60}, "Turned text 旋转");
    along->node().SetAngles({0, 0, 20});
    Ref<Node> model = Place(window, {200, -300}, {0, 0}, "Knight");
    model->SetLocalScale({200, 300, 1});
    model->Add<Renderer>();

    Ref<Camera> stage = Node::Make("stage")->Add<Camera>();  // renders a model into a texture
    stage->target = RenderTexture::Make(256, 256);
    stage->background = Color::Parse("#80208080");
    stage->mask = 1 << Layer("Stage");
    Ref<Node> mage = Node::Make("Mage 法师");
    mage->layer = Layer("Stage");
    mage->SetPos({0.5F, 0, 3});
    mage->Add<Renderer>();
    Place(window, {500, -300}, {256, 256})->Add<RawImage>()->SetTexture(stage->target);
    t.Step();
    SaveScreenshot("pictures");
}
