#include "core/GameManager.h"
#include "core/json/JsonData.h"
#include "data/GameData.h"
#include "net/MessageHandler.h"
#include "core/Seams.h"

template <class T>
static T ValueOr(const JsonData& msg, const char* key, T otherwise) {
    const JsonData* value = msg.TryGetValue(key);
    return value ? value->As<T>() : otherwise;
}

// The launch server's answer: whether this client is still good, and where everything else is.
struct GameVersion : MessageHandler {
    void Execute(JsonData& msg) override;

private:
    void ReadPlacard(const JsonData& msg, GameData& data);
    void ReadServers(JsonData& msg, GameData& data);
};
HANDLER(GameVersion)

void GameVersion::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    GameData& data = *GameManager::GameData();
    ReadPlacard(msg, data);
    data.m_adDev = ValueOr(msg, "addev", data.m_adDev);
    data.m_bupdate = msg["code"] != 0;
    if (data.m_bupdate)
        data.m_updateurl = msg["appurl"].As<std::string>();
    else
        ReadServers(msg, data);
    GameManager::Manager()->FinishLaunch();
}
void GameVersion::ReadPlacard(const JsonData& msg, GameData& data) {
    HOTFIX(ReadPlacard, msg, data);
    if (!msg.Contains("showplacard")) return;
    data.m_showPlacard = msg["showplacard"] == 1;
    data.m_placardTitle = msg["platitle"].As<std::string>();
    data.m_placardContent = msg["placont"].As<std::string>();
    data.m_entertype = ValueOr<std::uint8_t>(msg, "entertype", 0);
    data.m_oktype = ValueOr<std::uint8_t>(msg, "oktype", 0);
}
void GameVersion::ReadServers(JsonData& msg, GameData& data) {
    HOTFIX(ReadServers, msg, data);
    for (int i = 0; i < 16; ++i) {
        data.m_game_earr[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(msg["sa1"][i].As<int>());
        data.m_game_darr[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(msg["sa2"][i].As<int>());
    }
    data.m_loginip = msg["ip"].As<std::string>();
    data.m_loginport = msg["port"];
    if (msg.Contains("checkres")) data.m_IsNeedCheckRes = msg["checkres"] == 1;
    if (msg.Contains("guid")) data.m_IsNeedGuid = msg["guid"] == 1;
    data.m_downloadurl = msg["url"].As<std::string>();
    data.m_downloadversion = msg["ver"];
    data.m_server_type = msg["stype"];
    data.m_reviewurl = msg["review"].As<std::string>();
    data.m_reviewlv = msg["reviewlv"];
    data.m_showrestip = ValueOr(msg, "restip", 0) == 1;
    data.m_launchtip = ValueOr(msg, "launchtip", 0) == 1;
    data.m_loadingtip = ValueOr(msg, "loadingtip", 0) == 1;
    data.m_conf = msg.Contains("conf") ? msg.Remove("conf") : JsonData::Create();
}

// The login server's answer: who the player is, and which servers there are.
struct Login : MessageHandler {
    void Execute(JsonData& msg) override;

private:
    void ReadAccount(const JsonData& msg, GameData& data);
};
HANDLER(Login)

void Login::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    const int code = msg["code"];
    if (code == 0)
        ReadAccount(msg, *GameManager::GameData());
    else
        TopTips::ShowTopTips(code == 1 ? 1007 : code == 2 ? 1008 : code == 10 ? 1010 : 1009);
    GameManager::Manager()->FinishLogin(code == 0);
}
static ServerInfo ReadServer(const JsonData& server) { return {server[0], server[1], server[2], server[3], server[4]}; }
static RoleInfo ReadRole(const JsonData& role) {
    return {role["sid"], role["name"], role["level"], role["hid"], role["time"]};
}
void Login::ReadAccount(const JsonData& msg, GameData& data) {
    HOTFIX(ReadAccount, msg, data);
    data.m_account = msg["account"].As<std::string>();
    data.m_password = msg["password"].As<std::string>();
    data.m_loginAccount = msg["prefix_account"].As<std::string>();
    data.m_cookie = msg["cookie"].As<std::string>();
    data.m_serverinfo.clear();
    for (const JsonData& server : msg["serverlist"]) data.m_serverinfo[server[0].As<int>()] = ReadServer(server);
    data.m_roleinfo.clear();
    for (const JsonData& role : msg["rolelist"]) data.m_roleinfo.push_back(ReadRole(role));
    data.m_sid = msg["sid"];
    data.m_loginnotice = msg["notice"].As<std::string>();
}
