/*
 * Turns one line of the preview battle into command lists for the CommandPlayer. LoadScripts
 * fetches the heroes' normal attacks and has to run before the first attack line. For each line
 * the loader stores the report and whether the receiver dies, then converts the sender's script
 * step by step. GetAppellation and LoadHandlingHits read that stored state, so it must be complete
 * before the conversion starts.
 */
#include "battle/preview/MiniScriptParser.h"

#include "battle/Actor.h"
#include "battle/preview/MiniCommands.h"
#include "battle/script/HitCommands.h"
#include "battle/script/ILSkillCommand.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/base/Random.h"

MiniScriptParser::MiniScriptParser(MiniBattleController& battle)
    : CommandPlayer(Ref<BattleStage>(battle)), m_battle(battle), _skillScriptLoader(MakeOwned<MiniSkillScriptLoader>(*this)) {
    HOTFIX_CTOR(battle);
}

void MiniScriptParser::LoadRoundReport(MiniBattleReport line) {
    HOTFIX(LoadRoundReport, line);
    _skillScriptLoader->LoadRoundReport(line);
}

void MiniScriptParser::Clear() {
    HOTFIX(Clear);
    CommandPlayer::Clear();
    m_battle->RemoveAllActorsByCreated(false);
}

Routine MiniScriptParser::LoadScripts(std::vector<int> heroIds) {
    HOTFIX_ROUTINE(LoadScripts, heroIds);
    // A set, so heroes that share a normal attack request its script once.
    std::set<int> skills;
    for (int hero : heroIds) skills.insert(MiniSkillScriptLoader::GetNormalAttackSkill(hero));
    co_await _skillScriptLoader->GetSkillJsonDatas(skills);
}

std::vector<std::string> MiniScriptParser::GetSkillResPaths() const {
    HOTFIX(GetSkillResPaths);
    return _skillScriptLoader->GetSkillResPaths();
}

int MiniSkillScriptLoader::GetNormalAttackSkill(int heroId) {
    HOTFIX_STATIC(MiniSkillScriptLoader, GetNormalAttackSkill, heroId);
    auto hero = TableWrapper<HeroData>::Instance->GetData(heroId);
    // The first entry of Skill counts as the normal attack. An unknown hero and an empty list both
    // give 0.
    return hero && !hero->Skill.empty() ? hero->Skill.front() : 0;
}

void MiniSkillScriptLoader::LoadRoundReport(MiniBattleReport line) {
    HOTFIX(LoadRoundReport, line);
    _roundReport = line;
    // Drawn once on the stored copy, so all steps of the script that name the receiver hit the
    // same hero.
    if (line.Receiver == "randomReceiver")
        _roundReport.Receiver = std::to_string(Random::Int(0, MiniBattleController::EnemySlot));
    switch (line.Type) {
        case MiniBattleReport::Attack: return LoadRoundReport_Attack(false);
        case MiniBattleReport::Kill: return LoadRoundReport_Attack(true);
        case MiniBattleReport::Spwan: return LoadRoundReport_Spwan();
        case MiniBattleReport::Attack_Or_KillAndSkipNextLine:
            bool death = Random::Int(0, 2) == 0;
            // A deadly attack drops the following line; otherwise that line stays and is played as
            // usual.
            if (death) MiniBattleController::Active->SkipNextLine();
            return LoadRoundReport_Attack(death);
    }
}

void MiniSkillScriptLoader::LoadRoundReport_Attack(bool death) {
    HOTFIX(LoadRoundReport_Attack, death);
    // Set before the loop, because LoadHandlingHits reads it while the steps are converted.
    _death = death;
    int heroId = _scriptParser->Stage->SearchActor(_roundReport.Sender)->ActorId;
    for (const JsonData& subScript : GetScript(GetScriptId(GetNormalAttackSkill(heroId)))) {
        // ResPath sits beside the command lists but is none itself. A script with ResPath and two
        // other entries gives two lists.
        if (subScript.Name() == "ResPath") continue;
        Commands commands;
        for (const JsonData& step : subScript) LoadCommand(step, commands);
        _scriptParser->AddNewCommandList(commands);
    }
}

void MiniSkillScriptLoader::LoadRoundReport_Spwan() {
    HOTFIX(LoadRoundReport_Spwan);
    Commands commands;
    Add<MiniInitActor>(commands);
    _scriptParser->AddNewCommandList(commands);
}

// Maps the roles in a script to the positions of the current line: with Sender "2" and Receiver
// "6", "receiver" gives "6". Other names pass unchanged.
std::string MiniSkillScriptLoader::GetAppellation(const JsonData& actorName) const {
    HOTFIX(GetAppellation, actorName);
    if (actorName.IsNull()) return "";
    if (actorName == "sender") return _roundReport.Sender;
    if (actorName == "receiver") return _roundReport.Receiver;
    return actorName;
}

std::string MiniSkillScriptLoader::GetSteamName(std::string eventName) const {
    HOTFIX(GetSteamName, eventName);
    return eventName;
}

void MiniSkillScriptLoader::LoadCommand(const JsonData& step, Commands& to) {
    HOTFIX(LoadCommand, step, to);
    const JsonData& command = step["Command"];
    if (command == "HandlingHits") LoadHandlingHits(ActorOf(step, "Actor"), to);
    else if (command == "PlayAnimation")
        Add<MiniPlayAnimation>(to, ActorOf(step, "Actor"), step["AnimationTrigger"].As<std::string>());
    else if (command == "CheckEvent") Add<MiniCheckEvent>(to, step["Event"].As<std::string>());
    else if (command == "MiniILSkillCommand")
        Add<ILSkillCommand>(to, step["HotPatchClassName"].As<std::string>(), step, _scriptParser, Ref<SkillScripts>(this));
    else SkillScripts::LoadCommand(step, to);
}

void MiniSkillScriptLoader::LoadHandlingHits(ActorAssistant receiver, Commands& to) {
    HOTFIX(LoadHandlingHits, receiver, to);
    Add<SetAttackedFlash>(to, receiver);
    if (_death) {
        Add<MiniHandleDeath>(to, receiver);
        // MiniHandleDeath only starts a routine on the actor, so the time for dying has to come
        // from a separate command.
        Add<WaitSecond>(to, 3.0F);
    } else Add<MiniPlayAnimation>(to, receiver, "injure");
}
