#pragma once
#include "battle/script/SkillScripts.h"
#include "hotpatch/RefHelp.h"

// A command that is implemented by a class of the patch. This class reads the parameters from here and sets _isFinished when it
// is done. Without it the command finishes immediately.
class ILSkillCommand : public ICommand {
    FIELDS(ILSkillCommand, ICommand)
    OPTIONAL_FIELDS(ILSkillCommand, m_HotPatchClassName, ScriptParser, ScriptLoader, _isFinished)
public:
    ILSkillCommand(std::string hotPatchClassName, const JsonData& paramData, Ref<CommandPlayer> scriptParser,
                   Ref<SkillScripts> scriptLoader);
    void DoOnFirst() override;
    void Do() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

    const JsonData& ParamData() const;  // the command's whole entry in the script
    std::string m_HotPatchClassName;
    Ref<CommandPlayer> ScriptParser;
    Ref<SkillScripts> ScriptLoader;
    bool _isFinished = false;

private:
    const JsonData* m_paramData;  // owned by the loader
    RefType m_HPILSkillCmdRefType;
};
