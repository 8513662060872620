// Messages about the tavern's tasks. Whatever a request changes is sent in separate messages, before or after the response.
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pve/tavern/TavernWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// Rebuilds the flat list of hero ids from the hero lists of the stored tasks, skipping ids of 0 or
// less. The list is a derived copy, so the handlers below call this after they change m_PubAllInfo
// and before they refresh the window.
void PlayerData::FindPubTaskAllFormationHero() {
    HOTFIX(FindPubTaskAllFormationHero);
    m_PubTaskAllFormationHero.clear();
    for (const auto& task : m_PubAllInfo) {
        if (!task) continue;
        for (const auto& hero : task->m_HeroList)
            if (hero->m_heroId > 0) m_PubTaskAllFormationHero.push_back(hero->m_heroId);
    }
}

static void RefreshRedPoint() { RefreshMainWindow(RefreshMain::PubTaskRedPoint); }

// Returns an iterator into the player's own list, so callers can replace or erase the task through
// it. It equals end() if no task has the id.
static auto Find(PlayerData& player, std::int64_t pubId) {
    return std::ranges::find(player.m_PubAllInfo, pubId, [](const auto& task) { return task->m_pubId; });
}

ON_MESSAGE(PubAllInfo) {
    if (ShowError(msg)) return;
    PlayerData& player = Player();
    auto tasks = ReadList(msg["pubTaskList"], Utility::JsonPubOneInfo);
    // The timer is set before the refresh below, because UpdateScrollData starts the countdown
    // display for PubTime.
    player.m_TimerManager.SetTimer(GameConfigData::PubTime, msg["time"]);
    player.m_PubAllInfo = std::move(tasks);
    player.FindPubTaskAllFormationHero();
    UIManager::RefreshUIForms(UIFormConst::DrunkeryPanel, {RefreshDrunkery::UpdateScrollData});
    RefreshRedPoint();
}

ON_MESSAGE(PubOneInfoMsg) {
    if (ShowError(msg) || !msg.Contains("pubId")) return;
    // These are kinds of change, not values of m_state: kRunning is 4 here but 1 in TaskLine.cpp.
    // The range check below relies on their order, as 2 to 5 replace a listed task while 0, 1 and
    // 6 append one.
    enum { kAdded, kBought, kStarted, kLocked, kRunning, kFinished, kGiven };
    PlayerData& player = Player();
    const int type = msg["type"];
    auto task = Utility::JsonPubOneInfo(msg);
    const auto id = task->m_pubId;
    if (type == kAdded || type == kBought || type == kGiven) {
        player.m_PubAllInfo.push_back(task);
        player.FindPubTaskAllFormationHero();
        UIManager::RefreshUIForms(UIFormConst::DrunkeryPanel, {RefreshDrunkery::UpdateScrollData, type});
    } else if (type >= kStarted && type <= kFinished) {
        // The new object must be in the list before the refresh, since the window looks the task
        // up there by id. An id that is not listed is ignored.
        if (auto old = Find(player, id); old != player.m_PubAllInfo.end()) *old = task;
        player.FindPubTaskAllFormationHero();
        UIManager::RefreshUIForms(UIFormConst::DrunkeryPanel, {RefreshDrunkery::RefreshOneTask, id});
        if (type == kStarted && UI_DrunkeryPanel::mInstance) UI_DrunkeryPanel::mInstance->CloseTaskOf(id);
    }
    RefreshRedPoint();
}

ON_MESSAGE(PubTaskDel) {
    if (ShowError(msg)) return;
    PlayerData& player = Player();
    if (auto task = Find(player, msg["pubId"]); task != player.m_PubAllInfo.end()) {
        // The id is read through the iterator, so this has to come before erase, which invalidates
        // it.
        player.m_TimerManager.SetTimer((*task)->m_pubId, TimerCallback());  // the task's row no longer needs the countdown
        player.m_PubAllInfo.erase(task);
    }
    player.FindPubTaskAllFormationHero();
    UIManager::RefreshUIForms(UIFormConst::DrunkeryPanel, {RefreshDrunkery::RefreshAllTask});
    RefreshRedPoint();
}

ON_MESSAGE(PubTaskStart) {
    // This response just triggers the highlight. The started task itself arrives as a
    // PubOneInfoMsg of type kStarted.
    if (!ShowError(msg))
        UIManager::RefreshUIForms(UIFormConst::DrunkeryPanel,
                                  {RefreshDrunkery::RefreshOneTaskTx, msg["pubId"].As<std::int64_t>()});
}

ON_MESSAGE(PubTaskEnd) {
    if (!ShowError(msg)) ShowNewItem(msg["itemId"], msg["itemNum"]);
}

ON_MESSAGE(PubRefresh) { ShowError(msg); }
ON_MESSAGE(PubAdd) { ShowError(msg); }
ON_MESSAGE(PubTaskLock) { ShowError(msg); }
