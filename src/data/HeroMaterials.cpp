#include "data/HeroMaterials.h"

#include <set>

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"

bool ServesAs(const HeroFormulaData::NeedItemData& slot, const S_Role& hero) {
    if (slot.HeroId != -1) return hero.m_tabId == slot.HeroId;
    auto kind = TableWrapper<HeroData>::Instance->GetData(hero.m_tabId);
    return kind && kind->Group == slot.Group && kind->Star == slot.Star;
}
bool HasMaterials(std::span<const HeroFormulaData::NeedItemData> formula) {
    std::set<std::int64_t> taken;
    const auto fill = [&](const HeroFormulaData::NeedItemData& slot) {
        int found = 0;
        for (const Shared<S_Role>& hero : GameManager::PlayerData()->m_Roles) {
            if (found >= slot.Number) break;
            if (ServesAs(slot, *hero) && !WhyProtected(*hero) && taken.insert(hero->m_guid).second) ++found;
        }
        return found >= slot.Number;
    };
    return !formula.empty() && std::ranges::all_of(formula, fill);
}
