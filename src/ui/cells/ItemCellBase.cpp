/*
 * Fills the parts that all item cells share: icon, quality pictures, stars and the click. ShowItem
 * takes a table row, keeps its id for later clicks and hands the star data to ShowStars, which
 * lets a temporary ItemStars work on this cell's own images. The background and frame are passed
 * in, as derived cells hold them.
 */
#include "ui/cells/ItemCellBase.h"

#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

void ItemCellBase::Awake() {
    HOTFIX(Awake);
    // SelectedItem is virtual, so the click runs the override of the derived cell.
    m_SelectedBtn->onClick.Subscribe(this, &ItemCellBase::SelectedItem);
}

void ItemCellBase::SetItemStarState(int iStarLv) {
    HOTFIX(SetItemStarState, iStarLv);
    ItemStars::ShowFirst(m_ItemStars, iStarLv);
}

void ItemCellBase::ShowStars(const ItemStars::StarInfo& info) {
    HOTFIX(ShowStars, info);
    ItemStars stars{mItemStarRoot, mHeroStarRoot, mChipObj, m_CampIcon, m_ItemStars, m_HeroStars};
    stars.Show(*this, info);
}

void ItemCellBase::ShowItem(const ItemData& item, Ref<Image> back, Ref<Image> frame) {
    HOTFIX(ShowItem, item, back, frame);
    m_itemTabId = item.ID;
    ShowStars(ItemStars::StarInfo::Of(item));
    SetImageSprite(m_ItemIcon, item.Icon, false);
    SetItemQuality(back, frame, item.Quality);
}

void ItemCellBase::SetGreyedOut(bool grey, Ref<Image> back, Ref<Image> frame) {
    HOTFIX(SetGreyedOut, grey, back, frame);
    for (const Ref<Image>& part : {m_CampIcon, m_ItemIcon, back, frame}) SetGrey(part, grey);
    for (const Ref<Image>& star : m_HeroStars) SetGrey(star, grey);
    for (const Ref<Image>& star : m_ItemStars) SetGrey(star, grey);
    Ref<Node> sign = mChipObj->Child("ChipSign");
    // The sign is optional: without the child or its image, only the other parts change.
    if (Ref<Image> image = sign ? sign->Get<Image>() : Ref<Image>()) SetGrey(image, grey);
}
