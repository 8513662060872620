#pragma once
#include "platform/render/GlTextures.h"
#include "platform/render/GlVertex.h"
#include "platform/render/PixelBox.h"
#include "platform/ui/Graphic.h"

// The faces of a frame: gathered first, then drawn from one buffer.
class GlFaces {
public:
    void Clear() { m_points.clear(); }
    std::size_t Count() const { return m_points.size() / 4; }

    // From now on so many pixels are drawn for each unit, and only those within the clip, which comes back in pixels.
    PixelBox Begin(float zoom, const Rect& clip, const PixelBox& whole);
    // False when it still has to be clipped: upright faces are cut right here.
    bool Add(const GlTextures::Picture& picture, std::span<const Vertex, 4> face);
    static bool IsUpright(std::span<const Vertex, 4> face);
    PixelBox Around(std::size_t first, std::size_t count) const;

    void Upload();
    void Draw(std::size_t first, std::size_t count);

private:
    PixelBox PixelsOf(const Rect& rect) const;
    bool AddUpright(const GlTextures::Picture& picture, std::span<const Vertex, 4> face);

    std::vector<GlVertex> m_points;
    GlArray m_array;
    GlBuffer m_buffer, m_corners;
    std::size_t m_cornersFor = 0;  // so many faces
    float m_zoom = 1;
    PixelBox m_clip;
};
