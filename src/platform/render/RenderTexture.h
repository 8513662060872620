#pragma once
#include "platform/assets/Asset.h"

// A texture that cameras and image effects draw into. Only the painter has its pixels.
struct RenderTexture : Texture {
    enum Filter { Point, Linear, Trilinear };
    int depth = 0, format = 0;
    Filter filter = Linear;
    static inline bool supported = true;

    static Ref<RenderTexture> Make(int width, int height, int depth = 0, int format = 0);
    void Destroy() { End(); }
    // Takes a released texture of the same size and format from a pool, or makes one.
    static Ref<RenderTexture> Temp(int width, int height, int depth = 0, int format = 0);
    static void Release(Ref<RenderTexture> texture);
};
