#pragma once
#include <span>

#include "data/records/HeroRecords.h"

using HeroGuids = std::vector<std::int64_t>;

// Whom the quick choice may take of the heroes shown, in their order: those of the fewest stars, one and two stars being as
// good as the same, and nobody who must not be given away.
HeroGuids LeastOf(std::span<const Shared<S_Role>> shown);
constexpr std::size_t kMostAtOnce = 14;  // that it takes of them

// What the player gets for these heroes: what they wear, the best first, then what was spent on them.
std::vector<C_ItemAndEquip> DecomposeReturns(std::span<const Shared<S_Role>> heroes);
