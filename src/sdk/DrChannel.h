#pragma once
#include "sdk/PartnerChannel.h"

// The second of this partner's two SDKs. The first is Dorreth.
class DrChannel : public PartnerChannel {
    FIELDS(DrChannel, PartnerChannel)
public:
    DrChannel();
    void SwitchAccount(std::string acc, std::string pwd) override;
};

// The connection with the partner's second SDK.
class DrChannelConnector : public PartnerConnector {
    FIELDS(DrChannelConnector, PartnerConnector)
public:
    void DRPaySuccessCallBack(std::string result);
    void DRPayFailedCallBack(std::string result);

protected:
    Args PayArguments(const PayOrder& order) override;
};
