#pragma once
#include "platform/scene/Node.h"

struct InputField;

// Reads and writes an input field, and limits its length to what a message can carry. On devices with their own input dialog a
// tap opens that dialog, and the field only shows the text.
class TypedText : public Component {
    FIELDS(TypedText, Component)
public:
    static Ref<TypedText> Of(Ref<InputField> field);

    std::string Read() const;
    void Write(std::string text);

private:
    void Prepare(Ref<InputField> field);
    void PressWin10Input();

    Ref<InputField> m_field;
    bool m_ownDialog = false;  // the device has its own input dialog
    bool m_touched = false;  // the player has opened the dialog before
};
