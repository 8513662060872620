/*
 * Brings the server's sign-in state to the windows that show it. The SignInfo handler stores the
 * state in the player's data and then refreshes the calendar's own window, the main window's red
 * point and the activity page. The window and the page keep no copy of the state: they only pass
 * the update on to their calendar. The announcement is a separate pop-up that leads to the
 * calendar's window.
 */
#include "features/activities/SignInWindows.h"

#include "data/GameConfigData.h"
#include "features/activities/SignInCalendar.h"
#include "net/MessageHandler.h"
#include "platform/ui/Button.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

template struct Registered<UI_SignInWin>;  // registers the class, which only its template uses

// ---- The calendar's window and page
void UI_SignPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &UI_SignPanel::CloseUIForm);
}

void UI_SignPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mCalendar->UpdateScrollData();
}

void UI_SignPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    mCalendar->UpdateScrollData();
}

void UI_SignInWin::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    mCalendar->UpdateScrollData();
}

// ---- The announcement
void UI_SignInfoPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_SignBtn->onClick.Subscribe(this, &UI_SignInfoPanel::ClickSignBtn);
    m_CloseBtn->onClick.Subscribe(this, &UI_SignInfoPanel::ClickCloseBtn);
}

void UI_SignInfoPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Switched on at each opening because ClickCloseBtn switches it off.
    m_GetEffectRoot->SetActive(true);
}

void UI_SignInfoPanel::ClickSignBtn() {
    HOTFIX(ClickSignBtn);
    // Goes through ClickCloseBtn, so that the effect is switched off as well as the window closed.
    ClickCloseBtn();
    UIManager::ShowUIForms(UIFormConst::SignPanel);
}

void UI_SignInfoPanel::ClickCloseBtn() {
    HOTFIX(ClickCloseBtn);
    m_GetEffectRoot->SetActive(false);
    CloseUIForm();
}

// ---- Messages
// The server sends this without a request: on entering the game, after each claim and when a countdown has ended.
ON_MESSAGE(SignInfo) {
    // After an error the stored state and the running countdown stay as they were.
    if (ShowError(msg)) return;
    const JsonData& info = msg["signInInfo"];
    LoginSignInData signIn;
    signIn.curIndex = info["signInPos"];
    signIn.curStatus = info["signInStatus"];
    // The timer and the state are both stored before the refreshes below, which would otherwise
    // draw the previous day.
    Player().m_TimerManager.SetTimer(GameConfigData::LoginAwardTime, info["timeSec"].As<std::int64_t>());
    Player().mCurSignInfo = signIn;
    UIManager::RefreshUIForms(UIFormConst::SignPanel);
    RefreshMainWindow(RefreshMain::WonderfulActivityRedPoint);
    UIManager::RefreshUIForms(UIFormConst::Activity, {RefreshActivity::Page});
}

ON_MESSAGE(SignReceiveAward) {
    if (!ShowError(msg)) GetTips::ShowGetTips(msg["itemId"], msg["itemNum"]);
}
