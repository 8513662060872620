#pragma once
#include "data/tables/ActivityTables.h"

struct JsonData;

enum class InvestPlanType { Login, Level, DiamondCost };

// A task of an investment plan.
struct InvestPlanTaskData {
    FIELDS(InvestPlanTaskData, void, tabId, actualNum, planState, state, mTab)
    int tabId = 0, actualNum = 0, planState = 0;
    int state = 0;  // 1: claimed
    Ptr<const InvestPlanTaskTab> mTab;

    int GetTaskMaxValue() const;
    bool CanGetAward() const;
};

// An investment plan: a purchase that pays off as the player completes its tasks.
struct InvestPlanData {
    FIELDS(InvestPlanData, void, mTabId, mActualNum, mState, mLoopCount, mOrder, mTab, mTaskList, mRedPoint, mClicked)
    int mTabId = 0, mActualNum = 0;
    int mState = 0;  // 0: not bought
    int mLoopCount = 0, mOrder = 0;
    Ptr<const InvestPlanTab> mTab;
    std::vector<Shared<InvestPlanTaskData>> mTaskList;
    bool mRedPoint = false, mClicked = false;

    bool Init(const JsonData& plan);  // returns false if the data is incomplete; such a plan must not be used
    void Update(const JsonData& plan);  // updates the progress
    void RefreshRedPoint();
    bool HasRedPoint() const;  // a reward can be claimed, or the player has not opened the plan yet
};

// All investment plans.
struct InvestPlanInfo {
    FIELDS(InvestPlanInfo, void, mPlanList, mRedPoint)
    std::vector<Shared<InvestPlanData>> mPlanList;
    bool mRedPoint = false;

    Shared<InvestPlanData> Find(int tabId) const;
    void RefreshRedPoint();
};
