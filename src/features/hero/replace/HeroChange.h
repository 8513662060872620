#pragma once
#include <optional>

#include "data/tables/HeroTables.h"

// Returns which hero a hero of `stars` stars is replaced by if heroes of the type `heroTabId` are used as materials, and how many
// of them it takes.
std::optional<HeroChangeData::C1> FindReplacement(int heroTabId, int stars);

// Returns how many materials it takes to replace a hero of `stars` stars; 0 if such heroes cannot be replaced.
int ReplacementCost(int stars);
