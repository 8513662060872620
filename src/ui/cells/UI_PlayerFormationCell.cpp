#include "ui/cells/UI_PlayerFormationCell.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_PlayerFormationCell::SetHead(int _heroTabId, int _level) {
    HOTFIX(SetHead, _heroTabId, _level);
    auto hero = TableWrapper<HeroData>::Instance->GetData(_heroTabId);
    if (!hero) return SetHide();
    mSelfObj->SetActive(true);
    mLevel->text = std::to_string(_level);
    SetGroupIcon(mCampyIcon, hero->Group);
    SetHeroHeadFrameByStarLvl(mFrameBk, hero->MaxStar);
    SetImageSprite(mHeadIcon, hero->HeroCard, false);
    SetStars(hero->MaxStar);
}

void UI_PlayerFormationCell::SetPetHead(int _PetTabId) {
    HOTFIX(SetPetHead, _PetTabId);
    auto pet = TableWrapper<PetBaseData>::Instance->GetData(_PetTabId);
    if (!pet) return SetHide();
    mSelfObj->SetActive(true);
    SetImageSprite(mHeadIcon, pet->PetCard2, false);
}

void UI_PlayerFormationCell::SetHide() {
    HOTFIX(SetHide);
    mSelfObj->SetActive(false);
}

void UI_PlayerFormationCell::SetStars(int _starLevel) {
    HOTFIX(SetStars, _starLevel);
    ShowStarRow(_starLevel, mStars);
}

void UI_PlayerFormationCell::SetHeroHideState(bool hide) {
    HOTFIX(SetHeroHideState, hide);
    if (!mHide) return;
    mSelfObj->SetActive(!hide);
    mHide->SetActive(hide);
}

void UI_PlayerFormationCell::SetPetHideState(bool hide) {
    HOTFIX(SetPetHideState, hide);
    SetHeroHideState(hide);
}

void UI_PlayerFormationCell::SetHideState(bool hide) {
    HOTFIX(SetHideState, hide);
    if (mHide) mHide->SetActive(hide);
}
