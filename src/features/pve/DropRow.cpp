/*
 * Fills the cells of one row from lists that cover all rows. The caller gets the number of rows
 * from RowCount and passes the complete lists with the row's index to SetItems, which finds the
 * row's own part. This works if perRow equals the number of cells in mGridArray.
 */
#include "features/pve/DropRow.h"

#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

// Gives 0 past the end, so the last row may be partly filled and the amounts may be shorter than
// the ids.
static int ValueAt(const std::vector<int>& list, std::size_t i) { return i < list.size() ? list[i] : 0; }

int UI_LevelNodeDropItemBase::RowCount(const std::vector<int>& ids, int perRow) {
    HOTFIX_STATIC(UI_LevelNodeDropItemBase, RowCount, ids, perRow);
    if (perRow < 1) throw std::invalid_argument("a row needs at least one item");
    // Rounds up: 7 items with 5 per row give (7 + 4) / 5 = 2 rows, and an empty list gives 0.
    return (static_cast<int>(ids.size()) + perRow - 1) / perRow;
}

void UI_LevelNodeDropItemBase::SetItems(int row, std::vector<int> ids, std::vector<int> amounts) {
    HOTFIX(SetItems, row, ids, amounts);
    // Row 2 with 5 cells starts at item 10.
    std::size_t next = static_cast<std::size_t>(row) * mGridArray.size();
    for (const Ref<UI_ItemCellUnserval>& cell : mGridArray) {
        ShowItem(cell, ValueAt(ids, next), ValueAt(amounts, next), true);
        ++next;
    }
}

void UI_LevelNodeDropItemBase::SetItems(int row, std::vector<int> ids) {
    HOTFIX(SetItems, row, ids);
    std::size_t next = static_cast<std::size_t>(row) * mGridArray.size();
    for (const Ref<UI_ItemCellUnserval>& cell : mGridArray) {
        ShowItem(cell, ValueAt(ids, next), 0, false);
        ++next;
    }
}

void UI_LevelNodeDropItemBase::ShowItem(Ref<UI_ItemCellUnserval> cell, int id, std::int64_t amount, bool showAmount) {
    HOTFIX(ShowItem, cell, id, amount, showAmount);
    constexpr int kFragment = 4;  // ItemData::Type
    constexpr int kHeroFragment = 2001;  // ItemData::ClassID
    auto item = TableWrapper<ItemData>::Instance->GetData(id);
    // Sets both states, because a cell hidden for an unknown id may get a known item when the row
    // is filled again.
    cell->SetActive(static_cast<bool>(item));
    if (!item) return;
    cell->OnSelectedItemFunc = {this, [](int tabId) { ShowItemTip(tabId); }};
    const bool isFragment = item->Type == kFragment;
    const bool isHeroFragment = item->ClassID == kHeroFragment;
    const bool showLevel = false;  // items have no level
    cell->SetItemUI(isFragment, showAmount, showLevel, id, item->StarNum, amount, item->Quality, item->Icon, 0, isHeroFragment,
                    item->Group);
}
