#include "features/activities/Activities.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"

// ---- Fixed entries
const FixedEntry* FindFixedEntry(int id) {
    static const FixedEntry entries[] = {
        {GameConfigData::mSignIn, ActivityWinType::SignIn, nullptr, "", 5160},
        {GameConfigData::mNewMonthCard, ActivityWinType::NewCard, &PlayerData::mRedNewMonthCard, "NewCardBtn", 0},
        {GameConfigData::mMonthCard, ActivityWinType::BigCard, &PlayerData::mRedBigMonthCard, "BigCardBtn", 5284},
        {GameConfigData::mSmallMonthCard, ActivityWinType::SmallCard, &PlayerData::mRedMonthCard, "SmallCardBtn", 5285},
        {GameConfigData::mFirstPayGuid, ActivityWinType::FirstPay, &PlayerData::mRedFirstPay, "", 5494},
        {GameConfigData::mCdKeyPayGuid, ActivityWinType::CdKey, &PlayerData::mRedCdKey, "CdKeyBtn", 1225103},
    };
    const auto found = std::ranges::find(entries, id, &FixedEntry::id);
    return found == std::end(entries) ? nullptr : found;
}

// ---- The server's activities
Records<ActivityData>& ActivitiesOf(ActivityType type) {
    if (type == ActivityType::Wonderful) return Player().mWonderfulActivities;
    return type == ActivityType::Limit ? Player().mLimitActivities : Player().mMonthActivities;
}

Shared<ActivityData> FindActivity(int id) {
    for (ActivityType type : {ActivityType::Wonderful, ActivityType::Limit, ActivityType::Month})
        for (const Shared<ActivityData>& activity : ActivitiesOf(type))
            if (activity->mTabId == id) return activity;
    return nullptr;
}

Shared<ActivityTaskData> FindTask(int activityId, int id) {
    const auto activity = FindActivity(activityId);
    if (!activity) return nullptr;
    const auto task = std::ranges::find(activity->mTasks, id, [](const auto& item) { return item->mTaskId; });
    return task == activity->mTasks.end() ? nullptr : *task;
}

ActivityWinType PageOf(const ActivityData& activity) {
    switch (activity.mActivityKind) {
        case 0: return ActivityWinType::TaskWin;
        case 1: return ActivityWinType::SaleWin;
        case 2: return ActivityWinType::ShopWin;
        case 3: return ActivityWinType::CallHeroWin;
        case 5: return ActivityWinType::Exchange;
        case 6: return ActivityWinType::EquipExchange;
        case 7: return ActivityWinType::BuyWithDiamond;
        case 8: return ActivityWinType::FusionTask;
        case 9: return ActivityWinType::ShopWithItem;
        default: return ActivityWinType::None;
    }
}

bool IsLevelGift(const ActivityData& activity) { return PageOf(activity) == ActivityWinType::SaleWin && activity.mTaskNum == 1; }

Rewards ValidRewards(std::span<const int> ids, std::span<const int> amounts) {
    Rewards valid;
    for (std::size_t i = 0; i < std::min(ids.size(), amounts.size()); ++i) {
        if (ids[i] < 1) continue;
        valid.ids.push_back(ids[i]);
        valid.amounts.push_back(amounts[i]);
    }
    return valid;
}

void ShowTimeLeft(int activityId, const Ref<Text>& text) {
    Utility::ShowTimeBySecond(Player().m_TimerManager.GetTime(activityId), text);
}

// ---- The buttons
std::vector<int> ActivityEntries(ActivityType type) {
    std::vector<int> ids;
    const bool wonderful = type == ActivityType::Wonderful;
    if (wonderful) ids = {GameConfigData::mNewMonthCard, GameConfigData::mMonthCard, GameConfigData::mSmallMonthCard};
    Records<ActivityData> activities = ActivitiesOf(type);
    auto order = [](const auto& activity) {  // the highest index comes first
        return std::pair(-std::int64_t{activity->mSortIndex}, activity->mTabId);
    };
    std::ranges::sort(activities, {}, order);
    for (const Shared<ActivityData>& activity : activities) ids.push_back(activity->mTabId);
    if (wonderful && GameManager::OpenCdkey()) ids.push_back(GameConfigData::mCdKeyPayGuid);
    return ids;
}

bool IsNewActivity(int id) {
    if (id == GameConfigData::mSignIn) return Player().mCurSignInfo.curStatus == 1;
    if (const FixedEntry* fixed = FindFixedEntry(id)) return Player().*fixed->seenField < 1;
    const auto activity = FindActivity(id);
    return activity && activity->mClicked == 0;
}

bool HasNewActivity(ActivityType type) { return std::ranges::any_of(ActivityEntries(type), IsNewActivity); }

void MarkActivitySeen(int id) {
    const FixedEntry* fixed = FindFixedEntry(id);
    if (fixed && fixed->seenField) Player().*fixed->seenField = 1;
    if (const auto activity = FindActivity(id)) activity->mClicked = 1;
}
