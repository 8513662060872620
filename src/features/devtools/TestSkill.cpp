#include "features/devtools/TestSkill.h"

#include "battle/BattleController.h"
#include "battle/BattleReport.h"
#include "core/ParseInt.h"
#include "data/GameConfigData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"

STATIC_FIELDS(TestSkill, aid, apos, did, dpos, relive, buff, i, ids)

// ---- The window
void TestSkill::Awake() {
    HOTFIX(Awake);
    m_go->onClick.Subscribe(this, &TestSkill::Fight);
    m_auto->onClick.Subscribe(this, &TestSkill::AutoFight);
    for (const auto& [field, number] : {std::pair(m_attackid, aid), {m_attackpos, apos}, {m_defendid, did}, {m_defendpos, dpos}})
        field->SetValue(std::to_string(number));
    m_relive->SetOn(relive);
    m_buff->SetOn(buff);
    m_relive->onChange.Subscribe(this, [](bool on) { relive = on; });
    m_buff->onChange.Subscribe(this, [](bool on) { buff = on; });
}

void TestSkill::Start() {
    HOTFIX(Start);
    StartRoutine(LoadTables());
}

Routine TestSkill::LoadTables() {
    HOTFIX_ROUTINE(LoadTables);
    co_await TableWrapper<HeroData>::Load("Table/Hero");
    co_await TableWrapper<SkillData>::Load("Table/Skill");
    co_await TableWrapper<BuffData>::Load("Table/Buff");
    co_await TableWrapper<ColorText>::Load("Table/ColorText");
    if (i < static_cast<int>(ids.size())) AutoFight();  // goes on after a fight, when the scene has been loaded again
}

bool TestSkill::ReadFields() {
    HOTFIX(ReadFields);
    for (const auto& [field, number] :
         {std::pair(m_attackid, &aid), {m_attackpos, &apos}, {m_defendid, &did}, {m_defendpos, &dpos}}) {
        const std::optional<int> typed = ParseInt(field->Value());
        if (!typed) return false;
        *number = *typed;
    }
    return true;
}

void TestSkill::AutoFight() {
    HOTFIX(AutoFight);
    if (ids.empty())
        for (const HeroData& hero : TableWrapper<HeroData>::Instance->GetDictionary()) ids.push_back(hero.ID);
    if (i >= static_cast<int>(ids.size())) return;
    const std::string hero = std::to_string(ids[static_cast<std::size_t>(i++)]);
    m_attackid->SetValue(hero);
    m_defendid->SetValue(hero);
    Fight();
}

// ---- The fight
namespace {
struct Fighter {
    explicit Fighter(int id);
    int Hits() const { return 1 + static_cast<int>(skills.size()); }

    Ptr<const HeroData> hero;
    std::vector<int> skills;  // those with a script to play; the basic attack comes before them
};
}  // namespace

Fighter::Fighter(int id) : hero(TableWrapper<HeroData>::Instance->GetData(id)) {
    if (!hero) return;
    for (int skillId : hero->Skill)
        if (auto skill = TableWrapper<SkillData>::Instance->GetData(skillId); skillId != 0 && skill && skill->ScriptID != 0)
            skills.push_back(skillId);
}

static bool IsPosition(int position) { return position >= 0 && position < BattleReport::FirstEnemy; }
static int EnemyPosition() { return TestSkill::dpos + BattleReport::FirstEnemy; }

// Returns a list with a single element.
static JsonDoc ListOf(JsonDoc only) {
    JsonDoc list = JsonData::Create();
    list->Add(std::move(only));
    return list;
}

static JsonDoc Unit(int position, const Fighter& fighter, int health) {
    return {{"id", position}, {"actor", fighter.hero->ID}, {"hp", health}, {"mhp", health}, {"mp", 0}, {"lv", 1}};
}

static JsonDoc Statistics(int position, const Fighter& fighter, int damage, int healthLeft) {
    return {{"id", position}, {"actor", fighter.hero->ID}, {"damage", damage},
            {"cure", 0},      {"hp", healthLeft},          {"star", fighter.hero->Star}};
}

// Each hit takes one health point. If none is left, the defender waits to be revived.
static JsonDoc HitOnDefender(int healthLeft, const char* kind) {
    JsonDoc hit{{"id", EnemyPosition()}, {"damage", 1}, {"hp", healthLeft}};
    if (healthLeft == 0) hit->Set("relive", 1);
    hit->Set(kind, 1);
    return hit;
}

// Adds the attacker's basic attack and an attack with each skill. Depending on the toggles, a buff follows each attack, and the
// defender is revived at the end.
static void AddAttacks(JsonData& process, const Fighter& attacker, int health, const std::array<int, 3>& buffs) {
    auto addBuff = [&](JsonDoc effect) {
        if (TestSkill::buff) process.Add({{"receivers", ListOf({{"buff", ListOf(std::move(effect))}, {"id", EnemyPosition()}})}});
    };
    process.Add({{"skill", attacker.hero->BaseAttAct},
                 {"sender", TestSkill::apos},
                 {"round", 1},
                 {"receivers", ListOf(HitOnDefender(--health, "block"))}});
    addBuff({{"id", buffs[0]}});
    for (std::size_t round = 2; int skill : attacker.skills) {
        process.Add({{"skill", skill},
                     {"sender", TestSkill::apos},
                     {"receivers", ListOf(HitOnDefender(--health, "crit"))},
                     {"round", static_cast<int>(round)}});
        addBuff({{"id", buffs[(round - 1) % buffs.size()]}, {"val", 0}});
        ++round;
    }
    if (TestSkill::relive)
        process.Add({{"receivers", ListOf({{"id", EnemyPosition()}, {"reliveHp", attacker.Hits()}, {"mp", 100}})}});
}

static void AddCounterattacks(JsonData& process, const Fighter& defender, int health, int round) {
    process.Add({{"skill", defender.hero->BaseAttAct},
                 {"sender", EnemyPosition()},
                 {"round", round},
                 {"receivers", ListOf({{"id", TestSkill::apos}, {"damage", 1}, {"hp", --health}, {"block", 1}})}});
    for (int skill : defender.skills)
        process.Add({{"skill", skill},
                     {"sender", EnemyPosition()},
                     {"receivers", ListOf({{"id", TestSkill::apos}, {"damage", 1}, {"hp", --health}, {"crit", 1}})}});
}

static JsonDoc MakeReport(const Fighter& attacker, const Fighter& defender, const std::array<int, 3>& buffs) {
    constexpr int kNoBonus = -1;
    const int ours = defender.Hits();  // the attacker's health: the last hit is deadly
    const int theirs = attacker.Hits() + (TestSkill::relive ? 0 : 1);  // the defender survives, unless it is to be revived
    JsonDoc process = JsonData::Create();
    AddAttacks(*process, attacker, theirs, buffs);
    AddCounterattacks(*process, defender, ours, attacker.Hits() + 1);
    JsonDoc formations{{"ourArmies", ListOf(Unit(TestSkill::apos, attacker, ours))},
                       {"enemies", ListOf(Unit(EnemyPosition(), defender, theirs))}};
    JsonDoc stat{{"ourArmies", ListOf(Statistics(TestSkill::apos, attacker, theirs, 0))},
                 {"enemies", ListOf(Statistics(EnemyPosition(), defender, ours, TestSkill::relive ? theirs : 1))}};
    JsonDoc result{{"victory", 1}, {"agid", kNoBonus}, {"dgid", kNoBonus}, {"stat", std::move(stat)}};
    return {{"formations", std::move(formations)}, {"result", std::move(result)}, {"process", std::move(process)}};
}

void TestSkill::Fight() {
    HOTFIX(Fight);
    if (!ReadFields() || !IsPosition(apos) || !IsPosition(dpos)) return;
    const Fighter attacker(aid), defender(did);
    if (!attacker.hero) return Log::Error("进攻方id在hero表里不存在！");  // the attacker is not in the table of heroes
    if (!defender.hero) return Log::Error("防守方id在hero表里不存在！");  // the defender is not in the table of heroes
    BattleController::InitBattleMapId(GameConfigData::ArenaMapid);
    BattleController::InitBattleReport(MakeReport(attacker, defender, buf), FightType::FRIEND);
}
