#include "features/hero/decompose/DecomposeRules.h"

#include <numeric>
#include <tuple>

#include "data/GameConfigData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"

// ---- The quick selection
static constexpr int kMaxStars = 10;

static bool HasValidStars(const S_Role& hero) { return hero.m_heroData->Star >= 1 && hero.m_heroData->Star <= kMaxStars; }
static int StarGroup(const S_Role& hero) { return std::max(hero.m_heroData->Star, 2); }  // one star counts as two

HeroGuids GetMeetConditionsHeroId(std::span<const Shared<S_Role>> shown) {
    int lowest = kMaxStars;
    for (const auto& hero : shown)
        if (HasValidStars(*hero)) lowest = std::min(lowest, StarGroup(*hero));
    HeroGuids weakest;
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

// Returns how many stones it has cost to raise a hero to this level.
static int LevelStones(int level) {
    int spent = 0;
    for (const HeroExpData& row : TableWrapper<HeroExpData>::Instance->GetDictionary())
        if (row._id > 0 && row._id <= level) spent += row.ItemNum;
    return spent;
}

// Returns how many stones it has cost to raise a hero to this grade.
static int GradeStones(int grade) {
    const auto& costs = GameConfigData::gradeCosti;
    const auto count = std::clamp<std::ptrdiff_t>(grade, 0, std::ssize(costs));
    return std::accumulate(costs.begin(), costs.begin() + count, 0);
}

// Returns a fixed amount plus the share of the spent stones that is refunded. Calculates in single precision, as the servers do.
static int TotalRefund(int fixed, int spent) {
    const float share = static_cast<float>(GameConfigData::herobackper) / 100;
    return static_cast<int>(std::floor(static_cast<float>(fixed) + share * static_cast<float>(spent)));
}

std::vector<C_ItemAndEquip> GetDecHeroGetItem(std::span<const Shared<S_Role>> heroes) {
    enum : int { kGold = 1, kLevelStone = 6, kGradeStone = 7, kMagicDust = 12, kSoul = 13 };  // item ids
    std::vector<C_ItemAndEquip> rows;
    int gold = 0;
    int dust = 0;
    int souls = 0;
    int fixedLevelStones = 0;
    int fixedGradeStones = 0;
    int spentLevelStones = 0;
    int spentGradeStones = 0;
    for (const auto& hero : heroes) {
        AddEquipment(*hero, rows);
        souls += std::max(0, hero->m_heroData->Decompose1);
        fixedLevelStones += std::max(0, hero->m_heroData->Decompose2);
        fixedGradeStones += std::max(0, hero->m_heroData->Decompose3);
        spentLevelStones += LevelStones(hero->m_roleLevel);
        spentGradeStones += GradeStones(hero->m_roleGradLevel);
        if (auto crystal = TableWrapper<GemStoneData>::Instance->GetData(hero->m_crystalId)) {
            gold += crystal->DecomposeId1;
            dust += crystal->DecomposeNum2;
        }
    }
    const auto bySlotAndQuality = [](const C_ItemAndEquip& row) {
        return std::tuple(row.Pos, -row.Quality, -row.StarNum, row.m_tableId);
    };
    std::ranges::sort(rows, {}, bySlotAndQuality);
    const std::pair<int, int> materials[] = {{kGold, gold},
                                             {kLevelStone, TotalRefund(fixedLevelStones, spentLevelStones)},
                                             {kGradeStone, TotalRefund(fixedGradeStones, spentGradeStones)},
                                             {kMagicDust, dust},
                                             {kSoul, souls}};
    for (const auto& [item, amount] : materials)
        if (amount >= 1) rows.push_back({item, amount});
    return rows;
}
