#pragma once
#include "platform/ui/Controls.h"

// Base of the pages above the settings that change the player's account. A page opens when the settings window shows its number
// (UI_OptionHelpPanel::Page). It closes when the player closes it or the login server has accepted the change.
class AccountPage : public Component {
    FIELDS(AccountPage, Component, mModifyWin, mConfirmBtn, mCancelBtn, mCloseBtn)
public:
    void CloseWin();
    void Awake() override;

protected:
    explicit AccountPage(int page) : m_page(page) {}
    virtual void Open() = 0;
    virtual void ClickConfirmBtn() = 0;

private:
    void InitModifyPasswordWin(int idx);

    int m_page;
    Ref<Node> mModifyWin;
    Ref<Button> mConfirmBtn, mCancelBtn, mCloseBtn;
};

// Registers a guest's account with an email address and a password.
class UI_RegisterAccountWin : public AccountPage {
    FIELDS(UI_RegisterAccountWin, AccountPage, mMailIF, mNewPassIF, mRepeatIF, m_Title, m_Mail, m_Pass, m_Repeat,
           m_ConfirmBtnText, m_CancelText)
public:
    UI_RegisterAccountWin();
    void Awake() override;

protected:
    void Open() override;
    void ClickConfirmBtn() override;

private:
    Ref<InputField> mMailIF, mNewPassIF, mRepeatIF;
    Ref<Text> m_Title, m_Mail, m_Pass, m_Repeat, m_ConfirmBtnText, m_CancelText;
};

// Changes the password, and also the account's name if the player has opened the lock.
class UI_ModifyPasswordWin : public AccountPage {
    FIELDS(UI_ModifyPasswordWin, AccountPage, mOldPassIF, mNewPassIF, mRepeatIF, m_NewAccount, m_lock, m_unlock, m_title,
           m_OldPass, m_NewAccountText, m_NewPass, m_Repeat, m_ConfirmText, m_CancelText)
public:
    UI_ModifyPasswordWin();
    void Awake() override;

protected:
    void Open() override;
    void ClickConfirmBtn() override;

private:
    void AccountLockBtn();
    void SetLockState(bool isLock);

    bool IsLock = true;
    Ref<InputField> mOldPassIF, mNewPassIF, mRepeatIF, m_NewAccount;
    Ref<Image> m_lock, m_unlock;
    Ref<Text> m_title, m_OldPass, m_NewAccountText, m_NewPass, m_Repeat, m_ConfirmText, m_CancelText;
};

// Restarts the game with another account.
class UI_SwitchAccountWin : public AccountPage {
    FIELDS(UI_SwitchAccountWin, AccountPage, mMailIF, mPassIF, m_title, m_Account, m_Pass, m_Confirm, m_Cancel)
public:
    UI_SwitchAccountWin();
    void Awake() override;

protected:
    void Open() override;
    void ClickConfirmBtn() override;

private:
    Ref<InputField> mMailIF, mPassIF;
    Ref<Text> m_title, m_Account, m_Pass, m_Confirm, m_Cancel;
};
