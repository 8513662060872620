#pragma once
#include <vector>

// A rectangle of a render target, in whole pixels from the lower left corner.
struct PixelBox {
    int x = 0, y = 0, right = 0, top = 0;
    bool operator==(const PixelBox&) const = default;
    bool Empty() const { return right <= x || top <= y; }
};

PixelBox Intersect(const PixelBox& a, const PixelBox& b);
// Adds a box to a list. Boxes are merged if the box around both is hardly larger than the two.
void AddBox(std::vector<PixelBox>& to, PixelBox box);
