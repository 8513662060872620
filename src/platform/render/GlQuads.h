#pragma once
#include "platform/render/GlTextures.h"
#include "platform/render/GlVertex.h"
#include "platform/render/PixelBox.h"
#include "platform/ui/Graphic.h"

// The quads of a frame. They are collected first and then drawn from one vertex buffer.
class GlQuads {
public:
    void Clear() { m_points.clear(); }
    std::size_t Count() const { return m_points.size() / 4; }

    // Sets the pixels per unit and the clip rectangle for the quads added next. Returns the clip rectangle in pixels.
    PixelBox SetClip(float zoom, const Rect& clip, const PixelBox& whole);
    // Adds a quad. Axis-aligned quads are clipped right here; returns false if another one still has to be clipped when it is
    // drawn.
    bool Add(const GlTextures::Region& region, std::span<const Vertex, 4> quad);
    static bool IsAxisAligned(std::span<const Vertex, 4> quad);
    PixelBox BoundsOf(std::size_t first, std::size_t count) const;

    void Upload();
    void Draw(std::size_t first, std::size_t count);

private:
    PixelBox PixelsOf(const Rect& rect) const;
    bool AddAxisAligned(const GlTextures::Region& region, std::span<const Vertex, 4> quad);

    std::vector<GlVertex> m_points;
    GlVertexArray m_array;
    GlBuffer m_buffer, m_indices;
    std::size_t m_indexedQuads = 0;  // the number of quads that m_indices has room for
    float m_zoom = 1;
    PixelBox m_clip;
};
