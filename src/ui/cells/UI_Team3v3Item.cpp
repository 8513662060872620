/*
 * Fills a reward cell from the item table and opens the item's description on a click. SetItemUI
 * keeps the item id, which ShowItem reads when the click comes. ShowRewards spreads two parallel
 * lists over a row of cells.
 */
#include "ui/cells/UI_Team3v3Item.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemStars.h"
#include "ui/tips/DetailsTips.h"

void UI_Team3v3Item::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_Team3v3Item::ShowItem);
}

void UI_Team3v3Item::ShowItem() {
    HOTFIX(ShowItem);
    ShowEquipmentTip(m_itemTabId);
}

void UI_Team3v3Item::SetItemStarState(int iStarLv) {
    HOTFIX(SetItemStarState, iStarLv);
    ItemStars::ShowFirst(m_ItemStars, iStarLv);
}

void UI_Team3v3Item::SetItemUI(int _itemTabId, std::int64_t _num) {
    HOTFIX(SetItemUI, _itemTabId, _num);
    m_itemTabId = _itemTabId;
    auto item = TableWrapper<ItemData>::Instance->GetData(_itemTabId);
    if (!item) return;
    const ItemStars stars{mItemStarObj, mHeroStarObj, mChipObj, m_CampIcon, m_ItemStars, m_HeroStars};
    stars.Show(*this, ItemStars::StarInfo::Of(*item));
    m_ItemNum->text = Global::SetCurrencyShow(_num);
    SetItemQuality(mIconbK, mFrameBk, item->Quality);
    SetImageSprite(m_ItemIcon, item->Icon, false);
}

void ShowRewards(std::span<const Ref<UI_Team3v3Item>> cells, std::span<const int> ids, std::span<const int> amounts) {
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // Cells and rewards are matched by index, so ids {5, 0, 7} fill the first and third cells
        // and hide the second. The length check must come first, because it keeps ids[i] within
        // the shorter list.
        const bool hasReward = i < std::min(ids.size(), amounts.size()) && ids[i] > 0;
        cells[i]->SetActive(hasReward);
        if (hasReward) cells[i]->SetItemUI(ids[i], amounts[i]);
    }
}
