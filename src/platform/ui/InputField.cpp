#include "platform/ui/InputField.h"

#include "platform/base/Utf8.h"
#include "platform/input/Input.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Parts.h"
#include "platform/ui/Text.h"

template struct Registered<InputField>;

void InputField::Awake() {
    auto make = [this](const char* name) {
        Ref<Text> made = MakePart<Text>(node(), name, 8);
        made->align = Align::Left;
        made->hits = false;
        return made;
    };
    if (!placeholder) {
        placeholder = make("Placeholder");
        placeholder->color.a = 0.5F;
    }
    if (!label) label = make("Label");
    label->rich = false;  // what is typed is seen as it is
    Show();
}

// ---- The text
std::string InputField::Allowed(const std::string& wanted) const {
    std::u32string characters = ToCharacters(wanted);
    if (kind == Number) std::erase_if(characters, [](char32_t c) { return (c < '0' || c > '9') && c != '-' && c != '.'; });
    if (limit > 0 && characters.size() > static_cast<std::size_t>(limit)) characters.resize(static_cast<std::size_t>(limit));
    return ToUtf8(characters);
}
void InputField::SetValue(std::string to) {
    to = Allowed(to);
    if (to == text) return;
    text = std::move(to);
    Show();
    onChange.Raise(text);
}
// Only when something has changed: others may write into the label meanwhile.
void InputField::LateUpdate() {
    if (kind != m_shownAs) Show();
}
void InputField::Show() {
    m_shownAs = kind;
    if (label) label->text = kind == Password ? std::string(ToCharacters(text).size(), '*') : text;
    if (placeholder) placeholder->SetEnabled(text.empty());
}

// ---- Typing
void InputField::Focus() {
    if (!Usable()) return;
    m_focused = true;
    EventSystem::Current()->selected = node();
}
void InputField::Finish() {
    if (std::exchange(m_focused, false)) onEnd.Raise(text);
}
void InputField::Type(const std::string& typed) {
    std::u32string next = ToCharacters(text);
    bool done = false;
    for (char32_t c : ToCharacters(typed)) {
        if (c == '\b' && !next.empty())
            next.pop_back();
        else if (c == '\n')
            done = true;
        else if (c >= ' ')
            next += c;
    }
    SetValue(ToUtf8(next));
    if (done) Finish();
}
bool InputField::Takes(Pointer::Kind event) const {
    return event == Pointer::Click || event == Pointer::Select || event == Pointer::Deselect || event == Pointer::UpdateSelect;
}
void InputField::OnPointer(Pointer::Kind event, PointerData&) {
    if (event == Pointer::Click || event == Pointer::Select)
        Focus();
    else if (event == Pointer::Deselect)
        Finish();
    else if (event == Pointer::UpdateSelect && m_focused && Usable() && !Input::typed.empty())
        Type(Input::typed);
}
