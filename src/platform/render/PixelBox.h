#pragma once
#include <vector>

// A part of what is drawn into, in whole pixels from the lower left.
struct PixelBox {
    int x = 0, y = 0, right = 0, top = 0;
    bool operator==(const PixelBox&) const = default;
    bool Empty() const { return right <= x || top <= y; }
};
PixelBox Cut(const PixelBox& a, const PixelBox& b);  // what both cover
// Boxes that lie so close that one around both is hardly larger become one.
void AddBox(std::vector<PixelBox>& to, PixelBox box);
