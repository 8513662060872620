#pragma once
#include "platform/ui/Control.h"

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
    void Type(const std::string& typed);  // with '\b' and '\n' for these keys

    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override { Finish(); }
    bool Takes(Pointer::Kind event) const override;
    void OnPointer(Pointer::Kind event, PointerData& data) override;

private:
    std::string Allowed(const std::string& wanted) const;
    void Change(std::string to, bool marked);
    void Finish();
    void Show();
    bool OneLine() const;
    void FitLabel(std::u32string shown);
    void PlaceCaret();
    std::string text;
    Kind m_shownAs = Plain;
    std::string m_shown;  // in the label
    Ref<Node> m_caret;  // where the next character comes
    bool m_focused = false;
    // The whole text: what is typed next takes its place. Only numbers, a draft must outlive a second click.
    bool m_marked = false;
};
