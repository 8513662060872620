#pragma once
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/scene/Component.h"

// Owns the mesh and the material that were created for its node, and destroys them together with it.
class Ribbon : public Component {
    FIELDS(Ribbon, Component)
public:
    Ref<Mesh> mesh = Mesh::Make();
    Ref<Material> material;

    void OnDestroy() override;
};
