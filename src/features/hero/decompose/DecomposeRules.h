#pragma once
#include <span>

#include "data/records/HeroRecords.h"

using HeroGuids = std::vector<std::int64_t>;

// Returns the heroes that the quick selection may take, in the given order: those with the fewest stars, except protected ones.
// One and two stars count as equal. Returns none if all heroes with the fewest stars are protected.
HeroGuids GetMeetConditionsHeroId(std::span<const Shared<S_Role>> shown);

// Returns what the player gets for decomposing the heroes: their equipment, by slot and quality, then the materials.
std::vector<C_ItemAndEquip> GetDecHeroGetItem(std::span<const Shared<S_Role>> heroes);
