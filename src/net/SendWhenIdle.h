#pragma once
#include "core/json/JsonData.h"
#include "net/GameMessages.h"
#include "platform/base/Routine.h"

// Sends a request as soon as the session is not waiting for a response; NetGameManager::sendmsg would drop it until then. For
// data that a window cannot do without:
//
//     StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMRECORD));
Routine SendWhenIdle(GAME_MSG_ID request, JsonDoc body = {});
