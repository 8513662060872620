#pragma once
#include "platform/base/Fields.h"

enum class ActivityType { Wonderful, Limit, Month };

// One of the costs of an exchange.
struct ActivityExchangeData {
    FIELDS(ActivityExchangeData, void, mCostType, mCostId, mCostNum, mCamp, mCarrer, mStar)
    int mCostType = 0, mCostId = 0, mCostNum = 0;
    int mCamp = 0, mCarrer = 0, mStar = 0;  // requirements for a hero that is given as payment
};

// A task, product or exchange of an activity.
struct ActivityTaskData {
    FIELDS(ActivityTaskData, void, mTaskId, mVipLevel, mTaskName, mTaskKind, mTaskOverVal, mTaskStatus, mTaskNeedVal,
           mTaskNeedVal2, mTaskBuyTimes, mVipExp, mTaskPrice, mPayId, mCostId, mCostNum, mItemIds, mItemNums, mCostList)
    int mTaskId = 0, mVipLevel = 0;
    std::string mTaskName;
    int mTaskKind = 0;  // 9: mTaskNeedVal2 is the target; 12: either done or not, without a counter
    int mTaskOverVal = 0;
    int mTaskStatus = 0;  // above 0: done
    int mTaskNeedVal = 0, mTaskNeedVal2 = 0, mTaskBuyTimes = 0, mVipExp = 0;
    float mTaskPrice = 0;
    std::string mPayId;
    int mCostId = 0, mCostNum = 0;
    std::vector<int> mItemIds, mItemNums;
    std::vector<ActivityExchangeData> mCostList;
};

// An activity with its tasks. It is defined by the server.
struct ActivityData {
    FIELDS(ActivityData, void, mTabId, mActivityType, mSortIndex, mLoopNumFinished, mLoopType, mLoopNumMax, mActivityBtnIcon,
           mActivityTitleIcon, mName, mDesc, mRemaingTime, mActivityKind, mTaskNum, mClicked, mTasks)
    int mTabId = 0;  // also the id of its countdown
    int mActivityType = 0, mSortIndex = 0, mLoopNumFinished = 0;
    int mLoopType = 0;  // 3: loops are counted
    int mLoopNumMax = 0;
    std::string mActivityBtnIcon, mActivityTitleIcon, mName, mDesc;
    std::int64_t mRemaingTime = 0;  // below 1: unlimited
    int mActivityKind = 0;  // determines which page shows the activity
    int mTaskNum = 0;
    int mClicked = 0;  // 0: not opened yet, shows a red point
    std::vector<Shared<ActivityTaskData>> mTasks;
};

// An exchange of equipment.
struct EquipChangeTableData {
    FIELDS(EquipChangeTableData, void, mTabId, mIsNeedJob, mMatEquipIds, mTargetEquipIds, mCostId1, mCostId2, mNum1, mNum2,
           mMaxNum)
    int mTabId = 0;
    bool mIsNeedJob = false;  // whether the result depends on the job
    std::vector<int> mMatEquipIds;
    std::map<int, std::vector<int>> mTargetEquipIds;  // by job; with the key 1 if the job does not matter
    int mCostId1 = 0;  // 1: gold, 2: diamonds, otherwise the id of an item
    int mCostId2 = 0, mNum1 = 0, mNum2 = 0, mMaxNum = 0;
};
