#pragma once
#include "platform/ui/Controls.h"

// A language on the page; which one, its place among m_Items says.
class UI_LanguageItem : public Component {
    FIELDS(UI_LanguageItem, Component, m_ItemBtn, m_Light)
public:
    void ItemBtn();
    void Awake() override;
    Ref<Image> m_Light;

private:
    Ref<Button> m_ItemBtn;
};

// The languages that the game can be played in. A new one takes the player through the login screen back into the game.
class UI_LanguageSettingWin : public Component {
    FIELDS(UI_LanguageSettingWin, Component, m_Items, m_Title)
public:
    void Choose(const UI_LanguageItem& item);
    void Awake() override;

private:
    void InitLanguageWin(int idx);
    void SetLightState();
    std::array<Ref<UI_LanguageItem>, 4> m_Items;
    Ref<Text> m_Title;
};
