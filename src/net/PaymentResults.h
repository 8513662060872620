#pragma once
#include "core/json/JsonData.h"

// What the store said of payments. The game server that sold the goods has to hear of it, whatever happens meanwhile: each
// result stays on the disk until a connection that carried it has shown that it works. It may arrive twice, which the server
// sees by the payment's id.
struct PaymentResults {
    static void Keep(int sid, JsonDoc msg);  // without a server, for the next one that is entered
    static JsonDoc Next(int sid);  // the oldest for that server that is still to be sent; empty when there is none
    static void Sent(int sid);  // that one is on its way
    static void Answered();  // the oldest on its way has arrived
    static void Heard();  // the server has said something else: what has been on its way for a while has arrived
    static void SendAgain();  // on another connection, what was on its way
};
