/*
 * Measures the frame rate and draws it in a window. Update adds up the rate of each frame, and the
 * routine FPS regularly turns the sum into a text and a colour and starts again from zero; OnGui
 * only draws the last result. Nothing is counted or drawn before Start sets m_bUpdate. IsShowFps
 * hides the window, but the measuring goes on.
 */
#include "features/devtools/NcDrawFpsRect.h"

#include "hotpatch/Hotfix.h"
#include "platform/assets/Memory.h"
#include "platform/base/Format.h"
#include "platform/device/Screen.h"

STATIC_FIELDS(NcDrawFpsRect, IsShowFps)

void NcDrawFpsRect::Start() {
    HOTFIX(Start);
    node().KeepAcrossScenes();
    m_bUpdate = true;
    StartRoutine(FPS());
}

static Color ColorOf(float fps) {
    constexpr Color kGreen{0, 1, 0, 1}, kYellow{1, 1, 0, 1}, kRed{1, 0, 0, 1};
    // The first value, which is not a number, fails both comparisons and gives red. Otherwise 30
    // is green, 10.5 yellow and 10 red.
    if (fps >= 30) return kGreen;
    return fps > 10 ? kYellow : kRed;
}

Routine NcDrawFpsRect::FPS() {  // the first value is not a number: no frame has been counted yet
    HOTFIX_ROUTINE(FPS);
    for (;;) {
        // The mean of the single rates, not frames divided by time: frames of 10 and 40 ms give
        // (100 + 25) / 2 = 62.5.
        const float fps = accum / static_cast<float>(frames);
        accum = 0;
        frames = 0;
        sFPS = Fixed(fps, std::clamp(nbDecimal, 0, 10));
        color = ColorOf(fps);
        co_await Seconds(frequency);
    }
}

void NcDrawFpsRect::Update() {
    HOTFIX(Update);
    if (!m_bUpdate) return;
    ++frames;
    // The delta is in game time, so the scale cancels out: at half speed, a real frame of 0.02 s
    // has a delta of 0.01, and 0.5 / 0.01 gives 50.
    accum += Clock::scale / Clock::delta;
}

void NcDrawFpsRect::OnGui() {
    HOTFIX(OnGui);
    if (!m_bUpdate || !IsShowFps) return;
    style.color = updateColor ? color : Color{};
    // With a view 1920 wide and a window of 150, the shift is 480 - 75 = 405.
    const float shift = centerTop ? static_cast<float>(Screen::viewWidth / 4) - startRect.width * 0.5F : 0;
    Rect rect = startRect;  // startRect itself stays relative to the shift, and changes when the window is dragged
    rect.x += shift;
    startRect = Gui::Window(0, rect, "", [this] { DoMyWindow(); });
    // Without this, the window would move right by the shift at every drawing.
    startRect.x -= shift;
}

void NcDrawFpsRect::DoMyWindow() {
    HOTFIX(DoMyWindow);
    constexpr float kFirstLine = -52, kLineHeight = 13;  // relative to the centre of the window
    const std::string heap = std::to_string(Memory::Heap());
    const std::string used = std::to_string(Memory::Used());
    float y = kFirstLine;
    for (const std::string& line : {"FPS: " + sFPS, "M: " + heap + "/" + used, "U: " + heap}) {
        Gui::Label({0, y, startRect.width, startRect.height}, line, style);
        y += kLineHeight;
    }
    if (allowDrag) Gui::DragArea({0, 0, startRect.width, startRect.height});
}
