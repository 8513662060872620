#pragma once
#include "platform/ui/Controls.h"

// A language on the page. Its index in UI_LanguageSettingWin::m_Items tells which one.
class UI_LanguageItem : public Component {
    FIELDS(UI_LanguageItem, Component, m_ItemBtn, m_Light)
public:
    void ItemBtn();
    void Awake() override;
    Ref<Image> m_Light;

private:
    Ref<Button> m_ItemBtn;
};

// Lists the languages of the game. After a change the client goes back to the login screen, and from there into the game.
class UI_LanguageSettingWin : public Component {
    FIELDS(UI_LanguageSettingWin, Component, m_Items, m_Title)
public:
    void SelectLanguage(const UI_LanguageItem& item);
    void Awake() override;

private:
    void InitLanguageWin(int idx);
    void SetLightState();

    std::array<Ref<UI_LanguageItem>, 4> m_Items;
    Ref<Text> m_Title;
};
