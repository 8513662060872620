// Messages about the player's pets. Responses do not contain the pet itself: the server sends its new state separately, usually
// before the response.
#include "features/pet/PetMessages.h"

#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "features/pet/PetWindow.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshPet.h"
#include "ui/tips/TopTips.h"

// ---- New states
static void ShowChanged(const Records<Petinfo>& pets) {
    // One general refresh comes first, then one for each pet with its id: a list of three pets
    // causes four refreshes.
    UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::RefreshPetUI});
    for (const auto& pet : pets) UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::RefreshPetAttr, pet->mTabId});
}

ON_MESSAGE(PetInfoList) {
    if (ShowError(msg)) return;
    // Replaces the whole list, so pets that the message leaves out are gone. It is stored before
    // ShowChanged so that the refreshes find the new state.
    Player().mPetinfoList = ReadList(msg["petinfolist"], Utility::JsonPetInfo);
    ShowChanged(Player().mPetinfoList);
}

ON_MESSAGE(PetInfo) {
    Shared<Petinfo> pet = Utility::JsonPetInfo(msg["petinfo"]);
    Records<Petinfo>& pets = Player().mPetinfoList;
    auto same = std::ranges::find(pets, pet->mTabId, [](const Shared<Petinfo>& other) { return other->mTabId; });
    // A known pet is replaced at its place, which keeps the order and a single entry per id; an
    // unknown one goes to the end. Code that still holds the old record keeps the old values.
    if (same != pets.end()) *same = pet;
    else pets.push_back(pet);
    ShowChanged({pet});
}

// ---- Responses
ON_MESSAGE(PetActivation) {
    if (ShowErrorWithParam(msg)) return;
    const int pet = msg["tabId"];
    UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::ShowPetAttr, pet});
    // If the pet's state has not arrived yet, this refresh is left to the PetInfo message, whose
    // ShowChanged performs it.
    if (FindPet(pet)) UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::RefreshPetUI});
}

ON_MESSAGE(PetLevelUp) {
    if (ShowErrorWithParam(msg)) return;
    const int gain = msg["type"];
    const bool advanced = gain == PetGrade;
    if (advanced && UI_PetPanel::mInstance) UI_PetPanel::mInstance->HideAdvance();  // also if the window is hidden
    UIManager::RefreshUIForms(UIFormConst::PetPanel, {advanced ? RefreshPet::AdvanceSound : RefreshPet::GradeUpSound});
}

ON_MESSAGE(PetSkillLevelUp) {
    // The response causes no more than the sound, as the new skill level comes with PetInfo.
    if (!ShowErrorWithParam(msg)) UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::SkillSound});
}

HANDLER(PetReborn)
STATIC_FIELDS(PetReborn, m_itemlist)

void PetReborn::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    if (ShowError(msg)) return;
    const JsonData& ids = msg["itemId"];
    const JsonData& amounts = msg["itemNum"];
    std::vector<ItemInfo> items;
    // The two lists run in parallel: ids [7, 9] with amounts [2, 5] mean two of item 7 and five of
    // item 9.
    for (int i = 0; i < ids.Count(); ++i) items.push_back({ids[i], amounts[i]});
    // Replaces the items of an earlier rebirth, and must precede the refresh, which does not carry
    // the items itself.
    m_itemlist = std::move(items);
    UIManager::RefreshUIForms(UIFormConst::PetPanel, {RefreshPet::RefreshGetRebornItem});
}
