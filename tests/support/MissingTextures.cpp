#include "support/MissingTextures.h"

#include "platform/render/DrawList.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"

std::vector<std::string> FindMissingTextures() {
    constexpr float kWhite = 0.95F;  // coloured images without a texture are plain areas, which is intended
    constexpr float kMinSize = 10;  // smaller boxes are hard to see
    std::vector<std::string> missing;
    for (const DrawItem& item : Frame::drawList) {
        if (item.kind != DrawItem::Image || !item.node || item.texture) continue;
        const Rect visible = item.rect.Intersect(item.clip);
        const bool isWhite = std::min({item.color.r, item.color.g, item.color.b, item.color.a}) > kWhite;
        if (isWhite && visible.width > kMinSize && visible.height > kMinSize)
            missing.push_back("image without a texture: " + item.node->name);
    }
    return missing;
}
