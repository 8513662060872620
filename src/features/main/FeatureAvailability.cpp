// Which features are available depends on the player's level, the launch server's configuration and the distribution channel.
#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "sdk/SDK.h"

static bool ConfigFlag(const char* key, bool fallback) {
    // A missing key gives the fallback. A key that is present counts as on only above 0, so both 0
    // and -1 switch the feature off.
    const JsonData* value = GameManager::GameData()->m_conf->TryGetValue(key);
    return value ? value->As<int>() > 0 : fallback;
}

// Reaching the level is enough: a requirement of 10 is met at level 10.
static bool HasLevel(int level) { return Player().m_level >= level; }

bool GameManager::OpenDebug() {
    HOTFIX_STATIC(GameManager, OpenDebug);
    return false;
}

bool GameManager::OpenGM() {
    HOTFIX_STATIC(GameManager, OpenGM);
    // This does not use ConfigFlag, because the rule differs: a missing key means off, and any
    // value other than 0 means on, even a negative one.
    const JsonData* gm = GameManager::GameData()->m_conf->TryGetValue("gm");
    return gm && gm->As<int>() != 0;
}

bool GameManager::OpenPay() {
    HOTFIX_STATIC(GameManager, OpenPay);
    // Payment is available unless the configuration switches it off.
    return ConfigFlag("pay", true);
}

bool GameManager::OpenCdkey() {
    HOTFIX_STATIC(GameManager, OpenCdkey);
    return ConfigFlag("cdkey", true);
}

bool GameManager::OpenLanguage() {
    HOTFIX_STATIC(GameManager, OpenLanguage);
    return SDK::current()->m_selectlanguage;
}

bool GameManager::OpenSevenActivity() {
    HOTFIX_STATIC(GameManager, OpenSevenActivity);
    // Both conditions have to hold: an activity state other than 0 hides the feature at any level.
    return Player().mSevenActivityInfo.mSevenActivityState == 0 && HasLevel(GameConfigData::sevenlv);
}

bool GameManager::OpenDailyRecharge() {
    HOTFIX_STATIC(GameManager, OpenDailyRecharge);
    return HasLevel(GameConfigData::dailypaylv);
}

bool GameManager::OpenInvestPlan() {
    HOTFIX_STATIC(GameManager, OpenInvestPlan);
    return HasLevel(GameConfigData::investplanlv);
}

bool GameManager::OpenInstanceSpeedUp() {
    HOTFIX_STATIC(GameManager, OpenInstanceSpeedUp);
    return HasLevel(GameConfigData::InstanceSpeedUpLv);
}
