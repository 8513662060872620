#include "features/hero/decompose/DecomposeRules.h"

#include <numeric>
#include <tuple>

#include "data/GameConfigData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"

// ---- The quick selection
static int StarGroup(const S_Role& hero) { return std::max(hero.m_heroData->Star, 2); }
static bool HasValidStars(const S_Role& hero) { return hero.m_heroData->Star >= 1 && hero.m_heroData->Star <= 10; }

HeroGuids GetMeetConditionsHeroId(std::span<const Shared<S_Role>> shown) {
    HeroGuids weakest;
    int lowest = 11;
    for (const auto& hero : shown)
        if (HasValidStars(*hero)) lowest = std::min(lowest, StarGroup(*hero));
    for (const auto& hero : shown)
        if (HasValidStars(*hero) && StarGroup(*hero) == lowest && !ProtectionReason(*hero)) weakest.push_back(hero->m_guid);
    return weakest;
}

// ---- The items received
static void AddEquipment(const S_Role& hero, std::vector<C_ItemAndEquip>& rows) {
    for (const auto& [pos, id] : hero.m_equipDic) {
        auto item = id > 0 ? TableWrapper<ItemData>::Instance->GetData(id) : nullptr;
        if (!item) continue;
        auto row = std::ranges::find(rows, id, &C_ItemAndEquip::m_tableId);
        if (row != rows.end()) ++row->Num;
        else rows.push_back({id, 1, static_cast<int>(pos), item->Quality, item->StarNum});
    }
}

static int LevelStones(int level) {
    int spent = 0;
    for (const HeroExpData& row : TableWrapper<HeroExpData>::Instance->GetDictionary())
        if (row._id > 0 && row._id <= level) spent += row.ItemNum;
    return spent;
}

static int GradeStones(int grade) {
    const auto& costs = GameConfigData::gradeCosti;
    return std::accumulate(costs.begin(), costs.begin() + std::clamp<std::ptrdiff_t>(grade, 0, std::ssize(costs)), 0);
}

static int TotalRefund(int fixed, int spent) {  // in single precision, as the servers do
    const float share = static_cast<float>(GameConfigData::herobackper) / 100;
    return static_cast<int>(std::floor(static_cast<float>(fixed) + share * static_cast<float>(spent)));
}

std::vector<C_ItemAndEquip> GetDecHeroGetItem(std::span<const Shared<S_Role>> heroes) {
    std::vector<C_ItemAndEquip> rows;
    int gold = 0, dust = 0, souls = 0, levelStones = 0, gradeStones = 0, levelSpent = 0, gradeSpent = 0;
    for (const auto& hero : heroes) {
        AddEquipment(*hero, rows);
        souls += std::max(0, hero->m_heroData->Decompose1);
        levelStones += std::max(0, hero->m_heroData->Decompose2);
        gradeStones += std::max(0, hero->m_heroData->Decompose3);
        levelSpent += LevelStones(hero->m_roleLevel);
        gradeSpent += GradeStones(hero->m_roleGradLevel);
        if (auto crystal = TableWrapper<GemStoneData>::Instance->GetData(hero->m_crystalId)) {
            gold += crystal->DecomposeId1;
            dust += crystal->DecomposeNum2;
        }
    }
    std::ranges::sort(rows, {},
                      [](const C_ItemAndEquip& row) { return std::tuple(row.Pos, -row.Quality, -row.StarNum, row.m_tableId); });
    const std::pair<int, int> spent[] = {
        {1, gold}, {6, TotalRefund(levelStones, levelSpent)}, {7, TotalRefund(gradeStones, gradeSpent)}, {12, dust}, {13, souls}};
    for (const auto& [item, amount] : spent)
        if (amount >= 1) rows.push_back({item, amount});
    return rows;
}
