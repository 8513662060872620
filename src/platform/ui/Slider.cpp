#include "platform/ui/Slider.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Slider>;
template struct Registered<Scrollbar>;

void Slider::SetValue(float to) {
    to = to > min ? std::min(to, max) : min;  // what is no number is `min`
    if (to == value) return;
    value = to;
    Show();
    onChange.Raise(value);
}
float Slider::Share() const { return max > min ? std::clamp((value - min) / (max - min), 0.0F, 1.0F) : 0; }
void Slider::Awake() { Show(); }
void Slider::Show() {}
bool Slider::Takes(Pointer::Kind) const { return false; }
void Slider::OnPointer(Pointer::Kind, PointerData&) {}
void Scrollbar::Show() {}
