/*
 * Connects the player of commands with the loader that creates them, and collects what has to be
 * loaded before a fight. LoadRoundReport has the loader fill the command lists, which the
 * inherited Execute then plays and finally empties through Clear. For preloading, the ids from
 * GetAllSkillIds go to GetAllSkillJsonData, which has to finish before GetAllSkillResPath can list
 * the effects of those scripts.
 */
#include "battle/script/ScriptParser.h"

#include "battle/BattleController.h"
#include "battle/actor/AnimationController.h"
#include "battle/panel/UIBattle.h"
#include "battle/script/SkillScriptLoader.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"

ScriptParser::ScriptParser(Ref<BattleStage> stage)
    : CommandPlayer(stage),
      _skillScriptLoader(MakeOwned<SkillScriptLoader>(*this)),
      _animationClipEventManager(MakeOwned<AnimationClipEventManager>()) {
    HOTFIX_CTOR(stage);
}

// Defined here because the header merely declares the classes of the two Owned members.
ScriptParser::~ScriptParser() = default;

void ScriptParser::LoadRoundReport(const JsonData& roundReport) {
    HOTFIX(LoadRoundReport, roundReport);
    _skillScriptLoader->LoadRoundReport(roundReport);
}

void ScriptParser::Clear() {
    HOTFIX(Clear);
    CommandPlayer::Clear();
    _animationClipEventManager->CleanCustomizeEvent();
}

std::string ScriptParser::GetSkillScriptID() const {
    HOTFIX(GetSkillScriptID);
    return std::to_string(_skillScriptLoader->GetSkillScriptID());
}

void ScriptParser::SetNumberOfRounds(int value) {
    HOTFIX(SetNumberOfRounds, value);
    // The new number is stored before the listeners are told, and setting 3 when it is already 3
    // raises nothing.
    if (std::exchange(NumberOfRounds, value) != value) Stage->NumberOfRoundsChangedHander.Raise(value);
}

void ScriptParser::SetPetMp(int mp) {
    HOTFIX(SetPetMp, mp);
    if (BattleController::Active && BattleController::Active->uiBattle) BattleController::Active->uiBattle->RefreshPetMp(mp);
}

static void AddSkillOf(const JsonData& entry, std::set<int>& to) {
    if (const JsonData* skill = entry.TryGetValue("skill")) to.insert(skill->As<int>());
}

std::set<int> ScriptParser::GetAllSkillIds(const JsonData& process) const {
    HOTFIX(GetAllSkillIds, process);
    // A set, so a skill that is used in ten entries is loaded once.
    std::set<int> ids;
    for (const JsonData& entry : process) {
        AddSkillOf(entry, ids);
        // Assists bring skills of their own, which the entry's "skill" does not mention.
        if (const JsonData* assists = entry.TryGetValue("assists"))
            for (const JsonData& assist : *assists) AddSkillOf(assist, ids);
    }
    return ids;
}

Routine ScriptParser::GetAllSkillJsonData(std::set<int> skillIds) {
    HOTFIX_ROUTINE(GetAllSkillJsonData, skillIds);
    co_await _skillScriptLoader->GetSkillJsonDatas(skillIds);
}

std::vector<std::string> ScriptParser::GetAllSkillResPath() const {
    HOTFIX(GetAllSkillResPath);
    return _skillScriptLoader->GetSkillResPaths();
}

void ScriptParser::GetAllEquipResPath(const JsonData& formations, std::set<std::string>& skins,
                                      std::set<std::string>& weapons) const {
    HOTFIX(GetAllEquipResPath, formations, skins, weapons);
    for (const char* side : {"ourArmies", "enemies"})
        for (const JsonData& unit : formations[side]) {
            Ptr<const HeroData> hero = TableWrapper<HeroData>::Instance->GetData(unit["actor"]);
            // An empty path means that there is nothing to load. The results are added to what the
            // caller's sets already contain.
            if (!hero->Skin.empty()) skins.insert(hero->Skin);
            if (!hero->Weapon.empty()) weapons.insert(hero->Weapon);
        }
}
