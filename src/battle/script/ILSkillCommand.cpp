/*
 * Forwards the life cycle of a script command to an instance of a class from the patch, named in
 * the script. DoOnFirst and Do are passed on, while the end is read from _isFinished.
 */
#include "battle/script/ILSkillCommand.h"

#include "hotpatch/HotPatchDefine.h"

ILSkillCommand::ILSkillCommand(std::string hotPatchClassName, const JsonData& paramData, Ref<CommandPlayer> scriptParser,
                               Ref<SkillScripts> scriptLoader)
    : m_HotPatchClassName(hotPatchClassName),
      ScriptParser(scriptParser),
      ScriptLoader(scriptLoader),
      m_paramData(&paramData),
      m_HPILSkillCmdRefType(hotPatchClassName) {
    // The command passes itself, so that the patch class can reach its parameters and set
    // _isFinished later.
    m_HPILSkillCmdRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_SkillConstruct, {Ref<ILSkillCommand>(this)});
    HOTFIX_CTOR(hotPatchClassName, paramData, scriptParser, scriptLoader);
}

const JsonData& ILSkillCommand::ParamData() const {
    HOTFIX(ParamData);
    return *m_paramData;
}

void ILSkillCommand::DoOnFirst() {
    HOTFIX(DoOnFirst);
    m_HPILSkillCmdRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_SkillDoOnFirst);
}

void ILSkillCommand::Do() {
    HOTFIX(Do);
    m_HPILSkillCmdRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_SkillDo);
}

bool ILSkillCommand::IsFinished(std::vector<SkillEvent>& events) {
    HOTFIX(IsFinished, events);
    // Without an instance nobody could set _isFinished, and the list would wait forever.
    return _isFinished || !m_HPILSkillCmdRefType.instance;
}
