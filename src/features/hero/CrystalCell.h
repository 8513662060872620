#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_RolePanel;

// The slot of the hero's crystal. Once it is unlocked, an empty slot shakes, and a tap on it gives the hero a first crystal.
class UI_RoleWearCrystalCell : public UIBaseItem {
    FIELDS(UI_RoleWearCrystalCell, UIBaseItem, mCellIcon, mCellBk, mCellBkRim, mDefaultBk, mLockBtn, mItemBtn, mLevelMoreObj,
           mLevelLessObj, m_OpenLevel, m_ItemStars, mPanel)
public:
    void SetCellState();

    void Awake() override;

private:
    void SetCellCrystal(int crystalTabId);
    void Shake(bool on);
    void ClickEmptyCell();
    void ClickCell();
    void OpenCrystalConvertWin();
    void OpenCrystalLevelUpWin();

    Ref<Image> mCellIcon, mCellBk, mCellBkRim;
    Ref<Image> mDefaultBk;  // background of an empty slot
    Ref<Button> mLockBtn;  // the empty slot
    Ref<Button> mItemBtn;  // the crystal
    Ref<Node> mLevelMoreObj;  // visible with a crystal
    Ref<Node> mLevelLessObj;  // visible without a crystal
    Ref<Text> m_OpenLevel;
    std::array<Ref<Image>, 6> m_ItemStars;
    Ref<UI_RolePanel> mPanel;
    bool mIsLevelMore = false;  // the crystal has a next level
    TweenRef se;  // shakes the empty slot
};

// Does nothing. Exists for templates that refer to it.
class UI_RoleCrystalCell : public Component {
    FIELDS(UI_RoleCrystalCell, Component)
};
