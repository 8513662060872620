#include "platform/render/Renderer.h"

#include "platform/scene/Node.h"

template struct Registered<Renderer>;

std::vector<Ref<Material>> Renderer::Own() {
    for (Ref<Material>& material : materials)
        if (material && material->shared) material = material->Copy();
    return materials;
}
Ref<Mesh> Renderer::Bake() const {
    Ref<Mesh> baked = Mesh::Make();
    if (!mesh) return baked;
    baked->CopyFrom(*mesh);
    Mat4 place = glm::mat4_cast(node().Rot());
    place[3] = Vec4(node().Pos(), 1);
    baked->Transform(glm::inverse(place) * node().Matrix());
    return baked;
}

static std::vector<Renderer*>& Switched() {
    static auto& renderers = *new std::vector<Renderer*>;
    return renderers;
}
void Renderer::OnEnable() { Switched().push_back(this); }
void Renderer::OnDisable() { std::erase(Switched(), this); }
std::span<Renderer* const> Renderer::All() { return Switched(); }
