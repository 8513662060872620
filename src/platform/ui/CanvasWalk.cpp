#include "platform/ui/CanvasWalk.h"

#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Box.h"
#include "platform/scene/Node.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"

CanvasRole RoleOf(const Component& component) {
    static std::unordered_map<const std::type_info*, CanvasRole> roles;
    auto [known, fresh] = roles.try_emplace(&typeid(component));
    if (!fresh) return known->second;
    auto is = [&]<class T>(const T*) { return dynamic_cast<const T*>(&component) != nullptr; };
    return known->second = is((Canvas*)nullptr)       ? IsCanvas
                           : is((GroupAlpha*)nullptr) ? IsGroup
                           : is((Mask*)nullptr)       ? IsMask
                           : is((Graphic*)nullptr)    ? IsGraphic
                           : is((Renderer*)nullptr)   ? IsRenderer
                           : is((Camera*)nullptr)     ? IsCamera
                           : is((Box*)nullptr)        ? IsBox
                                                      : NoRole;
}

CanvasTransform CanvasTransform::Below(const Node& child) const {
    const Layout* layout = child.GetLayout();
    if (!layout) return {matrix * child.LocalMatrix(), size, pivot, false};
    if (!hasLayout) return {matrix * child.LocalMatrix(), layout->Size(), layout->pivot, true};
    Vec3 at(layout->AnchorPositionIn(size, pivot) + layout->at, child.LocalZ());
    return {matrix * child.LocalMatrixAt(at), layout->SizeIn(size), layout->pivot, true};
}
