/*
 * Lets the player choose heroes as material from an offered list, up to the number needed. Open
 * takes over the offer and an earlier choice and fills the list. Each cell gets its state from
 * GetCellType, and a tap comes back to ClickItem, which changes the choice and refreshes the
 * cells.
 */
#include "ui/cells/HeroMaterialList.h"

#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "platform/ui/LoopList.h"
#include "ui/tips/TopTips.h"

// Returns the id of a text that says why the hero is shown as locked. 0 if it can be chosen.
static int LockReason(const S_Role& hero) {
    constexpr int kLockedByPlayer = 1194;
    // The player's own lock is named first, even if DefenceReason would give another reason.
    return hero.m_lock > 0 ? kLockedByPlayer : DefenceReason(hero);
}

void HeroMaterialList::Open(Offer offer, std::vector<std::int64_t> chosen) {
    HOTFIX(Open, offer, chosen);
    m_offer = std::move(offer);
    mSelectedRoleMatlist = std::move(chosen);
    // Heroes chosen earlier may have been used up or locked since.
    std::erase_if(mSelectedRoleMatlist, [](std::int64_t guid) {
        auto hero = Player().GetRole(guid);
        return !hero || LockReason(*hero) != 0;
    });
    const int count = static_cast<int>(m_offer.heroes.size());
    mNoItemsSprite->SetActive(count == 0);
    mLoopListView->InitCells<UI_RoleAwakeAsStarUpMat>(count, 5, "RoleAwakeMatItemPrefab", {this, &HeroMaterialList::FillCell});
    mLoopListView->MoveTo(0);
}

int HeroMaterialList::SelectedHeroTabId() const {
    HOTFIX(SelectedHeroTabId);
    auto first = mSelectedRoleMatlist.empty() ? nullptr : Player().GetRole(mSelectedRoleMatlist.front());
    // 0 means that no kind is fixed yet, so GetCellType masks nothing.
    return first ? first->m_tabId : 0;
}

void HeroMaterialList::FillCell(UI_RoleAwakeAsStarUpMat& cell, int index) {
    HOTFIX(FillCell, cell, index);
    const auto& hero = m_offer.heroes.at(static_cast<std::size_t>(index));
    cell.OnSelectedItem = {this, &HeroMaterialList::ClickItem};
    cell.SetItemUI(hero, GetCellType(*hero));
}

CellSelectedState HeroMaterialList::GetCellType(const S_Role& hero) const {
    HOTFIX(GetCellType, hero);
    if (LockReason(hero) != 0) return CellSelectedState::Lock;
    // Comes before the comparison of kinds, so that a chosen hero can always be tapped again to
    // remove it.
    if (std::ranges::count(mSelectedRoleMatlist, hero.m_guid)) return CellSelectedState::Selected;
    const int tabId = m_offer.sameHeroOnly ? SelectedHeroTabId() : 0;
    // With sameHeroOnly and a first choice of kind 12, a hero of kind 15 is masked.
    return tabId == 0 || tabId == hero.m_tabId ? CellSelectedState::Free : CellSelectedState::Mask;
}

void HeroMaterialList::ClickItem(std::int64_t guid) {
    HOTFIX(ClickItem, guid);
    auto hero = Player().GetRole(guid);
    if (!hero) return;
    if (const int reason = LockReason(*hero)) return TopTips::ShowTopTips(reason);
    const auto state = GetCellType(*hero);
    if (state == CellSelectedState::Selected) std::erase(mSelectedRoleMatlist, guid);
    // A tap on a masked hero, or on a free one when enough are chosen, changes nothing.
    if (state == CellSelectedState::Free && std::ssize(mSelectedRoleMatlist) < m_offer.needed)
        mSelectedRoleMatlist.push_back(guid);
    // One tap can change other cells too: the first choice masks other kinds, and removing the
    // last choice frees them.
    mLoopListView->Refresh();
}
