#pragma once
#include "core/json/JsonData.h"

// Stores the results of payments, because the game server that sold the product must receive them under all circumstances. Each
// result stays on the disk until a later message proves that the connection over which it was sent was working. So the server may
// receive it twice, and recognises that by the payment's id.
struct PaymentResults {
    static void Store(int sid, JsonDoc msg);  // sid 0: for the next server that the player enters
    static JsonDoc Next(int sid);  // the oldest unsent result for this server; empty if there is none
    static void MarkSent(int sid);  // the result from Next
    static void ConfirmOldest();  // the server has confirmed the oldest result that was sent
    static void ConfirmEarlier();  // the server has sent another message: removes results that were sent some time ago
    static void MarkAllUnsent();  // for a new connection
};
