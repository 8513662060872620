/*
 * Checks when loads open bundles, how long they hold them and when they let go. The tests load
 * through the Loads object of an Album window, advance frames with t, and compare Held(), the
 * reference count of each bundle. Assets reach the window through its Show callback or through a
 * routine that waits for them.
 */
#include "loading/LoadManager.h"

#include <gmock/gmock.h>

#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/ABManager.h"
#include "platform/assets/Template.h"
#include "platform/files/Files.h"
#include "platform/ui/Image.h"
#include "support/PackageTest.h"

namespace {
using Counts = std::map<std::string, int>;

struct Album : Component {  // a window that shows an image
    FIELDS(Album, Component)
public:
    Loads m_loads;
    Ref<Sprite> shown;
    int callbacks = 0;
    void Show(Ref<Sprite> sprite) {
        shown = sprite;
        ++callbacks;
    }
    Routine Read(std::string picture, std::string text) {
        auto first = m_loads.Load<Sprite>(picture);
        co_await first;
        auto second = m_loads.Load<TextAsset>(text);
        co_await second;
        // Here callbacks holds the number of loads that delivered something: 2 if both did.
        callbacks = (first.Result() ? 1 : 0) + (second.Result() ? 1 : 0);
    }
};

struct LoadManagerTest : PackageTest {
    LoadManagerTest() {
        // The stage names the sword picture, which makes its bundle depend on "ui/icons".
        Pack({{"templates/Prefabs/Stage.json", R"({"Image":"Assets/ArtRes/UI/Icons/sword.png"})"},
              {"tables/Languages_en.json", R"({"tvq":[{"_id":7,"txt":"Größe 10"}]})"}});
        album = Node::Make("Album")->Add<Album>();
    }

    Counts Held() { return ABManager::Active->RefCounts(); }
    Ref<Album> album;
};

const std::string kStage = "Assets/Prefabs/Stage.prefab";
const std::string kSword = "Assets/ArtRes/UI/Icons/sword.png";

TEST_F(LoadManagerTest, LoadingATemplateLoadsTheBundlesItNeeds) {
    auto load = album->m_loads.Load<Template>(kStage);
    // Both bundles are counted as soon as Load returns, before a frame has passed.
    EXPECT_EQ(Held(), (Counts{{"prefabs/stage", 1}, {"ui/icons", 1}}));
    ASSERT_TRUE(t.Until([&] { return load.Done(); }));
    ASSERT_TRUE(load.Result());
    Ref<Node> stage = load.Result()->Make();
    ASSERT_TRUE(stage->Get<Image>()->sprite);
    EXPECT_EQ(stage->Get<Image>()->sprite->name, "sword");

    stage->Destroy();
    album->node().Destroy();
    t.Step();
    EXPECT_EQ(Held(), Counts());
    // The handle outlives the window, but its result becomes null once the template is gone.
    EXPECT_FALSE(load.Result());
    EXPECT_TRUE(Bundle::All().size() <= 1) << "only the built-in bundle should stay open";
}

TEST_F(LoadManagerTest, AssetOfAnOpenBundleIsLoadedAtOnce) {
    album->m_loads.Load<Sprite>(kSword, {album, &Album::Show});
    // The bundle is not open yet, so the callback must come later. The second load below finds it
    // open and calls back before Load returns, hence 2 without a step between.
    EXPECT_EQ(album->callbacks, 0);
    ASSERT_TRUE(t.Until([&] { return album->callbacks == 1; }));
    album->m_loads.Load<Sprite>(kSword, {album, &Album::Show});
    EXPECT_EQ(album->callbacks, 2);
    EXPECT_TRUE(album->shown);
    EXPECT_EQ(Held(), (Counts{{"ui/icons", 1}})) << "repeated loads should not add to the bundle's reference count";

    // Loads counts its calls for each asset although the bundle is counted once: after two loads,
    // the first Unload keeps the sprite and the second frees it.
    album->m_loads.Unload(kSword);
    EXPECT_TRUE(album->shown);
    album->m_loads.Unload(kSword);
    EXPECT_FALSE(album->shown);
    album->m_loads.Unload(kSword);  // a superfluous call has no effect
    EXPECT_EQ(Held(), Counts());
}

TEST_F(LoadManagerTest, SequentialLoadsTakeOneFrameEach) {
    album->StartRoutine(album->Read(kSword, "Assets/Table/Languages_en.bytes"));
    // Two loads, the second started only after the first has ended, fit into two frames.
    t.Step(2);
    EXPECT_EQ(album->callbacks, 2);
}

TEST_F(LoadManagerTest, ClosingAWindowReleasesItsPendingLoads) {
    std::vector<Coroutine<Ref<Sprite>>> loads;
    for (int i = 0; i < 3; ++i) loads.push_back(album->m_loads.Load<Sprite>(kSword, {album, &Album::Show}));
    // The window goes while its three loads are still pending.
    album->node().Destroy();
    t.Step(3);
    for (const auto& load : loads) EXPECT_TRUE(load.Done()) << "a pending load should end when its owner is destroyed";
    EXPECT_EQ(Held(), Counts());
    // References are gone at once, but the bundle itself may stay open a little longer.
    t.Step(3);
    EXPECT_TRUE(Bundle::All().size() <= 1);
}

TEST_F(LoadManagerTest, MissingAssetIsDeliveredAsNull) {
    // Covers a missing picture in an existing folder, an unknown folder, and a file that exists
    // but is a template and not a sprite. Each must still call back, with null.
    for (const char* path :
         {"Assets/ArtRes/UI/Icons/shield.png", "Assets/ArtRes/UI/Nowhere/shield.png", "Assets/Prefabs/Stage.prefab"}) {
        album->callbacks = 0;
        album->m_loads.Load<Sprite>(path, {album, &Album::Show});
        ASSERT_TRUE(t.Until([&] { return album->callbacks == 1; })) << path;
        EXPECT_FALSE(album->shown) << path;
    }
    // The failed loads are given up too, so no bundle may stay held afterwards.
    album->m_loads.Clear();
    EXPECT_EQ(Held(), Counts());
}

TEST_F(LoadManagerTest, TableIsDecryptedAndItsBundleClosed) {
    Utility::StartCoroutine(TableWrapper<LanguageData>::Load("Table/Languages_en"));
    ASSERT_TRUE(t.Until([] { return static_cast<bool>(TableWrapper<LanguageData>::Instance); }));
    EXPECT_EQ(TableWrapper<LanguageData>::Instance->GetData(7)->txt, "Größe 10");
    // Leaves time for the table's bundle to be released after its rows have been read.
    t.Run(6);
    EXPECT_EQ(Held(), Counts());

    // One missing table reports two errors: one with the asset's full path, one with the table's
    // name.
    t.ExpectError("Assets/Table/Heroes.bytes: the table is missing");
    t.ExpectError("Table/Heroes: not found");
    Utility::StartCoroutine(TableWrapper<LanguageData>::Load("Table/Heroes"));
    t.Run(1);
}
}  // namespace
