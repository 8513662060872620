#pragma once
#include "ui/UIBaseItem.h"

struct GemStoneData;
class UI_ItemCellWithCamp;

// Shows a crystal in an item cell.
class UI_CrystalItemCell : public UIBaseItem {
    FIELDS(UI_CrystalItemCell, UIBaseItem, mItemCell, mItemStarsObj, mRoleStarsObj, mCampObj, mIcon, mBk, mFrame, m_ItemStars,
           mNum)
public:
    void SetCrystal(Ptr<const GemStoneData> row, int num, bool showNum);

private:
    Ref<UI_ItemCellWithCamp> mItemCell;  // its click reports the crystal's id
    Ref<Node> mItemStarsObj, mRoleStarsObj, mCampObj;
    Ref<Image> mIcon, mBk, mFrame;
    std::array<Ref<Image>, 6> m_ItemStars;
    Ref<Text> mNum;
};
