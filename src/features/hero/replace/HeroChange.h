#pragma once
#include <optional>

#include "data/tables/HeroTables.h"

// Returns which hero the given material turns a hero of `stars` stars into, and how many of these materials that takes.
std::optional<HeroChangeData::C1> FindReplacement(int heroTabId, int stars);

// Returns how many materials it takes to replace a hero of `stars` stars; 0 if such heroes cannot be replaced.
int ReplacementCost(int stars);
