/*
 * Checks a table of asset paths against the bundle names that BundleNameOf gives for them.
 */
#include "loading/BundleName.h"

#include <gtest/gtest.h>

TEST(BundleNameTest, AssetPathsMapToTheirBundles) {
    // The rows show that "Assets/" and "ArtRes/" are dropped, spaces vanish ("City 1" gives
    // "City1"), and some files share their folder's bundle while others get their own. Display
    // prefabs lose their suffix in either case, and Knight12 its digits too.
    const char* const cases[][2] = {
        {"Assets/Table/Hero.bytes", "Table"},
        {"Assets/Skill/1001.json", "Skill"},
        {"Assets/HotPatchBytes/HotPatchDll.bytes", "HotPatchBytes"},
        {"Assets/ArtRes/UI/BuffIcon/chenmo.png", "UI/BuffIcon"},
        {"Assets/ArtRes/LoginBg/login.png", "LoginBg"},
        {"Assets/ArtRes/Materials/Battle - Base.mat", "Materials"},
        {"Assets/ArtRes/Map/City 1.jpg", "Map/City1"},
        {"Assets/Prefabs/EpicTitan 1.prefab", "Prefabs/EpicTitan1"},
        {"Assets/Prefabs/Map/Forest.prefab", "Prefabs/Map"},
        {"Assets/KV_Effects/Prefab/Skill/yaoshou.prefab", "KV_Effects/Prefab/Skill/yaoshou"},
        {"Assets/Prefabs/UI/RP_MainObj.prefab", "Prefabs/UI/RP_MainObj"},
        {"Assets/Prefabs/UI_Actor/Knight12_display.prefab", "Prefabs/Actor/Knight"},
        {"Assets/Prefabs/UI_Skin/Knight_DISPLAY.prefab", "Prefabs/UI_Skin/Knight"},
    };
    for (const auto& [path, bundle] : cases) EXPECT_EQ(BundleNameOf(path), bundle);
}
