#pragma once
#include "ui/UIBaseForm.h"

// A window at the side of the screen, with messages and a line to write one. It slides in, and out again before it closes.
class ChatForm : public UIBaseForm {
    FIELDS(ChatForm, UIBaseForm, m_InputUI, m_Placeholder, m_SendBtn, m_root)
public:
    enum Refresh { Sent = 1 };  // what the player has written was accepted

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
    Ref<Node> m_root;  // as far to the side as the window goes
    TweenRef _tween;
    std::string m_sent;
};
