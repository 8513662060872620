#include "sdk/Brannoc.h"

#include "features/main/UI_Main.h"  // up: has a button for the partner's shop
#include "platform/ui/Image.h"
#include "ui/UIManager.h"  // up: opens the window of that button

static const PartnerTraits kBrannoc = {.name = "Brannoc",
                                       .type = SDK_ChannelType::Brannoc,
                                       .channel = SDK_Channel::BN_Android,
                                       .payment = ZF_Type::ZF_Brannoc_Android,
                                       .node = "BNSDK Connector",
                                       .connect = Connect<BrannocConnector>,
                                       .userKey = "uid",
                                       .reportsPayments = false,
                                       .createdSceneId = "createrole",
                                       .enteredSceneId = "enterserver",
                                       .levelUpSceneId = "levelup"};

Brannoc::Brannoc() : PartnerChannel(kBrannoc) { HOTFIX_CTOR(); }

void Brannoc::_ItemShop() {
    HOTFIX(_ItemShop);
    m_connector.As<BrannocConnector>()->ItemShop();
}

void Brannoc::_ResourcesStore() {
    HOTFIX(_ResourcesStore);
    m_connector.As<BrannocConnector>()->ResourcesStore();
}

void Brannoc::CanEnterGame(std::string sname, std::string sid) {
    HOTFIX(CanEnterGame, sname, sid);
    m_connector.As<BrannocConnector>()->CanEnterGame(sname, sid);
}

// ---- To the phone
void BrannocConnector::ShowLogin(bool m_switch) {
    HOTFIX(ShowLogin, m_switch);
    jo.Call("login");
}

void BrannocConnector::ExitLogin() {
    HOTFIX(ExitLogin);
    jo.Call("logout");
}

void BrannocConnector::ExitGame() {
    HOTFIX(ExitGame);
    jo.Call("exit");
}

void BrannocConnector::ItemShop() {
    HOTFIX(ItemShop);
    jo.Call("OpenItemShop");
}

void BrannocConnector::ResourcesStore() {
    HOTFIX(ResourcesStore);
    jo.Call("OpenResourcesStore");
}

void BrannocConnector::CanEnterGame(std::string sname, std::string sid) {
    HOTFIX(CanEnterGame, sname, sid);
    jo.Call("canEnter", {node().name, sid});
}

void BrannocConnector::UploadRoleInfo(const RoleData& role) {
    HOTFIX(UploadRoleInfo, role);
    jo.Call("commitRoleInfo", {role.sceneId, role.roleId, role.roleName, role.roleLevel, role.zoneId, role.zoneName, role.balance,
                               role.vipLevel, role.partyName});
}

Args BrannocConnector::PayArguments(const PayOrder& order) {
    HOTFIX(PayArguments, order);
    Args arguments = PartnerConnector::PayArguments(order);
    arguments[0] = order.productID;  // instead of the order's id, which is also passed further back
    return arguments;
}

// ---- From the phone
void BrannocConnector::OpenPay(std::string jsonResult) {
    HOTFIX(OpenPay, jsonResult);
    if (UI_Main::mInstance && UI_Main::mInstance->m_ItemShopRed) UI_Main::mInstance->m_ItemShopRed->SetEnabled(false);
    UIManager::ShowUIForms(UIFormConst::VIP);
}

void BrannocConnector::BrannocPayCallBack(std::string result) {
    HOTFIX(BrannocPayCallBack, result);
    ReportPayState(result);
}
