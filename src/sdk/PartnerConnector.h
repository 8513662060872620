#pragma once
#include "core/json/JsonData.h"
#include "platform/device/Phone.h"
#include "platform/scene/Node.h"
#include "sdk/ChannelTypes.h"

class PartnerConnector;

// What tells one partner from another.
struct PartnerTraits {
    const char* name;  // of its tag in the package's ChannelTags
    SDK_ChannelType type;
    SDK_Channel channel;
    ZF_Type payment;
    const char* node;  // the phone calls back to the node of this name
    Ref<PartnerConnector> (*connect)(Node& node);
    const char* user = "userId";  // the player's id in the answer to a login
    bool session = false;  // the login server is told the time and the session too
    bool chinese = false;  // whatever language the player has chosen
    bool analytics = true;  // hears of payments
    bool asksToLeave = true;  // answers an exit with whether the player wants it
    const char *created = "", *entered = "", *levelUp = "";  // what role data is sent for; none: it is not sent
};
struct PayOrder {
    std::string gameOrderId, goodsName, uid;
    double price = 0;
    std::string serverName, serverId, roleName, roleId, level;
    int payid = 0;
    std::string productID;
};
struct RoleReport {
    std::string sceneId, roleId, roleName, roleLevel, zoneId, zoneName, balance, vipLevel, partyName;
};

// A partner's side of the phone: calls it, and is called by it. Most partners have only a payment to call; their login, exit
// and role data go on by themselves.
class PartnerConnector : public Component {
    FIELDS(PartnerConnector, Component)
public:
    const PartnerTraits* m_traits = nullptr;
    PhoneObject jo;  // the game's activity on the phone

    virtual void ShowLogin(bool m_switch);
    virtual void ExitLogin();
    virtual void ExitGame();
    virtual void UploadRoleInfo(const RoleReport& role);
    virtual void Pay(const PayOrder& order);

    // ---- Called by the phone
    void InitCallBack(std::string jsonResult);
    virtual void LoginResultCallBack(std::string jsonResult);
    void ExitLoginCallBack(std::string result);
    virtual void SdkSwitchAccount();
    void ExitGameCallBack(std::string state);
    void ExitGameCallBack();
    void SetScreenAdapter(std::string hasflag);

    void Awake() override;

protected:
    virtual Args PayArguments(const PayOrder& order);
    static JsonDoc ReadAnswer(std::string text);  // without a result when it cannot be read
    static std::string TextOf(const JsonData& answer, std::string key);  // "" when there is none
    // The login of the player whose id stands under `user`.
    void TakeLogin(const JsonData& answer, std::string user);

    // "state#payid", from partners whose payments are counted "state#payid#amount". The game server decides what it means.
    void PayAnswered(std::string result);
    void PaySucceeded(std::string result);
    void PayFailed(std::string result);
    static void sendPayinfoState(std::string state, std::string payid);
};

template <class Connector>
Ref<PartnerConnector> Connect(Node& node) {
    return node.Add<Connector>();
}
