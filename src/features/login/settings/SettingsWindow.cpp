/*
 * Runs the settings window: it switches between the four tabs and opens the pages above them. A
 * toggle leads to ClickTogEvent, which shows the tab's page and raises OnClickTag with its number.
 * The pages subscribe to that event and fill themselves when they see their own number, so the
 * window does not need to know their types. Account changes arrive through OnRefreshData and go
 * out as Refresh.
 */
#include "features/login/settings/SettingsWindow.h"

#include <algorithm>

#include "core/GameManager.h"
#include "data/GameData.h"
#include "hotpatch/Hotfix.h"
#include "ui/effects/HelpTagAni.h"

void UI_OptionHelpPanel::OnAwake() {
    HOTFIX(OnAwake);
    // Set first, because the pages reach the window through m_Instance in their own Awake.
    m_Instance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &UI_OptionHelpPanel::CloseUIForm);
    m_SubmitBtn->onClick.Subscribe(this, &UI_OptionHelpPanel::ClickSubmitFeedback);
    m_FeedbackMaskCloseBtn->onClick.Subscribe(this, &UI_OptionHelpPanel::CloseFeedbackMask);
    m_CloseLanguageWinBtn->onClick.Subscribe(this, &UI_OptionHelpPanel::CloseLanguageWin);
    for (const Tab& tab : Tabs()) {
        tab.toggle->onChange.Subscribe(this, [this](bool on, Toggle& toggle) { ClickTogEvent(toggle.node(), on); });
        for (const Ref<Text>& caption : tab.toggle->node().Below<Text>(true)) caption->text = Show(tab.title);
    }
}

// The order must be that of Page, since ClickTogEvent sends a tab's index as its page number. The
// server tab is at index 2, which equals Page::Server.
std::array<UI_OptionHelpPanel::Tab, 4> UI_OptionHelpPanel::Tabs() const {  // indexed by Page
    HOTFIX(Tabs);
    return {{{mOptionTag, m_OptionWin, 5041},
             {mHelpTag, m_HelpWin, 5032},
             {mServerTag, m_ServerWin, 5066},
             {mFeedbackTag, m_FeedbackWin, 5002}}};
}

// ---- Opening
void UI_OptionHelpPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    OpenPanel();
}

void UI_OptionHelpPanel::OpenPanel() {
    HOTFIX(OpenPanel);
    // Closes what a previous visit may have left open above the tabs.
    CloseFeedbackMask();
    CloseLanguageWin();
    OnInitChildWin.Raise();
    for (const Tab& tab : Tabs()) {
        tab.toggle->SetOn(tab.toggle == mOptionTag);
        tab.page->SetActive(tab.toggle == mOptionTag);
    }
    ClickTogEvent(mOptionTag->node(), true);  // SetOn raises no event for a tab that was already on
}

void UI_OptionHelpPanel::ClickTogEvent(Ref<Node> button, bool on) {
    HOTFIX(ClickTogEvent, button, on);
    // One copy serves the whole method. Tabs() builds a new array on each call, so the comparison
    // of addresses below works only within this one.
    const auto tabs = Tabs();
    const auto clicked = std::ranges::find_if(tabs, [&](const Tab& tab) { return Ref<Node>(tab.toggle->node()) == button; });
    if (clicked == tabs.end()) return;
    clicked->page->SetActive(on);
    // A tab that goes off just hides its page. The title, the buttons and the event belong to the
    // tab that goes on.
    if (!on) return;
    for (const Tab& tab : tabs) tab.toggle->node().GetOrAdd<HelpTagAni>()->SetBtnState(&tab == &*clicked);
    mTitleDesc->text = Show(clicked->title);
    // Raised last, when the page is already active and can fill itself.
    OnClickTag.Raise(static_cast<int>(clicked - tabs.begin()));
}

void UI_OptionHelpPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Other refresh reasons are ignored.
    if (data.GetInteger(0) == AccountChanged) Refresh.Raise();
}

// ---- Pages that cover the tabs
void UI_OptionHelpPanel::OpenLanguageWin() {
    HOTFIX(OpenLanguageWin);
    m_LanguageMaskWin->SetActive(true);
    // Language is not one of the tabs, so the tab below stays selected and is visible again after
    // closing.
    OnClickTag.Raise(Language);
}

void UI_OptionHelpPanel::CloseLanguageWin() {
    HOTFIX(CloseLanguageWin);
    m_LanguageMaskWin->SetActive(false);
}

void UI_OptionHelpPanel::OpenModifyPasswordWin() {
    HOTFIX(OpenModifyPasswordWin);
    // The window has no node for the account pages. They open themselves when they see their
    // number.
    OnClickTag.Raise(ModifyPassword);
}

void UI_OptionHelpPanel::OpenSwitchAccountWin() {
    HOTFIX(OpenSwitchAccountWin);
    OnClickTag.Raise(SwitchAccount);
}

void UI_OptionHelpPanel::OpenRegisterAccountWin() {
    HOTFIX(OpenRegisterAccountWin);
    OnClickTag.Raise(RegisterAccount);
}

void UI_OptionHelpPanel::OpenFeedbackInputWin(std::string content) {
    HOTFIX(OpenFeedbackInputWin, content);
    m_FeedbackMaskWin->SetActive(true);
}

void UI_OptionHelpPanel::ClickSubmitFeedback() {
    HOTFIX(ClickSubmitFeedback);
    m_FeedbackMaskWin->SetActive(false);  // patches send the feedback
}

void UI_OptionHelpPanel::CloseFeedbackMask() {
    HOTFIX(CloseFeedbackMask);
    m_FeedbackMaskWin->SetActive(false);
}

void UI_FeedbackWin::Start() {
    HOTFIX(Start);
    m_FeedbackContent->text = GameManager::GameData()->m_loginnotice;
}
