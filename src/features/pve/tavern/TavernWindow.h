#pragma once
#include "data/records/PubRecords.h"
#include "ui/UIBaseForm.h"

struct S_Role;
class UI_DrunkeryItemLine;
class UI_HeroTogsControl;
class UI_RoleHeadItem;

// What the tavern's window has to update: the first argument of UIManager::RefreshUIForms for DrunkeryPanel.
enum class RefreshDrunkery {
    UpdateScrollData,  // sorts the tasks again; second argument after a new task: how it was added
    RefreshAllTask,  // a task was removed
    RefreshOneTask,  // second argument: the changed task
    RefreshOneTaskTx  // second argument: the task that was started, which is highlighted
};

// The tavern, where the player sends heroes on tasks that take some hours. A task needs one hero for each of its conditions.
// TavernWindow.cpp contains the list of tasks, TaskDetail.cpp the details of a task, HeroPicker.cpp the choice of heroes.
class UI_DrunkeryPanel : public UIBaseForm {
    FIELDS(UI_DrunkeryPanel, UIBaseForm, mLoopListView, m_HeroLoopListView, m_TaskInfo, m_ChooseObj, m_CloseTask, m_StartTask,
           m_AddTaskBtn1, m_AddTaskBtn2, m_RefreshBtn, m_ChooseBtn, m_FastFormationBtn, m_BuyDiamondBtn, m_BackBtn, m_HelpBtn,
           m_GailvBtn, m_NextBtn, m_PreviousBtn, mCamps, m_Seconds, m_RefreshNeedNum, m_Hour, m_RefreshTimeText, m_AddTaskText1,
           m_AddTaskText2, m_RefreshBtnText, m_FastFormationBtnText, m_StartText, m_ChooseBtnText, m_NoText, m_TaskRefreshTime,
           m_pubItemNum1, m_pubItemNum2, m_pubItemNum3, m_ConditionText, m_NeedHeroList, m_ConditionList, m_ConditionObj,
           m_AwardItem, m_HeroListObj, m_TaskStartBtnObj, m_NoRoot)
    OPTIONAL_FIELDS(UI_DrunkeryPanel, RefreshNeedNum, m_CurrentSelectHeroId, m_CurrentSelectPubId, mCurrentCampType, m_OnePubType)
public:
    static inline Ref<UI_DrunkeryPanel> mInstance;

    void CloseTaskInfo();
    void CloseTaskOf(std::int64_t pubId);  // no-op if the details of another task are open
    void FastFormationOnClick();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnUpdate() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void BindSlots();

    // ---- The list of tasks
    void RequestTasks();
    void UpdateScrollData();
    void ShowRemainingTasks();  // after a task has been removed
    void UpdateLine(UI_DrunkeryItemLine& line);
    void ShowHeader();
    void RefreshCoseNum();
    void SetPubAddCost();
    Ref<Component> GetLine(LoopList& list, int index);
    Ref<UI_DrunkeryItemLine> FindLine(std::int64_t pubId) const;
    void ClickAdd1();
    void ClickAdd2();
    void ClickRefresh();
    void ClickDiamonds();
    void ClickHelp();

    // ---- The details of a task
    void OpenTaskInfo(Shared<PubOneInfo> task);
    void SetTaskInfo();
    void CloseOutdatedTask();
    void ShowSentHeroes();
    void SetConditonState();
    bool IsConditionMet(const Condition& condition) const;  // by one of the chosen heroes
    void ShowCondition(int index);
    void HideCondition();
    void ShowRemainingTime(std::int64_t pubId, std::string time);
    void ClickStart();

    // ---- The choice of heroes
    void UpdateHeroScrollData();
    Ref<Component> GetHero(LoopList& list, int index);
    std::vector<Shared<S_Role>> Heroes() const;  // of the selected camp, strongest first
    bool IsPicked(std::int64_t guid) const;
    bool IsOnTask(const S_Role& role) const;
    void PickHero(Shared<S_Role> role);
    void AddHero(Shared<S_Role> role);
    void ClickSlot(int slot);
    void RemoveHero(std::size_t slot);
    void RemoveMissingHeroes();
    void ClearSelectHero();
    void ShowHeroList(bool shown);
    void ClickChoose();
    void ChooseCamp(CampTypeEnum camp);
    bool HasFreeSlot() const;
    void FillFreeSlots(const std::vector<Shared<S_Role>>& heroes);
    Shared<S_Role> FindAvailable(const std::vector<Shared<S_Role>>& heroes) const;
    Shared<S_Role> FindForCondition(const Condition& condition, const std::vector<Shared<S_Role>>& heroes) const;

    Ref<LoopList> mLoopListView, m_HeroLoopListView;
    Ref<Node> m_TaskInfo, m_ChooseObj, m_ConditionObj, m_HeroListObj, m_TaskStartBtnObj, m_NoRoot;
    Ref<Button> m_CloseTask, m_StartTask, m_AddTaskBtn1, m_AddTaskBtn2, m_RefreshBtn, m_ChooseBtn, m_FastFormationBtn,
        m_BuyDiamondBtn, m_BackBtn, m_HelpBtn, m_GailvBtn, m_NextBtn, m_PreviousBtn;
    Ref<UI_HeroTogsControl> mCamps;
    Ref<Text> m_Seconds, m_RefreshNeedNum, m_Hour, m_RefreshTimeText, m_AddTaskText1, m_AddTaskText2, m_RefreshBtnText,
        m_FastFormationBtnText, m_StartText, m_ChooseBtnText, m_NoText, m_TaskRefreshTime, m_pubItemNum1, m_pubItemNum2,
        m_pubItemNum3, m_ConditionText;
    std::array<Ref<UI_RoleHeadItem>, 4> m_NeedHeroList;  // one slot per condition
    std::array<Ref<Image>, 4> m_ConditionList;  // each has the child nodes "Select", shown if the condition is met, and "Text"
    Ref<UI_ItemCell> m_AwardItem;
    Shared<PubOneInfo> m_CurrentSelectPubOneInfo;  // the task whose details are shown
    std::int64_t m_CurrentSelectPubId = 0;
    std::vector<Shared<S_Role>> m_rolelist;  // the heroes to choose from
    std::array<std::int64_t, 4> m_slots{};  // the chosen heroes; 0: the slot is empty
    std::vector<std::int64_t> m_CurrentSelectHeroId;  // the same heroes in the order of their selection
    CampTypeEnum mCurrentCampType{};
    int RefreshNeedNum = 0;
    int m_OnePubType = 0;  // how the last new task was added; 0: the next update of the list also sorts it by stars
};
