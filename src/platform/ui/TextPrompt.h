#pragma once
#include "platform/scene/Component.h"

struct InputField;

// A plain dialog for text input, to be used in place of a phone's native one.
struct TextPrompt : Component {
    FIELDS(TextPrompt, Component)
    METHODS(TextPrompt, Confirm)
public:
    static Ref<TextPrompt> Open(const std::string& text, Slot<std::string> done);
    void Confirm();  // passes the text to the callback and closes the dialog

    Ref<InputField> field;

private:
    Slot<std::string> m_done;
};
