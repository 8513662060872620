/*
 * Adapts the shared partner channel to DrChannel. It differs from the default in two places: a
 * change of account leaves the pending switch as it was, and a payment carries a price where other
 * partners get the name of the goods.
 */
#include "sdk/DrChannel.h"

#include "hotpatch/Hotfix.h"

static const PartnerTraits kDrChannel = {.name = "DrChannel",
                                         .type = SDK_ChannelType::DrChannel,
                                         .channel = SDK_Channel::DrChannel_Android,
                                         .payment = ZF_Type::ZF_DrChannel_Android,
                                         .node = "SDK Connector",
                                         .connect = Connect<DrChannelConnector>,
                                         .alwaysChinese = true,
                                         .confirmsExit = false};

DrChannel::DrChannel() : PartnerChannel(kDrChannel) { HOTFIX_CTOR(); }

void DrChannel::SwitchAccount(std::string acc, std::string pwd) {
    HOTFIX(SwitchAccount, acc, pwd);
    // The base method sets m_switch to true. Without this copy the next _Login would call
    // ShowLogin(true).
    const bool pending = m_switch;
    PartnerChannel::SwitchAccount(acc, pwd);
    m_switch = pending;  // the phone has already changed the account
}

Args DrChannelConnector::PayArguments(const PayOrder& order) {
    HOTFIX(PayArguments, order);
    Args arguments = PartnerConnector::PayArguments(order);
    // Index 1 relies on the order in PartnerConnector::PayArguments. The cast drops the fraction,
    // so 6.5 becomes "6", while index 3 still holds 6.5.
    arguments[1] = std::to_string(static_cast<int>(order.price));  // the price in whole coins replaces the name
    return arguments;
}

void DrChannelConnector::DRPaySuccessCallBack(std::string result) {
    HOTFIX(DRPaySuccessCallBack, result);
    PaySucceeded(result);
}

void DrChannelConnector::DRPayFailedCallBack(std::string result) {
    HOTFIX(DRPayFailedCallBack, result);
    PayFailed(result);
}
