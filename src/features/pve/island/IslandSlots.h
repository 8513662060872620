#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_IslandMainPanel;

// A place for a building: closed, empty, or built. While its building produces, a ring fills; once it is full, a sign shakes
// until it is collected.
class UI_IslandSlot : public UIBaseItem {
    FIELDS(UI_IslandSlot, UIBaseItem, mPanel, mEmptyIcon, mCircle, mAwardIcon, mCircleIcon, mAwardCirecleObj, mChildObj,
           mSelectedMineBtn, mGetAwardBtn)
    OPTIONAL_FIELDS(UI_IslandSlot, mIndex, mHomelandTabId, mHasHoly, mIsProduceFull)
public:
    int mIndex = 0;  // its position
    int mHomelandTabId = 0;  // 0: nothing is built
    bool mHasHoly = false;  // it produces
    bool mIsProduceFull = false;

    void UpdateCircleState(bool full, int position);
    void InitAwardCircle(int position);
    void UpdateCircle();

    void Awake() override;

protected:
    virtual int Kind() const = 0;  // for the choice of buildings
    virtual Ref<Image> Picture() const = 0;
    void Hide(int position);
    bool Read();  // whether the slot is open
    void ShowBuilding(const std::string& picture);
    void ShowEmpty(float up, float down);

    Ref<UI_IslandMainPanel> mPanel;
    Ref<Image> mEmptyIcon, mCircle, mAwardIcon;
    Ref<Node> mCircleIcon, mAwardCirecleObj, mChildObj;
    Ref<Button> mSelectedMineBtn, mGetAwardBtn;

private:
    void ClickSelect();
    void ClickCollect();
    void Shake();

    bool mIsPlaying = false;  // the sign shakes
    TweenRef mySequence, mySequence1;  // the sign; the mark of an empty slot
};

class UI_IslandBuildingMine : public UI_IslandSlot {
    FIELDS(UI_IslandBuildingMine, UI_IslandSlot, mMineIcon)
public:
    void SetItem(int position);

    void Awake() override;

protected:
    int Kind() const override;
    Ref<Image> Picture() const override;

private:
    Ref<Image> mMineIcon;
};

class UI_IslandBuildingHolyItem : public UI_IslandSlot {
    FIELDS(UI_IslandBuildingHolyItem, UI_IslandSlot, mIcon)
public:
    void UpdateHolyItem(int position);

    void Awake() override;

protected:
    int Kind() const override;
    Ref<Image> Picture() const override;

private:
    void PauseHoly();
    void RandomRestart();

    Ref<Image> mIcon;
    TweenRef mySequence2;  // it floats
};
