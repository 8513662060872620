/*
 * Gives access to the current player's data and answers simple questions about it: bag capacity,
 * stored preferences, guide progress and characters per server. The answers combine the object's
 * own fields with the VIP table, GameConfigData and GameManager's GameData. Preference keys start
 * with the player's id, so players on one device keep separate values.
 */
#include "data/PlayerData.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/prefs/Prefs.h"

PlayerData& Player() { return *GameManager::PlayerData(); }

PlayerData::PlayerData() {
    HOTFIX_CTOR();
    GameConfigData::IsChatRed = true;  // this may be another player, who has not read the chat yet
}

void PlayerData::tick() {
    HOTFIX(tick);
    m_TimerManager.tick();
}

int PlayerData::m_playerBagCellCountMax() const {
    HOTFIX(m_playerBagCellCountMax);
    return mPlayerBagCellNum + GameConfigData::BaseBagCellCount + GetVipBagCellNum();
}

int PlayerData::GetVipBagCellNum() const {
    HOTFIX(GetVipBagCellNum);
    if (m_vip == 0) return 0;
    auto row = TableWrapper<VipData>::Instance->GetData(m_vip);
    return row ? row->HeroBag : 0;
}

std::string Utility::PlayerKey(const std::string& key) {
    HOTFIX_STATIC(Utility, PlayerKey, key);
    Ref<PlayerData> player = GameManager::PlayerData();
    // For player 42 the key "x" becomes "42_x"; without player data the prefix is 0.
    return std::to_string(player ? player->m_gid : 0) + "_" + key;
}

int PlayerData::GetPlayerPrefsValue(std::string key) const {
    HOTFIX(GetPlayerPrefsValue, key);
    return std::atoi(Prefs::Text(Utility::PlayerKey(key)).c_str());
}

bool PlayerData::IsNew() const {
    HOTFIX(IsNew);
    // The id is 0 by default, so an object that has not been filled yet does not count as new.
    return GameManager::GameData()->m_IsNeedGuid && m_gid != 0 && m_guideId == 0;
}

bool PlayerData::HasUnfinishedGuide() const {
    HOTFIX(HasUnfinishedGuide);
    return m_guideId >= 0;
}

const RoleInfo* PlayerData::GetRoleInfo(int m_sid) const {
    HOTFIX(GetRoleInfo, m_sid);
    for (const RoleInfo& role : GameManager::GameData()->m_roleinfo)
        if (role.sid == m_sid) return &role;
    return nullptr;
}
