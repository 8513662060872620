#pragma once
#include "battle/script/SkillScripts.h"

class ScriptParser;

// Converts an entry of the battle report into commands: the script of its skill, with the units of the entry as actors, and the
// results for the units that were hit.
class SkillScriptLoader : public SkillScripts {
    FIELDS(SkillScriptLoader, SkillScripts)
public:
    explicit SkillScriptLoader(ScriptParser& parser);

    void LoadRoundReport(const JsonData& roundReport);
    int GetSkillScriptID() const;  // of the latest skill, which may still be playing

protected:
    std::string GetAppellation(const JsonData& actorName) const override;
    std::string GetSteamName(std::string eventName) const override;
    void LoadCommand(const JsonData& step, Commands& to) override;

private:
    void UpdateRoundInfo(const JsonData& roundReport);
    void LoadSkillRoundOrBuffRound(const JsonData& roundReport);
    void LoadBuffRound(const JsonData& roundReport);
    void LoadSkillScript(const JsonData& entry, bool isAssist);
    void LoadSubSkillScript(const JsonData& subScript, bool isAssist);
    bool LoadActorCommand(const JsonData& step, Commands& to);
    void LoadHandlingHits(std::string appellation, Commands& to);
    void LoadReaction(std::string appellation, const JsonData& hit, Commands& to);  // flash, block or injury
    void LoadBlock(std::string appellation, Commands& to);
    void LoadRelive(std::string appellation, std::int64_t hp, Commands& to);
    std::string UniqueEffectName(std::string effectName) const;
    void AddNewCommand(Owned<ICommand> command);

    Ref<ScriptParser> m_parser;
    const JsonData* _roundReport = nullptr;  // the entry or assist that is being loaded
    int m_receiverIndex = 0;  // of the receiver that "receiver" stands for
    int _skillScriptID = 0;
};
