#pragma once
#include "data/PlayerData.h"

struct Text;

// The pages of the activities' window, by the numbers that open them.
enum class ActivityWinType {
    None,  // all pages hide
    SignIn,
    ShopWin,
    TaskWin,
    SaleWin,
    CallHeroWin,
    Exchange,
    BuyWithDiamond,
    EquipExchange,
    FusionTask,
    ShopWithItem,
    BigCard = 111,
    SmallCard = 222,
    FirstPay = 333,
    CdKey = 555,
    NewCard = 666,
};
// What the window is refreshed with: { List, an ActivityType }, { FirstPay }, { Exchanged, activity id, task id }, or anything
// else: what its page shows has changed.
enum class RefreshActivity { Page, Exchanged = 3, List = 99, FirstPay = 201 };

// What the window's buttons choose: the server's activities, and some entries that are always there. All are known by their
// ids: the server replaces its activities at any time.
struct FixedEntry {
    int id;  // below 0
    ActivityWinType page;
    int PlayerData::* seen;  // above 0 once the player has opened it; none: something waits there or not
    std::string row;  // of the window's list
    int caption;
};
const FixedEntry* FindFixedEntry(int id);
Records<ActivityData>& ActivitiesOf(ActivityType type);
Shared<ActivityData> FindActivity(int id);
Shared<ActivityTaskData> FindTask(int activityId, int id);
ActivityWinType PageOf(const ActivityData& activity);
bool IsLevelGift(const ActivityData& activity);  // it stands in the city, too

std::vector<int> ActivityEntries(ActivityType type);  // in the order of their buttons
bool IsNewActivity(int id);
bool HasNewActivity(ActivityType type);
void MarkActivitySeen(int id);

struct Rewards {
    std::vector<int> ids, amounts;
};
Rewards RealRewards(std::span<const int> ids, std::span<const int> amounts);  // to the shorter end, without ids below 1

void ShowTimeLeft(int activityId, const Ref<Text>& text);
