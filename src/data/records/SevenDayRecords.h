#pragma once
#include "platform/base/Fields.h"

// A number of one kind of item.
struct SevenItem {
    FIELDS(SevenItem, void, id, num)
    int id = 0, num = 0;
};

struct SevenData {
    FIELDS(SevenData, void, mID, mName, mTaskType, mShowType, mOrder, mDay, mPointValue, mFunctionId, mTaskValue, mItemList,
           mActualNum, mState)
    int mID = 0;
    std::string mName;
    int mTaskType = 0, mShowType = 0, mOrder = 0, mDay = 0, mPointValue = 0, mFunctionId = 0;
    std::vector<int> mTaskValue;
    std::vector<SevenItem> mItemList;
    int mActualNum = 0;
    int mState = 0;  // 0 reward waits, 1 in progress, 2 taken

    bool RedPoint(int curDay) const;  // there is something to take on that day
};

struct SevenBoxData {
    FIELDS(SevenBoxData, void, mPoint, mState, mItems)
    int mPoint = 0;
    int mState = 0;  // 1: taken
    std::vector<SevenItem> mItems;

    bool CanPick(int curPoint) const;
    bool RedPoint(int curPoint) const;
};

struct SevenActivityInfo {
    FIELDS(SevenActivityInfo, void, mSevenActivityState, mCurCreateDay, mEndDay, mRemainTime, mSevenTaskList, mSevenBoxList,
           mTotalPoints, mPointMax, mRedPoint)
    int mSevenActivityState = 0;  // 0: running
    int mCurCreateDay = 0;  // from 1
    int mEndDay = 0;
    std::int64_t mRemainTime = 0;
    std::vector<Shared<SevenData>> mSevenTaskList;
    std::vector<Shared<SevenBoxData>> mSevenBoxList;
    int mTotalPoints = 0, mPointMax = 0;
    bool mRedPoint = false;

    void RefreshTaskBoxRedPoint(int curDay);  // -1: today
    void RefreshBoxRedPoint(int curDay);
};
