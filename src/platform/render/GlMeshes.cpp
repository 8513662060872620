#include "platform/render/GlMeshes.h"

#include "platform/render/GlVertex.h"

static std::vector<GlVertex> PointsOf(const Mesh& mesh) {
    std::vector<GlVertex> points(mesh.vertices.size());
    for (std::size_t i = 0; i < points.size(); ++i) {
        points[i].at = mesh.vertices[i];
        if (i < mesh.uv.size()) points[i].uv = mesh.uv[i];
        if (i < mesh.colors.size()) points[i].color = GlVertex::Pack(mesh.colors[i]);
        if (i < mesh.normals.size()) points[i].normal = GlVertex::Pack(mesh.normals[i]);
    }
    return points;
}
static std::vector<std::uint32_t> CornersOf(const Mesh& mesh) {
    std::vector<std::uint32_t> corners;
    for (int corner : mesh.triangles)  // code may name points that it has not made
        corners.push_back(static_cast<std::size_t>(corner) < mesh.vertices.size() ? static_cast<std::uint32_t>(corner) : 0);
    return corners;
}
void GlMeshes::Upload(Known& to, const Mesh& mesh) {
    const std::vector<GlVertex> points = PointsOf(mesh);
    const std::vector<std::uint32_t> corners = CornersOf(mesh);
    glBindBuffer(GL_ARRAY_BUFFER, to.points.Get());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(points.size() * sizeof(GlVertex)), points.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, to.corners.Get());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * 4), corners.data(), GL_STATIC_DRAW);
    GlVertex::Describe();
}
void GlMeshes::Draw(const Mesh& mesh, const Mesh::Part& part) {
    Known& known = m_known[mesh];
    glBindVertexArray(known.array.Get());
    if (std::exchange(known.version, mesh.version) != mesh.version) Upload(known, mesh);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(part.count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(part.first * 4));
}
void GlMeshes::DropDead() {
    std::erase_if(m_known, [](const auto& entry) { return !entry.first; });
}
