#pragma once

// Remembers that a connection ended before the server had responded to a request. The player is told as soon as there is a new
// connection, as otherwise the press would seem to have had no effect.
class LostResponse {
public:
    static void Record();
    static bool Consume();  // returns whether a response has been lost since the last call
};
