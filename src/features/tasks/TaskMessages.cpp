// Messages about achievements, daily tasks and main tasks. The server counts the progress. After a reward was collected, it sends
// the new state in a separate message.
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/refresh/RefreshTasks.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

// Replaces the record with the same id. Returns false if there is none.
template <class T, class Id>
static bool Replace(Records<T>& records, const Shared<T>& changed, Id id) {
    auto old = std::ranges::find(records, (*changed).*id, [id](const Shared<T>& record) { return (*record).*id; });
    if (old == records.end()) return false;
    *old = changed;
    return true;
}

// If the server refused a reward, shows the error and requests the records again. They are outdated if the reward has already
// been collected, and only that response was lost.
static bool ShowErrorAndReload(const JsonData& msg, GAME_MSG_ID records) {
    const bool refused = ShowError(msg);
    if (refused) NetGameManager::sendmsg(records);
    return refused;
}

// ---- Achievements
ON_MESSAGE(AchievementList) {
    if (ShowError(msg)) return;
    Player().m_AchievementList = ReadList(msg["achieveList"], Utility::JsonAchievementOneInfo);
    UIManager::RefreshUIForms(UIFormConst::AchievementPanel, {RefreshAchievement::RefreshAll});
    RefreshMainWindow(RefreshMain::AchievementRedPoint);
}

ON_MESSAGE(AchievementOneMsg) {  // may contain the next step of its group
    auto changed = Utility::JsonAchievementOneInfo(msg["achieveInfo"]);
    if (!Replace(Player().m_AchievementList, changed, &AchievementOne::m_groupId)) return;
    UIManager::RefreshUIForms(UIFormConst::AchievementPanel, {RefreshAchievement::RefreshOne, changed});
    RefreshMainWindow(RefreshMain::AchievementRedPoint);
}

ON_MESSAGE(AchievementReceive) {
    if (!ShowErrorAndReload(msg, GAME_MSG_ID::ACHIEVELIST)) ShowReceivedItems(msg);
}

// ---- Daily tasks
ON_MESSAGE(DailyTaskList) {
    if (ShowError(msg)) return;
    auto tasks = ReadList(msg["dailyTaskList"], Utility::JsonDailyTaskOneInfo);
    Player().m_TimerManager.SetTimer(GameConfigData::DailyTaskTime, msg["timesec"]);
    Player().m_DailyTaskList = std::move(tasks);
    UIManager::RefreshUIForms(UIFormConst::DailyTaskPanel, {RefreshDailyTask::RefreshAll});
    RefreshMainWindow(RefreshMain::DailyTaskRedPoint);
}

ON_MESSAGE(DailyTaskOneMsg) {
    auto changed = Utility::JsonDailyTaskOneInfo(msg["dailyTaskInfo"]);
    if (!Replace(Player().m_DailyTaskList, changed, &DailyTaskOne::m_tabId)) return;
    UIManager::RefreshUIForms(UIFormConst::DailyTaskPanel, {RefreshDailyTask::RefreshOne, changed});
    RefreshMainWindow(RefreshMain::DailyTaskRedPoint);
}

ON_MESSAGE(DailyTaskReceive) {
    if (!ShowErrorAndReload(msg, GAME_MSG_ID::DAILYTASKLIST)) GetTips::ShowGetTips(msg["itemId"], msg["itemNum"]);
}

// ---- Main tasks ("Pre"), and the big rewards that they lead to ("Post")
ON_MESSAGE(ResponseMainTaskPreInfoHandler) {
    if (ShowError(msg)) return;
    Player().m_CurMainTaskPreInfo = {msg["tabId"], msg["finishNum"], msg["state"], msg["progress"], msg["isShowRedPoint"]};
    RefreshMainWindow(RefreshMain::MainTaskRefresh);
}

ON_MESSAGE(RequestMainTaskPostInfoHandler) {
    if (ShowError(msg)) return;
    Player().m_CurMainTaskPostInfo = {msg["tabId"], msg["state"], ValueOr<float>(msg, "progress"), msg["isShowRedPoint"],
                                      msg["isAllFinished"]};
    RefreshMainWindow(RefreshMain::MainTaskRefresh);
    UIManager::RefreshUIForms(UIFormConst::MainTaskAward);
}

ON_MESSAGE(RequestReceiveMainTaskPreAwardHandler) {
    if (!ShowError(msg)) ShowReceivedItems(msg);
}

ON_MESSAGE(RequestReceiveMainTaskPostAwardHandler) {
    if (!ShowErrorAndReload(msg, GAME_MSG_ID::REQ_MAINTASKPOSTINFO)) ShowReceivedItems(msg);
}
