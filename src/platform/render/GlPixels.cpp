#include "platform/render/GlPixels.h"

GLenum ChannelOrder() {
    static const GLenum order = epoxy_is_desktop_gl() ? GL_BGRA : GL_RGBA;
    return order;
}

void MakeTexture(GLuint texture, int width, int height, const std::uint32_t* pixels) {
    glBindTexture(GL_TEXTURE_2D, texture);
    // GL_RGBA, not GL_RGBA8: without a fixed size the driver stores the pixels in the given channel order.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, ChannelOrder(), GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}
