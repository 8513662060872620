#pragma once
#include "platform/base/Event.h"
#include "sdk/ChannelTypes.h"

class Node;

// What the game asks of the channel that distributes it: logging in, paying, its own pages. A channel overrides what it has;
// the game asks SDK::current() and never names one.
//
//     SDK::current()->Login({this, &UI_LoginPanel::FinishLogin});
class SDK : public Object {
    FIELDS(SDK, void)
    OPTIONAL_FIELDS(SDK, m_channel, m_zf_num, m_zf_lv, m_zf_vipexp, m_channelType, m_selectlanguage, m_currency, m_account,
                    m_token, m_other, m_sdkToken, m_switch_account, m_switch_token, m_switch, m_productID, m_productPrice)
public:
    using loginDelegate = Slot<bool>;

    static void create();  // at the start of the program; again: nothing
    // The partner once the launch server has answered, until then the official one. Ask again instead of keeping it.
    static Ref<SDK> current();
    static inline Owned<SDK> officalSDK, thirdSDK;
    static void SetScreenAdapter(std::string hasflag);  // "true": the phone gives the game its whole screen

    std::int16_t m_channel = 0;  // an SDK_Channel, sent as "cid"
    std::int16_t m_zf_num = 1;
    std::int32_t m_zf_lv = 0, m_zf_vipexp = 0;
    SDK_ChannelType m_channelType{};
    bool m_selectlanguage = false;  // the player may choose the language
    std::string m_currency = "¥";
    std::string m_account, m_token, m_other, m_sdkToken;  // what the login server is told
    std::string m_switch_account, m_switch_token;  // the account before a switch, to come back to
    bool m_switch = false;  // a switch is pending
    std::string m_productID;  // of the latest payment
    double m_productPrice = 0;

    // ---- Login: the channel finds out who the player is, then the login server decides
    void Login(loginDelegate cb);  // false: refused or cancelled; the player may try again
    void LoginCallback();  // the channel has the player's account
    void LoginRefused();  // it will not have it this time
    void FinishLogin(bool result);
    void FinishLaunch();

    // ---- The channel's own pages, events and payments
    void ItemShop();
    void ResourcesStore();
    void LogEvent(LogEventType eid, std::string value = "");
    void Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
             std::string ProductName, double ProductPrice, int payid);

    virtual std::vector<ZF_Type> GetZFType();  // none: nothing can be paid for
    virtual void ExitGame();
    virtual bool IsGuest();
    virtual void ExitLogin();
    virtual void ChangeAccount(std::string acc, std::string pwd);
    virtual void SwitchAccount(std::string acc, std::string pwd);
    virtual void EnterGame();
    virtual void Review();  // the store's page of the game
    virtual void PlayerLevelUp(int level);
    virtual void ChangePlayerName(std::string name);
    virtual void CollectRoleData(bool createRole);

    virtual void _Init();
    virtual void _Login();
    virtual void _ItemShop();
    virtual void _ResourcesStore();
    virtual void _FinishLogin(bool result);  // keeps the account for the next start
    virtual void _FinishLaunch();
    virtual bool _IsSameAccount();
    virtual void _LogEvent(LogEventType eid, std::string value);
    virtual void _Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
                      std::string ProductName, double ProductPrice, int payid);

protected:
    void StoreAccount();  // m_account and m_token, for the next start
    static void ReadStored(std::string& account, std::string& password);
    static Ref<Node> CallbackNode(std::string name);  // where the phone calls back; channels may share one

private:
    loginDelegate m_logincb;
};
