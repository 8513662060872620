#pragma once
#include "core/json/JsonData.h"
#include "data/records/PayRecords.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Routine.h"

struct ServerInfo {
    FIELDS(ServerInfo, void, id, name, ip, port, status)
    int id = 0;
    std::string name, ip;
    int port = 0;
    std::int16_t status = 0;
};
struct RoleInfo {  // the player's hero on one of the servers
    FIELDS(RoleInfo, void, sid, name, level, hid, time)
    int sid = 0;
    std::string name;
    int level = 0, hid = 0;
    std::int64_t time = 0;  // Unix seconds
};
struct ServerConfig {
    FIELDS(ServerConfig, void, channelType, ip, port)
    int channelType = 0;
    std::string ip;
    int port = 0;
};
struct gameconfig {  // where the launch servers are
    FIELDS(gameconfig, void, serverChannel, useUpdate, serverChannelList)
    int serverChannel = 0;
    bool useUpdate = false;
    std::vector<ServerConfig> serverChannelList;

    const ServerConfig* GetServerConfig() const { return GetServerConfigByChannel(serverChannel); }
    const ServerConfig* GetServerConfigByChannel(int channelType) const {  // none: nullptr
        for (const ServerConfig& server : serverChannelList)
            if (server.channelType == channelType) return &server;
        return nullptr;
    }
};
struct verconfig {
    FIELDS(verconfig, void, ver)
    std::string ver;
};
struct packageinfo {
    FIELDS(packageinfo, void, channel)
    std::string channel;
};

// What the client learns before and during the login: the answers of the launch server and the login server, and the store's
// receipts that the launch server has not confirmed yet.
class GameData : public Object {
    FIELDS(GameData, void, m_game_earr, m_game_darr, m_loginip, m_loginport, m_IsNeedCheckRes, m_IsNeedGuid, m_IsDisableThirdSDK,
           m_downloadurl, m_downloadversion, m_bupdate, m_updateurl, m_reviewurl, m_reviewlv, m_conf, m_showPlacard,
           m_placardTitle, m_placardContent, m_entertype, m_oktype, m_showrestip, m_launchtip, m_loadingtip, m_adDev,
           m_server_type, m_account, m_password, m_loginAccount, m_cookie, m_loginnotice, m_sid, m_serverinfo, m_roleinfo,
           m_gconfig, m_version, m_packageinfo, m_langchanged, m_payinfo)
public:
    // From the launch server.
    std::array<std::uint8_t, 16> m_game_earr{}, m_game_darr{};
    std::string m_loginip;
    int m_loginport = 0;
    bool m_IsNeedCheckRes = true, m_IsNeedGuid = true, m_IsDisableThirdSDK = false;
    std::string m_downloadurl;
    int m_downloadversion = 0;
    bool m_bupdate = false;  // a new package is needed: m_updateurl
    std::string m_updateurl, m_reviewurl;
    int m_reviewlv = 0;
    JsonDoc m_conf = JsonData::Create();  // an object
    bool m_showPlacard = false;
    std::string m_placardTitle, m_placardContent;
    std::uint8_t m_entertype = 0, m_oktype = 0;
    bool m_showrestip = false, m_launchtip = false, m_loadingtip = false, m_adDev = false;
    int m_server_type = 0;

    // From the login server.
    std::optional<std::string> m_account;  // none before the first login, which differs from an empty one
    std::string m_password, m_loginAccount, m_cookie, m_loginnotice;
    int m_sid = 0;  // the server that the player has picked
    OrderedMap<int, ServerInfo> m_serverinfo;
    std::vector<RoleInfo> m_roleinfo;

    // From the package.
    std::optional<gameconfig> m_gconfig;
    verconfig m_version;
    packageinfo m_packageinfo;

    bool m_langchanged = false;  // the texts have to be loaded again

    GameData();
    void init();  // once the launch server has answered
    void tick();
    Routine loadconfig(bool force);
    void CheckReceipt(std::string orderid, std::string receipt);  // keeps and sends it until it is confirmed
    void FinishReceipt(std::string orderid);

private:
    void takeconfig(const std::string& text);
    void loadPayinfo();
    void storePayinfo();
    void sendReceipt(std::string orderid, std::string receipt);

    static constexpr double s_payinterval = 60;  // seconds
    paylist m_payinfo;
    std::optional<double> m_sendpaytime;  // Clock::Now; none before init
};
DESCRIBED_ELSEWHERE(GameData)
