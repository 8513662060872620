// The players whose chat messages are hidden. Their ids are stored on this device, separated by "!".
#include "core/IdList.h"
#include "core/PlayerPrefsKeys.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "platform/prefs/Prefs.h"

void PlayerData::initShieldGid() {
    HOTFIX(initShieldGid);
    // The stored ids are read on first use only. After that, the list in memory is the one that
    // counts.
    if (mShieldFriendGuids) return;
    mShiledGuidsString = Prefs::Text(Utility::PlayerKey(PlayerPrefsKeys::shieldFriendChat));
    mShieldFriendGuids = ReadIds(mShiledGuidsString);
}

void PlayerData::addShieldGid(std::int64_t gid) {
    HOTFIX(addShieldGid, gid);
    // Besides skipping duplicates, isShieldGid loads the list and the string, so it has to run
    // before both are extended below.
    if (gid == m_gid || isShieldGid(gid)) return;
    mShieldFriendGuids->push_back(gid);
    // The string mirrors the list and must change with it: adding 9 to "7" stores "7!9".
    mShiledGuidsString += (mShiledGuidsString.empty() ? "" : "!") + std::to_string(gid);
    Prefs::SetText(Utility::PlayerKey(PlayerPrefsKeys::shieldFriendChat), mShiledGuidsString);
}

bool PlayerData::isShieldGid(std::int64_t gid) {
    HOTFIX(isShieldGid, gid);
    initShieldGid();
    return std::ranges::find(*mShieldFriendGuids, gid) != mShieldFriendGuids->end();
}
