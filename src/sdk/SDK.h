#pragma once
#include "platform/base/Event.h"
#include "sdk/ChannelTypes.h"

class Node;

// The channel that distributes the game: login, payments and its own pages. Every channel overrides the functions that it
// supports. The game calls SDK::current() and never refers to a particular channel.
//
//     SDK::current()->Login({this, &UI_LoginPanel::FinishLogin});
class SDK : public Object {
    FIELDS(SDK, void)
    OPTIONAL_FIELDS(SDK, m_channel, m_zf_num, m_zf_lv, m_zf_vipexp, m_channelType, m_selectlanguage, m_currency, m_account,
                    m_token, m_other, m_sdkToken, m_switch_account, m_switch_token, m_switch, m_productID, m_productPrice)
public:
    using loginDelegate = Slot<bool>;

    static void create();  // called at the start of the program; further calls do nothing
    // The partner's channel once the launch server has responded, unless it disables that channel; otherwise the official one.
    // Call this each time instead of storing the result.
    static Ref<SDK> current();
    static inline Owned<SDK> officalSDK, thirdSDK;
    static void SetScreenAdapter(std::string hasflag);  // "true": the game may use the whole screen of the phone

    std::int16_t m_channel = 0;  // an SDK_Channel, sent as "cid"

    // Settings of the launch server for payments. Only patches use them.
    std::int16_t m_zf_num = 1;
    std::int32_t m_zf_lv = 0, m_zf_vipexp = 0;

    SDK_ChannelType m_channelType{};
    bool m_selectlanguage = false;  // the player can choose the language
    std::string m_currency = "¥";
    std::string m_account, m_token, m_other, m_sdkToken;  // sent to the login server
    std::string m_switch_account, m_switch_token;  // the account before a switch, to return to it
    bool m_switch = false;  // a switch is pending
    std::string m_productID;  // of the latest payment
    double m_productPrice = 0;

    // ---- Login: the channel identifies the player, then the login server decides
    void Login(loginDelegate cb);  // passes false if the login was refused or cancelled; the player may try again
    void LoginCallback();  // called when the channel has identified the player
    void LoginFailed();  // called when the channel has refused the login
    void FinishLogin(bool result);
    void FinishLaunch();

    // ---- The channel's own pages, events and payments
    void ItemShop();
    void ResourcesStore();
    void LogEvent(LogEventType eid, std::string value = "");  // also logs Create when a new player enters
    void Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
             std::string ProductName, double ProductPrice, int payid);

    virtual std::vector<ZF_Type> GetZFType();  // empty: payments are impossible
    virtual void ExitGame();
    virtual bool IsGuest();
    virtual void ExitLogin();
    virtual void ChangeAccount(std::string acc, std::string pwd);
    virtual void SwitchAccount(std::string acc, std::string pwd);
    virtual void EnterGame();
    virtual void Review();  // opens the game's page in the store
    virtual void PlayerLevelUp(int level);
    virtual void ChangePlayerName(std::string name);
    virtual void CollectRoleData(bool createRole);

    virtual void _Init();
    virtual void _Login();
    virtual void _ItemShop();
    virtual void _ResourcesStore();
    virtual void _FinishLogin(bool result);  // stores the account for the next start
    virtual void _FinishLaunch();
    virtual bool _IsSameAccount();
    virtual void _LogEvent(LogEventType eid, std::string value);
    virtual void _Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
                      std::string ProductName, double ProductPrice, int payid);

protected:
    void StoreAccount();  // stores m_account and m_token for the next start
    static void LoadAccount(std::string& account, std::string& password);
    static Ref<Node> CallbackNode(std::string name);  // receives the phone's callbacks; may be shared by several channels

private:
    loginDelegate m_logincb;
};
