#pragma once
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "platform/base/Math.h"

// clang-format off
enum class Keys {
    Escape,  // also the phone's back key
    Space, Return, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, PageUp, PageDown, Shift, Control, Alt,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Count
};
// clang-format on
// How Input::typed names the keys that change a text, beside '\b' and '\n'. Marking: the next one marks what it passes.
struct Edit {
    enum : char { All = 1, Copy = 3, Marking = 14, Left = 17, Right, Home, End, Cut = 24, Delete = 127 };
};
struct Touch {
    enum Phase { Began, Moved, Still, Ended, Cancelled };
    int id = 0;  // the mouse is 0
    Phase phase = Began;
    Vec2 at{0}, delta{0};  // in pixels, from the lower left
    bool Over() const { return phase == Ended || phase == Cancelled; }
};
struct Gyro {  // all zero unless the device feeds it
    bool enabled = false;
    float interval = 0;
    Vec3 rate{0}, unbiasedRate{0}, acceleration{0};
};

// Keys, touches and the device's turning, as of this frame.
struct Input {
    static bool Down(Keys key);  // pressed in this frame
    static bool Up(Keys key);
    static bool Held(Keys key);
    static inline std::string typed;  // in this frame, with an Edit for each key of that kind
    static inline Vec2 caret{0};  // where the next character comes, on the screen
    static inline std::function<void(const std::string&)> copy;  // for other programs; set by the window
    static inline std::vector<Touch> touches;
    static inline Gyro gyro;

    // The way in for a window and for tests. What is fed counts from the next frame on.
    static void FeedKey(Keys key, bool down);
    static void FeedText(std::string_view text);
    static void FeedTouch(int id, Touch::Phase phase, Vec2 at);  // the mouse also moves without having begun
    static void FeedScroll(Vec2 at, Vec2 steps);

    struct Arrival {  // what the pointer events are made from, in the order in which it came
        Touch touch;
        Vec2 scroll{0};  // not zero: the wheel turned
    };
    static std::span<const Arrival> Arrivals();
};
