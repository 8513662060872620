#include "platform/render/GlAtlas.h"

#include "platform/render/GlPixels.h"

GLuint GlAtlas::Texture() {
    if (m_texture) return m_texture.Get();
    constexpr GLint kMaxSize = 4096;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &m_size);
    m_size = std::min(m_size, kMaxSize);
    MakeTexture(m_texture.Get(), m_size, m_size);
    Clear();
    return m_texture.Get();
}

void GlAtlas::Clear() {
    m_rows.clear();
    const std::array<std::uint32_t, 9> white{~0U, ~0U, ~0U, ~0U, ~0U, ~0U, ~0U, ~0U, ~0U};
    Add(1, 1, white);  // always the first image, where White expects it
}

Vec2 GlAtlas::White() {
    Texture();
    return Vec2(1.5F) / static_cast<float>(m_size);
}

// Returns the row whose height fits best, or a new one if all are too low or much too high. Null if there is no room left.
GlAtlas::Row* GlAtlas::FindRow(int width, int height) {
    Row* best = nullptr;
    for (Row& row : m_rows)
        if (row.height >= height && row.height <= height + height / 4 + 2 && row.filled + width <= m_size)
            if (!best || row.height < best->height) best = &row;
    if (best) return best;
    const int y = m_rows.empty() ? 0 : m_rows.back().y + m_rows.back().height;
    if (y + height > m_size || width > m_size) return nullptr;
    return &m_rows.emplace_back(Row{y, height, 0});
}

std::optional<GlAtlas::Area> GlAtlas::Add(int width, int height, std::span<const std::uint32_t> withEdge) {
    Texture();
    Row* row = FindRow(width + 2, height + 2);
    if (!row) return {};
    glBindTexture(GL_TEXTURE_2D, m_texture.Get());
    glTexSubImage2D(GL_TEXTURE_2D, 0, row->filled, row->y, width + 2, height + 2, ChannelOrder(), GL_UNSIGNED_BYTE,
                    withEdge.data());
    const Area area{row->filled + 1, row->y + 1, width, height};
    row->filled += width + 2;
    return area;
}
