#include "data/ProtectedHeroes.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"

int WhyProtected(const S_Role& hero) {
    const PlayerData& player = *GameManager::PlayerData();
    auto holds = [&](const std::vector<std::int64_t>& team) { return std::ranges::find(team, hero.m_guid) != team.end(); };
    if (hero.m_lock == 1) return 1194;
    if (hero.m_guid == 0) return 0;  // an empty place of a team is 0 too
    if (holds(player.mFormationHeroGuids4CrystalArena)) return 1195;
    if (player.IsInChampionDefTeam(hero.m_guid)) return 5535;
    const ArenaTeamBaseData& team = player.mArenaTeamBaseData;
    return team.mCurState >= 1 && holds(team.mDefFormationGids) ? 1196 : 0;
}
