// Sorting of heroes and items, and the limits of a hero's level and stars.
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/records/HeroRecords.h"
#include "data/records/ItemRecords.h"
#include "hotpatch/Hotfix.h"

// ---- Sorting
static auto ItemKey(const S_Item& item) {  // for chips, the class comes first
    const ItemData& row = *item.m_data;
    // Other items get 0, so their class does not affect the order.
    const int classOfChip = row.Type == static_cast<int>(BagItemType::Chip) ? row.ClassID : 0;
    // The sort is ascending, so negated values put high quality and many stars first; the table id
    // decides between equals.
    return std::tuple(classOfChip, -row.Quality, -row.StarNum, item.m_tableId);
}

void Utility::SortItems(std::vector<Shared<S_Item>>& _items) {
    HOTFIX_STATIC(Utility, SortItems, _items);
    std::ranges::stable_sort(_items, {}, [](const Shared<S_Item>& item) { return ItemKey(*item); });
}

// Builds a key that is compared from left to right, with the chosen criterion in front. Negated
// values sort in descending order, while the hero's ID and finally the guid ascend.
static auto RoleKey(const S_Role& role, enumRoleListSortType by) {
    const HeroData& hero = *role.m_heroData;
    using Key = std::array<std::int64_t, 7>;
    const std::int64_t star = hero.MaxStar, grade = role.m_roleGradLevel, level = role.m_roleLevel, power = role.m_power;
    // Only six of the seven values are given here; the last is 0 for every hero and changes
    // nothing.
    if (by == enumRoleListSortType::Grade) return Key{-grade, -star, -level, -hero.Group, hero.ID, role.m_guid};
    if (by == enumRoleListSortType::Level) return Key{-level, -star, -grade, -hero.Group, hero.ID, role.m_guid};
    return Key{-star, -power, -grade, -level, -hero.Group, hero.ID, role.m_guid};
}

void Utility::SortMyRoleList(std::vector<Shared<S_Role>>& _roleList, enumRoleListSortType _sortType) {
    HOTFIX_STATIC(Utility, SortMyRoleList, _roleList, _sortType);
    // An unknown sort type leaves the list as it is.
    if (_sortType < enumRoleListSortType::Default || _sortType > enumRoleListSortType::Level) return;
    std::ranges::stable_sort(_roleList, {}, [&](const Shared<S_Role>& role) { return RoleKey(*role, _sortType); });
}

// ---- Levels and stars
int Utility::GetRoleMaxLevelWithGradeLevel(int _gradeLv, int _starMax) {
    HOTFIX_STATIC(Utility, GetRoleMaxLevelWithGradeLevel, _gradeLv, _starMax);
    using Data = GameConfigData;
    // Filled on each call, because the limits are variables that are 0 until they are set.
    const int maxLevels[] = {Data::GradeMaxLevel0, Data::GradeMaxLevel1, Data::GradeMaxLevel2,
                             Data::GradeMaxLevel3, Data::GradeMaxLevel4, Data::GradeMaxLevel5};
    const int maxLevelsInLastGrade[] = {Data::GradeMaxLevel61, Data::GradeMaxLevel62, Data::GradeMaxLevel63,
                                        Data::GradeMaxLevel64, Data::GradeMaxLevel65};
    if (_gradeLv >= 0 && _gradeLv < Data::RoleGradeMax) return maxLevels[_gradeLv];
    // The array starts at six stars: a maximum of 8 gives index 2, which is GradeMaxLevel63.
    if (_gradeLv == Data::RoleGradeMax && _starMax >= 6 && _starMax <= 10) return maxLevelsInLastGrade[_starMax - 6];
    // Reached for grades outside 0 to 6, and for the last grade with a star maximum outside 6 to
    // 10.
    return Data::RoleMaxLevel;
}

int Utility::GetHeroChipByStar(int _star) {
    HOTFIX_STATIC(Utility, GetHeroChipByStar, _star);
    constexpr int kFirstChip = 2000;  // for heroes of up to five stars, their number is added to it
    // Three stars give 2003, while five and seven both give 2005.
    return kFirstChip + std::min(_star, 5);
}

// Returns the second value of the pair that begins with `star`, or -1 if there is none.
static int FindSkill(int star, std::initializer_list<std::pair<int, int>> skillOfStar) {
    for (const auto& [improvingStar, skill] : skillOfStar)
        if (improvingStar == star) return skill;
    return -1;
}

int Utility::GetSkillIndex(int _curStarNum) {
    HOTFIX_STATIC(Utility, GetSkillIndex, _curStarNum);
    // Six stars give index 1 and nine give 0; five stars give -1, so callers must check before
    // indexing.
    return FindSkill(_curStarNum, {{6, 1}, {7, 2}, {8, 3}, {9, 0}});
}

int Utility::GetSkillIndex1(int _curStarNum) {
    HOTFIX_STATIC(Utility, GetSkillIndex1, _curStarNum);
    // Differs from GetSkillIndex after eight stars: 9 gives -1, 10 gives 0, and 13, 16 and 19 go
    // through 1, 2 and 3 again.
    return FindSkill(_curStarNum, {{6, 1}, {7, 2}, {8, 3}, {10, 0}, {13, 1}, {16, 2}, {19, 3}});
}
