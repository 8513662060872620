#pragma once
#include <map>
#include <set>

#include "battle/Location.h"
#include "battle/script/ICommand.h"
#include "battle/stage/LoadCounter.h"
#include "core/json/JsonExt.h"
#include "loading/LoadManager.h"

// How a skill looks is a file of its own, "Assets/Skill/<ScriptID>.json":
//
//     { "ResPath":  ["KV_Effects/Prefab/Skill/arrow"],                       the effects that it makes
//       "Sender":   [{"Command": "PlayAnimation", "Actor": "sender", "AnimationTrigger": "attack1"}, …],
//       "Receiver": [{"Command": "CheckEvent", "Sender": "sender", "Event": "attackFrame1"},
//                    {"Command": "HandlingHits", "Actor": "receiver"}] }
//
// Each list is played by itself. This loads the files and turns their steps into commands; whoever derives from it knows who
// "sender" and "receiver" are.
class SkillScripts : public Object {
    FIELDS(SkillScripts, void)
public:
    explicit SkillScripts(CommandPlayer& player) : _scriptParser(player) {}

    Routine LoadScripts(std::set<int> skillIds);  // ends with the last of them; one that cannot be loaded is missing
    std::vector<std::string> GetResPaths() const;  // of all that are loaded
    const JsonData& GetScript(int scriptId) const;  // throws without one
    static int ScriptOf(int skillId);

protected:
    virtual std::string GetAppellation(const JsonData& actorName) const = 0;  // by which the stage finds it; "" for null
    virtual std::string GetSteamName(std::string eventName) const = 0;
    virtual void LoadCommand(const JsonData& step, Commands& to);  // those that every battle knows

    template <class T, class... A>
    static void Add(Commands& to, A&&... parameters) {
        to.push_back(MakeOwned<T>(std::forward<A>(parameters)...));
    }
    // The parameters of a step.
    ActorAssistant ActorOf(const JsonData& step, std::string key) const;
    ActorAssistant ActorNamed(std::string appellation) const;
    Location LocationOf(const JsonData& step) const;

    Ref<CommandPlayer> _scriptParser;
    // Of this playing: names of events and effects carry it, so that two never meet. -1 where they are used as written.
    int _steamCode = -1;

private:
    Routine LoadSkillJsonData(int scriptId, Shared<LoadCounter> loadCounter);

    std::map<int, JsonDoc> _skillDataDict;  // by script; empty for good if there is none
    std::set<int> m_loading;
    Loads m_loads;
};
