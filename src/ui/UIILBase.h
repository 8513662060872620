#pragma once
#include "hotpatch/RefHelp.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

// A window whose logic is a class of the patch. Each hook calls the patch's method of the same name, if there is one. OnClose is
// called once more when the window is destroyed.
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

// A list item whose logic is a class of the patch. The patch's hooks have the names of a window's hooks: Start calls
// OnInitedData, OnEnable calls OnDisplay, OnDisable calls OnHiding, OnLateDestroy calls OnClose.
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
