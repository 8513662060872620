#include "ui/cells/ItemStars.h"

#include "data/tables/ItemTables.h"
#include "platform/ui/Image.h"
#include "ui/UIBaseElement.h"

ItemStars::Look ItemStars::Look::Of(const ItemData& item) {
    HOTFIX_STATIC(Look, Of, item);
    bool chip = item.Type == static_cast<int>(BagItemType::Chip);
    return {item.StarNum, chip, chip && item.ClassID == static_cast<int>(ItemClassType::HeroFragment), item.Group};
}
void ItemStars::ShowFirst(std::span<const Ref<Image>> stars, int count) {
    HOTFIX_STATIC(ItemStars, ShowFirst, stars, count);
    for (int i = 0; i < std::ssize(stars); ++i) stars[static_cast<std::size_t>(i)]->SetEnabled(i < count);
}
void ItemStars::Show(UIBaseElement& owner, const Look& look) const {
    HOTFIX(Show, owner, look);
    itemRoot->SetActive(!look.chip);
    heroRoot->SetActive(look.heroFragment);
    chipMark->SetActive(look.heroFragment);
    if (!look.chip) return ShowFirst(itemStars, look.stars);
    if (!look.heroFragment) return;
    owner.ShowStarRow(look.stars, heroStars);
    camp->SetActive(look.camp >= 1);
    if (look.camp >= 1) owner.SetGroupIcon(camp, look.camp);
}
