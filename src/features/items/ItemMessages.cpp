// Responses to the player's actions with items. The new amounts arrive in messages of their own, before the response.
#include "core/json/JsonLists.h"
#include "core/json/NumberText.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "features/hero/summon/SummonReceiveWindow.h"
#include "features/items/FusionWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshBag.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

// ---- In the hero window
static void OnEquipmentResponse(const JsonData& msg) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
}

ON_MESSAGE(RolePutonEquip) {
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    UIManager::CloseUIForms(UIFormConst::CompareItemTip);
    OnEquipmentResponse(msg);
}

ON_MESSAGE(RoleTakeoffEquip) {
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    OnEquipmentResponse(msg);
}

ON_MESSAGE(RolePutonEquipOneKey) { OnEquipmentResponse(msg); }
ON_MESSAGE(RoleTakeoffEquipOneKey) { OnEquipmentResponse(msg); }

// ---- In the bag
ON_MESSAGE(BuyBagCell) {}  // nothing to do: the bag has no limit

ON_MESSAGE(SellItem) {
    if (ShowError(msg)) return;
    constexpr int kGold = 1;
    const int item = msg["itemId"];
    UIManager::RefreshUIForms(UIFormConst::Bag, {RefreshBag::ItemsRemoved, item});
    ShowNewItem(kGold, msg["gold"]);
}

ON_MESSAGE(UseItemCallback) {
    const int code = msg["code"];
    const JsonData* param = code ? msg.TryGetValue("codeParam") : nullptr;
    const bool belongsInText = param && ReadNumber(param->As<std::string>());  // as in "Opens at level 12"
    if (belongsInText) return TopTips::ShowTopTips(code, param->As<std::string>());
    if (ShowError(msg)) return;
    const int item = msg["itemId"];
    UIManager::RefreshUIForms(UIFormConst::Bag, {RefreshBag::Used, item});
}

ON_MESSAGE(ComposeArtifact) {
    if (ShowError(msg)) return;
    const auto ids = ReadList<int>(msg["itemIdList"]);
    auto amounts = ReadList<int>(msg["itemNumList"]);
    amounts.resize(ids.size());
    if (ids.size() == 1) ShowNewItem(ids[0], amounts[0]);
    else CallReceiveWin::SetUI(ids, amounts, false);
    RefreshMainWindow(RefreshMain::BagRedPoint);
    UIManager::RefreshUIForms(UIFormConst::Bag);
    RefreshMainWindow(RefreshMain::ArtifactNumMore);
}

ON_MESSAGE(Item2Role) { ShowError(msg); }

// ---- In the windows that fuse equipment and improve artifacts
ON_MESSAGE(ComposeEquip) {
    if (ShowError(msg)) return UIManager::RefreshUIForms(UIFormConst::FusionEquip, {RefreshFusion::Refused});
    const int made = ValueOr<int>(msg, "tabId");  // an incomplete response must stop the furnace, too
    UIManager::RefreshUIForms(UIFormConst::FusionEquip, {RefreshFusion::Made, made});
    GetTips::ShowGetTips(made, msg["num"]);
}

static bool HasNextLevel(int artifact) {
    auto row = TableWrapper<EquipData>::Instance->GetData(artifact);
    return row && TableWrapper<ItemData>::Instance->GetData(row->ArtNextId);
}

ON_MESSAGE(ArtifactLevelUp) {
    if (ShowError(msg)) return;
    const int artifact = msg["tabId"];
    const int gained = msg["itemId"];
    UIManager::RefreshUIForms(UIFormConst::Artifact, {0, artifact});
    if (!HasNextLevel(artifact)) ShowNewItem(artifact, 1);
    else if (gained > 0) ShowNewItem(gained, msg["itemNum"]);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Equipment});
}
