#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_IslandMainPanel;

// A slot for a building: locked, empty or occupied. A ring fills while the building produces something. Once the building's
// storage is full, an icon shakes until the player collects the products.
class UI_IslandSlot : public UIBaseItem {
    FIELDS(UI_IslandSlot, UIBaseItem, mPanel, mEmptyIcon, mCircle, mAwardIcon, mCircleIcon, mAwardCirecleObj, mChildObj,
           mSelectedMineBtn, mGetAwardBtn)
    OPTIONAL_FIELDS(UI_IslandSlot, mIndex, mHomelandTabId, mHasHoly, mIsProduceFull)
public:
    int mIndex = 0;  // the slot's position
    int mHomelandTabId = 0;  // the building; 0: none
    bool mHasHoly = false;  // the building produces something
    bool mIsProduceFull = false;

    void UpdateCircleState(bool full, int position);
    void InitAwardCircle(int position);  // empties the ring
    void UpdateCircle();  // called in each frame

    void Awake() override;

protected:
    virtual int Kind() const = 0;  // a CreateHomelandPosType: which buildings are available here
    virtual Ref<Image> BuildingImage() const = 0;
    void InitItem(int position);
    bool ReadState();  // returns false if the slot is locked
    void ShowBuilding(const std::string& icon);
    void ShowEmpty(float up, float down);  // the heights between which the mark of the empty slot moves

    Ref<UI_IslandMainPanel> mPanel;
    Ref<Image> mEmptyIcon, mCircle, mAwardIcon;
    Ref<Node> mCircleIcon, mAwardCirecleObj, mChildObj;
    Ref<Button> mSelectedMineBtn, mGetAwardBtn;

private:
    void ClickSelect();
    void ClickCollect();
    void Shake();

    bool mIsPlaying = false;  // the icon is shaking
    TweenRef mySequence;  // moves the icon
    TweenRef mySequence1;  // moves the mark of an empty slot
};

// A slot for a mine.
class UI_IslandBuildingMine : public UI_IslandSlot {
    FIELDS(UI_IslandBuildingMine, UI_IslandSlot, mMineIcon)
public:
    void SetItem(int position);

    void Awake() override;

protected:
    int Kind() const override;
    Ref<Image> BuildingImage() const override;

private:
    Ref<Image> mMineIcon;
};

// A slot for an altar. Some altars produce something, others strengthen the player's heroes.
class UI_IslandBuildingHolyItem : public UI_IslandSlot {
    FIELDS(UI_IslandBuildingHolyItem, UI_IslandSlot, mIcon)
public:
    void UpdateHolyItem(int position);

    void Awake() override;

protected:
    int Kind() const override;
    Ref<Image> BuildingImage() const override;

private:
    void PauseHoly();
    void RandomRestart();

    Ref<Image> mIcon;
    TweenRef mySequence2;  // lets the building float
};
