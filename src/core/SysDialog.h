#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Text;

// Message box above all other windows: lost connections, new versions, unusable files. It can be answered even while a window is
// loading. Texts and titles are given by id. A new box is shown on top of the open one and is answered first. A box disappears
// when all objects that wait for its answer are destroyed.
//
//     SysDialog::ShowMsgBox2(1002, {this, &NetGameManager::connect}, {this, &NetGameManager::_back});
class SysDialog : public Component {
    FIELDS(SysDialog, Component, m_Des, m_Title, m_ok, m_cancel, m_okone, m_CancelBtn, m_OkBtn, m_OneOkBtn)
public:
    using SysDialogCallBack = Slot<>;
    static inline Ref<SysDialog> mInstance;
    static void ShowMsgBox1(int err, Slot<> pressOK = {}, int title = -1);
    static void ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title = -1);
    static void ShowText(std::string text, Slot<> pressOK = {});  // like ShowMsgBox1, but with the text itself
    static void ReportUnusableFile(std::string file, Slot<> pressOK = {});  // unreadable, or with wrong content
    static void CloseMsgBox(int err);  // without calling anyone, if the question has become pointless

    void Show1(std::string str, std::string title, Slot<> pressOK);
    void Show2(std::string str, std::string title, Slot<> pressOK, Slot<> pressCancel);
    void ClickCancel();
    void ClickOK();
    void ClickOneOK();

    void Awake() override;
    void Update() override;

private:
    static bool IsAlive(const Slot<>& callback) { return static_cast<bool>(callback); }
    struct MsgBox {
        std::string text, title;
        bool singleButton = false;  // only OK
        std::vector<Slot<>> ok, cancel;  // callbacks of everyone who has opened this box
        bool IsOrphaned() const {  // whether all objects that wait for the answer have been destroyed
            return !(ok.empty() && cancel.empty()) && std::ranges::none_of(ok, IsAlive) && std::ranges::none_of(cancel, IsAlive);
        }
    };
    void Push(MsgBox box);
    void Show();
    void Close(bool confirmed);
    void ShowNext();

    Ref<Text> m_Des, m_Title, m_ok, m_cancel, m_okone;
    Ref<Button> m_CancelBtn, m_OkBtn, m_OneOkBtn;
    std::vector<MsgBox> m_msgBoxes;  // the last one is shown
};

constexpr int kUnusableFileText = 1100103;  // id of the text that reports an unusable file of the game

// Shows a message and waits until the player presses OK. The message disappears when its owner is destroyed.
Routine ShowMsgBoxAndWait(int err, Ref<Object> owner);
Routine ShowMsgBoxAndWait(std::string text, Ref<Object> owner);
