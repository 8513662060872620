#pragma once
#include "platform/scene/Node.h"

class Camera;

struct PointerHit {
    Ref<Node> node;
    Ref<Camera> camera;  // empty for a canvas without a camera
    bool emptyMask = false;  // only a Mask that shows nothing at this point, such as a list between two of its rows
};

// Returns everything that can be hit under a screen point, front to back: elements of canvases, then models with a Box.
// `alwaysInputOnly`: only elements of canvases with `alwaysInput`.
std::vector<PointerHit> HitTest(Vec2 screen, bool alwaysInputOnly);
