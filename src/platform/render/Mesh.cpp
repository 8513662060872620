#include "platform/render/Mesh.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "platform/assets/Memory.h"

Ref<Mesh> Mesh::Make() { return Memory::Make<Mesh>(); }

void Mesh::Clear() {
    vertices.clear();
    normals.clear();
    colors.clear();
    uv.clear();
    triangles.clear();
    parts.clear();
    ++version;
}

void Mesh::CopyFrom(const Mesh& other) {
    Clear();
    vertices = other.vertices;
    normals = other.normals;
    colors = other.colors;
    uv = other.uv;
    triangles = other.triangles;
    parts = other.parts;
}

void Mesh::Transform(const Mat4& by) {
    const glm::mat3 turn = glm::inverseTranspose(glm::mat3(by));
    for (Vec3& vertex : vertices) vertex = Vec3(by * Vec4(vertex, 1));
    for (Vec3& normal : normals) normal = glm::normalize(turn * normal);
    if (glm::determinant(turn) > 0) return;
    for (std::size_t i = 0; i + 3 <= triangles.size(); i += 3)
        std::swap(triangles[i], triangles[i + 1]);  // otherwise a mirrored triangle shows its inside
}

std::pair<Vec3, Vec3> Mesh::Bounds() const {
    if (vertices.empty()) return {Vec3(0), Vec3(0)};
    std::pair<Vec3, Vec3> bounds{vertices[0], vertices[0]};
    for (Vec3 v : vertices) bounds = {glm::min(bounds.first, v), glm::max(bounds.second, v)};
    return bounds;
}

// ---- Placeholders
static void AddSquare(Mesh& mesh, Vec3 middle, Vec3 right, Vec3 up, Vec3 normal) {
    const auto first = static_cast<int>(mesh.vertices.size());
    for (Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
        mesh.vertices.push_back(middle + right * (corner.x - 0.5F) + up * (corner.y - 0.5F));
        mesh.uv.push_back(corner);
        mesh.normals.push_back(normal);
    }
    for (int corner : {0, 1, 2, 0, 2, 3}) mesh.triangles.push_back(first + corner);
}

const Mesh& Mesh::Plane() {
    static const Mesh& plane = *[] {
        auto* mesh = new Mesh;
        AddSquare(*mesh, {0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, 0, 0});
        mesh->normals.clear();
        return mesh;
    }();
    return plane;
}

const Mesh& Mesh::Cube() {
    static const Mesh& cube = *[] {
        auto* mesh = new Mesh;
        for (int axis = 0; axis < 3; ++axis)
            for (float side : {-1.0F, 1.0F}) {
                Vec3 out(0), right(0), up(0);
                out[axis] = side;
                right[(axis + 1) % 3] = 1;
                up[(axis + 2) % 3] = 1;
                AddSquare(*mesh, out / 2.0F, right, up, out);
            }
        return mesh;
    }();
    return cube;
}
