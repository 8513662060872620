#include "platform/render/Mesh.h"

#include "platform/assets/Memory.h"

Ref<Mesh> Mesh::Make() { return Memory::Make<Mesh>(); }
void Mesh::Clear() {
    vertices.clear();
    colors.clear();
    uv.clear();
    triangles.clear();
}
std::pair<Vec3, Vec3> Mesh::Bounds() const {
    if (vertices.empty()) return {Vec3(0), Vec3(0)};
    std::pair<Vec3, Vec3> bounds{vertices[0], vertices[0]};
    for (Vec3 v : vertices) bounds = {glm::min(bounds.first, v), glm::max(bounds.second, v)};
    return bounds;
}
