#pragma once
#include "platform/ui/Controls.h"
#include "ui/UIBaseForm.h"

// The settings: four tabs, and pages that open above them. The pages are components in the window's template. OnClickTag tells
// them which one to show.
class UI_OptionHelpPanel : public UIBaseForm {
    FIELDS(UI_OptionHelpPanel, UIBaseForm, mOptionTag, mHelpTag, mServerTag, mFeedbackTag, m_OptionWin, m_HelpWin, m_ServerWin,
           m_FeedbackWin, m_LanguageMaskWin, m_FeedbackMaskWin, mTitleDesc, m_CloseBtn, m_SubmitBtn, m_FeedbackMaskCloseBtn,
           m_CloseLanguageWinBtn)
public:
    enum Page { Options, Help, Server, Feedback, Language, ModifyPassword, SwitchAccount, RegisterAccount };
    enum RefreshReason { AccountChanged = 1 };
    static inline Ref<UI_OptionHelpPanel> m_Instance;

    Event<int> OnClickTag;  // this Page is to be shown
    Event<> OnInitChildWin;  // the window opens
    Event<> Refresh;  // the player's account has changed
    int SelectedServerId = 0;

    void OpenLanguageWin();
    void CloseLanguageWin();
    void OpenModifyPasswordWin();
    void OpenSwitchAccountWin();
    void OpenRegisterAccountWin();
    void OpenFeedbackInputWin(std::string content);  // for patches; the client itself sends no feedback

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    struct Tab {
        Ref<Toggle> toggle;
        Ref<Node> page;
        int title;
    };
    std::array<Tab, 4> Tabs() const;
    void OpenPanel();
    void ClickTogEvent(Ref<Node> button, bool on);
    void ClickSubmitFeedback();
    void CloseFeedbackMask();

    Ref<Toggle> mOptionTag, mHelpTag, mServerTag, mFeedbackTag;
    Ref<Node> m_OptionWin, m_HelpWin, m_ServerWin, m_FeedbackWin, m_LanguageMaskWin, m_FeedbackMaskWin;
    Ref<Text> mTitleDesc;
    Ref<Button> m_CloseBtn, m_SubmitBtn, m_FeedbackMaskCloseBtn, m_CloseLanguageWinBtn;
};

// Shows the login's notice again.
class UI_FeedbackWin : public Component {
    FIELDS(UI_FeedbackWin, Component, m_FeedbackContent)
public:
    void Start() override;

private:
    Ref<Text> m_FeedbackContent;
};
