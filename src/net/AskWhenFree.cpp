/*
 * Keeps the request until the network is free, then sends it.
 */
#include "net/AskWhenFree.h"

#include "core/GameManager.h"
#include "net/NetGameManager.h"

Routine AskWhenFree(GAME_MSG_ID request, JsonDoc body) {
    co_await WaitForNetNotBusy();
    NetGameManager::sendmsg(request, std::move(body));
}
