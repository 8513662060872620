#pragma once
#include "ui/UIBaseForm.h"

// Base of the chat windows, with an input field for messages. The window slides in from the side of the screen, and slides out
// before it closes.
class ChatForm : public UIBaseForm {
    FIELDS(ChatForm, UIBaseForm, m_InputUI, m_Placeholder, m_SendBtn, m_root)
public:
    enum Refresh { Sent = 1 };  // the server has accepted the player's message

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

protected:
    virtual void Send(const std::string&) {}
    void SlideOut();
    void EmptyInput();
    void TakeSent();

private:
    void ClickSendBtn();

    Ref<InputField> m_InputUI;
    Ref<Text> m_Placeholder;
    Ref<Button> m_SendBtn;
    Ref<Node> m_root;  // marks how far to the side the window slides
    Vec2 m_at{0};  // its position in the template
    TweenRef _tween;
    std::string m_sent;
};
