/*
 * Windows that plug into UIBaseForm by overriding its hooks: OnAwake for the buttons, OnInitedData
 * for the arguments of the caller. PropDetailUIForm also keeps a flag and a timer between calls,
 * which link its hooks to close().
 */
#pragma once
#include "ui/UIBaseForm.h"

// Examples of windows that open, jump to, refresh and close others. They are not part of the game.

class HeroInfoUIForm : public UIBaseForm {
    FIELDS(HeroInfoUIForm, UIBaseForm)
public:
    void OnAwake() override;
};

class LogonUIForm : public UIBaseForm {
    FIELDS(LogonUIForm, UIBaseForm)
    OPTIONAL_FIELDS(LogonUIForm, TxtLogonName, TxtLogonNameByBtn)
public:
    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Text> TxtLogonName, TxtLogonNameByBtn;
};

class MainCityUIForm : public UIBaseForm {
    FIELDS(MainCityUIForm, UIBaseForm)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
};

class PackageUIFrom : public UIBaseForm {
    FIELDS(PackageUIFrom, UIBaseForm)
public:
    void OnAwake() override;
    // Opens a window with a third argument, unlike the shoe button, which passes two.
    void OpenCloth();
};

class PropDetailUIForm : public UIBaseForm {
    FIELDS(PropDetailUIForm, UIBaseForm, TxtName, TxtDetail)
public:
    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;
    // Also called by OnInitedData. An empty list leaves the texts unchanged.
    void OnRefreshData(const Args& data) override;
    void OnUpdate() override;
    void close();

private:
    Ref<Text> TxtName, TxtDetail;
    // Set by OnInitedData; makes close() jump to the chat window instead of closing this one.
    bool jump = false;
    float t = 0;  // seconds since the last refresh
};

class SelectHeroUIForm : public UIBaseForm {
    FIELDS(SelectHeroUIForm, UIBaseForm)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
};
