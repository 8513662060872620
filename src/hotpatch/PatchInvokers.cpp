#include "hotpatch/PatchInvokers.h"

#include "hotpatch/HotPatchDefine.h"
#include "platform/base/Log.h"

template struct Registered<PatchToGameInvoker>;

static std::optional<std::unordered_map<std::string, RefType>> m_RefTypeDic;

void GameToPatchInvoker::Init() {
    m_RefTypeDic.emplace();
    TryGetRefType(HotPatchClassDefine::HPClass_GameManager)->CallMethod(HotPatchFunctionDefine::HPFunction_Init, {});
}
void GameToPatchInvoker::Update(unsigned uDeltaTime) {
    TryInvokeMethod(HotPatchClassDefine::HPClass_GameManager, HotPatchFunctionDefine::HPFunction_Update, uDeltaTime);
}
void GameToPatchInvoker::Release() {
    TryInvokeMethod(HotPatchClassDefine::HPClass_GameManager, HotPatchFunctionDefine::HPFunction_Release);
    if (m_RefTypeDic) m_RefTypeDic->clear();
}
RefType* GameToPatchInvoker::TryGetRefType(const std::string& strRefType) {
    if (!m_RefTypeDic) return nullptr;
    auto found = m_RefTypeDic->find(strRefType);
    if (found == m_RefTypeDic->end()) found = m_RefTypeDic->emplace(strRefType, RefType(strRefType)).first;
    return &found->second;
}
Value GameToPatchInvoker::Invoke(const char* call, const std::string& strRefType, const std::string& strMethod,
                                 const Args& arguments) {
    Value result;
    Guarded([&] {
        if (RefType* type = TryGetRefType(strRefType)) {
            RefType called = *type;  // the call may release the patch
            result = called.TryInvokeMethodReturnWithArr(strMethod, arguments);
        } else
            Log::Error(std::string(call) + " " + strRefType + "." + strMethod + " Failed for " + strRefType + " is null");
    });
    return result;
}

Value PatchToGameInvoker::InvokeWithArr(const Value& object, const Args& parameters) {
    Value result;
    if (Usable()) Guarded([&] { result = field->InvokeOwn(object, parameters); });
    return result;
}
Value PatchToGameInvoker::Run(const ScriptFunction& action) {
    Value result;
    if (!Usable()) return result;
    PatchField::Own own(*field);
    Guarded([&] { result = action.Call(); });
    return result;
}
void PatchToGameInvoker::Release() {
    if (field) field->Clear();
}
bool PatchToGameInvoker::Usable() {
    if (!field && !std::exchange(m_complained, true)) Log::Error("a patch's invoker has no method of the client to call");
    return field != nullptr;
}
