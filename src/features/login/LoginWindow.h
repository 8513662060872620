#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/Controls.h"

// The login screen: logs in through the channel, shows the notice, and enters the game. The launch sequence creates it directly,
// as there is no window manager yet.
class UI_LoginPanel : public Component {
    FIELDS(UI_LoginPanel, Component, m_ShowPlacardBtn, m_ShowLoginBtn, m_EnterGameBtn, m_FailedLoginBtn, m_NewBtn, m_LoginObj,
           m_InputAccount, m_InputPassword, m_passwordButton, m_LoginOKBtn, m_LoginCloseBtn, m_ForgotButton, m_MailObj,
           m_InputMail, m_ForgotOKButton, m_ForgotCancelButton, m_PlacardObj, m_PlacardContent, m_PlacardCloseBtn, m_ResVer,
           m_BottomTip, m_logo, m_loginCancel, m_loginOK, m_loginForgot, m_loginAcc, m_loginPwd, m_loginNew, m_noticeTitle,
           m_noticeClose, m_mailTitle, m_mailDes, m_mailOK, m_mailCancel)
public:
    static inline Ref<UI_LoginPanel> Active;

    // ---- For the launch sequence
    void LoginGame();
    void RefreshResVer();

    void FinishLogin(bool result);
    void ShowFailedLoginInfo();  // offers another attempt

    void Awake() override;
    void Start() override;

private:
    struct Credentials {
        std::string account, token, sdkToken;
    };

    void BindButtons();
    void ShowTexts();
    void SetSDKButton();
    Routine LoadResVersion();
    void ShowResVersion(const std::string& text);
    void TryLogin();
    void OfferRetry();
    void ShowStart();  // shows the notice and the button that starts the game
    void OnFailedLoginBtnClick();

    void ShowPlacardInfo();
    void PlacardOkClick();
    void EnterGameClick();
    void EnterGame();

    void LoginBtnClick();
    void LoginOKClick();
    void LoginCloseClick();
    void PasswordClick();
    void NewClick();
    void StartAsNewPlayer();
    void PressLogin(const Credentials& credentials);
    static void SetCredentials(const Credentials& credentials);
    void ForgotClick();
    void ForgotOKClick();
    void ForgotCancelClick();

    bool m_isLogin = false;
    std::optional<Credentials> m_previousCredentials;  // restored if the login with another account fails
    Ref<Button> m_ShowPlacardBtn, m_ShowLoginBtn, m_EnterGameBtn, m_FailedLoginBtn, m_NewBtn;
    Ref<Node> m_LoginObj;  // the form for account and password
    Ref<InputField> m_InputAccount, m_InputPassword;
    Ref<Button> m_passwordButton, m_LoginOKBtn, m_LoginCloseBtn, m_ForgotButton;
    Ref<Node> m_MailObj;  // the form for a forgotten password
    Ref<InputField> m_InputMail;
    Ref<Button> m_ForgotOKButton, m_ForgotCancelButton;
    Ref<Node> m_PlacardObj;  // the notice
    Ref<Text> m_PlacardContent;
    Ref<Button> m_PlacardCloseBtn;
    Ref<Text> m_ResVer, m_BottomTip;
    Ref<Image> m_logo;
    Ref<Text> m_loginCancel, m_loginOK, m_loginForgot, m_loginAcc, m_loginPwd, m_loginNew, m_noticeTitle, m_noticeClose,
        m_mailTitle, m_mailDes, m_mailOK, m_mailCancel;
};
