#include "hotpatch/ILCommonBehaviour.h"

#include "hotpatch/HotPatchDefine.h"

template struct Registered<ILCommonBehaviour>;

void ILCommonBehaviour::Awake() {
    HOTFIX(Awake);
    m_HPILBaseItemRefType = RefType(m_HotPatchClassName);
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnAwake, {Ref<ILCommonBehaviour>(this)});
}

void ILCommonBehaviour::OnEnable() {
    HOTFIX(OnEnable);
    Do(OnEnableAction);
}

void ILCommonBehaviour::Start() {
    HOTFIX(Start);
    Do(StartAction);
}

void ILCommonBehaviour::FixedUpdate() {
    HOTFIX(FixedUpdate);
    Do(FixedUpdateAction);
}

void ILCommonBehaviour::Update() {
    HOTFIX(Update);
    Do(UpdateAction);
}

void ILCommonBehaviour::LateUpdate() {
    HOTFIX(LateUpdate);
    Do(LateUpdateAction);
}

void ILCommonBehaviour::OnDisable() {
    HOTFIX(OnDisable);
    Do(OnDisableAction);
}

void ILCommonBehaviour::OnDestroy() {
    HOTFIX(OnDestroy);
    Do(OnDestroyAction);
}

void ILCommonBehaviour::OnNotice(Notice notice, const Args& arguments) {
    HOTFIX(OnNotice, notice, arguments);
    switch (notice) {
#define X(name) \
    case Notice::name: return Do(On##name##Action, arguments);
        IL_NOTICES(X)
#undef X
    }
}

void ILCommonBehaviour::Do(const ScriptFunction& action, const Args& arguments) {
    HOTFIX(Do, action, arguments);
    if (!action) return;  // not set, or its patch has been released
    Args all{Ref<ILCommonBehaviour>(this)};
    all.insert(all.end(), arguments.begin(), arguments.end());
    action.Call(all);
}
