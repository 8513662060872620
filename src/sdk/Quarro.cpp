#include "sdk/Quarro.h"

#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "hotpatch/Hotfix.h"
#include "platform/prefs/Prefs.h"

void Quarro::_Init() {
    HOTFIX(_Init);
    m_channelType = SDK_ChannelType::Quarro;
    m_channel = static_cast<std::int16_t>(SDK_Channel::Quarro_Android);
    Global::GetLanguageSetting();
}

void Quarro::_Login() {
    HOTFIX(_Login);
    if (!m_switch) ReadStored(m_account, m_token);
    LoginCallback();
}
bool Quarro::_IsSameAccount() {
    HOTFIX(_IsSameAccount);
    if (!SDK::_IsSameAccount()) return false;
    m_token = SecretPrefs::Text(PlayerPrefsKeys::password);
    return true;
}

bool Quarro::IsGuest() {
    HOTFIX(IsGuest);
    return m_account.find('@') == m_account.npos;
}
void Quarro::ChangeAccount(std::string acc, std::string pwd) {
    HOTFIX(ChangeAccount, acc, pwd);
    m_account = acc;
    m_token = pwd;
    StoreAccount();
}
void Quarro::SwitchAccount(std::string acc, std::string pwd) {
    HOTFIX(SwitchAccount, acc, pwd);
    ReadStored(m_switch_account, m_switch_token);
    m_account = acc;
    m_token = m_sdkToken = pwd;
    m_switch = true;
}
