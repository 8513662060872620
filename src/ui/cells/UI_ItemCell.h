#pragma once
#include "ui/cells/ItemCellBase.h"

// The job that an equipment is made for, on a cell that has place for it. Other items have none.
void ShowJobOf(int itemTabId, UIBaseElement& cell, const Ref<Image>& back, const Ref<Image>& sign);

// One item wherever items are listed: icon, quality, amount, stars. A click reports the item to the window that owns the
// cell; most open DetailsTips for it.
//
//     cell->SetItemUI(row, 12, true);
//     cell->OnSelectedItem = {this, &UI_BagPanel::ClickItem};
class UI_ItemCell : public ItemCellBase {
    FIELDS(UI_ItemCell, ItemCellBase, m_GridBackdrop, m_ItemBackdrop, m_ItemBackdropRim, m_OwnItemNum)
    OPTIONAL_FIELDS(UI_ItemCell, mEquipCarrerType, mEquipCarrerBk, OnSelectedItem)
public:
    Slot<int, Ref<Node>> OnSelectedItem;  // the item's id, and the frame, beside which a tip may stand
    Ref<Node> m_GridBackdrop;

    // The amount is shown when it is above 0; that of things other than fragments only with `_showNum`.
    virtual void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum);
    void SelectedItem() override;
    virtual void SetTurnItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, bool _IsGray);
    void SetCarrer(int _itemTabId);  // the job that it is made for

protected:
    void Fill(const ItemData& item, std::int64_t amount, bool showAmount);

    Ref<Image> m_ItemBackdrop, m_ItemBackdropRim;
    Ref<Text> m_OwnItemNum;
    Ref<Image> mEquipCarrerType, mEquipCarrerBk;
};

// With a sign for the camp of a hero's fragment.
class UI_ItemCellWithCamp : public UI_ItemCell {
    FIELDS(UI_ItemCellWithCamp, UI_ItemCell, m_ChipSignObj, m_ChipCampType)
public:
    void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) override;

private:
    Ref<Node> m_ChipSignObj;
    Ref<Image> m_ChipCampType;
};

// Filled with single values: for what is no item, such as a hero that is asked for as material. A click reports the amount too.
class UI_ItemCellUnserval : public UI_ItemCell {
    FIELDS(UI_ItemCellUnserval, UI_ItemCell)
    OPTIONAL_FIELDS(UI_ItemCellUnserval, mRoleLevelDesc, OnSelectedItemFunc)
public:
    Slot<int, std::int64_t, Ref<Node>> OnSelectedItemFunc;
    int mSelectedItemTabId = 0;
    std::int64_t mItemRemainNum = 0;

    using UI_ItemCell::SetItemUI;
    void SetItemUI(bool _isChip, bool _showOwnerNum, bool _showRoleLevel, int _itemTabId, int _starNum, std::int64_t _OwnerNum,
                   int _itemQualtiy, std::string _iconPath, int _roleLv, bool _isHeroFragment, int _itemGroup);
    void IsEmpty();
    void SelectedItem() override;

private:
    Ref<Text> mRoleLevelDesc;
};
