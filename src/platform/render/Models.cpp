#include "platform/render/Models.h"

#include "platform/render/Lightmaps.h"
#include "platform/render/Particles.h"
#include "platform/render/PointBounds.h"
#include "platform/scene/Node.h"

// Returns whether the viewer is within the bounds: at the point that `toScreen` maps to x = y = w = 0.
static bool HasViewerInside(const std::pair<Vec3, Vec3>& bounds, const Mat4& toScreen) {
    auto withoutDepth = [&](int column) { return Vec3(toScreen[column].x, toScreen[column].y, toScreen[column].w); };
    const glm::mat3 axes(withoutDepth(0), withoutDepth(1), withoutDepth(2));
    const Vec3 viewer = -(glm::inverse(axes) * withoutDepth(3));
    return glm::all(glm::lessThanEqual(bounds.first, viewer)) && glm::all(glm::lessThanEqual(viewer, bounds.second));
}

// Returns the area that a box may cover on the screen. If it reaches behind the viewer, that is everything. Nullopt if it cannot
// be seen: it lies behind the viewer or all around.
static std::optional<Rect> BoundsOf(const std::pair<Vec3, Vec3>& bounds, const Mat4& toScreen) {
    PointBounds seen;
    int behind = 0;
    for (int corner = 0; corner < 8; ++corner) {
        const Vec3 part(corner & 1, corner >> 1 & 1, corner >> 2);
        const Vec4 at = toScreen * Vec4(glm::mix(bounds.first, bounds.second, part), 1);
        if (at.w > 0) seen.Add(Vec2(at) / at.w);
        else ++behind;
    }
    if (behind == 8 || (behind > 0 && HasViewerInside(bounds, toScreen))) return {};
    constexpr float kFar = 1e5F;
    return behind > 0 ? Rect{-kFar, -kFar, 2 * kFar, 2 * kFar} : seen.Area();
}

// ---- Materials
static Ref<Texture> TextureOf(const Material& material) {  // shadows and reflections replace the main texture
    for (const char* name : {"_ShadowTex", "_RefTex"})
        if (Ref<Texture> drawn = material.Get<Ref<Texture>>(name)) return drawn;
    return material.mainTexture;
}

static void ApplyMaterial(DrawItem& item, const Ref<Material>& material, const Mesh* mesh) {
    item.SetMaterial(material);
    item.texture = material ? TextureOf(*material) : Ref<Texture>();
    if (!item.texture) item.texture = item.part.texture;
    const bool ownColors = item.texture || (mesh && !mesh->colors.empty());
    if (material && material->Has("_Color")) item.color = material->Get<Color>("_Color");
    else item.color = ownColors ? Color() : Color{0.45F, 0.6F, 0.8F, 0.6F};
}

bool AddModel(DrawList& list, const Mesh* mesh, std::span<const Ref<Material>> materials, const ModelMatrices& matrices,
              FillItem fill) {
    const Ref<Material> first = materials.empty() ? Ref<Material>() : materials.front();
    if (first && first->Has("_ShadowTex") && !first->Get<Ref<Texture>>("_ShadowTex")) return false;  // there is no shadow
    const Mesh& placeholder = first && TextureOf(*first) ? Mesh::Plane() : Mesh::Cube();
    const Mesh& shown = mesh ? *mesh : placeholder;
    const std::optional<Rect> rect = BoundsOf(shown.Bounds(), matrices.toScreen);
    if (!rect) return false;
    const Mesh::Part whole{0, shown.triangles.size(), {}};
    const std::span<const Mesh::Part> parts = shown.parts.empty() ? std::span(&whole, 1) : std::span(shown.parts);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        DrawItem& item = list.Add(DrawItem::Model);
        item.rect = *rect;
        item.mesh = shown;
        item.part = parts[i];
        item.toScreen = matrices.toScreen;
        item.toWorld = matrices.toWorld;
        ApplyMaterial(item, materials.empty() ? Ref<Material>() : materials[std::min(i, materials.size() - 1)], mesh);
        fill(item);
    }
    return true;
}

static bool AddParticles(DrawList& list, const Renderer& renderer, const Mat4& world, FillItem fill) {
    const std::vector<Vertex>& quads = renderer.particles->BuildQuads(world);
    if (quads.empty()) return false;
    DrawItem& item = list.Add(DrawItem::Model);
    ApplyMaterial(item, renderer.materials.empty() ? Ref<Material>() : renderer.materials.front(), nullptr);
    if (!item.texture) item.texture = Particles::Dot();
    if (!item.material) item.color = {};
    PointBounds bounds;
    for (const Vertex& corner : quads) {
        bounds.Add(corner.at);
        list.AddPoint(item, corner);
    }
    item.rect = bounds.Area();
    fill(item);
    return true;
}

bool AddRenderer(DrawList& list, const Renderer& renderer, const Mat4& toScreen, const Mat4& world, FillItem fill) {
    if (renderer.particles) return AddParticles(list, renderer, world, fill);
    const std::vector<Ref<Texture>>& lightmaps = Lightmaps::OfScene();
    const auto lightmap = static_cast<std::size_t>(renderer.lightmap);
    const ModelMatrices matrices{renderer.facing ? Billboard(toScreen) : toScreen, renderer.node().Matrix()};
    return AddModel(list, renderer.mesh.get(), renderer.materials, matrices, [&](DrawItem& item) {
        if (lightmap < lightmaps.size()) {
            item.lightmap = lightmaps[lightmap];
            item.lightmapArea = renderer.lightmapArea;
        }
        fill(item);
    });
}

Mat4 Billboard(const Mat4& toScreen) {
    const Vec4 middle = toScreen[3];
    const Vec4 top = toScreen[3] + toScreen[1];
    const Vec2 up = Vec2(top) / top.w - Vec2(middle) / middle.w;
    Vec2 right(up.y, -up.x);
    if (glm::determinant(glm::mat3(toScreen)) < 0) right = -right;  // a mirrored picture stays mirrored
    Vec3 depths(0);  // for each axis: how much farther away its end is than the middle
    for (int axis = 0; axis < 3; ++axis) {
        const Vec4 end = middle + toScreen[axis] / 2.0F;
        depths[axis] = end.z / end.w - middle.z / middle.w;
    }
    const Vec4 nearer(Vec2(middle), middle.z - glm::length(depths) * middle.w, middle.w);
    return {Vec4(right * middle.w, 0, 0), Vec4(up * middle.w, 0, 0), Vec4(0), nearer};
}
