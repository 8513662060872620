/*
 * Turns meshes into GPU buffers on first use and draws parts of them as triangles or as outlines.
 * Draw uploads a mesh again when its version changes, and that also discards what was derived from
 * the old data: the simplified indices and the silhouettes. DrawSilhouette uploads only line
 * indices, so Draw must have filled the vertex buffer of the same mesh before.
 */
#include "platform/render/GlMeshes.h"

#include "platform/render/GlVertex.h"

// The vertex list sets the length. Texture coordinates, colors and normals may be shorter or
// empty, and the remaining vertices then keep the values that GlVertex starts with.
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

static std::vector<std::uint32_t> IndicesOf(const Mesh& mesh) {
    std::vector<std::uint32_t> indices;
    for (int corner : mesh.triangles)  // meshes made by code may have indices out of range
        indices.push_back(static_cast<std::size_t>(corner) < mesh.vertices.size() ? static_cast<std::uint32_t>(corner) : 0);
    return indices;
}

// Simplifies a mesh: of vertices that lie close together only one is used. Triangles that shrink to a line draw nothing.
static std::vector<std::uint32_t> Simplify(const Mesh& mesh, std::vector<std::uint32_t> indices) {
    constexpr float kCells = 10;  // along the mesh's longest side
    const auto [low, high] = mesh.Bounds();
    const Vec3 size = high - low;
    // The lower bound avoids a division by zero if all vertices coincide. With a longest side of 2
    // a cell measures 0.2, and a vertex 0.5 from the low corner falls into cell 2.
    const float cell = std::max({size.x, size.y, size.z, 1e-6F}) / kCells;
    std::map<std::array<int, 3>, std::uint32_t> firsts;
    for (std::uint32_t& corner : indices) {
        const Vec3 at = (mesh.vertices[corner] - low) / cell;
        // The first vertex found in a cell stands for all later ones. The list keeps its length
        // and order, so the ranges of the mesh's parts fit it too.
        corner =
            firsts.try_emplace({static_cast<int>(at.x), static_cast<int>(at.y), static_cast<int>(at.z)}, corner).first->second;
    }
    return indices;
}

// Leaves the buffer bound. The bound vertex array records the binding of an index buffer, so the
// right array must be bound before.
static void Fill(GLenum kind, GlBuffer& buffer, const auto& list) {
    glBindBuffer(kind, buffer.Get());
    glBufferData(kind, static_cast<GLsizeiptr>(list.size() * sizeof list[0]), list.data(), GL_STATIC_DRAW);
}

void GlMeshes::Upload(Buffers& to, const Mesh& mesh) {
    Fill(GL_ARRAY_BUFFER, to.points, PointsOf(mesh));
    Fill(GL_ELEMENT_ARRAY_BUFFER, to.indices, IndicesOf(mesh));
    // Attributes refer to the buffer bound to GL_ARRAY_BUFFER, so the points must still be bound
    // here.
    GlVertex::SetAttributes();
    // The temporary takes over the old buffer and deletes it. The empty member makes the next
    // simplified drawing build new indices.
    to.simplifiedIndices = {};
    to.silhouettes.clear();
}

void GlMeshes::Draw(const Mesh& mesh, const Mesh::Part& part, bool simplified) {
    Buffers& buffers = m_buffers[mesh];
    glBindVertexArray(buffers.array.Get());
    if (std::exchange(buffers.version, mesh.version) != mesh.version) Upload(buffers, mesh);
    // The index buffer is bound for each drawing, because the vertex array may still hold the
    // other list or the lines of a silhouette.
    if (simplified && !buffers.simplifiedIndices)
        Fill(GL_ELEMENT_ARRAY_BUFFER, buffers.simplifiedIndices, Simplify(mesh, IndicesOf(mesh)));
    else glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, (simplified ? buffers.simplifiedIndices : buffers.indices).Get());
    // The offset is in bytes, with 4 per index: a part that starts at index 6 starts at byte 24.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(part.count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(part.first * 4));
}

void GlMeshes::DrawSilhouette(const Mesh& mesh, const Mesh::Part& part, const Mat4& toScreen) {
    Buffers& buffers = m_buffers[mesh];
    glBindVertexArray(buffers.array.Get());
    // The Silhouette of a part is built once and kept, but its outline depends on the view and is
    // uploaded each time.
    const auto& lines = buffers.silhouettes.try_emplace(part.first, mesh, part).first->second.OutlineFor(toScreen);
    Fill(GL_ELEMENT_ARRAY_BUFFER, buffers.lines, lines);
    glDrawElements(GL_LINES, static_cast<GLsizei>(lines.size() * 2), GL_UNSIGNED_INT, nullptr);
}

void GlMeshes::FreeDestroyed() { m_buffers.RemoveDestroyed(); }
