// Responses about the mill's orders, donations and ranking. New orders and the mill's gold are not part of them: they arrive in
// GuildPlayerInfo and GuildBaseInfo, usually before these responses.
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

// ShowError returns true for a failed request, and then the window is left as it is. Otherwise the
// window reads the orders from the player's data again and sets up its list with the new count.
ON_MESSAGE(GuildGetMillTask) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::Orders});
}

ON_MESSAGE(GuildMillStartTask) {
    if (ShowError(msg)) return;
    const std::int64_t task = msg["taskGid"];
    // The order's id is also the key of its timer, the same id that the order's row passes to
    // SetUITimer. The timer is set before the refresh so that the redrawn row finds it running.
    Player().m_TimerManager.SetTimer(task, msg["time"]);
    UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::Order, task, true});
}

ON_MESSAGE(GuildMillTaskLevelUp) {
    if (ShowError(msg)) return;
    const std::int64_t id = msg["taskGid"];
    auto& tasks = Player().mPlayerGuildMillInfo.mTasks;
    // An upgrade keeps the order's id and replaces its table row and rewards, so the existing
    // record is changed in place. If no order has this id, the data stays unchanged and the
    // refresh is still sent.
    if (auto task = std::ranges::find(tasks, id, [](const auto& order) { return order->mTaskGuid; }); task != tasks.end()) {
        // Both lists are read before the record is touched, and are then moved into it together
        // with the new table id.
        auto items = ReadList<int>(msg["itemid"]);
        auto amounts = ReadList<int>(msg["itemnum"]);
        (*task)->mTaskTabId = msg["taskId"];
        (*task)->mAwardItemTabId = std::move(items);
        (*task)->mAwardItemNum = std::move(amounts);
    }
    // Takes the same path as a started order. The mill window reads just the first value and
    // redraws its visible rows; the id and the flag don't matter to it.
    UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::Order, id, false});
}

ON_MESSAGE(GuildMillGiveGold) {
    if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::Gold});
}

static Shared<GuildGiveMoneyRankData> ReadGiver(const JsonData& data) {
    auto giver = NewRecord<GuildGiveMoneyRankData>();
    giver->mName = Text::Plain(data["name"]);
    giver->mLevel = data["level"];
    giver->mHeadId = data["headId"];
    giver->mPlayerType = data["identity"];
    giver->mGoldNum = data["gold"];
    return giver;
}

// Replaces the whole ranking. The order of the entries matters, because the window derives each
// donor's rank from the position in this list.
ON_MESSAGE(GuildMillGiveMoneyRank) {
    if (ShowError(msg)) return;
    Player().mGuildGiveGoldRank = ReadList(msg["ranklist"], ReadGiver);
    UIManager::RefreshUIForms(UIFormConst::GuildTask, {RefreshGuildMill::Ranks});
}
