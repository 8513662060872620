/*
 * Handles accounts that the client stores itself, with no login at a partner. An account comes
 * from storage or from SwitchAccount, and _Login passes it on at once through LoginCallback
 * without waiting for the phone. Payments go to the connector, which shows the waiting display
 * until PayCallBack removes it.
 */
#include "sdk/Quarro.h"

#include "core/Global.h"
#include "core/NetWait.h"
#include "core/PlayerPrefsKeys.h"
#include "hotpatch/Hotfix.h"
#include "platform/prefs/Prefs.h"
#include "platform/scene/Node.h"
#include "sdk/AnalyticsManager.h"

STATIC_FIELDS(QuarroConnector, _connector)

void Quarro::_Init() {
    HOTFIX(_Init);
    m_channelType = SDK_ChannelType::Quarro;
    m_channel = static_cast<std::int16_t>(SDK_Channel::Quarro_Android);
    Global::GetLanguageSetting();
    m_connector = CallbackNode("SDK Connector")->Add<QuarroConnector>();
}

void Quarro::_Login() {
    HOTFIX(_Login);
    // After SwitchAccount the new account is already in these fields, and loading the stored one
    // would overwrite it.
    if (!m_switch) LoadAccount(m_account, m_token);
    LoginCallback();
}

bool Quarro::_IsSameAccount() {
    HOTFIX(_IsSameAccount);
    if (!SDK::_IsSameAccount()) return false;
    // The password is read again from the preferences, so the next login uses the stored one.
    m_token = SecretPrefs::Text(PlayerPrefsKeys::password);
    return true;
}

bool Quarro::IsGuest() {
    HOTFIX(IsGuest);
    // An account without "@" is a guest, and so is an empty one.
    return m_account.find('@') == m_account.npos;
}

void Quarro::ChangeAccount(std::string acc, std::string pwd) {
    HOTFIX(ChangeAccount, acc, pwd);
    m_account = acc;
    m_token = pwd;
    // StoreAccount takes no arguments, so both fields must be set first.
    StoreAccount();
}

void Quarro::SwitchAccount(std::string acc, std::string pwd) {
    HOTFIX(SwitchAccount, acc, pwd);
    LoadAccount(m_switch_account, m_switch_token);
    m_account = acc;
    m_token = m_sdkToken = pwd;
    // Tells _Login to keep the account set above.
    m_switch = true;
}

// ---- Payments
void Quarro::_Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
                  std::string ProductName, double ProductPrice, int payid) {
    HOTFIX(_Pay, payinfo, sid, paytype, uid, ProductID, ProductName, ProductPrice, payid);
    m_connector->Pay(ProductID, payinfo, paytype);
    AnalyticsManager::Instance()->PayStart(std::to_string(payid), "alipay", "CNY", static_cast<float>(ProductPrice));
}

void QuarroConnector::Awake() {
    HOTFIX(Awake);
    _connector = this;
}

void QuarroConnector::Pay(std::string productId, std::string orderId, ZF_Type type) {
    HOTFIX(Pay, productId, orderId, type);
    NetWait::ShowNetWait(true, 5);
}

void QuarroConnector::PayCallBack(std::string result) {
    HOTFIX(PayCallBack, result);
    // "0" leaves the waiting display open. Any other text closes it, even an empty one.
    if (result != "0") NetWait::ShowNetWait(false);
}

void QuarroConnector::SetScreenAdapter(std::string hasflag) {
    HOTFIX(SetScreenAdapter, hasflag);
    SDK::SetScreenAdapter(hasflag);
}
