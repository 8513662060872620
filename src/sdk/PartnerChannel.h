#pragma once
#include "sdk/PartnerConnector.h"
#include "sdk/SDK.h"

// A channel whose accounts and payments are managed by a partner. The partner's SDK is called through the phone.
class PartnerChannel : public SDK {
    FIELDS(PartnerChannel, SDK)
    OPTIONAL_FIELDS(PartnerChannel, m_connector, m_levelFlag)
public:
    std::vector<ZF_Type> GetZFType() override;
    void ExitGame() override;
    void ExitLogin() override;
    void SwitchAccount(std::string acc, std::string pwd) override;
    void PlayerLevelUp(int level) override;
    void CollectRoleData(bool createRole) override;

    void _Init() override;
    void _Login() override;
    bool _IsSameAccount() override;
    void _Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
              std::string ProductName, double ProductPrice, int payid) override;

    void UploadRoleInfo(std::string sceneId);
    std::string GetSDKUid(std::string acc);  // removes the letters that the login server adds at the beginning

protected:
    explicit PartnerChannel(const PartnerTraits& traits);
    const PartnerTraits& m_traits;
    Ref<PartnerConnector> m_connector;
    bool m_levelFlag = false;  // the data for a new level has just been sent
};
