#pragma once
#include "platform/render/DrawList.h"

// Where something was drawn into a texture since it was emptied in this frame. What shows another part of it can be left out:
// shadows lie on a small part of their ground, and without a graphics card each of its pixels takes its time.
class DrawnParts {
public:
    using Parts = std::vector<Rect>;  // in shares of the texture

    void Clear() { m_parts.clear(); }
    void Add(const DrawItem& item);
    const Parts* Of(const Ref<Texture>& texture) const;  // none: it may be full
    static bool Shows(const Parts* parts, std::span<const Vertex, 4> face);

private:
    void Copy(const DrawItem& item);
    std::unordered_map<Ref<Texture>, Parts> m_parts;
};
