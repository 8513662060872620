#pragma once
#include "sdk/PartnerChannel.h"

// A partner's channel. A requested change of account stays pending until a login has succeeded.
class Morvash : public PartnerChannel {
    FIELDS(Morvash, PartnerChannel)
public:
    Morvash();
    void _Login() override;
    void ExitLogin() override;
};

// The partner's SDK expects the arguments of a payment in an order of its own.
class MorvashConnector : public PartnerConnector {
    FIELDS(MorvashConnector, PartnerConnector)
public:
    void Pay(const PayOrder& order) override;
    void MorvashPaySuccessCallBack(std::string result);
    void MorvashPayFailedCallBack(std::string result);
};
