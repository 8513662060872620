#pragma once
#include "platform/base/FunctionRef.h"
#include "platform/render/DrawList.h"
#include "platform/render/PixelBox.h"

// Compares each frame's draw list with the previous one, to find out what has to be drawn again. Textures and meshes are compared
// by the address in their `self`, so the caller has to keep at least a weak pointer to each one that it has drawn: otherwise a
// new one may get the same address.
class FrameChanges {
public:
    // Returns the parts of the screen that have changed since the last call, or nullopt if all of it may have changed. Items for
    // which `isAnimated` returns true always count as changed.
    std::optional<std::vector<PixelBox>> Update(const DrawList& list, FunctionRef<bool(const DrawItem&)> isAnimated);

private:
    struct Item {
        std::size_t hash;  // of everything that decides how the item looks
        std::optional<PixelBox> box;  // its area on the screen; nullopt: not known, as it is a copy or drawn into a texture
        bool operator==(const Item& other) const { return hash == other.hash; }
    };
    std::vector<Item> m_items, m_previous;
    bool m_hasPrevious = false;
};
