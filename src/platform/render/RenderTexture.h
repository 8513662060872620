#pragma once
#include "platform/assets/Asset.h"

// What cameras and image effects draw into. Only the painter knows its pixels.
struct RenderTexture : Texture {
    enum Filter { Point, Linear, Trilinear };
    int depth = 0, format = 0;
    Filter filter = Linear;
    static inline bool supported = true;

    static Ref<RenderTexture> Make(int width, int height, int depth = 0, int format = 0);
    void Destroy() { End(); }
    // From a pool: one that was released before and fits, or a new one.
    static Ref<RenderTexture> Temp(int width, int height, int depth = 0, int format = 0);
    static void Release(Ref<RenderTexture> texture);
};
