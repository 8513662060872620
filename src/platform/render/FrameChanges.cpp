/*
 * Reduces each item of a draw list to a hash and, where it is known, a box on the screen, then
 * compares these with the ones kept from the call before. Update trims what is equal at both ends
 * of the two lists and collects the boxes of the rest, old and new. It must see every frame's list
 * in turn, as it compares only with the last one it was given.
 */
#include "platform/render/FrameChanges.h"

#include "platform/render/PointBounds.h"

namespace {
// Everything but text and vertices that decides how an item looks. Its bytes are hashed, so it must not have any padding.
struct ItemState {
    std::uintptr_t target, texture, mesh, lightmap, shader, pixelCount;  // a texture may get its pixels later
    std::int64_t animatedIn;  // the current frame, for items that always count as changed
    std::uint64_t firstCorner, cornerCount;
    Mat4 toScreen, toWorld;
    Vec4 lightmapArea;
    Rect rect, clip;
    Color color;
    int kind, version;
};

// Padding bytes have no defined value, so equal items could get different hashes. A new field has
// to be added to this sum, too; the 9 stands for the fields of 8 bytes.
static_assert(sizeof(ItemState) == 9 * 8 + 2 * sizeof(Mat4) + sizeof(Vec4) + 2 * sizeof(Rect) + sizeof(Color) + 2 * 4);

class Hasher {
public:
    template <class T>
    void Add(const T* data, std::size_t count) {
        std::string_view bytes(reinterpret_cast<const char*>(data), count * sizeof(T));
        // Multiplying before adding makes the order count: the same parts in another order give
        // another hash.
        hash = hash * 0x9E3779B97F4A7C15 + std::hash<std::string_view>()(bytes);
    }

    // Chosen over the template for textures, so that the address is hashed and not the bytes of
    // the reference itself.
    void operator()(const Ref<Texture>& texture) {
        const auto address = reinterpret_cast<std::uintptr_t>(texture.self.get());
        Add(&address, 1);
    }

    template <class T>
    void operator()(const T& value) {
        Add(&value, 1);
    }

    std::size_t hash = 0;
};
}  // namespace

static std::uintptr_t AddressOf(const RefBase& ref) { return ref ? reinterpret_cast<std::uintptr_t>(ref.self.get()) : 0; }

static std::size_t HashOf(const DrawList& list, const DrawItem& item, bool isAnimated) {
    const ItemState state{.target = AddressOf(item.target),
                          .texture = AddressOf(item.texture),
                          .mesh = AddressOf(item.mesh),
                          .lightmap = AddressOf(item.lightmap),
                          .shader = item.material ? AddressOf(item.material->shader) : 0,
                          .pixelCount = item.texture ? item.texture->pixels.size() : 0,
                          .animatedIn = isAnimated ? Clock::frame : 0,
                          .firstCorner = item.part.first,
                          .cornerCount = item.part.count,
                          .toScreen = item.toScreen,
                          .toWorld = item.toWorld,
                          .lightmapArea = item.lightmapArea,
                          .rect = item.rect,
                          .clip = item.clip,
                          .color = item.color,
                          .kind = item.kind,
                          .version = item.mesh ? item.mesh->version : 0};
    Hasher hasher;
    hasher.Add(&state, 1);
    hasher.Add(item.text.data(), item.text.size());
    // The points are hashed by content. Their place in the shared array is left out, since it
    // shifts when earlier items gain or lose points.
    hasher.Add(list.Points(item).data(), item.pointCount);
    if (item.values)
        for (const auto& [name, value] : *item.values) std::visit(hasher, value);
    return hasher.hash;
}

// The margin is added before clipping, so it cannot reach beyond the clip area. A text 40 pixels
// high gets 2 + 10 = 12 pixels on each side.
static PixelBox BoxOf(const DrawList& list, const DrawItem& item) {
    PointBounds bounds{{item.rect.x, item.rect.y}, {item.rect.Right(), item.rect.Top()}};
    for (const Vertex& point : list.Points(item)) bounds.Add(point.at);
    // Characters may extend beyond their line.
    const float edge = item.kind == DrawItem::Text ? 2 + (bounds.high.y - bounds.low.y) / 4 : 2;
    bounds.low = glm::max(bounds.low - edge, Vec2(item.clip.x, item.clip.y));
    bounds.high = glm::min(bounds.high + edge, Vec2(item.clip.Right(), item.clip.Top()));
    return bounds.Pixels();
}

std::optional<std::vector<PixelBox>> FrameChanges::Update(const DrawList& list, FunctionRef<bool(const DrawItem&)> isAnimated) {
    std::swap(m_items, m_previous);
    m_items.clear();
    for (const DrawItem& item : list) {
        const bool copied = item.kind == DrawItem::Copy || item.kind == DrawItem::CaptureScreen;  // their source may have changed
        Item& added = m_items.emplace_back(Item{HashOf(list, item, copied || isAnimated(item)), {}});
        if (!copied && !item.target) added.box = BoxOf(list, item);
    }
    // The first call has nothing to compare with, but its items are already stored for the second.
    if (!std::exchange(m_hasPrevious, true)) return {};
    // Skips the items at the beginning and the end of the list that are the same as before. If the number of items between them
    // has changed, all of those count as changed.
    auto [old, now] = std::mismatch(m_previous.begin(), m_previous.end(), m_items.begin(), m_items.end());
    auto oldEnd = m_previous.end(), nowEnd = m_items.end();
    // From A B C to A B X C only X is left. Stopping at `old` and `now` keeps an item from being
    // matched from both ends, as when A A becomes A.
    while (oldEnd != old && nowEnd != now && oldEnd[-1] == nowEnd[-1]) {
        --oldEnd;
        --nowEnd;
    }
    const bool sameCount = oldEnd - old == nowEnd - now;
    std::vector<PixelBox> changed;
    // Both lists are needed: an item that moves leaves a place that must be drawn again, besides
    // its new one.
    for (auto [from, end, other] : {std::tuple(old, oldEnd, now), std::tuple(now, nowEnd, old)})
        for (; from != end; ++from) {
            // `other` advances only if the counts are equal, so it cannot run past the end of a
            // shorter list.
            if (sameCount && *from == *other++) continue;
            // A changed item without a box may show anywhere. Copies carry the frame number in
            // their hash, so they lead here whenever it has advanced.
            if (!from->box) return {};
            AddBox(changed, *from->box);
        }
    // Empty if nothing has changed, unlike nullopt, which asks for the whole screen.
    return changed;
}
