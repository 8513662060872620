#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Text;

// The question that lies over everything, and that can be answered also while a window is loading: lost connections, new
// versions, failed files. Texts and titles are ids. One that comes while another is open is answered first; one whose askers are
// all gone goes too.
//
//     SysDialog::ShowMsgBox2(1002, {this, &NetGameManager::connect}, {this, &NetGameManager::_back});
class SysDialog : public Component {
    FIELDS(SysDialog, Component, m_Des, m_Title, m_ok, m_cancel, m_okone, m_CancelBtn, m_OkBtn, m_OneOkBtn)
public:
    using SysDialogCallBack = Slot<>;
    static inline Ref<SysDialog> mInstance;
    static void ShowMsgBox1(int err, Slot<> pressOK = {}, int title = -1);
    static void ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title = -1);
    static void Say(std::string text, Slot<> pressOK = {});  // the same, for a text of one's own
    static void TellUnusable(std::string file, Slot<> pressOK = {});  // it cannot be read, or is not what its name says
    static void TakeBack(int err);  // nothing is left to be decided

    void Show1(std::string str, std::string title, Slot<> pressOK);
    void Show2(std::string str, std::string title, Slot<> pressOK, Slot<> pressCancel);
    void ClickCancel();
    void ClickOK();
    void ClickOneOK();

    void Awake() override;
    void Update() override;

private:
    static bool Waits(const Slot<>& who) { return static_cast<bool>(who); }
    struct Question {
        std::string text, title;
        bool one = false;  // only an OK
        std::vector<Slot<>> ok, cancel;  // of everybody who has asked it
        bool Stale() const {  // all who waited for the answer are gone
            return !(ok.empty() && cancel.empty()) && std::ranges::none_of(ok, Waits) && std::ranges::none_of(cancel, Waits);
        }
    };
    void Ask(Question question);
    void Show();
    void Answer(bool yes);
    void ShowNext();

    Ref<Text> m_Des, m_Title, m_ok, m_cancel, m_okone;
    Ref<Button> m_CancelBtn, m_OkBtn, m_OneOkBtn;
    std::vector<Question> m_questions;  // the last is shown
};

constexpr int kUnusableFile = 1100103;  // the text that names a file of the game which cannot be used

// ShowMsgBox1, until it is pressed. The question ends with its owner.
Routine AskAndWait(int err, Ref<Object> owner);
Routine AskAndWait(std::string text, Ref<Object> owner);
