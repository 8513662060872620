#include "platform/render/Renderer.h"

template struct Registered<Renderer>;

std::vector<Ref<Material>> Renderer::Own() {
    for (Ref<Material>& material : materials)
        if (material && material->shared) material = material->Copy();
    return materials;
}
Ref<Mesh> Renderer::Bake() const {
    Ref<Mesh> baked = Mesh::Make();
    if (mesh) baked->CopyFrom(*mesh);
    return baked;
}

static std::vector<Renderer*>& Switched() {
    static auto& renderers = *new std::vector<Renderer*>;
    return renderers;
}
void Renderer::OnEnable() { Switched().push_back(this); }
void Renderer::OnDisable() { std::erase(Switched(), this); }
std::span<Renderer* const> Renderer::All() { return Switched(); }
