#include "platform/ui/InputField.h"

#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

template struct Registered<InputField>;

static Ref<InputField> g_focused;

Ref<InputField> InputField::Focused() { return g_focused; }
void InputField::SetValue(std::string to) {
    if (to == text) return;
    text = std::move(to);
    Show();
    onChange.Raise(text);
}
void InputField::Focus() { g_focused = *this; }
void InputField::Type(const std::string& typed) { SetValue(text + typed); }
void InputField::Erase() {}
void InputField::Finish() {
    if (g_focused.get() != this) return;
    g_focused = {};
    onEnd.Raise(text);
}
void InputField::Awake() { Show(); }
void InputField::OnDisable() { Finish(); }
void InputField::Show() {}
bool InputField::Takes(Pointer::Kind kind) const { return kind == Pointer::Click || kind == Pointer::Deselect; }
void InputField::OnPointer(Pointer::Kind kind, PointerData&) {
    if (kind == Pointer::Click && Usable()) Focus();
    if (kind == Pointer::Deselect) Finish();
}
