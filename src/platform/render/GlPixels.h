#pragma once
#include <epoxy/gl.h>

#include <cstdint>

// Returns the channel order of uploaded pixels. It is GL_BGRA, as on most screens, because software rendering copies such images
// several times as fast. Only phones need GL_RGBA.
GLenum ChannelOrder();
// Gives `texture` its size and pixels. It is scaled smoothly and not repeated. Without pixels it is a texture to draw into.
void MakeTexture(GLuint texture, int width, int height, const std::uint32_t* pixels = nullptr);
