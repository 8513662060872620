#pragma once
#include "platform/base/Fields.h"

struct JsonData;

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

    bool Init(const JsonData& task);  // false: incomplete, and of no use
    void SetInfo(int num, int state);
    bool IsFinished() const;
    bool IsStart(int createDay) const;  // its day has come
    int TaskValue(std::size_t place) const;  // one of mTaskValue; 0 for what was not sent
    void GetMaxNum(int& current, int& maximum) const;  // the maximum stays as it is where nothing is counted
    std::string GetNumDesc() const;  // "Win fights(3/10)"
    bool RedPoint(int curDay) const;  // there is something to take on that day
};

struct SevenBoxData {
    FIELDS(SevenBoxData, void, mPoint, mState, mItems, mIndex)
    int mPoint = 0;
    int mState = 0;  // 1: taken
    std::vector<SevenItem> mItems;
    int mIndex = 0;  // the server's place for it, by which it is claimed

    bool Init(int point, int state, const JsonData* drop);  // false: an item that is none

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

    // Both take over what the message has and keep the rest; false when something was missing.
    bool Init(const JsonData& info);
    bool RefreshSevenInfo(const JsonData& info);
    void RefreshTaskList(const JsonData& tasks);
    void RefreshTotalPoints();
    void RefreshTaskBoxRedPoint(int curDay);  // -1: today
    void RefreshBoxRedPoint(int curDay);

private:
    bool RefreshBoxes(const JsonData& info, const std::vector<int>& states);
};
