#include "platform/assets/Bundle.h"

#include <gmock/gmock.h>
#include <malloc.h>

#include <filesystem>
#include <fstream>

#include "platform/assets/Manifest.h"
#include "platform/assets/Memory.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/files/FileLoad.h"
#include "platform/files/Files.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "support/PackageTest.h"
#include "support/Paths.h"

// Builds the package of a small world with the real packer, and opens its bundles as the client does.
struct BundleTest : PackageTest {
    static constexpr const char* mail = "Assets/Prefabs/UI/UI_Mail.prefab";
    static constexpr const char* panel = "Assets/ArtRes/UI/common/panel.png";

    BundleTest() { Pack(world); }

    std::string Bytes(const std::string& bundle) { return ReadPackaged(bundle); }
    Ref<Bundle> Open(const std::string& bundle) { return FileLoad("file://" + App::packageFolder + "/" + bundle).Bundle(); }

    Files world{{"tables/UIForm.json", R"({"tvq":[{"ID":1,"Path":"Prefabs/UI/UI_Mail"},{"ID":2,"Path":"Prefabs/UI/UI_Bare"}]})"},
                {"templates/UI_Mail.json", R"({ "Image": "Assets/ArtRes/UI/common/panel.png" })"},
                {"scenes/Main.json", R"({ "fog": true, "children": [ { "name": "Ground" }, { "name": "Sky", "off": true } ] })"},
                {"builtin/GameVersion.json", R"({ "ver": "7" })"}};
};

TEST_F(BundleTest, ManifestListsBundlesWithHashesAndDependencies) {
    Ref<Bundle> file = Open("ab");
    Ref<Manifest> manifest = file->Load<Manifest>(Manifest::fileName);
    file->Unload(false);
    ASSERT_TRUE(manifest) << "the manifest should outlive its bundle";
    EXPECT_THAT(manifest->Names(),
                testing::ElementsAre("prefabs/ui/ui_bare", "prefabs/ui/ui_mail", "scenes", "table", "ui/common"));
    EXPECT_THAT(manifest->Dependencies("prefabs/ui/ui_mail"), testing::ElementsAre("ui/common"));
    for (const std::string& name : manifest->Names()) {
        EXPECT_EQ(manifest->Hash(name), Hash128(Bytes(name)));
        EXPECT_NE(Bytes("tvqVer").find(R"({"_name":")" + name + R"(","_md5":")" + manifest->Hash(name).Text() + "\"}"),
                  std::string::npos);
    }
    std::string before = Bytes("ui/common");
    Pack(world);
    EXPECT_EQ(Bytes("ui/common"), before) << "the same content should give the same bundle";
}

TEST(Manifest, DependenciesAreVisitedOnlyOnce) {  // otherwise the time would double with each of the 60 layers
    Manifest manifest;
    constexpr int kLayers = 60;
    auto name = [](int layer, const char* side) { return std::to_string(layer) + side; };
    for (int layer = 0; layer < kLayers; ++layer)
        for (const char* side : {"a", "b"})
            manifest.bundles.push_back({name(layer, side), "", {name(layer + 1, "a"), name(layer + 1, "b")}});
    manifest.bundles.push_back({name(kLayers, "a"), "", {name(0, "a")}});  // a cycle
    EXPECT_EQ(manifest.Dependencies("0a").size(), 2U * kLayers);
}

TEST_F(BundleTest, TemplateShowsSpritesOfOpenBundles) {
    Ref<Bundle> common = Open("ui/common"), windows = Open("prefabs/ui/ui_mail");
    AssetLoad load = windows->LoadAsync<Template>(mail);
    EXPECT_FALSE(load.Done());
    t.Step();
    Ref<Template> window = load.Result().As<Template>();
    Ref<Image> image = window->Make()->Get<Image>();
    ASSERT_TRUE(image->sprite);
    EXPECT_EQ(image->sprite->name, "panel");
    EXPECT_EQ(image->sprite->Size(), Vec2(96, 96)) << "the packer should have drawn the missing image";
    EXPECT_FALSE(common->Load<TextAsset>(panel)) << "the asset is an image, not a text";
    EXPECT_FALSE(common->Load<Sprite>("Assets/none.png"));

    common->Unload(true);
    EXPECT_FALSE(image->sprite);
    common = Open("ui/common");
    EXPECT_TRUE(window->Make()->Get<Image>()->sprite) << "a later copy of the window should find the sprite again";

    Ref<Sprite> kept = common->Load<Sprite>(panel);
    common->Unload(false);
    Memory::FreeUnused();
    t.Step();
    EXPECT_TRUE(kept && kept->texture);
}

TEST_F(BundleTest, UnusedAssetsAreFreedAndReloadedOnDemand) {
    Ref<Bundle> common = Open("ui/common"), windows = Open("prefabs/ui/ui_mail");
    Ref<Node> window = windows->Load<Template>(mail)->Make();
    const std::weak_ptr<Object*> file = windows->Load<Template>(mail)->self, sprite = common->Load<Sprite>(panel)->self;
    auto free = [&] {
        Memory::FreeUnused();
        t.Step();
    };
    free();
    EXPECT_TRUE(file.expired());
    EXPECT_FALSE(sprite.expired()) << "the window still shows it";
    window->Destroy();
    free();
    EXPECT_TRUE(sprite.expired());
    EXPECT_TRUE(windows->Load<Template>(mail)->Make()->Get<Image>()->sprite->texture);
}

TEST_F(BundleTest, TemplatesHeldByALoadOrAPatchAreNotFreed) {
    Ref<Bundle> windows = Open("prefabs/ui/ui_mail"), others = Open("prefabs/ui/ui_bare");
    const AssetLoad load = windows->LoadAsync<Template>(mail);
    const Value variable = others->Load<Template>("Assets/Prefabs/UI/UI_Bare.prefab");  // as patches refer to objects
    ASSERT_TRUE(variable.ObjectRef());
    for (int frame = 0; frame < 3; ++frame) {
        Memory::FreeUnused();
        t.Step();
    }
    EXPECT_TRUE(load.Result());
    EXPECT_TRUE(variable.ObjectRef());
}

// The row is defined in a template that the window's own one uses.
TEST_F(BundleTest, ListMakesRowsAfterTheirTemplateIsFreed) {
    const std::string letter(2000, 'x');  // M_PERTURB does not overwrite small blocks
    world["templates/UI_Inbox.json"] =
        R"({ "size": [400, 400], "LoopList": {}, "rows": [{ "name": "Letter", "Text": ")" + letter + R"(" }] })";
    world["templates/UI_Post.json"] = R"({ "children": [{ "use": "Assets/Prefabs/UI/UI_Inbox" }] })";
    Pack(world);
    Ref<Node> canvas = Node::Make("canvas");
    canvas->Add<Canvas>();
    Ref<Bundle> inbox = Open("prefabs/ui/ui_inbox");
    Ref<Node> window = Open("prefabs/ui/ui_post")->Load<Template>("Assets/Prefabs/UI/UI_Post.prefab")->Make(canvas);
    mallopt(M_PERTURB, 255);  // overwrites freed memory, so that a row made from it would be wrong
    inbox->Unload(true);
    t.Step();
    mallopt(M_PERTURB, 0);
    Ref<LoopList> list = window->Below<LoopList>().at(0);
    auto fill = [](LoopList& from, int) -> Ref<Component> { return from.NewRow<Text>("Letter"); };
    list->Init(1, Slot<Ref<Component>(LoopList&, int)>(list, fill));
    EXPECT_THAT(t.Texts(window), testing::ElementsAre(letter));
}

TEST_F(BundleTest, TemplateThatUsesItselfIsReported) {  // even if each copy would contain two more
    world["templates/UI_Ring.json"] =
        R"({ "children": [{ "use": "Assets/Prefabs/UI/UI_Ring" }, { "use": "Assets/Prefabs/UI/UI_Ring" }] })";
    Pack(world);
    t.ExpectError("UI_Ring.prefab uses itself");
    EXPECT_TRUE(Open("prefabs/ui/ui_ring")->Load<Template>("Assets/Prefabs/UI/UI_Ring.prefab")->Make());
}

TEST_F(BundleTest, ErrorInAUsedTemplateKeepsItsSiblings) {
    world["templates/UI_Stamp.json"] = R"({ "field": 5 })";
    world["templates/UI_Letter.json"] =
        R"({ "children": [{ "use": "Assets/Prefabs/UI/UI_Stamp" }, { "use": "Assets/Prefabs/UI/UI_Stamp" }, { "name": "Text" }] })";
    Pack(world);
    Ref<Bundle> stamp = Open("prefabs/ui/ui_stamp");
    t.ExpectError("UI_Stamp.prefab: a text expected, found 5");
    EXPECT_EQ(Open("prefabs/ui/ui_letter")->Load<Template>("Assets/Prefabs/UI/UI_Letter.prefab")->Make()->Count(), 3);
}

TEST_F(BundleTest, SpriteBorderIsReadFromTheImageFile) {
    const std::string title = "ArtRes/UI/common/title.png";
    world["assets/" + title] = ::Files::Read(std::string(kSourceFolder) + "/sample/assets/" + title).value();
    Pack(world);
    Ref<Bundle> common = Open("ui/common");
    EXPECT_EQ(common->Load<Sprite>("Assets/" + title)->border, Vec4(48, 4, 48, 4));
    EXPECT_EQ(common->Load<Sprite>(panel)->border, Vec4(0));
}

TEST_F(BundleTest, PackerReportsTheLineOfAJsonSyntaxError) {
    const std::string pack = std::string(kBuildFolder) + "/pack '" + App::dataFolder + "/world' '" + App::dataFolder +
                             "/world/no sources' '" + App::dataFolder + "/key' '" + App::dataFolder + "/none' 2>&1";
    const std::tuple<const char*, const char*, int> rows[] = {{R"({"_id": 1})", R"({"_id": 2})", 2},  // missing comma
                                                              {R"({"_id": 1},)", R"({"_id": 2},)", 3},  // superfluous comma
                                                              {R"({"_id": 1, "Icon: "a\""},)", R"({"_id": 2})", 2},
                                                              {R"({"_id": 1},)", R"({"_id": 0x2})", 3},
                                                              {R"({"_id": 1, "Stars": [1, 2},)", R"({"_id": 2})", 2}};
    for (const auto& [first, second, line] : rows) {
        std::ofstream(App::dataFolder + "/world/tables/Hero.json") << "{ \"tvq\": [\n" << first << '\n' << second << "\n] }";
        std::unique_ptr<FILE, int (*)(FILE*)> said(popen(pack.c_str(), "r"), &pclose);
        char text[200] = "";
        EXPECT_TRUE(std::fgets(text, sizeof text, said.get()));
        EXPECT_THAT(text, testing::StartsWith("pack: tables/Hero.json, line " + std::to_string(line) + ": ")) << first << second;
    }
}

TEST_F(BundleTest, TruncatedImageIsReportedAndSkipped) {
    const std::string title = "ArtRes/UI/common/title.png";
    world["assets/" + title] = ::Files::Read(std::string(kSourceFolder) + "/sample/assets/" + title).value().substr(0, 60);
    Pack(world);
    t.ExpectError("it is damaged or not an image");
    EXPECT_FALSE(Open("ui/common")->Load<Sprite>("Assets/" + title));
}

TEST_F(BundleTest, SoundsHaveTheirRealLength) {
    std::string piped = SilentWav(2);
    piped.replace(piped.find("data") + 4, 4, 4, '\xFF');  // the size that is written if it is unknown
    world["assets/ArtRes/Sound/piped.wav"] = piped;
    world["assets/ArtRes/Sound/opus.ogg"] = "OggS" + std::string(2, '\0') + "\x80\xBB" + std::string(6, '\0') + "OpusHead";
    Pack(world);
    Ref<Bundle> sounds = Open("sound");
    EXPECT_NEAR(sounds->Load<AudioClip>("Assets/ArtRes/Sound/piped.wav")->length, 2, 0.01);
    EXPECT_EQ(sounds->Load<AudioClip>("Assets/ArtRes/Sound/opus.ogg")->length, 1);
}

TEST_F(BundleTest, ADamagedBundleIsReportedAndSkipped) {
    std::string bytes = Bytes("ui/common");
    t.ExpectError("cut is not a valid bundle");
    EXPECT_FALSE(Bundle::Open(bytes.substr(0, bytes.size() / 2), "cut"));
    t.ExpectError("text is not a valid bundle");
    EXPECT_FALSE(Bundle::Open("<html>404</html>", "text"));
    t.ExpectError(std::string("flipped: ") + panel);
    bytes[bytes.size() / 2] ^= 1;
    EXPECT_FALSE(Bundle::Open(bytes, "flipped")->Load<Sprite>(panel));
}

TEST_F(BundleTest, LoadedSceneReplacesTheOthersAtTheEndOfTheFrame) {
    Ref<Node> old = Node::Make("Old"), kept = Node::Make("Kept");
    kept->KeepAcrossScenes();
    SceneLoad load = Open("scenes")->LoadScene("Main", false);
    EXPECT_TRUE(old);
    t.Step();
    EXPECT_TRUE(load.Done() && !old && kept && Scenes::Find("Ground") && !Scenes::Find("Sky"));
    EXPECT_TRUE(Scenes::Active()->fog);
    Scenes::Unload(Scenes::Active());
    t.Step();
    EXPECT_FALSE(Scenes::Find("Ground"));
}

TEST_F(BundleTest, BuiltInAssetsAreLoadedByNameWithoutPath) {
    EXPECT_EQ(BuiltIn::Load<TextAsset>("GameVersion")->text, R"({ "ver": "7" })");
    EXPECT_FALSE(BuiltIn::Load<Template>("GameVersion"));
}

TEST_F(BundleTest, SpriteBorderIsAlsoReadAfterTheImageData) {
    const std::string button = ::Files::Read(std::string(kSourceFolder) + "/sample/assets/ArtRes/UI/common/button.png").value();
    // The positions of its chunks. Each begins with its length, in four bytes before its name.
    const std::size_t text = button.find("tEXtBorder") - 4;
    const std::size_t pixels = button.find("IDAT") - 4;
    const std::size_t end = button.find("IEND") - 4;
    world["assets/ArtRes/UI/common/button.png"] =
        button.substr(0, text) + button.substr(pixels, end - pixels) + button.substr(text, pixels - text) + button.substr(end);
    Pack(world);
    EXPECT_EQ(Open("ui/common")->Load<Sprite>("Assets/ArtRes/UI/common/button.png")->border, Vec4(22));
}

TEST_F(BundleTest, BundledImageTakesPrecedenceOverTheBuiltInOne) {
    world["builtin/templates/Launch.json"] = R"({ "Image": "Assets/ArtRes/UI/common/panel.png" })";
    Pack(world);
    auto shown = [] { return BuiltIn::Load<Template>("Launch")->Make()->Get<Image>()->sprite; };
    EXPECT_TRUE(shown()) << "the image should be available before any bundle is open";
    Ref<Bundle> common = Open("ui/common");
    EXPECT_EQ(FindAsset(PointerTo<Sprite>, panel), common->Load<Sprite>(panel));
}

TEST(SignatureTest, OnlyTheSignedBytesPass) {  // RFC 8032, the second test
    std::string key = "3d4017c3e843895a92b70aa74d1b7ebc9c982ccf2ec4968cc0cd55f12af4660c";
    std::string signature =
        "92a009a9f0d4cab8720e820b5f642540a2b27b5416503f8fb3762223ebdb69da085ac1e43e15996e458f3613d0f11d8c387b2eaeb4302aeeb00d2916"
        "12bb0c00";
    EXPECT_TRUE(VerifySignature("\x72", signature, key));
    EXPECT_FALSE(VerifySignature("\x73", signature, key));
    EXPECT_FALSE(VerifySignature("\x72", signature.substr(2), key));
    EXPECT_FALSE(VerifySignature("\x72", signature, ""));
}
