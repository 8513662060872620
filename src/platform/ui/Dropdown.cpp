#include "platform/ui/Dropdown.h"

#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

template struct Registered<Dropdown>;

void Dropdown::SetValue(int to) {
    to = std::clamp(to, 0, std::max(0, static_cast<int>(options.size()) - 1));
    if (to == value) return;
    value = to;
    Show();
    onChange.Raise(value);
}
void Dropdown::Awake() { Show(); }
void Dropdown::Open() {}
void Dropdown::Close() {}
void Dropdown::Show() {}
void Dropdown::OnPointer(Pointer::Kind kind, PointerData&) {
    if (kind == Pointer::Click && Usable()) Open();
}
