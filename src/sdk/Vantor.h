#pragma once
#include "sdk/PartnerChannel.h"

// A partner's channel. Leaving the login changes the account at once.
class Vantor : public PartnerChannel {
    FIELDS(Vantor, PartnerChannel)
public:
    Vantor();
    void ExitLogin() override;
};

// The partner's SDK has a login callback of its own for each platform.
class VantorConnector : public PartnerConnector {
    FIELDS(VantorConnector, PartnerConnector)
public:
    void IosLoginResultCallBack(std::string jsonResult);
    void VantorPayCallBack(std::string result);
};
