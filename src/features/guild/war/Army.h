#pragma once
#include "data/PlayerData.h"

// The guild's army: which of the members' teams fight in the war, in which order, and which are hidden from enemies.
namespace Army {
constexpr int kMaxTeams = 15;
constexpr int kNotInArmy = 99;  // index of a team that does not fight

struct Place {
    int index = 0;  // position in the army, from 1
    int hide = 0;  // 1: hidden from enemies
};

enum Change { Selection, Order };  // values of the "type" of a change

void SetPlace(TeamList& team, const Place& place);
Records<TeamList> Teams();  // the teams that fight, in order
bool CanChange();  // if not, shows the reason
void Sort(Records<TeamList>& teams);  // by place, then by the time of joining
void Send(Change type, const Records<TeamList>& chosen);  // requests a change of the army; no-op while another request is pending
void ApplySent();  // stores what Send has sent, without waiting for the server's new state
}  // namespace Army
