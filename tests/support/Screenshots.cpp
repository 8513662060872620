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

static bool IsOpaque(const DrawItem& item) {  // false for frames with an empty centre and for translucent images
    if (item.kind != DrawItem::Image || item.color.a < 0.9F) return false;
    if (!item.texture || item.texture->pixels.empty()) return true;
    const Texture& picture = *item.texture;
    const int centre = picture.width * (picture.height / 2) + picture.width / 2;
    const std::uint32_t alpha = picture.pixels[static_cast<std::size_t>(centre)] >> 24;
    return alpha > 200;
}

static constexpr float kTolerance = 1.5F;  // in pixels

static bool IsVisible(const Rect& area) { return area.width > kTolerance && area.height > kTolerance; }
static float AreaOf(const Rect& rect) { return rect.width * rect.height; }

static bool Leaves(const Rect& ink, const Rect& box) {
    return ink.x < box.x - kTolerance || ink.Right() > box.Right() + kTolerance || ink.y < box.y - kTolerance ||
           ink.Top() > box.Top() + kTolerance;
}

std::vector<std::string> FindTextFaults() {
    struct DrawnText {
        Rect ink;  // the visible part
        std::string text;
        Ref<Node> window;
    };

    std::vector<std::string> faults;
    std::vector<DrawnText> texts;  // all that were drawn before the current item
    for (const DrawItem& item : Frame::drawList) {
        const Ref<Node> window = WindowOf(item);
        if (IsOpaque(item))
            for (const DrawnText& other : texts) {
                const Rect hidden = item.rect.Intersect(item.clip).Intersect(other.ink);
                if (other.window == window && IsVisible(hidden) && AreaOf(hidden) > AreaOf(other.ink) / 3)
                    faults.push_back("hidden behind " + item.node->name + ": " + other.text);
            }
        if (item.kind != DrawItem::Text || !item.node || item.lines->runs.empty()) continue;
        const Rect ink = InkOf(item);
        if (Leaves(ink, item.rect)) faults.push_back("leaves its box: " + item.text);
        const Rect visibleInk = ink.Intersect(item.clip);
        for (const DrawnText& other : texts)
            if (other.window == window && IsVisible(visibleInk.Intersect(other.ink)))
                faults.push_back("on top of each other: " + other.text + " / " + item.text);
        texts.push_back({visibleInk, item.text, window});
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
    for (auto [width, height] : {std::pair(1280, 720), std::pair(2592, 1080), std::pair(1440, 1080), std::pair(1920, 1080)}) {
        t.Screen(width, height);
        t.Run(0.7);
        SaveScreenshot(name + "_" + std::to_string(width));
        for (const std::vector<std::string>& found : {FindTextFaults(), FindMissingTextures()})
            for (const std::string& fault : found) faults.push_back(std::to_string(width) + ": " + fault);
    }
    return faults;
}
