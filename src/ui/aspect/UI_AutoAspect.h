#pragma once
#include "platform/scene/Node.h"

struct CanvasScaler;

// Added to the root of each window: scales it down on screens that are narrower than its layout. Elements derived from
// UIAspectScale resize when m_refreshTimes has increased.
class UI_AutoAspect : public Component {
    FIELDS(UI_AutoAspect, Component)
public:
    Ref<CanvasScaler> canvasScaler;  // by default the nearest one above this node
    unsigned m_refreshTimes = 0;

    void Resize();

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    Vec3 m_scale{1};  // the template's scale
    int m_screenWidth = 0, m_screenHeight = 0;  // at the last resize
    bool m_fillsCanvas = false;  // the window is anchored to all edges of the canvas
};

// The screen's width and height, each divided by that of the canvas's reference resolution.
struct AspectFactors {
    float width = 1, height = 1;
    static AspectFactors Of(const CanvasScaler& scaler);
    bool IsWider() const { return width > height; }
};
