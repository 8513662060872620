#pragma once
#include "platform/render/GlName.h"
#include "platform/render/Mesh.h"

// The meshes that have been drawn, in the card's memory.
class GlMeshes {
public:
    void Draw(const Mesh& mesh, const Mesh::Part& part, bool roughly = false);  // roughly: in a fraction of the time
    void DropDead();

private:
    struct Known {
        GlArray array;
        GlBuffer points, corners, roughCorners;
        int version = -1;
    };
    static void Upload(Known& to, const Mesh& mesh);
    std::unordered_map<Ref<const Mesh>, Known> m_known;
};
