/*
 * Fills a hero's portrait from a role of the player, from a table row with a level, or from loaded
 * sprites. All three ways end in ShowHead, which draws what depends only on the hero's row.
 * m_IsShowIcon selects between the small and the large set of pictures, and the role kept in
 * m_itemInfo is what a click reports.
 */
#include "ui/cells/UI_HeroHeadGridItem.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_HeroHeadGridItem::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_HeroHeadGridItem::SelectedItem);
}

void UI_HeroHeadGridItem::SelectedItem() {
    HOTFIX(SelectedItem);
    EventSystem::IgnoreSecondTap();  // a second tap would undo the selection, or select the hero that has moved into this place
    OnSelectedItem.Call(m_itemInfo);
}

void UI_HeroHeadGridItem::SetItemUI(Shared<S_Role> role) {
    HOTFIX(SetItemUI, role);
    // The role must not be null and needs its hero data, as both are read without a check.
    m_itemInfo = role;
    mIsMirror = role->m_isMirror;
    const auto& everOwned = Player().m_HistroyRoleTabIds;
    // The mask needs both conditions: a mirror whose kind was owned at some time stays uncovered,
    // and so does every hero that is no mirror.
    m_Mask->SetActive(mIsMirror && std::ranges::find(everOwned, role->m_tabId) == everOwned.end());
    m_HeroLevel->text = std::to_string(role->m_roleLevel);
    const HeroData& hero = *role->m_heroData;
    if (m_IsShowIcon) SetGroupIcon(m_HeroCampIcon, hero.Group);
    else SetGroupIcon1(m_HeroCampIcon, hero.Group);
    if (!m_IsShowIcon && m_HeroBgImg) SetHeroBigHeadBgStarLvl(m_HeroBgImg, hero.Star);
    ShowHead(hero);
}

// Shows a kind of hero without a role. m_itemInfo is not changed here, so it does not tell what
// this overload shows.
void UI_HeroHeadGridItem::SetItemUI(Ptr<const HeroData> data, int level) {
    HOTFIX(SetItemUI, data, level);
    if (!data) return;
    m_HeroLevel->text = std::to_string(level);
    m_Mask->SetActive(false);
    SetGroupIcon(m_HeroCampIcon, data->Group);
    ShowHead(*data);
}

void UI_HeroHeadGridItem::SetRoleUI(Shared<S_Role> role, Ref<Sprite> frame, Ref<Sprite> camp, Ref<Sprite> head) {
    HOTFIX(SetRoleUI, role, frame, camp, head);
    mIsMirror = false;
    m_itemInfo = role;
    m_Mask->SetActive(false);
    m_FrameBK->SetSprite(frame);
    m_HeroCampIcon->SetSprite(camp);
    m_HeroIcon->SetSprite(head);
    // The sprites are set before this check, so a portrait without a role still gets them.
    if (!role) return;
    m_HeroLevel->text = std::to_string(role->m_roleLevel);
    // Replaces the frame and the head, but not the camp: ShowHead doesn't touch it, so the given
    // sprite stays.
    ShowHead(*role->m_heroData);
}

void UI_HeroHeadGridItem::ShowHead(const HeroData& hero) {
    HOTFIX(ShowHead, hero);
    SetJobIcon(m_HeroZyIcon, hero.Job);
    if (m_HeroName) m_HeroName->text = Global::TextOf(hero.Name);
    if (m_IsShowIcon) SetHeroHeadFrameByStarLvl(m_FrameBK, hero.Star);
    else SetHeroBigHeadFrameByStarLvl(m_FrameBK, hero.Star);
    // Follows the same switch as the frame above. Head and frame must come from the same set,
    // small or large.
    SetImageSprite(m_HeroIcon, m_IsShowIcon ? hero.HeroCard : hero.HeroCard02, false);
    // The row of stars uses MaxStar while the frame uses Star. For a hero with Star 3 and MaxStar
    // 5, the frame is that of 3 and the row gets 5.
    SetStars(hero.MaxStar);
}

void UI_HeroHeadGridItem::SetStars(int count) {
    HOTFIX(SetStars, count);
    ShowStarRow(count, m_YellowStars);
}

void UI_HeroHeadGridItem::HideYellowStars() {
    HOTFIX(HideYellowStars);
    for (const Ref<Image>& star : m_YellowStars) star->SetEnabled(false);
}

void UI_HeroHeadGridItem::SetHide(bool visible) {
    HOTFIX(SetHide, visible);
    // The button's node holds the whole portrait, so this switches everything at once.
    m_SelectedBtn->SetActive(visible);
}

void UI_HeroHeadGridItem::SetImageMat(bool gray) {
    HOTFIX(SetImageMat, gray);
    for (const Ref<Image>& star : m_YellowStars) SetGrey(star, gray);
    // Job icon and large background keep their colours.
    for (const Ref<Image>& image : {m_HeroIcon, m_FrameBK, m_HeroCampIcon}) SetGrey(image, gray);
}
