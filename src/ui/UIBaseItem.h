#pragma once
#include "ui/UIBaseElement.h"

// The base of every list item, cell and panel inside a window.
class UIBaseItem : public UIBaseElement {
    FIELDS(UIBaseItem, UIBaseElement)
public:
    void SetGroupIcon1(Ref<Image> image, int GroupType);  // as hero heads show it
    void SetGroupBg(Ref<Image> image, int GroupType);
    void SetHeroBigHeadBgStarLvl(Ref<Image> image, int starlvl);
};
DESCRIBED_ELSEWHERE(UIBaseItem)
