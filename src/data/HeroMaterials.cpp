/*
 * Decides which heroes can be composed and whether the player owns the materials. CanCompose walks
 * the slots of a formula and tests the player's heroes with IsSuitableMaterial, while
 * ComposableHeroes lists the possible results from the tables alone.
 */
#include "data/HeroMaterials.h"

#include <set>

#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"

bool IsSuitableMaterial(const HeroFormulaData::NeedItemData& slot, const S_Role& hero) {
    // A HeroId other than -1 demands exactly that hero; group and stars are then ignored.
    if (slot.HeroId != -1) return hero.m_tabId == slot.HeroId;
    auto kind = TableWrapper<HeroData>::Instance->GetData(hero.m_tabId);
    return kind && kind->Group == slot.Group && kind->Star == slot.Star;
}

std::vector<Ptr<const HeroData>> ComposableHeroes() {
    std::vector<Ptr<const HeroData>> heroes;
    for (const HeroFormulaData& formula : TableWrapper<HeroFormulaData>::Instance->GetDictionary()) {
        auto hero = TableWrapper<HeroData>::Instance->GetData(formula._id);
        if (hero && (formula.Star == 5 || formula.Star == 6)) heroes.push_back(hero);
    }
    std::ranges::sort(heroes, std::greater(), [](const auto& hero) { return std::pair(hero->Star, hero->ID); });
    return heroes;
}

bool CanCompose(int heroTabId) {
    auto formula = TableWrapper<HeroFormulaData>::Instance->GetData(heroTabId);
    // Shared by all slots, so a hero counted for one is refused by the next.
    std::set<std::int64_t> used;
    const auto fill = [&](const HeroFormulaData::NeedItemData& slot) {
        int found = 0;
        for (const Shared<S_Role>& hero : Player().m_Roles) {
            if (found >= slot.Number) break;
            // The insertion must stay last: it marks the hero as used, which may happen only after
            // the other checks pass.
            if (IsSuitableMaterial(slot, *hero) && !ProtectionReason(*hero) && used.insert(hero->m_guid).second) ++found;
        }
        return found >= slot.Number;
    };
    return formula && !formula->Formula.empty() && std::ranges::all_of(formula->Formula, fill);
}
