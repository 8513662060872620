#include "platform/render/Silhouette.h"

Silhouette::Silhouette(const Mesh& mesh, const Mesh::Part& part) {
    // Vertices in the same place count as one: they only differ in colour and normal.
    std::map<std::array<float, 3>, std::uint32_t> firstVertices;
    auto firstVertexAt = [&](std::uint32_t point) {
        const Vec3& at = mesh.vertices[point];
        return firstVertices.try_emplace({at.x, at.y, at.z}, point).first->second;
    };

    struct Side {
        std::size_t face;
        Line line;
    };

    std::map<std::pair<std::uint32_t, std::uint32_t>, Side> open;  // edges of which only one triangle is known so far
    for (std::size_t first = part.first; first + 3 <= part.first + part.count; first += 3) {
        std::array<std::uint32_t, 3> points;
        std::copy_n(&mesh.triangles[first], 3, points.begin());
        const auto at = [&](std::size_t i) { return mesh.vertices[points[i % 3]]; };
        const Vec3 normal = glm::cross(at(2) - at(0), at(1) - at(0));
        for (std::size_t i = 0; i < 3; ++i) {
            const Side side{m_faces.size(), {points[i], points[(i + 1) % 3]}};
            const auto [other, isNew] =
                open.try_emplace(std::minmax(firstVertexAt(side.line[0]), firstVertexAt(side.line[1])), side);
            if (isNew) continue;
            const Side& before = other->second;
            const bool outwards = glm::dot(m_faces[before.face], Vec4(at(i + 2), 1)) < 0;  // concave edges are never an outline
            if (outwards) m_edges.push_back({{before.face, side.face}, {before.line, side.line}});
            open.erase(other);
        }
        m_faces.emplace_back(normal, -glm::dot(normal, at(0)));
    }
    m_seen.resize(m_faces.size());
}

const std::vector<Silhouette::Line>& Silhouette::OutlineFor(const Mat4& toScreen) {
    const Vec4 eye = glm::inverse(toScreen) * Vec4(0, 0, -1, 0);  // infinitely far away (w = 0) if there is no perspective
    for (std::size_t i = 0; i < m_faces.size(); ++i) m_seen[i] = glm::dot(m_faces[i], eye) > 0;
    m_lines.clear();
    for (const Edge& edge : m_edges)
        if (m_seen[edge.faces[0]] != m_seen[edge.faces[1]]) m_lines.push_back(edge.lines[m_seen[edge.faces[0]] ? 0 : 1]);
    return m_lines;
}
