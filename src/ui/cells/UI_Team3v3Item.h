#pragma once
#include "ui/UIBaseItem.h"

// A reward in the lists of arenas and bosses. A click opens its description.
class UI_Team3v3Item : public UIBaseItem {
    FIELDS(UI_Team3v3Item, UIBaseItem, m_SelectedBtn, m_ItemIcon, m_CampIcon, mFrameBk, mIconbK, m_ItemNum, mChipObj,
           mHeroStarObj, mItemStarObj, m_ItemStars, m_HeroStars)
    OPTIONAL_FIELDS(UI_Team3v3Item, m_itemTabId)
public:
    int m_itemTabId = 0;

    void SetItemUI(int _itemTabId, std::int64_t _num);
    void SetItemStarState(int iStarLv);
    void ShowItem();

    void Awake() override;

private:
    Ref<Button> m_SelectedBtn;
    Ref<Image> m_ItemIcon, m_CampIcon, mFrameBk, mIconbK;
    Ref<Text> m_ItemNum;
    Ref<Node> mChipObj, mHeroStarObj, mItemStarObj;
    std::array<Ref<Image>, 6> m_ItemStars;
    std::array<Ref<Image>, 5> m_HeroStars;
};

// Shows one reward per cell. Cells without an item are hidden.
void ShowRewards(std::span<const Ref<UI_Team3v3Item>> cells, std::span<const int> ids, std::span<const int> amounts);
