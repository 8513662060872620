#pragma once
#include <functional>
#include <string>

// The display and the part of it that the game fills.
struct Screen {
    static inline int width = 1920, height = 1080;  // the display's mode
    static inline int viewWidth = 1920, viewHeight = 1080;  // where screen points count
    static inline float dpi = 96;
    static inline int frameRate = 30;
    static inline bool vsync = true;
    static inline bool smoothEdges = true;  // of models
    static inline bool hasCard = true;  // else the processor draws, and whatever moves takes its time
    static inline int sleepAfter = -1;  // seconds; -1: never

    static bool Capture(const std::string& path, int factor = 1);  // a PNG below the data folder
    static inline std::function<std::string(int factor)> picture;  // set by whatever draws: the last frame as PNG bytes
};
