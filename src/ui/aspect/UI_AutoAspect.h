#pragma once
#include "platform/scene/Node.h"

struct CanvasScaler;

// On each window's root: makes it smaller where the screen is narrower than what it was laid out for. Components inside the
// window follow its count of refreshes.
class UI_AutoAspect : public Component {
    FIELDS(UI_AutoAspect, Component)
public:
    Ref<CanvasScaler> canvasScaler;  // by default the nearest above
    unsigned m_refreshTimes = 0;

    void Resize();

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    float sx = 1, sy = 1, sz = 1;
    int sw = 0, sh = 0;  // the screen at the last resize
    bool m_fills = false;  // the whole canvas
};

// How much wider the screen is than the reference: x / y of this, each against the reference.
struct AspectFactors {
    float a = 1, b = 1;
    static AspectFactors Of(const CanvasScaler& scaler);
    bool Wider() const { return a > b; }
};
