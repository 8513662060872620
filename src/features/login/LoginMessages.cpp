#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "features/login/settings/SettingsWindow.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "sdk/AnalyticsManager.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

namespace {
// The text for a response code of the login server. Codes without a row get the text `fallback`.
struct CodeText {
    int code, text;
};
}  // namespace

static int TextForCode(int code, std::initializer_list<CodeText> texts, int fallback) {
    for (const CodeText& row : texts)
        if (row.code == code) return row.text;
    return fallback;
}

// The response to the login: the player's account, and the list of game servers.
struct Login : MessageHandler {
    void Execute(JsonData& msg) override;

private:
    void ReadPlayer(const JsonData& msg, GameData& data);
};
HANDLER(Login)

void Login::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    GameData& data = *GameManager::GameData();
    int code = -1;  // kept if the response cannot be read
    Guarded([&] {
        const int received = msg["code"];
        if (received == 0) ReadPlayer(msg, data);
        code = received;
    });
    if (code != 0 || !data.m_account) {  // errors of ReadPlayer do not get here if a patch calls it
        TopTips::ShowTopTips(TextForCode(code, {{1, 1007}, {2, 1008}, {10, 1010}}, 1009));
        return GameManager::Manager()->FinishLogin(false);
    }
    if (ValueOr(msg, "new", 0) == 1) AnalyticsManager::Instance()->Register(*data.m_account);
    else AnalyticsManager::Instance()->Login(*data.m_account);
    GameManager::Manager()->FinishLogin(true);
}

static ServerInfo ReadServer(const JsonData& server) { return {server[0], server[1], server[2], server[3], server[4]}; }
static RoleInfo ReadRole(const JsonData& role) { return {role["sid"], role["name"], role["level"], role["hid"], role["time"]}; }

void Login::ReadPlayer(const JsonData& msg, GameData& data) {
    HOTFIX(ReadPlayer, msg, data);
    decltype(data.m_serverinfo) servers;
    for (const JsonData& server : msg["serverlist"]) servers[server[0].As<int>()] = ReadServer(server);
    auto roles = ReadList(msg["rolelist"], ReadRole);
    const std::string account = msg["account"];
    const std::string password = msg["password"];
    const std::string name = msg["prefix_account"];
    const std::string cookie = msg["cookie"];
    const std::string notice = msg["notice"];
    data.m_sid = msg["sid"];  // stored only once all members were read, so that an invalid response changes nothing
    data.m_account = account;
    data.m_password = password;
    data.m_loginAccount = name;
    data.m_cookie = cookie;
    data.m_loginnotice = notice;
    data.m_serverinfo = std::move(servers);
    data.m_roleinfo = std::move(roles);
}

// Handles the response to a registration, or to a change of the account's name or password. `code3Text` is the text for code 3,
// the only one whose meaning differs.
static void OnAccountChanged(const JsonData& msg, int code3Text) {
    const int code = msg["code"];
    if (code != 0) {
        const int text =
            TextForCode(code, {{1, 1007}, {2, 1008}, {3, code3Text}, {4, 1013}, {5, 1014}, {10, 1010}, {11, 1016}}, 1017);
        return TopTips::ShowTopTips(text);
    }
    SDK::current()->ChangeAccount(msg["acc"], msg["pwd"]);
    UIManager::RefreshUIForms(UIFormConst::HelpSettingPanel, {UI_OptionHelpPanel::AccountChanged});
}

ON_MESSAGE(Register) { OnAccountChanged(msg, 1011); }
ON_MESSAGE(Modify_Acc) { OnAccountChanged(msg, 1011); }
ON_MESSAGE(Modify_Pwd) { OnAccountChanged(msg, 1017); }

// The response to a forgotten password. The new one is sent by email.
ON_MESSAGE(Find_Pwd) { TopTips::ShowTopTips(TextForCode(msg["code"], {{0, 1012}, {1, 1007}, {4, 1013}, {11, 1016}}, 1017)); }

// The game server ends the session.
ON_MESSAGE(QuitGame) { GameManager::GameNet()->quitGame(); }
