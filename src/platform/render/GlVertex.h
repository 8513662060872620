#pragma once
#include "platform/base/Math.h"

// A vertex, in the format that the shaders expect.
struct GlVertex {
    Vec3 at;
    Vec2 uv;
    std::uint32_t color = 0xffffffff;  // RGBA
    std::uint32_t normal = 0;  // x, y and z, a signed byte each

    static std::uint32_t Pack(Color color);
    static std::uint32_t Pack(Vec3 normal);
    static void SetAttributes();  // sets the attributes of the bound vertex array, for the bound buffer
};
