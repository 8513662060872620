#include "platform/ui/Toggle.h"

#include "platform/scene/Node.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"

template struct Registered<Toggle>;

void Toggle::Awake() { Show(); }

void Toggle::Show() {
    if (graphic) graphic->SetEnabled(on);
}

// Returns the highest node below the nearest canvas: usually the root of a window.
static Node& WindowOf(Node& node) {
    Node* highest = &node;
    while (Node* parent = highest->Parent().get()) {
        if (parent->Get<Canvas>()) break;
        highest = parent;
    }
    return *highest;
}

std::vector<Ref<Toggle>> Toggle::Others() const {
    if (group.empty()) return {};
    Node& root = groupRoot ? *groupRoot : WindowOf(node());
    std::vector<Ref<Toggle>> all = root.Below<Toggle>(true);
    std::erase_if(all,
                  [this](const Ref<Toggle>& t) { return t.get() == this || t->group != group || t->groupRoot != groupRoot; });
    return all;
}

void Toggle::SetOn(bool isOn) {
    if (on == isOn) return;
    on = isOn;
    Show();
    Ref<Toggle> alive(this);
    if (on)
        for (const Ref<Toggle>& other : Others())
            if (other) other->SetOn(false);
    if (alive && on == isOn) onChange.Raise(on, *this);  // a handler of another toggle may have changed it back
}

void Toggle::Press() {
    if (!Usable()) return;
    if (on && !group.empty() && !canClear) return;
    SetOn(!on);
}

void Toggle::OnPointer(Pointer::Kind kind, PointerData&) {
    if (kind == Pointer::Click) Press();
}
