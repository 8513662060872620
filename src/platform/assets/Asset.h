#pragma once
#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/base/Object.h"

// Base class of everything that is loaded from a bundle. When the bundle is unloaded with its assets, every Ref to them becomes
// empty at once.
struct Asset : Object {
    std::string name;
};

struct Texture : Asset {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;  // RGBA, top row first; empty for a texture that is only rendered to
};

struct Sprite : Asset {
    Ref<Texture> texture;
    Vec4 border{0};  // left, bottom, right, top, in pixels: not stretched by Image::Sliced
    Vec2 Size() const { return texture ? Vec2(texture->width, texture->height) : Vec2(0); }
};

struct TextAsset : Asset {
    std::string text;  // the file's bytes, which need not be text
};

struct AudioClip : Asset {
    float length = 0;  // in seconds
    std::string bytes;  // the sound file, not decoded
};

struct VideoClip : Asset {
    float length = 0;  // in seconds
    std::string bytes;  // the video file, not decoded
};
