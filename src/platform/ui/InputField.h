#pragma once
#include "platform/ui/Control.h"
#include "platform/ui/EditedText.h"

struct Text;

struct InputField : Control {
    FIELDS(InputField, Control, text)
    OPTIONAL_FIELDS(InputField, onChange, onEnd, limit, kind, placeholder, label)
    METHODS(InputField, Value, SetValue, Focus)
public:
    enum Kind { Plain, Password, Number };
    Event<std::string> onChange;  // raised by typing and by SetValue, but only if the text has changed
    Event<std::string> onEnd;  // raised when editing ends, for example by Return
    int limit = 0;  // the most characters that it takes; 0: unlimited
    Kind kind = Plain;
    Ref<Text> placeholder, label;  // created if the template has none

    const std::string& Value() const { return text; }
    void SetValue(std::string to);
    void Focus();  // gives it the keyboard
    void Type(const std::string& typed);  // characters and editing keys, encoded as in Input::typed

    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override { Finish(); }
    bool Takes(Pointer::Kind event) const override;
    void OnPointer(Pointer::Kind event, PointerData& data) override;

private:
    std::u32string Allowed(const std::string& wanted) const;
    bool Accepts(char32_t character) const;
    void Insert(char32_t character);
    void CopySelection();
    void Commit();  // copies the edited text to `text` and raises onChange
    void FocusAt(std::size_t character);
    void Finish();
    void Show();
    bool IsSingleLine() const;
    void FitLabel(std::u32string_view shown);
    void PlaceCaret();
    Vec2 PositionOf(std::size_t character) const;  // its lower left corner in the label
    std::size_t CharacterAt(Vec2 screen) const;  // the character whose left edge is nearest

    std::string text;
    Kind m_shownKind = Plain;
    std::string m_shown;  // what the field itself has last written into the label
    std::size_t m_scrolledOut = 0;  // characters on the left that are not visible
    Ref<Node> m_caret;  // the caret, or the background of the selection
    bool m_focused = false;
    EditedText m_edited;
};
