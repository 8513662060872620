/*
 * Moves the node sideways by the distance that a single finger has moved since its last stored
 * position. Start adapts the limits to the screen once, and Update keeps the position within them.
 */
#include "fx/Camera3DMove.h"

#include "hotpatch/Hotfix.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/scene/Node.h"
#include "ui/UIManager.h"

Ref<Camera3DMove> Camera3DMove::GetInstance() {
    HOTFIX_STATIC(Camera3DMove, GetInstance);
    return _instance;
}

void Camera3DMove::Awake() {
    HOTFIX(Awake);
    _instance = this;
    useTouch = true;
}

void Camera3DMove::Start() {  // in Awake the scene's cameras may still be missing
    HOTFIX(Start);
    FitLimits();
}

// Narrows the limits on wide screens, as these show more on both sides.
void Camera3DMove::FitLimits() {
    HOTFIX(FitLimits);
    constexpr float kDistance = 100;
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    // If the view's left edge is at 48.2, wider is 1 and both limits move inwards by 1. A negative
    // value widens the range instead.
    const float wider = kLeftEdge - camera->ToWorld({0, static_cast<float>(Screen::viewHeight / 2), kDistance}).x;
    minpos += wider;
    maxpos -= wider;
}

void Camera3DMove::Update() {
    HOTFIX(Update);
    Ref<UIManager> windows = UIManager::GetInstance();
    if ((windows && !windows->isCanMove) || !useTouch || Input::touches.size() != 1) return;
    const Touch& touch = Input::touches.front();
    if (touch.phase == Touch::Moved) {
        // With offsetLt at 50, a finger that moves 100 pixels shifts the node by 2 units.
        const float x = node().LocalPos().x + (touch.at.x - m_screenPos.x) / offsetLt;
        node().SetLocalX(std::max(std::min(x, maxpos), minpos));
    }
    // Storing the position at Began too makes a new drag start from where the finger landed.
    if (touch.phase == Touch::Began || touch.phase == Touch::Moved) m_screenPos = touch.at;
}
