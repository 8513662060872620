#include "platform/ui/InputField.h"

#include <limits>

#include "platform/base/Utf8.h"
#include "platform/input/Input.h"
#include "platform/render/Fonts.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Parts.h"
#include "platform/ui/Reach.h"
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
bool InputField::Fits(char32_t character) const {
    if (character < ' ' || character == Edit::Delete) return false;
    return kind != Number || (character >= '0' && character <= '9') || character == '-' || character == '.';
}
std::string InputField::Allowed(const std::string& wanted) const {
    std::u32string characters = ToCharacters(wanted);
    if (kind == Number) std::erase_if(characters, [this](char32_t c) { return !Fits(c); });
    if (limit > 0 && characters.size() > static_cast<std::size_t>(limit)) characters.resize(static_cast<std::size_t>(limit));
    return ToUtf8(characters);
}
void InputField::SetValue(std::string to) {
    to = Allowed(to);
    if (to == text) return;
    m_at = ToCharacters(to).size();
    m_markedFrom = m_focused && kind == Number ? 0 : m_at;
    Change(std::move(to));
}
void InputField::Change(std::string to) {
    text = std::move(to);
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
// A field of one line shows of a long text where somebody types, else its beginning.
void InputField::FitLabel(std::u32string_view shown) {
    m_cut = 0;
    if (const float room = label->layout().Width(); room > 0 && OneLine()) {
        auto tooLong = [&](std::size_t count) { return MeasureText(shown.substr(0, count), label->size) > room; };
        for (const std::size_t at = m_focused ? m_at : 0; m_cut < at && tooLong(at - m_cut); ++m_cut) shown.remove_prefix(1);
        while (shown.size() > 1 && tooLong(shown.size())) shown.remove_suffix(1);
    }
    m_shown = label->text = ToUtf8(shown);
}
Vec2 InputField::PlaceOf(std::size_t character) const {
    const std::u32string shown = ToCharacters(label->text);
    const std::size_t at = std::min(character - std::min(character, m_cut), shown.size());
    TextLayout place = *label->Lines();
    const auto line = std::prev(std::ranges::upper_bound(place.lines, at, {}, &TextLine::first));
    const float way = MeasureText(std::u32string_view(shown).substr(line->first, at - line->first), label->size);
    place.runs = {{{}, label->size, {}, way, 1, static_cast<int>(line - place.lines.begin())}};
    Vertices drawn;
    AddRuns(drawn, place, label->layout().Area(), label->align, label->color);
    return drawn.all.front().at;
}
std::size_t InputField::CharacterAt(Vec2 screen) const {
    const Vec2 at = label->layout().ToLocal(screen).value_or(Vec2(0));
    const float half = label->size * Fonts::LineHeight() / 2;
    const std::size_t end = m_cut + ToCharacters(label->text).size();
    std::pair<float, std::size_t> nearest(std::numeric_limits<float>::max(), end);
    for (std::size_t i = m_cut; i <= end; ++i) {
        const Vec2 place = PlaceOf(i), way = glm::abs(at - place - Vec2(0, half));
        nearest = std::min(nearest, {way.x + 1000 * std::max(0.0F, way.y - half), i});
    }
    return nearest.second;
}
void InputField::PlaceCaret() {
    if (!m_caret) return;
    m_caret->SetActive(m_focused && Usable());
    if (!m_caret->Active()) return;
    const bool marked = m_at != m_markedFrom;
    Vec2 from = PlaceOf(std::min(m_at, m_markedFrom)), to = marked ? PlaceOf(std::max(m_at, m_markedFrom)) : from + Vec2(2, 0);
    const float height = from.y - to.y;
    if (const Rect whole = label->layout().Area(); height != 0) from.x = whole.x, to.x = whole.Right();  // several lines
    Layout& place = *m_caret->GetLayout();
    place.anchorMin = place.anchorMax = Vec2(0.5F), place.pivot = Vec2(0);
    place.size = {to.x - from.x, height + label->size * Fonts::LineHeight()};
    m_caret->Get<Image>()->color.a = marked ? 0.3F : 1;
    m_caret->SetLocalPos({from.x, to.y, 0});
    Input::caret = MiddleOf(*m_caret).value_or(Vec2(0));
}

// ---- Typing
void InputField::Focus() { FocusAt(ToCharacters(text).size()); }
void InputField::FocusAt(std::size_t character) {
    if (!Usable()) return;
    if (!std::exchange(m_focused, true)) m_at = m_markedFrom = character;
    if (kind == Number) m_markedFrom = 0, m_at = ToCharacters(text).size();
    if (label && label->text == m_shown) Show();
    EventSystem::Current()->selected = node();
}
void InputField::Finish() {
    if (!std::exchange(m_focused, false)) return;
    if (label && label->text == m_shown) Show();
    onEnd.Raise(text);
}
void InputField::Type(const std::string& typed) {
    std::u32string next = ToCharacters(text);
    if (!m_focused) m_at = m_markedFrom = next.size();
    std::size_t at = std::min(m_at, next.size()), from = std::min(m_markedFrom, next.size());
    auto marked = [&] { return std::u32string_view(next).substr(std::min(at, from), std::max(at, from) - std::min(at, from)); };
    auto take = [&] {
        const std::size_t first = std::min(at, from);
        next.erase(first, marked().size());
        at = from = first;
    };
    bool done = false, marking = false;
    for (char32_t c : ToCharacters(typed)) {
        const bool keeps = std::exchange(marking, c == Edit::Marking);
        auto go = [&](std::size_t to) { at = to, from = keeps ? from : to; };
        const bool any = at != from;
        if (c == '\n') done = true;
        else if (c == Edit::Left) go(any && !keeps ? std::min(at, from) : at - (at > 0));
        else if (c == Edit::Right) go(any && !keeps ? std::max(at, from) : at + (at < next.size()));
        else if (c == Edit::Home) go(0);
        else if (c == Edit::End) go(next.size());
        else if (c == Edit::All) from = 0, at = next.size();
        else if (c == '\b' || c == Edit::Delete) {
            if (!any && c == '\b') from -= from > 0;
            else if (!any) from += from < next.size();
            take();
        } else if (c == Edit::Copy || c == Edit::Cut) {
            if (!any || kind == Password) continue;
            if (Input::copy) Input::copy(ToUtf8(marked()));
            if (c == Edit::Cut) take();
        } else if (Fits(c)) {  // a letter takes no number away
            take();
            if (limit > 0 && next.size() >= static_cast<std::size_t>(limit)) continue;
            next.insert(at, 1, c);
            from = ++at;
        }
    }
    m_at = at, m_markedFrom = from;
    if (std::string to = ToUtf8(next); to != text) Change(std::move(to));
    else Show();
    if (done) Finish();
}
// Past those that other windows cover.
static void FocusNext(const InputField& field, bool back) {
    std::vector<Ref<InputField>> fields = Scenes::All<InputField>();
    std::erase_if(fields, [](const Ref<InputField>& f) { return !f->Usable() || !WhatBlocks(f->node()).empty(); });
    if (back) std::ranges::reverse(fields);
    auto here = std::ranges::find_if(fields, [&](const Ref<InputField>& f) { return &*f == &field; });
    if (here == fields.end() || fields.size() < 2) return;
    (++here == fields.end() ? fields.front() : *here)->Focus();
}
bool InputField::Takes(Pointer::Kind event) const {
    if (event == Pointer::BeginDrag || event == Pointer::Drag) return m_focused;  // else it moves the list behind
    return event == Pointer::Click || event == Pointer::Select || event == Pointer::Deselect || event == Pointer::UpdateSelect;
}
void InputField::OnPointer(Pointer::Kind event, PointerData& data) {
    if (event == Pointer::Click || event == Pointer::Select) FocusAt(0);  // what is pressed must not move away
    else if (event == Pointer::Deselect) Finish();
    else if (event == Pointer::UpdateSelect && m_focused && Usable() && !Input::typed.empty()) Type(Input::typed);
    if (!m_focused || !label) return;
    if (event == Pointer::UpdateSelect && Input::Down(Keys::Tab)) FocusNext(*this, Input::Held(Keys::Shift));
    if (event == Pointer::Click && kind != Number) m_at = m_markedFrom = CharacterAt(data.at);
    if (event == Pointer::BeginDrag) m_markedFrom = CharacterAt(data.pressedAt);
    if (event == Pointer::Drag) m_at = CharacterAt(data.at);
}
