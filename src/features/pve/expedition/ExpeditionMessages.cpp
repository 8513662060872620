// Messages of the expedition. The server sends every change in a separate message.
#include "core/Global.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pve/expedition/ExpeditionWindow.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

static ArenaRewardItem ReadReward(const JsonData& from) { return {from["itemId"], from["itemNum"]}; }
static void Refresh(RefreshExpedition part) { UIManager::RefreshUIForms(UIFormConst::ExpeditionPanel, {part}); }

ON_MESSAGE(ExpeditionInfo) {  // contains only the parts that have changed
    // Starting from the current values lets the parts that the message leaves out keep theirs.
    ExpeditionDataInfo expedition = Player().mExpeditionInfo;  // a copy, stored once the whole message has been read
    std::int64_t time = 0;
    const bool timed = ReadOptional(msg, "time", time);
    ReadOptional(msg, "point", expedition.mPoint);
    ReadOptional(msg, "state", expedition.mNodeStatus);
    ReadOptional(msg, "pos", expedition.mCurPos);
    ReadOptional(msg, "ttype", expedition.mStatus);
    if (const JsonData* boxes = msg.TryGetValue("boxlist")) expedition.mBoxList = ReadList<int>(*boxes);
    if (const JsonData* rows = msg.TryGetValue("tabidlist")) expedition.mTabIds = ReadList<int>(*rows);
    if (const JsonData* heroes = msg.TryGetValue("herolist")) {
        // A sent hero list replaces the old one completely, so heroes missing from it lose their
        // entry. Without "herolist" the old entries stay.
        expedition.mExpeditonHpPresentInfos.clear();
        for (const JsonData& hero : *heroes) expedition.mExpeditonHpPresentInfos[hero["heroId"]] = hero["hpper"];
    }
    // The new record has to be in place before any refresh below, as the window draws from
    // Player(). The old one is kept to find out what changed.
    const ExpeditionDataInfo last = std::exchange(Player().mExpeditionInfo, expedition);
    // Set before the Phase refresh, which restarts the countdown on this timer. Without "time" in
    // the message, the 0 above must not overwrite it.
    if (timed) Player().m_TimerManager.SetTimer(GameConfigData::ExpeditionTime, time);
    if (expedition.mPoint != last.mPoint) RefreshMainWindow(RefreshMain::ExpeditionRedPoint);
    // The tuples hold references into the two records, which outlive the comparison. Health and
    // table ids are not compared, so a change to these alone refreshes nothing.
    auto progress = [](const ExpeditionDataInfo& of) { return std::tie(of.mCurPos, of.mNodeStatus, of.mBoxList); };
    // Phase redraws the progress as well, so one refresh is enough. If mCurPos goes from 4 to 5
    // with the same mStatus, only Progress is sent.
    if (expedition.mStatus != last.mStatus) Refresh(RefreshExpedition::Phase);
    else if (progress(expedition) != progress(last))
        Refresh(RefreshExpedition::Progress);  // the response may have arrived earlier
}

static ExpeditionEmemyData ReadEnemy(const JsonData& from) {
    return {.mPos = from["pos"], .mTabId = from["tabId"], .mLevel = from["level"], .mHpPresent = from["hpper"]};
}

ON_MESSAGE(ExpeditionPlayerInfo) {
    if (ShowError(msg)) return;
    const JsonData& from = msg["playerinfo"];
    // A new record, so nothing of the previous opponent remains.
    ExpeditionNodeDataInfo enemy;
    enemy.mCurPlayerGid = from["gid"];
    enemy.mHeadTabId = from["headId"];
    enemy.mPlayerLevel = from["level"];
    enemy.mPlayerName = Text::Plain(from["name"]);
    enemy.mPower = from["power"];
    // The position is beside "playerinfo" in the message, not inside it.
    enemy.mPos = msg["pos"];
    enemy.mServerName = from["server"].As<std::string>();
    enemy.AwardItemList = ReadList(from["reword"], ReadReward);
    enemy.mEnemyGuidList = ReadList(from["heroList"], ReadEnemy);
    Player().mExpeditionEnemyInfo = enemy;
    Refresh(RefreshExpedition::Enemy);
}

ON_MESSAGE(ExpeditionFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    // The same list is split into ids and amounts; entry i of one belongs to entry i of the other,
    // so both must keep the message's order.
    auto items = ReadList(fight["itemList"], [](const JsonData& item) -> int { return item["itemId"]; });
    auto amounts = ReadList(fight["itemList"], [](const JsonData& item) -> int { return item["itemNum"]; });
    auto rewards = ReadList(fight["reward"], ReadReward);
    Player().mExpeditionInfo.RewardIndex = fight["rewardIndex"];
    Player().mExpeditionInfo.ItemList = std::move(rewards);
    Player().m_FightResult.ItemIdList = std::move(items);
    Player().m_FightResult.ItemNumList = std::move(amounts);
    // Comes last, so that the rewards and the result's items are already stored when the battle
    // takes over.
    Global::GotoBattle(fight, FightType::Expedition, -1);
}

ON_MESSAGE(ExpeditionOpenBox) {
    if (ShowError(msg)) return;
    // Stores only the content. Whether the chest counts as opened depends on mBoxList, which
    // ExpeditionInfo updates.
    Player().mExpeditionInfo.BoxItemList = ReadList(msg["reward"], ReadReward);
    Refresh(RefreshExpedition::Chest);
}
