#include "data/records/InvestPlanRecords.h"

#include <algorithm>

#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"

int InvestPlanTaskData::GetTaskMaxValue() const {
    HOTFIX(GetTaskMaxValue);
    return mTab && mTab->TaskType >= 1 && mTab->TaskType <= 3 ? mTab->TaskValue1 : 0;
}
bool InvestPlanTaskData::CanGetAward() const {
    HOTFIX(CanGetAward);
    return mTab && state == 0 && actualNum >= GetTaskMaxValue();
}

bool InvestPlanData::Init(const JsonData& plan) {
    HOTFIX(Init, plan);
    mTaskList.clear();
    bool whole = ReadIfThere(plan, "tabId", mTabId);
    mTab = TableWrapper<InvestPlanTab>::Instance->GetData(mTabId);
    whole &= ReadIfThere(plan, "state", mState);
    whole &= ReadIfThere(plan, "actualNum", mActualNum);
    whole &= ReadIfThere(plan, "loopCount", mLoopCount);
    if (!mTab) return false;
    mOrder = mTab->Order;
    const JsonData* states = plan.TryGetValue("getStateList");
    const std::vector<int> taken = states ? ReadList<int>(*states) : std::vector<int>();
    for (std::size_t place = 0; place < static_cast<std::size_t>(std::max(0, mTab->TaskNum)); ++place) {
        auto row = place < mTab->TaskIDList.size() ? TableWrapper<InvestPlanTaskTab>::Instance->GetData(mTab->TaskIDList[place])
                                                   : nullptr;
        if (!row || place >= taken.size()) return false;
        auto task = NewRecord<InvestPlanTaskData>();
        task->tabId = row->ID;
        task->actualNum = mActualNum;
        task->planState = mState;
        task->state = taken[place];
        task->mTab = row;
        mTaskList.push_back(task);
    }
    return whole && states;
}
void InvestPlanData::Update(const JsonData& plan) {
    HOTFIX(Update, plan);
    const std::vector<int> taken = ReadList<int>(plan["getStateList"]);
    mActualNum = plan["actualNum"];
    mState = plan["state"];
    mLoopCount = plan["loopCount"];
    for (std::size_t place = 0; place < mTaskList.size(); ++place) {
        mTaskList[place]->actualNum = mActualNum;
        mTaskList[place]->planState = mState;
        if (place < taken.size()) mTaskList[place]->state = taken[place];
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
    mRedPoint = std::ranges::any_of(mPlanList, [](const Shared<InvestPlanData>& plan) { return plan->HasRedPoint(); });
}
