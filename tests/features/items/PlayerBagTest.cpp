/*
 * Tests how the player's data sorts items into bags, counts and finds them, and groups the
 * equipment that can be composed. No window or server is involved: the fixture loads small tables,
 * initializes the player's items, and the tests call the methods directly.
 */
#include <gmock/gmock.h>

#include "data/PlayerData.h"
#include "support/SampleTables.h"
#include "support/Test.h"

using testing::ElementsAre;

namespace {
struct PlayerBagTest : PlayerTest {
    SampleTables tables;
    PlayerData player;

    PlayerBagTest() {
        tables.Load<ItemData>("Item", R"(
            {"_id": 1001, "Type": 1, "Quality": 3}, {"_id": 1002, "Type": 1, "Quality": 5}, {"_id": 1003, "Type": 1, "Quality": 3},
            {"_id": 2001, "Type": 2, "Quality": 1}, {"_id": 9001, "Type": 9}, {"_id": 9005, "Type": 5},
            {"_id": 4001, "Type": 4, "ClassID": 2, "Quality": 6, "Number": 5}, {"_id": 4002, "Type": 4, "ClassID": 1, "Number": 10})");
        tables.Load<EquipData>(
            "Equip",
            R"({"_id": 2003, "Pos": 1, "NowID": 5}, {"_id": 2001, "Pos": 1, "NowID": 4}, {"_id": 2002, "Pos": 5, "NowID": 4})");
        player.InitItems();
    }

    std::vector<int> Bag(BagItemType type) {
        std::vector<int> ids;
        for (const auto& item : player.m_BagItems[type]) ids.push_back(item->m_tableId);
        return ids;
    }
};
}  // namespace

TEST_F(PlayerBagTest, ItemsAreSortedIntoBags) {
    for (int id : {1001, 9001, 1003, 2001, 9005, 1002, 4001, 4002}) player.AddItem(id, 4);
    // The higher quality comes first and the lower id decides between equals: 1002 has quality 5,
    // the others 3.
    EXPECT_THAT(Bag(BagItemType::Props), ElementsAre(1002, 1001, 1003));
    // Quality does not decide here: 4002 comes first without having one.
    EXPECT_THAT(Bag(BagItemType::Chip), ElementsAre(4002, 4001));
    // The added items have five types but yield four bags. An item is still counted by its id, as
    // 9001 shows.
    EXPECT_EQ(player.m_BagItems.size(), 4u);
    EXPECT_EQ(player.GetItem(2001)->m_equipData->Pos, 1);
    EXPECT_EQ(player.GetItemCount(9001), 4);
    // The index counts only items of the given quality: 1001 is blue item 0 and 1003 is blue item
    // 1. An index past the end gives null.
    EXPECT_EQ(player.GetItemByBagTypeWithIndex(BagItemType::Props, 1, ItemQualityEnum::Blue)->m_tableId, 1003);
    EXPECT_FALSE(player.GetItemByBagTypeWithIndex(BagItemType::Props, 3, ItemQualityEnum::None));
    EXPECT_EQ(player.GetItemsCountByBagType(BagItemType::Props, ItemQualityEnum::Blue), 2);

    // Four fragments are too few for both chips, which need 5 and 10. The fifth one completes
    // 4001.
    EXPECT_FALSE(player.IsChipShowRedPoint());
    auto chip = player.GetItem(4001);
    chip->m_num = 5;
    player.UpdateItem(chip);
    EXPECT_TRUE(player.IsChipShowRedPoint());
    player.DelItem(4001);
    // Deleting an item that is already gone must do no harm.
    player.DelItem(4001);
    EXPECT_FALSE(player.IsChipShowRedPoint());
    EXPECT_EQ(player.GetItemCount(4001), 0);
    EXPECT_EQ(chip->m_tableId, 4001);  // a window may still show it
}

TEST_F(PlayerBagTest, UnknownItemIsIgnored) {
    t.ExpectError("item 77");
    player.AddItem(77, 1);
    EXPECT_FALSE(player.GetItem(77));
}

TEST_F(PlayerBagTest, ComposableEquipmentIsListedBySlot) {
    player.GetAllEquipMixFromTable();
    EXPECT_THAT(player.m_EquipMixIdsFromTable, ElementsAre(2001, 2002, 2003));
    // Pos 1 is the weapon slot. The ids are in ascending order, although the table lists 2003
    // first.
    EXPECT_THAT(player.m_MixEquipTabIdByType.at(enumWearEquipPosType::Weapon), ElementsAre(2001, 2003));
}
