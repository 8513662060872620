#pragma once
#include "core/json/JsonData.h"

// What the store said of payments. The game server that sold the goods has to hear of it, whatever happens meanwhile: each
// result stays on the disk until it was sent there.
struct PaymentResults {
    static void Keep(int sid, JsonDoc msg);  // without a server, for the next one that is entered
    static JsonDoc Next(int sid);  // the oldest for that server; empty when it has heard of all
    static void Sent(int sid);  // that one
};
