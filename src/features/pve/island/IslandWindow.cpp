/*
 * Runs the island window as the hub between the player's island data and the slots. Opening,
 * showing and reconnecting request the buildings, and OnRefreshData takes a RefreshIsland code
 * that selects what to redraw. The slots are reached through events with positions, while the
 * tower at position 0 is called directly. The slots look up their building themselves, so an
 * update event carries just the position. A timer held by the player, not by the window, requests
 * the state of the gold mines.
 */
#include "features/pve/island/IslandWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pve/island/Island.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"

// The positions of the slots.
constexpr int kFirstMine = 1;
constexpr int kLastMine = 6;
constexpr int kFirstHoly = 11;
constexpr int kLastHoly = 18;

// Includes both ends: 11 to 18 raises the event eight times, once for each position.
static void RaiseForSlots(Event<int>& event, int first, int last) {
    for (int pos = first; pos <= last; ++pos) event.Raise(pos);
}

// ---- Opening
void UI_IslandMainPanel::OnAwake() {
    HOTFIX(OnAwake);
    IslandForm::OnAwake();
    mOneKeyBtn->onClick.Subscribe(this, &UI_IslandMainPanel::ClickAll);
    mFightBtn->onClick.Subscribe(this, &UI_IslandMainPanel::ClickFight);
    mHelpBtn->onClick.Subscribe(this, &UI_IslandMainPanel::ClickHelp);
    mCloseBtn->onClick.Subscribe(this, &UI_IslandMainPanel::ClickClose);
    SetCaptions({{mOneKeyDesc, 5019}});
}

void UI_IslandMainPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Slots start hidden, and a later update event shows those for which Island has a building.
    RaiseForSlots(OnInitMineItem, kFirstMine, kLastMine);
    RaiseForSlots(OnInitHolyItem, kFirstHoly, kLastHoly);
    UpdateCostNum();
    ShowGoldRedPoint();
    BkTx->SetActive(true);
    // While the window is not active, the request is left to OnDisplay.
    if (IsActive()) RequestIsland();
}

void UI_IslandMainPanel::RequestIsland() {
    HOTFIX(RequestIsland);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::FIELDBASEINFO, {{"type", Island::BuildingInfo}}));
}

void UI_IslandMainPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    UpdateCostNum();
    // Draws what is already known, without waiting for the answer to the request below.
    UpdateSlots();
    BkTx->SetActive(true);
    RequestIsland();
}

void UI_IslandMainPanel::OnReconnect() {  // changes of buildings may have been lost
    HOTFIX(OnReconnect);
    UpdateCostNum();
    UpdateSlots();
    RequestIsland();
}

void UI_IslandMainPanel::OnHiding() {
    HOTFIX(OnHiding);
    BkTx->SetActive(false);
}

void UI_IslandMainPanel::OnUpdate() {
    HOTFIX(OnUpdate);
    OnUpdateAwardCircle.Raise();
}

// ---- Refreshing
void UI_IslandMainPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    UpdateCostNum();
    if (data.empty()) return;
    auto number = [&](std::size_t i) { return static_cast<int>(data.GetInteger(i).value_or(0)); };
    switch (static_cast<RefreshIsland>(number(0))) {
        case RefreshIsland::All:
            ShowGoldRedPoint();
            SetTimerToSendMsg();
            UpdateSlots();
            // Starts the rings from 0 along with the timer set above, as a turn and the interval
            // both take 10 seconds.
            return ResetRings();
        case RefreshIsland::Slot: return UpdateSlot(number(1));
        case RefreshIsland::Slots: return UpdateSlots();
        case RefreshIsland::Produce: return ShowProduce(number(1), number(2), number(3));
        case RefreshIsland::Collected:
            // The arguments bring just a position, and the amount left is read from the building.
            // If it is below the storage, the slot's full flag is cleared and the shaking ends in
            // the next frame.
            if (auto building = Island::Building(number(1))) ShowProduce(building->mPos, building->mTabId, building->mProduce);
            return;
        case RefreshIsland::GoldFinger: return ShowGoldRedPoint();
        case RefreshIsland::CollectedAll: return ResetRings();
        // UpdateCostNum above has already done the work.
        case RefreshIsland::Money: return;
    }
}

void UI_IslandMainPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    UpdateCostNum();
}

void UI_IslandMainPanel::UpdateCostNum() {
    HOTFIX(UpdateCostNum);
    ShowMoney(mGoldNum, mDiamonNum, mBuildCostNum, mFightCostNum);
}

void UI_IslandMainPanel::ShowGoldRedPoint() {
    HOTFIX(ShowGoldRedPoint);
    mGoldRedpoint->SetActive(Island::IsGoldFingerReady());
}

void UI_IslandMainPanel::UpdateSlot(int pos) {
    HOTFIX(UpdateSlot, pos);
    // One comparison is enough because mines end at 6 and altars start at 11.
    if (pos < kFirstHoly) OnUpdateMineItem.Raise(pos);
    else OnUpdateHolyItem.Raise(pos);
}

void UI_IslandMainPanel::UpdateSlots() {
    HOTFIX(UpdateSlots);
    RaiseForSlots(OnUpdateMineItem, kFirstMine, kLastMine);
    RaiseForSlots(OnUpdateHolyItem, kFirstHoly, kLastHoly);
    mTower->UpdateTowerInfo();
}

void UI_IslandMainPanel::ResetRings() {
    HOTFIX(ResetRings);
    RaiseForSlots(OnInitAwardCircle, kFirstMine, kLastMine);
    RaiseForSlots(OnInitAwardCircle, kFirstHoly, kLastHoly);
}

void UI_IslandMainPanel::ShowProduce(int pos, int tabId, int produce) {
    HOTFIX(ShowProduce, pos, tabId, produce);
    auto row = Island::Row(tabId);
    // With a storage of 100, an amount of 100 counts as full and 99 does not. Without a row the
    // slot counts as not full.
    OnUpdateAwardCircleState.Raise(row && produce >= row->storage, pos);
}

// ---- Regular updates of the gold mines, which continue after the window was closed
void UI_IslandMainPanel::SetTimerToSendMsg() {
    HOTFIX(SetTimerToSendMsg);
    constexpr float kInterval = 10;
    // The callback is static and holds no pointer to the window, which may be closed when it runs.
    Player().m_TimerManager.SetEventTimer(GameConfigData::IslandAwardRefreshTime, kInterval, Slot<>(&UpdateAwardItems));
}

void UI_IslandMainPanel::UpdateAwardItems() {
    HOTFIX_STATIC(UI_IslandMainPanel, UpdateAwardItems);
    // Collects the positions first, so that no message is sent while the building list is being
    // iterated.
    std::vector<int> mines;
    for (const auto& building : Player().mIslandBaseInfo.mBuildList)
        if (Island::TypeOf(building->mTabId) == static_cast<int>(IslandLevelupType::Gold)) mines.push_back(building->mPos);
    for (int pos : mines) NetGameManager::sendmsg(GAME_MSG_ID::FIELDUPDATEBUILD, {{"pos", pos}});
}

// ---- The buttons
void UI_IslandMainPanel::ClickAll() {
    HOTFIX(ClickAll);
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDRECEIVEALL);
}

void UI_IslandMainPanel::ClickFight() {
    HOTFIX(ClickFight);
    UIManager::ShowUIForms(UIFormConst::HomelandChallengePanel);
}

void UI_IslandMainPanel::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9523});
}

void UI_IslandMainPanel::ClickClose() {
    HOTFIX(ClickClose);
    // Also cancels restarts that are still pending, so that no altar begins to float after
    // closing.
    RaiseForSlots(PauseHolyIcon, kFirstHoly, kLastHoly);
    BkTx->SetActive(false);
    CloseUIForm();
}

// ---- The main tower
void UI_IslandBuildingMainTower::Awake() {
    HOTFIX(Awake);
    mSelectedBtn->onClick.Subscribe(this, &UI_IslandBuildingMainTower::ClickTower);
}

void UI_IslandBuildingMainTower::UpdateTowerInfo() {
    HOTFIX(UpdateTowerInfo);
    auto tower = Island::Building(0);
    // Without an entry the ID keeps its value, at first 0, with which ClickTower does nothing.
    if (!tower) return;
    mHomelandTabId = tower->mTabId;
    if (auto row = Island::Row(mHomelandTabId)) SetImageSprite(mTowerIcon, row->Icon, false);
}

void UI_IslandBuildingMainTower::ClickTower() {
    HOTFIX(ClickTower);
    if (mHomelandTabId > 0) UIManager::ShowUIForms(UIFormConst::IslandBuildLevelUp, {mHomelandTabId, 0});
}
