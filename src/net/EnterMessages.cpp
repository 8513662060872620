#include "core/GameManager.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"

// Whether the server accepts the player.
ON_MESSAGE(EnterGame) {
    int code = msg["code"];
    if (code == 0) return GameManager::GameNet()->enterGameSuccess();
    GameManager::GameNet()->enterGameFailed(code == 2 ? 1006 : 1003);
}

// New scrambling tables for the rest of this connection.
ON_MESSAGE(FirstChange) {
    auto earr = NetSpecial::Read(msg["a1"]), darr = NetSpecial::Read(msg["a2"]);
    GameManager::GameNet()->changeMsgArray(earr, darr);
}
