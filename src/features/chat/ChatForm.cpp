#include "features/chat/ChatForm.h"

#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Pointer.h"
#include "ui/Captions.h"
#include "ui/input/TypedText.h"

constexpr double kSlideSeconds = 0.3;

void ChatForm::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormShowMode = UIFormShowMode::Auto;
    m_needAnimation = false;
    m_SendBtn->onClick.Subscribe(this, &ChatForm::ClickSendBtn);
    m_InputUI->node().GetOrAdd<PointerEvents>()->on[Pointer::Submit].Subscribe(this, [this](PointerData&) {
        ClickSendBtn();
        m_InputUI->Focus();  // for the next message
    });
    SetCaptions({{m_Placeholder, 5009}});
}
void ChatForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    _tween.Kill();
    node().SetLocalPos({m_root->LocalPos().x, 0, 0});
    _tween = Tween::LocalX(node(), 0, kSlideSeconds).Ease(Ease::Linear);
}
void ChatForm::SlideOut() {
    HOTFIX(SlideOut);
    _tween.Kill();
    _tween = Tween::LocalX(node(), m_root->LocalPos().x, kSlideSeconds).Ease(Ease::Linear).OnEnd([this] {
        CloseUIForm();
        if (IsActive()) node().SetLocalPos(Vec3(0));  // not closed, as another window is on top
    });
}

// ---- Sending. Once the server has accepted the message, the input field is cleared, unless its text has changed.
void ChatForm::ClickSendBtn() {
    HOTFIX(ClickSendBtn);
    const std::string text = TypedText::Of(m_InputUI)->Read();
    if (text.empty()) return;
    m_sent = text;
    Send(text);
}
void ChatForm::TakeSent() {
    HOTFIX(TakeSent);
    if (TypedText::Of(m_InputUI)->Read() == m_sent) EmptyInput();
}
void ChatForm::EmptyInput() {
    HOTFIX(EmptyInput);
    TypedText::Of(m_InputUI)->Write("");
}
