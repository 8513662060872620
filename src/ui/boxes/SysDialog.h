#pragma once
#include "hotpatch/Hotfix.h"

struct Button;
struct Text;

// The question that lies over everything, and that can be answered also while a window is loading: lost connections, new
// versions, failed files. Texts and titles are ids. One that comes while another is open is answered first.
//
//     SysDialog::ShowMsgBox2(1002, {this, &NetGameManager::connect}, {this, &NetGameManager::_back});
class SysDialog : public Component {
    FIELDS(SysDialog, Component, m_Des, m_Title, m_ok, m_cancel, m_okone, m_CancelBtn, m_OkBtn, m_OneOkBtn)
public:
    using SysDialogCallBack = Slot<>;
    static inline Ref<SysDialog> mInstance;
    static void ShowMsgBox1(int err, Slot<> pressOK = {}, int title = -1);
    static void ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title = -1);

    void Show1(std::string str, std::string title, Slot<> pressOK);
    void Show2(std::string str, std::string title, Slot<> pressOK, Slot<> pressCancel);
    void ClickCancel();
    void ClickOK();
    void ClickOneOK();

    void Awake() override;
    void Start() override;

private:
    struct Question {
        std::string text, title;
        bool one = false;  // only an OK
        Slot<> ok, cancel;
        bool asked = false;  // somebody waits for the answer
        bool Stale() const { return asked && !ok && !cancel; }  // who asked is gone
    };
    void Ask(const Question& question);
    void Show();
    void Answer(const Slot<>& callback);

    Ref<Text> m_Des, m_Title, m_ok, m_cancel, m_okone;
    Ref<Button> m_CancelBtn, m_OkBtn, m_OneOkBtn;
    std::vector<Question> m_questions;  // the last is shown
};

// ShowMsgBox1, until it is pressed. The question ends with its owner.
Routine AskAndWait(int err, Ref<Object> owner);
