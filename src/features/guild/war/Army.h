#pragma once
#include "data/PlayerData.h"

// The guild's army: which of the members' teams fight in the war, in which order, and which are hidden from enemies.
namespace Army {
constexpr int kPlaces = 15;
constexpr int kAtHome = 99;  // index of a team that does not fight
struct Place {
    int index = 0, hide = 0;
};

void Put(TeamList& team, const Place& place);
Records<TeamList> Teams();  // the teams that fight, in order
bool MayChange();  // if not, tells the player why
void Sort(Records<TeamList>& teams);  // by place, then by the time of joining
void Send(int type, const Records<TeamList>& chosen);  // type: 0: selects the teams, 1: sets their order
void Accepted();  // applies what was sent last, without waiting for the server's new state
}  // namespace Army
