#pragma once
#include "battle/script/SkillScripts.h"
#include "hotpatch/RefHelp.h"

// A step that only a patch knows. Its class reads what it needs from here, and sets _isFinished when it is done; without that
// class there is nothing to wait for.
class ILSkillCommand : public ICommand {
    FIELDS(ILSkillCommand, ICommand)
    OPTIONAL_FIELDS(ILSkillCommand, m_HotPatchClassName, ScriptParser, ScriptLoader, _isFinished)
public:
    ILSkillCommand(std::string hotPatchClassName, const JsonData& paramData, Ref<CommandPlayer> scriptParser,
                   Ref<SkillScripts> scriptLoader);
    void DoOnFirst() override;
    void Do() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

    const JsonData& ParamData() const;  // the whole step
    std::string m_HotPatchClassName;
    Ref<CommandPlayer> ScriptParser;
    Ref<SkillScripts> ScriptLoader;
    bool _isFinished = false;

private:
    const JsonData* m_paramData;  // lives with the loader
    RefType m_HPILSkillCmdRefType;
};
