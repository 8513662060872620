/*
 * Switches the window between a scrolling list of pet cards and the upgrade page for one pet, and
 * shows the preview, the advance panel and the refunded items. Clicks and server refreshes end in
 * the same few show and hide methods, which redraw from the player's data and the pet table. The
 * page's m_CurrentPetTabId tells which pet is open and is 0 while the list is shown. m_pendingPet
 * holds a pet that was announced before its data arrived.
 */
#include "features/pet/PetWindow.h"

#include "core/Global.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/pet/PetDetails.h"
#include "features/pet/PetMessages.h"
#include "features/pet/PetPages.h"
#include "features/pet/PetSkills.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/UISound.h"
#include "ui/cells/RewardCells.h"
#include "ui/cells/UI_PetItem.h"
#include "ui/refresh/RefreshPet.h"
#include "ui/stage/UI3D.h"

// ---- Opening
void UI_PetPanel::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    SetCaptions({{m_PetTitle, 1175}, {m_GetText, 5358}});
    m_CloseBtn->onClick.Subscribe(this, &UI_PetPanel::CloseUIForm);
    m_CloseBtn1->onClick.Subscribe(this, &UI_PetPanel::BackToList);
    m_HelpBtn->onClick.Subscribe(this, &UI_PetPanel::ClickHelp);
    m_GetItemBtn->onClick.Subscribe(this, &UI_PetPanel::HideReborn);
    mLoopListView->onChange.Subscribe(this, &UI_PetPanel::ShowArrows);
    // The skill cells share one description popup that belongs to the window, so it has to be
    // handed to them before a long press.
    for (const Ref<UI_PetSkillPress>& skill : node().Below<UI_PetSkillPress>(true)) skill->mPop = mSkillInfo;
}

void UI_PetPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Forgets a pet that was still awaited when the window was last used, so its late data does
    // not open a page now.
    m_pendingPet = 0;
    BackToList();
    HideReborn();
    m_PetPreview->SetActive(false);
    ShowPets();
    ShowCurrency();
}

// ---- Refreshing
void UI_PetPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return;
    // The first argument selects what to redraw, and the optional second one is the pet's id, with
    // 0 if it is missing.
    const auto part = data[0].As<RefreshPet>();
    const int pet = data.Get<int>(1).value_or(0);
    if (part == RefreshPet::RefreshPetUI) {
        ShowPets();
        m_PetDetails->ShowSkillCost();
    }
    const bool hasNewState = part == RefreshPet::RefreshPetAttr;
    if (hasNewState && pet == m_PetDetails->m_CurrentPetTabId) m_PetDetails->ShowUpIn();
    // The announcement and the data can come in either order. If ShowPetAttr arrives for pet 7
    // without data, 7 becomes pending and the list stays. The later RefreshPetAttr for 7 then
    // opens the page.
    const bool isActivated = part == RefreshPet::ShowPetAttr || (hasNewState && pet == m_pendingPet);
    const bool isListShown = m_PetCanvasObj->Active();  // otherwise the player has opened another pet meanwhile
    if (isActivated && isListShown) ShowPetAttr(pet);
    if (part == RefreshPet::RefreshGetRebornItem) ShowReborn();
    // SoundOf returns nothing for values that are not sounds, such as RefreshPetUI, so the check
    // is needed here.
    if (Ref<UISound> sound = SoundOf(part)) sound->PlaySound(Succeeded);
    ShowCurrency();
}

void UI_PetPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    m_PetDetails->ShowSkillCost();
    ShowPets();
    ShowCurrency();
}

void UI_PetPanel::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    OnReconnect();
}

void UI_PetPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    ShowPets();
    ShowCurrency();
    // The open pet may be gone after a reconnect, and then the window falls back to the list.
    if (FindPet(m_PetDetails->m_CurrentPetTabId)) m_PetDetails->ShowPetInfo();
    else BackToList();
}

void UI_PetPanel::ShowCurrency() {
    HOTFIX(ShowCurrency);
    constexpr int kFood = 24, kSoul = 25;  // item ids
    const PlayerData& player = Player();
    m_GoldCost->text = Global::SetCurrencyShow(player.m_gold);
    m_PetCost1->text = Global::SetCurrencyShow(player.GetItemCount(kFood));
    m_PetCost2->text = Global::SetCurrencyShow(player.GetItemCount(kSoul));
}

// ---- The cards
void UI_PetPanel::ShowPets() {
    HOTFIX(ShowPets);
    // The count comes from the table and not from the player's pets, so pets that are not owned
    // get a card too.
    mLoopListView->Init(static_cast<int>(TableWrapper<PetBaseData>::Instance->GetDictionary().size()),
                        {this, &UI_PetPanel::OnGetItemByIndex});
    ShowArrows();
}

Ref<Component> UI_PetPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto card = list.NewRow<UI_PetItem>("PetItem");
    card->OnPreview = {this, &UI_PetPanel::ShowPreview};
    card->SetPetItem(PetByIndex(index));
    return card;
}

void UI_PetPanel::ShowArrows() {
    HOTFIX(ShowArrows);
    // Without overflow both arrows stay hidden. The margin of 0.01 absorbs small offsets at the
    // ends: position 0.005 still hides the previous arrow, and 0.5 shows both.
    const bool more = mLoopListView->content->Width() > mLoopListView->layout().Width();
    const float position = mLoopListView->Position().x;
    m_PreviousBtn->SetActive(more && position > 0.01F);
    m_NextBtn->SetActive(more && position < 0.99F);
}

void UI_PetPanel::ShowPreview(int pet) {
    HOTFIX(ShowPreview, pet);
    m_PetPreview->ShowPetPreview(pet);
}

// ---- The page for one pet
void UI_PetPanel::ShowPetAttr(int pet) {
    HOTFIX(ShowPetAttr, pet);
    // Remembers the pet if its data is not there yet, and clears the mark once it is found. Until
    // then the list stays visible.
    m_pendingPet = FindPet(pet) ? 0 : pet;
    if (m_pendingPet != 0) return;
    m_PetCanvasObj->SetActive(false);
    m_PetDetails->SetActive(true);
    m_PetDetails->Open(pet);
    m_ui3D->SetModelVisible(true);
}

void UI_PetPanel::BackToList() {
    HOTFIX(BackToList);
    m_PetDetails->SetActive(false);
    // With the id cleared, later attribute refreshes for this pet no longer update the hidden
    // page.
    m_PetDetails->m_CurrentPetTabId = 0;
    HideAdvance();
    m_PetCanvasObj->SetActive(true);
    m_ui3D->SetModelVisible(false);
}

void UI_PetPanel::ShowAdvance(int pet) {
    HOTFIX(ShowAdvance, pet);
    PlayClickSound(RefreshPet::AdvanceSound);
    m_PetAdvance->ShowInfo(pet);
}

void UI_PetPanel::HideAdvance() {
    HOTFIX(HideAdvance);
    m_PetAdvance->SetActive(false);
}

Ref<UISound> UI_PetPanel::SoundOf(RefreshPet sound) const {
    HOTFIX(SoundOf, sound);
    if (sound == RefreshPet::GradeUpSound) return mSoundGradeUp;
    if (sound == RefreshPet::AdvanceSound) return mSoundAdvance;
    return sound == RefreshPet::SkillSound ? mSoundSkillGradeup : Ref<UISound>();
}

void UI_PetPanel::PlayClickSound(RefreshPet sound) {
    HOTFIX(PlayClickSound, sound);
    // The result is used without a check, so the argument must be one of the three values that
    // SoundOf knows. The same value later arrives as a refresh and plays the Succeeded clip.
    SoundOf(sound)->PlaySound(Requested);
}

// ---- Items refunded by a rebirth
void UI_PetPanel::ShowReborn() {
    HOTFIX(ShowReborn);
    m_PetRebornObj->SetActive(true);
    m_PetDetails->OnClick(0);  // the other skills are locked again
    // PetReborn::m_itemlist must be filled before the refresh arrives, as its size is taken here
    // and FillReborn reads the entries by index.
    m_GetItemListView->InitCells<UI_ItemCell>(static_cast<int>(PetReborn::m_itemlist.size()), 4, "ItemLine",
                                              {this, &UI_PetPanel::FillReborn});
    m_GetItemListView->MoveTo(0);
}

void UI_PetPanel::FillReborn(UI_ItemCell& cell, int index) {
    HOTFIX(FillReborn, cell, index);
    const PetReborn::ItemInfo& item = PetReborn::m_itemlist.at(static_cast<std::size_t>(index));
    ShowReward(cell, item.m_TabId, item.m_Num);
}

void UI_PetPanel::HideReborn() {
    HOTFIX(HideReborn);
    m_PetRebornObj->SetActive(false);
}

void UI_PetPanel::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9521});
}
