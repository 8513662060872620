/*
 * Runs login, payments and role data for channels that belong to a partner. A subclass supplies
 * its traits, _Init creates the connector from them, and later calls go through that connector to
 * the phone. _Init therefore has to run before the other steps. Two flags carry state between
 * calls: m_switch from an account change to the next login, and m_levelFlag from a level-up to the
 * next collection of role data.
 */
#include "sdk/PartnerChannel.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "sdk/AnalyticsManager.h"

// Only a reference to the traits is kept, so they must outlive the channel. The partners' static
// tables do.
PartnerChannel::PartnerChannel(const PartnerTraits& traits) : m_traits(traits) {
    m_channelType = traits.type;
    m_channel = static_cast<std::int16_t>(traits.channel);
    HOTFIX_CTOR(traits);
}

void PartnerChannel::_Init() {
    HOTFIX(_Init);
    if (m_traits.alwaysChinese) Global::CurrLanguage = Global::ChineseSimplified;
    else Global::GetLanguageSetting();
    m_connector = m_traits.connect(*CallbackNode(m_traits.node));
    // The connector has no traits until this line. A login callback that came earlier would throw
    // at m_traits.value().
    m_connector->m_traits = m_traits;
}

// ---- Login
void PartnerChannel::_Login() {
    HOTFIX(_Login);
    // Reads and clears the request in one step, so a change of account affects one login only.
    m_connector->ShowLogin(std::exchange(m_switch, false));
}

bool PartnerChannel::_IsSameAccount() {
    HOTFIX(_IsSameAccount);
    return false;  // the login server checks the partner's token each time
}

// The arguments are not used, since the account comes from the partner's login.
void PartnerChannel::SwitchAccount(std::string acc, std::string pwd) {
    HOTFIX(SwitchAccount, acc, pwd);
    LoadAccount(m_switch_account, m_switch_token);
    m_switch = true;
}

void PartnerChannel::ExitLogin() {
    HOTFIX(ExitLogin);
    m_connector->ExitLogin();
}

void PartnerChannel::ExitGame() {
    HOTFIX(ExitGame);
    m_connector->ExitGame();
}

// ---- Payments
static std::string ServerName() {
    const GameData& data = *GameManager::GameData();
    auto server = data.m_serverinfo.find(data.m_sid);
    // An unknown server gives an empty name, and the payment or upload still goes ahead.
    return server == data.m_serverinfo.end() ? "" : server->second.name;
}

std::vector<ZF_Type> PartnerChannel::GetZFType() {
    HOTFIX(GetZFType);
    return {m_traits.payment};
}

// Cuts everything before the first digit: "ab12c3" becomes "12c3". An account without digits is
// returned whole.
std::string PartnerChannel::GetSDKUid(std::string acc) {
    HOTFIX(GetSDKUid, acc);
    std::size_t digit = acc.find_first_of("0123456789");
    return digit == acc.npos ? acc : acc.substr(digit);
}

// The partner gets the uid of the current account, not the one passed in. The payment method is
// not passed on either, because GetZFType offers just one.
void PartnerChannel::_Pay(std::string payinfo, std::string sid, ZF_Type paytype, std::string uid, std::string ProductID,
                          std::string ProductName, double ProductPrice, int payid) {
    HOTFIX(_Pay, payinfo, sid, paytype, uid, ProductID, ProductName, ProductPrice, payid);
    const PlayerData& player = Player();
    m_connector->Pay({.gameOrderId = payinfo,
                      .goodsName = ProductName,
                      .uid = GetSDKUid(GameManager::GameData()->m_account.value_or("")),
                      .price = ProductPrice,
                      .serverName = ServerName(),
                      .serverId = sid,
                      .roleName = player.m_name,
                      .roleId = std::to_string(player.m_gid),
                      .level = std::to_string(player.m_level),
                      .payid = payid,
                      .productID = ProductID});
    if (m_traits.reportsPayments)
        AnalyticsManager::Instance()->PayStart(std::to_string(payid), "alipay", "CNY", static_cast<float>(ProductPrice));
}

// ---- Role data
void PartnerChannel::PlayerLevelUp(int level) {
    HOTFIX(PlayerLevelUp, level);
    UploadRoleInfo(m_traits.levelUpSceneId);
    m_levelFlag = true;
}

// A level-up has already sent the same data, so the next call after it is skipped and clears the
// flag. The call after that sends again.
void PartnerChannel::CollectRoleData(bool createRole) {
    HOTFIX(CollectRoleData, createRole);
    if (!std::exchange(m_levelFlag, false)) UploadRoleInfo(createRole ? m_traits.createdSceneId : m_traits.enteredSceneId);
}

void PartnerChannel::UploadRoleInfo(std::string sceneId) {
    HOTFIX(UploadRoleInfo, sceneId);
    // An empty name means that the partner does not want this event.
    if (sceneId.empty()) return;
    const PlayerData& player = Player();
    m_connector->UploadRoleInfo({.sceneId = sceneId,
                                 .roleId = std::to_string(player.m_gid),
                                 .roleName = player.m_name,
                                 .roleLevel = std::to_string(player.m_level),
                                 .zoneId = std::to_string(GameManager::GameData()->m_sid),
                                 .zoneName = ServerName(),
                                 .balance = std::to_string(player.m_gold),
                                 .vipLevel = std::to_string(player.m_vip),
                                 .partyName = player.mBaseGuildData.mGuildName});
}
