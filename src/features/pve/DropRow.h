#pragma once
#include "ui/UIBaseItem.h"

class UI_ItemCellUnserval;

// A row in a list of rewards or of items that can be found. A tap on an item shows its description.
//
//     auto row = list.NewRow<UI_LevelNodeDropItemBase>("NodeAwardItemPrefab");
//     row->SetItems(index, ids, amounts);
class UI_LevelNodeDropItemBase : public UIBaseItem {
    FIELDS(UI_LevelNodeDropItemBase, UIBaseItem, mGridArray)
public:
    static int RowCount(const std::vector<int>& ids, int perRow);
    void SetItems(int row, std::vector<int> ids, std::vector<int> amounts);  // shows the items that belong to the row
    void SetItems(int row, std::vector<int> ids);  // without amounts

    std::vector<Ref<UI_ItemCellUnserval>> mGridArray;

private:
    void ShowItem(Ref<UI_ItemCellUnserval> cell, int id, std::int64_t amount, bool showAmount);
};
