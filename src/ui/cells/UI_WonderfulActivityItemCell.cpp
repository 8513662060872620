/*
 * Shows a reward from the item table and reports a click with the item's id through
 * OnSelectedItem. ShowAwards fills a row of cells from two parallel lists, and ShowTipsOnClick
 * connects the clicks to the item tips. The two can be called in either order, because the id is
 * read at the time of the click.
 */
#include "ui/cells/UI_WonderfulActivityItemCell.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/ItemStars.h"
#include "ui/tips/DetailsTips.h"

void UI_WonderfulActivityItemCell::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_WonderfulActivityItemCell::SelectedItem);
    if (m_ItemName) m_ItemName->text.clear();
}

void UI_WonderfulActivityItemCell::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_itemTabId);
}

void UI_WonderfulActivityItemCell::SetShowState(bool _show) {
    HOTFIX(SetShowState, _show);
    SetActive(_show);
}

void UI_WonderfulActivityItemCell::SetItemStarState(int iStarLv) {
    HOTFIX(SetItemStarState, iStarLv);
    ItemStars::ShowFirst(m_ItemStars, iStarLv);
}

void UI_WonderfulActivityItemCell::SetItemUI(int _itemTabId, std::int64_t _num, bool _isMask) {
    HOTFIX(SetItemUI, _itemTabId, _num, _isMask);
    m_itemTabId = _itemTabId;
    auto item = TableWrapper<ItemData>::Instance->GetData(_itemTabId);
    // Also shows a cell again that an earlier unknown item had hidden.
    SetShowState(item != nullptr);
    if (!item) return;
    const ItemStars stars{mItemStarObj, mHeroStarObj, mChipObj, m_CampIcon, m_ItemStars, m_HeroStars};
    stars.Show(*this, ItemStars::StarInfo::Of(*item));
    m_ItemNum->text = Global::SetCurrencyShow(_num);
    if (m_ItemName) m_ItemName->text = Global::GetString(item->Name);
    SetItemQuality(m_QualityBk, m_Framebk, item->Quality);
    SetImageSprite(m_ItemIcon, item->Icon, false);
    mMaskObj->SetActive(_isMask);
}

// Closes gaps: ids {0, 5, 7} with amounts {1, 2, 3} put item 5 with amount 2 in the first cell and
// item 7 with amount 3 in the second. A third cell is hidden.
void ShowAwards(std::span<const Ref<UI_WonderfulActivityItemCell>> cells, Awards awards, bool taken) {
    const std::size_t end = std::min(awards.ids.size(), awards.amounts.size());
    std::size_t next = 0;
    for (const Ref<UI_WonderfulActivityItemCell>& cell : cells) {
        while (next < end && awards.ids[next] < 1) ++next;
        cell->SetShowState(next < end);
        // The loop goes on after the last reward, because the remaining cells must still be
        // hidden.
        if (next == end) continue;
        // An id that is missing from the item table hides the cell again, but still uses it up.
        cell->SetItemUI(awards.ids[next], awards.amounts[next], taken);
        ++next;
    }
}

void ShowTipsOnClick(std::span<const Ref<UI_WonderfulActivityItemCell>> cells) {
    for (const Ref<UI_WonderfulActivityItemCell>& cell : cells) cell->OnSelectedItem = Slot<int>(&ShowItemTip);
}
