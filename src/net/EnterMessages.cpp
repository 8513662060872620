#include "core/GameManager.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"

// Whether the server accepts the player.
ON_MESSAGE(EnterGame) {
    enum { Accepted = 0, ServerIsFull = 2 };
    const int code = msg["code"];
    NetGameManager& session = *GameManager::GameNet();
    if (code == Accepted) session.enterGameSuccess();
    else if (code == ServerIsFull) session.enterGameFailed(1006);  // "The server is full. Please try again later."
    else session.enterGameFailed(1003);  // "You have left the server. Please sign in again."
}

// New scrambling tables for the rest of this connection.
ON_MESSAGE(FirstChange) {
    const NetSpecial::Table earr = NetSpecial::Read(msg["a1"]);
    const NetSpecial::Table darr = NetSpecial::Read(msg["a2"]);
    GameManager::GameNet()->changeMsgArray(earr, darr);
}
