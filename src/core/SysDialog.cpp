/*
 * Keeps a stack of message boxes and shows the last one in a single window. The static functions
 * look up the text and do nothing while no instance exists; through Show1 or Show2 they reach
 * Push, which merges a repeated box with its earlier entry and displays it. A button press ends in
 * Close, which removes the top box, runs its callbacks and lets ShowNext bring back the box below.
 * Update watches the top box and moves on once nobody waits for its answer any more.
 */
#include "core/SysDialog.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Text.h"

void SysDialog::ShowMsgBox1(int err, Slot<> pressOK, int title) {
    HOTFIX_STATIC(SysDialog, ShowMsgBox1, err, pressOK, title);
    if (mInstance) mInstance->Show1(Utility::WithLineBreaks(Global::GetString(err)), Global::TextOf(title), pressOK);
}

void SysDialog::ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title) {
    HOTFIX_STATIC(SysDialog, ShowMsgBox2, err, pressOK, pressCancel, title);
    if (mInstance) mInstance->Show2(Utility::WithLineBreaks(Global::GetString(err)), Global::TextOf(title), pressOK, pressCancel);
}

void SysDialog::ShowText(std::string text, Slot<> pressOK) {
    HOTFIX_STATIC(SysDialog, ShowText, text, pressOK);
    if (mInstance) mInstance->Show1(Utility::WithLineBreaks(text), "", pressOK);
}

void SysDialog::CloseMsgBox(int err) {
    HOTFIX_STATIC(SysDialog, CloseMsgBox, err);
    if (!mInstance) return;
    // Boxes are recognised by their final text, so the id goes through the same lookup and
    // line-break conversion as in ShowMsgBox1. Every box with this text is removed, whatever its
    // title or buttons.
    const std::string text = Utility::WithLineBreaks(Global::GetString(err));
    std::erase_if(mInstance->m_msgBoxes, [&](const MsgBox& other) { return other.text == text; });
    mInstance->ShowNext();
}

void SysDialog::ReportUnusableFile(std::string file, Slot<> pressOK) {
    HOTFIX_STATIC(SysDialog, ReportUnusableFile, file, pressOK);
    ShowText(Format(Global::GetString(kUnusableFileText), file), pressOK);
}

// Takes its parameters by value: they are kept with the suspended coroutine, while references
// could dangle after the first wait. Binding the callback to the owner makes the box disappear
// with it.
static Routine UntilPressed(std::function<void(Slot<>)> show, Ref<Object> owner) {
    auto pressed = std::make_shared<bool>(false);  // the message box may outlive this routine
    show({owner, [pressed] { *pressed = true; }});
    auto done = [&] { return *pressed; };
    co_await Until(done);
}

Routine ShowMsgBoxAndWait(int err, Ref<Object> owner) {
    return UntilPressed([err](const Slot<>& ok) { SysDialog::ShowMsgBox1(err, ok); }, std::move(owner));
}

Routine ShowMsgBoxAndWait(std::string text, Ref<Object> owner) {
    return UntilPressed([text](const Slot<>& ok) { SysDialog::ShowText(text, ok); }, std::move(owner));
}

void SysDialog::Awake() {
    HOTFIX(Awake);
    if (!mInstance) mInstance = this;
    m_CancelBtn->onClick.Subscribe(this, &SysDialog::ClickCancel);
    m_OkBtn->onClick.Subscribe(this, &SysDialog::ClickOK);
    m_OneOkBtn->onClick.Subscribe(this, &SysDialog::ClickOneOK);
    SetActive(false);
}

// ---- Opening
static std::vector<Slot<>> Callbacks(const Slot<>& callback) { return callback ? std::vector{callback} : std::vector<Slot<>>(); }

// Without a callback both lists stay empty, and IsOrphaned never reports such a box as abandoned,
// because nobody was waiting for it in the first place.
void SysDialog::Show1(std::string str, std::string title, Slot<> pressOK) {
    HOTFIX(Show1, str, title, pressOK);
    Push({str, title, true, Callbacks(pressOK), {}});
}

void SysDialog::Show2(std::string str, std::string title, Slot<> pressOK, Slot<> pressCancel) {
    HOTFIX(Show2, str, title, pressOK, pressCancel);
    Push({str, title, false, Callbacks(pressOK), Callbacks(pressCancel)});
}

// A box that is opened again moves to the top. Its answer goes to everyone who has opened it.
void SysDialog::Push(MsgBox box) {
    HOTFIX(Push, box);
    if (!m_msgBoxes.empty() && m_msgBoxes.back().text != box.text) {  // cancel a press that began on the previous box
        SetActive(false);
        EventSystem::Current()->ReleaseInactive();
    }
    // The predicate also collects: on a match, the living callbacks of the old entry are appended
    // to the new box and the old entry goes. Opening the same box with callback A and then with B
    // leaves one entry that calls B, then A. Orphaned boxes with other contents are dropped in the
    // same pass.
    std::erase_if(m_msgBoxes, [&](const MsgBox& other) {
        if (other.text != box.text || other.title != box.title || other.singleButton != box.singleButton)
            return other.IsOrphaned();
        std::ranges::copy_if(other.ok, std::back_inserter(box.ok), IsAlive);
        std::ranges::copy_if(other.cancel, std::back_inserter(box.cancel), IsAlive);
        return true;
    });
    m_msgBoxes.push_back(std::move(box));
    Show();
}

void SysDialog::Show() {
    HOTFIX(Show);
    if (m_msgBoxes.empty()) throw std::logic_error("no message box to show");
    const MsgBox& box = m_msgBoxes.back();
    m_Des->text = box.text;
    m_Title->text = box.title;
    m_ok->text = m_okone->text = Global::GetString(5073);  // "OK"
    m_cancel->text = Global::GetString(5072);  // "Cancel"
    m_OneOkBtn->SetActive(box.singleButton);
    m_OkBtn->SetActive(!box.singleButton);
    m_CancelBtn->SetActive(!box.singleButton);
    SetActive(true);
}

void SysDialog::Update() {
    HOTFIX(Update);
    // Tests only the top box. Orphans further down are not visible and go when ShowNext or Push
    // next runs.
    if (!m_msgBoxes.empty() && m_msgBoxes.back().IsOrphaned()) ShowNext();
}

void SysDialog::ShowNext() {
    HOTFIX(ShowNext);
    // Removes orphans at every depth, so that Show does not bring up a question whose askers are
    // all gone.
    std::erase_if(m_msgBoxes, [](const MsgBox& other) { return other.IsOrphaned(); });
    if (m_msgBoxes.empty()) SetActive(false);
    else Show();
}

// ---- Buttons. The box is hidden before the callbacks run, as they may open the next box.
void SysDialog::ClickCancel() {
    HOTFIX(ClickCancel);
    Close(false);
}

void SysDialog::ClickOK() {
    HOTFIX(ClickOK);
    Close(true);
}

void SysDialog::ClickOneOK() {
    HOTFIX(ClickOneOK);
    ClickOK();
}

void SysDialog::Close(bool confirmed) {
    HOTFIX(Close, confirmed);
    if (m_msgBoxes.empty()) return;
    EventSystem::IgnoreSecondTap();  // ignore a second tap: the player has not read the next box yet
    SetActive(false);
    // The box leaves the list before any callback runs. A callback may call Push, which changes
    // the list, and if it asks the same question again, this becomes a new entry instead of
    // merging with the answered one.
    const MsgBox box = std::move(m_msgBoxes.back());
    m_msgBoxes.pop_back();
    for (const Slot<>& callback : confirmed ? box.ok : box.cancel) Guarded([&] { callback.Call(); });
    // If a callback has opened a box, that one is now last and is shown; otherwise the box below
    // returns, or the window stays hidden.
    ShowNext();
}
