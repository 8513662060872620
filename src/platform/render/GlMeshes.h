#pragma once
#include "platform/render/GlName.h"
#include "platform/render/Silhouette.h"

// The meshes that have been drawn, in the card's memory.
class GlMeshes {
public:
    void Draw(const Mesh& mesh, const Mesh::Part& part, bool roughly = false);  // roughly: in a fraction of the time
    void DrawSilhouette(const Mesh& mesh, const Mesh::Part& part, const Mat4& toScreen);
    void DropDead();

private:
    struct Known {
        GlArray array;
        GlBuffer points, corners, roughCorners, lines;
        std::map<std::size_t, Silhouette> silhouettes;  // of its parts, by their first corner
        int version = -1;
    };
    static void Upload(Known& to, const Mesh& mesh);
    std::unordered_map<Ref<const Mesh>, Known> m_known;
};
