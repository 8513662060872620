/*
 * Keeps the open questions in a stack and shows the last one in a single box. The static calls
 * turn ids into texts and hand them to the instance, where Ask pushes the question and Show
 * displays it. A press gives the callback of the last question to Answer, which hides the box,
 * removes the question, calls back and then shows the one below, if one is left. Static calls made
 * before Awake has set mInstance are dropped.
 */
#include "ui/boxes/SysDialog.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

STATIC_FIELDS(SysDialog, mInstance)

void SysDialog::ShowMsgBox1(int err, Slot<> pressOK, int title) {
    HOTFIX_STATIC(SysDialog, ShowMsgBox1, err, pressOK, title);
    if (mInstance) mInstance->Show1(Utility::WithLineBreaks(Global::GetString(err)), Global::TextOf(title), pressOK);
}
void SysDialog::ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title) {
    HOTFIX_STATIC(SysDialog, ShowMsgBox2, err, pressOK, pressCancel, title);
    if (mInstance) mInstance->Show2(Utility::WithLineBreaks(Global::GetString(err)), Global::TextOf(title), pressOK, pressCancel);
}
Routine AskAndWait(int err, Ref<Object> owner) {
    auto pressed = std::make_shared<bool>(false);  // the box may outlive this routine
    SysDialog::ShowMsgBox1(err, {owner, [pressed] { *pressed = true; }});
    auto done = [&] { return *pressed; };
    co_await Until(done);
}

void SysDialog::Awake() {
    HOTFIX(Awake);
    // The first instance stays the one that the static calls use.
    if (!mInstance) mInstance = this;
    m_CancelBtn->onClick.Subscribe(this, &SysDialog::ClickCancel);
    m_OkBtn->onClick.Subscribe(this, &SysDialog::ClickOK);
    m_OneOkBtn->onClick.Subscribe(this, &SysDialog::ClickOneOK);
    SetActive(false);
}
void SysDialog::Start() {
    HOTFIX(Start);
    m_ok->text = m_okone->text = Global::GetString(5073);
    m_cancel->text = Global::GetString(5072);
}

// ---- Questions
void SysDialog::Show1(std::string str, std::string title, Slot<> pressOK) {
    HOTFIX(Show1, str, title, pressOK);
    // The last value is `asked`: a notice without a callback never counts as stale, so it is not
    // swept out with abandoned questions.
    Ask({str, title, true, pressOK, {}, bool(pressOK)});
}
void SysDialog::Show2(std::string str, std::string title, Slot<> pressOK, Slot<> pressCancel) {
    HOTFIX(Show2, str, title, pressOK, pressCancel);
    Ask({str, title, false, pressOK, pressCancel, pressOK || pressCancel});
}
void SysDialog::Ask(const Question& question) {
    HOTFIX(Ask, question);
    // Asked again, it takes the place of its first time.
    std::erase_if(m_questions,
                  [&](const Question& q) { return q.Stale() || (q.text == question.text && q.title == question.title); });
    m_questions.push_back(question);
    Show();
}
void SysDialog::Show() {
    HOTFIX(Show);
    const Question& question = m_questions.back();
    m_Des->text = question.text;
    m_Title->text = question.title;
    m_OneOkBtn->SetActive(question.one);
    m_OkBtn->SetActive(!question.one);
    m_CancelBtn->SetActive(!question.one);
    SetActive(true);
}

// ---- Answers: it is hidden before, as the callback may ask the next
void SysDialog::ClickCancel() {
    HOTFIX(ClickCancel);
    // The slot is copied because Answer removes the question that holds it before calling.
    if (!m_questions.empty()) Answer(Slot<>(m_questions.back().cancel));
}
void SysDialog::ClickOK() {
    HOTFIX(ClickOK);
    if (!m_questions.empty()) Answer(Slot<>(m_questions.back().ok));
}
void SysDialog::ClickOneOK() {
    HOTFIX(ClickOneOK);
    // Show1 stores its callback as `ok`, so both OK buttons give the same answer.
    ClickOK();
}
void SysDialog::Answer(const Slot<>& callback) {
    HOTFIX(Answer, callback);
    SetActive(false);
    m_questions.pop_back();
    Guarded([&] { callback.Call(); });
    // An asker may have gone while its question lay below. If the callback asked something new,
    // that is now the last and is shown again.
    std::erase_if(m_questions, [](const Question& q) { return q.Stale(); });
    if (!m_questions.empty()) Show();
}
