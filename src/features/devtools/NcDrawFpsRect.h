#pragma once
#include "platform/render/Gui.h"
#include "platform/scene/Component.h"

// A draggable window with the frame rate and the memory usage. To show it, add the component to any node of a scene. It stays
// when the scene changes.
class NcDrawFpsRect : public Component {
    FIELDS(NcDrawFpsRect, Component, centerTop, startRect, updateColor, allowDrag, frequency, nbDecimal)
    OPTIONAL_FIELDS(NcDrawFpsRect, accum, frames, color, sFPS, m_bUpdate)
public:
    static inline bool IsShowFps = true;

    bool centerTop = true;  // the window is centred in the screen's left half if the x of startRect is 0
    Rect startRect{0, 0, 150, 150};
    bool updateColor = true;  // colours the text green, yellow or red, depending on the frame rate
    bool allowDrag = true;
    float frequency = 0.5F;  // game seconds between two measurements
    int nbDecimal = 1;

    void Start() override;
    void Update() override;
    void OnGui() override;

private:
    Routine FPS();
    void DoMyWindow();

    float accum = 0;  // sum of the frame rates since the last measurement
    int frames = 0;
    Color color;
    std::string sFPS;
    GuiStyle style{{}, 12, Align::Center, false};
    bool m_bUpdate = false;
};
