#pragma once
#include "ui/UIBaseItem.h"

// A reward with its amount, in the windows of activities and payments. It is masked once the player has collected it.
//
//     ShowAwards(mItems, {ids, amounts}, taken);  // hides the remaining cells
//     ShowTipsOnClick(mItems);                    // a click opens the item's description
class UI_WonderfulActivityItemCell : public UIBaseItem {
    FIELDS(UI_WonderfulActivityItemCell, UIBaseItem, m_SelectedBtn, m_ItemIcon, m_CampIcon, m_QualityBk, m_Framebk, m_ItemNum,
           mChipObj, mHeroStarObj, mItemStarObj, mMaskObj, m_ItemStars, m_HeroStars)
    OPTIONAL_FIELDS(UI_WonderfulActivityItemCell, m_ItemName, m_itemTabId, OnSelectedItem)
public:
    Slot<int> OnSelectedItem;
    int m_itemTabId = 0;

    void Init() {}
    void SetShowState(bool _show);
    void SetItemUI(int _itemTabId, std::int64_t _num, bool _isMask);
    void SetItemStarState(int iStarLv);
    void SelectedItem();

    void Awake() override;

private:
    Ref<Button> m_SelectedBtn;
    Ref<Image> m_ItemIcon, m_CampIcon, m_QualityBk, m_Framebk;
    Ref<Text> m_ItemNum, m_ItemName;
    Ref<Node> mChipObj, mHeroStarObj, mItemStarObj, mMaskObj;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::array<Ref<Image>, 5> m_HeroStars;
};

struct Awards {
    std::span<const int> ids, amounts;  // ids below 1 are skipped; the shorter list defines the number of rewards
};

void ShowAwards(std::span<const Ref<UI_WonderfulActivityItemCell>> cells, Awards awards, bool taken = false);
void ShowTipsOnClick(std::span<const Ref<UI_WonderfulActivityItemCell>> cells);
