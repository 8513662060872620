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
void SysDialog::Say(std::string text, Slot<> pressOK) {
    HOTFIX_STATIC(SysDialog, Say, text, pressOK);
    if (mInstance) mInstance->Show1(Utility::WithLineBreaks(text), "", pressOK);
}
void SysDialog::TakeBack(int err) {
    HOTFIX_STATIC(SysDialog, TakeBack, err);
    if (!mInstance) return;
    const std::string text = Utility::WithLineBreaks(Global::GetString(err));
    std::erase_if(mInstance->m_questions, [&](const Question& q) { return q.text == text; });
    mInstance->ShowNext();
}
void SysDialog::TellUnusable(std::string file, Slot<> pressOK) {
    HOTFIX_STATIC(SysDialog, TellUnusable, file, pressOK);
    Say(Format(Global::GetString(kUnusableFile), file), pressOK);
}
static Routine UntilPressed(std::function<void(Slot<>)> ask, Ref<Object> owner) {
    auto pressed = std::make_shared<bool>(false);  // the message box may outlive this routine
    ask({owner, [pressed] { *pressed = true; }});
    auto done = [&] { return *pressed; };
    co_await Until(done);
}
Routine AskAndWait(int err, Ref<Object> owner) {
    return UntilPressed([err](const Slot<>& ok) { SysDialog::ShowMsgBox1(err, ok); }, std::move(owner));
}
Routine AskAndWait(std::string text, Ref<Object> owner) {
    return UntilPressed([text](const Slot<>& ok) { SysDialog::Say(text, ok); }, std::move(owner));
}

void SysDialog::Awake() {
    HOTFIX(Awake);
    if (!mInstance) mInstance = this;
    m_CancelBtn->onClick.Subscribe(this, &SysDialog::ClickCancel);
    m_OkBtn->onClick.Subscribe(this, &SysDialog::ClickOK);
    m_OneOkBtn->onClick.Subscribe(this, &SysDialog::ClickOneOK);
    SetActive(false);
}

// ---- Questions
static std::vector<Slot<>> Callbacks(const Slot<>& one) { return one ? std::vector{one} : std::vector<Slot<>>(); }
void SysDialog::Show1(std::string str, std::string title, Slot<> pressOK) {
    HOTFIX(Show1, str, title, pressOK);
    Ask({str, title, true, Callbacks(pressOK), {}});
}
void SysDialog::Show2(std::string str, std::string title, Slot<> pressOK, Slot<> pressCancel) {
    HOTFIX(Show2, str, title, pressOK, pressCancel);
    Ask({str, title, false, Callbacks(pressOK), Callbacks(pressCancel)});
}
// A question that is asked again moves to the top. Its answer goes to everyone who has asked.
void SysDialog::Ask(Question question) {
    HOTFIX(Ask, question);
    if (!m_questions.empty() && m_questions.back().text != question.text) {  // cancel a press that began on the previous question
        SetActive(false);
        EventSystem::Current()->EndLost();
    }
    std::erase_if(m_questions, [&](const Question& q) {
        if (q.text != question.text || q.title != question.title || q.one != question.one) return q.Stale();
        std::ranges::copy_if(q.ok, std::back_inserter(question.ok), Waits);
        std::ranges::copy_if(q.cancel, std::back_inserter(question.cancel), Waits);
        return true;
    });
    m_questions.push_back(std::move(question));
    Show();
}
void SysDialog::Show() {
    HOTFIX(Show);
    const Question& question = m_questions.back();
    m_Des->text = question.text;
    m_Title->text = question.title;
    m_ok->text = m_okone->text = Global::GetString(5073);
    m_cancel->text = Global::GetString(5072);
    m_OneOkBtn->SetActive(question.one);
    m_OkBtn->SetActive(!question.one);
    m_CancelBtn->SetActive(!question.one);
    SetActive(true);
}
void SysDialog::Update() {
    HOTFIX(Update);
    if (!m_questions.empty() && m_questions.back().Stale()) ShowNext();
}
void SysDialog::ShowNext() {
    HOTFIX(ShowNext);
    std::erase_if(m_questions, [](const Question& q) { return q.Stale(); });
    if (m_questions.empty()) SetActive(false);
    else Show();
}

// ---- Answers. The box is hidden before the callbacks run, as they may ask the next question.
void SysDialog::ClickCancel() {
    HOTFIX(ClickCancel);
    Answer(false);
}
void SysDialog::ClickOK() {
    HOTFIX(ClickOK);
    Answer(true);
}
void SysDialog::ClickOneOK() {
    HOTFIX(ClickOneOK);
    ClickOK();
}
void SysDialog::Answer(bool yes) {
    HOTFIX(Answer, yes);
    if (m_questions.empty()) return;
    EventSystem::EndTaps();  // ignore a second tap: the player has not read the next question yet
    SetActive(false);
    const Question question = std::move(m_questions.back());
    m_questions.pop_back();
    for (const Slot<>& who : yes ? question.ok : question.cancel) Guarded([&] { who.Call(); });
    ShowNext();
}
