/*
 * Finds a pet by its position in the table or by its id among the player's pets, and derives level
 * ids.
 */
#include "data/Pets.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"

Ptr<const PetBaseData> PetByIndex(int index) {
    const TableWrapper<PetBaseData>& table = *TableWrapper<PetBaseData>::Instance;
    return table.GetData(table.GetDictionary().at(static_cast<std::size_t>(index))._id);
}

Shared<Petinfo> FindPet(int tabId) {
    for (const Shared<Petinfo>& pet : Player().mPetinfoList)
        if (pet->mTabId == tabId) return pet;
    return {};
}

// Pet 12 at level 30 gives 12030; levels must stay below 1000 for ids to remain distinct.
int PetLevelId(const Petinfo& pet) { return pet.mTabId * 1000 + pet.mLevel; }
