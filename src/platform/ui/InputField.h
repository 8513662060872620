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
    void Focus();

    // What the keyboard does to the field that has the focus.
    static Ref<InputField> Focused();
    void Type(const std::string& typed);
    void Erase();  // the last character
    void Finish();  // leaves it

    void Awake() override;
    void OnDisable() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void Show();
    std::string text;
};
