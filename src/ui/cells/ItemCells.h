#pragma once
#include "ui/cells/ItemCellBase.h"

class UI_HeroHeadGridItem;

// Shows how many of an item are needed, in red if the player has fewer.
class UI_ItemWithMat : public ItemCellBase {
    FIELDS(UI_ItemWithMat, ItemCellBase, mChild, m_ItemBackdrop, m_ItemBackdropRim, m_NeedNum)
    OPTIONAL_FIELDS(UI_ItemWithMat, OnSelectedItem)
public:
    Slot<int> OnSelectedItem;
    bool mIsMore = false;  // the player has enough

    // `_isMat`: compares the number with what the player has. Otherwise it is never red, and mIsMore is false.
    void SetItemUI(int _itemTabId, std::int64_t _needNum, bool _isMat);
    void SetTurnItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, bool _IsGray);
    void HideItem();
    void SelectedItem() override;

private:
    Ref<Node> mChild;
    Ref<Image> m_ItemBackdrop, m_ItemBackdropRim;
    Ref<Text> m_NeedNum;
};

// A reward with its amount in full digits.
class UI_AwardItemCell : public ItemCellBase {
    FIELDS(UI_AwardItemCell, ItemCellBase, mBK, mFrame, m_ItemNum)
    OPTIONAL_FIELDS(UI_AwardItemCell, OnSelectedItem)
public:
    Slot<int> OnSelectedItem;

    void SetItemUI(int _itemTabId, std::int64_t _num);
    void SetShowState(bool _show);
    void SelectedItem() override;

private:
    Ref<Image> mBK, mFrame;
    Ref<Text> m_ItemNum;
};

// A reward that shows its description when clicked.
class UI_ItemAwardISItem : public ItemCellBase {
    FIELDS(UI_ItemAwardISItem, ItemCellBase, mChildRoot, mIconbK, mFrameBk)
public:
    void SetItemUI(bool _show, int _itemTabId);
    void SelectedItem() override;

private:
    Ref<Node> mChildRoot;
    Ref<Image> mIconbK, mFrameBk;
};

// An icon with a number, such as a potion in the dungeon.
struct itemcell {
    FIELDS(itemcell, void, itemIcon, itemnum)
    Ref<Image> itemIcon;
    Ref<Text> itemnum;
};

// A row of hero heads, for templates and patches.
class UI_ItemLine : public Component {
    FIELDS(UI_ItemLine, Component, heroGrid)
public:
    std::array<Ref<UI_HeroHeadGridItem>, 6> heroGrid;
};
