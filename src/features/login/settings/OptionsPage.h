/*
 * Declares the page that shows the account and the switches. Its methods are private apart from
 * Awake, because it is driven by events: the window's OnClickTag and Refresh, and the clicks on
 * its own buttons.
 */
#pragma once
#include "platform/ui/Controls.h"
#include "ui/UIBaseItem.h"

// The first tab of the settings: the player's account and the switches. Changes are applied and saved immediately.
class UI_OptionWin : public UIBaseItem {
    FIELDS(UI_OptionWin, UIBaseItem, mMusicBtn, mSoundEffectBtn, m_GraphicsQualityBtn, m_PowersavingBtn, mLanguageBtn,
           mAccountBtn, mPasswordBtn, m_RegisterAccountBtn, mSocialLinkBtn, mMusicIcon, mMusicBk, mMusicForbid, mSoundIcon,
           mSoundBk, mSoundForbid, m_HD, m_SD, m_ON, m_OFF, m_AccountHead, m_AccountLevel, m_PlayerName, m_PlayerEmailInfo,
           m_PasswordBtnText, m_AccountBtnText, m_MusicDesc, m_SoundEffectDesc, m_SocialDesc, m_RegisterAccountText, m_website,
           m_GraphicsQualityDesc, m_PowersavingDesc, m_LanguageDesc)
public:
    void Awake() override;

private:
    // Takes a UI_OptionHelpPanel::Page and does nothing unless it is Options.
    void InitOptionWin(int idx);
    // Runs on the window's Refresh event and leaves head, level and name as they are.
    void RefreshWin();
    void SetAccountInfo();
    void SetSDKButton();
    // Has to follow every change of a switch, since the images do not update themselves.
    void ShowSettings();

    void ClickMusicBtn();
    void ClickSoundEffectBtn();
    void ClickGraphicsQualityBtn();
    void ClickPowersavingBtn();
    void ClickLanguageBtn();
    void ClickAccountBtn();
    void ClickPasswordBtn();
    void ClickRegisterAccountBtn();

    Ref<Button> mMusicBtn, mSoundEffectBtn, m_GraphicsQualityBtn, m_PowersavingBtn;
    Ref<Button> mLanguageBtn, mAccountBtn, mPasswordBtn, m_RegisterAccountBtn, mSocialLinkBtn;
    Ref<Image> mMusicIcon, mMusicBk, mMusicForbid, mSoundIcon, mSoundBk, mSoundForbid;
    // Two pairs, HD with SD and ON with OFF. One image of each pair is visible at a time.
    Ref<Image> m_HD, m_SD, m_ON, m_OFF;
    Ref<Image> m_AccountHead;
    Ref<Text> m_AccountLevel, m_PlayerName, m_PlayerEmailInfo;
    Ref<Text> m_PasswordBtnText, m_AccountBtnText, m_MusicDesc, m_SoundEffectDesc, m_SocialDesc, m_RegisterAccountText, m_website,
        m_GraphicsQualityDesc, m_PowersavingDesc, m_LanguageDesc;
};
