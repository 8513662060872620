/*
 * Reads the daily recharge from JSON and works out which of its rewards can be claimed, and keeps
 * the status of the rewards for the total amount paid. For the daily recharge, Init only stores
 * the data; RefreshData must follow, and must run again after a change to the amount paid, the
 * claim states or the day count, or the red points stay stale.
 */
#include "data/records/PayRecords.h"

#include "core/json/JsonLists.h"
#include "hotpatch/Hotfix.h"

// ---- The daily recharge
static bool ReadStep(const JsonData& from, DailyPayData& step) {
    bool complete = ReadOptional(from, "name", step.Name);
    complete &= ReadOptional(from, "pni", step.PayNumIcon);
    complete &= ReadOptional(from, "pn", step.PayNum);
    const JsonData* items = from.TryGetValue("il");
    // Without an item list the step is rejected at once, and Valid keeps its default of false.
    if (!items) return false;
    for (const JsonData& item : *items) {
        AwardItemData award;
        complete &= ReadOptional(item, "iid", award.ItemID);
        complete &= ReadOptional(item, "num", award.ItemNum);
        step.Drop.push_back(award);
    }
    // Assigns and returns in one go, so Valid matches the result that Init uses to keep or drop
    // the step.
    return step.Valid = complete;
}

bool DailyRechargeInfo::Init(const JsonData& result) {
    HOTFIX(Init, result);
    bool complete = true;
    // Looks up a section and records its absence in complete, while the sections after it are
    // still read.
    auto member = [&](const char* name) {
        const JsonData* found = result.TryGetValue(name);
        complete &= found != nullptr;
        return found;
    };
    if (const JsonData* info = member("info")) {
        complete &= ReadOptional(*info, "curDay", mCurDay);
        complete &= ReadOptional(*info, "lastDay", mLastDay);
        complete &= ReadOptional(*info, "bigDays", mCurBigDays);
        complete &= ReadOptional(*info, "curBigTabId", mCurBigTabId);
        complete &= ReadOptional(*info, "remaintime", mRemainTime);
    }
    if (const JsonData* cur = member("cur")) {
        complete &= ReadOptional(*cur, "tabDay", mCurTabDay);
        complete &= ReadOptional(*cur, "realDay", mCurRealDay);
        complete &= ReadOptional(*cur, "payNum", mCurPayNum);
        const JsonData* states = cur->TryGetValue("getStatus");
        // If the states are missing, the earlier mGetState stays in place.
        if (states) mGetState = ReadList<int>(*states);
        complete &= states != nullptr;
    }
    if (const JsonData* big = member("big")) {
        complete &= ReadOptional(*big, "name", mBigName);
        complete &= ReadOptional(*big, "day", mBigDay);
        complete &= ReadOptional(*big, "iid", mBigItemId);
        complete &= ReadOptional(*big, "inum", mBigItemNum);
    }
    mTabs.clear();
    if (const JsonData* steps = member("dlist")) {
        for (const JsonData& from : *steps) {
            DailyPayData step;
            if (ReadStep(from, step)) mTabs.push_back(step);
            else complete = false;
        }
        // RefreshData pairs mGetState with mTabs by position, so the states refer to the steps in
        // this order. Steps with equal amounts keep the order in which they arrived.
        std::ranges::stable_sort(mTabs, {}, &DailyPayData::PayNum);
    }
    return complete;
}

void DailyRechargeInfo::RefreshData() {
    HOTFIX(RefreshData);
    mRedPoints.clear();
    mRedPoint = false;
    // Stops at the shorter list, so mRedPoints can have fewer entries than mTabs. With 60 paid,
    // steps at 30, 60 and 100 and states 1, 0, 0, the result is false, true, false.
    for (std::size_t step = 0; step < std::min(mTabs.size(), mGetState.size()); ++step) {
        const bool available = mGetState[step] == 0 && mCurPayNum >= mTabs[step].PayNum;
        mRedPoints.push_back(available);
        mRedPoint = mRedPoint || available;
    }
    mCanGetBigAward = mBigDay > 0 && mCurBigDays >= mBigDay;  // a goal of 0 means that there is no award
    mRedPoint = mRedPoint || mCanGetBigAward;
}

// ---- Rewards for the total amount paid
Shared<UnlimitChargeData> UnlimitChargeDatas::UpdateData(int id, int status) {
    HOTFIX(UpdateData, id, status);
    auto found = std::ranges::find(ChargeList, id, [](const auto& goal) { return goal->ChargeTabId; });
    if (found == ChargeList.end()) return {};
    (*found)->Status = status;
    // This is the object held in ChargeList, not a copy, so CheckNeedShowRedPoint sees the new
    // status and later changes by the caller.
    return *found;
}

bool UnlimitChargeDatas::CheckNeedShowRedPoint() const {
    HOTFIX(CheckNeedShowRedPoint);
    return std::ranges::any_of(ChargeList, [](const auto& goal) { return goal->Status == 1; });
}
