/*
 * Draws the expedition from Player().mExpeditionInfo and turns clicks into requests to the server
 * or local previews. Message handlers change that record first and then call OnRefreshData with
 * the part to redraw. The states of fights and chests are not stored in the record but derived
 * from it by NodeState and ChestState; the buttons remember the result and hand it back when
 * clicked. The opponent's panel is a separate item that this window fills and hides.
 */
#include "features/pve/expedition/ExpeditionWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/records/ShopRecords.h"
#include "data/tables/StageTables.h"
#include "features/pve/expedition/ExpeditionEnemy.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardCells.h"
#include "ui/effects/Blinking.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// These numbers have to fit the button arrays in the header: 15 fights, and 15 / 3 = 5 chests.
constexpr int kNodes = 15;  // fights
constexpr int kPerChest = 3;  // fights for each chest

static ExpeditionDataInfo& Expedition() { return Player().mExpeditionInfo; }
static bool IsOver() { return Expedition().mStatus >= 2; }
// Being at fight 15 does not mean that it is won, so mNodeStatus has to tell.
bool IsExpeditionWon() { return Expedition().mCurPos == kNodes && Expedition().mNodeStatus >= 1; }
// mCurPos is the fight to do next: 4 means that 3 are beaten, and 0 is raised from -1 to 0. At 15
// the result is 14 until the last fight is won, then 15.
static int BeatenNodes() { return IsExpeditionWon() ? kNodes : std::max(0, Expedition().mCurPos - 1); }

// ---- Opening
void UI_ExpeditionPanel::OnAwake() {
    HOTFIX(OnAwake);
    mShopBtn->onClick.Subscribe(this, &UI_ExpeditionPanel::ClickShopBtn);
    mHelpBtn->onClick.Subscribe(this, &UI_ExpeditionPanel::ShowHelp);
    mCloseBtn->onClick.Subscribe(this, &UI_ExpeditionPanel::ClosePanel);
    mCloseAwardBtn->onClick.Subscribe(this, &UI_ExpeditionPanel::CloseAwardWin);
    mGetAwardBtn->onClick.Subscribe(this, &UI_ExpeditionPanel::CloseAwardWin);
    SetCaptions({{mShopDesc, 5423}, {mGetBtnDesc, 5420}});
}

void UI_ExpeditionPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowCountdown(GameConfigData::ExpeditionTime, mTime);
    showjt->SetActive(true);
    InitWinUI();
    if (Expedition().mPoint < 1) return;
    // Only the local value is cleared and nothing is sent; a later ExpeditionInfo with "point" can
    // set it again.
    Expedition().mPoint = 0;  // the red point disappears once the player has opened the window
    RefreshMainWindow(RefreshMain::ExpeditionRedPoint);
}

void UI_ExpeditionPanel::InitWinUI() {
    HOTFIX(InitWinUI);
    // Also runs when the phase changes, so a chest or an opponent from the previous phase does not
    // stay on screen.
    CloseAwardWin();
    ShowProgress();
    mEnemyWin->HideWin();
}

void UI_ExpeditionPanel::ShowProgress() {
    HOTFIX(ShowProgress);
    SetTitleTime();
    SetBtnsUI();
    SetBoxUI();
}

void UI_ExpeditionPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    Refresh();
}

void UI_ExpeditionPanel::OnReconnect() {  // the last fight may have counted even if the response was lost
    HOTFIX(OnReconnect);
    Refresh();
}

void UI_ExpeditionPanel::Refresh() {
    HOTFIX(Refresh);
    ShowProgress();
    // The opponent's panel stays open only for the current fight. If it shows fight 4 and mCurPos
    // has moved on to 5, it is closed; so is the panel of an earlier opponent that the player was
    // just looking at.
    const bool isEnemyBeaten = IsExpeditionWon() || Player().mExpeditionEnemyInfo.mPos != Expedition().mCurPos;
    if (IsOver() || isEnemyBeaten) mEnemyWin->HideWin();
}

void UI_ExpeditionPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshExpedition>(0);
    if (!part) return;
    switch (*part) {
        case RefreshExpedition::Chest: {
            SetBoxUI();
            return ShowBoxAward(WatchAwardType::Get, Expedition().BoxItemList);
        }
        case RefreshExpedition::Enemy: return mEnemyWin->SetItemData();
        case RefreshExpedition::Phase: {
            // The handler has set the timer again if the message had a new time, so the countdown
            // is started anew.
            ShowCountdown(GameConfigData::ExpeditionTime, mTime);
            return InitWinUI();
        }
        case RefreshExpedition::Progress: return Refresh();
    }
}

int UI_ExpeditionPanel::mCurPos() const {
    HOTFIX(mCurPos);
    return Expedition().mCurPos;
}

// ---- Progress
void UI_ExpeditionPanel::SetTitleTime() {
    HOTFIX(SetTitleTime);
    mTimeDesc->text = Global::GetString(IsOver() ? 5421 : 5422);
}

static int NodeState(int node) {  // from 1
    using Node = UI_ExpeditionNodeBtn;
    // Checked first, because the end overrides all progress. Otherwise, with mCurPos 4, fights 1
    // to 3 are Beaten, 4 is Current and 5 to 15 are Locked.
    if (IsOver()) return Node::Finished;
    if (node <= BeatenNodes()) return Node::Beaten;
    return node == Expedition().mCurPos ? Node::Current : Node::Locked;
}

void UI_ExpeditionPanel::SetBtnsUI() {
    HOTFIX(SetBtnsUI);
    // The state follows the button's place in the array, but a click sends the button's own
    // mIndex, so the two must agree.
    for (int node = 1; const Ref<UI_ExpeditionNodeBtn>& button : mNodeBtns) button->SetFlagState(NodeState(node++));
}

static int ChestState(int chest) {  // from 1
    using Chest = UI_ExpeditionBoxBtn;
    const std::vector<int>& opened = Expedition().mBoxList;
    const auto index = static_cast<std::size_t>(chest) - 1;
    if (IsOver()) return Chest::Finished;
    // The list is indexed from 0, so chest 2 reads entry 1. A list that is too short counts as not
    // opened.
    if (index < opened.size() && opened[index] >= 1) return Chest::Opened;
    // Chest 2 needs 2 * 3 = 6 beaten fights, which is reached at mCurPos 7. Chest 5 needs all 15,
    // so it opens up only with the last win.
    return BeatenNodes() >= chest * kPerChest ? Chest::Able : Chest::Closed;
}

void UI_ExpeditionPanel::SetBoxUI() {
    HOTFIX(SetBoxUI);
    for (int chest = 1; const Ref<UI_ExpeditionBoxBtn>& button : mBoxBtns) button->SetFlagState(ChestState(chest++));
}

// ---- Player actions
void UI_ExpeditionPanel::ClickNodeBtn(int pos, int state) {
    HOTFIX(ClickNodeBtn, pos, state);
    if (state == UI_ExpeditionNodeBtn::Finished) return TopTips::ShowTopTips(5417);
    // The panel does not open here but when the answer arrives and causes the Enemy refresh.
    NetGameManager::sendmsg(GAME_MSG_ID::EXPEDITIONPLAYER, {{"pos", pos}});
}

void UI_ExpeditionPanel::ClickBox(int state, int pos) {
    HOTFIX(ClickBox, state, pos);
    if (state == UI_ExpeditionBoxBtn::Finished) return TopTips::ShowTopTips(5417);
    if (state == UI_ExpeditionBoxBtn::Able) return NetGameManager::sendmsg(GAME_MSG_ID::EXPEDITIONBOX, {{"pos", pos}});
    // The index, from 0, of the fight that completes the chest: chest 2 gives 3 * 2 - 1 = 5, the
    // sixth fight. Its table row holds the chest's content.
    const auto node = static_cast<std::size_t>(kPerChest * pos - 1);
    // An opened chest does nothing. The size check covers table ids that have not arrived.
    if (state != UI_ExpeditionBoxBtn::Closed || node >= Expedition().mTabIds.size()) return;
    if (auto row = TableWrapper<CrusadeData>::Instance->GetData(Expedition().mTabIds[node])) {
        const std::vector<ArenaRewardItem> inside{{row->BoxDrop1, row->BoxNum1}, {row->BoxDrop2, row->BoxNum2}};
        ShowBoxAward(WatchAwardType::Preview, inside);
    }
}

void UI_ExpeditionPanel::ShowBoxAward(WatchAwardType type, std::vector<ArenaRewardItem> items) {
    HOTFIX(ShowBoxAward, type, items);
    if (items.empty()) return;
    mAwardDesc->text = Global::GetString(type == WatchAwardType::Get ? 5419 : 5418);
    // Both buttons close the window, but only one is usable at a time: a preview closes with
    // mCloseAwardBtn, received items with mGetAwardBtn.
    mCloseAwardBtn->SetEnabled(type == WatchAwardType::Preview);
    mGetAwardBtn->SetActive(type == WatchAwardType::Get);
    mAwardObj->SetActive(true);
    // All four cells are rewritten, so a preview with two items leaves nothing of an earlier chest
    // in the last two.
    for (std::size_t i = 0; i < m_ItemCellList.size(); ++i) {
        const ArenaRewardItem award = i < items.size() ? items[i] : ArenaRewardItem();
        ShowReward(*m_ItemCellList[i], award.ItemId, award.ItemNum);
    }
}

void UI_ExpeditionPanel::CloseAwardWin() {
    HOTFIX(CloseAwardWin);
    mAwardObj->SetActive(false);
}

void UI_ExpeditionPanel::ClickShopBtn() {
    HOTFIX(ClickShopBtn);
    Player().m_CurrentShopType = static_cast<int>(enumShopType::valiant);
    UIManager::ShowUIForms(UIFormConst::HeroShopPanel);
}

void UI_ExpeditionPanel::ShowHelp() {
    HOTFIX(ShowHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9519});
}

void UI_ExpeditionPanel::ClosePanel() {
    HOTFIX(ClosePanel);
    showjt->SetActive(false);
    CloseUIForm();
}

// ---- The buttons for fights and chests
static void ShowOnly(std::span<const Ref<Image>> images, int state) {
    // The state is used as an index, so callers must list the images in the order of their State
    // enum. A state beyond the list hides them all.
    for (int i = 0; i < static_cast<int>(images.size()); ++i) images[static_cast<std::size_t>(i)]->SetActive(i == state);
}

void UI_ExpeditionNodeBtn::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_ExpeditionNodeBtn::ClickBtn);
    mBtnDesc->text = std::to_string(mIndex);
}

void UI_ExpeditionNodeBtn::SetFlagState(int state) {
    HOTFIX(SetFlagState, state);
    mStateType = state;
    // In the order Locked, Beaten, Current, Finished.
    ShowOnly(std::array{mIconNew, mIconPass, mIconSelected, mGrayIcon}, state);
    mSelectedLight->SetShow(state == Current);
}

void UI_ExpeditionNodeBtn::ClickBtn() {
    HOTFIX(ClickBtn);
    // Fights after the current one ignore clicks, even when the expedition is over and they are
    // Finished. Beaten ones still pass and show their opponent.
    if (mPanel->mCurPos() >= mIndex) mPanel->ClickNodeBtn(mIndex, mStateType);
}

void UI_ExpeditionBoxBtn::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_ExpeditionBoxBtn::ClickBtn);
}

void UI_ExpeditionBoxBtn::SetFlagState(int state) {
    HOTFIX(SetFlagState, state);
    mStateType = state;
    // In the order Closed, Opened, Able, Finished.
    ShowOnly(std::array{mClosedIcon, mOpenedIcon, mAbleIcon, mGrayIcon}, state);
    mSelectedLight->SetShow(state == Able);
}

void UI_ExpeditionBoxBtn::ClickBtn() {
    HOTFIX(ClickBtn);
    // The state comes first here but second in ClickNodeBtn; as both are int, the compiler does
    // not notice a swap.
    mPanel->ClickBox(mStateType, mIndex);
}
