#include "support/Screenshots.h"

#include <filesystem>
#include <fstream>

#include "platform/device/Screen.h"
#include "platform/render/DrawList.h"
#include "platform/scene/Frame.h"
#include "platform/ui/TextLayout.h"
#include "support/MissingTextures.h"
#include "support/Paths.h"
#include "support/Test.h"

// Returns the bounding box of the text's glyphs, without the copies that make up shadows and outlines.
static Rect InkOf(const DrawItem& item) {
    std::span<const Vertex> points = Frame::drawList.Points(item);
    points = points.last(std::min(points.size(), item.lines->runs.size() * 4));
    Vec2 least(1e9F), greatest(-1e9F);
    for (const Vertex& vertex : points) {
        least = glm::min(least, vertex.at);
        greatest = glm::max(greatest, vertex.at);
    }
    return {least.x, least.y, greatest.x - least.x, greatest.y - least.y};
}

// Returns the window that contains the item. Only texts of the same window are compared, as a window may cover another one.
static Ref<Node> WindowOf(const DrawItem& item) {
    const ClassInfo* window = FindClass("UIBaseForm");
    Ref<Node> node = item.node;
    while (window && node && !node->Get(*window)) node = node->Parent();
    return node;
}

static bool Covers(const DrawItem& item) {  // false for frames with an empty centre and for translucent images
    if (item.kind != DrawItem::Image || item.color.a < 0.9F) return false;
    if (!item.texture || item.texture->pixels.empty()) return true;
    const Texture& picture = *item.texture;
    return picture.pixels[static_cast<std::size_t>(picture.width * (picture.height / 2) + picture.width / 2)] >> 24 > 200;
}

std::vector<std::string> FindTextFaults() {
    struct Seen {
        Rect ink;
        std::string text;
        Ref<Node> window;
    };

    std::vector<std::string> faults;
    std::vector<Seen> seen;
    for (const DrawItem& item : Frame::drawList) {
        Ref<Node> window = WindowOf(item);
        constexpr float kNear = 1.5F;
        auto overlaps = [](const Rect& both) { return both.width > kNear && both.height > kNear; };
        if (Covers(item))
            for (const Seen& other : seen) {
                Rect hidden = item.rect.Intersect(item.clip).Intersect(other.ink);
                if (other.window == window && overlaps(hidden) &&
                    hidden.width * hidden.height > other.ink.width * other.ink.height / 3)
                    faults.push_back("hidden behind " + item.node->name + ": " + other.text);
            }
        if (item.kind != DrawItem::Text || !item.node || item.lines->runs.empty()) continue;
        Rect ink = InkOf(item), box = item.rect;
        if (ink.x < box.x - kNear || ink.Right() > box.Right() + kNear || ink.y < box.y - kNear || ink.Top() > box.Top() + kNear)
            faults.push_back("leaves its box: " + item.text);
        Rect shown = ink.Intersect(item.clip);
        for (const Seen& other : seen)
            if (other.window == window && overlaps(shown.Intersect(other.ink)))
                faults.push_back("on top of each other: " + other.text + " / " + item.text);
        seen.push_back({shown, item.text, window});
    }
    return faults;
}

void SaveScreenshot(const std::string& name) {
    std::filesystem::path folder = std::filesystem::path(kBuildFolder) / "looks";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / (name + ".png"), std::ios::binary) << Screen::capturePng(1);
}

std::vector<std::string> CheckScreenSizes(Test& t, const std::string& name) {
    std::vector<std::string> faults;
    for (auto [width, height] : {std::pair(1280, 720), std::pair(2400, 1080), std::pair(1440, 1080), std::pair(1920, 1080)}) {
        t.Screen(width, height);
        t.Run(0.7);
        SaveScreenshot(name + "_" + std::to_string(width));
        for (const auto& found : {FindTextFaults(), FindMissingTextures()})
            for (const std::string& fault : found) faults.push_back(std::to_string(width) + ": " + fault);
    }
    return faults;
}
