#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_RolePanel;

// The hero's crystal. An empty place shakes: a tap on it gives the hero its first.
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
    Ref<Image> mDefaultBk;  // of an empty place
    Ref<Button> mLockBtn, mItemBtn;  // the empty place, the crystal
    Ref<Node> mLevelMoreObj, mLevelLessObj;  // with a crystal; without one
    Ref<Text> m_OpenLevel;
    std::array<Ref<Image>, 6> m_ItemStars;
    Ref<UI_RolePanel> mPanel;
    bool mIsLevelMore = false;  // it can go up a level
    TweenRef se;
};

// Has nothing to do. Templates may name it.
class UI_RoleCrystalCell : public Component {
    FIELDS(UI_RoleCrystalCell, Component)
};
