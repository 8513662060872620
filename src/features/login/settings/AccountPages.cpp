/*
 * Drives the three account pages of the settings window: registering, changing the password or
 * name, and switching the account. The shared base listens to the window's events, shows the page
 * whose number matches the clicked tag and calls its Open, which resets the fields. A click on
 * confirm checks the input and then sends a request to the login server or, for a switch, calls
 * the game manager. The first two pages stay open after sending and close when the window raises
 * Refresh.
 */
#include "features/login/settings/AccountPages.h"

#include "core/GameManager.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "features/login/settings/SettingsWindow.h"
#include "hotpatch/Hotfix.h"
#include "net/LoginManager.h"
#include "sdk/SDK.h"
#include "ui/Captions.h"
#include "ui/tips/TopTips.h"

// The derived pages call this from their own Awake. The window's m_Instance must be set by then,
// as the page attaches itself to its events here.
void AccountPage::Awake() {
    HOTFIX(Awake);
    mConfirmBtn->onClick.Subscribe(this, &AccountPage::ClickConfirmBtn);
    mCancelBtn->onClick.Subscribe(this, &AccountPage::CloseWin);
    mCloseBtn->onClick.Subscribe(this, &AccountPage::CloseWin);
    Ref<UI_OptionHelpPanel> window = UI_OptionHelpPanel::m_Instance;
    window->OnClickTag.Subscribe(this, &AccountPage::InitModifyPasswordWin);
    window->OnInitChildWin.Subscribe(this, &AccountPage::CloseWin);
    // Refresh is raised when the login server has accepted the change.
    if (m_page != UI_OptionHelpPanel::SwitchAccount) window->Refresh.Subscribe(this, &AccountPage::CloseWin);
}

void AccountPage::InitModifyPasswordWin(int idx) {
    HOTFIX(InitModifyPasswordWin, idx);
    // Each page receives the clicks on all tags, so a page has to ignore the numbers of the
    // others.
    if (idx != m_page) return;
    mModifyWin->SetActive(true);
    Open();
}

void AccountPage::CloseWin() {
    HOTFIX(CloseWin);
    mModifyWin->SetActive(false);
}

static void ClearPasswordFields(std::initializer_list<Ref<InputField>> fields) {
    for (const Ref<InputField>& field : fields) {
        // Resets the kind too, so that a field left readable is masked again before the next
        // input.
        field->kind = InputField::Password;
        field->SetValue("");
    }
}

// ---- Register
UI_RegisterAccountWin::UI_RegisterAccountWin() : AccountPage(UI_OptionHelpPanel::RegisterAccount) { HOTFIX_CTOR(); }

void UI_RegisterAccountWin::Awake() {
    HOTFIX(Awake);
    AccountPage::Awake();
    SetCaptions(
        {{m_Title, 1055}, {m_Mail, 1057}, {m_Pass, 1058}, {m_Repeat, 1059}, {m_ConfirmBtnText, 5073}, {m_CancelText, 5072}});
}

void UI_RegisterAccountWin::Open() {
    HOTFIX(Open);
    mMailIF->SetValue("");
    ClearPasswordFields({mNewPassIF, mRepeatIF});
}

void UI_RegisterAccountWin::ClickConfirmBtn() {
    HOTFIX(ClickConfirmBtn);
    const std::string& mail = mMailIF->Value();
    const std::string& password = mNewPassIF->Value();
    const std::string& repeat = mRepeatIF->Value();
    if (mail.empty()) return TopTips::ShowTopTips(1065);
    // An empty field ends the click without a tip. As this comes before the comparison, two empty
    // fields never count as a match.
    if (password.empty() || repeat.empty()) return;
    if (password != repeat) return TopTips::ShowTopTips(1064);
    const SDK& sdk = *SDK::current();
    // The present account and token are sent along with the new ones, so the player does not have
    // to type them.
    GameManager::Login()->sendmsg(LOGIN_MSG_ID::REGISTER, {{"old_acc", sdk.m_account},
                                                           {"old_pwd", sdk.m_token},
                                                           {"acc", mail},
                                                           {"pwd", password},
                                                           {"sid", GameManager::GameData()->m_sid},
                                                           {"playerid", Player().m_gid}});
}

// ---- Change the password
UI_ModifyPasswordWin::UI_ModifyPasswordWin() : AccountPage(UI_OptionHelpPanel::ModifyPassword) { HOTFIX_CTOR(); }

void UI_ModifyPasswordWin::Awake() {
    HOTFIX(Awake);
    AccountPage::Awake();
    SetCaptions({{m_title, 1062},
                 {m_OldPass, 5069},
                 {m_NewAccountText, 1063},
                 {m_NewPass, 5070},
                 {m_Repeat, 1059},
                 {m_ConfirmText, 5073},
                 {m_CancelText, 5072}});
    // Both images share one handler, which works because SetLockState shows just one of them at a
    // time. GetOrAdd keeps a Button that is already on the node.
    for (const Ref<Image>& lock : {m_lock, m_unlock})
        lock->node().GetOrAdd<Button>()->onClick.Subscribe(this, &UI_ModifyPasswordWin::AccountLockBtn);
}

void UI_ModifyPasswordWin::Open() {
    HOTFIX(Open);
    ClearPasswordFields({mOldPassIF, mNewPassIF, mRepeatIF});
    // Each opening starts locked, so only the password changes unless the player unlocks the name.
    SetLockState(true);
    m_NewAccount->SetValue(SDK::current()->m_account);
}

// Keeps IsLock, the two images and the name field in step. Change the state only through here, as
// ClickConfirmBtn picks its request by IsLock.
void UI_ModifyPasswordWin::SetLockState(bool isLock) {
    HOTFIX(SetLockState, isLock);
    IsLock = isLock;
    m_lock->SetActive(isLock);
    m_unlock->SetActive(!isLock);
    m_NewAccount->interactable = !isLock;
}

void UI_ModifyPasswordWin::AccountLockBtn() {
    HOTFIX(AccountLockBtn);
    SetLockState(!IsLock);
}

void UI_ModifyPasswordWin::ClickConfirmBtn() {
    HOTFIX(ClickConfirmBtn);
    const std::string& old = mOldPassIF->Value();
    const std::string& password = mNewPassIF->Value();
    const std::string& repeat = mRepeatIF->Value();
    if (old.empty() || password.empty() || repeat.empty()) return;
    if (password != repeat) return TopTips::ShowTopTips(1064);
    const std::string& account = SDK::current()->m_account;
    const std::string& newAccount = m_NewAccount->Value();
    // The lock decides, not a comparison of the names. Locked sends MODIFY_PWD for the present
    // account; unlocked sends MODIFY_ACC with the old and new name, even if the name was left as
    // it is. Unlocked with an empty name sends nothing.
    if (IsLock) {
        GameManager::Login()->sendmsg(LOGIN_MSG_ID::MODIFY_PWD, {{"acc", account}, {"old_pwd", old}, {"pwd", password}});
    } else if (!newAccount.empty()) {
        GameManager::Login()->sendmsg(LOGIN_MSG_ID::MODIFY_ACC,
                                      {{"old_acc", account}, {"old_pwd", old}, {"acc", newAccount}, {"pwd", password}});
    }
}

// ---- Switch the account
UI_SwitchAccountWin::UI_SwitchAccountWin() : AccountPage(UI_OptionHelpPanel::SwitchAccount) { HOTFIX_CTOR(); }

void UI_SwitchAccountWin::Awake() {
    HOTFIX(Awake);
    AccountPage::Awake();
    SetCaptions({{m_title, 5053}, {m_Account, 1060}, {m_Pass, 1058}, {m_Confirm, 1061}, {m_Cancel, 5096}});
}

void UI_SwitchAccountWin::Open() {
    HOTFIX(Open);
    mMailIF->SetValue("");
    ClearPasswordFields({mPassIF});
}

void UI_SwitchAccountWin::ClickConfirmBtn() {
    HOTFIX(ClickConfirmBtn);
    if (mMailIF->Value().empty() || mPassIF->Value().empty()) return;
    // This page is not subscribed to Refresh, so that event does not close it as it does the other
    // two.
    GameManager::Manager()->SwitchAccount(mMailIF->Value(), mPassIF->Value());
}
