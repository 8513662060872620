/*
 * Loads skill scripts into a dictionary by script id and turns their steps into commands.
 * GetSkillJsonDatas has to finish first, since GetScript and GetSkillResPaths read only what it
 * has stored. LoadCommand then converts one step at a time, resolving the names of actors and
 * events through virtual methods, so the derived class decides which unit a name such as
 * "receiver" means.
 */
#include "battle/script/SkillScripts.h"

#include "battle/script/ActorCommands.h"
#include "battle/script/EventCommands.h"
#include "battle/script/MoveCommands.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"

// ---- Files
int SkillScripts::GetScriptId(int skillId) {
    HOTFIX_STATIC(SkillScripts, GetScriptId, skillId);
    return TableWrapper<SkillData>::Instance->GetData(skillId)->ScriptID;
}

Routine SkillScripts::GetSkillJsonDatas(std::set<int> skillIds) {
    HOTFIX_ROUTINE(GetSkillJsonDatas, skillIds);
    // The routines started here share one counter. An empty set, or one with only unknown ids,
    // starts nothing, and IsEndOfLoading is then true at once.
    Shared<LoadCounter> counter = std::make_shared<LoadCounter>();
    for (int skillId : skillIds) {
        auto skill = TableWrapper<SkillData>::Instance->GetData(skillId);
        if (skill) Utility::StartCoroutine(LoadSkillJsonData(skill->ScriptID, counter));
    }
    co_await Until([&] { return counter->IsEndOfLoading(); });
}

Routine SkillScripts::LoadSkillJsonData(int scriptId, Shared<LoadCounter> loadCounter) {
    HOTFIX_ROUTINE(LoadSkillJsonData, scriptId, loadCounter);
    // Counts before the wait below, so the caller also waits for a script that another routine is
    // loading.
    LoadCounter::Load counted(loadCounter);
    auto isLoading = [&] { return m_loading.contains(scriptId); };
    co_await While(isLoading);  // several skills can share a script
    // If skills 11 and 12 both use script 7, the second waits and then finds 7 here. A script that
    // failed has an entry too, so it is not requested again.
    if (_skillDataDict.contains(scriptId)) co_return;
    m_loading.insert(scriptId);
    std::string path = "Assets/Skill/" + std::to_string(scriptId) + ".json";
    auto load = m_loads.Load<TextAsset>(path);
    co_await load;
    // The entry is created before parsing and stays null if there is no text to parse.
    JsonDoc& script = _skillDataDict[scriptId];
    Guarded([&] { script = load.Result() ? JsonExt::Parse(load.Result()->text) : JsonDoc(); });
    // Releases the routines that wait for this script; without it they would wait forever.
    m_loading.erase(scriptId);
    m_loads.Unload(path);
}

const JsonData& SkillScripts::GetScript(int scriptId) const {
    HOTFIX(GetScript, scriptId);
    auto found = _skillDataDict.find(scriptId);
    // A script that was not requested and one that failed to load are treated alike.
    if (found == _skillDataDict.end() || !found->second)
        throw std::runtime_error("there is no skill script " + std::to_string(scriptId));
    return *found->second;
}

std::vector<std::string> SkillScripts::GetSkillResPaths() const {
    HOTFIX(GetSkillResPaths);
    // The set lists an effect once even if several scripts use it.
    std::set<std::string> paths;
    for (const auto& [id, script] : _skillDataDict)
        if (const JsonData* list = script ? script->TryGetValue("ResPath") : nullptr)
            for (const JsonData& path : *list) paths.insert(path.As<std::string>());
    return {paths.begin(), paths.end()};
}

// ---- Steps
ActorAssistant SkillScripts::ActorNamed(std::string appellation) const {
    HOTFIX(ActorNamed, appellation);
    return {_scriptParser->Stage, appellation};
}

ActorAssistant SkillScripts::ActorOf(const JsonData& step, std::string key) const {
    HOTFIX(ActorOf, step, key);
    return ActorNamed(GetAppellation(step[key]));
}

Location SkillScripts::LocationOf(const JsonData& step) const {
    HOTFIX(LocationOf, step);
    const JsonData& location = step["Location"];
    // The actor is read from the nested Location object, not from the step itself.
    return {location, ActorOf(location, "Actor")};
}

// Adds exactly one command per step; a name that is unknown here becomes an EmptyCommand. A
// derived class therefore has to handle its own commands itself.
void SkillScripts::LoadCommand(const JsonData& step, Commands& to) {
    HOTFIX(LoadCommand, step, to);
    const JsonData& command = step["Command"];
    auto actor = [&](const char* key) { return ActorOf(step, key); };
    auto number = [&](const char* key) { return step[key].As<float>(); };
    if (command == "MoveTo") Add<MoveToPoint>(to, actor("Actor"), LocationOf(step), number("Duration"));
    else if (command == "MoveToActor")
        Add<MoveToActor>(to, actor("Actor"), actor("TargetActor"), number("Spacing"), number("Duration"));
    else if (command == "RotateToActor") Add<RotateToActor>(to, actor("Actor"), actor("TargetActor"));
    else if (command == "SetMirror") Add<SetMirror>(to, actor("Actor"), actor("ConsultationActor"));
    else if (command == "CreateActor")
        Add<CreateActor>(to, _scriptParser->Stage, GetAppellation(step["ActorName"]), step["PrefabPath"].As<std::string>(),
                         LocationOf(step), actor("ParentActor"), _steamCode);
    else if (command == "DestroyActor") Add<DestroyActor>(to, actor("ActorName"));
    else if (command == "EmitEvent") Add<EmitEvent>(to, actor("Sender"), GetSteamName(step["Event"]));
    else if (command == "WaitSecond") Add<WaitSecond>(to, number("Duration"));
    else Add<EmptyCommand>(to);
}
