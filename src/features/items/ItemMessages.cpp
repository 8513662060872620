// Answers to what the player does with items. What there is of them changes by itself, before the answer.
#include "core/json/JsonLists.h"
#include "core/json/NumberText.h"
#include "net/MessageHandler.h"
#include "ui/RefreshRole.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/tips/TopTips.h"

// ---- In the hero window
static void AfterWearing(const JsonData& msg) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
}
ON_MESSAGE(RolePutonEquip) {
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    UIManager::CloseUIForms(UIFormConst::CompareItemTip);
    AfterWearing(msg);
}
ON_MESSAGE(RoleTakeoffEquip) {
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    AfterWearing(msg);
}
ON_MESSAGE(RolePutonEquipOneKey) { AfterWearing(msg); }
ON_MESSAGE(RoleTakeoffEquipOneKey) { AfterWearing(msg); }

// ---- In the bag
enum RefreshBag { Sold = 2, Used };

ON_MESSAGE(SellItem) {
    if (ShowError(msg)) return;
    constexpr int kGold = 1;
    const int item = msg["itemId"];
    UIManager::RefreshUIForms(UIFormConst::Bag, {RefreshBag::Sold, item});
    ShowNewItem(kGold, msg["gold"]);
}
ON_MESSAGE(UseItemCallback) {
    const int code = msg["code"];
    const JsonData* param = code ? msg.TryGetValue("codeParam") : nullptr;
    if (param && ReadNumber(param->As<std::string>())) return TopTips::ShowTopTips(code, param->As<std::string>());
    if (ShowError(msg)) return;
    const int item = msg["itemId"];
    UIManager::RefreshUIForms(UIFormConst::Bag, {RefreshBag::Used, item});
}
ON_MESSAGE(Item2Role) { ShowError(msg); }
