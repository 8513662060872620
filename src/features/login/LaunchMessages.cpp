#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "net/MessageHandler.h"
#include "net/NetSpecial.h"

// The launch server's response: whether the client has to be updated, and the addresses of the other servers.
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
    data.m_bupdate = msg["code"] != 0;
    if (data.m_bupdate) data.m_updateurl = msg["appurl"].As<std::string>();
    else ReadServers(msg, data);
    data.m_adDev = ValueOr(msg, "addev", data.m_adDev);
    GameManager::Manager()->FinishLaunch();
}

void GameVersion::ReadPlacard(const JsonData& msg, GameData& data) {
    HOTFIX(ReadPlacard, msg, data);
    data.m_showPlacard = ValueOr(msg, "showplacard", 0) == 1;
    if (!msg.Contains("showplacard")) return;
    data.m_placardTitle = ValueOr<std::string>(msg, "platitle");  // optional if no notice is shown
    data.m_placardContent = ValueOr<std::string>(msg, "placont");
    data.m_entertype = ValueOr<std::uint8_t>(msg, "entertype", 0);
    data.m_oktype = ValueOr<std::uint8_t>(msg, "oktype", 0);
}

void GameVersion::ReadServers(JsonData& msg, GameData& data) {
    HOTFIX(ReadServers, msg, data);
    data.m_game_earr = NetSpecial::Read(msg["sa1"]);
    data.m_game_darr = NetSpecial::Read(msg["sa2"]);
    data.m_loginip = msg["ip"].As<std::string>();
    data.m_loginport = msg["port"];
    data.m_downloadurl = msg["url"].As<std::string>();
    data.m_downloadversion = msg["ver"];
    data.m_server_type = msg["stype"];
    data.m_reviewurl = msg["review"].As<std::string>();
    data.m_reviewlv = msg["reviewlv"];
    // These two keep their value if a later response lacks them. So they are set only after all required members have been read:
    // an incomplete response must not change them.
    if (msg.Contains("checkres")) data.m_IsNeedCheckRes = msg["checkres"] == 1;
    if (msg.Contains("guid")) data.m_IsNeedGuid = msg["guid"] == 1;
    data.m_showrestip = ValueOr(msg, "restip", 0) == 1;
    data.m_launchtip = ValueOr(msg, "launchtip", 0) == 1;
    data.m_loadingtip = ValueOr(msg, "loadingtip", 0) == 1;
    data.m_conf = msg.Contains("conf") ? msg.Remove("conf") : JsonData::Create();
}
