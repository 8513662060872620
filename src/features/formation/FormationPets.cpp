/*
 * Fills the list of pet cards and refreshes it when a card reports a choice. The chosen pet is
 * kept in the player's m_CurrentPetTabId. ShowPetList overwrites that with the panel's CurPetTabId
 * before it builds the list, so the panel must have its pet first.
 */
#include "features/formation/FormationPets.h"

#include "data/GameConfigData.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/formation/FormationWindow.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/UI_PetItem.h"

void UI_PetFormationWin::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_Title, 5097}});
}

void UI_PetFormationWin::ShowPetList() {
    HOTFIX(ShowPetList);
    PlayerData& player = Player();
    if (player.m_level < GameConfigData::petopenlv) return;
    player.m_CurrentPetTabId = mPanel->CurPetTabId;
    // The size of the pet table gives the row count, so OnGetItem gets indexes from 0 to size - 1.
    mLoopListView->Init(static_cast<int>(TableWrapper<PetBaseData>::Instance->GetDictionary().size()),
                        {this, &UI_PetFormationWin::OnGetItem});
}

Ref<Component> UI_PetFormationWin::OnGetItem(LoopList& list, int index) {
    HOTFIX(OnGetItem, list, index);
    auto card = list.NewRow<UI_PetItem>("PetItem");
    card->isChoosePanel = true;
    card->OnChosen = {this, &UI_PetFormationWin::ShowChoice};
    card->SetPetItem(PetByIndex(index));
    return card;
}

void UI_PetFormationWin::ShowChoice() {
    HOTFIX(ShowChoice);
    mLoopListView->Refresh();
}
