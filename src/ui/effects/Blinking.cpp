/*
 * Fades groups in and out frame by frame and turns a light. Both blinking classes pass their
 * target to Step by reference, and Step reverses it at the end of a fade, so the target also
 * stores the direction.
 */
#include "ui/effects/Blinking.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"

// Returns the next value on the way from `from` to `to`. When it is close to `to`, flips `to` between 0 and 1.
static float Step(float from, float& to, float speed) {
    // Covers a share of the remaining distance, so the fade slows down towards its end. At speed 5
    // and 0.02 seconds the share is 0.1: from 0 towards 1 the values are 0.1, then 0.19. The clamp
    // prevents overshooting after a long frame.
    float value = glm::mix(from, to, std::clamp(speed * Clock::delta, 0.0F, 1.0F));
    if (std::abs(to - value) <= 0.01F) to = 1 - to;
    return value;
}

void UI_BlinkingBlinking::SetStopBlinking(bool stop) {
    HOTFIX(SetStopBlinking, stop);
    m_bStopBlinking = stop;
    if (m_image) m_image->SetEnabled(!stop);
    // Update leaves the alpha alone while stopped; after a restart the group fades in first.
    UI_Alpha = stop ? 0 : 1;
}

void UI_BlinkingBlinking::Update() {
    HOTFIX(Update);
    if (alphaGroup && !m_bStopBlinking) alphaGroup->alpha = Step(alphaGroup->alpha, UI_Alpha, mAlphaSpeed);
}

void UI_MatBlinking::AddList(Ref<GroupAlpha> group) {
    HOTFIX(AddList, group);
    if (std::ranges::find(alphaGroup, group) == alphaGroup.end()) alphaGroup.push_back(group);
}

void UI_MatBlinking::PopList(Ref<GroupAlpha> group) {
    HOTFIX(PopList, group);
    group->alpha = 0;
    std::erase(alphaGroup, group);
}

void UI_MatBlinking::Update() {
    HOTFIX(Update);
    // Empty references must go before the loop below dereferences them.
    std::erase_if(alphaGroup, [](const Ref<GroupAlpha>& group) { return !group; });
    if (alphaGroup.empty()) return;
    mCurVal = Step(mCurVal, mInitVal, mAlphaSpeed);
    for (const Ref<GroupAlpha>& group : alphaGroup) group->alpha = mCurVal;
}

void UI_CallResLight::SetShow(bool show) {
    HOTFIX(SetShow, show);
    if (isImage) mLight->SetEnabled(show);
    else SetActive(show);
    mShow = show;
}

void UI_CallResLight::Update() {
    HOTFIX(Update);
    if (!mShow || !isImage) return;
    Node& light = mLight->node();
    light.SetRot(FromAngles({0, 0, ToAngles(light.Rot()).z + Clock::realDelta * _angleVal}));
}
