// Messages of the server's activities: the complete list, updates of single activities, and responses to purchases and exchanges.
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "features/activities/Activities.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

static TimerManager& Timers() { return Player().m_TimerManager; }

// ---- Reading activities
static ActivityExchangeData ReadCost(const JsonData& from) {
    ActivityExchangeData cost;
    cost.mCostType = from["type"];
    cost.mCostId = from["costId"];
    cost.mCostNum = from["costNum"];
    cost.mCamp = from["group"];
    cost.mCarrer = from["profession"];
    cost.mStar = from["star"];
    return cost;
}

static Shared<ActivityTaskData> ReadTask(const JsonData& from) {
    auto task = NewRecord<ActivityTaskData>();
    task->mTaskId = from["taskID"];
    task->mVipLevel = ValueOr(from, "vipLevel", 0);
    task->mTaskName = from["taskTitle"].As<std::string>();
    task->mTaskKind = from["taskType"];
    task->mTaskOverVal = from["taskReality"];
    task->mTaskStatus = from["taskStatus"];
    task->mTaskNeedVal = from["needCount"];
    task->mTaskNeedVal2 = from["needCount2"];
    task->mTaskBuyTimes = from["buyNum"];
    task->mVipExp = from["vipExp"];
    task->mTaskPrice = from["price"];
    task->mPayId = from["payId"].As<std::string>();
    task->mCostId = from["costId"];
    task->mCostNum = from["costNum"];
    task->mItemIds = ReadList<int>(from["itemIDList"]);
    task->mItemNums = ReadList<int>(from["itemNumList"]);
    if (const JsonData* costs = from.TryGetValue("costlist")) task->mCostList = ReadList(*costs, ReadCost);
    return task;
}

static Shared<ActivityData> ReadActivity(const JsonData& from) {
    auto activity = NewRecord<ActivityData>();
    activity->mTabId = from["tabId"];
    activity->mActivityType = from["actType"];
    activity->mSortIndex = from["index"];
    activity->mLoopNumFinished = from["loopCount"];
    activity->mLoopType = ValueOr(from, "loopType", 0);
    activity->mLoopNumMax = ValueOr(from, "loopValue", 0);
    activity->mActivityBtnIcon = from["picBtn"].As<std::string>();
    activity->mActivityTitleIcon = from["picAct"].As<std::string>();
    activity->mName = from["name"].As<std::string>();
    activity->mDesc = from["describe"].As<std::string>();
    activity->mRemaingTime = from["surplusTime"];
    activity->mActivityKind = from["showType"];
    activity->mTaskNum = from["taskNum"];
    activity->mTasks = ReadList(from["taskInfo"], ReadTask);
    return activity;
}

static bool HasKnownType(const ActivityData& activity) {
    return activity.mActivityType >= 0 && activity.mActivityType <= static_cast<int>(ActivityType::Month);
}

static Records<ActivityData>& ListOf(const ActivityData& activity) {
    return ActivitiesOf(static_cast<ActivityType>(activity.mActivityType));
}

// ---- Refreshing the windows
static void RefreshList(ActivityType type) {
    UIManager::RefreshUIForms(UIFormConst::Activity, {RefreshActivity::List, type});
    RefreshMainWindow(RefreshMain::WonderfulActivityRedPoint);
    if (type == ActivityType::Limit) RefreshMainWindow(RefreshMain::LimitActivityRedPoint);
}

static void StartLevelGiftCountdown() {  // all level gifts share one countdown, that of the last to end
    bool hasGift = false;
    std::int64_t longest = 0;
    for (const auto& activity : ActivitiesOf(ActivityType::Limit)) {
        if (!IsLevelGift(*activity)) continue;
        hasGift = true;
        if (activity->mRemaingTime > 0) longest = std::max(longest, Timers().GetTime(activity->mTabId));
    }
    if (hasGift) Timers().SetTimer(GameConfigData::LevelGiftTime, longest);
}

ON_MESSAGE(AllActivity) {
    if (ShowError(msg)) return;
    constexpr std::array types{ActivityType::Wonderful, ActivityType::Limit, ActivityType::Month};
    const auto activities = ReadList(msg["actList"], ReadActivity);
    for (ActivityType type : types) ActivitiesOf(type).clear();
    for (const Shared<ActivityData>& activity : activities) {
        if (activity->mRemaingTime > 0) Timers().SetTimer(activity->mTabId, activity->mRemaingTime);
        if (HasKnownType(*activity)) ListOf(*activity).push_back(activity);
    }
    StartLevelGiftCountdown();
    for (ActivityType type : types) RefreshList(type);
}

// Adds or replaces one activity. A countdown that is already running goes on unchanged.
ON_MESSAGE(UpdateActivity) {
    if (ShowError(msg)) return;
    const auto activity = ReadActivity(msg["actInfo"]);
    if (!HasKnownType(*activity)) return;
    if (activity->mRemaingTime > 0 && Timers().GetTime(activity->mTabId) < 1)
        Timers().SetTimer(activity->mTabId, activity->mRemaingTime);
    auto& list = ListOf(*activity);
    const auto old = std::ranges::find(list, activity->mTabId, [](const auto& item) { return item->mTabId; });
    if (old == list.end()) list.push_back(activity);
    else *old = activity;
    StartLevelGiftCountdown();
    RefreshList(static_cast<ActivityType>(activity->mActivityType));
}

// ---- The response to a purchase or an exchange. The server sends the activity's new state in a separate message.
static void ShowRewards(const JsonData& msg, bool singleInDialog) {
    const auto [ids, amounts] = ValidRewards(ReadList<int>(msg["itemId"]), ReadList<int>(msg["itemNum"]));
    if (ids.size() == 1 && singleInDialog) ShowNewItem(ids.front(), amounts.front());
    else if (!ids.empty()) UIManager::ShowUIForms(UIFormConst::GetAwardItemTip, {ids, amounts});
}

ON_MESSAGE(GetActivity) {
    enum { Pay = 1, Bought, Exchanged, EquipmentExchanged };
    if (ShowErrorWithParam(msg)) return;
    const int type = msg["type"];
    const int activityId = msg["tabId"];
    const int taskId = msg["taskId"];
    const bool exchanged = type == Exchanged || type == EquipmentExchanged;
    UIManager::RefreshUIForms(UIFormConst::Activity,
                              {exchanged ? RefreshActivity::Exchanged : RefreshActivity::Page, activityId, taskId});
    RefreshMainWindow(RefreshMain::ArtifactNumMore);
    const auto task = FindTask(activityId, taskId);
    if (type == Pay && task) Global::DoPay(task->mPayId);
    if (type == Bought || exchanged) ShowRewards(msg, type == Bought);
}

ON_MESSAGE(ActivityInstanceDropIds) {  // additional drops of all campaign stages
    Player().mActivityInstanceDropIds = ReadList<int>(msg["itemIdList"]);
}

// ---- The equipment that exchanges take and give
static Shared<EquipChangeTableData> ReadExchange(const JsonData& from) {
    auto exchange = NewRecord<EquipChangeTableData>();
    exchange->mTabId = from["ID"];
    exchange->mIsNeedJob = from["Job"].As<int>() > 0;
    exchange->mCostId1 = from["CostId1"];
    exchange->mNum1 = from["Num1"];
    exchange->mCostId2 = from["CostId2"];
    exchange->mNum2 = from["Num2"];
    exchange->mMaxNum = from["Limit"];
    exchange->mMatEquipIds = ReadList<int>(from["EquipIdList"]);
    std::erase_if(exchange->mMatEquipIds, [](int id) { return id < 1; });
    int career = 0;
    for (const JsonData& equipment : from["NewEquipIdList"]) exchange->mTargetEquipIds[++career] = ReadList<int>(equipment);
    return exchange;
}

ON_MESSAGE(EquipExchangeActivityTable) {
    if (ShowError(msg)) return;
    Player().mActivityTableDatas = ReadList(msg["EquipChange"], ReadExchange);  // an object, whose keys are ignored
    UIManager::RefreshUIForms(UIFormConst::Activity, {RefreshActivity::Page});
}
