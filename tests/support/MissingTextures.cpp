#include "support/MissingTextures.h"

#include "platform/render/DrawList.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Node.h"

std::vector<std::string> FindMissingTextures() {
    constexpr float kWhite = 0.95F, kMinSize = 10;
    std::vector<std::string> missing;
    for (const DrawItem& item : Frame::drawList) {
        const Rect shown = item.rect.Intersect(item.clip);
        const bool white = std::min({item.color.r, item.color.g, item.color.b, item.color.a}) > kWhite;
        if (item.kind == DrawItem::Image && item.node && !item.texture && white && shown.width > kMinSize &&
            shown.height > kMinSize)
            missing.push_back("image without a texture: " + item.node->name);
    }
    return missing;
}
