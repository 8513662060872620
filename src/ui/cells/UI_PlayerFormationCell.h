#pragma once
#include "ui/UIBaseItem.h"

// One place of a team that is only shown: a hero, a pet, nobody, or a cover over who is there.
class UI_PlayerFormationCell : public UIBaseItem {
    FIELDS(UI_PlayerFormationCell, UIBaseItem, mSelfObj, mHeadIcon, mStars, mCampyIcon, mFrameBk, mLevel)
    OPTIONAL_FIELDS(UI_PlayerFormationCell, mHide)
public:
    void SetHead(int _heroTabId, int _level);
    void SetPetHead(int _PetTabId);
    void SetHide();
    void SetStars(int _starLevel);
    void SetHeroHideState(bool hide);
    void SetPetHideState(bool hide);
    void SetHideState(bool hide);  // the cover alone

private:
    Ref<Node> mSelfObj;
    Ref<Image> mHeadIcon;
    std::array<Ref<Image>, 5> mStars;
    Ref<Image> mCampyIcon, mFrameBk;
    Ref<Text> mLevel;
    Ref<Image> mHide;
};
