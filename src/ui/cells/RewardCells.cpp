/*
 * Puts rewards into item cells and makes a click open the item's description. ShowRewards goes
 * through all cells, so those left from a longer list are cleared.
 */
#include "ui/cells/RewardCells.h"

#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "ui/tips/DetailsTips.h"

void ShowReward(UI_ItemCell& cell, int item, std::int64_t amount) {
    auto row = TableWrapper<ItemData>::Instance->GetData(item);
    cell.SetActive(row != nullptr);
    if (row) cell.SetItemUI(row, amount, true);
    cell.OnSelectedItem = {&cell, [](int id) { ShowItemTip(id); }};
}

void ShowRewards(std::span<const Ref<UI_ItemCell>> cells, std::span<const int> ids, std::span<const int> amounts) {
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // With 3 ids but 2 amounts, only two rewards are shown. The other cells get item 0.
        const bool hasReward = i < ids.size() && i < amounts.size();
        ShowReward(*cells[i], hasReward ? ids[i] : 0, hasReward ? amounts[i] : 0);
    }
}
