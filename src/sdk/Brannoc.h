#pragma once
#include "sdk/PartnerChannel.h"

// The partner that distributes this client. It has its own pages for items and resources.
class Brannoc : public PartnerChannel {
    FIELDS(Brannoc, PartnerChannel)
public:
    Brannoc();
    void _ItemShop() override;
    void _ResourcesStore() override;
    void CanEnterGame(std::string sname, std::string sid);
};

// The connection with the partner's SDK, which offers more functions than those of other partners.
class BrannocConnector : public PartnerConnector {
    FIELDS(BrannocConnector, PartnerConnector)
public:
    void ShowLogin(bool m_switch) override;
    void ExitLogin() override;
    void ExitGame() override;
    void ItemShop();
    void ResourcesStore();
    void CanEnterGame(std::string sname, std::string sid);
    void UploadRoleInfo(const RoleData& role) override;

    // ---- Called by the phone
    void OpenPay(std::string jsonResult);  // the player wants to buy something
    void BrannocPayCallBack(std::string result);

protected:
    Args PayArguments(const PayOrder& order) override;
};
