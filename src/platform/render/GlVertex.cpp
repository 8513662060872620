#include "platform/render/GlVertex.h"

#include <epoxy/gl.h>

#include <cstddef>

std::uint32_t GlVertex::Pack(Color color) {
    auto byte = [](float x) { return static_cast<std::uint32_t>(std::clamp(x, 0.0F, 1.0F) * 255 + 0.5F); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

std::uint32_t GlVertex::Pack(Vec3 normal) {
    auto byte = [](float x) { return static_cast<std::uint32_t>(std::lround(std::clamp(x, -1.0F, 1.0F) * 127)) & 0xff; };
    return byte(normal.x) | byte(normal.y) << 8 | byte(normal.z) << 16;
}

void GlVertex::SetAttributes() {
    auto part = [](GLuint location, GLint count, GLenum type, bool share, std::size_t offset) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, count, type, share, sizeof(GlVertex), reinterpret_cast<const void*>(offset));
    };
    part(0, 3, GL_FLOAT, false, offsetof(GlVertex, at));
    part(1, 2, GL_FLOAT, false, offsetof(GlVertex, uv));
    part(2, 4, GL_UNSIGNED_BYTE, true, offsetof(GlVertex, color));
    part(3, 3, GL_BYTE, true, offsetof(GlVertex, normal));
}
