#include "core/GameManager.h"
#include "core/json/JsonData.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"

// Whether the server lets the player in.
struct EnterGame : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(EnterGame)

void EnterGame::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    int code = msg["code"];
    if (code == 0) return GameManager::GameNet()->enterGameSuccess();
    GameManager::GameNet()->enterGameFailed(code == 2 ? 1006 : 1003);
}

// The tables that scramble the rest of this connection.
struct FirstChange : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(FirstChange)

void FirstChange::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    auto earr = NetSpecial::Read(msg["a1"]), darr = NetSpecial::Read(msg["a2"]);
    GameManager::GameNet()->changeMsgArray(earr, darr);
}
