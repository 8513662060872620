#include "platform/assets/AssetKind.h"
#include "platform/render/Draw.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Controls.h"
#include "support/PainterTest.h"

namespace {
struct ModelsTest : PainterTest {
    static constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};
    ModelsTest() {
        eye->clear = Camera::Colour;
        eye->background = {0, 0, 0, 1};
        eye->orthographic = true;
        eye->orthoSize = 5;
    }

    static Ref<Node> Box(Vec3 at, Color color, const char* shader = "Unlit/Transparent", int queue = 2000) {
        Ref<Node> box = Node::Make("box");
        box->SetPos(at);
        Ref<Material> material = Material::Make(Shader::Find(shader));
        material->Set("_Color", color);
        material->queue = queue;
        box->Add<Renderer>()->materials = {material};
        return box;
    }

    Color Seen(Vec3 place) {
        t.Step();
        return RenderedFrame().At(Vec2(eye->ToScreen(place)));
    }

    Ref<Camera> eye = Node::Make("eye")->Add<Camera>();
};

std::string Chunk(const char* kind, std::string bytes) {
    bytes.resize((bytes.size() + 3) / 4 * 4, ' ');
    const auto length = static_cast<std::uint32_t>(bytes.size());
    return std::string(reinterpret_cast<const char*>(&length), 4) + std::string(kind, 4) + bytes;
}

// Returns a glTF file with two triangles of four red vertices, in a node at a height of one unit.
std::string MakeGlb(const std::string& points = "4") {
    const std::vector<float> places{0, 0, 0, 1, 0, 0, 1, 2, 0, 0, 2, 0};
    const std::vector<std::uint16_t> corners{0, 1, 2, 0, 2, 3};
    std::string data(reinterpret_cast<const char*>(places.data()), 48);
    data.append(reinterpret_cast<const char*>(corners.data()), 12);
    return "glTF" + std::string(8, '\0') +
           Chunk("JSON", R"({ "scenes": [{ "nodes": [0] }],
        "nodes": [{ "name": "cloak", "mesh": 0, "translation": [0, 1, 0] }],
        "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "indices": 1, "material": 0 }] }],
        "materials": [{ "pbrMetallicRoughness": { "baseColorFactor": [1, 0, 0, 1] } }],
        "accessors": [{ "bufferView": 0, "componentType": 5126, "count": )" +
                             points + R"(, "type": "VEC3" },
                      { "bufferView": 1, "componentType": 5123, "count": 6, "type": "SCALAR" }],
        "bufferViews": [{ "byteLength": 48 }, { "byteOffset": 48, "byteLength": 12 }] })") +
           Chunk("BIN\0", data);
}

Owned<Asset> Read(const std::string& path, const std::string& bytes) {
    return AssetKind::Find(PointerTo<Mesh>, "cloak.glb")->make({path, bytes});
}
}  // namespace

TEST_F(ModelsTest, NearerModelHidesTheFartherOneInAnyDrawOrder) {
    Box({0, 0, 5}, kRed, "Unlit/Transparent", 1000);
    Box({0.5F, 0, 9}, kGreen);
    EXPECT_EQ(Seen({0.2F, 0, 0}), kRed);
    EXPECT_EQ(Seen({0.8F, 0, 0}), kGreen);
    Box({0, 0, 3}, {0, 0, 1, 0.5F}, "Unlit/Transparent", 3000);
    const Color both = Seen({0.2F, 0, 0});
    EXPECT_NEAR(both.r, 0.5F, 0.01F);
    EXPECT_NEAR(both.b, 0.5F, 0.01F);
}

TEST_F(ModelsTest, CanvasImageCoversOnlyModelsDrawnBeforeIt) {
    canvas->Add<Canvas>();
    auto add = [&](Ref<Node> to, const char* name) {
        Ref<Node> made = Node::Make(name, to);
        made->GetOrAdd<Layout>()->size = {200, 200};
        return made;
    };
    auto model = [&](Color color, float depth) {
        Ref<Node> box = Box({0, 0, 0}, color);
        box->SetParent(canvas, Keep::Local);
        box->SetLocalPos({0, 0, depth});
        box->SetLocalScale(Vec3(100));
    };
    const Vec3 middle = eye->ToWorld(canvas->Pos());
    model(kRed, -500);
    EXPECT_EQ(Seen(middle), kRed);
    add(canvas, "picture")->Add<Image>()->color = kGreen;
    EXPECT_EQ(Seen(middle), kGreen) << "the image should cover the model, although the model is nearer";
    model(kBlue, 500);
    EXPECT_EQ(Seen(middle), kBlue) << "the later model should cover the first one, although that is nearer";
}

TEST_F(ModelsTest, EveryShaderCompiles) {  // a shader that does not compile logs an error
    constexpr char kShaders[] =
#include "platform/render/Shaders.inc"
        ;
    JsonText shaders(kShaders);
    Ref<RenderTexture> image = RenderTexture::Make(64, 64), other = RenderTexture::Make(32, 32);
    Owned<Texture> shadow = MakeOwned<Texture>();
    shadow->width = shadow->height = 1;
    shadow->pixels = {~0U};
    std::vector<std::string> effects;
    shaders.Root().Members([&](std::string_view key, JsonView) {
        const std::string name(key);
        if (name.starts_with("Hidden/")) effects.push_back(name);
        else Box({0, 0, 5}, kRed, name.c_str())->Get<Renderer>()->materials[0]->Set("_ShadowTex", Ref<Texture>(shadow));
    });
    Ref<Node> changed = Box({0, 0, 4}, kRed, "Battle/Self-Illumin/Diffuse");
    changed->Get<Renderer>()->materials[0]->Set("_Weight", 1.0F);
    const Color stone = Seen({0, 0, 0});
    EXPECT_NEAR(stone.r, stone.g, 0.1F);
    ASSERT_FALSE(effects.empty());
    for (const std::string& name : effects) {
        Draw::Copy(image, other, Material::Make(Shader::Find(name)));
        RenderedFrame();
    }
}

TEST_F(ModelsTest, BattleShaderShowsRimLightFadingAndDissolving) {
    Ref<Node> figure = Box({0, 0, 5}, kRed, "Battle/Self-Illumin/Diffuse");
    figure->SetLocalScale(Vec3(4));
    eye->background = kBlue;
    auto with = [&](const char* property, float value) {
        Ref<Material> own = figure->Get<Renderer>()->materials[0];
        const float before = own->Get<float>(property);
        own->Set(property, value);
        t.Step();
        own->Set(property, before);
        return RenderedFrame();
    };
    const Vec2 middle(eye->ToScreen({0, 0, 5}));
    const Color plain = with("_Weight", 0).At(middle);
    EXPECT_LT(plain.g, 0.1F);
    EXPECT_GT(with("_RimWidth", 0.7F).At(middle).g, 0.2F) << "the rim light should make it brighter";
    const Color faint = with("_TransVal", 0.5F).At(middle);
    EXPECT_GT(faint.b, 0.3F) << "the model should be translucent";
    EXPECT_GT(faint.r, 0.3F);
    EXPECT_EQ(with("_DissolveThreshold", 1.2F).At(middle), kBlue) << "the model should have dissolved completely";
    const RenderedFrame dissolving = with("_DissolveThreshold", 0.5F);
    std::set<bool> holes;
    for (int i = 0; i < 100; ++i) holes.insert(dissolving.At(middle + Vec2(i % 10 - 5, i / 10 - 5) * 20.0F) == kBlue);
    EXPECT_EQ(holes.size(), 2u) << "the model should have holes";
}

TEST_F(ModelsTest, FlowLightShaderMovesABandOfLightOverTheImage) {
    canvas->Add<Canvas>();
    Ref<Image> image = node->Add<Image>();
    image->color = {0.2F, 0.2F, 0.2F, 1};
    image->material = Material::Make(Shader::Find("UI/FlowLight"));
    float least = 1, most = 0;
    for (int i = 0; i < 20; ++i) {
        t.Run(0.1);
        const float light = RenderedFrame().At(node->Pos()).r;
        least = std::min(least, light);
        most = std::max(most, light);
    }
    EXPECT_NEAR(least, 0.2F, 0.02F);
    EXPECT_GT(most, 0.4F);
}

TEST_F(ModelsTest, MeshIsLoadedWholeOrAsOneNodeOfItsFile) {
    Owned<Asset> whole = Read("Assets/cloak.glb", MakeGlb()), part = Read("Assets/cloak.glb#cloak", MakeGlb());
    const Mesh &all = dynamic_cast<Mesh&>(*whole), &cloak = dynamic_cast<Mesh&>(*part);
    EXPECT_EQ(all.Bounds(), std::pair(Vec3(-1, 1, 0), Vec3(0, 3, 0))) << "the x axis of glTF files should be mirrored";
    EXPECT_EQ(cloak.Bounds(), std::pair(Vec3(-1, 0, 0), Vec3(0, 2, 0)));
    EXPECT_EQ(cloak.triangles, (std::vector<int>{0, 1, 2, 0, 2, 3}));
    EXPECT_EQ(cloak.colors.at(3), kRed);
    ASSERT_EQ(cloak.parts.size(), 1U);
    EXPECT_THROW(Read("Assets/cloak.glb#hat", MakeGlb()), std::runtime_error);
}

TEST_F(ModelsTest, BackFacesAreHiddenAlsoOnMirroredModels) {
    Owned<Asset> file = Read("Assets/cloak.glb", MakeGlb());
    Ref<Node> cloak = Node::Make("cloak");
    cloak->Add<Renderer>()->mesh = Ref<Mesh>(dynamic_cast<Mesh&>(*file));
    cloak->SetPos({0.5F, -2, 5});
    EXPECT_NE(Seen({0, 0, 5}), kRed) << "the back should be invisible";
    cloak->SetLocalScale({1, 1, -1});
    EXPECT_EQ(Seen({0, 0, 5}), kRed) << "the back of a mirrored model should be visible";
    cloak->SetLocalScale({-1, 1, -1});
    cloak->SetPos({-0.5F, -2, 5});
    EXPECT_EQ(Seen({0, 0, 5}), kRed) << "the front should be visible after a turn";
}

TEST_F(ModelsTest, ADamagedMeshIsRefused) {
    const std::string whole = MakeGlb();
    for (std::size_t length = 0; length < whole.size(); length += 7)
        EXPECT_ANY_THROW(Read("a.glb", whole.substr(0, length))) << length;
    for (const char* points : {"5", "3", "1e18", "-1"}) EXPECT_ANY_THROW(Read("a.glb", MakeGlb(points))) << points;
    std::string flat = whole;
    flat.replace(flat.find("VEC3"), 4, "VEC2");
    EXPECT_ANY_THROW(Read("a.glb", flat)) << "vertices with two coordinates should be refused";
}
