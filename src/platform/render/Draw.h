#pragma once
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/render/RenderTexture.h"

// What code has drawn without an object in the scene.
struct Draw {
    // In this frame, by every camera that sees the layer.
    static void Mesh(Ref<::Mesh> mesh, Vec3 pos, Quat rot, Ref<Material> material, int layer = 0);
    // An empty target is the screen; pass -1: all of the material's.
    static void Copy(Ref<Texture> source, Ref<RenderTexture> target, Ref<Material> material = {}, int pass = -1);
    static inline bool invertCulling = false;

    struct OneMesh {
        Ref<::Mesh> mesh;
        Mat4 place;
        Ref<Material> material;
        int layer;
    };
    static std::vector<OneMesh>& Meshes();  // of this frame
};
