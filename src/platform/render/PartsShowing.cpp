#include "platform/render/PartsShowing.h"

namespace {
struct Range {
    Vec2 low, high;

    bool Meets(const PixelBox& box) const {
        return static_cast<float>(box.x) <= high.x && static_cast<float>(box.right) >= low.x &&
               static_cast<float>(box.y) <= high.y && static_cast<float>(box.top) >= low.y;
    }
};
}  // namespace

// Returns the texture's pixels that a triangle shows, with one more on each side, as textures are drawn with a linear filter.
static Range PixelsOf(const Mesh& mesh, std::size_t triangle, Vec2 size) {
    Range range{Vec2(1), Vec2(0)};
    for (std::size_t i = triangle; i < triangle + 3; ++i) {
        const auto corner = static_cast<std::size_t>(mesh.triangles[i]);
        const Vec2 uv = corner < mesh.uv.size() ? glm::clamp(mesh.uv[corner], 0.0F, 1.0F) : Vec2(0);
        range = {glm::min(range.low, uv), glm::max(range.high, uv)};
    }
    return {range.low * size - 1.0F, range.high * size + 1.0F};
}

std::vector<Mesh::Part> PartsShowing(const Mesh& mesh, const Mesh::Part& of, Vec2 size, const std::vector<PixelBox>& boxes) {
    std::vector<Mesh::Part> parts;
    for (std::size_t triangle = of.first; triangle + 3 <= of.first + of.count; triangle += 3) {
        const Range range = PixelsOf(mesh, triangle, size);
        if (std::none_of(boxes.begin(), boxes.end(), [&](const PixelBox& box) { return range.Meets(box); })) continue;
        if (parts.empty() || parts.back().first + parts.back().count != triangle) parts.push_back({triangle, 0, {}, of.closed});
        parts.back().count += 3;
    }
    return parts;
}
