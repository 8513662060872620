#pragma once
#include "platform/render/Mesh.h"

// Where a closed body ends for who looks at it: the edges between the triangles that face the viewer and the others.
class Silhouette {
public:
    Silhouette(const Mesh& mesh, const Mesh::Part& part);
    using Line = std::array<std::uint32_t, 2>;  // its ends are points of the mesh
    const std::vector<Line>& SeenThrough(const Mat4& toScreen);  // until it is asked again

private:
    struct Edge {
        std::array<std::size_t, 2> faces;  // on both sides of it
        std::array<Line, 2> lines;  // with the colour and light of each
    };
    std::vector<Vec4> m_faces;  // the plane of each triangle
    std::vector<Edge> m_edges;
    std::vector<bool> m_seen;
    std::vector<Line> m_lines;
};
