#include "features/hero/EquipmentPage.h"

#include "data/GameConfigData.h"
#include "features/hero/AttributesPage.h"
#include "features/hero/CrystalCell.h"
#include "features/hero/HeroWindow.h"
#include "features/hero/WearCell.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

void UI_HeroEquipWin::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    mOneKeyTakeOffBtn->onClick.Subscribe(this, &UI_HeroEquipWin::QuestRoleTakeoffEquipOneKey);
    mOneKeyPutOnBtn->onClick.Subscribe(this, &UI_HeroEquipWin::QuestRolePutonEquipOneKey);
    mNeedOpenLevel->text = "Lv" + std::to_string(GameConfigData::CrystalOpenLevel);
}

void UI_HeroEquipWin::OpenWin() {
    HOTFIX(OpenWin);
    if (mCurRole()) HeroPage::OpenWin();
}

void UI_HeroEquipWin::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    if (view != HeroView::Equipment || !mCurRole()) return;
    mPanel->AttrWin()->SetShowInfo();
    mCrystalCell->SetCellState();
    for (const auto& cell : mWearCells) cell->SetCellState();
}

void UI_HeroEquipWin::QuestRoleTakeoffEquipOneKey() {
    HOTFIX(QuestRoleTakeoffEquipOneKey);
    NetGameManager::sendmsg(GAME_MSG_ID::TAKEOFFALLEQUIP, {{"heroId", mPanel->RoleGuid()}});
}

void UI_HeroEquipWin::QuestRolePutonEquipOneKey() {
    HOTFIX(QuestRolePutonEquipOneKey);
    NetGameManager::sendmsg(GAME_MSG_ID::WEARALLEQUIP, {{"heroId", mPanel->RoleGuid()}});
}
