#pragma once
#include <cstdint>

enum class UIFormConst : int;

// What the windows of the team arena share. Its state is PlayerData::mArenaTeamBaseData; only ARENATEAMBASEINFO changes the
// team in it, and the server sends that before each answer that has changed it.
bool HasTeam();
bool LeadsTeam();  // the player is its captain
bool IsTeamRegistered();  // and so takes part
bool HasTeamDefence();  // nobody takes part without one

void AskForLineUps(std::int64_t teamGid);  // shows the team
void AskAboutTeamPlayer(std::int64_t gid, UIFormConst from);  // shows the player's card, with what `from` lets do about him
