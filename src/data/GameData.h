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

// The player's character on one of the servers.
struct RoleInfo {
    FIELDS(RoleInfo, void, sid, name, level, hid, time)
    int sid = 0;
    std::string name;
    int level = 0;
    int hid = 0;  // the hero whose portrait represents the player
    std::int64_t time = 0;  // when it was last played, in Unix seconds
};

// The address of the launch server for one channel.
struct ServerConfig {
    FIELDS(ServerConfig, void, channelType, ip, port)
    int channelType = 0;
    std::string ip;
    int port = 0;
};

// The addresses of the launch servers, and which of them this client uses.
struct gameconfig {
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
    // ---- From the launch server
    // The first scrambling tables for messages to and from the game server, see NetSpecial.
    std::array<std::uint8_t, 16> m_game_earr{}, m_game_darr{};
    std::string m_loginip;  // address of the login server
    int m_loginport = 0;
    int m_server_type = 0;  // passed on to the login server
    bool m_adDev = false;  // passed on to the other servers
    bool m_IsDisableThirdSDK = false;  // uses the official channel instead of the partner's
    JsonDoc m_conf = JsonData::Create();  // an object: settings for payments and the availability of features

    bool m_bupdate = false;  // a new package must be installed from m_updateurl
    std::string m_updateurl;
    bool m_IsNeedCheckRes = true;  // the bundles must be updated from m_downloadurl
    std::string m_downloadurl;
    int m_downloadversion = 0;

    bool m_showPlacard = false;  // a notice is shown before the login
    std::string m_placardTitle, m_placardContent;
    std::uint8_t m_entertype = 0;  // 1: the player can close the notice and continue
    std::uint8_t m_oktype = 0;  // 1: the notice has a button

    bool m_IsNeedGuid = true;  // new players get the beginner's guide
    std::string m_reviewurl;  // page in the store where the player can write a review
    int m_reviewlv = 0;  // player level at which the client asks for a review
    bool m_showrestip = false;  // warns before the player enters that the server is for testing only
    bool m_launchtip = false;  // shows a different text during the update
    bool m_loadingtip = false;  // shows only a text while the city is loading

    // ---- From the login server
    std::optional<std::string> m_account;  // unset before the first login, unlike an empty account
    std::string m_password, m_loginAccount;
    std::string m_cookie;  // proves to the game server that the player has logged in
    std::string m_loginnotice;  // shown in the login window
    int m_sid = 0;  // the server that the player has selected
    OrderedMap<int, ServerInfo> m_serverinfo;
    std::vector<RoleInfo> m_roleinfo;

    // ---- From the package
    std::optional<gameconfig> m_gconfig;  // an update may replace it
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
