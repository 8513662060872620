/*
 * Lists exchanges of equipment and lets the player choose a career where the reward depends on it.
 * Each row combines a task, which holds the progress, with the exchange record of the same id,
 * which holds costs and equipment. A click on a target cell opens the career list through the
 * page, which keeps the choices by task id. Rows read their choice back from the page when they
 * are drawn, so a choice must be stored before the lists are refreshed. Changing the selection or
 * completing an exchange drops the choices.
 */
#include "features/activities/EquipExchangeTab.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "features/activities/ActivityHub.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/boxes/CountDialog.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/ItemStars.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

template struct Registered<UI_WonderfulActivityEquipExchangeWin>;  // registers the class, which only its template uses

// Task ids and the mTabId of exchange records are the same numbers. Returns null while there is no
// record for the task, so callers must check.
static Shared<EquipChangeTableData> FindExchange(int taskId) {
    const auto& all = Player().mActivityTableDatas;
    const auto found = std::ranges::find(all, taskId, [](const auto& exchange) { return exchange->mTabId; });
    return found == all.end() ? nullptr : *found;
}

// The result points into the exchange's own map and must not outlive it. A career without an entry
// gives an empty span.
static std::span<const int> EquipmentFor(const EquipChangeTableData& exchange, int career) {
    const auto found = exchange.mTargetEquipIds.find(career);
    return found == exchange.mTargetEquipIds.end() ? std::span<const int>() : found->second;
}

// ---- The list
void UI_WonderfulActivityEquipExchangeWin::Awake() {
    HOTFIX(Awake);
    UI_ActivityTab::Awake();
    SetCaptions({{mChooseTitleDes, 5435}, {mChooseBtnDes, 5226}});
    // Both buttons only close the list, because SaveCareerIndex has already stored the choice when
    // a career was clicked.
    for (const Ref<Button>& button : {mCloseFliterCarrerBtn, mSelectedCarrerBtn})
        button->onClick.Subscribe(this, &UI_WonderfulActivityEquipExchangeWin::CloseFliterCarrerWin);
    mPanel->OnExchanged.Subscribe(this, &UI_WonderfulActivityEquipExchangeWin::OnExchanged);
}

void UI_WonderfulActivityEquipExchangeWin::UpdateWin(ActivityWinType page) {
    HOTFIX(UpdateWin, page);
    UI_ActivityTab::UpdateWin(page);
    // An open career list is rebuilt from the new state, or closed by ShowCareers if its exchange
    // is gone.
    if (TaskId != 0) ShowCareers();
}

void UI_WonderfulActivityEquipExchangeWin::ResetPage() {
    HOTFIX(ResetPage);
    // Drops the choices of all exchanges on the page, not just the one whose career list is open.
    mSaveCareerIndex.clear();
    CloseFliterCarrerWin();
}

void UI_WonderfulActivityEquipExchangeWin::OnExchanged(int activityId) {
    HOTFIX(OnExchanged, activityId);
    // The event also reports exchanges of other activities, which must not clear the choices made
    // here.
    if (activityId == ActivityId()) ResetPage();
}

Ref<Component> UI_WonderfulActivityEquipExchangeWin::GetTaskRow(LoopList& list, const ActivityTaskData& task) {
    HOTFIX(GetTaskRow, list, task);
    auto row = list.NewRow<UI_WonderfulActivityEquipExchangeItem>("ActivityEquipExchangeTaskItem");
    row->SetUI(ActivityId(), task);
    return row;
}

// ---- The career list of an exchange
int UI_WonderfulActivityEquipExchangeWin::mGetCarrerIdx(int taskId) const {
    HOTFIX(mGetCarrerIdx, taskId);
    const auto found = mSaveCareerIndex.find(taskId);
    return found == mSaveCareerIndex.end() ? 0 : found->second;
}

// The choice applies immediately, so the exchange behind the career list is refreshed, too.
void UI_WonderfulActivityEquipExchangeWin::SaveCareerIndex(int carrerIdx) {
    HOTFIX(SaveCareerIndex, carrerIdx);
    // TaskId is the key, so this needs an open career list. Store the choice before the refreshes
    // below, since the rows of both lists read it through mGetCarrerIdx.
    mSaveCareerIndex[TaskId] = carrerIdx;
    mLoopListCarrerView->Refresh();
    mLoopListView->Refresh();
}

void UI_WonderfulActivityEquipExchangeWin::OpenTaskWin(int taskId) {
    HOTFIX(OpenTaskWin, taskId);
    // Set this first: ShowCareers and the rows it creates find their exchange by TaskId.
    TaskId = taskId;
    ShowCareers();
}

void UI_WonderfulActivityEquipExchangeWin::ShowCareers() {
    HOTFIX(ShowCareers);
    const auto exchange = FindExchange(TaskId);
    // Needs both the exchange record and a task that the activity still has. Closing also sets
    // TaskId to 0, so later updates don't try to open the list again.
    if (!exchange || !FindTask(ActivityId(), TaskId)) return CloseFliterCarrerWin();
    mFliterCarrerWinObj->SetActive(true);
    mLoopListCarrerView->Init(static_cast<int>(exchange->mTargetEquipIds.size()),
                              {this, &UI_WonderfulActivityEquipExchangeWin::OnGetCareerItemByIndex});
}

Ref<Component> UI_WonderfulActivityEquipExchangeWin::OnGetCareerItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetCareerItemByIndex, list, index);
    // Rows count from 0 and careers from 1, so row 2 shows career 3. As the number of rows is the
    // size of the map, its keys must be 1, 2, 3 and so on without gaps.
    const int career = index + 1;
    const auto exchange = FindExchange(TaskId);
    if (!exchange) return {};
    auto line = list.NewRow<UI_ActivityEquipExchangeFliterCarrerItem>("ActivityEquipExchangeChooseItem");
    line->SetUI(career, EquipmentFor(*exchange, career), mGetCarrerIdx(TaskId) == career);
    return line;
}

void UI_WonderfulActivityEquipExchangeWin::CloseFliterCarrerWin() {
    HOTFIX(CloseFliterCarrerWin);
    TaskId = 0;
    mFliterCarrerWinObj->SetActive(false);
}

void UI_ActivityEquipExchangeFliterCarrerItem::Awake() {
    HOTFIX(Awake);
    mSelectedBtn->onClick.Subscribe(this, &UI_ActivityEquipExchangeFliterCarrerItem::ClickSelectItem);
    for (const Ref<UI_WonderfulActivityEquipItem>& cell : mItems) cell->OnSelectedItem = Slot<int, bool>(&ShowItemTip);
}

void UI_ActivityEquipExchangeFliterCarrerItem::SetUI(int carrerType, std::span<const int> tabIds, bool chosen) {
    HOTFIX(SetUI, carrerType, tabIds, chosen);
    mCarrerType = carrerType;
    mSignIcon->SetActive(chosen);
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        // An id below 1 hides its cell without moving the others: for 101, 0, 103 the first and
        // third cells are visible.
        mItems[i]->SetActive(i < tabIds.size() && tabIds[i] >= 1);
        if (i < tabIds.size()) mItems[i]->SetItemUI(tabIds[i], 1, true);
    }
    // The first piece names the whole set. Without equipment or a known first piece, the name is
    // empty.
    const auto first = tabIds.empty() ? nullptr : TableWrapper<EquipData>::Instance->GetData(tabIds.front());
    mNameDesc->text = first ? Global::GetString(first->SuitName) : "";
}

void UI_ActivityEquipExchangeFliterCarrerItem::ClickSelectItem() {
    HOTFIX(ClickSelectItem);
    mRootWin->SaveCareerIndex(mCarrerType);
}

// ---- An exchange in the list
void UI_WonderfulActivityEquipExchangeItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{mBtnDesc1, 5434}, {mBtnDesc2, 5434}});
    mBeginBtn->onClick.Subscribe(this, &UI_WonderfulActivityEquipExchangeItem::ClickBeginBtn);
    for (const auto& cells : {mItemsMat, mItemsTarget})
        for (const Ref<UI_WonderfulActivityEquipItem>& cell : cells)
            cell->OnSelectedItem = {this, &UI_WonderfulActivityEquipExchangeItem::ClickItem};
}

void UI_WonderfulActivityEquipExchangeItem::SetUI(int activityId, const ActivityTaskData& task) {
    HOTFIX(SetUI, activityId, task);
    mActivityId = activityId;
    mTaskId = task.mTaskId;
    m_done = task.mTaskStatus > 0;
    mObjRed->SetActive(!m_done);
    mObjGray->SetActive(m_done);
    const auto known = FindExchange(mTaskId);  // null until the server has sent it
    // A default record lets the steps below run without null checks, so the row is still redrawn
    // and doesn't keep what it showed before.
    const EquipChangeTableData exchange = known ? *known : EquipChangeTableData();
    MatNumState(task, exchange);
    mMaxBuyNumDesc->SetActive(known != nullptr);
    const auto& given = exchange.mMatEquipIds;
    for (std::size_t i = 0; i < mItemsMat.size(); ++i) {
        mItemsMat[i]->SetActive(i < given.size());
        if (i < given.size()) mItemsMat[i]->SetItemUI(given[i], 1, false);
    }
    ShowTargets(exchange);
}

void UI_WonderfulActivityEquipExchangeItem::ShowTargets(const EquipChangeTableData& exchange) {
    HOTFIX(ShowTargets, exchange);
    // An exchange that doesn't depend on a career keeps its equipment under career 1. Otherwise
    // this is 0 until the player chooses.
    const int career = exchange.mIsNeedJob ? mRootWin->mGetCarrerIdx(mTaskId) : 1;
    const auto equipment = EquipmentFor(exchange, career);
    // Until a career is chosen, there are as many cells as the first career needs, without equipment.
    const std::size_t cells = EquipmentFor(exchange, std::max(1, career)).size();
    for (std::size_t i = 0; i < mItemsTarget.size(); ++i) {
        mItemsTarget[i]->SetActive(i < cells);
        if (i < equipment.size()) mItemsTarget[i]->SetItemUI(equipment[i], 1, exchange.mIsNeedJob);
        else mItemsTarget[i]->HideItem();
    }
}

void UI_WonderfulActivityEquipExchangeItem::MatNumState(const ActivityTaskData& task, const EquipChangeTableData& exchange) {
    HOTFIX(MatNumState, task, exchange);
    ShowCost(mGoldIcon, mGoldNum, exchange.mCostId1, exchange.mNum1);
    ShowCost(mDiamondIcon, mDiamondNum, exchange.mCostId2, exchange.mNum2);
    // Shows how many exchanges are left, at least 0: a limit of 5 with 2 done leaves 3, and with 7
    // done it shows 0 instead of -2.
    mMaxBuyNumDesc->text = Global::GetString(5158) + std::to_string(std::max(0, exchange.mMaxNum - task.mTaskOverVal));
}

void UI_WonderfulActivityEquipExchangeItem::ShowCost(const Ref<Image>& icon, const Ref<Text>& number, int id, int needed) {
    HOTFIX(ShowCost, icon, number, id, needed);
    icon->SetActive(id >= 1);
    number->SetActive(id >= 1);
    // An id below 1 means that this cost isn't used, so its icon and number stay hidden.
    if (id < 1) return;
    SetItemIcon(icon, id);
    number->text = PriceText(OwnedAmount(id) >= needed, Global::SetCurrencyShow(needed));
}

void UI_WonderfulActivityEquipExchangeItem::ClickItem(int itemTabId, bool isMat) {
    HOTFIX(ClickItem, itemTabId, isMat);
    if (m_done) return TopTips::ShowTopTips(265);  // "This exchange is done"
    const auto exchange = FindExchange(mTaskId);
    if (!exchange) return;
    // A target that depends on a career opens the career list even if the cell is empty, which is
    // how the first choice is made. Other cells show a tip, but only if they hold an item.
    if (exchange->mIsNeedJob && !isMat) mRootWin->OpenTaskWin(mTaskId);
    else if (itemTabId >= 1) ShowItemTip(itemTabId);
}

// Remembers the exchange that was clicked: the row may show another one by the time the player confirms.
void UI_WonderfulActivityEquipExchangeItem::ClickBeginBtn() {
    HOTFIX(ClickBeginBtn);
    // The career is copied with the ids at the click, so the request matches what was chosen when
    // the question appeared.
    auto exchange = [activity = mActivityId, task = mTaskId, career = mRootWin->mGetCarrerIdx(mTaskId)] {
        NetGameManager::sendmsg(GAME_MSG_ID::ACTIVITYREC, {{"tabId", activity}, {"taskId", task}, {"job", career}});
    };
    Ask(5436, {this, exchange});  // "Exchange this equipment?"
}

// ---- A cell with equipment
void UI_WonderfulActivityEquipItem::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_WonderfulActivityEquipItem::SelectedItem);
}

void UI_WonderfulActivityEquipItem::SetItemUI(int itemTabId, int needNum, bool showCamp) {
    HOTFIX(SetItemUI, itemTabId, needNum, showCamp);
    const auto item = TableWrapper<ItemData>::Instance->GetData(itemTabId);
    const auto equipment = TableWrapper<EquipData>::Instance->GetData(itemTabId);
    // The id must be in both tables: the item gives icon, quality and stars, the equipment gives
    // the career. Otherwise the cell is emptied, so it can't keep an earlier item.
    if (!item || !equipment) return HideItem();
    m_itemTabId = itemTabId;
    mChild->SetActive(true);
    SetImageSprite(m_ItemIcon, item->Icon, false);
    SetItemQuality(m_ItemBackdrop, m_ItemBackdropRim, item->Quality);
    ItemStars::ShowFirst(m_ItemStars, item->StarNum);
    // Cells with equipment to give away don't get the career background, whatever the caller asks
    // for.
    mCarrerBk->SetActive(showCamp && !mIsMat);
    if (showCamp) SetJobIcon(mCampIcon, equipment->Job);
    m_NeedNum->text = std::to_string(needNum);
    // Replaces the plain number written above. With 3 owned and 1 needed, the cell shows 3/1
    // instead of 1. ShowOwned reads m_itemTabId, so that must be set before.
    if (mIsMat) ShowOwned(needNum);
}

void UI_WonderfulActivityEquipItem::ShowOwned(int needNum) {
    HOTFIX(ShowOwned, needNum);
    const std::int64_t owned = OwnedAmount(m_itemTabId);
    m_NeedNum->text = PriceText(owned >= needNum, std::to_string(owned) + "/" + std::to_string(needNum));
}

void UI_WonderfulActivityEquipItem::HideItem() {
    HOTFIX(HideItem);
    // With the id at 0, a click on the emptied cell reports no item instead of the previous one.
    m_itemTabId = 0;
    mChild->SetActive(false);
}

void UI_WonderfulActivityEquipItem::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_itemTabId, mIsMat);
}
