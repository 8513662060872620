#pragma once
#include "sdk/PartnerChannel.h"

class Telvin : public PartnerChannel {
    FIELDS(Telvin, PartnerChannel)
public:
    Telvin();
    void ExitLogin() override;
};

class TelvinConnector : public PartnerConnector {
    FIELDS(TelvinConnector, PartnerConnector)
public:
    void Pay(const PayOrder& order) override;
    void TelvinPaySuccessCallBack(std::string result);
    void TelvinPayFailedCallBack(std::string result);
};
