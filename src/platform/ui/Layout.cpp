#include "platform/ui/Layout.h"

#include "platform/scene/Node.h"

template struct Registered<Layout>;

const Layout* Layout::Parent() const {
    Ref<Node> parent = node().Parent();
    return parent ? parent->GetLayout() : nullptr;
}
Vec2 Layout::Size() const {
    if (anchorMin == anchorMax) return size;
    const Layout* parent = Parent();
    return parent ? size + (anchorMax - anchorMin) * parent->Size() : size;
}
void Layout::SetWidth(float width) { size.x += width - Width(); }
void Layout::SetHeight(float height) { size.y += height - Height(); }
Rect Layout::Area() const {
    Vec2 extent = Size();
    return {-pivot.x * extent.x, -pivot.y * extent.y, extent.x, extent.y};
}
Vec2 Layout::AnchorPlace() const {
    const Layout* parent = Parent();
    return parent ? (anchorMin + (anchorMax - anchorMin) * pivot - parent->pivot) * parent->Size() : Vec2(0);
}
Vec2 Layout::PivotPlace() const { return AnchorPlace() + at; }
void Layout::SetPivotPlace(Vec2 place) { at = place - AnchorPlace(); }
