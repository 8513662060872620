#pragma once
#include <cstdint>

// The tickets that fights in the arenas cost. Diamonds buy more.
std::int64_t ArenaTickets();  // that the player has
int CrystalFightCost();  // nothing while some of the day's free fights are left
void OfferArenaTickets();  // asks how many to buy
