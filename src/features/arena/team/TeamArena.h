#pragma once
#include <vector>

#include "platform/base/Object.h"

enum class UIFormConst : int;

// What the windows of the team arena share. Its state is PlayerData::mArenaTeamBaseData; only ARENATEAMBASEINFO changes the
// team in it, and the server sends that before each answer that has changed it.
bool HasTeam();
bool LeadsTeam();  // the player is its captain
bool IsTeamRegistered();  // and so takes part
bool HasTeamDefence();  // nobody takes part without one

template <class T>  // of a team's lists, which may be shorter than its places
T RecordAt(const std::vector<Shared<T>>& list, std::size_t place) {
    return place < list.size() ? *list[place] : T{};
}

void AskForLineUps(std::int64_t teamGid);  // shows the team
void AskAboutTeamPlayer(std::int64_t gid, UIFormConst from);  // shows the player's card, with what `from` lets do about him
