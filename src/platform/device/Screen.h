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
    static inline bool antiAliasing = true;  // of models
    static inline bool hasGpu = true;  // false: the CPU renders, so that animation is expensive
    static inline int sleepTimeout = -1;  // seconds until the display turns off; -1: never

    static bool Capture(const std::string& path, int factor = 1);  // writes a PNG file inside the data folder
    static inline std::function<std::string(int factor)> capturePng;  // captures the last frame; set by the renderer
};
