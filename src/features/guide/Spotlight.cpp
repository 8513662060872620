#include "features/guide/Spotlight.h"

#include "platform/render/Material.h"
#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"
#include "ui/GlobalUI.h"

// Fills the area around the hole with a ring of quads.
static void CutHole(Vertices& vertices, const Rect& area, Vec2 center, float radius, Color color) {
    constexpr int kSides = 64;
    constexpr float kFar = 1e6F;
    auto at = [&](int side, float distance) {
        const float angle = glm::two_pi<float>() * (static_cast<float>(side) + 0.5F) / kSides;
        return glm::clamp(center + Vec2(std::cos(angle), std::sin(angle)) * distance, Vec2(area.x, area.y),
                          Vec2(area.Right(), area.Top()));
    };
    for (int side = 0; side < kSides; ++side)
        for (Vec2 corner : {at(side, radius), at(side, kFar), at(side + 1, kFar), at(side + 1, radius)})
            vertices.all.push_back({corner, color});
}

void Spotlight::Change(Vertices& vertices) {
    HOTFIX(Change, vertices);
    Ref<Graphic> graphic = node().Get<Graphic>();
    if (graphic && !graphic->material) return CutHoleAtParent(vertices, graphic->color);
    const float radius = graphic ? graphic->material->Get<float>("_Silder") : 0;
    if (radius <= 0 || !GlobalUI::Active || !GlobalUI::Active->guidCanva) return;
    const Node& canvas = *GlobalUI::Active->guidCanva;
    const Vec2 center(node().ToLocal(canvas.ToWorld(Vec3(Vec2(graphic->material->Get<Vec4>("_Center")), 0))));
    vertices.all.clear();
    CutHole(vertices, layout().Area(), center, radius * canvas.Scale().x / node().Scale().x, graphic->color);
}

void Spotlight::CutHoleAtParent(Vertices& vertices, Color color) {
    HOTFIX(CutHoleAtParent, vertices, color);
    const Ref<Layout> parent = node().Parent() ? node().Parent()->Get<Layout>() : Ref<Layout>();
    if (!parent || parent->size.x <= 0) return;
    constexpr float kRadiusFactor = 0.6F;  // of the parent's width: the radius, a little more than half
    vertices.all.clear();
    CutHole(vertices, layout().Area(), Vec2(node().ToLocal(parent->node().Pos())), kRadiusFactor * parent->size.x, color);
}
