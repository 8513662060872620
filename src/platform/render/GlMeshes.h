#pragma once
#include "platform/render/GlName.h"
#include "platform/render/Silhouette.h"

// Draws meshes, and keeps them in the GPU's memory.
class GlMeshes {
public:
    void Draw(const Mesh& mesh, const Mesh::Part& part, bool roughly = false);  // roughly: simplified, in a fraction of the time
    void DrawSilhouette(const Mesh& mesh, const Mesh::Part& part, const Mat4& toScreen);
    void DropDead();

private:
    struct Known {
        GlArray array;
        GlBuffer points, corners, roughCorners, lines;
        std::map<std::size_t, Silhouette> silhouettes;  // of the mesh's parts, by Part::first
        int version = -1;
    };
    static void Upload(Known& to, const Mesh& mesh);
    std::unordered_map<Ref<const Mesh>, Known> m_known;
};
