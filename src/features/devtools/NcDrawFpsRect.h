#pragma once
#include "platform/render/Gui.h"
#include "platform/scene/Component.h"

// A window with the frame rate and the memory in use, which can be dragged. A scene that wants it has it on one of its
// objects; it stays from then on.
class NcDrawFpsRect : public Component {
    FIELDS(NcDrawFpsRect, Component, centerTop, startRect, updateColor, allowDrag, frequency, nbDecimal)
    OPTIONAL_FIELDS(NcDrawFpsRect, accum, frames, color, sFPS, m_bUpdate)
public:
    static inline bool IsShowFps = true;

    bool centerTop = true;  // its place counts from the middle of the screen's left half
    Rect startRect{0, 0, 150, 150};
    bool updateColor = true;  // green, yellow and red by the frame rate
    bool allowDrag = true;
    float frequency = 0.5F;  // game seconds from one count to the next
    int nbDecimal = 1;

    void Start() override;
    void Update() override;
    void OnGui() override;

private:
    Routine FPS();
    void DoMyWindow();

    float accum = 0;  // the rates of the frames since the last count
    int frames = 0;
    Color color;
    std::string sFPS;
    GuiStyle style{{}, 12, Align::Center, false};
    bool m_bUpdate = false;
};
