/*
 * Draws the cell for the selected hero's crystal and handles taps on it. SetCellState chooses
 * between closed, open but empty, and worn; only the open, empty cell shakes. A tap on the empty
 * cell sends a request, while a tap on a worn crystal opens its details, from which the player can
 * go on to convert it or raise its level.
 */
#include "features/hero/CrystalCell.h"

#include "data/GameConfigData.h"
#include "data/TableWrapper.h"
#include "features/hero/HeroWindow.h"
#include "features/hero/crystal/CrystalWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemStars.h"
#include "ui/effects/MaterialsPath.h"
#include "ui/tips/DetailsTips.h"

template struct Registered<UI_RoleCrystalCell>;

void UI_RoleWearCrystalCell::Awake() {
    HOTFIX(Awake);
    mLockBtn->onClick.Subscribe(this, &UI_RoleWearCrystalCell::ClickEmptyCell);
    mItemBtn->onClick.Subscribe(this, &UI_RoleWearCrystalCell::ClickCell);
}

void UI_RoleWearCrystalCell::SetCellState() {
    HOTFIX(SetCellState);
    const S_Role& hero = *mPanel->mSelectedRole();
    const bool open = hero.m_roleLevel >= GameConfigData::CrystalOpenLevel;
    // Below the opening level the crystal id is ignored: if cells open at 40, a hero at 39 sees
    // the closed cell with "Lv40".
    const bool worn = open && hero.m_crystalId > 0;
    mLevelMoreObj->SetActive(worn);
    mLevelLessObj->SetActive(!worn);
    m_OpenLevel->text = open ? "" : "Lv" + std::to_string(GameConfigData::CrystalOpenLevel);
    if (worn) SetCellCrystal(hero.m_crystalId);
    Shake(open && !worn);
}

void UI_RoleWearCrystalCell::SetCellCrystal(int crystalTabId) {
    HOTFIX(SetCellCrystal, crystalTabId);
    auto crystal = TableWrapper<GemStoneData>::Instance->GetData(crystalTabId);
    // An unknown crystal leaves the icon, the stars and mIsLevelMore as they were.
    if (!crystal) return;
    SetImageSprite(mCellIcon, crystal->Icon, false);
    SetItemQuality(mCellBk, mCellBkRim, crystal->Quality);
    ItemStars::ShowFirst(m_ItemStars, crystal->Star);
    // Read by ClickCell: without a next crystal there is nothing to level up to.
    mIsLevelMore = crystal->NextId1 > 0;
}

void UI_RoleWearCrystalCell::Shake(bool on) {
    HOTFIX(Shake, on);
    SetImageMaterial(mDefaultBk, on ? MaterialsPath::Flowlightting : MaterialsPath::ColoredMatMask);
    if (!on) return se.Pause();
    const bool isFirstTime = !se.Core();
    // Built on first use and then only restarted; building it each time would put several endless
    // loops on the same button. Each round is half a second of shaking and a second of rest.
    if (isFirstTime) se = Sequence(mLockBtn).Then(Tween::ShakePos(mLockBtn->node(), 0.5, 5, 10, 90)).Wait(1).Loops(-1).Keep();
    se.Restart();
}

// ---- The player's actions
void UI_RoleWearCrystalCell::ClickEmptyCell() {
    HOTFIX(ClickEmptyCell);
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCRYSTUPEVEL, {{"heroId", mPanel->RoleGuid()}, {"isLock", 0}});
}

void UI_RoleWearCrystalCell::ClickCell() {
    HOTFIX(ClickCell);
    enum : int { kConvert = 5131, kLevelUp = 5121 };  // captions
    auto hero = mPanel->mSelectedRole();
    // At the last level an empty slot is passed, so the details window gets no level-up action.
    UIManager::ShowUIForms(UIFormConst::DetailsTips,
                           {DetailsTips::WornCrystal, hero->m_crystalId, hero, kConvert, kLevelUp,
                            Slot<>(this, &UI_RoleWearCrystalCell::OpenCrystalConvertWin),
                            mIsLevelMore ? Slot<>(this, &UI_RoleWearCrystalCell::OpenCrystalLevelUpWin) : Slot<>()});
}

static void OpenCrystal(CrystalWinType type, const Shared<S_Role>& hero) {
    // Both actions start from the details window, which would otherwise stay open together with
    // the crystal window.
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    UIManager::ShowUIForms(UIFormConst::Crystal, {type, hero});
}

void UI_RoleWearCrystalCell::OpenCrystalLevelUpWin() {
    HOTFIX(OpenCrystalLevelUpWin);
    OpenCrystal(CrystalWinType::LevelUp, mPanel->mSelectedRole());
}

void UI_RoleWearCrystalCell::OpenCrystalConvertWin() {
    HOTFIX(OpenCrystalConvertWin);
    OpenCrystal(CrystalWinType::Convert, mPanel->mSelectedRole());
}
