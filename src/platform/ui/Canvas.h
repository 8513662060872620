#pragma once
#include "platform/scene/Component.h"

class Camera;

// Canvases are drawn by camera depth, then order, then place in the tree. One without a camera lies on the screen itself,
// its world points are screen points.
struct Canvas : Component {
    FIELDS(Canvas, Component)
    OPTIONAL_FIELDS(Canvas, camera, ownOrder, order, alwaysInput)
public:
    Ref<Camera> camera;
    bool ownOrder = false;  // below another canvas: uses its own order instead of that one's
    int order = 0;
    bool alwaysInput = false;  // also while the event system is off

    static Canvas* Of(const Node& node);  // the topmost one above: it lies on the screen or before its camera
    void Fit();  // onto the screen, or before its camera so that it fills the view; happens by itself in each frame
    void Awake() override;
    void OnEnable() override;
};

// Beside a canvas: how large a layout unit is on the screen.
struct CanvasScaler : Component {
    FIELDS(CanvasScaler, Component, reference, match)
    METHODS(CanvasScaler, Factor)
public:
    Vec2 reference{1920, 1080};
    float match = 0;  // 0: by the width … 1: by the height
    float Factor() const;  // pixels for one unit
};

// For all below: alphas multiply, and every group above must allow what is done.
struct GroupAlpha : Component {
    FIELDS(GroupAlpha, Component, alpha, interactable, blocksHits)
public:
    float alpha = 1;
    bool interactable = true, blocksHits = true;

    void Show(bool shown);  // hidden, it takes no input either
    void OnEnable() override;
    void TellChanges();  // to all below, if there are any since the last frame

private:
    std::array<float, 3> m_told{1, 1, 1};
};

// Clips its children to its own area.
struct Mask : Component {
    FIELDS(Mask, Component)
};
