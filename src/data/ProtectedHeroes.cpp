#include "data/ProtectedHeroes.h"

#include "data/PlayerData.h"

// Ids of the texts that tell the player why a hero is protected.
static constexpr int kLocked = 1194;
static constexpr int kDefendsCrystalArena = 1195;
static constexpr int kDefendsTeamArena = 1196;
static constexpr int kDefendsChampionArena = 5535;

static bool Contains(const std::vector<std::int64_t>& team, const S_Role& hero) {
    return std::ranges::find(team, hero.m_guid) != team.end();
}

int ProtectionReason(const S_Role& hero) {
    if (hero.m_lock == 1) return kLocked;
    const int defence = DefenceReason(hero);
    const bool teamArenaIsClosed = Player().mArenaTeamBaseData.mCurState < 1;
    return defence == kDefendsTeamArena && teamArenaIsClosed ? 0 : defence;
}

bool IsGoneOrProtected(std::int64_t guid) {
    auto hero = Player().GetRole(guid);
    return !hero || ProtectionReason(*hero) != 0;
}

int DefenceReason(const S_Role& hero) {
    const PlayerData& player = Player();
    if (hero.m_guid == 0) return 0;  // does not belong to the player; in a team, 0 stands for an empty place
    if (Contains(player.mFormationHeroGuids4CrystalArena, hero)) return kDefendsCrystalArena;
    if (player.IsInChampionDefTeam(hero.m_guid)) return kDefendsChampionArena;
    return Contains(player.mArenaTeamBaseData.mDefFormationGids, hero) ? kDefendsTeamArena : 0;
}
