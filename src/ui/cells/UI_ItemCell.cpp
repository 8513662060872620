#include "ui/cells/UI_ItemCell.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_ItemCell::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_itemTabId, m_GridBackdrop);
}

void UI_ItemCell::SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) {
    HOTFIX(SetItemUI, _data, _ownerNum, _showNum);
    Fill(*_data, _ownerNum, _showNum);
    SetCarrer(m_itemTabId);
}

void UI_ItemCell::Fill(const ItemData& item, std::int64_t amount, bool showAmount) {
    HOTFIX(Fill, item, amount, showAmount);
    ShowItem(item, m_ItemBackdrop, m_ItemBackdropRim);
    m_OwnItemNum->text = Global::SetCurrencyShow(amount);
    m_OwnItemNum->SetEnabled(showAmount || item.Type == static_cast<int>(BagItemType::Chip));
    m_OwnItemNum->SetActive(amount > 0);
}

void UI_ItemCell::SetCarrer(int _itemTabId) {
    HOTFIX(SetCarrer, _itemTabId);
    ShowEquipmentJob(_itemTabId, *this, mEquipCarrerBk, mEquipCarrerType);
}

void ShowEquipmentJob(int itemTabId, UIBaseElement& cell, const Ref<Image>& back, const Ref<Image>& sign) {
    auto equip = TableWrapper<EquipData>::Instance->GetData(itemTabId);
    const bool hasJob = equip && equip->Job > 0;
    for (const Ref<Image>& part : {back, sign})
        if (part) part->SetEnabled(hasJob);
    if (hasJob && sign) cell.SetJobIcon(sign, equip->Job);
}

void UI_ItemCell::SetTurnItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, bool _IsGray) {
    HOTFIX(SetTurnItemUI, _data, _ownerNum, _showNum, _IsGray);
    Fill(*_data, _ownerNum, _showNum);
    SetGreyedOut(_IsGray, m_ItemBackdrop, m_ItemBackdropRim);
}

// ---- Cell with a camp
void UI_ItemCellWithCamp::SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) {
    HOTFIX(SetItemUI, _data, _ownerNum, _showNum);
    UI_ItemCell::SetItemUI(_data, _ownerNum, _showNum);
    m_OwnItemNum->SetEnabled(_ownerNum > 0);
    ItemStars::StarInfo info = ItemStars::StarInfo::Of(*_data);
    m_ChipSignObj->SetActive(info.heroFragment);
    m_ChipCampType->SetActive(info.heroFragment && info.camp >= 1);
    if (info.heroFragment && info.camp >= 1) SetGroupIcon(m_ChipCampType, info.camp);
}

// ---- Cell filled from single values
void UI_ItemCellUnserval::SetItemUI(bool _isChip, bool _showOwnerNum, bool _showRoleLevel, int _itemTabId, int _starNum,
                                    std::int64_t _OwnerNum, int _itemQualtiy, std::string _iconPath, int _roleLv,
                                    bool _isHeroFragment, int _itemGroup) {
    HOTFIX(SetItemUI, _isChip, _showOwnerNum, _showRoleLevel, _itemTabId, _starNum, _OwnerNum, _itemQualtiy, _iconPath, _roleLv,
           _isHeroFragment, _itemGroup);
    mSelectedItemTabId = _itemTabId;
    mItemRemainNum = _OwnerNum;
    m_ItemIcon->SetEnabled(true);
    ShowStars({_starNum, _isChip, _isChip && _isHeroFragment, _itemGroup});
    if (mRoleLevelDesc) {
        mRoleLevelDesc->SetEnabled(_isChip && _showRoleLevel);
        mRoleLevelDesc->text = std::to_string(_roleLv);
    }
    m_OwnItemNum->SetEnabled(_showOwnerNum);
    m_OwnItemNum->text = std::to_string(_OwnerNum);
    SetImageSprite(m_ItemIcon, _iconPath, false);
    SetItemQuality(m_ItemBackdrop, m_ItemBackdropRim, _itemQualtiy);
}

void UI_ItemCellUnserval::IsEmpty() {
    HOTFIX(IsEmpty);
    m_ItemIcon->SetEnabled(false);
    mItemStarRoot->SetActive(false);
    mHeroStarRoot->SetActive(false);
    if (mRoleLevelDesc) mRoleLevelDesc->SetEnabled(false);
    m_OwnItemNum->SetEnabled(false);
}

void UI_ItemCellUnserval::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItemFunc.Call(mSelectedItemTabId, mItemRemainNum, m_GridBackdrop);
}
