#pragma once
#include <functional>
#include <string>

// The screen as the game sees it: the area that it fills in its window.
struct Screen {
    static inline int width = 1920, height = 1080;  // in pixels
    static inline int viewWidth = 1920, viewHeight = 1080;  // the same; the renderer and the screen coordinates use these
    static inline float dpi = 96;
    static inline int frameRate = 30;
    static inline bool vsync = true;  // only read when the window opens; later changes have no effect
    static inline bool antiAliasing = true;  // of models
    static inline bool hasGpu = true;  // false: the CPU renders, so that animation is expensive
    static inline int sleepTimeout = -1;  // has no effect

    // Uses the whole window if its shape is between 4:3 and 12:5. The game is not designed for other shapes: black bars fill the
    // rest of such a window.
    static void FitInto(int windowWidth, int windowHeight);
    static bool Capture(const std::string& path, int factor = 1);  // writes a PNG file inside the data folder
    static inline std::function<std::string(int factor)> capturePng;  // captures the last frame; set by the renderer
};
