/*
 * Turns the login server's answers into stored data, tips and calls to the managers. On code 0 the
 * login answer is copied into GameData first, because the analytics calls that follow read the
 * account from there; FinishLogin then reports the result. The answers to a registration and to a
 * change of name or password share one path, which gives the new credentials to the SDK and
 * refreshes the settings panel. Error codes are translated to text numbers by a small table at the
 * place of use.
 */
#include "core/GameManager.h"
#include "core/json/JsonLists.h"
#include "data/GameData.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "sdk/AnalyticsManager.h"
#include "sdk/SDK.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// What each request is told by the login server's code; `other` for those that have no row of their own.
struct CodeText {
    int code, text;
};
// The first matching row wins. With the rows used by Login, code 2 gives 1008, while code 7 has no
// row and gives 1009.
static int TextOf(int code, std::initializer_list<CodeText> texts, int other) {
    for (const CodeText& row : texts)
        if (row.code == code) return row.text;
    return other;
}

// Who the player is, and which servers there are.
struct Login : MessageHandler {
    void Execute(JsonData& msg) override;

private:
    void ReadPlayer(const JsonData& msg, GameData& data);
};
HANDLER(Login)

void Login::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    const int code = msg["code"];
    // A refused login leaves before GameData is touched, so the data of an earlier login stays as
    // it was.
    if (code != 0) {
        TopTips::ShowTopTips(TextOf(code, {{1, 1007}, {2, 1008}, {10, 1010}}, 1009));
        return GameManager::Manager()->FinishLogin(false);
    }
    GameData& data = *GameManager::GameData();
    ReadPlayer(msg, data);
    // An answer without "new" counts as 0 and is reported as a login, not as a registration.
    if (ValueOr(msg, "new", 0) == 1)
        AnalyticsManager::Instance()->Register(*data.m_account);
    else
        AnalyticsManager::Instance()->Login(*data.m_account);
    GameManager::Manager()->FinishLogin(true);
}
// A server arrives as an array, so its values are matched by position and their order must follow
// the fields of ServerInfo.
static ServerInfo ReadServer(const JsonData& server) { return {server[0], server[1], server[2], server[3], server[4]}; }
static RoleInfo ReadRole(const JsonData& role) { return {role["sid"], role["name"], role["level"], role["hid"], role["time"]}; }
void Login::ReadPlayer(const JsonData& msg, GameData& data) {
    HOTFIX(ReadPlayer, msg, data);
    data.m_account = msg["account"].As<std::string>();
    data.m_password = msg["password"].As<std::string>();
    data.m_loginAccount = msg["prefix_account"].As<std::string>();
    data.m_cookie = msg["cookie"].As<std::string>();
    // Without the clearing, servers of an earlier answer would remain beside the new ones.
    data.m_serverinfo.clear();
    for (const JsonData& server : msg["serverlist"]) data.m_serverinfo[server[0].As<int>()] = ReadServer(server);
    data.m_roleinfo.clear();
    for (const JsonData& role : msg["rolelist"]) data.m_roleinfo.push_back(ReadRole(role));
    data.m_sid = msg["sid"];
    data.m_loginnotice = msg["notice"].As<std::string>();
}

// The player's account has another name or password from now on. `taken`: what is said to code 3.
static void TakeAccount(const JsonData& msg, int taken) {
    const int code = msg["code"];
    if (code != 0)
        return TopTips::ShowTopTips(
            TextOf(code, {{1, 1007}, {2, 1008}, {3, taken}, {4, 1013}, {5, 1014}, {10, 1010}, {11, 1016}}, 1017));
    // Reached only with code 0. The credentials come from the answer, not from the input fields.
    SDK::current()->ChangeAccount(msg["acc"], msg["pwd"]);
    UIManager::RefreshUIForms(UIFormConst::HelpSettingPanel, {1});
}
struct Register : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(Register)

void Register::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    TakeAccount(msg, 1011);
}
struct Modify_Acc : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(Modify_Acc)

void Modify_Acc::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    TakeAccount(msg, 1011);
}
struct Modify_Pwd : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(Modify_Pwd)

void Modify_Pwd::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    // 1017 is also the fallback in TakeAccount, so code 3 reads like an unknown code here.
    TakeAccount(msg, 1017);
}

// A forgotten password: the answer comes by mail.
struct Find_Pwd : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(Find_Pwd)

void Find_Pwd::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    // Success has a row as well: code 0 shows 1012, and code 3, which has none, shows 1017.
    TopTips::ShowTopTips(TextOf(msg["code"], {{0, 1012}, {1, 1007}, {4, 1013}, {11, 1016}}, 1017));
}

// The game server ends the session.
struct QuitGame : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(QuitGame)

void QuitGame::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    GameManager::GameNet()->quitGame();
}
