/*
 * Prepares the data needed around the login. init drops the server lists of an earlier login and
 * restores the last server id and the stored receipts. loadconfig is a coroutine that reads the
 * built-in version and channel, then waits for the table source, whose text readconfig parses into
 * m_gconfig.
 */
#include "data/GameData.h"

#include "core/PlayerPrefsKeys.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"
#include "platform/assets/Bundle.h"
#include "platform/prefs/Prefs.h"

DESCRIBED_HERE(GameData)

GameData::GameData() { HOTFIX_CTOR(); }

void GameData::init() {
    HOTFIX(init);
    m_sendpaytime = Clock::Now() - 2 * payinterval / 1000;  // makes tick send the stored receipts at once
    m_serverinfo.clear();
    m_roleinfo.clear();
    m_sid = Prefs::Int(PlayerPrefsKeys::lastsid);
    loadPayinfo();
}

// ---- Address of the launch server
template <class T>
static T ReadBuiltIn(const std::string& name) {
    Ref<TextAsset> file = BuiltIn::Load<TextAsset>(name);
    // A missing file yields a default-constructed value, so callers need no null check.
    return file ? Json::To<T>(file->text) : T();
}

Routine GameData::loadconfig(bool force) {
    HOTFIX_ROUTINE(loadconfig, force);
    // Once parsed, the configuration is kept unless the caller forces a reload.
    if (m_gconfig && !force) co_return;
    m_version = ReadBuiltIn<verconfig>("GameVersion");
    m_packageinfo = ReadBuiltIn<packageinfo>("PackageInfo");
    const Slot<const std::string&> read{this, &GameData::readconfig};
    RoutineRef load = TableSource::current->Load("Table/GameConfig", [read](const std::string& text) { read.Call(text); });
    co_await load;
}

void GameData::readconfig(const std::string& text) {
    HOTFIX(readconfig, text);
    m_gconfig = Json::To<gameconfig>(text);
}
