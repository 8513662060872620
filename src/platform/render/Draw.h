#pragma once
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/render/RenderTexture.h"

// Draws meshes and copies textures without an object in the scene.
struct Draw {
    // Draws the mesh in this frame, in every camera that shows the layer.
    static void Mesh(Ref<::Mesh> mesh, Vec3 pos, Quat rot, Ref<Material> material, int layer = 0);
    // Copies a texture, through the material's shader if there is one. An empty target is the screen; pass -1 runs all passes.
    static void Copy(Ref<Texture> source, Ref<RenderTexture> target, Ref<Material> material = {}, int pass = -1);
    static inline bool invertCulling = false;  // has no effect: the painter recognises mirrored models itself

    struct MeshInstance {
        Ref<::Mesh> mesh;
        Mat4 toWorld;
        Ref<Material> material;
        int layer;
    };
    static std::vector<MeshInstance>& Meshes();  // drawn in this frame
};
