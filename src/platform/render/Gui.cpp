#include "platform/render/Gui.h"

#include "platform/base/Clock.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/render/DrawList.h"
#include "platform/scene/Frame.h"

namespace {
struct Finger {  // the first touch, with y downwards
    Vec2 at{0}, from{0}, delta{0};
    bool held = false, ended = false;
};

struct OpenWindow {
    int id = -1;
    Vec2 corner{0}, moved{0};
};
}  // namespace

static OpenWindow g_window;
static int g_dragged = -1;

static const Finger& GetFinger() {
    static Finger finger;
    static std::int64_t known = -1;
    if (std::exchange(known, Clock::frame) == Clock::frame) return finger;
    finger.held = finger.ended = false;
    if (Input::touches.empty()) return finger;
    const Touch& touch = Input::touches.front();
    finger.at = {touch.at.x, static_cast<float>(Screen::viewHeight) - touch.at.y};
    finger.delta = {touch.delta.x, -touch.delta.y};
    if (touch.phase == Touch::Began) finger.from = finger.at;
    finger.ended = touch.phase == Touch::Ended;
    finger.held = !touch.HasEnded();
    return finger;
}

// ---- Drawing
static Rect OnScreen(Rect rect) {
    return {rect.x + g_window.corner.x, static_cast<float>(Screen::viewHeight) - rect.y - g_window.corner.y - rect.height,
            rect.width, rect.height};
}

static DrawItem& AddItem(DrawItem::Kind kind, Rect rect, Color color) {
    DrawItem& item = Frame::drawList.Add(kind);
    item.rect = rect;
    item.clip = Camera::PixelsOf(nullptr);
    item.color = color;
    return item;
}

static void AddQuads(DrawItem& item, const Vertices& quads) {
    for (const Vertex& v : quads.all) Frame::drawList.AddPoint(item, v);
}

static void Box(Rect rect, Color color) {
    DrawItem& item = AddItem(DrawItem::Image, OnScreen(rect), color);
    Vertices quad;
    quad.Add(item.rect, color);
    AddQuads(item, quad);
}

void Gui::Label(Rect rect, const std::string& text, const Style& look) {
    auto lines = std::make_shared<TextLayout>(LayOutText(text, {look.size, 0, true, look.wraps ? rect.width : 0}));
    DrawItem& item = AddItem(DrawItem::Text, OnScreen(rect), look.color);
    item.text = text;
    item.lines = lines;
    Vertices quads;
    AddRuns(quads, *lines, item.rect, look.align, look.color);
    AddQuads(item, quads);
}

// ---- Controls
static bool Inside(Rect rect, Vec2 point) { return rect.Has(point - g_window.corner); }

bool Gui::Button(Rect rect, const std::string& text) {
    const Finger& finger = GetFinger();
    bool pressed = finger.held && Inside(rect, finger.from);
    Box(rect, pressed ? Color{0.5F, 0.5F, 0.6F, 1} : Color{color.r + 0.1F, color.g + 0.1F, color.b + 0.1F, 1});
    Label(rect, text, {style.color, style.size, Align::Center});
    return finger.ended && Inside(rect, finger.from) && Inside(rect, finger.at);
}

bool Gui::Toggle(Rect rect, bool on, const std::string& text) {
    const Finger& finger = GetFinger();
    if (finger.ended && Inside(rect, finger.from) && Inside(rect, finger.at)) on = !on;
    float side = std::min(rect.height, style.size);
    Box({rect.x, rect.y, side, side}, {0.1F, 0.1F, 0.1F, 1});
    if (on) Box({rect.x + 3, rect.y + 3, side - 6, side - 6}, style.color);
    Label({rect.x + side + 4, rect.y, rect.width - side - 4, rect.height}, text);
    return on;
}

void Gui::DragArea(Rect rect) {
    const Finger& finger = GetFinger();
    if (!finger.held) g_dragged = -1;
    else if (g_dragged < 0 && finger.delta == Vec2(0) && Inside(rect, finger.from)) g_dragged = g_window.id;
    if (finger.held && g_dragged == g_window.id) g_window.moved = finger.delta;
}

Rect Gui::Window(int id, Rect rect, const std::string& title, const std::function<void()>& draw) {
    struct Inner {  // restores the outer window, even if `draw` throws
        OpenWindow before = g_window;

        ~Inner() { g_window = before; }
    } inner;

    Box(rect, color);
    g_window = {id, g_window.corner + Vec2(rect.x, rect.y), Vec2(0)};
    Label({0, 2, rect.width, style.size * 1.4F}, title, {style.color, style.size, Align::Upper});
    draw();
    return {rect.x + g_window.moved.x, rect.y + g_window.moved.y, rect.width, rect.height};
}
