#pragma once
#include <span>

#include "data/tables/HeroTables.h"

struct S_Role;

bool IsSuitableMaterial(const HeroFormulaData::NeedItemData& slot, const S_Role& hero);

// The heroes of five and six stars that can be composed from others, the best first.
std::vector<Ptr<const HeroData>> ComposableHeroes();

// Whether the player's unprotected heroes fill all slots of the formula. Each slot takes the first heroes that are suitable. No
// hero is used twice, and none is moved to another slot to make a later one fit.
bool CanCompose(int heroTabId);
