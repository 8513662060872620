#pragma once
#include "data/records/PetRecords.h"

struct PetBaseData;

Ptr<const PetBaseData> PetByIndex(int index);  // in the table of all pets
Shared<Petinfo> FindPet(int tabId);  // of the player; empty if the pet has not been activated
int PetLevelId(const Petinfo& pet);  // id of the PetData for the pet's current level
