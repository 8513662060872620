#pragma once
#include <cstdint>

enum class WinType_Champion;

// Actions for another player of the champions' arena, used by all windows that list players.
void AttackChampion(std::int64_t gid);  // opens the formation window, or offers to buy tickets if there are too few
void RequestDefence(std::int64_t gid);  // requests the other player's defending teams; the response opens their window

// The windows with opponents and fight records call this in OnInitedData. Returns true if a click has opened the window, which
// can then request its data. Returns false if the window was restored after a fight: as several windows are restored one after
// another, it must not request its data until it is refreshed with AfterFight.
bool RegisterOpening(WinType_Champion window);
