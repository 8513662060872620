#pragma once
#include "battle/preview/MiniBattleController.h"
#include "battle/script/SkillScripts.h"

// Converts a line of the preview battle into commands: the script of the sender's normal attack, with invented hits instead of
// those of a report. Effects and events keep their names from the script.
class MiniSkillScriptLoader : public SkillScripts {
    FIELDS(MiniSkillScriptLoader, SkillScripts)
public:
    using SkillScripts::SkillScripts;
    void LoadRoundReport(MiniBattleReport line);
    static int GetNormalAttackSkill(int heroId);  // 0 if there is none

protected:
    std::string GetAppellation(const JsonData& actorName) const override;
    std::string GetSteamName(std::string eventName) const override;
    void LoadCommand(const JsonData& step, Commands& to) override;

private:
    void LoadRoundReport_Attack(bool death);
    void LoadRoundReport_Spwan();
    void LoadHandlingHits(ActorAssistant receiver, Commands& to);

    MiniBattleReport _roundReport;
    bool _death = false;  // the receiver dies
};

// Plays the lines of the preview battle, one at a time.
class MiniScriptParser : public CommandPlayer {
    FIELDS(MiniScriptParser, CommandPlayer)
public:
    explicit MiniScriptParser(MiniBattleController& battle);
    void LoadRoundReport(MiniBattleReport line);
    void Clear() override;
    Routine LoadScripts(std::vector<int> heroIds);
    std::vector<std::string> GetSkillResPaths() const;

private:
    Ref<MiniBattleController> m_battle;
    Owned<MiniSkillScriptLoader> _skillScriptLoader;
};
