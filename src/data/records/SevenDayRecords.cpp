#include "data/records/SevenDayRecords.h"

#include "hotpatch/Hotfix.h"

constexpr int kFreeOnItsDay = 8, kForSale = 10;  // types of tasks; the others are finished by playing

bool SevenData::RedPoint(int curDay) const {
    HOTFIX(RedPoint, curDay);
    if (mState != 0 || mTaskType < 1 || mTaskType >= kForSale) return false;
    if (mTaskType != kFreeOnItsDay) return mDay <= curDay;
    return mDay == curDay || mTaskValue.at(0) == 0;  // later it has a price, or none
}
bool SevenBoxData::CanPick(int curPoint) const {
    HOTFIX(CanPick, curPoint);
    return mState == 0 && curPoint >= mPoint;
}
bool SevenBoxData::RedPoint(int curPoint) const {
    HOTFIX(RedPoint, curPoint);
    return CanPick(curPoint);
}

void SevenActivityInfo::RefreshTaskBoxRedPoint(int curDay) {
    HOTFIX(RefreshTaskBoxRedPoint, curDay);
    const int day = curDay == -1 ? mCurCreateDay : curDay;
    mRedPoint = std::ranges::any_of(mSevenTaskList, [&](const auto& task) { return task->RedPoint(day); });
    if (!mRedPoint) RefreshBoxRedPoint(day);
}
void SevenActivityInfo::RefreshBoxRedPoint(int curDay) {
    HOTFIX(RefreshBoxRedPoint, curDay);
    mRedPoint = std::ranges::any_of(mSevenBoxList, [&](const auto& box) { return box->CanPick(mTotalPoints); });
}
