#pragma once

struct Image;
struct ItemData;
class UIBaseElement;

// Shows the stars of an item, or the marker, stars and camp of a hero's fragment. It refers to the arrays of a cell, so it must
// not outlive that cell.
struct ItemStars {
    struct StarInfo {
        int stars = 0;
        bool chip = false;  // the item is a fragment
        bool heroFragment = false;  // the item is a fragment of a hero
        int camp = 0;  // camp of a hero's fragment; below 1: any
        static StarInfo Of(const ItemData& item);
    };

    Ref<Node> itemRoot, heroRoot, chipMark;
    Ref<Image> camp;
    std::span<const Ref<Image>> itemStars, heroStars;

    void Show(UIBaseElement& owner, const StarInfo& info) const;
    static void ShowFirst(std::span<const Ref<Image>> stars, int count);
};
