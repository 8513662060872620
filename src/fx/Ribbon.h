#pragma once
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/scene/Component.h"

// On a node that was made to be drawn: its own mesh and material go with it.
class Ribbon : public Component {
    FIELDS(Ribbon, Component)
public:
    Ref<Mesh> mesh = Mesh::Make();
    Ref<Material> material;

    void OnDestroy() override;
};
