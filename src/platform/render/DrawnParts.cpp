/*
 * Keeps a list of the rectangles drawn into each texture, from which Shows tells whether a face
 * can show anything. Items must go through Add in the order they are drawn, as a copy takes over
 * its source's list at that moment. No entry means that the texture may be full, an empty list
 * that it is blank.
 */
#include "platform/render/DrawnParts.h"

static Vec2 SizeOf(const Texture& texture) { return {texture.width, texture.height}; }
static Rect Between(Vec2 low, Vec2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }

void DrawnParts::Add(const DrawItem& item) {
    if (!item.target) return;
    if (item.kind == DrawItem::Copy) return Copy(item);
    const Vec2 size = SizeOf(*item.target), low(item.rect.x, item.rect.y), high(item.rect.Right(), item.rect.Top());
    // Only a fully transparent clear of the whole target starts a list; any other clear drops it.
    // In a target 256 pixels wide, a model from 64 to 128 is then noted as 0.25 to 0.5.
    if (item.kind == DrawItem::Clear && low == Vec2(0) && high == size && item.color.a == 0)
        m_parts[item.target].clear();
    else if (item.kind != DrawItem::Model)  // texts and pictures may stand out of their rectangle
        m_parts.erase(item.target);
    else if (auto known = m_parts.find(item.target); known != m_parts.end())
        known->second.push_back(Between(low / size, high / size));
}
void DrawnParts::Copy(const DrawItem& item) {
    const Parts* from = Of(item.texture);
    if (!from) {
        m_parts.erase(item.target);
        return;
    }
    const Vec2 before = SizeOf(*item.texture), after = SizeOf(*item.target);
    // From 1024 to 256 pixels, each part grows by 1/256 on every side.
    const Vec2 edge = before == after ? Vec2(0) : 1.0F / glm::min(before, after);  // blurred by a pixel
    Parts copied;
    for (const Rect& part : *from)
        copied.push_back(Between(Vec2(part.x, part.y) - edge, Vec2(part.Right(), part.Top()) + edge));
    m_parts[item.target] = std::move(copied);
}

const DrawnParts::Parts* DrawnParts::Of(const Ref<Texture>& texture) const {
    auto known = m_parts.find(texture);
    return known == m_parts.end() ? nullptr : &known->second;
}
// Bounds that merely touch count as overlapping: coordinates from 1.2 to 1.5 become 1, which still
// meets a part that reaches the edge.
bool DrawnParts::Shows(const Parts* parts, std::span<const Vertex, 4> face) {
    if (!parts) return true;
    auto inside = [](Vec2 uv) { return glm::clamp(uv, Vec2(0), Vec2(1)); };  // beyond it the edge goes on
    Vec2 low = inside(face[0].uv), high = low;
    for (const Vertex& corner : face) low = glm::min(low, inside(corner.uv)), high = glm::max(high, inside(corner.uv));
    return std::any_of(parts->begin(), parts->end(), [&](const Rect& part) {
        return part.x <= high.x && part.y <= high.y && part.Right() >= low.x && part.Top() >= low.y;
    });
}
