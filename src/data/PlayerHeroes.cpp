/*
 * Builds heroes from the tables, maintains the player's own heroes, and selects lists of both for
 * the windows. CreateRole combines base value, growth and grade bonus with what getSkillBaseAttr
 * collects from passive skills, then derives the power from the finished attributes.
 * GetAllRolesBaseInfoFromTable does this for each table row to fill m_TableRoles, which
 * GetHerosCount reads, while GetRolosCount reads m_Roles. AddRole and UpdateRole keep heroes
 * without a table row out of m_Roles, because the camp filter dereferences m_heroData.
 * InitAllRoles clears both lists, so the table heroes must be built again after it.
 */
#include <set>

#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "hotpatch/Hotfix.h"

// ---- Heroes from the tables. The sums use single precision and this order to match those of the servers.
namespace {
// AttributeAtLevel unpacks the fields by position, so their order matters.
struct Growth {
    float base, perLevel;
    float gradeRate;  // bonus per grade, as a fraction
};
}  // namespace

static Growth GrowthOf(const HeroData& hero, HeroAttrType type) {
    switch (type) {
        case HeroAttrType::Hp: return {static_cast<float>(hero.BaseHp), hero.HpGrow, GameConfigData::RoleGradeLevelUpRate};
        case HeroAttrType::Attack: return {static_cast<float>(hero.BaseAtt), hero.AttGrow, GameConfigData::RoleGradeLevelUpRate};
        // Armour grows with the level but gets no bonus for grades.
        case HeroAttrType::Armor: return {static_cast<float>(hero.BaseArm), hero.ArmGrow, 0};
        case HeroAttrType::Speed:
            return {static_cast<float>(hero.BaseSpeed), hero.SpeedGrow, GameConfigData::RoleGradeLevelUpRate2};
        default: return {};
    }
}

static int GradesBelowLevel(int level) {  // number of grades that a hero must pass to reach this level
    using Data = GameConfigData;
    // A set, so that grades with the same maximum level count once.
    std::set<int> maxLevels{Data::GradeMaxLevel0, Data::GradeMaxLevel1, Data::GradeMaxLevel2,
                            Data::GradeMaxLevel3, Data::GradeMaxLevel4, Data::GradeMaxLevel5};
    // A grade's maximum level still belongs to that grade: with maxima 30, 40 and 50, level 40 has
    // passed one grade and level 41 two. Maxima below 1 are ignored.
    return static_cast<int>(std::ranges::count_if(maxLevels, [&](int maxLevel) { return maxLevel >= 1 && maxLevel < level; }));
}

static float AttributeAtLevel(const HeroData& hero, HeroAttrType type, int level) {
    // Far beyond any real level: a wrong number from a server must not block the game for minutes.
    constexpr int kMaxLevel = 10'000;
    auto [value, perLevel, gradeRate] = GrowthOf(hero, type);
    // Level 1 has the base value. Each addition rounds, so one multiplication could differ
    // slightly and, after the rounding down in CreateRole, change the result by a whole point.
    for (int i = 2; i <= std::min(level, kMaxLevel); ++i) value += perLevel;
    // The grade bonus covers base and growth. Base 100 with 10 per level is 500 at level 41; two
    // grades at 0.25 each make it 750.
    return value * (1 + gradeRate * static_cast<float>(GradesBelowLevel(level)));
}

static int PowerOf(std::map<HeroAttrType, float>& attrs) {
    using enum HeroAttrType;
    constexpr float kFractionWeight = 1000;  // percentages are stored as fractions
    // Indexing adds a missing attribute as 0, which is why the map is not const. Hit points 600,
    // attack 50 and armour 20 give 170; a BlockPer of 0.125 then adds 125, and an InjuryFreePer of
    // 0.25 adds 500.
    float power = attrs[Hp] / 6 + attrs[Attack] + attrs[Armor];
    for (HeroAttrType type : {AccuratePer, BlockPer, VltPer, VltInjuryPer, SkillPer}) power += attrs[type] * kFractionWeight;
    for (HeroAttrType type : {InjuryFreePer, RealInjuryPer}) power += attrs[type] * kFractionWeight * 2;
    return static_cast<int>(std::floor(power));
}

Shared<S_Role> PlayerData::CreateRole(int tabId, int roleLevel, int roleGradeLevel, bool isMirror) {
    HOTFIX(CreateRole, tabId, roleLevel, roleGradeLevel, isMirror);
    auto row = TableWrapper<HeroData>::Instance->GetData(tabId);
    if (!row) {
        Log::Error("no row in the table for the hero " + std::to_string(tabId));
        return {};
    }
    auto role = ObjectPool<S_Role>::Instance().New();
    *role = S_Role();
    role->m_tabId = tabId;
    role->m_roleLevel = roleLevel;
    // Only stored: the grade bonus in the attributes follows from roleLevel.
    role->m_roleGradLevel = roleGradeLevel;
    role->m_heroData = row;
    role->m_isMirror = isMirror;
    for (int i = 0; i <= static_cast<int>(HeroAttrType::ControlFreePer); ++i) {
        const HeroAttrType type{i};
        float addVal;
        float addPer;
        getSkillBaseAttr(tabId, i + 1, addVal, addPer);
        const bool isPercentage = type > HeroAttrType::Speed;  // these have no base value, only bonuses
        // Flat bonuses are added before the fraction scales the sum: 500 with a flat 20 and a
        // fraction of 0.25 gives 520 * 1.25 = 650.
        role->m_attrVals[type] =
            isPercentage ? addPer : std::floor((AttributeAtLevel(*row, type, roleLevel) + addVal) * (addPer + 1));
    }
    role->m_power = PowerOf(role->m_attrVals);
    return role;
}

// Adds the buff's bonus to the attribute `type`, which is a HeroAttrType + 1 as in BuffData::TypeValue.
static void AddBuff(const BuffData& buff, int type, float& addVal, float& addPer) {
    constexpr int kChangesAttribute = 6;  // a BuffData::Type
    constexpr int kHp = 1;
    constexpr int kSpeed = 4;
    constexpr int kControlFreePer = 13;
    // Unlike the others, these are equal to their HeroAttrType.
    constexpr int kHpPer = 19;
    constexpr int kArmorPer = 21;
    const int changed = buff.TypeValue;
    // The values 19 to 21 add a fraction to the attributes 1 to 3. For example, 20 applies to type
    // 2, because 20 - 19 equals 2 - 1.
    const bool isPercentage = changed >= kHpPer && changed <= kArmorPer;  // of hit points, attack or armour
    if (buff.Type != kChangesAttribute || (changed > kControlFreePer && !isPercentage)) return;
    // Only the first four attributes have amounts; a match with 5 to 13 goes into the fraction.
    const bool isFlat = changed >= kHp && changed <= kSpeed;
    if (changed == type) (isFlat ? addVal : addPer) += buff.Value;
    else if (isPercentage && changed - kHpPer == type - kHp) addPer += buff.Value;
}

void PlayerData::getSkillBaseAttr(int tabId, int type, float& addVal, float& addPer) {
    // Set before any return, because CreateRole passes uninitialised variables and an unknown hero
    // adds nothing.
    addVal = addPer = 0;
    HOTFIX(getSkillBaseAttr, tabId, type, addVal, addPer);
    constexpr int kPassive = 1;  // a SkillData::StartCond
    constexpr int kAlways = -1;  // a SkillDataEvent::EventCond
    auto hero = TableWrapper<HeroData>::Instance->GetData(tabId);
    if (!hero) return;
    for (int skillId : hero->Skill) {
        auto skill = TableWrapper<SkillData>::Instance->GetData(skillId);
        if (!skill || skill->StartCond != kPassive) continue;
        for (const auto& event : skill->Events) {
            if (event.EventCond != kAlways) continue;
            // For these events EventValue is the id of a buff. Bonuses from several buffs and
            // skills add up.
            if (auto buff = TableWrapper<BuffData>::Instance->GetData(event.EventValue)) AddBuff(*buff, type, addVal, addPer);
        }
    }
}

void PlayerData::GetAllRolesBaseInfoFromTable() {
    HOTFIX(GetAllRolesBaseInfoFromTable);
    m_allroleIdsFromTable.clear();
    for (const HeroData& row : TableWrapper<HeroData>::Instance->GetDictionary()) {
        m_allroleIdsFromTable.push_back(row._id);
        const int level = Utility::GetRoleMaxLevelWithGradeLevel(row.MaxAdvLevel, row.MaxStar);
        // Unlike the ids, m_TableRoles is not cleared here, so InitAllRoles must come before a
        // repeated call or each hero is listed twice.
        m_TableRoles.push_back(CreateRole(row._id, level, row.MaxAdvLevel, true));
    }
}

// ---- The player's heroes
static auto HasGuid(std::int64_t guid) {
    // Captures the guid by value, because the predicate outlives this function's parameter.
    return [guid](const Shared<S_Role>& role) { return role->m_guid == guid; };
}

static bool HasTableRow(const S_Role& role) {  // lists need the hero's table row for display and sorting
    if (!role.m_heroData) Log::Error("no row in the table for the hero " + std::to_string(role.m_tabId));
    return static_cast<bool>(role.m_heroData);
}

void PlayerData::InitAllRoles() {
    HOTFIX(InitAllRoles);
    m_Roles.clear();
    m_TableRoles.clear();
}

void PlayerData::AddRole(Shared<S_Role> role) {
    HOTFIX(AddRole, role);
    if (HasTableRow(*role)) m_Roles.push_back(role);
}

void PlayerData::DelRole(std::int64_t roleGuid) {
    HOTFIX(DelRole, roleGuid);
    auto found = std::ranges::find_if(m_Roles, HasGuid(roleGuid));
    if (found != m_Roles.end()) m_Roles.erase(found);
}

void PlayerData::UpdateRole(Shared<S_Role> role) {
    HOTFIX(UpdateRole, role);
    auto found = std::ranges::find_if(m_Roles, HasGuid(role->m_guid));
    // An unknown hero is ignored, not added.
    if (found == m_Roles.end()) return;
    // Replaces the pointer, not the record's contents, so a window that holds the old record keeps
    // seeing the old values.
    if (HasTableRow(*role)) *found = role;
    else m_Roles.erase(found);
}

Shared<S_Role> PlayerData::GetRole(std::int64_t guid) const {
    HOTFIX(GetRole, guid);
    auto found = std::ranges::find_if(m_Roles, HasGuid(guid));
    return found == m_Roles.end() ? Shared<S_Role>() : *found;
}

void PlayerData::SortRoles(enumRoleListSortType sortType) {
    HOTFIX(SortRoles, sortType);
    Utility::SortMyRoleList(m_Roles, sortType);
}

// ---- Lists for the windows
static bool BelongsToCamp(CampTypeEnum camp, const S_Role& role) { return CampTypeEnum{role.m_heroData->Group} == camp; }

int PlayerData::GetRolosCount(CampTypeEnum campType, enumRoleListSortType sortType, int minLevel, Records<S_Role>& roles) {
    // Cleared before m_Roles is read, so the caller must not pass m_Roles itself.
    roles.clear();
    HOTFIX(GetRolosCount, campType, sortType, minLevel, roles);
    std::ranges::copy_if(m_Roles, std::back_inserter(roles), [&](const Shared<S_Role>& role) {
        return role->m_roleLevel >= minLevel && (campType == CampTypeEnum::None || BelongsToCamp(campType, *role));
    });
    Utility::SortMyRoleList(roles, sortType);
    return static_cast<int>(roles.size());
}

int PlayerData::GetRolosCount(CampTypeEnum campType, enumRoleListSortType sortType, Records<S_Role>& roles) {
    roles.clear();
    HOTFIX(GetRolosCount, campType, sortType, roles);
    // The lowest possible level switches the level filter off. On this path only the copy is
    // sorted, and m_Roles keeps its order.
    if (campType != CampTypeEnum::None) return GetRolosCount(campType, sortType, std::numeric_limits<int>::min(), roles);
    SortRoles(sortType);  // sorts m_Roles itself, so that the order persists
    roles = m_Roles;
    return static_cast<int>(roles.size());
}

int PlayerData::GetHerosCount(CampTypeEnum campType, enumRoleListSortType sortType, Records<S_Role>& heros) {
    heros.clear();
    HOTFIX(GetHerosCount, campType, sortType, heros);
    if (campType == CampTypeEnum::None) return 0;
    std::ranges::copy_if(m_TableRoles, std::back_inserter(heros), [&](const Shared<S_Role>& hero) {
        return BelongsToCamp(campType, *hero) && hero->m_heroData->Show > 0;
    });
    // Ascending by star limit; ties are decided by the grade limit, then by ID.
    std::ranges::sort(heros, {}, [](const Shared<S_Role>& hero) {
        return std::tuple(hero->m_heroData->MaxStar, hero->m_heroData->MaxAdvLevel, hero->m_heroData->ID);
    });
    return static_cast<int>(heros.size());
}

void PlayerData::InitAllHistoryRoleTabs() {
    HOTFIX(InitAllHistoryRoleTabs);
    m_HistroyRoleTabIds.clear();
}

void PlayerData::AddHistroyRoles(int newTabId) {
    HOTFIX(AddHistroyRoles, newTabId);
    // Appends without a check, so an id that is passed twice is listed twice.
    m_HistroyRoleTabIds.push_back(newTabId);
}
