#pragma once
#include <vector>

#include "platform/base/Object.h"

enum class UIFormConst : int;

// Shared functions of the team arena's windows. The state is in PlayerData::mArenaTeamBaseData. Only the message
// ARENATEAMBASEINFO changes who belongs to the team; after a successful request the server sends it before the response.
bool HasTeam();
bool LeadsTeam();  // the player is the captain
bool IsTeamRegistered();  // takes part in the season
bool HasTeamDefence();  // required for taking part

template <class T>  // an empty record past the end: a team's lists may be shorter than its three places
T RecordAt(const std::vector<Shared<T>>& list, std::size_t place) {
    return place < list.size() ? *list[place] : T{};
}

void AskForLineUps(std::int64_t teamGid);  // opens the window with the team's line-ups
void AskAboutTeamPlayer(std::int64_t gid, UIFormConst from);  // opens the player's card; `from` decides on its buttons
