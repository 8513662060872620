#pragma once
#include "core/json/JsonData.h"
#include "platform/device/Phone.h"
#include "platform/scene/Node.h"
#include "sdk/ChannelTypes.h"

class PartnerConnector;

// The properties in which partners differ.
struct PartnerTraits {
    const char* name;  // also the name of the partner's tag in the package's ChannelTags
    SDK_ChannelType type;
    SDK_Channel channel;
    ZF_Type payment;
    const char* node;  // name of the node that receives the phone's callbacks
    Ref<PartnerConnector> (*connect)(Node& node);
    const char* userKey = "userId";  // member of the login response that contains the player's id
    bool sendsSession = false;  // the login server gets the partner's session id and its time
    bool alwaysChinese = false;  // whatever language the player has chosen
    bool reportsPayments = true;  // the start of a payment is reported to AnalyticsManager
    bool confirmsExit = true;  // the SDK asks the player before the client quits, and reports the answer

    // The partner's names for the events at which RoleData is sent. Empty: it is not sent.
    const char* createdSceneId = "";
    const char* enteredSceneId = "";
    const char* levelUpSceneId = "";
};

// What a partner's SDK needs to know for a purchase.
struct PayOrder {
    std::string gameOrderId, goodsName, uid;
    double price = 0;
    std::string serverName, serverId, roleName, roleId, level;
    int payid = 0;
    std::string productID;
};

// What a partner's SDK is told about the player's character.
struct RoleData {
    std::string sceneId, roleId, roleName, roleLevel, zoneId, zoneName, balance, vipLevel, partyName;
};

// Connects the game with a partner's SDK on the phone, in both directions. Most partners only need Pay. By default, ShowLogin,
// ExitLogin, ExitGame and UploadRoleInfo do nothing.
class PartnerConnector : public Component {
    FIELDS(PartnerConnector, Component)
public:
    std::optional<PartnerTraits> m_traits;  // set by the channel
    PhoneObject jo;  // the game's activity on the phone

    virtual void ShowLogin(bool m_switch);
    virtual void ExitLogin();
    virtual void ExitGame();
    virtual void UploadRoleInfo(const RoleData& role);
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
    static JsonDoc ParseLoginResponse(std::string text);  // without a login result if the text is invalid
    static std::string TextOf(const JsonData& response, std::string key);  // empty if the member is missing
    // `userKey` is the member of the response that contains the player's id.
    void CompleteLogin(const JsonData& response, std::string userKey);

    // These pass the result of a payment to the game server, which interprets the state. `result` is "state#payid" or
    // "state#payid#amount". PaySucceeded and PayFailed also report the amount to AnalyticsManager.
    void ReportPayState(std::string result);
    void PaySucceeded(std::string result);
    void PayFailed(std::string result);
    static void sendPayinfoState(std::string state, std::string payid);
};

template <class Connector>
Ref<PartnerConnector> Connect(Node& node) {
    return node.Add<Connector>();
}
