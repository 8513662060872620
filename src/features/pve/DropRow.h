#pragma once
#include "ui/UIBaseItem.h"

class UI_ItemCellUnserval;

// A row of items in a list of what can be found or was won. A tap on one tells about it.
//
//     auto row = list.NewRow<UI_LevelNodeDropItemBase>("NodeAwardItemPrefab");
//     row->SetItems(index, ids, amounts);
class UI_LevelNodeDropItemBase : public UIBaseItem {
    FIELDS(UI_LevelNodeDropItemBase, UIBaseItem, mGridArray)
public:
    static int RowCount(const std::vector<int>& ids, int perRow);
    void SetItems(int row, std::vector<int> ids, std::vector<int> amounts);  // those of that row of the list
    void SetItems(int row, std::vector<int> ids);  // without amounts

    std::vector<Ref<UI_ItemCellUnserval>> mGridArray;

private:
    void ShowItem(Ref<UI_ItemCellUnserval> cell, int id, std::int64_t amount, bool showAmount);
};
