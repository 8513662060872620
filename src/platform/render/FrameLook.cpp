#include "platform/render/FrameLook.h"

namespace {
// What drawing reads of an item beside its text and points. It has no gaps, whose bytes could be anything.
struct ItemLook {
    std::uintptr_t target, texture, mesh, lightmap, shader, pixelCount;  // pixels may come later than their texture
    std::int64_t copied;  // in which frame: its source may have been drawn to since the last one
    std::uint64_t firstCorner, cornerCount;
    Mat4 toScreen, toWorld;
    Vec4 lightmapArea;
    Rect rect, clip;
    Color color;
    int kind, version;
};
static_assert(sizeof(ItemLook) == 9 * 8 + 2 * sizeof(Mat4) + sizeof(Vec4) + 2 * sizeof(Rect) + sizeof(Color) + 2 * 4);

class Sum {
public:
    template <class T>
    void Add(const T* data, std::size_t count) {
        std::string_view bytes(reinterpret_cast<const char*>(data), count * sizeof(T));
        sum = sum * 0x9E3779B97F4A7C15 + std::hash<std::string_view>()(bytes);
    }
    void operator()(const Ref<Texture>& texture) {
        const auto known = reinterpret_cast<std::uintptr_t>(texture.self.get());
        Add(&known, 1);
    }
    template <class T>
    void operator()(const T& value) {
        Add(&value, 1);
    }
    std::size_t sum = 0;
};
}  // namespace

static std::uintptr_t Known(const RefBase& ref) { return ref ? reinterpret_cast<std::uintptr_t>(ref.self.get()) : 0; }

// As the city is, in space beside the camera of the windows.
static bool IsOutOfView(const DrawItem& item) {
    const Rect seen = item.rect.Cut(item.clip);
    return item.kind == DrawItem::Model && (seen.width <= 0 || seen.height <= 0);
}

std::size_t LookOf(const DrawList& list) {
    Sum sum;
    for (const DrawItem& item : list) {
        if (IsOutOfView(item)) continue;
        const bool copied = item.kind == DrawItem::Copy || item.kind == DrawItem::Take;
        const ItemLook look{Known(item.target),
                            Known(item.texture),
                            Known(item.mesh),
                            Known(item.lightmap),
                            item.material ? Known(item.material->shader) : 0,
                            item.texture ? item.texture->pixels.size() : 0,
                            copied ? Clock::frame : 0,
                            item.part.first,
                            item.part.count,
                            item.toScreen,
                            item.toWorld,
                            item.lightmapArea,
                            item.rect,
                            item.clip,
                            item.color,
                            item.kind,
                            item.mesh ? item.mesh->version : 0};
        sum.Add(&look, 1);
        sum.Add(item.text.data(), item.text.size());
        sum.Add(list.Points(item).data(), item.pointCount);
        if (item.values)
            for (const auto& [name, value] : *item.values) std::visit(sum, value);
    }
    return sum.sum;
}
