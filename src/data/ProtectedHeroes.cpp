#include "data/ProtectedHeroes.h"

#include "data/PlayerData.h"

static bool Contains(const std::vector<std::int64_t>& team, const S_Role& hero) {  // 0 stands for an empty place
    return hero.m_guid != 0 && std::ranges::find(team, hero.m_guid) != team.end();
}

int ProtectionReason(const S_Role& hero) {
    const PlayerData& player = Player();
    if (hero.m_lock == 1) return 1194;
    if (hero.m_guid == 0) return 0;
    if (Contains(player.mFormationHeroGuids4CrystalArena, hero)) return 1195;
    if (player.IsInChampionDefTeam(hero.m_guid)) return 5535;
    const ArenaTeamBaseData& team = player.mArenaTeamBaseData;
    return team.mCurState >= 1 && Contains(team.mDefFormationGids, hero) ? 1196 : 0;
}

bool IsGoneOrProtected(std::int64_t guid) {
    auto hero = Player().GetRole(guid);
    return !hero || ProtectionReason(*hero) != 0;
}

bool IsInDefence(const S_Role& hero) {
    const PlayerData& player = Player();
    return Contains(player.mFormationHeroGuids4CrystalArena, hero) ||
           Contains(player.mArenaTeamBaseData.mDefFormationGids, hero) || player.IsInChampionDefTeam(hero.m_guid);
}
