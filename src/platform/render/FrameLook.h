#pragma once
#include "platform/base/FunctionRef.h"
#include "platform/render/DrawList.h"
#include "platform/render/PixelBox.h"

// Knows what the last list looked like, to tell what has to be drawn again. Textures and meshes are known by their addresses:
// whoever asks holds on to those that it has drawn.
class FrameLook {
public:
    // The parts of the screen that have changed since the last call; none: perhaps all of it. What moves by itself always
    // changes.
    std::optional<std::vector<PixelBox>> Update(const DrawList& list, FunctionRef<bool(const DrawItem&)> moves);

private:
    struct Item {
        std::size_t sum;  // of all that drawing reads of it
        std::optional<PixelBox> box;  // none: others show it, too
        bool operator==(const Item& other) const { return sum == other.sum; }
    };
    std::vector<Item> m_items, m_before;
    bool m_known = false;
};
