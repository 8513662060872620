#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct DailyTaskOne;
class UI_DailyTaskBase;
class UI_ItemCell;

// What can be done each day, with a way there. Above the list stands the task of doing all the others.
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
    void AskForTasks();
    void RefreshUI();
    void UpdateDailyTaskScrollData();
    void ShowAllTask();
    void RefreshOneUI(const DailyTaskOne& task);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<UI_DailyTaskBase> m_AllTaskLine;
    Ref<Node> m_AllTaskObj;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_Title, m_RefreshDes, m_RefreshTime;
};

class UI_DailyTaskBase : public UIBaseItem {
    FIELDS(UI_DailyTaskBase, UIBaseItem, m_TitleName, m_Number, m_ReceiveBtnText, Slider, m_Item, m_ReceiveBtn, m_ReceiveBg, Tx)
    OPTIONAL_FIELDS(UI_DailyTaskBase, m_GotoBtn, m_GotoBtnText, m_CurrentTabID, m_CurrentState)
public:
    static constexpr int kAllTasks = 12;
    int m_CurrentTabID = 0, m_CurrentState = 0;

    void SetItemUI(const DailyTaskOne& task);
    void SetItemUITx();  // lights up for a moment

    void Awake() override;

private:
    void ShowState();
    void ReceiveBtnClick();
    void GotoBtnClick();
    void Txfal();

    Ref<Text> m_TitleName, m_Number, m_ReceiveBtnText, m_GotoBtnText;
    Ref<::Slider> Slider;
    Ref<UI_ItemCell> m_Item;
    Ref<Button> m_ReceiveBtn, m_GotoBtn;  // what stands for all tasks leads nowhere
    Ref<Image> m_ReceiveBg;
    Ref<Node> Tx;
};
