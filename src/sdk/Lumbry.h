#pragma once
#include "sdk/PartnerChannel.h"

class Lumbry : public PartnerChannel {
    FIELDS(Lumbry, PartnerChannel)
public:
    Lumbry();
};

// One of its two kinds of phone names no player: the login server finds out from the token and its signature.
class LumbryConnector : public PartnerConnector {
    FIELDS(LumbryConnector, PartnerConnector)
public:
    void LoginResultCallBack(std::string jsonResult) override;
    void IosLoginResultCallBack(std::string jsonResult);
    void LumbryPayCallBack(std::string result);
};
