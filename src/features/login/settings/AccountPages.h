#pragma once
#include "platform/ui/Controls.h"

// A small page over the settings for the player's own account. It opens by its number and stays until it is closed or the
// login server has agreed.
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

// Gives the account of a guest a mail address and a password.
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

// Changes the password, and once the lock is open the account's name too.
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

// Starts the game anew with another account.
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
