#pragma once
#include <span>

#include "platform/base/Math.h"
#include "platform/render/GlObject.h"

// A texture atlas for small images: characters, icons, buttons. Neighbours that share it are drawn in one step. In software
// rendering each step takes as long as a thousand pixels.
class GlAtlas {
public:
    struct Area {
        int x = 0, y = 0, width = 0, height = 0;
    };
    // Adds an image. `withEdge` has its pixels and an edge of one pixel around them, the bottom row first. Returns nullopt if
    // there is no room left.
    std::optional<Area> Add(int width, int height, std::span<const std::uint32_t> withEdge);
    GLuint Texture();
    int Size() const { return m_size; }
    Vec2 White();  // the texture coordinates of a white pixel, for plain colours
    void Clear();

private:
    struct Row {
        int y, height, filled;
    };
    Row* FindRow(int width, int height);

    GlTexture m_texture;
    int m_size = 0;
    std::vector<Row> m_rows;
};
