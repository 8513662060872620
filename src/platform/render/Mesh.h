#pragma once
#include "platform/assets/Asset.h"

struct Mesh : Asset {
    std::vector<Vec3> vertices;
    std::vector<Color> colors;
    std::vector<Vec2> uv;
    std::vector<int> triangles;  // three vertices each

    static Ref<Mesh> Make();
    void Destroy() { End(); }
    void Clear();
    std::pair<Vec3, Vec3> Bounds() const;  // the least and the greatest corner; both 0 without vertices
};
