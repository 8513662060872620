#include "platform/ui/Layout.h"

#include "platform/render/Camera.h"
#include "platform/scene/Node.h"
#include "platform/ui/Canvas.h"

template struct Registered<Layout>;

const Layout* Layout::Parent() const {
    Ref<Node> parent = node().Parent();
    return parent ? parent->GetLayout() : nullptr;
}

Vec2 Layout::Size() const {
    if (anchorMin == anchorMax) return size;
    const Layout* parent = Parent();
    return parent ? SizeIn(parent->Size()) : size;
}

void Layout::SetWidth(float width) { size.x += width - Width(); }
void Layout::SetHeight(float height) { size.y += height - Height(); }
Rect Layout::Area() const { return AreaOf(Size(), pivot); }

Vec2 Layout::AnchorPosition() const {
    const Layout* parent = Parent();
    return parent ? AnchorPositionIn(parent->Size(), parent->pivot) : Vec2(0);
}

Vec2 Layout::PivotPosition() const { return AnchorPosition() + at; }
void Layout::SetPivotPosition(Vec2 position) { at = position - AnchorPosition(); }

void Layout::NotifyChanges(Vec2 parentSize) {
    Vec2 now = SizeIn(parentSize);
    Ref<Layout> alive(this);
    if (auto before = std::exchange(m_notifiedSize, now); before && *before != now)
        node().Notify(Notice::RectTransformDimensionsChange);
    for (int i = 0; alive && i < node().Count(); ++i) {
        Node& child = *node().Children()[static_cast<std::size_t>(i)];
        if (Layout* below = child.GetLayout(); below && child.ActiveInScene()) below->NotifyChanges(now);
    }
}

// Returns, in local coordinates, where the line of sight through a screen point meets the layout's plane.
std::optional<Vec2> Layout::ToLocal(Vec2 screen, Ref<Camera> camera) const {
    if (!camera)
        if (const Canvas* canvas = Canvas::Of(node())) camera = canvas->camera;
    if (!camera) return Vec2(node().ToLocal(Vec3(screen, 0)));
    Mat4 inward = glm::inverse(node().Matrix());
    auto seen = [&](float distance) { return Vec3(inward * Vec4(camera->ToWorld({screen, distance}), 1)); };
    const Vec3 from = seen(camera->near);
    const Vec3 direction = seen(camera->near + 100) - from;
    if (std::abs(direction.z) < 1e-6F) return std::nullopt;  // the plane is seen edge-on
    const float distance = -from.z / direction.z;
    if (distance < 0) return std::nullopt;  // it is behind the camera
    return Vec2(from + direction * distance);
}

std::optional<Vec3> Layout::ToPlane(Vec2 screen, Ref<Camera> camera) const {
    std::optional<Vec2> local = ToLocal(screen, camera);
    if (!local) return std::nullopt;
    return node().ToWorld(Vec3(*local, 0));
}
