#pragma once
#include "platform/scene/Node.h"

class Camera;

struct PointerHit {
    Ref<Node> node;
    Ref<Camera> camera;  // none: a canvas on the screen itself
    bool bare = false;  // it only cuts off what leaves it, as lists do: between their rows lies nothing that a press could mean
};
// Everything under a screen point that can be hit, front to back: what canvases show, then models with a Box.
// `restricted`: only on canvases that always take input.
std::vector<PointerHit> HitTest(Vec2 screen, bool restricted);
