#pragma once
#include <functional>

#include "platform/base/Math.h"
#include "platform/ui/Text.h"

struct GuiStyle {
    Color color;
    float size = 16;
    Align align = Align::UpperLeft;
    bool wraps = true;  // at the label's width
};

// Immediate-mode controls for developers' tools, to be called inside OnGui. They are drawn above everything else. Positions count
// from the upper left corner of the screen, or of the current Window, with y downwards.
struct Gui {
    using Style = GuiStyle;
    static inline Color color{0.2F, 0.2F, 0.25F, 0.85F};  // of windows and buttons
    static inline Style style;  // the default

    // Draws a window. Returns its new rectangle, as a DragArea inside it may have moved it.
    static Rect Window(int id, Rect rect, const std::string& title, const std::function<void()>& draw);
    static void DragArea(Rect rect);
    static void Label(Rect rect, const std::string& text, const Style& look = style);
    static bool Button(Rect rect, const std::string& text);  // true in the frame in which it is clicked
    static bool Toggle(Rect rect, bool on, const std::string& text);  // returns the new state
};
