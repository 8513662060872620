/*
 * Controls the page that offers the fight on the player's current floor. The tower window's events
 * open and close it: ClickTag leads to OpenWin, and CloseChild to one of the two ways of hiding.
 * SetUI fills the page from the floor's table row and hides it if there is no such row. The floor
 * is read from the player's data at each use, so the page keeps no copy that could go stale.
 */
#include "features/arena/tower/FloorPage.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/tables/StageTables.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_ClimbEnemyHead.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"

constexpr float kHiddenY = 1500;  // of the page while it is closed

static int Floor() { return Player().mTowerFloor; }

// ---- Showing and hiding
void UI_ClimbBattleWin::Awake() {
    HOTFIX(Awake);
    // The window's instance must already be set when this runs, because it is used without a
    // check.
    UI_ClimbTowerPanel::mInstance->OnClickTag.Subscribe(this, &UI_ClimbBattleWin::ClickTag);
    UI_ClimbTowerPanel::mInstance->OnCloseChildWin.Subscribe(this, &UI_ClimbBattleWin::CloseChild);
    mCloseBtn->onClick.Subscribe(this, &UI_ClimbBattleWin::CloseBattleWin);
    mHistroyBtn->onClick.Subscribe(this, &UI_ClimbBattleWin::ClickHistroy);
    mBattleBtn->onClick.Subscribe(this, &UI_ClimbBattleWin::ClickBattle);
    for (const auto& cell : mItems) cell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
}

bool UI_ClimbBattleWin::IsOpen() const {
    HOTFIX(IsOpen);
    // Stays true while HideWin is sliding the page out, since the node is deactivated only at the
    // end.
    return mWinObj->Active();
}

void UI_ClimbBattleWin::ClickTag(TowerPage page) {
    HOTFIX(ClickTag, page);
    if (page == TowerPage::Floor) OpenWin();
}

void UI_ClimbBattleWin::CloseChild(bool hasAni) {
    HOTFIX(CloseChild, hasAni);
    if (hasAni) HideWin();
    else NoAnimationHideWin();
}

void UI_ClimbBattleWin::OpenWin() {
    HOTFIX(OpenWin);
    // Shown first and filled second, because SetUI may hide the page again when the floor has no
    // row. In the opposite order ShowWin would bring an unfilled page back.
    ShowWin();
    UpdateWinInfo();
}

void UI_ClimbBattleWin::UpdateWinInfo() {
    HOTFIX(UpdateWinInfo);
    SetUI(Floor());
}

void UI_ClimbBattleWin::ShowWin() {
    HOTFIX(ShowWin);
    m_move.Kill();  // the page may still be sliding out
    mWinObj->SetActive(true);
    // The effect on the current door is switched off while the page lies over the doors. Both ways
    // of hiding switch it on again.
    UI_ClimbTowerPanel::mInstance->SetMainWinEffect(false);
    m_move = Tween::LocalMove(mTrans, Vec3(0), 0.2);
}

void UI_ClimbBattleWin::HideWin() {
    HOTFIX(HideWin);
    UI_ClimbTowerPanel::mInstance->SetMainWinEffect(true);
    m_move.Kill();
    // Deactivating at once would make the page vanish without its slide, so that waits for the end
    // of the movement.
    m_move = Tween::LocalMove(mTrans, Vec3(0, kHiddenY, 0), 0.2).OnEnd([this] { mWinObj->SetActive(false); });
}

void UI_ClimbBattleWin::NoAnimationHideWin() {
    HOTFIX(NoAnimationHideWin);
    UI_ClimbTowerPanel::mInstance->SetMainWinEffect(true);
    m_move.Kill();
    // The same end position as after HideWin, so the next ShowWin slides in from there.
    mTrans->SetLocalPos(Vec3(0, kHiddenY, 0));
    mWinObj->SetActive(false);
}

// ---- Content
void UI_ClimbBattleWin::SetUI(int stairFloor) {
    HOTFIX(SetUI, stairFloor);
    constexpr int kGold = 1;  // an item id, like the next one
    constexpr int kStone = 7;
    auto row = TableWrapper<TowerData>::Instance->GetData(stairFloor);
    if (!row) return NoAnimationHideWin();
    mTitle->text = std::to_string(stairFloor) + Global::TextOf(5281);
    mPower->text = std::to_string(row->Power);
    // An item id below 1 means that the floor has no third reward.
    SetPos(row->ItemId >= 1);
    // The order matches the cells: gold, stone, then the optional item. With an ItemId of 0 the
    // third cell is hidden by SetPos.
    const std::array rewards{std::pair(kGold, row->Gold), std::pair(kStone, row->Stone), std::pair(row->ItemId, row->Number)};
    for (std::size_t i = 0; i < mItems.size(); ++i)
        if (auto item = TableWrapper<ItemData>::Instance->GetData(rewards[i].first))
            mItems[i]->SetItemUI(item, rewards[i].second, true);
    ShowEnemies(mEnemies, row->EnemyGroupId);
}

// Three cells stand 170 apart, at -240, -70 and 100. Two stand 220 apart, at -180 and 40; the 260
// belongs to the third cell, which is then inactive.
void UI_ClimbBattleWin::SetPos(bool hasThird) {
    HOTFIX(SetPos, hasThird);
    constexpr std::array<float, 3> kThreeItems = {-240, -70, 100};
    constexpr std::array<float, 3> kTwoItems = {-180, 40, 260};
    const std::array<float, 3>& positions = hasThird ? kThreeItems : kTwoItems;
    for (std::size_t i = 0; i < mItems.size(); ++i) mItems[i]->node().SetLocalPos(Vec3(positions[i], 0, 0));
    mItems[2]->SetActive(hasThird);
}

// ---- Buttons
void UI_ClimbBattleWin::CloseBattleWin() {
    HOTFIX(CloseBattleWin);
    // Takes the way through the tower window, whose event comes back to CloseChild with true and
    // so ends in HideWin.
    UI_ClimbTowerPanel::mInstance->CloseBattleWin(true);
}

void UI_ClimbBattleWin::ClickHistroy() {
    HOTFIX(ClickHistroy);
    // Opens nothing by itself. The page with the replays appears when the records arrive and
    // refresh the tower window.
    NetGameManager::sendmsg(GAME_MSG_ID::TOWERRECORD, {{"floor", Floor()}});
}

void UI_ClimbBattleWin::ClickBattle() {
    HOTFIX(ClickBattle);
    if (!TableWrapper<TowerData>::Instance->GetData(Floor())) return NoAnimationHideWin();  // the last floor has been passed
    UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::Tower, LoadTeam(PlayerPrefsKeys::climbTowerTeam)});
}
