#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct DailyTaskOne;
class UI_DailyTaskBase;
class UI_ItemCell;

// The window with the daily tasks. Each has a button that opens the window where the task can be done. The task to complete all
// others is shown above the list.
class UI_DailyTaskPanel : public UIBaseForm {
    FIELDS(UI_DailyTaskPanel, UIBaseForm, mLoopListView, m_AllTaskLine, m_AllTaskObj, m_CloseBtn, m_Title, m_RefreshDes,
           m_RefreshTime)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void RequestTasks();
    void RefreshUI();
    void UpdateDailyTaskScrollData();
    void ShowAllTask();
    Ref<UI_DailyTaskBase> FindLine(int tabId) const;  // returns null if the task is not visible
    void RefreshOneUI(const DailyTaskOne& task);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<UI_DailyTaskBase> m_AllTaskLine;
    Ref<Node> m_AllTaskObj;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_Title, m_RefreshDes, m_RefreshTime;
};

// A task in the list, or the one above it.
class UI_DailyTaskBase : public UIBaseItem {
    FIELDS(UI_DailyTaskBase, UIBaseItem, m_TitleName, m_Number, m_ReceiveBtnText, Slider, m_Item, m_ReceiveBtn, m_ReceiveBg, Tx)
    OPTIONAL_FIELDS(UI_DailyTaskBase, m_GotoBtn, m_GotoBtnText, m_CurrentTabID, m_CurrentState)
public:
    static constexpr int kAllTasks = 12;  // id of the task to complete all others
    int m_CurrentTabID = 0;  // the task's id
    int m_CurrentState = 0;  // TaskState

    void SetItemUI(const DailyTaskOne& task);
    void SetItemUITx();  // highlights the row for a moment

    void Awake() override;

private:
    void ShowState();
    void ReceiveBtnClick();
    void GotoBtnClick();
    void Txfal();

    Ref<Text> m_TitleName, m_Number, m_ReceiveBtnText, m_GotoBtnText;
    Ref<::Slider> Slider;
    Ref<UI_ItemCell> m_Item;
    Ref<Button> m_ReceiveBtn, m_GotoBtn;  // the task to complete all others has no m_GotoBtn
    Ref<Image> m_ReceiveBg;
    Ref<Node> Tx;  // effect that highlights the row
};
