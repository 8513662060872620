#pragma once
#include "platform/render/Mesh.h"

// Finds the outline of a closed mesh: the edges between triangles that face the viewer and triangles that do not.
class Silhouette {
public:
    Silhouette(const Mesh& mesh, const Mesh::Part& part);
    using Line = std::array<std::uint32_t, 2>;  // the indices of two vertices
    const std::vector<Line>& OutlineFor(const Mat4& toScreen);  // valid until the next call

private:
    struct Edge {
        std::array<std::size_t, 2> faces;  // the triangles on both sides
        std::array<Line, 2> lines;  // the edge as part of each triangle, as their vertices may differ in colour and normal
    };
    std::vector<Vec4> m_faces;  // the plane of each triangle
    std::vector<Edge> m_edges;
    std::vector<bool> m_seen;
    std::vector<Line> m_lines;
};
