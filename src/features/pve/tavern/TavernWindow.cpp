/*
 * Runs the tavern window's list of tasks, its header and the buttons around them. The tasks live
 * in the player's data: the message handlers change them there and then call OnRefreshData, which
 * updates the whole list or a single row. Opening the window sets up an empty list and requests
 * the tasks, and the response fills it through UpdateScrollData. The list's buttons send requests
 * or open other windows without touching the tasks themselves. OnInitedData has to initialise the
 * list before the other methods set its count.
 */
#include "features/pve/tavern/TavernWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/records/ShopRecords.h"
#include "data/tables/StageTables.h"
#include "features/pve/tavern/TaskLine.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/CampToggles.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/tips/DetailsTips.h"

// This is a reference to the player's list, not a copy, so sorting it in UpdateScrollData reorders
// the shared data.
static std::vector<Shared<PubOneInfo>>& Tasks() { return Player().m_PubAllInfo; }

// ---- Opening
void UI_DrunkeryPanel::OnAwake() {
    HOTFIX(OnAwake);
    // The PubOneInfoMsg handler uses this instance to close the details of a task that has just
    // started.
    if (!mInstance) mInstance = this;
    Player().m_CurrentShopType = static_cast<int>(enumShopType::ordinary);
    m_AddTaskBtn1->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickAdd1);
    m_AddTaskBtn2->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickAdd2);
    m_RefreshBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickRefresh);
    m_BuyDiamondBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickDiamonds);
    m_HelpBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickHelp);
    m_GailvBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickHelp);
    m_BackBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::CloseUIForm);
    m_CloseTask->onClick.Subscribe(this, &UI_DrunkeryPanel::CloseTaskInfo);
    m_StartTask->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickStart);
    m_ChooseBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::ClickChoose);
    m_FastFormationBtn->onClick.Subscribe(this, &UI_DrunkeryPanel::FastFormationOnClick);
    m_AwardItem->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
    BindSlots();
    mCamps->OnCamp = {this, &UI_DrunkeryPanel::ChooseCamp};
    HeroSelection::forPubTask = {this, &UI_DrunkeryPanel::IsPicked};
    m_BuyDiamondBtn->SetActive(GameManager::OpenPay());
    SetCaptions({{m_RefreshTimeText, 1041},
                 {m_AddTaskText1, 1042},
                 {m_AddTaskText2, 1042},
                 {m_RefreshBtnText, 1034},
                 {m_FastFormationBtnText, 1043},
                 {m_StartText, 1044},
                 {m_ChooseBtnText, 1045},
                 {m_NoText, 1100}});
}

void UI_DrunkeryPanel::BindSlots() {  // the conditions of a task, and the slots for its heroes
    HOTFIX(BindSlots);
    // One loop serves both lists, as the conditions and the hero slots are arrays of four and
    // belong together by position.
    for (int i = 0; i < static_cast<int>(m_ConditionList.size()); ++i) {
        const auto position = static_cast<std::size_t>(i);
        auto finger = EventTriggerListener::Get(Ref<Node>(m_ConditionList[position]->node()));
        // The index is captured by value because the handlers run long after the loop variable is
        // gone.
        finger->onDown = {this, [this, i](const Ref<Node>&) { ShowCondition(i); }};
        finger->onUp = {this, [this](const Ref<Node>&) { HideCondition(); }};
        m_NeedHeroList[position]->m_SelectedBtn->onClick.Subscribe(this, [this, i] { ClickSlot(i); });
        // An empty slot opens and closes the list of heroes.
        m_NeedHeroList[position]->node().Parent()->GetOrAdd<Button>()->onClick.Subscribe(this, [this] {
            EventSystem::IgnoreSecondTap();  // otherwise a second tap would close the list again
            ShowHeroList(!m_HeroListObj->Active());
        });
    }
}

void UI_DrunkeryPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    CloseTaskInfo();
    m_NoRoot->SetActive(false);
    m_NextBtn->SetActive(false);
    m_PreviousBtn->SetActive(false);
    SetPubAddCost();
    RefreshCoseNum();
    // The list starts with no rows; they appear once UpdateScrollData sets a count.
    mLoopListView->Init(0, {this, &UI_DrunkeryPanel::GetLine});
    // If the window is not active yet, the request is left to OnDisplay, which sends it too.
    if (IsActive()) RequestTasks();
}

void UI_DrunkeryPanel::RequestTasks() {
    HOTFIX(RequestTasks);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::PUBALLINFO));
}

// ---- Refreshing
void UI_DrunkeryPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // A refresh without arguments concerns the item counts alone.
    if (data.empty()) return SetPubAddCost();
    const auto part = data.Get<RefreshDrunkery>(0);
    const auto argument = data.GetInteger(1);
    if (part == RefreshDrunkery::UpdateScrollData) {
        UpdateScrollData();
        // Stored after the sort on purpose: when a bought task (type 1) arrives, this update still
        // follows the earlier value, and the next one leaves the stars out of the order. A refresh
        // without a second argument keeps the value.
        if (argument) m_OnePubType = static_cast<int>(*argument);  // for the next update
    } else if (part == RefreshDrunkery::RefreshAllTask) {
        ShowRemainingTasks();
    } else if (Ref<UI_DrunkeryItemLine> line = FindLine(argument.value_or(0))) {
        // Reached only if a row currently shows the task. One without a row needs no work, because
        // GetLine reads the stored task when it builds the row.
        if (part == RefreshDrunkery::RefreshOneTaskTx) line->SetDurunkeryTaskTx();
        else UpdateLine(*line);
    }
    // Done for each kind of refresh, because a changed task can alter the refresh price, leave the
    // list empty or make the open details obsolete.
    ShowHeader();
    CloseOutdatedTask();
}

void UI_DrunkeryPanel::ShowRemainingTasks() {
    HOTFIX(ShowRemainingTasks);
    const int count = static_cast<int>(Tasks().size());
    // State 0 is a new task.
    const bool anyNew = std::ranges::any_of(Tasks(), [](const auto& task) { return task->m_state == 0; });
    // The second argument is the index to show. With 5 tasks left and a new one among them that is
    // 4, the end of the list; otherwise it is the beginning. An empty list has no new task, so the
    // index is 0 and cannot become -1.
    mLoopListView->SetCount(count, anyNew ? count - 1 : 0);
}

void UI_DrunkeryPanel::UpdateLine(UI_DrunkeryItemLine& line) {
    HOTFIX(UpdateLine, line);
    // The message handler puts a new object into the list instead of changing the old one, which
    // the row still holds. So the task is looked up again by id, and the row stays as it is if the
    // id has gone.
    auto task = std::ranges::find(Tasks(), line.PubId(), [](const auto& listed) { return listed->m_pubId; });
    if (task != Tasks().end()) line.SetDurunkeryTaskInfo(*task);
}

void UI_DrunkeryPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetPubAddCost();
}

void UI_DrunkeryPanel::ShowHeader() {
    HOTFIX(ShowHeader);
    RefreshCoseNum();
    m_NoRoot->SetActive(Tasks().empty());
    SetPubAddCost();
}

void UI_DrunkeryPanel::OnDisplay() {  // tasks may have changed while the window was hidden
    HOTFIX(OnDisplay);
    // Shows the stored tasks at once. The response to the request below then sorts them and
    // returns to the beginning.
    mLoopListView->SetCount(static_cast<int>(Tasks().size()));
    ShowHeader();
    CloseOutdatedTask();
    RequestTasks();
}

void UI_DrunkeryPanel::OnReconnect() {  // changes of tasks may have been lost, and the server has sent all heroes again
    HOTFIX(OnReconnect);
    SetPubAddCost();
    RemoveMissingHeroes();
    UpdateHeroScrollData();
    RequestTasks();
}

// Sorts the tasks and shows them from the beginning: new ones first, then finished, then running ones.
void UI_DrunkeryPanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    // Counts as 0 when m_OnePubType is set or the table has no entry, which leaves the order to
    // the ids.
    auto star = [this](const Shared<PubOneInfo>& task) {
        auto row = m_OnePubType == 0 ? TableWrapper<PubData>::Instance->GetData(task->m_tabId) : nullptr;
        return row ? row->Star : 0;
    };
    // The tuple sorts ascending, so negated values come out highest first. Within the same
    // m_state1, 5 stars (-5) precede 3 (-3), and with equal stars id 12 precedes id 9. The group
    // comes from m_state1, not from m_state.
    std::ranges::sort(Tasks(), {}, [&](const auto& task) { return std::tuple(task->m_state1, -star(task), -task->m_pubId); });
    mLoopListView->SetCount(static_cast<int>(Tasks().size()), 0);
    ShowCountdown(GameConfigData::PubTime, m_TaskRefreshTime);
}

Ref<Component> UI_DrunkeryPanel::GetLine(LoopList& list, int index) {
    HOTFIX(GetLine, list, index);
    const auto position = static_cast<std::size_t>(index);
    // The list may ask for a row beyond the stored tasks; an empty result means there is none.
    if (position >= Tasks().size()) return {};
    // The callbacks belong to the row and not to a task, so they are handed to NewRow for its
    // setup, while the task is set on each call of GetLine.
    auto initRow = [this](UI_DrunkeryItemLine& row) {
        row.m_OnSelectTask = {this, &UI_DrunkeryPanel::OpenTaskInfo};
        row.OnTimeChanged = {this, &UI_DrunkeryPanel::ShowRemainingTime};
        row.Init();
    };
    auto line = list.NewRow<UI_DrunkeryItemLine>("ItemLine", {this, initRow});
    line->SetDurunkeryTaskInfo(Tasks()[position]);
    return line;
}

Ref<UI_DrunkeryItemLine> UI_DrunkeryPanel::FindLine(std::int64_t pubId) const {
    HOTFIX(FindLine, pubId);
    for (const Ref<ListRow>& row : mLoopListView->Rows())
        if (auto line = row->node().Get<UI_DrunkeryItemLine>(); line && line->PubId() == pubId) return line;
    return {};
}

void UI_DrunkeryPanel::RefreshCoseNum() {  // a refresh replaces all new tasks that are not locked
    HOTFIX(RefreshCoseNum);
    const auto changed =
        std::ranges::count_if(Tasks(), [](const auto& task) { return task->m_state == 0 && task->m_islock == 0; });
    // With a price of 10 per task, four new tasks of which one is locked cost 30. ClickRefresh
    // quotes this stored number, so it has to be recalculated whenever the tasks change.
    RefreshNeedNum = GameConfigData::refcostnum * static_cast<int>(changed);
    m_RefreshNeedNum->text = std::to_string(RefreshNeedNum);
}

void UI_DrunkeryPanel::SetPubAddCost() {
    // Shows what the player owns, not a price: the counts of both letters and the diamonds.
    HOTFIX(SetPubAddCost);
    // Ids of the items that pay for a new task.
    constexpr int kPlainLetter = 17;
    constexpr int kRareLetter = 18;
    const PlayerData& player = Player();
    m_pubItemNum1->text = std::to_string(player.GetItemCount(kPlainLetter));
    m_pubItemNum2->text = std::to_string(player.GetItemCount(kRareLetter));
    m_pubItemNum3->text = std::to_string(player.m_diamond);
}

void UI_DrunkeryPanel::OnUpdate() {  // shows the arrows if the list can be scrolled to the left or right
    HOTFIX(OnUpdate);
    constexpr std::size_t kVisibleTasks = 3;
    constexpr float kTolerance = 0.001F;
    const bool canScroll = Tasks().size() > kVisibleTasks;
    const float position = mLoopListView->Position().x;  // from 0 to 1
    // The tolerance absorbs float inaccuracy at the ends: 0.0005 still counts as the left end and
    // 0.9995 as the right one. With three tasks or fewer both arrows stay hidden.
    m_PreviousBtn->SetActive(canScroll && position > kTolerance);
    m_NextBtn->SetActive(canScroll && position < 1 - kTolerance);
}

// ---- The buttons of the list
void UI_DrunkeryPanel::ClickAdd1() {
    HOTFIX(ClickAdd1);
    // The handler for the response just reports errors; an added task comes in separately as a
    // PubOneInfoMsg.
    NetGameManager::sendmsg(GAME_MSG_ID::PUBADD, {{"addType", 1}});
}

void UI_DrunkeryPanel::ClickAdd2() {
    HOTFIX(ClickAdd2);
    NetGameManager::sendmsg(GAME_MSG_ID::PUBADD, {{"addType", 2}});
}

void UI_DrunkeryPanel::ClickRefresh() {
    HOTFIX(ClickRefresh);
    Ask(Format(Global::GetString(1066), RefreshNeedNum), {this, [] { NetGameManager::sendmsg(GAME_MSG_ID::PUBREFRESH); }});
}

void UI_DrunkeryPanel::ClickDiamonds() {
    HOTFIX(ClickDiamonds);
    UIManager::ShowUIForms(UIFormConst::VIP);
}

void UI_DrunkeryPanel::ClickHelp() {
    HOTFIX(ClickHelp);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9501});
}
