/*
 * Finds the sprite path for a camp or star level in the data tables and loads it into the image;
 * if the table has no row for the value, the image stays as it is.
 */
#include "ui/UIBaseItem.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"

DESCRIBED_HERE(UIBaseItem)

void UIBaseItem::SetGroupIcon1(Ref<Image> image, int GroupType) {
    HOTFIX(SetGroupIcon1, image, GroupType);
    if (auto row = TableWrapper<GroupIconData>::Instance->GetData(GroupType)) SetImageSprite(image, row->HeroGroupIconPath, true);
}

void UIBaseItem::SetGroupBg(Ref<Image> image, int GroupType) {
    HOTFIX(SetGroupBg, image, GroupType);
    if (auto row = TableWrapper<GroupIconData>::Instance->GetData(GroupType)) SetImageSprite(image, row->HeroBgPath, true);
}

void UIBaseItem::SetHeroBigHeadBgStarLvl(Ref<Image> image, int starlvl) {
    HOTFIX(SetHeroBigHeadBgStarLvl, image, starlvl);
    // A HeroHeadFramePath of "a/b" loads "a/b11".
    if (auto row = TableWrapper<HeroStarData>::Instance->GetData(starlvl))
        SetImageSprite(image, row->HeroHeadFramePath + "11", false);  // the background of the large frame
}
