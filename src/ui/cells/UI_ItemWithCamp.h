#pragma once
#include "ui/UIBaseItem.h"

struct GroupAlpha;
class UI_ItemCellUnserval;
class UI_MatBlinking;

// A requirement for heroes: either a certain hero, or any hero with this number of stars and of this camp (0: any camp).
struct HeroRequirement {
    FIELDS(HeroRequirement, void, hero, stars, camp)
    int hero = 0, stars = 0, camp = 0;
};

// One kind of hero that an awakening requires as material, with the number of chosen and needed heroes. It is grey and blinks
// until enough are chosen. The owning window has to call UpdateItemCount after each choice.
class UI_ItemWithCamp : public UIBaseItem {
    FIELDS(UI_ItemWithCamp, UIBaseItem, m_ItemCell, m_ItemCount, m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType, m_Stars,
           mHeroStarRoot, mIndex)
    OPTIONAL_FIELDS(UI_ItemWithCamp, mBlinkingControl, mBlingbling)
public:
    Slot<int, HeroRequirement, std::int64_t> OnChoose;  // called on a click with mIndex, the requirement and mNeedNum
    int mIndex = 0;  // index within the window
    int mNeedNum = 0;
    bool mHasMore = false;  // enough heroes are chosen
    bool mIsValid = false;  // false for an empty cell

    void SetNull();
    // `_heroTabId` below 0: any hero with these stars and of this camp.
    void SetCell(int _heroStar, int _selectedNum, int _needNum, int _camp, int _heroTabId);
    void UpdateItemCount(int _type, int _selectedNum);  // no-op unless `_type` is mIndex
    void SetImageState(bool _light);
    void ClickItem();

    void Start() override;

private:
    HeroRequirement m_requirement;
    Ref<UI_ItemCellUnserval> m_ItemCell;
    Ref<UI_MatBlinking> mBlinkingControl;
    Ref<GroupAlpha> mBlingbling;
    Ref<Text> m_ItemCount;
    Ref<Image> m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType;
    std::array<Ref<Image>, 5> m_Stars;
    Ref<Node> mHeroStarRoot;
};
