/*
 * Lists the pets of the pet table and lets the player put one owned pet into the campaign team.
 * UI_UpFormationForPetWin builds the rows; a tap on a row's button goes through OnSendQuest to
 * UpdatePetItemState, which stores the choice in the player's data, reports the new state back to
 * the row, and then rebuilds the list. The rows hold only copies of the state, so the player's
 * data decides what a rebuild shows.
 */
#include "features/pve/campaign/StagePets.h"

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/pve/campaign/CampaignWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

constexpr Color kBrown{0.388F, 0.215F, 0.137F, 1};
constexpr Color kGrey{0.5F, 0.5F, 0.5F, 1};
constexpr Color kWhite{1, 1, 1, 1};

// ---- The list
void UI_UpFormationForPetWin::Awake() {
    HOTFIX(Awake);
    UI_BattlePanel::mInstance->OnClickTag.Subscribe(this, &UI_UpFormationForPetWin::ClickTagWin);
    UI_BattlePanel::mInstance->OnInitChildWin.Subscribe(this, &UI_UpFormationForPetWin::InitWin);
    mCloseBtn->onClick.Subscribe(this, &UI_UpFormationForPetWin::InitWin);
}

void UI_UpFormationForPetWin::ClickTagWin(int tag) {
    HOTFIX(ClickTagWin, tag);
    // The event carries the tag that was chosen, so a tag other than Pet closes this panel.
    mWinObj->SetActive(tag == UI_BattlePanel::Pet);
    if (tag == UI_BattlePanel::Pet) UpdateScrollData();
}

void UI_UpFormationForPetWin::InitWin() {
    HOTFIX(InitWin);
    mWinObj->SetActive(false);
}

void UI_UpFormationForPetWin::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    mLoopListView->Init(static_cast<int>(TableWrapper<PetBaseData>::Instance->GetDictionary().size()),
                        {this, &UI_UpFormationForPetWin::OnGetItemByIndex});
}

Ref<Component> UI_UpFormationForPetWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto pet = PetByIndex(index);
    auto row = list.NewRow<UI_UpFormationForPetItem>("PetItem");
    row->OnSendQuest = {this, &UI_UpFormationForPetWin::UpdatePetItemState};
    row->SetItemData(*pet, bool(FindPet(pet->ID)), Player().m_BattlePetTabId == pet->ID);
    return row;
}

void UI_UpFormationForPetWin::UpdatePetItemState(int pet, bool inTeam, Slot<bool> done) {
    HOTFIX(UpdatePetItemState, pet, inTeam, done);
    // A single id holds the choice, with 0 for no pet, so choosing one replaces the other. With
    // pet 3 in the team, a tap on pet 5 stores 5, and the rebuild then passes inTeam as false to
    // the row of pet 3.
    Player().m_BattlePetTabId = inTeam ? pet : 0;
    done.Call(inTeam);
    UpdateScrollData();  // the previous pet has been removed from the team
}

// ---- A pet in the list
void UI_UpFormationForPetItem::Awake() {
    HOTFIX(Awake);
    mRequestBtn->onClick.Subscribe(this, &UI_UpFormationForPetItem::OnRequestClicked);
}

void UI_UpFormationForPetItem::SetItemData(const PetBaseData& pet, bool owned, bool inTeam) {
    HOTFIX(SetItemData, pet, owned, inTeam);
    mPetGuid = pet.ID;
    SetImageSprite(mHeadIcon, pet.PetCard2, false);
    m_PetName->text = Global::TextOf(pet.Name);
    PetIsOwner(owned);
    UpdateButtonState(inTeam);
}

void UI_UpFormationForPetItem::PetIsOwner(bool owned) {
    HOTFIX(PetIsOwner, owned);
    // Also decides whether a tap counts: OnRequestClicked sends nothing for a pet that is not
    // owned.
    mPetOwner = owned;
    for (const Ref<Image>& image : {mBtnImage, mBk, mHeadIcon}) SetGrey(image, !owned);
    const Color color = owned ? kBrown : kGrey;
    m_PetName->color = color;
    m_BtnDesc->color = color;
}

void UI_UpFormationForPetItem::UpdateButtonState(bool inTeam) {
    HOTFIX(UpdateButtonState, inTeam);
    mPetIsInFormation = inTeam;
    mBtnImage->color = inTeam ? kGrey : kWhite;
    // The label names what the next tap does, so a pet in the team shows the text for cancelling.
    m_BtnDesc->text = inTeam ? TextOrDefault(2099016, "取消") : TextOrDefault(2099017, "上阵");
}

void UI_UpFormationForPetItem::OnRequestClicked() {
    HOTFIX(OnRequestClicked);
    EventSystem::IgnoreSecondTap();  // a second tap would undo the selection
    if (mPetOwner) OnSendQuest.Call(mPetGuid, !mPetIsInFormation, Slot<bool>(this, &UI_UpFormationForPetItem::UpdateButtonState));
}
