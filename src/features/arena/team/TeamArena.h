#pragma once
#include <vector>

#include "platform/base/Object.h"

enum class UIFormConst : int;

// Shared functions of the team arena's windows. The state is in PlayerData::mArenaTeamBaseData. Only the message
// ARENATEAMBASEINFO changes who belongs to the team; after a successful request it usually arrives before the response.
bool HasTeam();
bool IsCaptain();
bool IsTeamRegistered();  // takes part in the season
bool HasTeamDefence();  // required for taking part

template <class T>  // a team's lists may be shorter than its three places
T RecordOrDefault(const std::vector<Shared<T>>& list, std::size_t index) {
    return index < list.size() ? *list[index] : T{};
}

// Values of "type" in ARENATEAMTEAMINFO. The response repeats the value, which tells the client where to show the team.
constexpr int kShowLineUps = 1;
constexpr int kArrangeOwnTeam = 2;

void RequestLineUps(std::int64_t teamGid);  // opens the window with the team's line-ups

// Opens the player's card with the heroes who fight in this arena. Its buttons depend on the window `from`. No-op for id 0, a
// free place in a team.
void RequestArenaPlayerCard(std::int64_t gid, UIFormConst from);
