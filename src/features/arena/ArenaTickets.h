#pragma once
#include <cstdint>

// Arena tickets pay for fights in the crystal arena and the champions' arena. The player buys them with diamonds.
std::int64_t ArenaTickets();  // the number that the player has
int CrystalFightCost();  // in tickets; 0 as long as free fights are left today
void OpenBuyTicket();  // opens a dialog to buy some
