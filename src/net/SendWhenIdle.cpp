#include "net/SendWhenIdle.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"
#include "net/NetGameManager.h"

bool WaitForNetNotBusy::Check() {
    HOTFIX(Check);
    return !GameManager::GameNet()->iswaiting();
}

Routine SendWhenIdle(GAME_MSG_ID request, JsonDoc body) {
    co_await WaitForNetNotBusy();
    NetGameManager::sendmsg(request, std::move(body));
}
