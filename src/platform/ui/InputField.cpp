#include "platform/ui/InputField.h"

#include <limits>

#include "platform/base/Utf8.h"
#include "platform/input/Input.h"
#include "platform/render/Fonts.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/FindElement.h"
#include "platform/ui/Image.h"
#include "platform/ui/MakePart.h"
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
    label->rich = false;  // typed tags are shown as text
    Ref<Image> caret = MakePart<Image>(label->node(), "Caret");
    caret->hits = false;
    caret->color = label->color;
    m_caret = caret->node();
    m_edited = EditedText(ToCharacters(text));
    Show();
    PlaceCaret();
}

// ---- The text
bool InputField::Accepts(char32_t character) const {
    if (character < ' ' || character == Edit::Delete) return false;
    return kind != Number || (character >= '0' && character <= '9') || character == '-' || character == '.';
}

std::u32string InputField::Allowed(const std::string& wanted) const {
    std::u32string characters = ToCharacters(wanted);
    if (kind == Number) std::erase_if(characters, [this](char32_t c) { return !Accepts(c); });
    if (limit > 0 && characters.size() > static_cast<std::size_t>(limit)) characters.resize(static_cast<std::size_t>(limit));
    return characters;
}

void InputField::SetValue(std::string to) {
    EditedText next(Allowed(to));
    if (ToUtf8(next.Text()) == text) return;
    m_edited = std::move(next);
    if (m_focused && kind == Number) m_edited.SelectAll();
    Commit();
}

void InputField::Commit() {
    const std::string before = std::exchange(text, ToUtf8(m_edited.Text()));
    Show();
    if (text != before) onChange.Raise(text);
}

// Writes the label only after a change, since other code may have put its own text there.
void InputField::LateUpdate() {
    if (kind != m_shownKind) Show();
    PlaceCaret();
}

void InputField::Show() {
    m_shownKind = kind;
    std::u32string characters = m_edited.Text();
    if (kind == Password) std::ranges::fill(characters, U'*');
    if (label) FitLabel(std::move(characters));
    if (placeholder) placeholder->SetEnabled(text.empty());
}

bool InputField::IsSingleLine() const { return label->layout().Height() < 2 * label->size * Fonts::LineHeight(); }

// If a text is too long for a field of one line, the part with the caret is shown while editing, otherwise the beginning.
void InputField::FitLabel(std::u32string_view shown) {
    m_scrolledOut = 0;
    if (const float room = label->layout().Width(); room > 0 && IsSingleLine()) {
        auto tooLong = [&](std::size_t count) { return MeasureText(shown.substr(0, count), label->size) > room; };
        const std::size_t caret = m_focused ? m_edited.Caret() : 0;
        while (m_scrolledOut < caret && tooLong(caret - m_scrolledOut)) {
            shown.remove_prefix(1);
            ++m_scrolledOut;
        }
        while (shown.size() > 1 && tooLong(shown.size())) shown.remove_suffix(1);
    }
    m_shown = label->text = ToUtf8(shown);
}

Vec2 InputField::PositionOf(std::size_t character) const {
    const std::u32string shown = ToCharacters(label->text);
    const std::size_t at = std::min(character - std::min(character, m_scrolledOut), shown.size());
    const TextLayout& lines = *label->Lines();
    const TextLine& line = *std::prev(std::ranges::upper_bound(lines.lines, at, {}, &TextLine::first));
    const float before = MeasureText(std::u32string_view(shown).substr(line.first, at - line.first), line.size);
    return LowerLeftOf(line, lines, label->layout().Area(), label->align) + Vec2(before, 0);
}

static float LineHeight(const Text& label) { return label.Lines()->lines.front().size * Fonts::LineHeight(); }

std::size_t InputField::CharacterAt(Vec2 screen) const {
    const Vec2 at = label->layout().ToLocal(screen).value_or(Vec2(0));
    const float half = LineHeight(*label) / 2;
    const std::size_t end = m_scrolledOut + ToCharacters(label->text).size();
    std::pair<float, std::size_t> nearest(std::numeric_limits<float>::max(), end);
    for (std::size_t i = m_scrolledOut; i <= end; ++i) {
        constexpr float kOtherLine = 1000;  // characters on other lines only count if the point is beside the text
        const Vec2 distance = glm::abs(at - PositionOf(i) - Vec2(0, half));
        nearest = std::min(nearest, {distance.x + kOtherLine * std::max(0.0F, distance.y - half), i});
    }
    return nearest.second;
}

void InputField::PlaceCaret() {
    if (!m_caret) return;
    m_caret->SetActive(m_focused && Usable());
    if (!m_caret->Active()) return;
    constexpr Vec2 kCaretWidth(2, 0);
    const bool selected = m_edited.SelectionBegin() != m_edited.SelectionEnd();
    Vec2 from = PositionOf(m_edited.SelectionBegin());
    Vec2 to = selected ? PositionOf(m_edited.SelectionEnd()) : from + kCaretWidth;
    const float height = from.y - to.y;
    if (height != 0) {  // the selection covers several lines
        const Rect whole = label->layout().Area();
        from.x = whole.x;
        to.x = whole.Right();
    }
    Layout& caretLayout = *m_caret->GetLayout();
    caretLayout.anchorMin = caretLayout.anchorMax = Vec2(0.5F);
    caretLayout.pivot = Vec2(0);
    caretLayout.size = {to.x - from.x, height + LineHeight(*label)};
    m_caret->Get<Image>()->color.a = selected ? 0.3F : 1;
    m_caret->SetLocalPos({from.x, to.y, 0});
    Input::caret = ScreenCenterOf(*m_caret).value_or(Vec2(0));
}

// ---- Typing
void InputField::Focus() { FocusAt(m_edited.Text().size()); }

void InputField::FocusAt(std::size_t character) {
    if (!Usable()) return;
    if (!std::exchange(m_focused, true)) m_edited.MoveCaret(character);
    if (kind == Number) m_edited.SelectAll();  // typing replaces a number, but must not delete a longer text after a second click
    if (label && label->text == m_shown) Show();
    EventSystem::Current()->selected = node();
}

void InputField::Finish() {
    if (!std::exchange(m_focused, false)) return;
    if (label && label->text == m_shown) Show();
    onEnd.Raise(text);
}

void InputField::Type(const std::string& typed) {
    if (!m_focused) m_edited.MoveCaret(m_edited.Text().size());
    bool done = false, extend = false;
    for (char32_t key : ToCharacters(typed)) {
        const bool extends = std::exchange(extend, key == Edit::ExtendSelection);
        if (key == '\n') done = true;
        if (key == Edit::Copy || key == Edit::Cut) CopySelection();
        if (key == Edit::Cut && kind != Password) m_edited.Insert({});
        if (!m_edited.HandleKey(key, extends) && Accepts(key)) Insert(key);
    }
    Commit();
    if (done) Finish();
}

void InputField::Insert(char32_t character) {
    const std::size_t others = m_edited.Text().size() - m_edited.SelectedText().size();
    if (limit <= 0 || others < static_cast<std::size_t>(limit)) m_edited.Insert({&character, 1});
}

void InputField::CopySelection() {
    const std::u32string selected = m_edited.SelectedText();
    if (!selected.empty() && kind != Password && Input::copy) Input::copy(ToUtf8(selected));
}

// Moves the focus to the next or previous field, skipping those that other windows cover.
static void FocusNext(const InputField& field, bool back) {
    std::vector<Ref<InputField>> fields = Scenes::All<InputField>();
    std::erase_if(fields, [](const Ref<InputField>& f) { return !f->Usable() || !ClickObstacle(f->node()).empty(); });
    if (back) std::ranges::reverse(fields);
    auto here = std::ranges::find_if(fields, [&](const Ref<InputField>& f) { return &*f == &field; });
    if (here == fields.end() || fields.size() < 2) return;
    const auto next = std::next(here);
    (next == fields.end() ? fields.front() : *next)->Focus();
}

bool InputField::Takes(Pointer::Kind event) const {
    if (event == Pointer::BeginDrag || event == Pointer::Drag) return m_focused;  // otherwise drags scroll the list around it
    return event == Pointer::Click || event == Pointer::Select || event == Pointer::Deselect || event == Pointer::UpdateSelect;
}

void InputField::OnPointer(Pointer::Kind event, PointerData& data) {
    if (event == Pointer::Click || event == Pointer::Select) FocusAt(0);  // 0: the text must not scroll under the finger
    else if (event == Pointer::Deselect) Finish();
    else if (event == Pointer::UpdateSelect && m_focused && Usable() && !Input::typed.empty()) Type(Input::typed);
    if (!m_focused || !label) return;
    if (event == Pointer::UpdateSelect && Input::Down(Keys::Tab)) FocusNext(*this, Input::Held(Keys::Shift));
    if (event == Pointer::Click && kind != Number) m_edited.MoveCaret(CharacterAt(data.at));
    if (event == Pointer::BeginDrag) m_edited.MoveCaret(CharacterAt(data.pressedAt));
    if (event == Pointer::Drag) m_edited.MoveCaret(CharacterAt(data.at), true);
}
