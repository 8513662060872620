#pragma once
#include "platform/render/AssetMap.h"
#include "platform/render/GlObject.h"
#include "platform/render/Silhouette.h"

// Draws meshes, and keeps them in the GPU's memory.
class GlMeshes {
public:
    void Draw(const Mesh& mesh, const Mesh::Part& part, bool simplified = false);  // simplified: takes a fraction of the time
    void DrawSilhouette(const Mesh& mesh, const Mesh::Part& part, const Mat4& toScreen);
    void FreeDestroyed();

private:
    struct Buffers {
        GlVertexArray array;
        GlBuffer points, indices, simplifiedIndices, lines;
        std::map<std::size_t, Silhouette> silhouettes;  // of the mesh's parts, by Part::first
        int version = -1;
    };
    static void Upload(Buffers& to, const Mesh& mesh);
    AssetMap<Buffers> m_buffers;
};
