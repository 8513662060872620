/*
 * Determines the language at the start, from the stored choice or else from the device, and keeps
 * CurrLanguage and Prefs in step.
 */
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "hotpatch/Hotfix.h"
#include "platform/device/Device.h"
#include "platform/prefs/Prefs.h"

static Global::Language DeviceLanguage() {
    const std::string& language = Device::language;  // "zh-TW"
    // These come first because the prefix "zh" below matches them as well: "zh-TW" gives
    // ChineseTraditional, while "zh-CN" goes on and gives ChineseSimplified.
    for (const char* traditional : {"zh-TW", "zh-HK", "zh-MO", "zh-Hant"})
        if (language.starts_with(traditional)) return Global::ChineseTraditional;
    static constexpr std::pair<const char*, Global::Language> languages[] = {
        {"zh", Global::ChineseSimplified}, {"id", Global::Indonesia}, {"ko", Global::Korean},
        {"ru", Global::Russian},           {"th", Global::Thai},      {"vi", Global::Vietnamese}};
    for (const auto& [prefix, match] : languages)
        if (language.starts_with(prefix)) return match;
    return Global::English;
}

void Global::GetLanguageSetting() {
    HOTFIX_STATIC(Global, GetLanguageSetting);
    int stored = Prefs::Int(PlayerPrefsKeys::lang, -1);
    // Accepts 0 to 8. The -1 of a missing setting, or a number outside the enum, leads to the
    // device's language. Since the number is stored, reordering the enum would change the language
    // of existing players.
    if (stored >= 0 && stored < Max) CurrLanguage = static_cast<Language>(stored);
    else StoreLanguageSetting(DeviceLanguage());
}

void Global::StoreLanguageSetting(Language lang) {
    HOTFIX_STATIC(Global, StoreLanguageSetting, lang);
    CurrLanguage = lang;
    Prefs::SetInt(PlayerPrefsKeys::lang, lang);
}
