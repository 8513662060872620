/*
 * Switches a tab's highlight and, on selection, slides two ornaments towards each other.
 */
#include "ui/effects/HelpTagAni.h"

#include "hotpatch/Hotfix.h"
#include "platform/ui/Image.h"

static void Slide(const Ref<Node>& ornament, Vec3 from, float toX) {
    if (!ornament) return;
    // Returns to the start first, so that selecting the tab again repeats the whole slide.
    ornament->SetLocalPos(from);
    Tween::LocalX(ornament, toX, 0.4F);
}

void HelpTagAni::SetBtnState(bool isShow) {
    HOTFIX(SetBtnState, isShow);
    if (mSelectedIcon) mSelectedIcon->SetActive(isShow);
    if (!isShow) return;
    Slide(moveIcon1, {90, 49, 0}, 41);
    Slide(moveIcon2, {-82, -31.5F, 0}, -35);
}
