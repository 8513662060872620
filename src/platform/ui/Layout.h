#pragma once
#include "platform/scene/Component.h"

class Camera;

// The position and size of a node on a canvas. They are computed on demand, so they are right even before the node has been drawn
// and while it is inactive.
struct Layout : Component {
    FIELDS(Layout, Component, anchorMin, anchorMax, pivot, at, size)
public:
    Vec2 anchorMin{.5F, .5F}, anchorMax{.5F, .5F}, pivot{.5F, .5F};  // anchors: shares of the parent's area
    Vec2 at{0};  // the pivot's distance from the anchors
    Vec2 size{0};  // in addition to the span between the anchors

    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    Vec2 Size() const;
    void SetWidth(float width);  // works with any anchors
    void SetHeight(float height);
    Rect Area() const;  // relative to its own pivot

    Vec2 PivotPosition() const;  // relative to the parent's pivot
    void SetPivotPosition(Vec2 position);

    // For callers that already know the parent's size and pivot. AnchorPositionIn returns the origin of `at`.
    Vec2 SizeIn(Vec2 parentSize) const { return size + (anchorMax - anchorMin) * parentSize; }
    Vec2 AnchorPositionIn(Vec2 parentSize, Vec2 parentPivot) const {
        return (anchorMin + (anchorMax - anchorMin) * pivot - parentPivot) * parentSize;
    }
    static Rect AreaOf(Vec2 size, Vec2 pivot) { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }

    // Both use the camera of the canvas if none is given. They are empty if the layout is seen edge-on or lies behind the camera.
    std::optional<Vec2> ToLocal(Vec2 screen, Ref<Camera> camera = {}) const;  // from a screen point to local coordinates
    std::optional<Vec3> ToPlane(Vec2 screen, Ref<Camera> camera = {}) const;  // to the world point on the layout's plane

    void NotifyChanges(Vec2 parentSize);  // notifies this node and those below whose size has changed since the last call

private:
    const Layout* Parent() const;
    Vec2 AnchorPosition() const;
    std::optional<Vec2> m_notifiedSize;
};
