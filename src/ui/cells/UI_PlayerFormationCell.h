#pragma once
#include "ui/UIBaseItem.h"

// A read-only position of a team: shows a hero, a pet, nothing, or a cover that hides who is there.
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
    void SetHideState(bool hide);  // shows or hides only the cover

private:
    Ref<Node> mSelfObj;
    Ref<Image> mHeadIcon;
    std::array<Ref<Image>, 5> mStars;
    Ref<Image> mCampyIcon, mFrameBk;
    Ref<Text> mLevel;
    Ref<Image> mHide;
};
