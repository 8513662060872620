/*
 * Describes one partner's channel as a table of constants for the base class PartnerChannel and
 * adds what differs: the payment arguments, the thread that starts the payment and the names of
 * the payment callbacks. Both callbacks hand their text on to shared functions of
 * PartnerConnector.
 */
#include "sdk/Telvin.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"

// Designated initialisers must follow the order in which PartnerTraits declares its fields.
static const PartnerTraits kTelvin = {.name = "Telvin",
                                      .type = SDK_ChannelType::Telvin,
                                      .channel = SDK_Channel::Telvin_Android,
                                      .payment = ZF_Type::ZF_Telvin_Android,
                                      .node = "TLSDK Connector",
                                      .connect = Connect<TelvinConnector>,
                                      .sendsSession = true,
                                      .alwaysChinese = true,
                                      .createdSceneId = "1",
                                      .enteredSceneId = "2",
                                      .levelUpSceneId = "3"};

Telvin::Telvin() : PartnerChannel(kTelvin) { HOTFIX_CTOR(); }

void Telvin::ExitLogin() {
    HOTFIX(ExitLogin);
    GameManager::Manager()->SwitchAccount("", "");
}

void TelvinConnector::Pay(const PayOrder& order) {
    HOTFIX(Pay, order);
    // The arguments are passed by position, so their order matters; gameOrderId fills both the
    // second and the fourth place.
    Args arguments = {order.goodsName, order.gameOrderId, order.price, order.gameOrderId, order.payid,
                      order.roleId,    order.roleName,    order.level, order.serverId};
    // The lambda holds copies, because it may run after Pay() has returned, when `order` may no
    // longer exist.
    jo.Call("runOnUiThread", {Slot<>(this, [phone = jo, arguments] { phone.Call("Pay", arguments); })});
}

void TelvinConnector::TelvinPaySuccessCallBack(std::string result) {
    HOTFIX(TelvinPaySuccessCallBack, result);
    PaySucceeded(result);
}

void TelvinConnector::TelvinPayFailedCallBack(std::string result) {
    HOTFIX(TelvinPayFailedCallBack, result);
    PayFailed(result);
}
