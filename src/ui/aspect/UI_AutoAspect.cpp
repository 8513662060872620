/*
 * Shrinks a window when the screen is narrower, relative to the canvas's reference resolution,
 * than it is high. Awake records the template's scale and anchors, Start does the first resize,
 * and Update repeats it whenever the screen size differs from the one that Resize stored last.
 * Each resize starts from the recorded scale, so repeated ones do not add up.
 */
#include "ui/aspect/UI_AutoAspect.h"

#include "platform/device/Screen.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"

AspectFactors AspectFactors::Of(const CanvasScaler& scaler) {
    HOTFIX_STATIC(AspectFactors, Of, scaler);
    return {static_cast<float>(Screen::width) / scaler.reference.x, static_cast<float>(Screen::height) / scaler.reference.y};
}

void UI_AutoAspect::Awake() {
    HOTFIX(Awake);
    m_scale = node().LocalScale();
    Layout* layout = node().GetLayout();
    m_fillsCanvas = layout && layout->anchorMin == Vec2(0) && layout->anchorMax == Vec2(1);
}

void UI_AutoAspect::Start() {
    HOTFIX(Start);
    if (!canvasScaler) canvasScaler = node().Above<CanvasScaler>();
    // A count above 0 means that Resize has already run through a direct call, so the first fit is
    // not repeated.
    if (canvasScaler && m_refreshTimes == 0) Resize();
}

void UI_AutoAspect::Update() {
    HOTFIX(Update);
    if (canvasScaler && (Screen::width != m_screenWidth || Screen::height != m_screenHeight)) Resize();
}

void UI_AutoAspect::Resize() {
    HOTFIX(Resize);
    if (!canvasScaler) return;
    AspectFactors factors = AspectFactors::Of(*canvasScaler);
    // With a reference of 1000 x 2000 and a screen of 900 x 2000 the factors are 0.9 and 1, so the
    // scale is 0.9.
    float scale = factors.IsWider() ? 1 : factors.width / factors.height;
    node().SetLocalScale({scale * m_scale.x, scale * m_scale.y, m_scale.z});
    if (m_fillsCanvas) {  // compensate for the scale, so that the window still fills the canvas
        // At a scale of 0.9 the anchors become about -0.056 and 1.056. They span 1.111 of the
        // canvas, and 1.111 * 0.9 is 1 again.
        node().GetLayout()->anchorMin = Vec2(0.5F - 0.5F / scale);
        node().GetLayout()->anchorMax = Vec2(0.5F + 0.5F / scale);
    }
    m_screenWidth = Screen::width;
    m_screenHeight = Screen::height;
    ++m_refreshTimes;
}
