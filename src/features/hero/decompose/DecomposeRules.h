#pragma once
#include <span>

#include "data/records/HeroRecords.h"

using HeroGuids = std::vector<std::int64_t>;

// Returns the heroes that the quick selection may take, in the given order: those with the fewest stars, except protected ones.
// One and two stars count as equal.
HeroGuids LeastOf(std::span<const Shared<S_Role>> shown);
constexpr std::size_t kMostAtOnce = 14;  // limit of the quick selection

// Returns what the player gets for decomposing the heroes: their equipment, by slot and quality, then the materials.
std::vector<C_ItemAndEquip> DecomposeReturns(std::span<const Shared<S_Role>> heroes);
