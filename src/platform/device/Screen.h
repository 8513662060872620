#pragma once
#include <functional>
#include <string>

// The display and the part of it that the game fills.
struct Screen {
    static inline int width = 1920, height = 1080;  // the resolution of the display
    static inline int viewWidth = 1920, viewHeight = 1080;  // the area that the game draws in, to which screen coordinates refer
    static inline float dpi = 96;
    static inline int frameRate = 30;
    static inline bool vsync = true;
    static inline bool smoothEdges = true;  // anti-aliasing of models
    static inline bool hasCard = true;  // false: there is no graphics card, and the CPU renders, so that animation is expensive
    static inline int sleepAfter = -1;  // seconds until the display turns off; -1: never

    static bool Capture(const std::string& path, int factor = 1);  // writes a PNG file inside the data folder
    static inline std::function<std::string(int factor)> picture;  // returns the last frame as PNG bytes; set by the renderer
};
