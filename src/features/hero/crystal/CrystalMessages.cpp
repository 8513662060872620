// Responses to the player's actions in the crystal window.
#include "core/json/JsonData.h"
#include "features/hero/HeroWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshCrystal.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/TopTips.h"

ON_MESSAGE(CrystalLevelUp) {
    if (ShowError(msg)) return;
    ShowNewItem(msg["crystalId"], 1);
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::LevelUp, UI_RolePanel::SelectedRole()});
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
}

ON_MESSAGE(CrystalConversion) {  // offers a crystal that the player may accept
    if (ShowError(msg)) return;
    const int crystal = msg["crystalId"];
    const int attribute = msg["attrType"];
    const float value = msg["attrNum"];
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::Conversion, crystal, attribute, value});
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
}

ON_MESSAGE(CrystalConverSave) {
    if (ShowError(msg)) return;
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::Saved});
    ShowNewItem(msg["crystalId"], 1);
}
