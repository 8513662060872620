#include "ui/UIILBase.h"

void UIILBaseForm::OnAwake() {
    HOTFIX(OnAwake);
    m_HPILBaseFormRefType = RefType(m_HotPatchClassName);
    m_HPILBaseFormRefType.TryInvokeMethod("OnAwake", {Ref<UIBaseForm>(this)});
}
void UIILBaseForm::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_HPILBaseFormRefType.TryInvokeMethod("OnInitedData", {data});
}
void UIILBaseForm::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    m_HPILBaseFormRefType.TryInvokeMethod("OnRefreshData", {data});
}
void UIILBaseForm::OnClose() {
    HOTFIX(OnClose);
    m_HPILBaseFormRefType.TryInvokeMethod("OnClose");
}
void UIILBaseForm::OnHiding() {
    HOTFIX(OnHiding);
    m_HPILBaseFormRefType.TryInvokeMethod("OnHiding");
}
void UIILBaseForm::OnDisplay() {
    HOTFIX(OnDisplay);
    m_HPILBaseFormRefType.TryInvokeMethod("OnDisplay");
}
void UIILBaseForm::OnReconnect() {
    HOTFIX(OnReconnect);
    m_HPILBaseFormRefType.TryInvokeMethod("OnReconnect");
}
void UIILBaseForm::OnInvoke() {
    HOTFIX(OnInvoke);
    m_HPILBaseFormRefType.TryInvokeMethod("OnInvoke");
}
void UIILBaseForm::OnEnable() {
    HOTFIX(OnEnable);
    m_HPILBaseFormRefType.TryInvokeMethod("OnEnable");
}
void UIILBaseForm::OnDisable() {
    HOTFIX(OnDisable);
    m_HPILBaseFormRefType.TryInvokeMethod("OnDisable");
}
void UIILBaseForm::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    UIBaseForm::OnLateDestroy();
    m_HPILBaseFormRefType.TryInvokeMethod("OnClose");
    m_HPILBaseFormRefType = {};
}

// ---- Items
void UIILBaseItem::Awake() {
    HOTFIX(Awake);
    m_HPILBaseItemRefType = RefType(m_HotPatchClassName);
    m_HPILBaseItemRefType.TryInvokeMethod("OnAwake", {Ref<UIBaseItem>(this)});
}
void UIILBaseItem::Start() {
    HOTFIX(Start);
    m_HPILBaseItemRefType.TryInvokeMethod("OnInitedData");
}
void UIILBaseItem::OnInvoke() {
    HOTFIX(OnInvoke);
    m_HPILBaseItemRefType.TryInvokeMethod("OnInvoke");
}
void UIILBaseItem::OnEnable() {
    HOTFIX(OnEnable);
    m_HPILBaseItemRefType.TryInvokeMethod("OnDisplay");
}
void UIILBaseItem::OnDisable() {
    HOTFIX(OnDisable);
    m_HPILBaseItemRefType.TryInvokeMethod("OnHiding");
}
void UIILBaseItem::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    UIBaseItem::OnLateDestroy();
    m_HPILBaseItemRefType.TryInvokeMethod("OnClose");
    m_HPILBaseItemRefType = {};
}
