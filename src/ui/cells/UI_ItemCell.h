#pragma once
#include "ui/cells/ItemCellBase.h"

// Shows the job that a piece of equipment is made for, if the cell has images for it. Hides them for other items.
void ShowEquipmentJob(int itemTabId, UIBaseElement& cell, const Ref<Image>& back, const Ref<Image>& sign);

// Shows an item in a list: icon, quality, amount and stars. OnSelectedItem reports clicks; most windows then open DetailsTips.
//
//     cell->SetItemUI(row, 12, true);
//     cell->OnSelectedItem = {this, &UI_BagPanel::ClickItem};
class UI_ItemCell : public ItemCellBase {
    FIELDS(UI_ItemCell, ItemCellBase, m_GridBackdrop, m_ItemBackdrop, m_ItemBackdropRim, m_OwnItemNum)
    OPTIONAL_FIELDS(UI_ItemCell, mEquipCarrerType, mEquipCarrerBk, OnSelectedItem)
public:
    Slot<int, Ref<Node>> OnSelectedItem;  // item id, and the node of the frame, next to which a tip can be placed
    Ref<Node> m_GridBackdrop;

    // The amount is shown if it is above 0 and either `_showNum` is set or the item is a fragment.
    virtual void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum);
    void SelectedItem() override;
    virtual void SetTurnItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, bool _IsGray);
    void SetCarrer(int _itemTabId);  // shows the job that the item is made for

protected:
    void Fill(const ItemData& item, std::int64_t amount, bool showAmount);

    Ref<Image> m_ItemBackdrop, m_ItemBackdropRim;
    Ref<Text> m_OwnItemNum;
    Ref<Image> mEquipCarrerType, mEquipCarrerBk;
};

// An item cell that also shows the camp of a hero's fragment. It shows every amount above 0, even without `_showNum`.
class UI_ItemCellWithCamp : public UI_ItemCell {
    FIELDS(UI_ItemCellWithCamp, UI_ItemCell, m_ChipSignObj, m_ChipCampType)
public:
    void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) override;

private:
    Ref<Node> m_ChipSignObj;
    Ref<Image> m_ChipCampType;
};

// An item cell that is filled from single values. For things that are not items, such as heroes required as material. Clicks also
// report the amount.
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
    void IsEmpty();  // despite its name, empties the cell
    void SelectedItem() override;

private:
    Ref<Text> mRoleLevelDesc;
};
