#pragma once

// A connection that ends while the player waits for an answer takes it along. The player hears of it once there is a new one, as
// otherwise a press would seem to have done nothing.
class LostAnswer {
public:
    static void Note();
    static bool Take();  // whether one was lost since it was asked last
};
