/*
 * Shows a problem with a button and suspends the calling routine until the button is pressed.
 */
#include "start/LaunchPanel.h"

#include "hotpatch/Hotfix.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"

void LaunchPanel::Awake() {
    HOTFIX(Awake);
    m_Problem->SetActive(false);
    m_RetryBtn->SetActive(false);
}

Routine LaunchPanel::ShowErrorAndWait(std::string problem) {
    HOTFIX_ROUTINE(ShowErrorAndWait, problem);
    m_Title->SetActive(false);
    // This replaces the placeholder itself, so a panel can show only one problem.
    m_Problem->text = Format(m_Problem->text, problem);
    m_Problem->SetActive(true);
    m_RetryBtn->SetActive(true);
    bool pressed = false;
    const int id = m_RetryBtn->onClick.Subscribe(this, [&pressed] { pressed = true; });
    auto over = [&pressed] { return pressed; };
    co_await Until(over);
    // The handler refers to the local variable `pressed`, so it must not outlive this routine.
    m_RetryBtn->onClick.Unsubscribe(id);
}
