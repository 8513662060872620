/*
 * Shows which language is in use and passes a click on another to the GameManager. An item does
 * not know its language: it finds the page above it, and the page turns the item's position in
 * m_Items into an entry of kLanguages.
 */
#include "features/login/settings/LanguagePage.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/Global.h"
#include "features/login/settings/SettingsWindow.h"
#include "hotpatch/Hotfix.h"

// The order must match that of m_Items in the template. Index 2, for instance, is Simplified
// Chinese in both, for the light as well as for the click.
static constexpr std::array kLanguages = {Global::English, Global::Vietnamese, Global::ChineseSimplified,
                                          Global::ChineseTraditional};

void UI_LanguageSettingWin::Awake() {
    HOTFIX(Awake);
    m_Title->text = Global::GetString(5067);
    UI_OptionHelpPanel::m_Instance->OnClickTag.Subscribe(this, &UI_LanguageSettingWin::InitLanguageWin);
}

void UI_LanguageSettingWin::InitLanguageWin(int idx) {
    HOTFIX(InitLanguageWin, idx);
    if (idx == UI_OptionHelpPanel::Language) SetLightState();
}

void UI_LanguageSettingWin::SetLightState() {
    HOTFIX(SetLightState);
    const auto found = std::ranges::find(kLanguages, Global::CurrLanguage);
    const auto current = found == kLanguages.end() ? 0 : found - kLanguages.begin();  // English if not listed
    for (std::size_t i = 0; i < m_Items.size(); ++i) m_Items[i]->m_Light->SetEnabled(static_cast<long>(i) == current);
}

void UI_LanguageSettingWin::SelectLanguage(const UI_LanguageItem& item) {
    HOTFIX(SelectLanguage, item);
    const auto found = std::ranges::find_if(m_Items, [&](const auto& other) { return other.get() == &item; });
    // An item that is not in m_Items would give index 4, for which at() throws.
    GameManager::Manager()->ChangeLanguage(kLanguages.at(static_cast<std::size_t>(found - m_Items.begin())));
}

void UI_LanguageItem::Awake() {
    HOTFIX(Awake);
    m_ItemBtn->onClick.Subscribe(this, &UI_LanguageItem::ItemBtn);
}

void UI_LanguageItem::ItemBtn() {
    HOTFIX(ItemBtn);
    // An item outside a language page ignores the click.
    if (Ref<UI_LanguageSettingWin> page = node().Above<UI_LanguageSettingWin>()) page->SelectLanguage(*this);
}
