#include "platform/render/PixelBox.h"

#include <algorithm>
#include <cstdint>

PixelBox Intersect(const PixelBox& a, const PixelBox& b) {
    return {std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.right, b.right), std::min(a.top, b.top)};
}

static PixelBox Union(const PixelBox& a, const PixelBox& b) {
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.right, b.right), std::max(a.top, b.top)};
}

static std::int64_t AreaOf(const PixelBox& box) { return std::int64_t{box.right - box.x} * (box.top - box.y); }

void AddBox(std::vector<PixelBox>& to, PixelBox box) {
    if (box.Empty()) return;
    for (auto other = to.begin(); other != to.end();)
        if (const PixelBox merged = Union(*other, box); AreaOf(merged) <= (AreaOf(*other) + AreaOf(box)) * 5 / 4) {
            box = merged;
            to.erase(other);
            other = to.begin();
        } else ++other;
    to.push_back(box);
}
