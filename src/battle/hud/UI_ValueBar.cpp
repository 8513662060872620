/*
 * Draws a bar by sizing a mask over it, and lets the shown value catch up with the wanted one
 * frame by frame. UpdateHud stores the new value in Value. The next Update then moves _value
 * towards it through ResetSize and NextValue, or takes it over at once when the size has changed.
 */
#include "battle/hud/UI_ValueBar.h"

#include "hotpatch/Hotfix.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

static constexpr float kTolerance = 0.00001F;
static constexpr float kBorders = 2;  // both borders of the background together

static bool Differ(float a, float b) { return std::abs(a - b) > kTolerance; }

void UI_ValueBar::Start() {
    HOTFIX(Start);
    ResetSize(true);
}

void UI_ValueBar::OnEnable() {
    HOTFIX(OnEnable);
    ResetSize(false);
}

void UI_ValueBar::Update() {
    HOTFIX(Update);
    ResetSize(false);
}

void UI_ValueBar::UpdateHud(std::int64_t value, std::int64_t maxValue, float percentage) {
    HOTFIX(UpdateHud, value, maxValue, percentage);
    Value = percentage;
    ShowValue();
}

bool UI_ValueBar::IsFull() const {
    HOTFIX(IsFull);
    // Gradual steps shrink near the target, so a shown value of 0.95 already counts as full.
    return Value >= 1 && _value >= 0.95F;
}

void UI_ValueBar::ResetSize(bool force) {
    HOTFIX(ResetSize, force);
    Value = std::clamp(Value, 0.0F, 1.0F);
    if (force) _value = Value;
    if (Differ(Width, _width) || Differ(Height, _height)) Resize();
    else _value = NextValue();
    ShowValue();
}

void UI_ValueBar::Resize() {
    HOTFIX(Resize);
    _width = Width;
    _height = Height;
    _value = Value;
    BackGournd->layout().size = {_width, _height};
    Bar->layout().size = {_width - kBorders, _height - kBorders};
    Mask->layout().at.x = (_width - kBorders) * -0.5F;
}

float UI_ValueBar::NextValue() const {
    HOTFIX(NextValue);
    bool isGradual = Value > _value ? addFade : cutFade;
    if (!isGradual || !Differ(Value, _value)) return Value;
    // Covers a share of the remaining distance: at Speed 5 and a frame of 0.02 seconds that is
    // 0.1, so 0.5 moves to 0.55 on the way to 1. The cap keeps a long frame from overshooting.
    return glm::mix(_value, Value, std::min(Speed * Clock::delta, 1.0F));
}

void UI_ValueBar::ShowValue() {
    HOTFIX(ShowValue);
    Mask->layout().size = {(_width - kBorders) * _value, _height};
}
