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

// The control characters by which Input::typed reports editing keys, besides '\b' and '\n'. ExtendSelection comes before the
// cursor key that it applies to.
struct Edit {
    enum : char { SelectAll = 1, Copy = 3, ExtendSelection = 14, Left = 17, Right, Home, End, Cut = 24, Delete = 127 };
};

struct Touch {
    enum Phase { Began, Moved, Stationary, Ended, Cancelled };

    int id = 0;  // the mouse is 0
    Phase phase = Began;
    Vec2 at{0};  // in pixels, from the lower left corner
    Vec2 delta{0};  // since the last frame

    bool HasEnded() const { return phase == Ended || phase == Cancelled; }
};

struct Gyro {  // the readings stay zero, as no supported device reports motion
    bool enabled = false;
    float interval = 0;
    Vec3 rate{0}, unbiasedRate{0}, acceleration{0};
};

// The state of the keys, touches and motion sensors in the current frame.
struct Input {
    static bool Down(Keys key);  // pressed in this frame
    static bool Up(Keys key);
    static bool Held(Keys key);

    static inline std::string typed;  // the text typed in this frame, with an Edit character for each editing key
    static inline Vec2 caret{0};  // the text cursor's position on the screen, for the system's input method
    static inline std::function<void(const std::string&)> copy;  // copies a text to the clipboard; set by the window
    static inline std::vector<Touch> touches;
    static inline Gyro gyro;

    // Called by the window and by tests to report input, which takes effect in the next frame.
    static void FeedKey(Keys key, bool down);
    static void FeedText(std::string_view text);
    static void FeedTouch(int id, Touch::Phase phase, Vec2 at);  // the mouse may also move without a Began before
    static void FeedScroll(Vec2 at, Vec2 steps);

    struct PointerInput {  // a touch or a turn of the mouse wheel, from which pointer events are made
        Touch touch;
        Vec2 scroll{0};  // zero for touches
    };
    static std::span<const PointerInput> PointerInputs();  // of this frame, in order
};
