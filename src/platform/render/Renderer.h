#pragma once
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/scene/Component.h"

struct Particles;

// Draws a mesh in 3D space, with a material for each of its parts.
struct Renderer : Component {
    FIELDS(Renderer, Component)
    OPTIONAL_FIELDS(Renderer, mesh, skinned, materials, facing, stretched, lightmap, lightmapArea)
public:
    Ref<Mesh> mesh;
    bool skinned = false;  // marks the body of a figure, for effects; has no effect on how it is drawn
    std::vector<Ref<Material>> materials;  // may be shared with other renderers, see OwnMaterials
    bool facing = false;  // a flat picture that always faces the viewer
    bool stretched = false;  // particles are stretched in the direction of their flight
    int lightmap = -1;
    Vec4 lightmapArea{1, 1, 0, 0};
    Ref<Particles> particles;  // drawn instead of a mesh; set by the Particles themselves

    // Replaces shared materials by copies, which can be changed safely. Returns all materials, with empty slots as they were.
    std::vector<Ref<Material>> OwnMaterials();
    static std::span<Renderer* const> All();  // all enabled renderers
    Ref<Mesh> Bake() const;  // a copy of the mesh with the node's scale applied; the caller has to destroy it

    void OnEnable() override;
    void OnDisable() override;

    // Kept up to date by the cameras and canvases that draw it.
    std::int64_t lastCanvasFrame = -1;  // in which it was drawn as part of a canvas
    bool seen = false;  // by any camera in this frame, or as part of a canvas
    bool visible = false;  // as its node was last notified
};
