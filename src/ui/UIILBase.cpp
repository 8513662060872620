/*
 * Passes the hooks of windows and list items on to a patch class that is found by name. The awake
 * hook creates the RefType from m_HotPatchClassName, the later hooks call through it, and
 * OnLateDestroy empties it. OnUpdate, OnInventoryChanged and OnAnimationComplete are not passed on
 * to a window's patch.
 */
#include "ui/UIILBase.h"

#include "hotpatch/HotPatchDefine.h"

void UIILBaseForm::OnAwake() {
    HOTFIX(OnAwake);
    // The class name must be set before this runs, as it is not read again later.
    m_HPILBaseFormRefType = RefType(m_HotPatchClassName);
    // The patch receives the window itself here, and can keep it for the later hooks, which do not
    // pass it.
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnAwake, {Ref<UIBaseForm>(this)});
}

void UIILBaseForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnInitedData, {data});
}

void UIILBaseForm::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnRefreshData, {data});
}

void UIILBaseForm::OnClose() {
    HOTFIX(OnClose);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnClose);
}

void UIILBaseForm::OnHiding() {
    HOTFIX(OnHiding);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnHiding);
}

void UIILBaseForm::OnDisplay() {
    HOTFIX(OnDisplay);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnDisplay);
}

void UIILBaseForm::OnReconnect() {
    HOTFIX(OnReconnect);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnReconnect);
}

void UIILBaseForm::OnInvoke() {
    HOTFIX(OnInvoke);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnInvoke);
}

void UIILBaseForm::OnEnable() {
    HOTFIX(OnEnable);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnEnable);
}

void UIILBaseForm::OnDisable() {
    HOTFIX(OnDisable);
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnDisable);
}

void UIILBaseForm::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    UIBaseForm::OnLateDestroy();
    // Comes before the reference is emptied, as the call goes through it. A window that was closed
    // earlier gets OnClose a second time, so the patch's cleanup must bear repetition.
    m_HPILBaseFormRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnClose);
    m_HPILBaseFormRefType = {};
}

// ---- Items
void UIILBaseItem::Awake() {
    // Overrides Awake itself and does not call the base, whereas the window class overrides only
    // OnAwake and keeps UIBaseForm::Awake.
    HOTFIX(Awake);
    m_HPILBaseItemRefType = RefType(m_HotPatchClassName);
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnAwake, {Ref<UIBaseItem>(this)});
}

void UIILBaseItem::Start() {
    HOTFIX(Start);
    // No arguments are passed, unlike for a window, whose OnInitedData receives the data of the
    // opening.
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnInitedData);
}

void UIILBaseItem::OnInvoke() {
    HOTFIX(OnInvoke);
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnInvoke);
}

void UIILBaseItem::OnEnable() {
    HOTFIX(OnEnable);
    // An item has no Display or Hiding of its own, so being enabled and disabled takes their
    // place.
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnDisplay);
}

void UIILBaseItem::OnDisable() {
    HOTFIX(OnDisable);
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnHiding);
}

void UIILBaseItem::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    UIBaseItem::OnLateDestroy();
    m_HPILBaseItemRefType.TryInvokeMethod(HotPatchFunctionDefine::HPFunction_OnClose);
    m_HPILBaseItemRefType = {};
}
