#pragma once
#include <optional>

#include "data/tables/HeroTables.h"

// Whom a kind of hero stands for as the material of a replacement at that many stars, and how many of them that takes.
std::optional<HeroChangeData::C1> HeroChangeOf(int heroTabId, int stars);
// How many heroes any replacement at that many stars takes; 0: there is none.
int HeroChangeCost(int stars);
