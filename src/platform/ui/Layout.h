#pragma once
#include "platform/scene/Component.h"

class Camera;

// The place of a node on a canvas. Measures are right at any moment, also before drawing and on inactive nodes.
struct Layout : Component {
    FIELDS(Layout, Component, anchorMin, anchorMax, pivot, at, size)
public:
    Vec2 anchorMin{.5F, .5F}, anchorMax{.5F, .5F}, pivot{.5F, .5F};  // anchors: shares of the parent
    Vec2 at{0}, size{0};  // the pivot's place from the anchors; size beyond the anchors' span

    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    Vec2 Size() const;
    void SetWidth(float width);  // whatever the anchors are
    void SetHeight(float height);
    Rect Area() const;  // from the own pivot

    Vec2 PivotPlace() const;  // from the parent's pivot
    void SetPivotPlace(Vec2 place);

    // For those who know the parent's measures already. The anchors' place is what `at` counts from.
    Vec2 SizeIn(Vec2 parentSize) const { return size + (anchorMax - anchorMin) * parentSize; }
    Vec2 AnchorPlaceIn(Vec2 parentSize, Vec2 parentPivot) const {
        return (anchorMin + (anchorMax - anchorMin) * pivot - parentPivot) * parentSize;
    }
    static Rect AreaOf(Vec2 size, Vec2 pivot) { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }

    std::optional<Vec2> ToLocal(Vec2 screen, Ref<Camera> camera = {}) const;  // a screen point as local point
    std::optional<Vec3> ToPlane(Vec2 screen, Ref<Camera> camera = {}) const;  // as world point on its plane

    void TellChanges(Vec2 parentSize);  // to its node and all below, whose size is another than in the last frame

private:
    const Layout* Parent() const;
    Vec2 AnchorPlace() const;
    std::optional<Vec2> m_told;  // the size that its node knows of
};
