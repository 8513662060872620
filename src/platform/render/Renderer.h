#pragma once
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/scene/Component.h"

struct Particles;

// Shows a mesh in space, one material for each part of it.
struct Renderer : Component {
    FIELDS(Renderer, Component)
    OPTIONAL_FIELDS(Renderer, mesh, skinned, materials, facing, stretched, lightmap, lightmapArea)
public:
    Ref<Mesh> mesh;
    bool skinned = false;  // its mesh follows an animated skeleton
    std::vector<Ref<Material>> materials;  // shared with others, until Own
    bool facing = false;  // a flat picture that turns to the viewer
    bool stretched = false;  // of particles: along their way
    int lightmap = -1;
    Vec4 lightmapArea{1, 1, 0, 0};
    Ref<Particles> particles;  // shown instead of a mesh; they tell so themselves

    // Puts copies in place of shared materials, and returns all, slot by slot; an empty slot stays one.
    std::vector<Ref<Material>> Own();
    static std::span<Renderer* const> All();  // those switched on
    std::int64_t shownOnCanvas = -1;  // the last frame in which it was drawn between the pictures of a canvas
    bool seen = false, visible = false;  // by any camera, in this frame; when it was last told so
    void OnEnable() override;
    void OnDisable() override;

    Ref<Mesh> Bake() const;  // a new mesh of the present pose, scaled and mirrored as it stands, to be destroyed by the caller
};
