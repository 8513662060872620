#include "platform/render/Models.h"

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

static void AddFaces(DrawList& list, DrawItem& item, const Mesh& mesh, const Mat4& toScreen) {
    for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
        for (std::size_t corner : {i, i + 1, i + 2, i + 2}) {
            auto index = static_cast<std::size_t>(mesh.triangles[corner]);
            if (index >= mesh.vertices.size()) return;
            Vec4 at = toScreen * Vec4(mesh.vertices[index], 1);
            Color color = index < mesh.colors.size() ? mesh.colors[index] : Color();
            Vec2 uv = index < mesh.uv.size() ? mesh.uv[index] : Vec2(0);
            color = {color.r * item.color.r, color.g * item.color.g, color.b * item.color.b, color.a * item.color.a};
            list.AddPoint(item, {Vec2(at) / at.w, color, uv});
        }
}
DrawItem* AddModel(DrawList& list, const Mesh* mesh, std::span<const Ref<Material>> materials, const Mat4& toScreen) {
    Ref<Material> material = materials.empty() ? Ref<Material>() : materials.front();
    Ref<Texture> texture = material ? material->mainTexture : Ref<Texture>();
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
    if (material && material->Has("_Color")) item.color = material->Get<Color>("_Color");
    if (mesh && texture && IsFlat(bounds)) {
        item.texture = texture;
        AddFaces(list, item, *mesh, toScreen);
    }
    return &item;
}
