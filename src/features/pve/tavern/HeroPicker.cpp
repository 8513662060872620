// The choice of heroes for a task in the tavern, by the player or automatically.
#include "data/PlayerData.h"
#include "features/pve/tavern/TavernWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/cells/CampToggles.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/tips/TopTips.h"

// Lets the player fill the hero slots of a task by hand or automatically. The choice is held
// twice: m_slots has a guid for each slot, with 0 for a free one, and m_CurrentSelectHeroId lists
// the chosen guids without gaps. AddHero, RemoveHero and ClearSelectHero change both together with
// the heads on display, so the two must not be changed separately. After a pick, a click on a
// filled slot or the automatic choice, the condition marks are redrawn first and then the list of
// heroes.
static auto SortKey(const Shared<S_Role>& role) {
    return std::tuple(role->m_heroData->Star, role->m_roleLevel, -role->m_heroData->ID);
}

// ---- The heroes to choose from
std::vector<Shared<S_Role>> UI_DrunkeryPanel::Heroes() const {
    HOTFIX(Heroes);
    std::vector<Shared<S_Role>> heroes;
    const int camp = static_cast<int>(mCurrentCampType);
    std::ranges::copy_if(Player().m_Roles, std::back_inserter(heroes),
                         [&](const Shared<S_Role>& role) { return camp <= 0 || role->m_heroData->Group == camp; });
    // The best heroes come first. The negative ID reverses the order within equal stars and
    // levels: IDs 12 and 30 give -12 and -30, and as -12 is greater, hero 12 comes first.
    std::ranges::stable_sort(heroes, std::greater(), SortKey);
    return heroes;
}

void UI_DrunkeryPanel::UpdateHeroScrollData() {
    HOTFIX(UpdateHeroScrollData);
    // The heroes are kept in a member because GetHero looks them up by index when a row is needed.
    // The member has to be filled before Init gets its size.
    m_rolelist = Heroes();
    m_HeroLoopListView->Init(static_cast<int>(m_rolelist.size()), {this, &UI_DrunkeryPanel::GetHero});
}

Ref<Component> UI_DrunkeryPanel::GetHero(LoopList& list, int index) {
    HOTFIX(GetHero, list, index);
    auto initRow = [this](UI_RoleHeadItem& row) {
        row.OnSelectedItem = {this, &UI_DrunkeryPanel::PickHero};
        row.Init();
    };
    auto cell = list.NewRow<UI_RoleHeadItem>("ItemLine", {this, initRow});
    cell->SetItemUI(m_rolelist.at(static_cast<std::size_t>(index)), enumHeroHeadType::DrunkeryHeroList);
    return cell;
}

void UI_DrunkeryPanel::ChooseCamp(CampTypeEnum camp) {
    HOTFIX(ChooseCamp, camp);
    mCurrentCampType = camp;
    mCamps->SetCampType(camp);
    UpdateHeroScrollData();
    // The list goes back to the top here and not in UpdateHeroScrollData, which also runs after
    // each pick.
    m_HeroLoopListView->MoveTo(0);
}

void UI_DrunkeryPanel::ClickChoose() {
    HOTFIX(ClickChoose);
    EventSystem::IgnoreSecondTap();  // a second tap would hide the filter again
    m_ChooseObj->SetActive(!m_ChooseObj->Active());
}

void UI_DrunkeryPanel::ShowHeroList(bool shown) {
    HOTFIX(ShowHeroList, shown);
    m_HeroListObj->SetActive(shown);
    if (shown) return;
    m_ChooseObj->SetActive(false);
    // Closing the list also removes the camp filter, so the next opening starts with all heroes.
    ChooseCamp({});
}

// ---- Choosing
bool UI_DrunkeryPanel::IsPicked(std::int64_t guid) const {
    HOTFIX(IsPicked, guid);
    return std::ranges::find(m_CurrentSelectHeroId, guid) != m_CurrentSelectHeroId.end();
}

bool UI_DrunkeryPanel::IsOnTask(const S_Role& role) const {
    HOTFIX(IsOnTask, role);
    const auto& busy = Player().m_PubTaskAllFormationHero;
    return std::ranges::find(busy, role.m_guid) != busy.end();
}

void UI_DrunkeryPanel::PickHero(Shared<S_Role> role) {
    HOTFIX(PickHero, role);
    if (IsOnTask(*role) || IsPicked(role->m_guid)) return TopTips::ShowTopTips(207);
    // The task has to be tested first, because HasFreeSlot reads its conditions without a check.
    if (!m_CurrentSelectPubOneInfo || !HasFreeSlot()) return TopTips::ShowTopTips(1047);
    AddHero(role);
    SetConditonState();
    UpdateHeroScrollData();
}

void UI_DrunkeryPanel::AddHero(Shared<S_Role> role) {
    HOTFIX(AddHero, role);
    // The search for 0 finds the first free slot, or gives the size if there is none. With 7, 0
    // and 9 in the first slots it gives 1, so a gap left by RemoveHero is filled before later
    // slots.
    const auto free = static_cast<std::size_t>(std::ranges::find(m_slots, 0) - m_slots.begin());
    if (free == m_slots.size()) return;
    m_slots[free] = role->m_guid;
    m_CurrentSelectHeroId.push_back(role->m_guid);
    m_NeedHeroList[free]->SetActive(true);
    m_NeedHeroList[free]->SetItemUI(role, enumHeroHeadType::None);
}

void UI_DrunkeryPanel::ClickSlot(int slot) {  // opens the list of heroes; if it is open, removes the hero
    HOTFIX(ClickSlot, slot);
    EventSystem::IgnoreSecondTap();  // a second tap would remove the hero as soon as the list is open
    if (!m_HeroListObj->Active()) return ShowHeroList(true);
    RemoveHero(static_cast<std::size_t>(slot));
    SetConditonState();
    UpdateHeroScrollData();
}

void UI_DrunkeryPanel::RemoveHero(std::size_t slot) {
    HOTFIX(RemoveHero, slot);
    // The guid is erased from the list before the slot is set to 0, as the slot is what tells
    // which guid to erase.
    std::erase(m_CurrentSelectHeroId, m_slots.at(slot));
    m_slots.at(slot) = 0;
    m_NeedHeroList.at(slot)->SetActive(false);
}

void UI_DrunkeryPanel::RemoveMissingHeroes() {
    HOTFIX(RemoveMissingHeroes);
    for (std::size_t i = 0; i < m_slots.size(); ++i)
        if (m_slots[i] != 0 && !Player().GetRole(m_slots[i])) RemoveHero(i);
    SetConditonState();
}

void UI_DrunkeryPanel::ClearSelectHero() {
    HOTFIX(ClearSelectHero);
    m_slots = {};
    m_CurrentSelectHeroId.clear();
    for (const Ref<UI_RoleHeadItem>& head : m_NeedHeroList) head->SetActive(false);
    SetConditonState();
}

// ---- The automatic choice: the weakest heroes who meet the conditions
bool UI_DrunkeryPanel::HasFreeSlot() const {
    HOTFIX(HasFreeSlot);
    // A task takes one hero for each condition, but no more than there are slots. With 3
    // conditions and 5 slots the third hero is the last.
    return m_CurrentSelectHeroId.size() < std::min(m_CurrentSelectPubOneInfo->m_condition.size(), m_slots.size());
}

Shared<S_Role> UI_DrunkeryPanel::FindAvailable(const std::vector<Shared<S_Role>>& heroes) const {
    HOTFIX(FindAvailable, heroes);
    auto role =
        std::ranges::find_if(heroes, [&](const Shared<S_Role>& hero) { return !IsOnTask(*hero) && !IsPicked(hero->m_guid); });
    return role == heroes.end() ? nullptr : *role;
}

void UI_DrunkeryPanel::FillFreeSlots(const std::vector<Shared<S_Role>>& heroes) {
    HOTFIX(FillFreeSlots, heroes);
    // Each added hero counts as picked, so the next search skips him. The loop ends when the
    // places are full or no hero is left.
    while (HasFreeSlot()) {
        auto role = FindAvailable(heroes);
        if (!role) return;
        AddHero(role);
    }
}

void UI_DrunkeryPanel::FastFormationOnClick() {
    HOTFIX(FastFormationOnClick);
    if (!m_CurrentSelectPubOneInfo || m_CurrentSelectPubOneInfo->m_state != 0) return;
    if (!HasFreeSlot()) return TopTips::ShowTopTips(1047);
    // Heroes() applies the current camp filter, so the automatic choice is made from the heroes of
    // that camp.
    auto heroes = Heroes();
    // This replaces the order of Heroes() with the opposite one: fewest stars first, then the
    // lowest level, then the lowest ID.
    std::ranges::stable_sort(
        heroes, {}, [](const auto& role) { return std::tuple(role->m_heroData->Star, role->m_roleLevel, role->m_heroData->ID); });
    const auto& conditions = m_CurrentSelectPubOneInfo->m_condition;
    for (const auto& condition : conditions) {
        // The test is repeated for each condition, because a hero added for an earlier one may
        // meet this one too. If the conditions are a job and 4 stars, a hero of that job with 4
        // stars settles both and leaves a place free.
        if (IsConditionMet(*condition) || !HasFreeSlot()) continue;
        if (auto role = FindForCondition(*condition, heroes)) AddHero(role);
    }
    const bool allMet = std::ranges::all_of(conditions, [this](const auto& condition) { return IsConditionMet(*condition); });
    // If a condition can't be met, the other places stay free for the player. Otherwise they are
    // filled with the weakest heroes available.
    if (allMet) FillFreeSlots(heroes);
    SetConditonState();
    UpdateHeroScrollData();
}
