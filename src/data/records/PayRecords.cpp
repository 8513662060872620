#include "data/records/PayRecords.h"

#include "core/json/JsonLists.h"
#include "hotpatch/Hotfix.h"

// ---- The daily recharge
static bool ReadStep(const JsonData& from, DailyPayData& step) {
    bool whole = ReadIfThere(from, "name", step.Name);
    whole &= ReadIfThere(from, "pni", step.PayNumIcon);
    whole &= ReadIfThere(from, "pn", step.PayNum);
    const JsonData* items = from.TryGetValue("il");
    if (!items) return false;
    for (const JsonData& item : *items) {
        AwardItemData award;
        whole &= ReadIfThere(item, "iid", award.ItemID);
        whole &= ReadIfThere(item, "num", award.ItemNum);
        step.Drop.push_back(award);
    }
    return step.Valid = whole;
}
bool DailyRechargeInfo::Init(const JsonData& result) {
    HOTFIX(Init, result);
    bool whole = true;
    auto part = [&](const char* name) {
        const JsonData* found = result.TryGetValue(name);
        whole &= found != nullptr;
        return found;
    };
    if (const JsonData* info = part("info")) {
        whole &= ReadIfThere(*info, "curDay", mCurDay);
        whole &= ReadIfThere(*info, "lastDay", mLastDay);
        whole &= ReadIfThere(*info, "bigDays", mCurBigDays);
        whole &= ReadIfThere(*info, "curBigTabId", mCurBigTabId);
        whole &= ReadIfThere(*info, "remaintime", mRemainTime);
    }
    if (const JsonData* cur = part("cur")) {
        whole &= ReadIfThere(*cur, "tabDay", mCurTabDay);
        whole &= ReadIfThere(*cur, "realDay", mCurRealDay);
        whole &= ReadIfThere(*cur, "payNum", mCurPayNum);
        const JsonData* states = cur->TryGetValue("getStatus");
        if (states) mGetState = ReadList<int>(*states);
        whole &= states != nullptr;
    }
    if (const JsonData* big = part("big")) {
        whole &= ReadIfThere(*big, "name", mBigName);
        whole &= ReadIfThere(*big, "day", mBigDay);
        whole &= ReadIfThere(*big, "iid", mBigItemId);
        whole &= ReadIfThere(*big, "inum", mBigItemNum);
    }
    mTabs.clear();
    if (const JsonData* steps = part("dlist")) {
        for (const JsonData& from : *steps) {
            DailyPayData step;
            if (ReadStep(from, step)) mTabs.push_back(step);
            else whole = false;
        }
        std::ranges::stable_sort(mTabs, {}, &DailyPayData::PayNum);
    }
    return whole;
}
void DailyRechargeInfo::RefreshData() {
    HOTFIX(RefreshData);
    mRedPoints.clear();
    mRedPoint = false;
    for (std::size_t step = 0; step < std::min(mTabs.size(), mGetState.size()); ++step) {
        const bool waits = mGetState[step] == 0 && mCurPayNum >= mTabs[step].PayNum;
        mRedPoints.push_back(waits);
        mRedPoint = mRedPoint || waits;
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
    return *found;
}
bool UnlimitChargeDatas::CheckNeedShowRedPoint() const {
    HOTFIX(CheckNeedShowRedPoint);
    return std::ranges::any_of(ChargeList, [](const auto& goal) { return goal->Status == 1; });
}
