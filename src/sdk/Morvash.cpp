/*
 * Adapts the shared partner channel to Morvash. Login and logout are overridden for a different
 * handling of account changes, and the connector builds its own argument list for payments.
 * Results come back through two callbacks, which use the inherited parsers.
 */
#include "sdk/Morvash.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"

static const PartnerTraits kMorvash = {.name = "Morvash",
                                       .type = SDK_ChannelType::Morvash,
                                       .channel = SDK_Channel::Morvash_Android,
                                       .payment = ZF_Type::ZF_Morvash,
                                       .node = "SDK Connector",
                                       .connect = Connect<MorvashConnector>,
                                       .alwaysChinese = true,
                                       .confirmsExit = false};

Morvash::Morvash() : PartnerChannel(kMorvash) { HOTFIX_CTOR(); }

// Unlike PartnerChannel::_Login, this leaves m_switch unchanged.
void Morvash::_Login() {
    HOTFIX(_Login);
    m_connector->ShowLogin(false);  // a switch stays pending until a login has succeeded
}

void Morvash::ExitLogin() {
    HOTFIX(ExitLogin);
    m_connector->ExitLogin();
    GameManager::Manager()->SwitchAccount("", "");
}

// Replaces the whole call, so PayArguments has no effect here. The name of the goods is sent
// twice, followed by the count and the price, which makes twelve arguments instead of eleven. The
// player's uid is not among them.
void MorvashConnector::Pay(const PayOrder& order) {
    HOTFIX(Pay, order);
    const int count = 1;
    jo.Call("gamePay", {order.gameOrderId, order.goodsName, order.goodsName, count, order.price, order.serverName, order.serverId,
                        order.roleName, order.roleId, order.level, order.gameOrderId, order.payid});
}

void MorvashConnector::MorvashPaySuccessCallBack(std::string result) {
    HOTFIX(MorvashPaySuccessCallBack, result);
    PaySucceeded(result);
}

void MorvashConnector::MorvashPayFailedCallBack(std::string result) {
    HOTFIX(MorvashPayFailedCallBack, result);
    PayFailed(result);
}
