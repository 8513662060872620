#pragma once
#include <cstdint>

enum class WinType_Champion;

// Actions for another player of the champions' arena, used by all windows that list players.
void AttackChampion(std::int64_t gid);  // opens the formation window, or offers tickets if the player has too few
void RequestDefence(std::int64_t gid);  // opens the window with the player's defending teams

// To be called by a window that has just opened. Returns true if a click has opened it, and false if it was restored after a
// fight. Restored windows request their data one after another: each waits for a refresh with AfterFight before it does.
bool RegisterOpening(WinType_Champion window);
