#include "hotpatch/PatchInvokers.h"

#include "hotpatch/HotPatchDefine.h"
#include "hotpatch/PatchHotFixer.h"
#include "platform/base/Log.h"

template struct Registered<PatchToGameInvoker>;

// ---- Calls into the patch
static std::optional<std::unordered_map<std::string, RefType>> g_types;

void GameToPatchInvoker::Init() {
    HOTFIX_STATIC(GameToPatchInvoker, Init);
    g_types.emplace();
    RefType manager = *TryGetRefType(HotPatchClassDefine::HPClass_GameManager);  // a copy, as the call may release the patch
    manager.Call(HotPatchFunctionDefine::HPFunction_Init);
}

void GameToPatchInvoker::Update(unsigned uDeltaTime) {
    HOTFIX_STATIC(GameToPatchInvoker, Update, uDeltaTime);
    TryInvokeMethod(HotPatchClassDefine::HPClass_GameManager, HotPatchFunctionDefine::HPFunction_Update, {uDeltaTime});
}

void GameToPatchInvoker::Release() {
    HOTFIX_STATIC(GameToPatchInvoker, Release);
    if (!g_types) return;
    if (g_types->contains(HotPatchClassDefine::HPClass_GameManager))  // otherwise Init was never called
        TryInvokeMethod(HotPatchClassDefine::HPClass_GameManager, HotPatchFunctionDefine::HPFunction_Release);
    g_types->clear();
}

RefType* GameToPatchInvoker::TryGetRefType(const std::string& strRefType) {
    HOTFIX_STATIC(GameToPatchInvoker, TryGetRefType, strRefType);
    if (!g_types) return nullptr;
    auto found = g_types->find(strRefType);
    if (found == g_types->end()) found = g_types->emplace(strRefType, RefType(strRefType)).first;
    return &found->second;
}

static Value Call(const char* call, const std::string& strRefType, const std::string& strMethod, const RestArgs& arguments) {
    Value result;
    Guarded([&] {
        if (RefType* type = GameToPatchInvoker::TryGetRefType(strRefType)) {
            RefType called = *type;  // a copy, as the call may release the patch
            result = called.TryInvokeMethodReturn(strMethod, arguments);
        } else  // no patch has been loaded yet, which is not an error
            Log::Warning(std::string(call) + " " + strRefType + "." + strMethod + " Failed for " + strRefType + " is null");
    });
    return result;
}

void GameToPatchInvoker::TryInvokeMethod(const std::string& strRefType, const std::string& strMethod, const RestArgs& arguments) {
    HOTFIX_STATIC(GameToPatchInvoker, TryInvokeMethod, strRefType, strMethod, arguments);
    Call("Invoke", strRefType, strMethod, arguments);
}

Value GameToPatchInvoker::TryInvokeMethodReturn(const std::string& strRefType, const std::string& strMethod,
                                                const RestArgs& arguments) {
    HOTFIX_STATIC(GameToPatchInvoker, TryInvokeMethodReturn, strRefType, strMethod, arguments);
    return Call("InvokeReturn", strRefType, strMethod, arguments);
}

// ---- Calls from the patch to the methods that it has replaced
PatchToGameInvoker::PatchToGameInvoker(PatchableMethod* itsField) : field(itsField) { HOTFIX_CTOR(itsField); }

PatchToGameInvoker::PatchToGameInvoker(const TypeInfo& type, const std::string& name, const TypeInfo& patch)
    : PatchToGameInvoker(type, HotPatchReplaceDefine::HPReplaceFunctionPrefix + name, name, patch, name) {
    HOTFIX_CTOR(type, name, patch);
}

PatchToGameInvoker::PatchToGameInvoker(const TypeInfo& type, const std::string& slotName, const std::string& name,
                                       const TypeInfo& patch, const std::string& patchName) {
    const MethodInfo* replacement = RefHelp::GetMethod(&patch, patchName);
    if (RefHelp::GetMethod(&type, name) && replacement && replacement->isStatic &&
        PatchHotFixer::ReplaceField(type, slotName, replacement)) {
        field = PatchableMethod::Find(type.name, slotName);
        Log::Info(type.name + "." + name + " Replace " + patch.name + "." + patchName);
    }
    HOTFIX_CTOR(type, slotName, name, patch, patchName);
}

Value PatchToGameInvoker::Invoke(const Value& object, const RestArgs& arguments) {
    HOTFIX(Invoke, object, arguments);
    return InvokeWithArr(object, arguments);
}

Value PatchToGameInvoker::InvokeWithArr(const Value& object, const Args& parameters) {
    HOTFIX(InvokeWithArr, object, parameters);
    Value result;
    if (Usable()) Guarded([&] { result = field->InvokeOriginal(object, parameters); });
    return result;
}

Value PatchToGameInvoker::Run(const ScriptFunction& action) {
    HOTFIX(Run, action);
    Value result;
    if (Usable()) Guarded([&] { result = field->RunWithOriginal([&] { return action.Call(); }); });
    return result;
}

void PatchToGameInvoker::Release() {
    HOTFIX(Release);
    if (field) field->Restore();
}

bool PatchToGameInvoker::Usable() {
    HOTFIX(Usable);
    if (!field && !std::exchange(m_errorLogged, true)) Log::Error("a patch's invoker has no method of the client to call");
    return field != nullptr;
}
