#include "features/chat/ChatForm.h"

#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Pointer.h"
#include "ui/Captions.h"
#include "ui/input/TypedText.h"

constexpr double kSlideSeconds = 0.3;

void ChatForm::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormShowMode = UIFormShowMode::Auto;
    m_needAnimation = false;
    m_initialPosition = layout().at;
    m_SendBtn->onClick.Subscribe(this, &ChatForm::ClickSendBtn);
    m_InputUI->node().GetOrAdd<PointerEvents>()->on[Pointer::Submit].Subscribe(this, [this](PointerData&) {
        ClickSendBtn();
        m_InputUI->Focus();  // for the next message
    });
    TypedText::Of(m_InputUI);  // ready for the first press
    SetCaptions({{m_Placeholder, 5009}});
}

void ChatForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    _tween.Kill();
    layout().at = m_initialPosition;
    const float shown = node().LocalPos().x;
    node().SetLocalX(m_root->LocalPos().x);
    _tween = Tween::LocalX(node(), shown, kSlideSeconds).Ease(Ease::Linear);
}

void ChatForm::SlideOut() {
    HOTFIX(SlideOut);
    _tween.Kill();
    _tween = Tween::LocalX(node(), m_root->LocalPos().x, kSlideSeconds).Ease(Ease::Linear).OnEnd([this] {
        CloseUIForm();
        if (IsActive()) layout().at = m_initialPosition;  // not closed, as another window is on top
    });
}

// ---- Sending. Once the server has accepted the message, the input field is cleared, unless its text has changed.
void ChatForm::ClickSendBtn() {
    HOTFIX(ClickSendBtn);
    const std::string text = TypedText::Of(m_InputUI)->Read();
    if (text.empty()) return;
    m_sentText = text;
    Send(text);
}

void ChatForm::OnMessageAccepted() {
    HOTFIX(OnMessageAccepted);
    if (TypedText::Of(m_InputUI)->Read() == m_sentText) ClearInput();
}

void ChatForm::ClearInput() {
    HOTFIX(ClearInput);
    TypedText::Of(m_InputUI)->Write("");
}
