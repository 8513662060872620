/*
 * Builds investment plans from JSON and the plan tables, and tracks which task rewards are open.
 * Init creates the task list, Update later writes new progress into those same tasks, and
 * RefreshRedPoint derives the flags from it, so it has to run after either of them for the flags
 * to be current. The plan's counter and state are copied into its tasks.
 */
#include "data/records/InvestPlanRecords.h"

#include <algorithm>

#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"

int InvestPlanTaskData::GetTaskMaxValue() const {
    HOTFIX(GetTaskMaxValue);
    // Task types outside 1 to 3 get a target of 0, which a count of 0 already reaches.
    return mTab && mTab->TaskType >= 1 && mTab->TaskType <= 3 ? mTab->TaskValue1 : 0;
}

bool InvestPlanTaskData::CanGetAward() const {
    HOTFIX(CanGetAward);
    // The purchase is not part of this test; InvestPlanData::RefreshRedPoint checks it through
    // mState.
    return mTab && state == 0 && actualNum >= GetTaskMaxValue();
}

bool InvestPlanData::Init(const JsonData& plan) {
    HOTFIX(Init, plan);
    mTaskList.clear();
    bool complete = ReadOptional(plan, "tabId", mTabId);
    mTab = TableWrapper<InvestPlanTab>::Instance->GetData(mTabId);
    // Unlike &&, &= still performs the read after an earlier failure, so one missing member does
    // not stop the others from being read.
    complete &= ReadOptional(plan, "state", mState);
    complete &= ReadOptional(plan, "actualNum", mActualNum);
    complete &= ReadOptional(plan, "loopCount", mLoopCount);
    if (!mTab) return false;
    mOrder = mTab->Order;
    const JsonData* states = plan.TryGetValue("getStateList");
    const std::vector<int> claimed = states ? ReadList<int>(*states) : std::vector<int>();
    for (std::size_t index = 0; index < static_cast<std::size_t>(std::max(0, mTab->TaskNum)); ++index) {
        auto row = index < mTab->TaskIDList.size() ? TableWrapper<InvestPlanTaskTab>::Instance->GetData(mTab->TaskIDList[index])
                                                   : nullptr;
        // A task needs both a table row and a claim state. With TaskNum 3 and only two states,
        // index 2 ends here and two tasks stay in the list.
        if (!row || index >= claimed.size()) return false;
        auto task = NewRecord<InvestPlanTaskData>();
        task->tabId = row->ID;
        task->actualNum = mActualNum;
        task->planState = mState;
        task->state = claimed[index];
        task->mTab = row;
        mTaskList.push_back(task);
    }
    return complete && states;
}

void InvestPlanData::Update(const JsonData& plan) {
    HOTFIX(Update, plan);
    const std::vector<int> claimed = ReadList<int>(plan["getStateList"]);
    mActualNum = plan["actualNum"];
    mState = plan["state"];
    mLoopCount = plan["loopCount"];
    for (std::size_t index = 0; index < mTaskList.size(); ++index) {
        mTaskList[index]->actualNum = mActualNum;
        mTaskList[index]->planState = mState;
        // A list shorter than the tasks leaves the remaining claim states as they were.
        if (index < claimed.size()) mTaskList[index]->state = claimed[index];
    }
}

bool InvestPlanData::HasRedPoint() const {
    HOTFIX(HasRedPoint);
    return mRedPoint || !mClicked;
}

void InvestPlanData::RefreshRedPoint() {
    HOTFIX(RefreshRedPoint);
    mRedPoint = mState != 0 && std::ranges::any_of(mTaskList, [this](const Shared<InvestPlanTaskData>& task) {
                    return task->state == 0 && task->GetTaskMaxValue() <= mActualNum;
                });
}

Shared<InvestPlanData> InvestPlanInfo::Find(int tabId) const {
    HOTFIX(Find, tabId);
    auto found = std::ranges::find(mPlanList, tabId, [](const Shared<InvestPlanData>& plan) { return plan->mTabId; });
    return found == mPlanList.end() ? nullptr : *found;
}

void InvestPlanInfo::RefreshRedPoint() {
    HOTFIX(RefreshRedPoint);
    for (const Shared<InvestPlanData>& plan : mPlanList) plan->RefreshRedPoint();
    // Reads the flags that the loop above has just refreshed, so it must come second.
    mRedPoint = std::ranges::any_of(mPlanList, [](const Shared<InvestPlanData>& plan) { return plan->HasRedPoint(); });
}
