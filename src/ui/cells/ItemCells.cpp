/*
 * Fills three kinds of item cells from an item id or a table row. Each looks up the row where
 * needed, lets ShowItem of the base class draw it, and adds its own number or visibility. A click
 * either passes the stored id to OnSelectedItem or opens the description directly.
 */
#include "ui/cells/ItemCells.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/CountDialog.h"
#include "ui/tips/DetailsTips.h"

template struct Registered<UI_ItemLine>;

// ---- Material
void UI_ItemWithMat::SetItemUI(int _itemTabId, std::int64_t _needNum, bool _isMat) {
    HOTFIX(SetItemUI, _itemTabId, _needNum, _isMat);
    auto row = TableWrapper<ItemData>::Instance->GetData(_itemTabId);
    // An unknown id leaves the cell as it was, including its visibility and mIsMore.
    if (!row) return;
    mChild->SetActive(true);
    ShowItem(*row, m_ItemBackdrop, m_ItemBackdropRim);
    // With 5 needed and 3 owned this is false, so the number turns red. With `_isMat` false it is
    // false too, but the next line then passes true for the colour.
    mIsMore = _isMat && OwnedAmount(_itemTabId) >= _needNum;
    m_NeedNum->text = PriceText(!_isMat || mIsMore, Global::SetCurrencyShow(_needNum));
}

void UI_ItemWithMat::SetTurnItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, bool _IsGray) {
    HOTFIX(SetTurnItemUI, _data, _ownerNum, _showNum, _IsGray);
    // The row must not be null. This does not activate mChild, so a cell hidden by HideItem stays
    // hidden.
    ShowItem(*_data, m_ItemBackdrop, m_ItemBackdropRim);
    SetGreyedOut(_IsGray, m_ItemBackdrop, m_ItemBackdropRim);
}

void UI_ItemWithMat::HideItem() {
    HOTFIX(HideItem);
    mChild->SetActive(false);
}

void UI_ItemWithMat::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_itemTabId);
}

// ---- Reward
void UI_AwardItemCell::SetItemUI(int _itemTabId, std::int64_t _num) {
    HOTFIX(SetItemUI, _itemTabId, _num);
    // Stored before the lookup, so a click reports this id even if the table lacks the item.
    m_itemTabId = _itemTabId;
    auto row = TableWrapper<ItemData>::Instance->GetData(_itemTabId);
    if (!row) return;
    ShowItem(*row, mBK, mFrame);
    m_ItemNum->text = std::to_string(_num);
}

void UI_AwardItemCell::SetShowState(bool _show) {
    HOTFIX(SetShowState, _show);
    SetActive(_show);
}

void UI_AwardItemCell::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_itemTabId);
}

// ---- Reward that shows its description
void UI_ItemAwardISItem::SetItemUI(bool _show, int _itemTabId) {
    HOTFIX(SetItemUI, _show, _itemTabId);
    mChildRoot->SetActive(_show);
    // A hidden cell keeps its former id and pictures.
    if (!_show) return;
    m_itemTabId = _itemTabId;
    if (auto row = TableWrapper<ItemData>::Instance->GetData(_itemTabId)) ShowItem(*row, mIconbK, mFrameBk);
}

void UI_ItemAwardISItem::SelectedItem() {
    HOTFIX(SelectedItem);
    ShowEquipmentTip(m_itemTabId);
}
