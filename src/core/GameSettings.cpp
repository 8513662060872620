/*
 * Keeps the settings in static flags, so the getters do not read Prefs. ReadSettings must run
 * first, because the flags are false until then. The setters change the flag and store it at once;
 * those for HD and power saving also apply it to the screen. The full-screen flag is an exception:
 * it is not stored and is false again after a restart of the process.
 */
#include "core/GameManager.h"
#include "core/PlayerPrefsKeys.h"
#include "hotpatch/Hotfix.h"
#include "platform/device/Screen.h"
#include "platform/prefs/Prefs.h"

// The player's settings.

static bool _enableMusic, _enableSF, _enableHD, _enablePowerSave, _enableAdapt, _fullScreen;

static bool ReadFlag(const char* key, bool defaultValue) {
    // Stores the default if there is no value yet, so a default that is changed in the code later
    // does not reach devices that already have one.
    if (!Prefs::Has(key)) Prefs::SetInt(key, defaultValue);
    // A stored number other than 1 means off.
    return Prefs::Int(key) == 1;
}

void GameManager::ReadSettings() {
    HOTFIX(ReadSettings);
    _enableMusic = ReadFlag(PlayerPrefsKeys::enableMusic, true);
    _enableSF = ReadFlag(PlayerPrefsKeys::enableSF, true);
    // These two go through their setters because Screen has to be set as well; assigning the flags
    // alone would not change the display.
    SetEnableHD(ReadFlag(PlayerPrefsKeys::enableHD, true));
    SetEnablePowerSave(ReadFlag(PlayerPrefsKeys::enablePowerSave, true));
    _enableAdapt = ReadFlag(PlayerPrefsKeys::enableAdapt, false);
}

bool GameManager::enableMusic() {
    HOTFIX_STATIC(GameManager, enableMusic);
    return _enableMusic;
}

void GameManager::SetEnableMusic(bool on) {
    HOTFIX_STATIC(GameManager, SetEnableMusic, on);
    _enableMusic = on;
    Prefs::SetInt(PlayerPrefsKeys::enableMusic, on);
}

bool GameManager::enableSF() {
    HOTFIX_STATIC(GameManager, enableSF);
    return _enableSF;
}

void GameManager::SetEnableSF(bool on) {
    HOTFIX_STATIC(GameManager, SetEnableSF, on);
    _enableSF = on;
    Prefs::SetInt(PlayerPrefsKeys::enableSF, on);
}

bool GameManager::enableHD() {
    HOTFIX_STATIC(GameManager, enableHD);
    return _enableHD;
}

void GameManager::SetEnableHD(bool on) {
    HOTFIX_STATIC(GameManager, SetEnableHD, on);
    _enableHD = on;
    Prefs::SetInt(PlayerPrefsKeys::enableHD, on);
    Screen::antiAliasing = on;
}

bool GameManager::enablePowerSave() {
    HOTFIX_STATIC(GameManager, enablePowerSave);
    return _enablePowerSave;
}

void GameManager::SetEnablePowerSave(bool on) {
    HOTFIX_STATIC(GameManager, SetEnablePowerSave, on);
    _enablePowerSave = on;
    Prefs::SetInt(PlayerPrefsKeys::enablePowerSave, on);
    // Vsync and frame rate change together: power saving gives 30 without vsync, otherwise it is
    // 60 with vsync.
    Screen::vsync = !on;
    Screen::frameRate = on ? 30 : 60;
    Screen::sleepTimeout = -1;
}

bool GameManager::enableAdapt() {
    HOTFIX_STATIC(GameManager, enableAdapt);
    return _enableAdapt;
}

void GameManager::SetEnableAdapt(bool on) {
    HOTFIX_STATIC(GameManager, SetEnableAdapt, on);
    _enableAdapt = on;
    Prefs::SetInt(PlayerPrefsKeys::enableAdapt, on);
}

bool GameManager::FullScreen() {
    HOTFIX_STATIC(GameManager, FullScreen);
    return _fullScreen;
}

void GameManager::SetFullScreen(bool on) {
    HOTFIX_STATIC(GameManager, SetFullScreen, on);
    _fullScreen = on;
}

bool GameManager::fullScreen() {
    HOTFIX_STATIC(GameManager, fullScreen);
    return false;
}
