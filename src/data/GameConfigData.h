#pragma once

// The constants that the game server hands out.
struct GameConfigData {
    static inline int sevenlv = 0, dailypaylv = 0, investplanlv = 0, InstanceSpeedUpLv = 0;
};
