/*
 * Builds the rows for three pages of tasks. Each GetTaskRow takes a row from the list and fills it
 * at once from one task, and the rows keep nothing of the task afterwards. General and fusion rows
 * get their numbers from ProgressOf, while a summon row shows the hero in question instead of a
 * count.
 */
#include "features/activities/TaskTabs.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/ProgressBar.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"

namespace {
struct Progress {
    int done;
    int needed;

    std::string Text() const { return std::to_string(done) + "/" + std::to_string(needed); }
};
}  // namespace

// Most kinds use the task's own counters: with mTaskOverVal 3 and mTaskNeedVal 5, Text() gives
// "3/5".
static Progress ProgressOf(const ActivityTaskData& task) {
    constexpr int kYesNoTask = 12;  // a kind of task that is either done or not
    // The counters are ignored for this kind. Status 1 gives 1/1, and every other status gives
    // 0/1.
    if (task.mTaskKind == kYesNoTask) return {task.mTaskStatus == 1 ? 1 : 0, 1};
    return {task.mTaskOverVal, task.mTaskNeedVal};
}

// ---- Tasks
Ref<Component> UI_WonderfulActivityTaskWin::GetTaskRow(LoopList& list, const ActivityTaskData& task) {
    HOTFIX(GetTaskRow, list, task);
    auto row = list.NewRow<UI_WonderfulActivityTaskItem>("WonderActivityTaskItem");
    row->SetUI(task);
    return row;
}

void UI_WonderfulActivityTaskItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
}

void UI_WonderfulActivityTaskItem::SetUI(const ActivityTaskData& task) {
    HOTFIX(SetUI, task);
    constexpr int kUsesSecondTarget = 9;  // a kind of task
    Progress progress = ProgressOf(task);
    // Replaces the target only. With 2 done, mTaskNeedVal 5 and mTaskNeedVal2 10, the row shows 2
    // of 10.
    if (task.mTaskKind == kUsesSecondTarget) progress.needed = task.mTaskNeedVal2;
    ShowProgress(mSliderNum, mSlider, progress.done, progress.needed);
    mTaskDesc->text = task.mTaskName;
    ShowAwards(mItems, {task.mItemIds, task.mItemNums}, task.mTaskStatus > 0);
}

// ---- Fusions
Ref<Component> UI_WonderfulActivityFusionTaskWin::GetTaskRow(LoopList& list, const ActivityTaskData& task) {
    HOTFIX(GetTaskRow, list, task);
    auto row = list.NewRow<UI_WonderfulActivityFusionTaskItem>("WonderActivityFusionTaskItem");
    row->SetUI(task);
    return row;
}

void UI_WonderfulActivityFusionTaskItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
    SetCaptions({{mItemDesc, 5437}});
}

void UI_WonderfulActivityFusionTaskItem::SetUI(const ActivityTaskData& task) {
    HOTFIX(SetUI, task);
    mTaskNum->text = ProgressOf(task).Text();
    mTaskDesc->text = task.mTaskName;
    ShowAwards(mItems, {task.mItemIds, task.mItemNums}, task.mTaskStatus > 0);
}

// ---- Summons
Ref<Component> UI_WonderfulActivityCallWin::GetTaskRow(LoopList& list, const ActivityTaskData& task) {
    HOTFIX(GetTaskRow, list, task);
    auto row = list.NewRow<UI_WonderfulActivityCallItem>("WonderActivityCallHeroItem");
    row->SetUI(task);
    return row;
}

void UI_WonderfulActivityCallItem::Awake() {
    HOTFIX(Awake);
    ShowTipsOnClick(mItems);
}

void UI_WonderfulActivityCallItem::SetUI(const ActivityTaskData& task) {
    HOTFIX(SetUI, task);
    // For a summon task mTaskNeedVal is the id of a hero, not an amount. If the table has no such
    // hero, the head is hidden and left unfilled.
    const auto hero = TableWrapper<HeroData>::Instance->GetData(task.mTaskNeedVal);
    mHead->SetActive(hero != nullptr);
    if (hero) mHead->SetItemUI(hero, 1);
    const auto [ids, amounts] = ValidRewards(task.mItemIds, task.mItemNums);
    // The smaller count keeps first() and last() within their ranges. With four cells and two
    // rewards, cells 0 and 1 are emptied and cells 2 and 3 get the rewards in order. With six
    // rewards no cell is unused, and the last four are shown.
    const std::size_t shown = std::min(ids.size(), mItems.size());
    const std::size_t unused = mItems.size() - shown;
    ShowAwards(std::span(mItems).first(unused), {});
    ShowAwards(std::span(mItems).last(shown), {std::span(ids).last(shown), std::span(amounts).last(shown)});
}
