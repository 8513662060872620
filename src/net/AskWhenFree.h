#pragma once
#include "core/json/JsonData.h"
#include "net/GameMessages.h"
#include "platform/base/Routine.h"

// A request made while another one waits for its answer is dropped. For what a window cannot do without, run this in it:
//
//     StartRoutine(AskWhenFree(GAME_MSG_ID::ARENATEAMRECORD));
Routine AskWhenFree(GAME_MSG_ID request, JsonDoc body = {});
