#pragma once
#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/base/Object.h"

// What a bundle hands out. Unloading the bundle with its assets empties every Ref to them at once.
struct Asset : Object {
    std::string name;
};
struct Texture : Asset {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;  // RGBA, the upper row first; none for a texture that is only drawn to
};
struct Sprite : Asset {
    Ref<Texture> pixels;
    Vec4 border{0};  // left, bottom, right, top: what a sliced picture does not stretch
    Vec2 Size() const { return pixels ? Vec2(pixels->width, pixels->height) : Vec2(0); }
};
struct TextAsset : Asset {
    std::string text;  // its bytes, whatever they are
};
struct AudioClip : Asset {
    float length = 0;
    std::string bytes;  // of the sound file
};
struct VideoClip : Asset {
    float length = 0;
    std::string bytes;  // of the film's file
};
