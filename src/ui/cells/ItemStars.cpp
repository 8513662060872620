/*
 * Chooses which of the star displays a cell shows. StarInfo::Of reduces a table row to the few
 * values that matter, and Show switches the nodes accordingly. A fragment that belongs to no hero
 * gets neither stars nor a marker.
 */
#include "ui/cells/ItemStars.h"

#include "data/tables/ItemTables.h"
#include "platform/ui/Image.h"
#include "ui/UIBaseElement.h"

ItemStars::StarInfo ItemStars::StarInfo::Of(const ItemData& item) {
    HOTFIX_STATIC(StarInfo, Of, item);
    bool chip = item.Type == static_cast<int>(BagItemType::Chip);
    return {item.StarNum, chip, chip && item.ClassID == static_cast<int>(ItemClassType::HeroFragment), item.Group};
}

void ItemStars::ShowFirst(std::span<const Ref<Image>> stars, int count) {
    HOTFIX_STATIC(ItemStars, ShowFirst, stars, count);
    // A count of 2 enables the images 0 and 1. A count of 0 or less disables all, and one above
    // the size enables all.
    for (int i = 0; i < std::ssize(stars); ++i) stars[static_cast<std::size_t>(i)]->SetEnabled(i < count);
}

void ItemStars::Show(UIBaseElement& owner, const StarInfo& info) const {
    HOTFIX(Show, owner, info);
    itemRoot->SetActive(!info.chip);
    heroRoot->SetActive(info.heroFragment);
    chipMark->SetActive(info.heroFragment);
    if (!info.chip) return ShowFirst(itemStars, info.stars);
    if (!info.heroFragment) return;
    owner.ShowStarRow(info.stars, heroStars);
    camp->SetActive(info.camp >= 1);
    if (info.camp >= 1) owner.SetGroupIcon(camp, info.camp);
}
