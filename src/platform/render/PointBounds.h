#pragma once
#include <limits>

#include "platform/base/Math.h"
#include "platform/render/PixelBox.h"

// The smallest upright rectangle around the points that have been added.
struct PointBounds {
    Vec2 low{std::numeric_limits<float>::max()}, high{std::numeric_limits<float>::lowest()};

    void Add(Vec2 point) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    Rect Area() const { return {low.x, low.y, high.x - low.x, high.y - low.y}; }
    PixelBox Pixels() const {  // all pixels that it touches
        return {static_cast<int>(std::floor(low.x)), static_cast<int>(std::floor(low.y)), static_cast<int>(std::ceil(high.x)),
                static_cast<int>(std::ceil(high.y))};
    }
};
