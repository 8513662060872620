#include "features/hero/replace/HeroChange.h"

#include "data/TableWrapper.h"

static std::optional<HeroChangeData::C1> FindByStars(const HeroChangeData& row, int stars) {
    const auto found = std::ranges::find(row.Change, stars, &HeroChangeData::C1::Star);
    return found == row.Change.end() ? std::nullopt : std::optional(*found);
}

std::optional<HeroChangeData::C1> FindReplacement(int heroTabId, int stars) {
    auto row = TableWrapper<HeroChangeData>::Instance->GetData(heroTabId);
    return row ? FindByStars(*row, stars) : std::nullopt;
}

int ReplacementCost(int stars) {
    for (const HeroChangeData& row : TableWrapper<HeroChangeData>::Instance->GetDictionary())
        if (auto change = FindByStars(row, stars)) return change->Num;
    return 0;
}
