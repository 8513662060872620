#include "platform/render/Material.h"

#include <filesystem>
#include <fstream>

#include "platform/assets/AssetKind.h"
#include "platform/render/RenderTexture.h"
#include "platform/render/Renderer.h"
#include "support/Paths.h"
#include "support/Test.h"

using MaterialTest = PlayerTest;

TEST_F(MaterialTest, MaterialValuesOverrideTheShadersDefaults) {
    Ref<Material> material = Material::Make(Shader::Find("Battle/Self-Illumin/Diffuse"));
    EXPECT_EQ(material->Get<float>("_TransVal"), 1) << "should be the shader's default";
    material->Set("_TransVal", 0.25F);
    material->Set("_Color", Color{1, 0.5F, 0, 1});
    EXPECT_EQ(material->Get<float>("_TransVal"), 0.25F);
    EXPECT_EQ(material->Get<Vec4>("_Color"), Vec4(1, 0.5F, 0, 1));
    EXPECT_FALSE(material->Has("_Bloom"));
    material->Set("_Bloom", 7.0F);
    EXPECT_EQ(material->Get<float>("_Bloom"), 0) << "a value that the shader does not declare should be ignored";
    EXPECT_FALSE(Shader::Find("No/Such"));
    EXPECT_EQ(Material::Make(Shader::Find("Water/Simple"))->Tag("WATERMODE"), "Reflective");
}

TEST_F(MaterialTest, AMaterialFileIsRead) {
    Owned<Texture> texture = MakeOwned<Texture>();
    Owned<Material> material = MakeOwned<Material>();
    JsonText file(R"({"shader": "UI/FlowLight", "queue": 3100, "keywords": ["FAST"], "_Speed": 2, "_MainTex": "Assets/a.png"})");
    material->ReadJson(file.Root(),
                       [&](std::string_view path) { return path == "Assets/a.png" ? Ref<Texture>(texture) : Ref<Texture>(); });
    EXPECT_EQ(material->Get<int>("_Speed"), 2);
    EXPECT_EQ(material->mainTexture, Ref<Texture>(texture));
    EXPECT_EQ(material->Queue(), 3100);
    EXPECT_TRUE(material->keywords.contains("FAST"));
    JsonText wrong(R"({"shader": "No/Such"})");
    EXPECT_THROW(material->ReadJson(wrong.Root(), [](std::string_view) { return Ref<Texture>(); }), std::invalid_argument);
}

TEST_F(MaterialTest, RendererCopiesSharedMaterialsOnlyOnce) {
    Owned<Material> shared = MakeOwned<Material>();
    shared->shader = Shader::Find("Unlit/Texture");
    Ref<Renderer> renderer = Node::Make("model")->Add<Renderer>();
    renderer->materials = {shared, {}, Material::Make(shared->shader)};
    std::vector<Ref<Material>> before = renderer->materials, own = renderer->OwnMaterials();
    ASSERT_EQ(own.size(), 3U);
    EXPECT_NE(own[0], before[0]);
    EXPECT_FALSE(own[1]);
    EXPECT_EQ(own[2], before[2]);
    EXPECT_EQ(renderer->OwnMaterials(), own);
}

TEST_F(MaterialTest, ReleasedTexturesAreReusedForTheSameSize) {
    Ref<RenderTexture> first = RenderTexture::Temp(64, 32);
    RenderTexture::Release(first);
    RenderTexture::Release(first);
    EXPECT_NE(RenderTexture::Temp(32, 64), first);
    EXPECT_EQ(RenderTexture::Temp(64, 32), first);
    EXPECT_NE(RenderTexture::Temp(64, 32), first) << "a texture in use should not be handed out again";
}

TEST_F(MaterialTest, SampleMaterialsAreLoadedAsAssets) {
    auto folder = std::filesystem::path(kSourceFolder) / "sample/assets/ArtRes/Materials";
    std::map<std::string, bool> grey;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        std::ifstream file(entry.path());
        std::string path = entry.path().filename(), bytes(std::istreambuf_iterator<char>(file), {});
        Owned<Asset> made = AssetKind::Find(PointerTo<Material>, path)->make({path, bytes});
        grey[path] = dynamic_cast<Material&>(*made).Grey();
    }
    EXPECT_TRUE(grey.at("GrayMatMask.mat"));
    EXPECT_FALSE(grey.at("ColoredMatMask.mat"));
}
