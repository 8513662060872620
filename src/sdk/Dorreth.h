#pragma once
#include "sdk/PartnerChannel.h"

// The first of this partner's two SDKs. The second is DrChannel.
class Dorreth : public PartnerChannel {
    FIELDS(Dorreth, PartnerChannel)
public:
    Dorreth();
    void ExitLogin() override;
};

// The connection with the partner's first SDK.
class DorrethConnector : public PartnerConnector {
    FIELDS(DorrethConnector, PartnerConnector)
public:
    void SdkSwitchAccount() override;
    void DRPaySuccessCallBack(std::string result);
    void DRPayFailedCallBack(std::string result);
};
