#pragma once
#include "hotpatch/RefHelp.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

// A window that a class of the patch plays: each hook goes to the method of the same name there, if it has one.
class UIILBaseForm : public UIBaseForm {
    FIELDS(UIILBaseForm, UIBaseForm, m_HotPatchClassName)
public:
    std::string m_HotPatchClassName;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnClose() override;
    void OnHiding() override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnInvoke() override;
    void OnLateDestroy() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    RefType m_HPILBaseFormRefType;
};

// The same for a list item.
class UIILBaseItem : public UIBaseItem {
    FIELDS(UIILBaseItem, UIBaseItem, m_HotPatchClassName)
public:
    std::string m_HotPatchClassName;

    void Awake() override;
    void Start() override;
    void OnInvoke() override;
    void OnLateDestroy() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    RefType m_HPILBaseItemRefType;
};
