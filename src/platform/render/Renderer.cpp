#include "platform/render/Renderer.h"

#include "platform/scene/Node.h"

template struct Registered<Renderer>;

std::vector<Ref<Material>> Renderer::OwnMaterials() {
    for (Ref<Material>& material : materials)
        if (material && material->shared) material = material->Copy();
    return materials;
}

Ref<Mesh> Renderer::Bake() const {
    Ref<Mesh> baked = Mesh::Make();
    if (!mesh) return baked;
    baked->CopyFrom(*mesh);
    Mat4 toWorld = glm::mat4_cast(node().Rot());
    toWorld[3] = Vec4(node().Pos(), 1);
    baked->Transform(glm::inverse(toWorld) * node().Matrix());
    return baked;
}

static std::vector<Renderer*>& EnabledRenderers() {
    static auto& renderers = *new std::vector<Renderer*>;
    return renderers;
}

void Renderer::OnEnable() { EnabledRenderers().push_back(this); }
void Renderer::OnDisable() { std::erase(EnabledRenderers(), this); }
std::span<Renderer* const> Renderer::All() { return EnabledRenderers(); }
