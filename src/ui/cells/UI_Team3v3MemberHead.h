#pragma once
#include "ui/UIBaseItem.h"

// A hero of another player's team. SetItemUI(0, 0, true) conceals the hero and shows only a mark.
// Template: Prefabs/UI/Common/MemberHead.
class UI_Team3v3MemberHead : public UIBaseItem {
    FIELDS(UI_Team3v3MemberHead, UIBaseItem, m_HeroIcon, m_HeroCampIcon, m_FrameBK, m_HeroLevel, mChildRoot, m_HeroStars)
    OPTIONAL_FIELDS(UI_Team3v3MemberHead, mSignal)
public:
    void SetItemUI(int _heroTabId, int _roleLevel, bool _hideHeadIcon);  // an unknown hero leaves the cell empty
    void SetStars(int _starLevel);

protected:
    Ref<Image> m_HeroIcon, m_HeroCampIcon, m_FrameBK, mSignal;
    Ref<Text> m_HeroLevel;
    Ref<Node> mChildRoot;
    std::array<Ref<Image>, 5> m_HeroStars;
};

// The pet of another player's team. Template: Prefabs/UI/Common/PetHead.
class UI_Team3v3PetHead : public UIBaseItem {
    FIELDS(UI_Team3v3PetHead, UIBaseItem, mSelfObj, mHeadIcon)
    OPTIONAL_FIELDS(UI_Team3v3PetHead, mSignalIcon, mPetTabId)
public:
    int mPetTabId = 0;

    void SetPetHead(int _PetTabId, bool _showSignal);
    void SetHide();

private:
    Ref<Node> mSelfObj;
    Ref<Image> mHeadIcon, mSignalIcon;
};
