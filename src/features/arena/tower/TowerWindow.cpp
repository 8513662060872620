/*
 * Coordinates the tower window, its row of doors and the pages that lie over them. The window
 * passes page changes on as events: OnClickTag opens the page with that tag, and OnCloseChildWin
 * closes the page of the current floor. UpdateWinInfo derives the doors, the scroll position and
 * the effect on the current door from the player's floor, and is called again whenever that floor
 * may have changed. A click on a door travels from the button through ClickItem to the window,
 * which raises the tag of the floor page.
 */
#include "features/arena/tower/TowerWindow.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "features/arena/tower/FloorPage.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"

template struct Registered<UI_StairItem>;

// ---- The window
void UI_ClimbTowerPanel::OnAwake() {
    HOTFIX(OnAwake);
    // The pages reach the window through this pointer when they subscribe in their Awake, so it
    // has to be set before then.
    if (!mInstance) mInstance = this;
    SetCaptions({{mEnemyDesc, 5154},
                 {mBattleBtnDesc, 5102},
                 {mAwardDesc, 5150},
                 {mRecordDesc, 5170},
                 {mTitle2Desc, 5173},
                 {mTitle3Desc, 5171}});
}

void UI_ClimbTowerPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The ranking and the records hide at any tag but their own, so this closes both. The floor
    // page ignores the tag and is closed by the next line.
    OnClickTag.Raise(TowerPage::Floors);
    CloseBattleWin(false);
    SetBtnsState(true);
    // Comes after the floor page has been closed, because the doors show their effect only while
    // that page isn't open.
    mMainWin->OpenMainWin();
}

void UI_ClimbTowerPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Empty if the refresh carries no page; then neither branch below does anything.
    const auto page = data.Get<TowerPage>(0);
    if (page == TowerPage::CloseFloor) CloseBattleWin(false);
    else if (page) OnClickTag.Raise(*page);
}

void UI_ClimbTowerPanel::OnHiding() {
    HOTFIX(OnHiding);
    SetMainWinEffect(false);
}

void UI_ClimbTowerPanel::OnDisplay() {  // the current floor may have changed after a fight
    HOTFIX(OnDisplay);
    mMainWin->UpdateWinInfo();
}

void UI_ClimbTowerPanel::OnReconnect() {  // responses may have been lost, also the result of a fight
    HOTFIX(OnReconnect);
    // OnInitedData doesn't read its argument, so an empty one is enough to reset the window to its
    // doors.
    OnInitedData({});
}

void UI_ClimbTowerPanel::OpenBattleWin() {
    HOTFIX(OpenBattleWin);
    OnClickTag.Raise(TowerPage::Floor);
}

void UI_ClimbTowerPanel::CloseBattleWin(bool hasAni) {
    HOTFIX(CloseBattleWin, hasAni);
    OnCloseChildWin.Raise(hasAni);
}

void UI_ClimbTowerPanel::SetBtnsState(bool show) {
    HOTFIX(SetBtnsState, show);
    mBtnsObj->SetActive(show);
}

void UI_ClimbTowerPanel::ShowFloors() {
    HOTFIX(ShowFloors);
    SetBtnsState(true);
    // Also refills the floor page if it is still open underneath.
    mMainWin->UpdateWinInfo();
}

void UI_ClimbTowerPanel::SetMainWinEffect(bool show) {
    HOTFIX(SetMainWinEffect, show);
    mMainWin->SetEffect(show);
}

// ---- The floors
void UI_ClimbTowerMainWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, &UI_ClimbTowerMainWin::ClickClose);
    mHelpBtn->onClick.Subscribe(this, &UI_ClimbTowerMainWin::ClickHelp);
    mRankBtn->onClick.Subscribe(this, &UI_ClimbTowerMainWin::ClickRank);
    mAwardBtn->onClick.Subscribe(this, &UI_ClimbTowerMainWin::ClickAward);
    for (const auto& door : mFloorBtns) door->OnClickStairItem = {this, &UI_ClimbTowerMainWin::ClickItem};
    // Everything starts dark; UpdateWinInfo later picks the one effect that belongs to the current
    // door.
    for (const Ref<Node>& fire : mPs) fire->SetActive(false);
}

void UI_ClimbTowerMainWin::OpenMainWin() {
    HOTFIX(OpenMainWin);
    UpdateWinInfo();
}

static bool FloorExists(int floor) { return TableWrapper<TowerData>::Instance->GetData(floor) != nullptr; }

void UI_ClimbTowerMainWin::UpdateWinInfo() {  // shows four floors, beginning with an odd one
    HOTFIX(UpdateWinInfo);
    const int floor = Player().mTowerFloor;
    // The current floor is behind door 0 or 1: floor 7 gives 0, floor 6 gives 1. Floor 0 needs its
    // own case, since -1 % 2 is -1 in C++ and would be an invalid index.
    const int currentDoor = floor < 1 ? 0 : (floor - 1) % 2;
    // False past the last floor in the table, and also while mTowerState is set.
    const bool open = FloorExists(floor) && !Player().mTowerState;
    mSR->SetPosition({0, mVals.at(static_cast<std::size_t>(currentDoor))});
    // For floor 6 at door 1 the first door is 5, so the doors count on from there as 5, 6, 7 and
    // so on.
    mInitStair = floor - currentDoor;
    ShowCurrentFloor(currentDoor, open);
    for (int door = 0; door < static_cast<int>(mFloorBtns.size()); ++door) {
        // Lock is the state of floors already behind the player, and also of the current floor
        // when it isn't open. Doors after the current one are always Disable.
        enumStairState state = enumStairState::Lock;
        if (door == currentDoor && open) state = enumStairState::Unlock;
        if (door > currentDoor) state = enumStairState::Disable;
        mFloorBtns[static_cast<std::size_t>(door)]->SetItem(mInitStair + door, state);
    }
    // The floor page shows the same floor, so it has to follow. It hides itself if that floor has
    // no table row.
    if (m_BattleWin->IsOpen()) m_BattleWin->UpdateWinInfo();
}

void UI_ClimbTowerMainWin::ShowCurrentFloor(int door, bool open) {
    HOTFIX(ShowCurrentFloor, door, open);
    // Must run before mCurrentPs is cleared. Afterwards the old effect could no longer be reached
    // and would stay on at its former door.
    SetEffect(false);
    mCurrentPs = {};
    if (!open) return;
    mCurrentPs = mPs.at(static_cast<std::size_t>(door));
    // Moves the effect to the place of its door before it is switched on.
    mCurrentPs->SetParent(mPos.at(static_cast<std::size_t>(door)));
    SetEffect(!m_BattleWin->IsOpen());
}

void UI_ClimbTowerMainWin::SetEffect(bool show) {
    HOTFIX(SetEffect, show);
    // Does nothing when no floor is open, so the pages may call this without checking.
    if (mCurrentPs) mCurrentPs->SetActive(show);
}

// ---- Buttons
void UI_ClimbTowerMainWin::ClickItem(int floor) {  // every door opens the page of the current floor
    HOTFIX(ClickItem, floor);
    Player().mCurSelectedFloor = floor;
    // Tests the player's floor, not the clicked one, because that is the floor the page will show.
    // After the last floor a click opens nothing.
    if (FloorExists(Player().mTowerFloor)) UI_ClimbTowerPanel::mInstance->OpenBattleWin();
}

void UI_ClimbTowerMainWin::ClickClose() {
    HOTFIX(ClickClose);
    SetEffect(false);
    UIManager::CloseUIForms(UIFormConst::Tower);
}

void UI_ClimbTowerMainWin::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9513});
}

void UI_ClimbTowerMainWin::ClickRank() {
    HOTFIX(ClickRank);
    // The ranking opens when the answer arrives, not on the click.
    NetGameManager::sendmsg(GAME_MSG_ID::TOWERRANK);
}

void UI_ClimbTowerMainWin::ClickAward() {
    HOTFIX(ClickAward);
    UIManager::ShowUIForms(UIFormConst::UI_ClimbTowerAwardPanel);
}

// ---- A door
void UI_ClimbTowerFloorBtn::Awake() {
    HOTFIX(Awake);
    mDoorBtn->onClick.Subscribe(this, &UI_ClimbTowerFloorBtn::ClickDoor);
}

void UI_ClimbTowerFloorBtn::SetItem(int floor, enumStairState state) {
    HOTFIX(SetItem, floor, state);
    // Kept for ClickDoor, as a door is given a different floor when the player climbs on.
    mItemFloor = floor;
    mStairNum->text = std::to_string(floor);
    // The three pictures exclude each other, so each is set on every call; otherwise the one from
    // an earlier state would remain visible.
    mDoorUnLockObj->SetActive(state == enumStairState::Unlock);
    mDoorLockObj->SetActive(state == enumStairState::Lock);
    mDoorDisObj->SetActive(state == enumStairState::Disable);
}

void UI_ClimbTowerFloorBtn::ClickDoor() {
    HOTFIX(ClickDoor);
    // Reports the click in any state, even for a locked door. What happens next is decided in
    // ClickItem.
    OnClickStairItem.Call(mItemFloor);
}
