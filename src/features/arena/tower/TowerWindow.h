#pragma once
#include "ui/UIBaseForm.h"

class UI_ClimbBattleWin;
class UI_ClimbTowerFloorBtn;
class UI_ClimbTowerMainWin;

// The pages of the tower's window. Records and Ranks hide each other, but Floor stays open below them. CloseFloor is not a page:
// it closes Floor before a fight.
enum class TowerPage { Floors, Floor, Records = 3, Ranks, CloseFloor = 99 };

// The window of the tower. It shows four floors, of which the current one is the first or the second.
class UI_ClimbTowerPanel : public UIBaseForm {
    FIELDS(UI_ClimbTowerPanel, UIBaseForm, mBtnsObj, mMainWin, mEnemyDesc, mBattleBtnDesc, mAwardDesc, mRecordDesc, mTitle2Desc,
           mTitle3Desc)
public:
    static inline Ref<UI_ClimbTowerPanel> mInstance;
    Event<TowerPage> OnClickTag;
    Event<bool> OnCloseChildWin;  // closes the current floor's page; true: with an animation

    void OpenBattleWin();
    void CloseBattleWin(bool hasAni);
    void SetBtnsState(bool show);
    void ShowFloors();  // after the ranking or the records have been closed
    void SetMainWinEffect(bool show);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnHiding() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    Ref<Node> mBtnsObj;
    Ref<UI_ClimbTowerMainWin> mMainWin;
    Ref<Text> mEnemyDesc, mBattleBtnDesc, mAwardDesc, mRecordDesc, mTitle2Desc, mTitle3Desc;
};

// The doors of the tower's floors, from bottom to top.
class UI_ClimbTowerMainWin : public Component {
    FIELDS(UI_ClimbTowerMainWin, Component, mSR, mFloorBtns, mPs, mPos, mCloseBtn, mHelpBtn, mRankBtn, mAwardBtn, m_BattleWin)
    OPTIONAL_FIELDS(UI_ClimbTowerMainWin, mVals, mInitStair, mCurrentPs)
public:
    void OpenMainWin();
    void UpdateWinInfo();
    void SetEffect(bool show);

    void Awake() override;

private:
    void ShowCurrentFloor(int door, bool open);
    void ClickItem(int floor);
    void ClickClose();
    void ClickHelp();
    void ClickRank();
    void ClickAward();

    Ref<ScrollView> mSR;
    std::array<Ref<UI_ClimbTowerFloorBtn>, 4> mFloorBtns;
    std::array<Ref<Node>, 2> mPs;  // the fires that mark the current floor, for the lower and the upper one
    std::array<Ref<Node>, 2> mPos;  // the places of the fires
    std::array<float, 2> mVals{0, 0.34F};  // scroll positions if the current floor is the lower or the upper one
    Ref<Button> mCloseBtn, mHelpBtn, mRankBtn, mAwardBtn;
    Ref<UI_ClimbBattleWin> m_BattleWin;
    int mInitStair = 1;  // the floor of the first door
    Ref<Node> mCurrentPs;  // the fire at the current floor; empty if there is no floor to fight on
};

enum class enumStairState {
    Lock,  // the floor has been passed
    Unlock,  // the player can fight here
    Disable  // not reached yet
};

// The door of a floor.
class UI_ClimbTowerFloorBtn : public Component {
    FIELDS(UI_ClimbTowerFloorBtn, Component, mDoorBtn, mStairNum, mDoorUnLockObj, mDoorLockObj, mDoorDisObj)
    OPTIONAL_FIELDS(UI_ClimbTowerFloorBtn, mItemFloor)
public:
    Slot<int> OnClickStairItem;  // gets the door's floor
    void SetItem(int floor, enumStairState state);

    void Awake() override;

private:
    void ClickDoor();

    Ref<Button> mDoorBtn;
    Ref<Text> mStairNum;
    Ref<Node> mDoorUnLockObj, mDoorLockObj, mDoorDisObj;
    int mItemFloor = 0;
};

// The same door under another class name, which patches may use.
class UI_StairItem : public UI_ClimbTowerFloorBtn {
    FIELDS(UI_StairItem, UI_ClimbTowerFloorBtn)
};
