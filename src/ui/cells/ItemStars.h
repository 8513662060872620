#pragma once

struct Image;
struct ItemData;
class UIBaseElement;

// The stars of an item, the marker and camp of a hero's fragment: of these a cell shows what its item has. It reads the
// cell's own lists, so it must not outlive the cell.
struct ItemStars {
    struct Look {
        int stars = 0;
        bool chip = false, heroFragment = false;
        int camp = 0;  // of a hero's fragment; below 1: any
        static Look Of(const ItemData& item);
    };
    Ref<Node> itemRoot, heroRoot, chipMark;
    Ref<Image> camp;
    std::span<const Ref<Image>> itemStars, heroStars;

    void Show(UIBaseElement& owner, const Look& look) const;
    static void ShowFirst(std::span<const Ref<Image>> stars, int count);
};
