#include "features/hero/replace/HeroChange.h"

#include "data/TableWrapper.h"

static std::optional<HeroChangeData::C1> AtStars(const HeroChangeData& row, int stars) {
    const auto found = std::ranges::find(row.Change, stars, &HeroChangeData::C1::Star);
    return found == row.Change.end() ? std::nullopt : std::optional(*found);
}
std::optional<HeroChangeData::C1> HeroChangeOf(int heroTabId, int stars) {
    auto row = TableWrapper<HeroChangeData>::Instance->GetData(heroTabId);
    return row ? AtStars(*row, stars) : std::nullopt;
}
int HeroChangeCost(int stars) {
    for (const HeroChangeData& row : TableWrapper<HeroChangeData>::Instance->GetDictionary())
        if (auto change = AtStars(row, stars)) return change->Num;
    return 0;
}
