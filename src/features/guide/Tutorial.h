#pragma once

// Leads a new player from button to button. Still to come: nothing happens yet.
class Tutorial {
public:
    static void Trigger(int step);
    static void Block(bool show);  // no press reaches the windows below until the next step is there
};
