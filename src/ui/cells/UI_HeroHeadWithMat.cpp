/*
 * Shows one requirement for hero material and how many heroes have been chosen for it. SetItemData
 * stores the requirement and draws it, then SetSelctedNum compares the number of chosen heroes
 * with the needed one. Too few turn the head grey and make it blink. Whoever changes
 * mSelectedHeroes must call SetSelctedNum afterwards to update the display.
 */
#include "ui/cells/UI_HeroHeadWithMat.h"

#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/effects/Blinking.h"

void UI_HeroHeadWithMat::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_HeroHeadWithMat::SelectedItem);
}

void UI_HeroHeadWithMat::SelectedItem() {
    HOTFIX(SelectedItem);
    // Passes the cell itself, so the handler gets the requirement and the chosen heroes along with
    // the click.
    OnSelectedHero.Call(this);
}

void UI_HeroHeadWithMat::SetItemData(int headTabId, int needNum, int camp, int carrer, int star) {
    HOTFIX(SetItemData, headTabId, needNum, camp, carrer, star);
    mNeedNum = needNum;
    mHeroTabId = headTabId;
    auto hero = TableWrapper<HeroData>::Instance->GetData(headTabId);
    // An id below 1 names no particular hero: stars, camp and job then come from the arguments.
    // With a real id those arguments are ignored and the hero's row decides.
    if (headTabId < 1) {
        mStarNum = star;
        mCampType = camp;
        mCarrerType = carrer;
    } else if (hero) {
        mStarNum = hero->Star;
        mCampType = hero->Group;
        mCarrerType = hero->Job;
    } else {
        mStarNum = mCampType = mCarrerType = 0;
        // For an unknown id the requirement is cleared, but the pictures, the number and the
        // visibility stay as they were.
        return;
    }
    if (hero) SetImageSprite(mHeadIcon, hero->HeroCard, false);
    else SetItemIcon(mHeadIcon, Utility::GetHeroChipByStar(star));
    ShowWin();
    SetHeroHeadFrameByStarLvl(mFrameBk, mStarNum);
    // A camp of 0 means that any camp will do, so there is no icon. The job below works alike.
    mCamp->SetEnabled(mCampType != 0);
    if (mCampType != 0) SetGroupIcon(mCamp, mCampType);
    mCarrerObj->SetActive(mCarrerType > 0);
    if (mCarrerType > 0) SetJobIcon(mCarrer, mCarrerType);
    // Needs mCarrerType from above, because SetImageState reads it to decide whether the job's
    // pictures are included.
    SetSelctedNum();
    ShowStarRow(mStarNum, m_Stars);
}

void UI_HeroHeadWithMat::SetSelctedNum() {
    HOTFIX(SetSelctedNum);
    const int chosen = static_cast<int>(mSelectedHeroes.size());
    mNum->text = Format("{0}/{1}", chosen, mNeedNum);
    // With 1 of 2 chosen the text is "1/2" and the head is grey. At 2 of 2, or if none are needed,
    // it has its colours.
    _isLess = chosen < mNeedNum;
    SetImageState(_isLess);
}

void UI_HeroHeadWithMat::SetImageState(bool less) {
    HOTFIX(SetImageState, less);
    for (const Ref<Image>& image : {mHeadIcon, mBK, mFrameBk, mCamp}) SetGrey(image, less);
    if (mCarrerType > 0)
        for (const Ref<Image>& image : {mCarrer, mCarrerBK}) SetGrey(image, less);
    for (const Ref<Image>& star : m_Stars) SetGrey(star, less);
    if (less) ShowBling();
    else HideBling();
}

void UI_HeroHeadWithMat::ShowBling() {
    HOTFIX(ShowBling);
    // The blink control is shared through its list: this cell only adds or removes its own
    // element.
    mBlinkControl->AddList(mbling);
}

void UI_HeroHeadWithMat::HideBling() {
    HOTFIX(HideBling);
    mBlinkControl->PopList(mbling);
}

void UI_HeroHeadWithMat::InitHeroMat() {
    HOTFIX(InitHeroMat);
    // SetItemData doesn't empty this list, so a cell reused for another requirement needs this
    // call first. Otherwise the old heroes count toward the new number.
    mSelectedHeroes.clear();
}

void UI_HeroHeadWithMat::ShowWin() {
    HOTFIX(ShowWin);
    mChildWin->SetActive(true);
}

void UI_HeroHeadWithMat::HideWin() {
    HOTFIX(HideWin);
    mChildWin->SetActive(false);
}
