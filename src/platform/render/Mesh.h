#pragma once
#include "platform/assets/Asset.h"

struct Mesh : Asset {
    std::vector<Vec3> vertices;
    std::vector<Vec3> normals;  // none: it is drawn without lighting
    std::vector<Color> colors;
    std::vector<Vec2> uv;
    std::vector<int> triangles;  // three indices of vertices for each triangle
    struct Part {
        std::size_t first = 0, count = 0;  // a range of `triangles`
        Ref<Texture> texture;  // if its material has none
        bool closed = false;  // its inside is never visible and need not be drawn
    };
    std::vector<Part> parts;  // each has a material of its own; none: the whole mesh is one part
    // The number of calls of Clear. Call Clear before changing a mesh that has been drawn, or the old one stays visible.
    int version = 0;

    static Ref<Mesh> Make();
    void Destroy() { End(); }
    void Clear();
    void CopyFrom(const Mesh& other);  // everything but the name
    void Transform(const Mat4& by);
    std::pair<Vec3, Vec3> Bounds() const;  // the lowest and the highest coordinates; 0 without vertices
    // Placeholders of size 1 for models without a mesh.
    static const Mesh& Plane();
    static const Mesh& Cube();
};
