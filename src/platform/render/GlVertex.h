#pragma once
#include "platform/base/Math.h"

// A point as the programs take it.
struct GlVertex {
    Vec3 at;
    Vec2 uv;
    std::uint32_t color = 0xffffffff;  // RGBA
    std::uint32_t normal = 0;  // x, y and z, a signed byte each

    static std::uint32_t Pack(Color color);
    static std::uint32_t Pack(Vec3 normal);
    static void Describe();  // to the present array of vertices, for the present buffer
};
