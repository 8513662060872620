#pragma once
#include <set>

#include "battle/script/ICommand.h"

class AnimationClipEventManager;
class SkillScriptLoader;
struct JsonData;

enum class EWhoRound { LeftRound, RightRound, OtherRound };  // the player's side acts, the enemy's side, neither

// Plays the entries of a battle report, one at a time.
//
//     parser.LoadRoundReport(report["process"][i]);
//     while (!parser.CheckFinished()) parser.Execute();     // one frame each
class ScriptParser : public CommandPlayer {
    FIELDS(ScriptParser, CommandPlayer)
    OPTIONAL_FIELDS(ScriptParser, NumberOfRounds, WhoAttackRound)
public:
    explicit ScriptParser(Ref<BattleStage> stage);
    ~ScriptParser() override;

    void LoadRoundReport(const JsonData& roundReport);
    void Clear() override;
    std::string GetSkillScriptID() const;  // of the latest skill, which may still be playing

    void SetNumberOfRounds(int value);
    void SetPetMp(int mp);
    int NumberOfRounds = 0;
    EWhoRound WhoAttackRound = EWhoRound::OtherRound;

    // What a report needs, to be loaded before the fight.
    Routine GetAllSkillJsonData(std::set<int> skillIds);
    std::set<int> GetAllSkillIds(const JsonData& process) const;
    std::vector<std::string> GetAllSkillResPath() const;  // effects of all loaded scripts
    void GetAllEquipResPath(const JsonData& formations, std::set<std::string>& skins, std::set<std::string>& weapons) const;

private:
    Owned<SkillScriptLoader> _skillScriptLoader;
    Owned<AnimationClipEventManager> _animationClipEventManager;
};
