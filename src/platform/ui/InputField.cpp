#include "platform/ui/InputField.h"

#include "platform/base/Utf8.h"
#include "platform/input/Input.h"
#include "platform/render/Fonts.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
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
    Ref<Image> caret = MakePart<Image>(label->node(), "Caret");
    caret->hits = false;
    caret->color = label->color;
    m_caret = caret->node();
    Show();
    PlaceCaret();
}

// ---- The text
std::string InputField::Allowed(const std::string& wanted) const {
    std::u32string characters = ToCharacters(wanted);
    if (kind == Number) std::erase_if(characters, [](char32_t c) { return (c < '0' || c > '9') && c != '-' && c != '.'; });
    if (limit > 0 && characters.size() > static_cast<std::size_t>(limit)) characters.resize(static_cast<std::size_t>(limit));
    return ToUtf8(characters);
}
void InputField::SetValue(std::string to) { Change(std::move(to), m_focused && kind == Number); }
void InputField::Change(std::string to, bool marked) {
    to = Allowed(to);
    if (to == text) return;
    text = std::move(to);
    m_marked = marked;
    Show();
    onChange.Raise(text);
}
// Only when something has changed: others may write into the label meanwhile.
void InputField::LateUpdate() {
    if (kind != m_shownAs) Show();
    PlaceCaret();
}
void InputField::Show() {
    m_shownAs = kind;
    std::u32string characters = ToCharacters(text);
    if (kind == Password) std::ranges::fill(characters, U'*');
    if (label) FitLabel(std::move(characters));
    if (placeholder) placeholder->SetEnabled(text.empty());
}
bool InputField::OneLine() const { return label->layout().Height() < 2 * label->size * Fonts::LineHeight(); }
// A field of one line shows the end of a long text while somebody types, else its beginning.
void InputField::FitLabel(std::u32string shown) {
    label->text = ToUtf8(shown);
    float width = label->layout().Width();
    while (width > 0 && OneLine() && shown.size() > 1 && label->PreferredWidth() > width) {
        shown.erase(m_focused ? 0 : shown.size() - 1, 1);
        label->text = ToUtf8(shown);
    }
    m_shown = label->text;
}
void InputField::PlaceCaret() {
    if (!m_caret) return;
    m_caret->SetActive(m_focused && Usable());
    if (!m_caret->Active()) return;
    Vertices drawn;  // as if one more character stood there
    AddRuns(drawn, LayText(label->text + '|', {label->size, label->lineGap, false, OneLine() ? 0 : label->layout().Width()}),
            label->layout().Area(), label->align, label->color);
    Vec2 end = drawn.all.back().at - Vec2(Fonts::Advance(U'|') * label->size, 0);
    Layout& place = *m_caret->GetLayout();
    place.anchorMin = place.anchorMax = Vec2(0.5F), place.pivot = {m_marked ? 1 : 0, 0};
    place.size = {m_marked ? label->PreferredWidth() : 2, label->size * Fonts::LineHeight()};
    m_caret->Get<Image>()->color.a = m_marked ? 0.3F : 1;
    m_caret->SetLocalPos({end, 0});
}

// ---- Typing
void InputField::Focus() {
    if (!Usable()) return;
    m_focused = true;
    m_marked = kind == Number && !text.empty();
    if (label && label->text == m_shown) Show();
    EventSystem::Current()->selected = node();
}
void InputField::Finish() {
    if (!std::exchange(m_focused, false)) return;
    m_marked = false;
    if (label && label->text == m_shown) Show();
    onEnd.Raise(text);
}
void InputField::Type(const std::string& typed) {
    // A letter takes no number away.
    const bool replaces = m_marked && (typed.find('\b') != typed.npos || !Allowed(typed).empty());
    std::u32string next = replaces ? U"" : ToCharacters(text);
    bool done = false;
    for (char32_t c : ToCharacters(typed)) {
        if (c == '\b' && !next.empty()) next.pop_back();
        else if (c == '\n') done = true;
        else if (c >= ' ') next += c;
    }
    m_marked = m_marked && !replaces;
    Change(ToUtf8(next), m_marked);
    if (done) Finish();
}
bool InputField::Takes(Pointer::Kind event) const {
    return event == Pointer::Click || event == Pointer::Select || event == Pointer::Deselect || event == Pointer::UpdateSelect;
}
void InputField::OnPointer(Pointer::Kind event, PointerData&) {
    if (event == Pointer::Click || event == Pointer::Select) Focus();
    else if (event == Pointer::Deselect) Finish();
    else if (event == Pointer::UpdateSelect && m_focused && Usable() && !Input::typed.empty()) Type(Input::typed);
}
