/*
 * Lists the pets of the pet table and lets a click put one in a team or take it out. The panel
 * owns the state, which is the pet of each team and the last clicked pet; a row keeps just its pet
 * id and asks the panel for the rest. A click goes from the row to TogglePet, which changes at
 * most one team through SetPet, and SetPet reports the change to the formation window. The list is
 * refreshed afterwards so that marks and selection follow the new state.
 */
#include "features/arena/champion/ChampionPets.h"

#include "data/Pets.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

void UI_ChampionArenaPetPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_ChampionArenaPetPanel::CloseUIForm);
    SetCaptions({{mTitleDesc, 5097}});
}

void UI_ChampionArenaPetPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mFormationType = static_cast<int>(data.GetInteger(0).value_or(0));
    // Without this argument the list is empty, so no team is ever found and clicks only move the
    // selection.
    mFormationCellTabIds = data.Get<std::vector<int>>(1).value_or(std::vector<int>());
    m_selected = 0;
    mLoopListView->Init(static_cast<int>(TableWrapper<PetBaseData>::Instance->GetDictionary().size()),
                        {this, &UI_ChampionArenaPetPanel::OnGetPetByIndex});
}

Ref<Component> UI_ChampionArenaPetPanel::OnGetPetByIndex(LoopList& list, int index) {
    HOTFIX(OnGetPetByIndex, list, index);
    auto row = list.NewRow<UI_ChampionArenaPetItem>("ChampionArenaPetItem");
    row->SetPetItem(PetByIndex(index));
    return row;
}

int UI_ChampionArenaPetPanel::TeamOf(int pet) const {
    HOTFIX(TeamOf, pet);
    // The position in the list is the team number: with {12, 0, 7}, pet 7 gives 2 and pet 5 gives
    // -1.
    auto team = std::ranges::find(mFormationCellTabIds, pet);
    return team == mFormationCellTabIds.end() ? -1 : static_cast<int>(team - mFormationCellTabIds.begin());
}

void UI_ChampionArenaPetPanel::SetPet(int team, int pet) {
    HOTFIX(SetPet, team, pet);
    // A pet of 0 empties the team. at() throws on a bad team number, so callers pass an index
    // found in this same list.
    mFormationCellTabIds.at(static_cast<std::size_t>(team)) = pet;
    UIManager::RefreshUIForms(UIFormConst::ChampionSetFormation, {RefreshChampionTeams::Pet, team, pet});
}

int UI_ChampionArenaPetPanel::FirstTeamWithoutPet() const {
    HOTFIX(FirstTeamWithoutPet);
    auto team = std::ranges::find_if(mFormationCellTabIds, [](int pet) { return pet < 1; });
    return team == mFormationCellTabIds.end() ? -1 : static_cast<int>(team - mFormationCellTabIds.begin());
}

void UI_ChampionArenaPetPanel::TogglePet(int pet) {
    HOTFIX(TogglePet, pet);
    m_selected = pet;
    const int currentTeam = TeamOf(pet);
    const int freeTeam = FirstTeamWithoutPet();
    // The order matters: a pet already in a team is taken out before a free team is considered, so
    // this works even when all teams are full. With {12, 0, 7}, clicking 7 gives {12, 0, 0}, while
    // clicking an owned pet 5 gives {12, 5, 7}.
    if (!FindPet(pet)) TopTips::ShowTopTips(5098);
    else if (currentTeam >= 0) SetPet(currentTeam, 0);
    else if (freeTeam >= 0) SetPet(freeTeam, pet);
    // Needed even if no team changed, because the selection may have moved.
    mLoopListView->Refresh();
}

// ---- A pet
void UI_ChampionArenaPetItem::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_ChampionArenaPetItem::ClickSelected);
}

void UI_ChampionArenaPetItem::ClickSelected() {
    HOTFIX(ClickSelected);
    mPanel->TogglePet(m_PetTabId);
}

void UI_ChampionArenaPetItem::SetPetItem(Ptr<const PetBaseData> pet) {
    HOTFIX(SetPetItem, pet);
    m_PetTabId = pet->ID;
    SetImageSprite(m_Icon, pet->PetCard1, false);
    SetImageSprite(m_Bg, pet->PetFrame, false);
    SetImageSprite(m_Bg1, pet->PetFrame, false);
    Shared<Petinfo> own = FindPet(pet->ID);
    for (const Ref<Image>& image : {m_Icon, m_Bg, m_Bg1}) SetGrey(image, !own);
    // Null for a pet that is not owned or has no level data; the level text is then hidden and
    // left as it was.
    auto level = own ? TableWrapper<PetData>::Instance->GetData(PetLevelId(*own)) : nullptr;
    m_Lvl->SetActive(level && level->Lv > 0);
    if (level) m_Lvl->text = "Lv:" + std::to_string(level->Lv);
    const int team = own ? mPanel->TeamOf(pet->ID) : -1;
    mMaskObj->SetActive(team >= 0);
    // Teams count from 0 but are shown from 1. Without a team this writes 0 while the mask is
    // hidden.
    mTeamIdxText->text = std::to_string(team + 1);
    m_Light->SetActive(mPanel->IsSelected(pet->ID));
}
