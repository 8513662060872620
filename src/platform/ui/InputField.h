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
    Event<std::string> onChange;  // also on assignment, but only when the text differs
    Event<std::string> onEnd;  // the player is done with it
    int limit = 0;  // in characters; 0: none
    Kind kind = Plain;
    Ref<Text> placeholder, label;  // made when its template names none

    const std::string& Value() const { return text; }
    void SetValue(std::string to);
    void Focus();  // from here on it gets what is typed
    void Type(const std::string& typed);  // see Input::typed

    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override { Finish(); }
    bool Takes(Pointer::Kind event) const override;
    void OnPointer(Pointer::Kind event, PointerData& data) override;

private:
    std::u32string Allowed(const std::string& wanted) const;
    bool Fits(char32_t character) const;
    void Put(char32_t character);
    void CopyMarked();
    void TakeOver();  // what has become of the text
    void FocusAt(std::size_t character);
    void Finish();
    void Show();
    bool OneLine() const;
    void FitLabel(std::u32string_view shown);
    void PlaceCaret();
    Vec2 PlaceOf(std::size_t character) const;  // of its lower left end in the label
    std::size_t CharacterAt(Vec2 screen) const;  // the one that begins nearest to it
    std::string text;
    Kind m_shownAs = Plain;
    std::string m_shown;  // in the label
    std::size_t m_cut = 0;  // characters that one line has no room for, before those in the label
    Ref<Node> m_caret;  // where the next character comes
    bool m_focused = false;
    EditedText m_edited;
};
