/*
 * Gives a walk down a canvas tree what it needs at each node: the role of a component, and the
 * matrix and layout area of a child, derived from those of its parent.
 */
#include "platform/ui/CanvasWalk.h"

#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Box.h"
#include "platform/scene/Node.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"

static CanvasRole FindRole(const Component& component) {
    if (dynamic_cast<const Canvas*>(&component)) return IsCanvas;
    if (dynamic_cast<const GroupAlpha*>(&component)) return IsGroup;
    if (dynamic_cast<const Mask*>(&component)) return IsMask;
    if (dynamic_cast<const Graphic*>(&component)) return IsGraphic;
    if (dynamic_cast<const Renderer*>(&component)) return IsRenderer;
    if (dynamic_cast<const Camera*>(&component)) return IsCamera;
    if (dynamic_cast<const Box*>(&component)) return IsBox;
    return NoRole;
}

CanvasRole RoleOf(const Component& component) {
    static std::unordered_map<const std::type_info*, CanvasRole> roles;
    // A new entry starts as NoRole and is then filled in, so the chain of casts runs once per
    // class, even for classes without a role.
    auto [known, isNew] = roles.try_emplace(&typeid(component));
    if (isNew) known->second = FindRole(component);
    return known->second;
}

CanvasTransform CanvasTransform::Below(const Node& child) const {
    const Layout* layout = child.GetLayout();
    if (!layout) return {matrix * child.LocalMatrix(), size, pivot, false};
    // Anchors need a Layout on the direct parent. Without one, the child uses its own size and
    // local position.
    if (!hasLayout) return {matrix * child.LocalMatrix(), layout->Size(), layout->pivot, true};
    Vec3 at(layout->AnchorPositionIn(size, pivot) + layout->at, child.LocalZ());
    return {matrix * child.LocalMatrixAt(at), layout->SizeIn(size), layout->pivot, true};
}
