#pragma once
#include "data/PlayerData.h"

// The guild's army: which teams of the members fight in the war, in which order, and who of them is hidden.
namespace Army {
constexpr int kPlaces = 15;
constexpr int kAtHome = 99;  // the place of a team that does not fight
struct Place {
    int index = 0, hide = 0;
};

void Put(TeamList& team, const Place& place);
Records<TeamList> Teams();  // those that fight, in their order
bool MayChange();  // otherwise says why not
void Sort(Records<TeamList>& teams);  // by place, then as they joined
void Send(int type, const Records<TeamList>& chosen);  // type: 0 who fights, 1 in which order
void Accepted();  // what was sent last holds from now on, also before the server repeats it
}  // namespace Army
