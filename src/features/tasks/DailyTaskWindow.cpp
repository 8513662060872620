/*
 * Shows the daily tasks in a list, with the task to complete all others in a separate line above
 * it. Both are drawn from the player's one task list, which is sorted so that the separate task
 * lies behind the listed ones. RequestTasks asks for news and draws the known tasks; OnRefreshData
 * then redraws everything or a single row. Rows use the id and state stored by SetItemUI to choose
 * their buttons and to handle clicks.
 */
#include "features/tasks/DailyTaskWindow.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "features/tasks/TaskState.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/ProgressBar.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardCells.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/refresh/RefreshTasks.h"

static auto& Tasks() { return Player().m_DailyTaskList; }
static bool IsAllTasks(const Shared<DailyTaskOne>& task) { return task->m_tabId == UI_DailyTaskBase::kAllTasks; }

// ---- The window
void UI_DailyTaskPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_CloseBtn->onClick.Subscribe(this, &UI_DailyTaskPanel::CloseUIForm);
    SetCaptions({{m_Title, 1027}, {m_RefreshDes, 1028}});
}

void UI_DailyTaskPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    RequestTasks();
}

void UI_DailyTaskPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    RequestTasks();
}

void UI_DailyTaskPanel::RequestTasks() {  // shows the known tasks until the response arrives
    HOTFIX(RequestTasks);
    NetGameManager::sendmsg(GAME_MSG_ID::DAILYTASKLIST);
    RefreshUI();
}

void UI_DailyTaskPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    RefreshUI();
}

void UI_DailyTaskPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = static_cast<RefreshDailyTask>(data.GetInteger(0).value_or(-1));
    if (part == RefreshDailyTask::RefreshAll) RefreshUI();
    if (part != RefreshDailyTask::RefreshOne) return;
    // The changed task is the second argument; without it nothing is redrawn.
    if (auto task = data.Get<Shared<DailyTaskOne>>(1).value_or(nullptr)) RefreshOneUI(*task);
}

void UI_DailyTaskPanel::RefreshUI() {
    HOTFIX(RefreshUI);
    UpdateDailyTaskScrollData();
    ShowAllTask();
    // The end of the countdown leads back to RequestTasks, so a window left open asks for the next
    // tasks by itself.
    ShowCountdown(GameConfigData::DailyTaskTime, m_RefreshTime, {this, &UI_DailyTaskPanel::RequestTasks});  // for the next day
    RefreshMainWindow(RefreshMain::DailyTaskRedPoint);
}

void UI_DailyTaskPanel::UpdateDailyTaskScrollData() {  // rewards first; the task above the list comes last
    HOTFIX(UpdateDailyTaskScrollData);
    const auto byState = [](const Shared<DailyTaskOne>& task) {
        return std::tuple(IsAllTasks(task), task->m_state, task->m_tabId);
    };
    std::ranges::sort(Tasks(), {}, byState);
    // The separate task is last after sorting, so its index is the number of tasks before it. With
    // the sorted ids 3, 7, 12 the list gets 2 rows. Without task 12 the search ends at the end of
    // the list, and all tasks are listed.
    const auto listedCount = std::ranges::find_if(Tasks(), IsAllTasks) - Tasks().begin();
    mLoopListView->Init(static_cast<int>(listedCount), {this, &UI_DailyTaskPanel::OnGetItemByIndex});
}

void UI_DailyTaskPanel::ShowAllTask() {
    HOTFIX(ShowAllTask);
    auto all = std::ranges::find_if(Tasks(), IsAllTasks);
    m_AllTaskObj->SetActive(all != Tasks().end());
    if (all != Tasks().end()) m_AllTaskLine->SetItemUI(**all);
}

Ref<UI_DailyTaskBase> UI_DailyTaskPanel::FindLine(int tabId) const {
    HOTFIX(FindLine, tabId);
    if (tabId == UI_DailyTaskBase::kAllTasks) return m_AllTaskLine;
    const auto task = std::ranges::find(Tasks(), tabId, [](const auto& listed) { return listed->m_tabId; });
    // The index of a task is also that of its row, as the list was filled in the order of Tasks().
    // Sorting without a new Init would make this find the wrong row.
    const Ref<ListRow> row = mLoopListView->Row(static_cast<int>(task - Tasks().begin()));
    return row ? row->node().Get<UI_DailyTaskBase>() : Ref<UI_DailyTaskBase>();
}

void UI_DailyTaskPanel::RefreshOneUI(const DailyTaskOne& task) {  // the task keeps its place
    HOTFIX(RefreshOneUI, task);
    const Ref<UI_DailyTaskBase> line = FindLine(task.m_tabId);
    if (!line) return;
    line->SetItemUI(task);
    line->SetItemUITx();
}

Ref<Component> UI_DailyTaskPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // Guards against a task list that has become shorter since Init was given its count.
    if (index >= static_cast<int>(Tasks().size())) return {};
    const DailyTaskOne& task = *Tasks().at(static_cast<std::size_t>(index));
    if (!RowOf(task)) return {};  // a reused row would still show another task
    auto line = list.NewRow<UI_DailyTaskBase>("ItemLine");
    line->SetItemUI(task);
    return line;
}

// ---- A task
void UI_DailyTaskBase::Awake() {
    HOTFIX(Awake);
    m_ReceiveBtn->onClick.Subscribe(this, &UI_DailyTaskBase::ReceiveBtnClick);
    if (m_GotoBtn) m_GotoBtn->onClick.Subscribe(this, &UI_DailyTaskBase::GotoBtnClick);
    Tx->SetActive(false);
}

void UI_DailyTaskBase::SetItemUI(const DailyTaskOne& task) {
    HOTFIX(SetItemUI, task);
    // Id and state are stored before the table is read, because ShowState and both click handlers
    // depend on them.
    m_CurrentTabID = task.m_tabId;
    m_CurrentState = task.m_state;
    auto row = RowOf(task);
    if (!row) return;
    m_TitleName->text = Global::GetString(row->Explain);
    ShowProgress(m_Number, Slider, task.m_actualNum, row->NeedNum);
    // The reward grows by Up for each level above the first. With Num 100 and Up 10, a player of
    // level 1 gets 100 and one of level 5 gets 100 + 10 * 4 = 140.
    const int amount = row->Num + row->Up * (Player().m_level - 1);
    ShowReward(*m_Item, row->ItemId, amount);
    ShowState();
}

// A listed task shows m_GotoBtn while it is unfinished and m_ReceiveBtn afterwards, grey again
// once the reward is collected. The task to complete all others has no m_GotoBtn, so its
// m_ReceiveBtn stays visible throughout, but grey until the reward is ready.
void UI_DailyTaskBase::ShowState() {
    HOTFIX(ShowState);
    const bool all = m_CurrentTabID == kAllTasks;
    const bool unfinished = m_CurrentState == NotDone;
    const bool ready = m_CurrentState == RewardReady;
    m_ReceiveBtnText->text = Global::GetString(m_CurrentState == RewardCollected ? 173 : 1022);
    SetGrey(m_ReceiveBg, !ready);
    m_ReceiveBtn->interactable = ready;
    m_ReceiveBtn->SetActive(all || !unfinished);
    if (!m_GotoBtn) return;
    m_GotoBtn->SetActive(unfinished);
    m_GotoBtnText->text = Global::GetString(1026);
}

void UI_DailyTaskBase::SetItemUITx() {
    HOTFIX(SetItemUITx);
    // Switching the effect off first makes it start anew if it is still showing from an earlier
    // refresh.
    Tx->SetActive(false);
    Tx->SetActive(true);
    Call(&UI_DailyTaskBase::Txfal, 1);
}

void UI_DailyTaskBase::Txfal() {
    HOTFIX(Txfal);
    Tx->SetActive(false);
}

void UI_DailyTaskBase::ReceiveBtnClick() {
    HOTFIX(ReceiveBtnClick);
    NetGameManager::sendmsg(GAME_MSG_ID::DAILYTASKRECEIVE, {{"tabId", m_CurrentTabID}});
}

void UI_DailyTaskBase::GotoBtnClick() {
    HOTFIX(GotoBtnClick);
    auto row = TableWrapper<DailyTaskData>::Instance->GetData(m_CurrentTabID);
    if (!row) return;
    // The table holds the window's UIFormConst value itself, so renumbering that enum would send
    // players to the wrong windows.
    const auto window = static_cast<UIFormConst>(row->FunctionId);
    if (window != UIFormConst::Battle) return Utility::JumpToUI(window);
    UIManager::CloseUIForms(UIFormConst::DailyTaskPanel);  // no jump: the campaign's window is restored after fights anyway
    UIManager::ShowUIForms(window);
}
