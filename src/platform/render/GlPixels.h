#pragma once
#include <epoxy/gl.h>

#include <cstdint>

// The colours of pixels on their way to the card. Screens have blue first, and without a card most pictures are copied several
// times as fast when they have it, too. Only phones want red first.
GLenum OrderOfColors();
// A texture of that size, stretched softly and not repeated. Without pixels it is there to be drawn into.
void MakeTexture(GLuint texture, int width, int height, const std::uint32_t* pixels = nullptr);
