#pragma once
#include "data/tables/ActivityTables.h"

enum class InvestPlanType { Login, Level, DiamondCost };

struct InvestPlanTaskData {
    FIELDS(InvestPlanTaskData, void, tabId, actualNum, planState, state, mTab)
    int tabId = 0, actualNum = 0, planState = 0;
    int state = 0;  // 1: taken
    Ptr<const InvestPlanTaskTab> mTab;
};

struct InvestPlanData {
    FIELDS(InvestPlanData, void, mTabId, mActualNum, mState, mLoopCount, mOrder, mTab, mTaskList, mRedPoint, mClicked)
    int mTabId = 0, mActualNum = 0;
    int mState = 0;  // 0: not bought
    int mLoopCount = 0, mOrder = 0;
    Ptr<const InvestPlanTab> mTab;
    std::vector<Shared<InvestPlanTaskData>> mTaskList;
    bool mRedPoint = false, mClicked = false;
};

struct InvestPlanInfo {
    FIELDS(InvestPlanInfo, void, mPlanList, mRedPoint)
    std::vector<Shared<InvestPlanData>> mPlanList;
    bool mRedPoint = false;
};
