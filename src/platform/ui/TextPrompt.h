#pragma once
#include "platform/scene/Component.h"

struct InputField;

// A plain dialog in place of the phone's own, where a text is typed.
struct TextPrompt : Component {
    FIELDS(TextPrompt, Component)
    METHODS(TextPrompt, Confirm)
public:
    static Ref<TextPrompt> Open(const std::string& text, Slot<std::string> done);
    void Confirm();  // hands the text over and closes

    Ref<InputField> field;

private:
    Slot<std::string> m_done;
};
