#include "features/guild/boss/BossRewards.h"

#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "ui/tips/DetailsTips.h"

void ShowRewards(const std::array<Ref<UI_ItemCell>, 2>& cells, const TwoItems& items) {
    for (std::size_t i = 0; i < cells.size(); ++i) {
        auto item = TableWrapper<ItemData>::Instance->GetData(items[i].first);
        cells[i]->SetActive(item != nullptr);
        if (!item) continue;
        cells[i]->SetItemUI(item, items[i].second, true);
        cells[i]->OnSelectedItem = {cells[i].get(), [](int id) { ShowItemTip(id); }};
    }
}
