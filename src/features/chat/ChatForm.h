#pragma once
#include "ui/UIBaseForm.h"

// Base of the chat windows, with an input field for messages. The window slides in from the side of the screen, and slides out
// before it closes.
class ChatForm : public UIBaseForm {
    FIELDS(ChatForm, UIBaseForm, m_InputUI, m_Placeholder, m_SendBtn, m_root)
public:
    enum { MessageAccepted = 1 };  // argument of a refresh after the server has accepted the player's message

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

protected:
    virtual void Send(const std::string&) {}
    void SlideOut();
    void ClearInput();
    void OnMessageAccepted();

private:
    void ClickSendBtn();

    Ref<InputField> m_InputUI;
    Ref<Text> m_Placeholder;
    Ref<Button> m_SendBtn;
    Ref<Node> m_root;  // marks how far to the side the window slides
    Vec2 m_initialPosition{0};
    TweenRef _tween;
    std::string m_sentText;
};
