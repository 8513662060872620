#include "features/arena/team/TeamArena.h"

#include <algorithm>

#include "data/PlayerData.h"
#include "net/NetGameManager.h"
#include "ui/UIFormConst.h"

static const ArenaTeamBaseData& Base() { return Player().mArenaTeamBaseData; }

// Check the team id before any other field: the others keep their values when the player leaves the team.
bool HasTeam() { return Base().mTeamGid > 0; }
bool IsCaptain() { return HasTeam() && Base().mCaptainGid == Player().m_gid; }
bool IsTeamRegistered() { return HasTeam() && Base().mIsHasInBattle; }

bool HasTeamDefence() {
    return std::ranges::any_of(Base().mDefFormationGids, [](std::int64_t guid) { return guid > 0; });
}

void RequestLineUps(std::int64_t teamGid) {
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMTEAMINFO, {{"teamgid", teamGid}, {"type", kShowLineUps}});
}

void RequestArenaPlayerCard(std::int64_t gid, UIFormConst from) {
    if (gid > 0)
        NetGameManager::sendmsg(GAME_MSG_ID::InquirePlayer, {{"gid", gid}, {"type", static_cast<int>(from)}, {"fcttype", 1}});
}
