#pragma once
#include "platform/base/Fields.h"

struct JsonData;

// An item and its amount.
struct SevenItem {
    FIELDS(SevenItem, void, id, num)
    int id = 0, num = 0;
};

// A task, gift or product of the first seven days.
struct SevenData {
    FIELDS(SevenData, void, mID, mName, mTaskType, mShowType, mOrder, mDay, mPointValue, mFunctionId, mTaskValue, mItemList,
           mActualNum, mState)
    int mID = 0;
    std::string mName;
    int mTaskType = 0, mShowType = 0, mOrder = 0, mDay = 0, mPointValue = 0, mFunctionId = 0;
    std::vector<int> mTaskValue;
    std::vector<SevenItem> mItemList;
    int mActualNum = 0;
    int mState = 0;  // 0: reward available, 1: in progress, 2: claimed

    bool Init(const JsonData& task);  // returns false if the data is incomplete; such a task must not be used
    void SetInfo(int num, int state);
    bool IsFinished() const;
    bool IsStart(int createDay) const;  // whether its day has come
    int TaskValue(std::size_t index) const;  // an element of mTaskValue; 0 if the server did not send it
    void GetMaxNum(int& current, int& maximum) const;  // maximum 0: no counter; unchanged for unknown types of tasks
    std::string GetNumDesc() const;  // such as "Win fights(3/10)"
    bool RedPoint(int curDay) const;  // whether a reward is available on that day
};

// A box that opens once the player has enough points.
struct SevenBoxData {
    FIELDS(SevenBoxData, void, mPoint, mState, mItems, mIndex)
    int mPoint = 0;
    int mState = 0;  // 1: claimed
    std::vector<SevenItem> mItems;
    int mIndex = 0;  // the server's index of the box, sent when claiming it

    bool Init(int point, int state, const JsonData* drop);  // returns false if the box contains an invalid item

    bool CanPick(int curPoint) const;
    bool RedPoint(int curPoint) const;
};

// The event of the first seven days, with its tasks and boxes.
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

    // These read the members that are present and keep the other values. They return false if any is missing. They also start the
    // event's countdown.
    bool Init(const JsonData& info);
    bool RefreshSevenInfo(const JsonData& info);
    void RefreshTaskList(const JsonData& tasks);
    void RefreshTotalPoints();
    void RefreshTaskBoxRedPoint(int curDay);  // -1: today
    void RefreshBoxRedPoint(int curDay);

private:
    bool RefreshBoxes(const JsonData& info, const std::vector<int>& states);
};
