#pragma once
#include <span>

#include "data/tables/HeroTables.h"

struct S_Role;

// Whether a hero serves as a material where a formula asks for one.
bool ServesAs(const HeroFormulaData::NeedItemData& slot, const S_Role& hero);

// Whom the player can make of others: heroes of five and six stars, the best first.
std::vector<Ptr<const HeroData>> HeroesToCompose();

// Whether the heroes whom the player may give away fill all slots of the formula. Each slot takes the first that serve it: no
// hero counts twice, nor is one moved to another slot for a later one.
bool CanCompose(int heroTabId);
