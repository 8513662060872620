#include "platform/render/RenderTexture.h"

#include <algorithm>

#include "platform/assets/Memory.h"
#include "platform/base/Clock.h"

namespace {
struct Idle {
    Ref<RenderTexture> texture;
    std::int64_t since;  // the frame in which it was released
};
}  // namespace

static std::vector<Idle> g_idle;

Ref<RenderTexture> RenderTexture::Make(int width, int height, int depth, int format) {
    Ref<RenderTexture> texture = Memory::Make<RenderTexture>();
    texture->width = width;
    texture->height = height;
    texture->depth = depth;
    texture->format = format;
    return texture;
}

Ref<RenderTexture> RenderTexture::Temp(int width, int height, int depth, int format) {
    auto found = std::find_if(g_idle.begin(), g_idle.end(), [&](const Idle& idle) {
        const Ref<RenderTexture>& t = idle.texture;
        return t && t->width == width && t->height == height && t->depth == depth && t->format == format;
    });
    if (found == g_idle.end()) return Make(width, height, depth, format);
    Ref<RenderTexture> texture = found->texture;
    g_idle.erase(found);
    texture->filter = Linear;
    return texture;
}

static bool DestroyIfExpired(const Idle& idle) {
    constexpr std::int64_t kMaxIdleFrames = 60;
    if (Clock::frame - idle.since <= kMaxIdleFrames) return false;
    if (idle.texture) idle.texture->Destroy();
    return true;
}

void RenderTexture::Release(Ref<RenderTexture> texture) {
    std::erase_if(g_idle, DestroyIfExpired);
    auto isIt = [&](const Idle& idle) { return idle.texture == texture; };
    if (texture && std::none_of(g_idle.begin(), g_idle.end(), isIt)) g_idle.push_back({texture, Clock::frame});
}
