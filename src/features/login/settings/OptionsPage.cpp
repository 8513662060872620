/*
 * Shows the player's account and the game's switches on the first tab of the settings. The page
 * keeps no copy of a switch: a click flips the value in GameManager, applies it where something is
 * already running, and ShowSettings then draws all switches from GameManager again. Opening the
 * tab fills everything through InitOptionWin, while the window's Refresh event updates just the
 * account's buttons and name. Language, password and registration are passed on to the window,
 * which announces the page to open.
 */
#include "features/login/settings/OptionsPage.h"

#include "core/GameManager.h"
#include "core/SoundManager.h"
#include "data/PlayerData.h"
#include "features/login/settings/SettingsWindow.h"
#include "hotpatch/Hotfix.h"
#include "sdk/SDK.h"
#include "ui/Captions.h"
#include "ui/stage/UI3DHelper.h"

void UI_OptionWin::Awake() {
    HOTFIX(Awake);
    // The window must have set m_Instance before this runs, as both subscriptions go through it.
    Ref<UI_OptionHelpPanel> window = UI_OptionHelpPanel::m_Instance;
    window->OnClickTag.Subscribe(this, &UI_OptionWin::InitOptionWin);
    window->Refresh.Subscribe(this, &UI_OptionWin::RefreshWin);
    mMusicBtn->onClick.Subscribe(this, &UI_OptionWin::ClickMusicBtn);
    mSoundEffectBtn->onClick.Subscribe(this, &UI_OptionWin::ClickSoundEffectBtn);
    m_GraphicsQualityBtn->onClick.Subscribe(this, &UI_OptionWin::ClickGraphicsQualityBtn);
    m_PowersavingBtn->onClick.Subscribe(this, &UI_OptionWin::ClickPowersavingBtn);
    mLanguageBtn->onClick.Subscribe(this, &UI_OptionWin::ClickLanguageBtn);
    mAccountBtn->onClick.Subscribe(this, &UI_OptionWin::ClickAccountBtn);
    mPasswordBtn->onClick.Subscribe(this, &UI_OptionWin::ClickPasswordBtn);
    m_RegisterAccountBtn->onClick.Subscribe(this, &UI_OptionWin::ClickRegisterAccountBtn);
    SetCaptions({{m_PasswordBtnText, 5052},
                 {m_AccountBtnText, 5053},
                 {m_MusicDesc, 5039},
                 {m_SoundEffectDesc, 5040},
                 {m_SocialDesc, 1024},
                 {m_RegisterAccountText, 1055},
                 {m_website, 1056},
                 {m_GraphicsQualityDesc, 1086},
                 {m_PowersavingDesc, 1131},
                 {m_LanguageDesc, 5064}});
}

// ---- Showing
void UI_OptionWin::InitOptionWin(int idx) {
    HOTFIX(InitOptionWin, idx);
    // OnClickTag also announces the other tabs and the pages above them.
    if (idx != UI_OptionHelpPanel::Options) return;
    SetAccountInfo();
    ShowSettings();
    SetSDKButton();
}

void UI_OptionWin::RefreshWin() {
    HOTFIX(RefreshWin);
    SetSDKButton();
    // A guest has no account name to show, so the line is left empty.
    m_PlayerEmailInfo->text = SDK::current()->IsGuest() ? "" : SDK::current()->m_account;
}

void UI_OptionWin::SetAccountInfo() {
    HOTFIX(SetAccountInfo);
    const PlayerData& player = Player();
    SetHeroHeadIcon(m_AccountHead, player.m_headTabId);
    m_AccountLevel->text = std::to_string(player.m_level);
    m_PlayerName->text = player.m_name;
    // Opening the tab empties this line. RefreshWin fills it when the window reports a changed
    // account.
    m_PlayerEmailInfo->text.clear();
}

// Runs on opening and again after an account change, so both paths end with the same buttons. The
// language button depends on GameManager::OpenLanguage().
void UI_OptionWin::SetSDKButton() {
    HOTFIX(SetSDKButton);
    // The account belongs to the channel and can only be changed there.
    m_RegisterAccountBtn->SetActive(false);
    mPasswordBtn->SetActive(false);
    mAccountBtn->SetActive(true);
    mLanguageBtn->SetActive(GameManager::OpenLanguage());
}

// Draws each switch from its stored value. Music and sound that are off get a grey icon and
// background plus the forbid sign. Quality and power saving each have two images, of which exactly
// one is active: with HD on, m_HD shows and m_SD is hidden.
void UI_OptionWin::ShowSettings() {
    HOTFIX(ShowSettings);
    const bool music = GameManager::enableMusic();
    const bool sound = GameManager::enableSF();
    SetGrey(mMusicIcon, !music);
    SetGrey(mMusicBk, !music);
    mMusicForbid->SetEnabled(!music);
    SetGrey(mSoundIcon, !sound);
    SetGrey(mSoundBk, !sound);
    mSoundForbid->SetEnabled(!sound);
    m_HD->SetActive(GameManager::enableHD());
    m_SD->SetActive(!GameManager::enableHD());
    m_ON->SetActive(GameManager::enablePowerSave());
    m_OFF->SetActive(!GameManager::enablePowerSave());
}

// ---- The switches
void UI_OptionWin::ClickMusicBtn() {
    HOTFIX(ClickMusicBtn);
    GameManager::SetEnableMusic(!GameManager::enableMusic());
    // The setting alone does not reach music that is already playing, so the active SoundManager
    // is told as well. Without one, just the setting changes.
    if (SoundManager::Active) SoundManager::Active->EnableBGM(GameManager::enableMusic());
    ShowSettings();
}

void UI_OptionWin::ClickSoundEffectBtn() {
    HOTFIX(ClickSoundEffectBtn);
    GameManager::SetEnableSF(!GameManager::enableSF());
    ShowSettings();
}

void UI_OptionWin::ClickGraphicsQualityBtn() {
    HOTFIX(ClickGraphicsQualityBtn);
    GameManager::SetEnableHD(!GameManager::enableHD());
    // Shadows follow the quality at once if a 3D stage exists. The setting has been changed by
    // then, so this passes the new value.
    if (Ref<UI3DHelper> stage = UI3DHelper::GetInstance()) stage->ShadowEnable(GameManager::enableHD());
    ShowSettings();
}

void UI_OptionWin::ClickPowersavingBtn() {
    HOTFIX(ClickPowersavingBtn);
    GameManager::SetEnablePowerSave(!GameManager::enablePowerSave());
    ShowSettings();
}

// ---- Language and account
void UI_OptionWin::ClickLanguageBtn() {
    HOTFIX(ClickLanguageBtn);
    // The window first uncovers the language page and then raises its number, to which
    // UI_LanguageSettingWin responds.
    UI_OptionHelpPanel::m_Instance->OpenLanguageWin();
}

void UI_OptionWin::ClickAccountBtn() {
    HOTFIX(ClickAccountBtn);
    // Leaves the account through the SDK, without opening UI_SwitchAccountWin.
    SDK::current()->ExitLogin();
}

void UI_OptionWin::ClickPasswordBtn() {
    HOTFIX(ClickPasswordBtn);
    UI_OptionHelpPanel::m_Instance->OpenModifyPasswordWin();
}

void UI_OptionWin::ClickRegisterAccountBtn() {
    HOTFIX(ClickRegisterAccountBtn);
    // Like the password button, this reaches an AccountPage through the page number that the
    // window raises.
    UI_OptionHelpPanel::m_Instance->OpenRegisterAccountWin();
}
