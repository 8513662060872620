/*
 * Opens a window on request if the player's level is high enough, and shows a tip otherwise. The
 * required levels come from OpenLevel, where a window without an entry gets 0.
 */
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/main/UI_Main.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// Returns the player level that a feature requires, or 0 if it is not checked here.
static int OpenLevel(UIFormConst uiForm) {
    switch (uiForm) {
        case UIFormConst::TurntablePanel: return GameConfigData::dialopenlv;
        case UIFormConst::CrystalArena: return GameConfigData::mCrystalArenaOpenLevel;
        case UIFormConst::DrunkeryPanel: return GameConfigData::publevel;
        default: return 0;
    }
}

void Utility::JumpToUI(UIFormConst uiForm) {
    HOTFIX_STATIC(Utility, JumpToUI, uiForm);
    if (Player().m_level < OpenLevel(uiForm)) return TopTips::ShowTopTips(56);
    // The choice is stored before the jump, so it is in place when the window opens. Without a
    // main window the jump still takes place.
    if (uiForm == UIFormConst::TurntablePanel && UI_Main::mInstance) UI_Main::mInstance->turnChooseId = 1;
    UIManager::JumpUIForms(uiForm);
}
