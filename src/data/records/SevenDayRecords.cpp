/*
 * Turns the server's JSON for the event of the first seven days into task and box records, and
 * derives the progress texts, point totals and red point from them. SevenActivityInfo::Init reads
 * the event's values and boxes, while RefreshTaskList reads the tasks. RefreshTotalPoints has to
 * follow both, because it sums over the two lists, and the red point comes last, as boxes are
 * compared with mTotalPoints. New lists are built aside and then replace the old ones whole.
 */
#include "data/records/SevenDayRecords.h"

#include "core/ObjectPool.h"
#include "core/ParseInt.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Format.h"

// Values of SevenData::mTaskType. The tasks with other types are completed by playing.
constexpr int kReachValue = 1;
constexpr int kDailyGift = 8;
constexpr int kForSale = 10;

// ---- Tasks
bool SevenData::Init(const JsonData& task) {
    HOTFIX(Init, task);
    // A value that cannot be read ends the lambda early and gives false, leaving the fields before
    // it already overwritten.
    return Guarded([&] {
        mID = task["ID"];
        mName = task["Name"].As<std::string>();
        mTaskType = task["TT"];
        mShowType = task["ST"];
        mOrder = task["Od"];
        mDay = task["Day"];
        mPointValue = task["Pv"];
        mFunctionId = task["FId"];
        mTaskValue = ReadList<int>(task["TV"]);
        // The loop below appends, so a second Init on the same record would otherwise double the
        // items.
        mItemList.clear();
        for (const JsonData& item : task["IL"])
            if (item["id"].As<int>() > 0) mItemList.push_back({item["id"], item["num"]});
        mActualNum = task["an"];
        mState = task["s"];
    });
}

void SevenData::SetInfo(int num, int state) {
    HOTFIX(SetInfo, num, state);
    mActualNum = num;
    mState = state;
}

bool SevenData::IsFinished() const {
    HOTFIX(IsFinished);
    return mState == 2;
}

bool SevenData::IsStart(int createDay) const {
    HOTFIX(IsStart, createDay);
    return mDay <= createDay;
}

int SevenData::TaskValue(std::size_t index) const {
    HOTFIX(TaskValue, index);
    return index < mTaskValue.size() ? mTaskValue[index] : 0;
}

void SevenData::GetMaxNum(int& current, int& maximum) const {
    HOTFIX(GetMaxNum, current, maximum);
    current = mActualNum;
    switch (mTaskType) {
        case kReachValue:  // without intermediate steps
            // With a target of 30, a value of 29 gives 0 of 1 and a value of 30 gives 1 of 1.
            current = mActualNum >= TaskValue(0) ? 1 : 0;
            maximum = 1;
            break;
        case kDailyGift: maximum = 1; break;
        case 3:  // for these two, the first value selects what is counted
        case 4: maximum = TaskValue(1); break;
        case 2:
        case 5:
        case 6:
        case 7:
        case 9: maximum = TaskValue(0); break;
        case kForSale: maximum = 0; break;
        // The caller's maximum stays as it was; GetNumDesc passes 0 and so shows the bare name.
        default: break;
    }
}

std::string SevenData::GetNumDesc() const {
    HOTFIX(GetNumDesc);
    int current = 0, maximum = 0;
    GetMaxNum(current, maximum);
    // The minimum caps overshooting progress: 12 of 10 is shown as (10/10).
    return maximum < 1 ? mName : Format("{0}({1}/{2})", mName, std::min(current, maximum), maximum);
}

bool SevenData::RedPoint(int curDay) const {
    HOTFIX(RedPoint, curDay);
    if (mState != 0 || mTaskType < 1 || mTaskType >= kForSale) return false;
    // Other tasks stay claimable after their day: one of day 2 still counts on day 5, but not on
    // day 1.
    if (mTaskType != kDailyGift) return mDay <= curDay;
    return mDay == curDay || TaskValue(0) == 0;  // after its day it costs TaskValue(0), which may be 0
}

// ---- Boxes
static SevenItem ReadItem(const JsonData& amount) {  // the member's name is the item's id
    const std::string id(amount.Name());
    const std::optional<int> item = ParseInt(id);
    // Thrown inside the Guarded call of SevenBoxData::Init, which turns it into false, so that
    // RefreshBoxes drops the box.
    if (!item) throw std::runtime_error("a box of the first seven days contains an invalid item id: " + id);
    return {*item, amount};
}

bool SevenBoxData::Init(int point, int state, const JsonData* drop) {
    HOTFIX(Init, point, state, drop);
    mPoint = point;
    mState = state;
    mItems.clear();
    // Without a drop the box is valid and simply has no items.
    return !drop || Guarded([&] {
        for (const JsonData& amount : *drop) mItems.push_back(ReadItem(amount));
    });
}

bool SevenBoxData::CanPick(int curPoint) const {
    HOTFIX(CanPick, curPoint);
    return mState == 0 && curPoint >= mPoint;
}

bool SevenBoxData::RedPoint(int curPoint) const {
    HOTFIX(RedPoint, curPoint);
    return CanPick(curPoint);
}

// ---- The event
bool SevenActivityInfo::Init(const JsonData& info) {
    HOTFIX(Init, info);
    bool complete = ReadOptional(info, "sevenState", mSevenActivityState);
    // Unlike &&, &= evaluates its right side even when complete is already false, so one missing
    // member does not stop the later ones from being read.
    complete &= ReadOptional(info, "endDay", mEndDay);
    complete &= ReadOptional(info, "curDay", mCurCreateDay);
    if (ReadOptional(info, "remaintime", mRemainTime)) {
        if (mRemainTime > 0) Player().m_TimerManager.SetTimer(GameConfigData::SevenActivityTime, mRemainTime);
    } else complete = false;
    const JsonData* states = info.TryGetValue("getitemflag");
    // RefreshBoxes comes first because && would skip it after an earlier failure. Without flags,
    // the boxes are rebuilt with state 0 and the result is false.
    return RefreshBoxes(info, states ? ReadList<int>(*states) : std::vector<int>()) && complete && states;
}

bool SevenActivityInfo::RefreshSevenInfo(const JsonData& info) {
    HOTFIX(RefreshSevenInfo, info);
    return Init(info);
}

bool SevenActivityInfo::RefreshBoxes(const JsonData& info, const std::vector<int>& states) {
    HOTFIX(RefreshBoxes, info, states);
    const JsonData* points = info.TryGetValue("boxpoint");
    const JsonData* drops = info.TryGetValue("boxdrop");
    // Both lists are needed; if one is missing, the previous boxes stay.
    if (!points || !drops) return false;
    std::vector<Shared<SevenBoxData>> boxes;
    for (int index = 0; index < points->Count(); ++index) {
        auto box = NewRecord<SevenBoxData>();
        // This is the position in the server's list, which can differ from that in mSevenBoxList:
        // if the second of three boxes is invalid, the remaining two keep 0 and 2.
        box->mIndex = index;
        const auto at = static_cast<std::size_t>(index);
        const JsonData* drop = index < drops->Count() ? &(*drops)[index] : nullptr;
        if (box->Init((*points)[index], at < states.size() ? states[at] : 0, drop)) boxes.push_back(box);
    }
    mSevenBoxList = std::move(boxes);
    return true;
}

void SevenActivityInfo::RefreshTaskList(const JsonData& tasks) {
    HOTFIX(RefreshTaskList, tasks);
    std::vector<Shared<SevenData>> list;
    for (const JsonData& from : tasks) {
        auto task = NewRecord<SevenData>();
        if (task->Init(from)) list.push_back(task);
    }
    mSevenTaskList = std::move(list);
}

void SevenActivityInfo::RefreshTotalPoints() {
    HOTFIX(RefreshTotalPoints);
    mTotalPoints = mPointMax = 0;
    // Points count only once a task is claimed (state 2), not when its reward becomes available.
    for (const auto& task : mSevenTaskList)
        if (task->IsFinished()) mTotalPoints += task->mPointValue;
    // The highest threshold, not a sum: boxes at 20, 50 and 100 points give 100.
    for (const auto& box : mSevenBoxList) mPointMax = std::max(mPointMax, box->mPoint);
}

void SevenActivityInfo::RefreshTaskBoxRedPoint(int curDay) {
    HOTFIX(RefreshTaskBoxRedPoint, curDay);
    const int day = curDay == -1 ? mCurCreateDay : curDay;
    mRedPoint = std::ranges::any_of(mSevenTaskList, [&](const auto& task) { return task->RedPoint(day); });
    // The boxes matter only if no task has set the red point, since this call overwrites
    // mRedPoint.
    if (!mRedPoint) RefreshBoxRedPoint(day);
}

void SevenActivityInfo::RefreshBoxRedPoint(int curDay) {
    HOTFIX(RefreshBoxRedPoint, curDay);
    mRedPoint = std::ranges::any_of(mSevenBoxList, [&](const auto& box) { return box->CanPick(mTotalPoints); });
}
