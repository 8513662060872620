#include "platform/render/RenderTexture.h"

#include <algorithm>

#include "platform/assets/Memory.h"

static std::vector<Ref<RenderTexture>> g_idle;

Ref<RenderTexture> RenderTexture::Make(int width, int height, int depth, int format) {
    Ref<RenderTexture> texture = Memory::Make<RenderTexture>();
    texture->width = width, texture->height = height, texture->depth = depth, texture->format = format;
    return texture;
}
Ref<RenderTexture> RenderTexture::Temp(int width, int height, int depth, int format) {
    auto found = std::find_if(g_idle.begin(), g_idle.end(), [&](const Ref<RenderTexture>& t) {
        return t && t->width == width && t->height == height && t->depth == depth && t->format == format;
    });
    if (found == g_idle.end()) return Make(width, height, depth, format);
    Ref<RenderTexture> texture = *found;
    g_idle.erase(found);
    texture->filter = Linear;
    return texture;
}
void RenderTexture::Release(Ref<RenderTexture> texture) {
    constexpr std::size_t kKept = 16;
    if (!texture || std::find(g_idle.begin(), g_idle.end(), texture) != g_idle.end()) return;
    g_idle.push_back(texture);
    if (g_idle.size() <= kKept) return;
    if (g_idle.front()) g_idle.front()->Destroy();
    g_idle.erase(g_idle.begin());
}
