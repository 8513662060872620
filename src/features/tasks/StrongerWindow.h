#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct BeStrongerData;

// The window with advice on how to become stronger, in tabs. Its buttons open the windows where the player can follow the advice.
class UI_StrongerPanel : public UIBaseForm {
    FIELDS(UI_StrongerPanel, UIBaseForm, mLoopListView, mRightLoopListView, mCloseBtn)
    OPTIONAL_FIELDS(UI_StrongerPanel, mSelectedTabId, typeCount, showStrongDataIds)
public:
    int mSelectedTabId = 1;  // counted from 1
    int typeCount = 0;  // number of tabs
    std::vector<int> showStrongDataIds;  // the table rows of the selected tab

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void SetButtonItem();
    void ClickInBtn(int tab);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    Ref<Component> OnRGetItemByIndex(LoopList& list, int index);
    void ClickAdvice(const BeStrongerData& advice);
    void JumpToSystemUI(int window);

    Ref<LoopList> mLoopListView;  // the tabs
    Ref<LoopList> mRightLoopListView;  // the selected tab's advice
    Ref<Button> mCloseBtn;
};

// The button of a tab.
class UI_StrongerBtnItem : public UIBaseItem {
    FIELDS(UI_StrongerBtnItem, UIBaseItem, mBtn, mBtnIcon, mSelectedIcon)
    OPTIONAL_FIELDS(UI_StrongerBtnItem, mActivityGuid)
public:
    Slot<int> OnClickBtn;
    int mActivityGuid = 0;  // the tab that the button selects, from 1

    void SetUI(int tab, int selected);

    void Awake() override;

private:
    void ClickBtn();

    Ref<Button> mBtn;
    Ref<Image> mBtnIcon, mSelectedIcon;
};
