#pragma once
#include "sdk/PartnerChannel.h"

class Morvash : public PartnerChannel {
    FIELDS(Morvash, PartnerChannel)
public:
    Morvash();
    void _Login() override;
    void ExitLogin() override;
};

class MorvashConnector : public PartnerConnector {
    FIELDS(MorvashConnector, PartnerConnector)
public:
    void Pay(const PayOrder& order) override;
    void MorvashPaySuccessCallBack(std::string result);
    void MorvashPayFailedCallBack(std::string result);
};
