#pragma once
#include "sdk/PartnerChannel.h"

// The channel of the partner Lumbry. Only the login differs from other partners.
class Lumbry : public PartnerChannel {
    FIELDS(Lumbry, PartnerChannel)
public:
    Lumbry();
};

// On Android the login response does not contain the player's id. The login server finds it through the token and its signature.
class LumbryConnector : public PartnerConnector {
    FIELDS(LumbryConnector, PartnerConnector)
public:
    void LoginResultCallBack(std::string jsonResult) override;
    void IosLoginResultCallBack(std::string jsonResult);
    void LumbryPayCallBack(std::string result);
};
