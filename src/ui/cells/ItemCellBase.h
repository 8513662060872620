/*
 * Declares the shared base of item cells, which keeps the id of the shown item and the images that
 * the protected helpers fill. Derived cells call ShowItem with their own background and frame, and
 * read the id back in SelectedItem.
 */
#pragma once
#include "ui/UIBaseItem.h"
#include "ui/cells/ItemStars.h"

struct ItemData;

// Base of all cells that show one item. Derived classes define what a click does.
class ItemCellBase : public UIBaseItem {
    FIELDS(ItemCellBase, UIBaseItem, m_SelectedBtn, m_ItemIcon, m_CampIcon, m_ItemStars, m_HeroStars, mChipObj, mHeroStarRoot,
           mItemStarRoot)
public:
    // Stays 0 until a cell has been given an item.
    int m_itemTabId = 0;
    Ref<Button> m_SelectedBtn;

    void Init() {}
    virtual void SelectedItem() = 0;
    void SetItemStarState(int iStarLv);

    void Awake() override;

protected:
    void ShowItem(const ItemData& item, Ref<Image> back, Ref<Image> frame);
    void ShowStars(const ItemStars::StarInfo& info);
    void SetGreyedOut(bool grey, Ref<Image> back, Ref<Image> frame);

    Ref<Image> m_ItemIcon, m_CampIcon;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::array<Ref<Image>, 5> m_HeroStars;
    Ref<Node> mChipObj, mHeroStarRoot, mItemStarRoot;
};
