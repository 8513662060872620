/*
 * Draws a crystal with the elements of an item cell, without that cell's own fill method, as the
 * data comes from the crystal table.
 */
#include "ui/cells/UI_CrystalItemCell.h"

#include "data/tables/ItemTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_ItemCell.h"

void UI_CrystalItemCell::SetCrystal(Ptr<const GemStoneData> row, int num, bool showNum) {
    HOTFIX(SetCrystal, row, num, showNum);
    // Set by hand, since the cell's click reports this id.
    mItemCell->m_itemTabId = row->ID;
    mItemStarsObj->SetActive(true);
    mRoleStarsObj->SetActive(false);
    mCampObj->SetActive(false);
    mNum->text = std::to_string(num);
    mNum->SetActive(num > 0 && showNum);
    ItemStars::ShowFirst(m_ItemStars, row->Star);
    SetImageSprite(mIcon, row->Icon, false);
    SetItemQuality(mBk, mFrame, row->Quality);
}
