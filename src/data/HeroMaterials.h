#pragma once
#include <span>

#include "data/tables/HeroTables.h"

struct S_Role;

// Whether a hero serves as a material where a formula asks for one.
bool ServesAs(const HeroFormulaData::NeedItemData& slot, const S_Role& hero);

// Whether the heroes whom the player may give away fill all slots. Each takes the first that serve it: no hero counts twice, nor
// is one moved to another slot for a later one.
bool HasMaterials(std::span<const HeroFormulaData::NeedItemData> formula);
