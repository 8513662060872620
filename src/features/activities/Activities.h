#pragma once
#include "data/PlayerData.h"

struct Text;

// The pages of the activity window.
enum class ActivityWinType {
    None,  // hides all pages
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

// The first argument of a refresh of the activity window. The complete arguments are { List, ActivityType }, { FirstPay } or
// { Exchanged, activity id, task id }. Any other value refreshes the open page.
enum class RefreshActivity { Page, Exchanged = 3, List = 99, FirstPay = 201 };

// The window's buttons stand for activities sent by the server and for fixed entries built into the client. Refer to both by
// their ids only: the server may replace its activities at any time.
struct FixedEntry {
    int id;  // negative, unlike those of activities
    ActivityWinType page;
    int PlayerData::* seenField;  // above 0 once the player has opened the entry; null for the sign-in, see IsNewActivity
    std::string rowTemplate;  // for the window's list; empty: the entry is not in the list
    int caption;  // text id; 0: the new month card's text, which not all text tables contain
};

// These return null for an unknown id.
const FixedEntry* FindFixedEntry(int id);
Shared<ActivityData> FindActivity(int id);
Shared<ActivityTaskData> FindTask(int activityId, int id);

Records<ActivityData>& ActivitiesOf(ActivityType type);
ActivityWinType PageOf(const ActivityData& activity);
bool IsLevelGift(const ActivityData& activity);  // level gifts also have a button in the city

std::vector<int> ActivityEntries(ActivityType type);  // ids, in the order of their buttons
bool IsNewActivity(int id);
bool HasNewActivity(ActivityType type);
void MarkActivitySeen(int id);

struct Rewards {
    std::vector<int> ids;
    std::vector<int> amounts;
};

// Combines two lists from the server. Leaves out ids below 1 and ids without an amount.
Rewards ValidRewards(std::span<const int> ids, std::span<const int> amounts);

void ShowTimeLeft(int activityId, const Ref<Text>& text);  // until the activity ends
