#pragma once
#include "platform/scene/Node.h"

struct InputField;

// What the player types into a field, as much as a message can carry. Where the device has a dialog of its own for that, a tap
// on the field opens it, and the field only shows the text.
class TypedText : public Component {
    FIELDS(TypedText, Component)
public:
    static Ref<TypedText> Of(Ref<InputField> field);

    std::string Read() const;
    void Write(std::string text);

private:
    void Prepare(Ref<InputField> field);
    void OpenDialog();

    Ref<InputField> m_field;
    bool m_ownDialog = false, m_touched = false;
};
