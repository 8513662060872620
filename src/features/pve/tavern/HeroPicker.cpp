// Who goes on a task of the tavern: picked by hand, or the weakest who will do.
#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/pve/tavern/TavernWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/cells/CampToggles.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/tips/TopTips.h"

static auto Strength(const Shared<S_Role>& role) { return std::tuple(role->m_heroData->Star, role->m_roleLevel, -role->m_heroData->ID); }

// ---- The heroes to choose from
std::vector<Shared<S_Role>> UI_DrunkeryPanel::Heroes() const {
    HOTFIX(Heroes);
    std::vector<Shared<S_Role>> heroes;
    const int camp = static_cast<int>(mCurrentCampType);
    std::ranges::copy_if(GameManager::PlayerData()->m_Roles, std::back_inserter(heroes),
                         [&](const Shared<S_Role>& role) { return camp <= 0 || role->m_heroData->Group == camp; });
    std::ranges::stable_sort(heroes, std::greater(), Strength);
    return heroes;
}
void UI_DrunkeryPanel::UpdateHeroScrollData() {
    HOTFIX(UpdateHeroScrollData);
    m_HeroLoopListView->Init(static_cast<int>(Heroes().size()), {this, &UI_DrunkeryPanel::GetHero});
}
Ref<Component> UI_DrunkeryPanel::GetHero(LoopList& list, int index) {
    HOTFIX(GetHero, list, index);
    auto cell = list.NewRow<UI_RoleHeadItem>("ItemLine", {this, [this](UI_RoleHeadItem& made) {
                                                              made.OnSelectedItem = {this, &UI_DrunkeryPanel::PickHero};
                                                              made.Init();
                                                          }});
    cell->SetItemUI(Heroes().at(static_cast<std::size_t>(index)), enumHeroHeadType::DrunkeryHeroList);
    return cell;
}
void UI_DrunkeryPanel::ChooseCamp(CampTypeEnum camp) {
    HOTFIX(ChooseCamp, camp);
    mCurrentCampType = camp;
    mCamps->SetCampType(camp);
    UpdateHeroScrollData();
    m_HeroLoopListView->MoveTo(0);
}
void UI_DrunkeryPanel::ClickChoose() {
    HOTFIX(ClickChoose);
    m_ChooseObj->SetActive(!m_ChooseObj->Active());
}
void UI_DrunkeryPanel::ShowHeroList(bool shown) {
    HOTFIX(ShowHeroList, shown);
    m_HeroListObj->SetActive(shown);
    if (shown) return;
    m_ChooseObj->SetActive(false);
    ChooseCamp({});
}

// ---- Picking
bool UI_DrunkeryPanel::IsPicked(std::int64_t guid) const {
    HOTFIX(IsPicked, guid);
    return std::ranges::find(m_CurrentSelectHeroId, guid) != m_CurrentSelectHeroId.end();
}
bool UI_DrunkeryPanel::IsAway(const S_Role& role) const {
    HOTFIX(IsAway, role);
    const auto& away = GameManager::PlayerData()->m_PubTaskAllFormationHero;
    return std::ranges::find(away, role.m_guid) != away.end();
}
void UI_DrunkeryPanel::PickHero(Shared<S_Role> role) {
    HOTFIX(PickHero, role);
    if (IsAway(*role) || IsPicked(role->m_guid)) return TopTips::ShowTopTips(207);
    if (!m_CurrentSelectPubOneInfo || m_CurrentSelectHeroId.size() >= m_CurrentSelectPubOneInfo->m_condition.size())
        return TopTips::ShowTopTips(1047);
    Put(role);
    SetConditonState();
    m_HeroLoopListView->Refresh();
}
void UI_DrunkeryPanel::Put(Shared<S_Role> role) {
    HOTFIX(Put, role);
    const auto free = static_cast<std::size_t>(std::ranges::find(m_slots, 0) - m_slots.begin());
    if (free == m_slots.size()) return;
    m_slots[free] = role->m_guid;
    m_CurrentSelectHeroId.push_back(role->m_guid);
    m_NeedHeroList[free]->SetActive(true);
    m_NeedHeroList[free]->SetItemUI(role, enumHeroHeadType::None);
}
void UI_DrunkeryPanel::PressSlot(int slot) {  // the first press shows the list, the next one sends the hero back to it
    HOTFIX(PressSlot, slot);
    if (!m_HeroListObj->Active()) return ShowHeroList(true);
    std::int64_t& guid = m_slots.at(static_cast<std::size_t>(slot));
    std::erase(m_CurrentSelectHeroId, std::exchange(guid, 0));
    m_NeedHeroList.at(static_cast<std::size_t>(slot))->SetActive(false);
    SetConditonState();
    m_HeroLoopListView->Refresh();
}
void UI_DrunkeryPanel::ClearSelectHero() {
    HOTFIX(ClearSelectHero);
    m_slots = {};
    m_CurrentSelectHeroId.clear();
    for (const Ref<UI_RoleHeadItem>& head : m_NeedHeroList) head->SetActive(false);
    SetConditonState();
}

// ---- The weakest who will do
Shared<S_Role> UI_DrunkeryPanel::WeakestFor(const std::vector<Shared<S_Role>>& byStrength, const Condition& condition) const {
    HOTFIX(WeakestFor, byStrength, condition);
    for (auto role = byStrength.rbegin(); role != byStrength.rend(); ++role) {
        const HeroData& hero = *(*role)->m_heroData;
        const std::array values{0, hero.Job, hero.Group, hero.Star};
        const auto kind = static_cast<std::size_t>(std::clamp(condition.m_Class, 0, 3));
        const bool fits = kind == 0 || (kind == 3 ? values[kind] >= condition.m_Type : values[kind] == condition.m_Type);
        if (fits && !IsAway(**role) && !IsPicked((*role)->m_guid)) return *role;
    }
    return {};
}
void UI_DrunkeryPanel::FastFormationOnClick() {
    HOTFIX(FastFormationOnClick);
    if (!m_CurrentSelectPubOneInfo) return;
    const auto& asked = m_CurrentSelectPubOneInfo->m_condition;
    if (m_CurrentSelectHeroId.size() >= asked.size()) return TopTips::ShowTopTips(1047);
    const auto heroes = Heroes();
    for (const auto& condition : asked)
        if (!Meets(*condition) && m_CurrentSelectHeroId.size() < asked.size())
            if (auto role = WeakestFor(heroes, *condition)) Put(role);
    // Once all is met anybody may fill up the rest.
    while (m_CurrentSelectHeroId.size() < asked.size() && std::ranges::all_of(asked, [this](const auto& one) { return Meets(*one); })) {
        auto role = WeakestFor(heroes, {});
        if (!role) break;
        Put(role);
    }
    SetConditonState();
    m_HeroLoopListView->Refresh();
}
