#pragma once
#include "platform/assets/Asset.h"

struct Mesh : Asset {
    std::vector<Vec3> vertices;
    std::vector<Vec3> normals;  // none: it is flat and as bright as its colours
    std::vector<Color> colors;
    std::vector<Vec2> uv;
    std::vector<int> triangles;  // three vertices each
    struct Part {
        std::size_t first = 0, count = 0;  // of `triangles`
        Ref<Texture> texture;  // where its material has none
        bool closed = false;  // nobody sees its inside
    };
    std::vector<Part> parts;  // each has a material of its own; none: all is one
    int version = 0;  // counts Clear: who changes a mesh that was drawn clears it first

    static Ref<Mesh> Make();
    void Destroy() { End(); }
    void Clear();
    void CopyFrom(const Mesh& other);  // everything but the name
    void Transform(const Mat4& by);
    std::pair<Vec3, Vec3> Bounds() const;  // the least and the greatest corner; both 0 without vertices
    // What stands for a model that has none: a picture, or a box. Both have a size of 1.
    static const Mesh& Plane();
    static const Mesh& Cube();
};
