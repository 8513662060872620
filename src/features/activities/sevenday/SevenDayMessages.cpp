// Messages of the event for a player's first seven days. The response to a claim only lists the rewards: the server sends the new
// state in a separate message.
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

static SevenActivityInfo& Info() { return Player().mSevenActivityInfo; }

static void RefreshWindows(std::initializer_list<RefreshMain> main) {
    UIManager::RefreshUIForms(UIFormConst::SevenActivity);
    for (RefreshMain part : main) RefreshMainWindow(part);
}

ON_MESSAGE(AllSeven) {
    if (ShowError(msg)) return;
    const JsonData& result = msg["result"];
    if (const JsonData* info = result.TryGetValue("info")) Info().Init(*info);
    if (const JsonData* tasks = result.TryGetValue("tasklist")) Info().RefreshTaskList(*tasks);
    Info().RefreshTotalPoints();
    Info().mRedPoint = true;  // even without a reward, until the player opens the window or a task changes
    RefreshWindows({RefreshMain::ShowSevenActivity, RefreshMain::SevenRedPoint});
}

ON_MESSAGE(SevenListMsg) {  // the progress of some tasks
    bool changed = false;
    bool claimable = false;  // a reward can be collected that was not available before
    for (const JsonData& from : msg["sevenTaskList"]) {
        if (!from.Contains("tabId") || !from.Contains("actualNum") || !from.Contains("state")) continue;
        const auto& tasks = Info().mSevenTaskList;
        auto task = std::ranges::find(tasks, from["tabId"].As<int>(), [](const auto& item) { return item->mID; });
        if (task == tasks.end()) continue;
        const bool before = (*task)->RedPoint(Info().mCurCreateDay);
        (*task)->SetInfo(from["actualNum"], from["state"]);
        claimable |= !before && (*task)->RedPoint(Info().mCurCreateDay);
        changed = true;
    }
    if (!changed) return;
    Info().RefreshTotalPoints();
    if (claimable) Info().mRedPoint = true;
    else Info().RefreshTaskBoxRedPoint(-1);
    RefreshWindows({RefreshMain::SevenRedPoint});
}

ON_MESSAGE(SevenInfo) {  // the current day, the remaining time and the boxes
    if (const JsonData* info = msg.TryGetValue("info")) Info().RefreshSevenInfo(*info);
    Info().RefreshTotalPoints();
    Info().RefreshTaskBoxRedPoint(-1);
    RefreshWindows({RefreshMain::ShowSevenActivity, RefreshMain::SevenRedPoint});
}

ON_MESSAGE(GetSevenAward) {
    if (!ShowError(msg)) ShowReceivedItems(msg);
}

ON_MESSAGE(GetSevenBoxAward) {
    if (!ShowError(msg)) ShowReceivedItems(msg);
}
