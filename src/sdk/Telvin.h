#pragma once
#include "sdk/PartnerChannel.h"

// A partner's channel. Leaving the login changes the account at once.
class Telvin : public PartnerChannel {
    FIELDS(Telvin, PartnerChannel)
public:
    Telvin();
    void ExitLogin() override;
};

// The partner's SDK accepts payments only on the phone's UI thread.
class TelvinConnector : public PartnerConnector {
    FIELDS(TelvinConnector, PartnerConnector)
public:
    void Pay(const PayOrder& order) override;
    void TelvinPaySuccessCallBack(std::string result);
    void TelvinPayFailedCallBack(std::string result);
};
