#pragma once
#include "features/pve/island/IslandForm.h"
#include "ui/UIBaseItem.h"

class UI_IslandBuildingMainTower;

// The window with the player's island. The slots subscribe to its events.
class UI_IslandMainPanel : public IslandForm {
    FIELDS(UI_IslandMainPanel, IslandForm, mTower, mGoldNum, mDiamonNum, mFightCostNum, mBuildCostNum, mOneKeyDesc, mCloseBtn,
           mHelpBtn, mFightBtn, mOneKeyBtn, mGoldRedpoint, BkTx)
public:
    Event<> OnUpdateAwardCircle;  // raised in each frame, to fill the rings
    Event<int> PauseHolyIcon;  // stops the animations of the altars

    // These events have the position of a slot as an argument. All other slots ignore them.
    Event<int> OnInitMineItem, OnInitHolyItem;  // hides the slot until its state is known
    Event<int> OnUpdateMineItem, OnUpdateHolyItem;  // shows the slot's current state
    Event<int> OnInitAwardCircle;  // empties the ring
    Event<bool, int> OnUpdateAwardCircleState;  // tells the slot whether the building's storage is full

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnHiding() override;
    void OnUpdate() override;
    void OnReconnect() override;

private:
    void RequestIsland();
    void UpdateCostNum();
    void ShowGoldRedPoint();
    void UpdateSlot(int pos);
    void UpdateSlots();
    void ResetRings();
    void ShowProduce(int pos, int tabId, int produce);
    void SetTimerToSendMsg();
    static void UpdateAwardItems();
    void ClickAll();
    void ClickFight();
    void ClickHelp();
    void ClickClose();

    Ref<UI_IslandBuildingMainTower> mTower;
    Ref<Text> mGoldNum, mDiamonNum, mFightCostNum, mBuildCostNum, mOneKeyDesc;
    Ref<Button> mCloseBtn, mHelpBtn, mFightBtn, mOneKeyBtn;
    Ref<Image> mGoldRedpoint;
    Ref<Node> BkTx;
};

// The main tower, which is always there. Its level unlocks slots for other buildings.
class UI_IslandBuildingMainTower : public UIBaseItem {
    FIELDS(UI_IslandBuildingMainTower, UIBaseItem, mTowerIcon, mSelectedBtn)
public:
    void UpdateTowerInfo();

    void Awake() override;

private:
    void ClickTower();

    Ref<Image> mTowerIcon;
    Ref<Button> mSelectedBtn;
    int mHomelandTabId = 0;
};
