#pragma once
#include "features/activities/ActivityTab.h"
#include "ui/UIBaseForm.h"

class SignInCalendar;

// The sign-in calendar in a window of its own.
class UI_SignPanel : public UIBaseForm {
    FIELDS(UI_SignPanel, UIBaseForm, mCalendar, m_CloseBtn)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    Ref<SignInCalendar> mCalendar;
    Ref<Button> m_CloseBtn;
};

// The sign-in calendar on a page of the activity window.
class UI_SignInWin : public UI_ActivityPage {
    FIELDS(UI_SignInWin, UI_ActivityPage, mCalendar)
public:
    UI_SignInWin() : UI_ActivityPage({ActivityWinType::SignIn}) {}

protected:
    void UpdateWin(ActivityWinType page) override;

private:
    Ref<SignInCalendar> mCalendar;
};

// Announces the sign-in rewards. Its button opens the calendar's window.
class UI_SignInfoPanel : public UIBaseForm {
    FIELDS(UI_SignInfoPanel, UIBaseForm, m_SignBtn, m_CloseBtn, m_GetEffectRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void ClickSignBtn();
    void ClickCloseBtn();

    Ref<Button> m_SignBtn, m_CloseBtn;
    Ref<Node> m_GetEffectRoot;
};
