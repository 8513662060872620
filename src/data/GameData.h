#pragma once
#include "core/json/JsonData.h"
#include "data/records/PayRecords.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Routine.h"

// A game server that the player can choose.
struct ServerInfo {
    FIELDS(ServerInfo, void, id, name, ip, port, status)
    int id = 0;
    std::string name, ip;
    int port = 0;
    std::int16_t status = 0;
};

struct RoleInfo {  // the player's character on one of the servers
    FIELDS(RoleInfo, void, sid, name, level, hid, time)
    int sid = 0;
    std::string name;
    int level = 0, hid = 0;
    std::int64_t time = 0;  // when it was last played, in Unix seconds
};

// The address of the launch server for one channel.
struct ServerConfig {
    FIELDS(ServerConfig, void, channelType, ip, port)
    int channelType = 0;
    std::string ip;
    int port = 0;
};

struct gameconfig {  // addresses of the launch servers
    FIELDS(gameconfig, void, serverChannel, useUpdate, serverChannelList)
    int serverChannel = 0;
    bool useUpdate = false;
    std::vector<ServerConfig> serverChannelList;

    const ServerConfig* GetServerConfig() const { return GetServerConfigByChannel(serverChannel); }
    const ServerConfig* GetServerConfigByChannel(int channelType) const {  // nullptr if there is none
        for (const ServerConfig& server : serverChannelList)
            if (server.channelType == channelType) return &server;
        return nullptr;
    }
};

// The client's version.
struct verconfig {
    FIELDS(verconfig, void, ver)
    std::string ver;
};

// The channel through which this package is distributed.
struct packageinfo {
    FIELDS(packageinfo, void, channel)
    std::string channel;
};

// Data that the client receives before and during the login, from the launch server and the login server. Also keeps the store's
// receipts until the launch server has confirmed them.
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
    bool m_bupdate = false;  // a new package must be installed from m_updateurl
    std::string m_updateurl, m_reviewurl;
    int m_reviewlv = 0;
    JsonDoc m_conf = JsonData::Create();  // an object
    bool m_showPlacard = false;
    std::string m_placardTitle, m_placardContent;
    std::uint8_t m_entertype = 0, m_oktype = 0;
    bool m_showrestip = false, m_launchtip = false, m_loadingtip = false, m_adDev = false;
    int m_server_type = 0;

    // From the login server.
    std::optional<std::string> m_account;  // unset before the first login, unlike an empty account
    std::string m_password, m_loginAccount, m_cookie, m_loginnotice;
    int m_sid = 0;  // the server that the player has selected
    OrderedMap<int, ServerInfo> m_serverinfo;
    std::vector<RoleInfo> m_roleinfo;

    // From the package.
    std::optional<gameconfig> m_gconfig;
    verconfig m_version;
    packageinfo m_packageinfo;

    bool m_langchanged = false;  // the texts must be loaded in the new language

    GameData();
    void init();  // called when the launch server has responded
    void tick();
    Routine loadconfig(bool force);
    void CheckReceipt(std::string orderid, std::string receipt);  // stores the receipt and sends it until it is confirmed
    void FinishReceipt(std::string orderid);

private:
    void readconfig(const std::string& text);
    void loadPayinfo();
    void storePayinfo();
    void sendReceipt(std::string orderid, std::string receipt);

    static constexpr double payinterval = 60000;  // ms between attempts
    paylist m_payinfo;
    std::optional<double> m_sendpaytime;  // time of the last attempt, from Clock::Now; unset before init
};
DESCRIBED_ELSEWHERE(GameData)
