#pragma once
#include "sdk/PartnerChannel.h"

class Vantor : public PartnerChannel {
    FIELDS(Vantor, PartnerChannel)
public:
    Vantor();
    void ExitLogin() override;
};

class VantorConnector : public PartnerConnector {
    FIELDS(VantorConnector, PartnerConnector)
public:
    void IosLoginResultCallBack(std::string jsonResult);
    void VantorPayCallBack(std::string result);
};
