#pragma once
#include "platform/render/GlTextures.h"
#include "platform/render/GlVertex.h"
#include "platform/render/PixelBox.h"
#include "platform/ui/Graphic.h"

// The quads (faces) of a frame. They are collected first and then drawn from one vertex buffer.
class GlFaces {
public:
    void Clear() { m_points.clear(); }
    std::size_t Count() const { return m_points.size() / 4; }

    // Sets the pixels per unit and the clip rectangle for the quads added next. Returns the clip rectangle in pixels.
    PixelBox Begin(float zoom, const Rect& clip, const PixelBox& whole);
    // Adds a quad. Upright quads are clipped right here; returns false if another one still has to be clipped when it is drawn.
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
    std::size_t m_cornersFor = 0;  // the number of quads that m_corners has indices for
    float m_zoom = 1;
    PixelBox m_clip;
};
