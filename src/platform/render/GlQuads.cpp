/*
 * Collects quads as groups of four vertices in pixel units, uploads them together and draws ranges
 * of them as indexed triangles. SetClip has to come before Add, because Add scales by m_zoom and
 * compares with m_clip; Upload has to come after the last Add and before Draw. Axis-aligned quads
 * are rounded to pixels and cut at the clip rectangle on the CPU, while others keep their exact
 * corners.
 */
#include "platform/render/GlQuads.h"

#include "platform/render/PointBounds.h"

static bool IsNear(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) < 0.05F && std::abs(a.y - b.y) < 0.05F; }

// Expects the corners in the order bottom left, top left, top right, bottom right. A mirrored quad
// fails the last two tests and so takes the general path in Add.
bool GlQuads::IsAxisAligned(std::span<const Vertex, 4> quad) {
    const Vec2 low = quad[0].at, high = quad[2].at;
    return IsNear(quad[1].at, {low.x, high.y}) && IsNear(quad[3].at, {high.x, low.y}) && high.x >= low.x && high.y >= low.y;
}

// Rounds to whole pixels, so that neighbouring quads touch and characters stay sharp.
PixelBox GlQuads::PixelsOf(const Rect& rect) const {
    static constexpr float kFar = 1e5F;  // points that are much farther away would not fit into an int
    // A half goes up here but down in `row`: 2.5 gives column 3 and row 2.
    auto column = [this](float x) { return static_cast<int>(std::floor(std::clamp(x * m_zoom, -kFar, kFar) + 0.5F)); };
    auto row = [this](float y) { return static_cast<int>(std::ceil(std::clamp(y * m_zoom, -kFar, kFar) - 0.5F)); };
    return {column(rect.x), row(rect.y), column(rect.Right()), row(rect.Top())};
}

PixelBox GlQuads::SetClip(float zoom, const Rect& clip, const PixelBox& whole) {
    m_zoom = zoom;
    m_clip = Intersect(PixelsOf(clip), whole);
    return m_clip;
}

static Vec2 In(const GlTextures::Region& region, Vec2 share) { return region.low + share * region.size; }

bool GlQuads::Add(const GlTextures::Region& region, std::span<const Vertex, 4> quad) {
    if (IsAxisAligned(quad)) return AddAxisAligned(region, quad);
    PointBounds bounds;
    for (const Vertex& v : quad) {
        m_points.push_back({Vec3(v.at * m_zoom, v.depth), In(region, v.uv), GlVertex::Pack(v.color)});
        bounds.Add(v.at * m_zoom);
    }
    return bounds.low.x >= static_cast<float>(m_clip.x) && bounds.low.y >= static_cast<float>(m_clip.y) &&
           bounds.high.x <= static_cast<float>(m_clip.right) && bounds.high.y <= static_cast<float>(m_clip.top);
}

// Adds the visible part of the quad. Texture coordinates and colours at its corners are interpolated.
bool GlQuads::AddAxisAligned(const GlTextures::Region& region, std::span<const Vertex, 4> quad) {
    const Vertex &low = quad[0], &high = quad[2];
    const PixelBox whole = PixelsOf({low.at.x, low.at.y, high.at.x - low.at.x, high.at.y - low.at.y});
    const PixelBox seen = Intersect(whole, m_clip);
    // Nothing is added in this case, which GlSteps::AddQuad notices by the unchanged Count().
    if (seen.Empty()) return true;
    const Vec2 size(whole.right - whole.x, whole.top - whole.y);
    auto mix = [](auto from, auto to, float share) { return from + (to - from) * share; };  // exact if both are equal
    auto add = [&](int x, int y) {
        // If the quad spans columns 10 to 30 and the clip starts at 15, its left corners get 5 /
        // 20 = 0.25, so a texture coordinate that runs from 0 to 1 starts at 0.25.
        const Vec2 position = Vec2(x - whole.x, y - whole.y) / size;  // in the whole quad, from 0 to 1
        auto interpolate = [&](auto valueOf) {
            const auto below = mix(valueOf(quad[0]), valueOf(quad[3]), position.x);
            const auto above = mix(valueOf(quad[1]), valueOf(quad[2]), position.x);
            return mix(below, above, position.y);
        };
        const Vec2 uv = interpolate([](const Vertex& v) { return v.uv; });
        const Vec4 color = interpolate([](const Vertex& v) { return Vec4(v.color.r, v.color.g, v.color.b, v.color.a); });
        m_points.push_back({Vec3(x, y, low.depth), In(region, uv), GlVertex::Pack(Color{color.r, color.g, color.b, color.a})});
    };
    add(seen.x, seen.y);
    add(seen.x, seen.top);
    add(seen.right, seen.top);
    add(seen.right, seen.y);
    return true;
}

PixelBox GlQuads::BoundsOf(std::size_t first, std::size_t count) const {
    PointBounds bounds;
    for (const GlVertex& point : std::span(m_points).subspan(first * 4, count * 4)) bounds.Add(Vec2(point.at));
    return bounds.Pixels();
}

void GlQuads::Upload() {
    glBindVertexArray(m_array.Get());
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer.Get());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_points.size() * sizeof(GlVertex)), m_points.data(), GL_STREAM_DRAW);
    // The index pattern does not depend on the quads, so it is rebuilt only when they outgrow it:
    // 100 quads make indices for 200, which last until there are 201. The vertex array remembers
    // the attributes and the index buffer, so Draw binds nothing else.
    if (Count() <= m_indexedQuads) return;
    GlVertex::SetAttributes();
    m_indexedQuads = Count() * 2;
    std::vector<std::uint32_t> indices;
    for (std::uint32_t first = 0; first < m_indexedQuads * 4; first += 4)
        for (std::uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices.Get());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
}

void GlQuads::Draw(std::size_t first, std::size_t count) {
    glBindVertexArray(m_array.Get());
    // A quad has 6 indices of 4 bytes, so quad 3 starts at byte 72.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count * 6), GL_UNSIGNED_INT, reinterpret_cast<const void*>(first * 24));
}
