/*
 * Runs the login screen from the first connection until the game is entered. LoginGame connects to
 * the login server, then TryLogin asks the SDK to log in and sets a timer that offers a retry.
 * FinishLogin takes the result, and the first success sets m_isLogin and brings up the start
 * buttons and the notice. A change of account goes through PressLogin, which puts other
 * credentials into the SDK and keeps the earlier ones until FinishLogin discards or restores them.
 * Entering the game and closing the account form both depend on m_isLogin.
 */
#include "features/login/LoginWindow.h"

#include "core/GameManager.h"
#include "core/HexColor.h"
#include "core/SysDialog.h"
#include "core/TextOrDefault.h"
#include "data/GameData.h"
#include "features/login/PackageSetting.h"
#include "hotpatch/Hotfix.h"
#include "loading/LoadManager.h"
#include "loading/LoadScene.h"
#include "net/LoginManager.h"
#include "platform/base/Format.h"
#include "sdk/SDK.h"
#include "ui/Captions.h"
#include "ui/GlobalUI.h"
#include "ui/tips/TopTips.h"

struct ResVersion {  // content of the table "ResVersion"
    FIELDS(ResVersion, void, ver)
    std::string ver;
};

struct logintext {  // package setting: style of the texts on the background
    FIELDS(logintext, void, outline, color, efcolor)
    int outline = 0;
    // color is for the text itself, efcolor for its outline.
    std::string color, efcolor;
};

// ---- Opening
void UI_LoginPanel::Awake() {
    HOTFIX(Awake);
    Active = this;
    BindButtons();
    ShowTexts();
    SetSDKButton();
}

void UI_LoginPanel::BindButtons() {
    HOTFIX(BindButtons);
    // This button may be absent; ShowFailedLoginInfo then uses a message box instead.
    if (m_FailedLoginBtn) {
        m_FailedLoginBtn->SetActive(false);
        m_FailedLoginBtn->onClick.Subscribe(this, &UI_LoginPanel::OnFailedLoginBtnClick);
    }
    m_PlacardCloseBtn->onClick.Subscribe(this, &UI_LoginPanel::PlacardOkClick);
    m_ShowPlacardBtn->onClick.Subscribe(this, &UI_LoginPanel::ShowPlacardInfo);
    m_ShowLoginBtn->onClick.Subscribe(this, &UI_LoginPanel::LoginBtnClick);
    m_EnterGameBtn->onClick.Subscribe(this, &UI_LoginPanel::EnterGameClick);
    m_LoginCloseBtn->onClick.Subscribe(this, &UI_LoginPanel::LoginCloseClick);
    m_LoginOKBtn->onClick.Subscribe(this, &UI_LoginPanel::LoginOKClick);
    m_passwordButton->onClick.Subscribe(this, &UI_LoginPanel::PasswordClick);
    m_NewBtn->onClick.Subscribe(this, &UI_LoginPanel::NewClick);
    m_ForgotButton->onClick.Subscribe(this, &UI_LoginPanel::ForgotClick);
    m_ForgotCancelButton->onClick.Subscribe(this, &UI_LoginPanel::ForgotCancelClick);
    m_ForgotOKButton->onClick.Subscribe(this, &UI_LoginPanel::ForgotOKClick);
}

// The text gets its colour even if its node has no Outline; only the outline's part of the style
// is skipped then.
static void ApplyStyle(const Ref<Text>& text, const logintext& style) {
    text->color = GetColorFromHex(style.color);
    Ref<Outline> outline = text->node().Get<Outline>();
    if (!outline) return;
    outline->SetEnabled(style.outline == 1);
    outline->color = GetColorFromHex(style.efcolor);
}

void UI_LoginPanel::ShowTexts() {
    HOTFIX(ShowTexts);
    SetCaptions({{m_loginCancel, 5072},
                 {m_loginOK, 1061},
                 {m_loginForgot, 1089},
                 {m_loginAcc, 1060},
                 {m_loginPwd, 1058},
                 {m_loginNew, 1102},
                 {m_noticeTitle, 5002},
                 {m_noticeClose, 5073},
                 {m_mailTitle, 1090},
                 {m_mailDes, 1091},
                 {m_mailOK, 5073},
                 {m_mailCancel, 5072}});
    m_ResVer->text.clear();
    auto style = PackageSetting<logintext>("Text");
    // Without a "Text" setting both texts keep the look they already have.
    if (!style) return;
    ApplyStyle(m_ResVer, *style);
    ApplyStyle(m_BottomTip, *style);
}

void UI_LoginPanel::SetSDKButton() {
    HOTFIX(SetSDKButton);
    m_ShowLoginBtn->SetActive(false);  // the channels have their own login
}

void UI_LoginPanel::Start() {
    HOTFIX(Start);
    RefreshResVer();
}

// ---- The version of the game's files
void UI_LoginPanel::RefreshResVer() {
    HOTFIX(RefreshResVer);
    StartRoutine(LoadResVersion());
}

Routine UI_LoginPanel::LoadResVersion() {
    HOTFIX_ROUTINE(LoadResVersion);
    co_await NextFrame();
    LoadManager::LoadTable("Table/ResVersion", {this, &UI_LoginPanel::ShowResVersion});
}

// A ver of "1.2" is shown as "Ver:1.2". An empty one leaves the label blank instead of showing the
// bare prefix.
void UI_LoginPanel::ShowResVersion(const std::string& text) {
    HOTFIX(ShowResVersion, text);
    const std::string ver = Json::To<ResVersion>(text).ver;
    m_ResVer->text = ver.empty() ? "" : Format("Ver:{0}", ver);
}

// ---- Login
static constexpr int kNoText = -1;

// Does nothing once the launch screen is gone, so callers need not check for it.
static void ShowProgress(int text) {
    Ref<LoadScene> screen = LoadScene::Active;
    if (!screen) return;
    screen->ShowProgressBar(false);
    screen->SetProgressText(text);
}

// The address is read from GameData, so the launch server's response must have been stored before
// this is called.
void UI_LoginPanel::LoginGame() {
    HOTFIX(LoginGame);
    const GameData& data = *GameManager::GameData();
    GameManager::Login()->connectLogin(data.m_loginip, data.m_loginport);
    TryLogin();
}

void UI_LoginPanel::TryLogin() {
    HOTFIX(TryLogin);
    // A retry that is clicked after a login has succeeded must not begin another one.
    if (m_isLogin) return;
    ShowProgress(1098);
    constexpr double kTimeout = 15;  // seconds
    // Cancelling first keeps a single timer. An attempt begun 10 seconds after another gets its
    // full 15 seconds, where the old timer would have offered a retry after 5.
    CancelCall(&UI_LoginPanel::OfferRetry);
    Call(&UI_LoginPanel::OfferRetry, kTimeout);
    SDK::current()->Login({this, &UI_LoginPanel::FinishLogin});
}

// Called if the channel has not responded in time. Its response is still accepted later. No retry is needed while the login
// session waits for its server, as it repeats the login itself.
void UI_LoginPanel::OfferRetry() {
    HOTFIX(OfferRetry);
    if (!GameManager::Login()->iswaiting()) ShowFailedLoginInfo();
}

void UI_LoginPanel::FinishLogin(bool result) {
    HOTFIX(FinishLogin, result);
    // The channel has answered, whether well or badly, so the timer must not offer a retry on top
    // of it.
    CancelCall(&UI_LoginPanel::OfferRetry);
    // Takes the saved credentials and empties the member in one step, so they are restored at most
    // once. After a success they are just dropped.
    const auto previous = std::exchange(m_previousCredentials, std::nullopt);
    if (!result) {
        if (previous) SetCredentials(*previous);
        // If only a change of account failed, the player is still logged in and no retry is
        // offered.
        if (!m_isLogin) ShowFailedLoginInfo();
        return;
    }
    // exchange returns the old value, so this is true for the first success only. Later ones leave
    // the start view alone and do not reopen the notice.
    const bool isFirstLogin = !std::exchange(m_isLogin, true);
    if (isFirstLogin) ShowStart();
    // Has to come after m_isLogin is set, because LoginCloseClick returns early while it is false.
    if (m_LoginObj->Active()) LoginCloseClick();
}

void UI_LoginPanel::ShowStart() {
    HOTFIX(ShowStart);
    if (m_FailedLoginBtn) m_FailedLoginBtn->SetActive(false);
    m_ShowPlacardBtn->SetActive(true);
    m_ShowLoginBtn->SetActive(true);
    // Has the last word on the login button, which was switched on just before: as written here,
    // it hides it again.
    SetSDKButton();
    m_EnterGameBtn->SetActive(true);
    m_NewBtn->SetActive(GameManager::OpenGM());
    ShowProgress(kNoText);
    if (LoadScene::Active) LoadScene::Active->ShowStartText(true);
    ShowPlacardInfo();
}

// Both ways lead to TryLogin: the button through its click handler, the message box directly.
void UI_LoginPanel::ShowFailedLoginInfo() {
    HOTFIX(ShowFailedLoginInfo);
    ShowProgress(kNoText);
    if (m_FailedLoginBtn) m_FailedLoginBtn->SetActive(true);
    else SysDialog::ShowMsgBox1(1009, {this, &UI_LoginPanel::TryLogin});
}

void UI_LoginPanel::OnFailedLoginBtnClick() {
    HOTFIX(OnFailedLoginBtnClick);
    m_FailedLoginBtn->SetActive(false);
    TryLogin();
}

// ---- Notice
void UI_LoginPanel::ShowPlacardInfo() {
    HOTFIX(ShowPlacardInfo);
    m_PlacardObj->SetActive(true);
    // The text is stored when the login answer is read, so it is filled only after a login.
    m_PlacardContent->text = GameManager::GameData()->m_loginnotice;
}

void UI_LoginPanel::PlacardOkClick() {
    HOTFIX(PlacardOkClick);
    m_PlacardObj->SetActive(false);
}

// ---- Entering the game
void UI_LoginPanel::EnterGameClick() {
    HOTFIX(EnterGameClick);
    if (!m_isLogin) return;
    // With m_showrestip set, the player first chooses between entering the game and quitting the
    // application.
    if (GameManager::GameData()->m_showrestip)
        SysDialog::ShowMsgBox2(30009, {this, &UI_LoginPanel::EnterGame}, &GameManager::QuitApplication, 30010);
    else EnterGame();
}

void UI_LoginPanel::EnterGame() {
    HOTFIX(EnterGame);
    // The launch screen is optional here; StartGame runs with or without it.
    if (Ref<LoadScene> screen = LoadScene::Active) {
        screen->SetProgressText(1092);
        if (GlobalUI::Active) screen->ChangeParent(GlobalUI::Active->m_loadingroot);  // keeps it while the scene changes
    }
    GameManager::Manager()->StartGame();
}

// ---- Changing the account
void UI_LoginPanel::LoginBtnClick() {
    HOTFIX(LoginBtnClick);
    m_LoginObj->SetActive(true);
    // The game cannot be started while the form is open. LoginCloseClick enables the button again.
    m_EnterGameBtn->SetEnabled(false);
    if (Ref<LoadScene> screen = LoadScene::Active) {
        screen->ShowProgressText(false);
        screen->ShowStartText(false);
    }
    m_InputAccount->SetValue(SDK::current()->m_account);
    m_InputPassword->SetValue("");  // not the stored password: a button can make the field readable
}

void UI_LoginPanel::LoginCloseClick() {
    HOTFIX(LoginCloseClick);
    // Before the first successful login the close button has no effect and the form stays open.
    if (!m_isLogin) return;
    m_LoginObj->SetActive(false);
    m_EnterGameBtn->SetEnabled(true);
    if (Ref<LoadScene> screen = LoadScene::Active) {
        screen->ShowProgressText(true);
        screen->ShowStartText(true);
    }
}

void UI_LoginPanel::LoginOKClick() {
    HOTFIX(LoginOKClick);
    if (m_InputAccount->Value().empty()) return TopTips::ShowTopTips(1013);
    if (m_InputPassword->Value().empty()) return TopTips::ShowTopTips(1014);
    // The typed password takes the place of the token, while the SDK's present sdkToken is passed
    // on unchanged.
    PressLogin({m_InputAccount->Value(), m_InputPassword->Value(), SDK::current()->m_sdkToken});
}

void UI_LoginPanel::PasswordClick() {
    HOTFIX(PasswordClick);
    const bool isHidden = m_InputPassword->kind == InputField::Password;
    m_InputPassword->kind = isHidden ? InputField::Plain : InputField::Password;
    m_InputPassword->Focus();
}

void UI_LoginPanel::NewClick() {
    HOTFIX(NewClick);
    const SDK& sdk = *SDK::current();
    // With m_switch set there is no question: the SDK's switch account is used at once, and its
    // one token fills both token fields.
    if (sdk.m_switch) return PressLogin({sdk.m_switch_account, sdk.m_switch_token, sdk.m_switch_token});
    // Asks first, as the screen does not show which player will enter the game.
    const Slot<> begin(this, &UI_LoginPanel::StartAsNewPlayer);
    // Without an account there is nothing to leave, and without a dialog nothing can be asked, so
    // both cases begin directly.
    if (sdk.m_account.empty() || !SysDialog::mInstance) return begin.Call();
    SysDialog::mInstance->Show2(TextOrDefault(2099069, "以新玩家的身份重新开始，离开现在的角色吗？"), "", begin, {});
}

void UI_LoginPanel::StartAsNewPlayer() {
    HOTFIX(StartAsNewPlayer);
    // Account, token and sdkToken all become empty strings; PressLogin keeps the present values in
    // case the login fails.
    PressLogin({});
}

void UI_LoginPanel::PressLogin(const Credentials& credentials) {
    HOTFIX(PressLogin, credentials);
    SDK& sdk = *SDK::current();
    // Saved only if nothing is saved yet, and before SetCredentials overwrites the values. A
    // player on account A who tries B and then C before any answer gets A back after a failure,
    // not B.
    if (!m_previousCredentials) m_previousCredentials = {sdk.m_account, sdk.m_token, sdk.m_sdkToken};
    SetCredentials(credentials);
    sdk.LoginCallback();
}

void UI_LoginPanel::SetCredentials(const Credentials& credentials) {
    HOTFIX_STATIC(UI_LoginPanel, SetCredentials, credentials);
    SDK& sdk = *SDK::current();
    sdk.m_account = credentials.account;
    sdk.m_token = credentials.token;
    sdk.m_sdkToken = credentials.sdkToken;
}

// ---- Forgotten password
void UI_LoginPanel::ForgotClick() {
    HOTFIX(ForgotClick);
    m_MailObj->SetActive(true);
}

void UI_LoginPanel::ForgotCancelClick() {
    HOTFIX(ForgotCancelClick);
    m_MailObj->SetActive(false);
}

void UI_LoginPanel::ForgotOKClick() {
    HOTFIX(ForgotOKClick);
    if (m_InputMail->Value().empty()) return TopTips::ShowTopTips(1065);
    // The form stays open after sending; ForgotCancelClick closes it.
    GameManager::Login()->sendmsg(LOGIN_MSG_ID::FIND_PWD, {{"acc", m_InputMail->Value()}});
}
