#include "platform/ui/Slider.h"

#include "platform/ui/Image.h"
#include "platform/ui/MakePart.h"
#include "platform/ui/Pointer.h"

template struct Registered<Slider>;
template struct Registered<Scrollbar>;

static Ref<Layout> MakeBar(Node& control) {
    Ref<Image> bar = MakePart<Image>(control, "Bar");
    bar->color = {0.95F, 0.75F, 0.3F, 1};
    bar->hits = false;
    return bar->layout();
}

void Slider::Awake() {
    if (!fill && !handle) {
        fill = MakeBar(node());
        fill->node().ToFirst();  // drawn behind the children from the template
    }
    Show();
}

void Slider::SetValue(float to) {
    to = to > min ? std::min(to, max) : min;  // NaN becomes `min`
    if (to == value) return;
    value = to;
    Show();
    onChange.Raise(value);
}

float Slider::NormalizedValue() const { return max > min ? std::clamp((value - min) / (max - min), 0.0F, 1.0F) : 0; }

static void Span(Layout& part, int axis, float from, float to) {
    part.anchorMin[axis] = from;
    part.anchorMax[axis] = to;
    part.at[axis] = 0;
}

void Slider::Show() {
    int axis = vertical ? 1 : 0;
    if (fill) {
        Ref<Image> picture = fill->node().Get<Image>();
        if (picture && picture->mode == Image::Filled) picture->SetFill(NormalizedValue());
        else Span(*fill, axis, 0, NormalizedValue());
    }
    if (handle) Span(*handle, axis, NormalizedValue(), NormalizedValue());
}

// A progress bar takes no events, so that a list can still be dragged by it.
bool Slider::Takes(Pointer::Kind kind) const {
    return interactable &&
           (kind == Pointer::Down || kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag);
}

void Slider::OnPointer(Pointer::Kind kind, PointerData& data) {
    if ((kind != Pointer::Down && kind != Pointer::Drag) || !Usable()) return;
    std::optional<Vec2> at = layout().ToLocal(data.at, data.camera);
    Rect area = layout().Area();
    if (!at || area.width <= 0 || area.height <= 0) return;
    float position = vertical ? (at->y - area.y) / area.height : (at->x - area.x) / area.width;
    SetFromPointer(std::clamp(position, 0.0F, 1.0F));
}

void Scrollbar::Awake() {
    if (!handle) handle = MakeBar(node());
    Show();
}

// Returns the length as a share of the bar. A very short handle would be hard to hit.
static float HandleLength(const Scrollbar& bar) { return std::clamp(bar.part, 0.05F, 1.0F); }

void Scrollbar::Show() {
    const float length = HandleLength(*this);
    const float from = NormalizedValue() * (1 - length);
    if (handle) Span(*handle, vertical ? 1 : 0, from, from + length);
}

void Scrollbar::SetFromPointer(float position) {  // moves the handle's centre to the finger
    const float length = HandleLength(*this);
    if (length >= 1) return;
    const float share = std::clamp((position - length / 2) / (1 - length), 0.0F, 1.0F);
    SetValue(min + share * (max - min));
}
