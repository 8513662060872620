#include "features/guide/Spotlight.h"

#include "platform/render/Material.h"
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"
#include "ui/GlobalUI.h"

// Fills the area around the hole with a ring of quads.
static void CutHole(Vertices& vertices, const Rect& area, Vec2 center, float radius, Color color) {
    constexpr int kSides = 64;
    constexpr float kBeyond = 1e6F;
    auto at = [&](int side, float distance) {
        const float angle = glm::two_pi<float>() * (static_cast<float>(side) + 0.5F) / kSides;
        return glm::clamp(center + Vec2(std::cos(angle), std::sin(angle)) * distance, Vec2(area.x, area.y),
                          Vec2(area.Right(), area.Top()));
    };
    for (int side = 0; side < kSides; ++side)
        for (Vec2 corner : {at(side, radius), at(side, kBeyond), at(side + 1, kBeyond), at(side + 1, radius)})
            vertices.all.push_back({corner, color});
}
void Spotlight::Change(Vertices& vertices) {
    HOTFIX(Change, vertices);
    Ref<Graphic> picture = node().Get<Graphic>();
    if (picture && !picture->material) return AroundParent(vertices, picture->color);
    const float radius = picture ? picture->material->Get<float>("_Silder") : 0;
    if (radius <= 0 || !GlobalUI::Active || !GlobalUI::Active->guidCanva) return;
    const Node& canvas = *GlobalUI::Active->guidCanva;
    const Vec2 center(node().ToLocal(canvas.ToWorld(Vec3(Vec2(picture->material->Get<Vec4>("_Center")), 0))));
    vertices.all.clear();
    CutHole(vertices, layout().Area(), center, radius * canvas.Scale().x / node().Scale().x, picture->color);
}
void Spotlight::AroundParent(Vertices& vertices, Color color) {
    HOTFIX(AroundParent, vertices, color);
    const Ref<Layout> lit = node().Parent() ? node().Parent()->Get<Layout>() : Ref<Layout>();
    if (!lit || lit->size.x <= 0) return;
    constexpr float kRoom = 0.6F;  // of the parent's width: the radius, a little more than half
    vertices.all.clear();
    CutHole(vertices, layout().Area(), Vec2(node().ToLocal(lit->node().Pos())), kRoom * lit->size.x, color);
}
