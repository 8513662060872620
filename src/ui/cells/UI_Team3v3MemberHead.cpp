/*
 * Fills the heads of a hero and a pet from their tables and hides a head whose id has no row. A
 * flag turns on a mark in both, but it affects the heads differently: it hides the pet by itself,
 * whereas the hero disappears only when the lookup fails.
 */
#include "ui/cells/UI_Team3v3MemberHead.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

// ---- A hero
void UI_Team3v3MemberHead::SetItemUI(int _heroTabId, int _roleLevel, bool _hideHeadIcon) {
    HOTFIX(SetItemUI, _heroTabId, _roleLevel, _hideHeadIcon);
    if (mSignal) mSignal->SetActive(_hideHeadIcon);
    auto hero = TableWrapper<HeroData>::Instance->GetData(_heroTabId);
    mChildRoot->SetActive(static_cast<bool>(hero));
    if (!hero) return;
    m_HeroLevel->text = std::to_string(_roleLevel);
    // The frame follows the hero's Star, while the row of stars below shows MaxStar.
    SetHeroHeadFrameByStarLvl(m_FrameBK, hero->Star);
    SetGroupIcon(m_HeroCampIcon, hero->Group);
    SetImageSprite(m_HeroIcon, hero->HeroCard, false);
    SetStars(hero->MaxStar);
}

void UI_Team3v3MemberHead::SetStars(int _starLevel) {
    HOTFIX(SetStars, _starLevel);
    ShowStarRow(_starLevel, m_HeroStars);
}

// ---- A pet
void UI_Team3v3PetHead::SetPetHead(int _PetTabId, bool _showSignal) {
    HOTFIX(SetPetHead, _PetTabId, _showSignal);
    mPetTabId = _PetTabId;
    if (mSignalIcon) mSignalIcon->SetActive(_showSignal);
    auto pet = TableWrapper<PetBaseData>::Instance->GetData(_PetTabId);
    // The id and the mark are already set here, so they are up to date for a hidden pet too.
    if (_showSignal || !pet) return SetHide();
    mSelfObj->SetActive(true);
    SetImageSprite(mHeadIcon, pet->PetCard2, false);
}

void UI_Team3v3PetHead::SetHide() {
    HOTFIX(SetHide);
    mSelfObj->SetActive(false);
}
