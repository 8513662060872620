#pragma once
#include "platform/scene/Component.h"

class Camera;

// Shows the 2D elements below its node. Canvases are sorted by the depth of their camera, then by `order`, then by their place in
// the tree. A canvas without a camera covers the screen itself, in front of all others: world points on it are screen points.
struct Canvas : Component {
    FIELDS(Canvas, Component)
    OPTIONAL_FIELDS(Canvas, camera, ownOrder, order, alwaysInput)
public:
    Ref<Camera> camera;
    bool ownOrder = false;  // for nested canvases: sorted by its own `order`, not drawn with the outer canvas
    int order = 0;
    bool alwaysInput = false;  // receives input even while the event system is disabled

    static Canvas* Of(const Node& node);  // the outermost canvas that contains the node
    // Makes the canvas fill the screen or its camera's view; no-op for nested canvases. Called automatically in every frame.
    void Fit();
    void Awake() override;
    void OnEnable() override;
};

// Sets how large a layout unit is on the screen, for the Canvas on the same node.
struct CanvasScaler : Component {
    FIELDS(CanvasScaler, Component, reference, match)
    METHODS(CanvasScaler, Factor)
public:
    Vec2 reference{1920, 1080};
    float match = 0;  // 0: units scale with the screen's width … 1: with its height
    float Factor() const;  // pixels per unit
};

// Sets transparency and input for its node and all nodes below. The alphas of nested groups are multiplied, and input must be
// allowed by each of them.
struct GroupAlpha : Component {
    FIELDS(GroupAlpha, Component, alpha, interactable, blocksHits)
public:
    float alpha = 1;
    bool interactable = true, blocksHits = true;

    void Show(bool shown);  // a hidden group takes no input either
    void OnEnable() override;
    void NotifyChanges();  // sends CanvasGroupChanged to the subtree if a value has changed since the last frame

private:
    std::array<float, 3> m_notified{1, 1, 1};
};

// Clips its children to its own area.
struct Mask : Component {
    FIELDS(Mask, Component)
};
