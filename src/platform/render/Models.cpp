#include "platform/render/Models.h"

#include "platform/render/Camera.h"
#include "platform/render/Particles.h"

static bool IsFlat(const std::pair<Vec3, Vec3>& bounds) {
    Vec3 size = bounds.second - bounds.first;
    return std::min({size.x, size.y, size.z}) < 0.001F * std::max({size.x, size.y, size.z});
}
static const Mesh& UnitPlane() {
    static const Mesh& plane = *[] {
        auto* mesh = new Mesh;
        mesh->vertices = {{-.5F, -.5F, 0}, {-.5F, .5F, 0}, {.5F, .5F, 0}, {.5F, -.5F, 0}};
        mesh->uv = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        mesh->triangles = {0, 1, 2, 0, 2, 3};
        return mesh;
    }();
    return plane;
}

// Two triangles that share the side from their first corner are one face, which keeps a picture in one piece.
// `mirrors`: the texture is what the whole screen would show in it, so each point has its own place there.
static void AddFaces(DrawList& list, DrawItem& item, const Mesh& mesh, const Mat4& toScreen, bool mirrors) {
    const Rect screen = Camera::PixelsOf(Camera::Current().get());
    const std::vector<int>& t = mesh.triangles;
    for (std::size_t i = 0; i + 2 < t.size(); i += 3) {
        bool square = i + 5 < t.size() && t[i + 3] == t[i] && t[i + 4] == t[i + 2];
        for (int corner : {t[i], t[i + 1], t[i + 2], square ? t[i + 5] : t[i + 2]}) {
            auto index = static_cast<std::size_t>(corner);
            if (index >= mesh.vertices.size()) return;
            Vec4 at = toScreen * Vec4(mesh.vertices[index], 1);
            Color color = index < mesh.colors.size() ? mesh.colors[index] : Color();
            Vec2 point = Vec2(at) / at.w, uv = index < mesh.uv.size() ? mesh.uv[index] : Vec2(0);
            if (mirrors) {
                const Vec2 corner(screen.x, screen.y), size(screen.width, screen.height);
                point = glm::clamp(point, corner, corner + size);
                uv = (point - corner) / size;
            }
            color = {color.r * item.color.r, color.g * item.color.g, color.b * item.color.b, color.a * item.color.a};
            list.AddPoint(item, {point, color, uv});
        }
        if (square) i += 3;
    }
}

// The sides of a box that can be seen, the farthest first: of two across from each other it is the nearer one.
static void AddSides(DrawList& list, DrawItem& item, const std::pair<Vec3, Vec3>& bounds, const Mat4& toScreen) {
    static constexpr float kLight[] = {0.75F, 1.1F, 0.92F};  // on the sides across x, y and z
    struct Side {
        std::array<Vec2, 4> corners;
        float distance, light;
        bool operator<(const Side& other) const { return distance > other.distance; }
    };
    auto sideAt = [&](int axis, int end) {
        Side side{{}, 0, kLight[axis]};
        for (int corner = 0; corner < 4; ++corner) {
            Vec3 part(0);
            part[axis] = static_cast<float>(end);
            part[(axis + 1) % 3] = corner == 2 || corner == 3;
            part[(axis + 2) % 3] = corner == 1 || corner == 2;
            Vec4 at = toScreen * Vec4(glm::mix(bounds.first, bounds.second, part), 1);
            side.corners[static_cast<std::size_t>(corner)] = Vec2(at) / at.w;
            side.distance += at.z / at.w;
        }
        return side;
    };
    std::array<Side, 3> sides;
    for (int axis = 0; axis < 3; ++axis) sides[static_cast<std::size_t>(axis)] = std::max(sideAt(axis, 0), sideAt(axis, 1));
    std::sort(sides.begin(), sides.end());
    for (const Side& side : sides) {
        auto lit = [&](float x) { return std::min(x * side.light, 1.0F); };
        for (Vec2 corner : side.corners)
            list.AddPoint(item, {corner, {lit(item.color.r), lit(item.color.g), lit(item.color.b), item.color.a}, {}});
    }
}
static Color Doubled(Color tint) {  // half of everything leaves a picture as it is
    auto twice = [](float x) { return std::min(2 * x, 1.0F); };
    return {twice(tint.r), twice(tint.g), twice(tint.b), twice(tint.a)};
}
static Color Petrified(Color color, const Material& material) {  // or frozen: no shader draws that here
    auto part = [&](const char* name, float whole) { return material.Has(name) ? std::clamp(material.Get<float>(name) / whole, 0.0F, 1.0F) : 0; };
    const float stone = part("_Weight", 1), ice = part("_IceHightLine", 5);
    Vec3 left = glm::mix(Vec3(1), Vec3(.4F), stone) * glm::mix(Vec3(1), Vec3(.4F, .75F, 1), ice);
    return {color.r * left.r, color.g * left.g, color.b * left.b, color.a};
}
DrawItem* AddModel(DrawList& list, const Mesh* mesh, std::span<const Ref<Material>> materials, const Mat4& toScreen) {
    Ref<Material> material = materials.empty() ? Ref<Material>() : materials.front();
    Ref<Texture> texture = material ? material->mainTexture : Ref<Texture>();
    bool isShadow = material && material->Has("_ShadowTex");  // darkens what it lies on
    if (isShadow) texture = material->Get<Ref<Texture>>("_ShadowTex");
    if (isShadow && !texture) return nullptr;
    Ref<Texture> reflection = material ? material->Get<Ref<Texture>>("_RefTex") : Ref<Texture>();
    if (reflection) texture = reflection;
    if (!mesh && texture) mesh = &UnitPlane();
    std::pair<Vec3, Vec3> bounds = mesh ? mesh->Bounds() : std::pair(Vec3(-.5F), Vec3(.5F));

    Vec2 least(std::numeric_limits<float>::max()), greatest = -least;
    for (int corner = 0; corner < 8; ++corner) {
        Vec3 part(corner & 1, corner >> 1 & 1, corner >> 2);
        Vec4 at = toScreen * Vec4(glm::mix(bounds.first, bounds.second, part), 1);
        if (at.w <= 0) return nullptr;
        least = glm::min(least, Vec2(at) / at.w), greatest = glm::max(greatest, Vec2(at) / at.w);
    }
    DrawItem& item = list.Add(DrawItem::Model);
    item.rect = {least.x, least.y, greatest.x - least.x, greatest.y - least.y};
    item.material = material;
    item.color = material && material->Has("_Color") ? material->Get<Color>("_Color") : Color{0.45F, 0.6F, 0.8F, 0.6F};
    if (material && material->Has("_DissolveThreshold"))  // it fades instead
        item.color.a *= 1 - std::clamp(material->Get<float>("_DissolveThreshold"), 0.0F, 1.0F);
    if (material) item.color = Petrified(item.color, *material);
    const bool colored = mesh && !mesh->colors.empty();  // as code makes them, for ribbons
    if (colored || (mesh && texture && IsFlat(bounds))) {
        item.texture = texture;
        if (!material || !material->Has("_Color")) item.color = {};
        if (material && material->Has("_TintColor")) item.color = Doubled(material->Get<Color>("_TintColor"));
        if (isShadow) item.color = {0, 0, 0, material->Get<float>("_ShadowAlpha")};
        AddFaces(list, item, *mesh, toScreen, static_cast<bool>(reflection));
    } else
        AddSides(list, item, bounds, toScreen);
    return &item;
}

DrawItem* AddShown(DrawList& list, const Renderer& renderer, const Mat4& toScreen, const Mat4& world) {
    if (!renderer.particles)
        return AddModel(list, renderer.mesh.get(), renderer.materials, renderer.facing ? Facing(toScreen) : toScreen);
    const Mesh& shown = renderer.particles->Shown(world);
    DrawItem* item = shown.vertices.empty() ? nullptr : AddModel(list, &shown, renderer.materials, Mat4(1));
    if (item && !item->texture) item->texture = Particles::Dot();
    return item;
}

Mat4 Facing(const Mat4& toScreen) {
    Vec4 middle = toScreen[3], top = toScreen[3] + toScreen[1];
    Vec2 up = Vec2(top) / top.w - Vec2(middle) / middle.w, right(up.y, -up.x);
    if (glm::determinant(glm::mat3(toScreen)) < 0) right = -right;  // what is mirrored stays so
    return {Vec4(right * middle.w, 0, 0), Vec4(up * middle.w, 0, 0), Vec4(0), middle};
}
