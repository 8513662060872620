#pragma once
#include "data/records/PetRecords.h"

struct PetBaseData;

Ptr<const PetBaseData> PetAt(int index);  // of all that there are
Shared<Petinfo> FindPet(int tabId);  // of the player; empty when it is not awake yet
int PetLevelId(const Petinfo& pet);  // of the PetData for its present level
