#include "features/formation/FormationWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

// The response to saving a defence for the crystal arena.
ON_MESSAGE(SaveDefFormation) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::CrystalArena, {0, RefreshCrystalValue::Defence});
    UIManager::RefreshUIForms(UIFormConst::Formation, {UI_FormationPanel::TeamSaved});
}
