#pragma once
#include "ui/UIBaseElement.h"

// The base of all list items, cells and panels inside a window.
class UIBaseItem : public UIBaseElement {
    FIELDS(UIBaseItem, UIBaseElement)
public:
    void SetGroupIcon1(Ref<Image> image, int GroupType);  // the camp icon that hero portraits use
    void SetGroupBg(Ref<Image> image, int GroupType);
    void SetHeroBigHeadBgStarLvl(Ref<Image> image, int starlvl);
};
DESCRIBED_ELSEWHERE(UIBaseItem)
