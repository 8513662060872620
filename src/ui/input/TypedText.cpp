/*
 * Hides from the windows which of two ways a text is entered in. Of attaches the component and
 * prepares it once; from then on Read and Write use either the field's value or, with the device's
 * own dialog, the label. In the second case a tap passes the label to UWPInput, which writes the
 * result back into it.
 */
#include "ui/input/TypedText.h"

#include "core/Global.h"
#include "net/NetClients.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/input/UWPInput.h"

Ref<TypedText> TypedText::Of(Ref<InputField> field) {
    HOTFIX_STATIC(TypedText, Of, field);
    Ref<TypedText> typed = field->node().GetOrAdd<TypedText>();
    // Later calls for the same field find it prepared and leave its limit and callback alone.
    if (!typed->m_field) typed->Prepare(field);
    return typed;
}

void TypedText::Prepare(Ref<InputField> field) {
    HOTFIX(Prepare, field);
    m_field = field;
    // A message can contain two texts, and 320 bytes besides them. With longer texts it could not be sent.
    constexpr int kBytesPerText = (NetGameClient::maxsendsize - 320) / 2;
    // For example, a maxsendsize of 2048 would leave 864 bytes for each text, which is 216
    // characters.
    constexpr int kMaxCharacters = kBytesPerText / 4;  // a character takes up to four bytes
    // A positive limit that is small enough is kept.
    if (m_field->limit < 1 || m_field->limit > kMaxCharacters) m_field->limit = kMaxCharacters;
    m_ownDialog = Global::NeedSpecInput();
    if (!m_ownDialog) return;
    // The field itself must not react to the tap, which now belongs to the listener.
    m_field->SetEnabled(false);
    EventTriggerListener::Get(Ref<Node>(node()))->onClick = {this, [this](const Ref<Node>&) { PressWin10Input(); }};
}

std::string TypedText::Read() const {
    HOTFIX(Read);
    return m_ownDialog ? m_field->label->text : m_field->Value();
}

void TypedText::Write(std::string text) {
    HOTFIX(Write, text);
    if (m_ownDialog) m_field->label->text = text;
    else m_field->SetValue(text);
}

void TypedText::PressWin10Input() {
    HOTFIX(PressWin10Input);
    // Only the first tap clears the label. Later ones hand the text entered so far to the dialog.
    if (!std::exchange(m_touched, true)) {
        if (m_field->placeholder) m_field->placeholder->SetActive(false);
        m_field->label->text.clear();
    }
    UWPInput::OpenInput(m_field->label, m_field->limit);
}
