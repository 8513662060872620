#pragma once
#include <map>
#include <set>

#include "battle/Location.h"
#include "battle/script/ICommand.h"
#include "battle/stage/LoadCounter.h"
#include "core/json/JsonExt.h"
#include "loading/LoadManager.h"

// Loads the scripts of skills and converts their steps into commands. A script defines what a skill looks like. It is a file
// "Assets/Skill/<ScriptID>.json":
//
//     { "ResPath":  ["KV_Effects/Prefab/Skill/arrow"],                       effects that the skill creates
//       "Sender":   [{"Command": "PlayAnimation", "Actor": "sender", "AnimationTrigger": "attack1"}, …],
//       "Receiver": [{"Command": "CheckEvent", "Sender": "sender", "Event": "attackFrame1"},
//                    {"Command": "HandlingHits", "Actor": "receiver"}] }
//
// The lists run in parallel. Derived classes decide which actors "sender" and "receiver" are.
class SkillScripts : public Object {
    FIELDS(SkillScripts, void)
public:
    explicit SkillScripts(CommandPlayer& player) : _scriptParser(player) {}

    Routine GetSkillJsonDatas(std::set<int> skillIds);  // finishes once all are loaded; scripts that fail to load are missing
    std::vector<std::string> GetSkillResPaths() const;  // of all loaded scripts
    const JsonData& GetScript(int scriptId) const;  // throws if it is missing
    static int GetScriptId(int skillId);

protected:
    virtual std::string GetAppellation(const JsonData& actorName) const = 0;  // name for SearchActor; "" for a missing value
    virtual std::string GetSteamName(std::string eventName) const = 0;  // for the current use, see _steamCode
    virtual void LoadCommand(const JsonData& step, Commands& to);  // commands that all battles support

    template <class T, class... A>
    static void Add(Commands& to, A&&... parameters) {
        to.push_back(MakeOwned<T>(std::forward<A>(parameters)...));
    }
    // Read the parameters of a step.
    ActorAssistant ActorOf(const JsonData& step, std::string key) const;
    ActorAssistant ActorNamed(std::string appellation) const;
    Location LocationOf(const JsonData& step) const;

    Ref<CommandPlayer> _scriptParser;
    // Number of the current use of a skill. The names of its events and effects contain it, to keep them apart from those of
    // other uses. −1: names are not changed.
    int _steamCode = -1;

private:
    Routine LoadSkillJsonData(int scriptId, Shared<LoadCounter> loadCounter);

    std::map<int, JsonDoc> _skillDataDict;  // by script id; null if it could not be loaded
    std::set<int> m_loading;
    Loads m_loads;
};
