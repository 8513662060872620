// Messages of the campaign: the player's progress, the idle rewards, and the fights for the stages. The client does not count the
// idle rewards itself, but shows the totals that the server sends.
#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pve/campaign/RefreshCampaign.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

static S_LevelNode& Stages() { return Player().m_LevelNodeData; }

// ---- The whole state
static void ReadSpoils(S_LevelNode& stages, const JsonData& items) {  // an object, whose keys are not used
    std::vector<int> ids, amounts;
    for (const JsonData& item : items) {
        ids.push_back(item["tabId"]);
        amounts.push_back(item["num"]);
    }
    stages.mHookAwardItemTabIds = ids;
    stages.mHookAwardItemNums = amounts;
}

static void ReadTeams(S_LevelNode& stages, const JsonData& instance) {
    PlayerData& player = Player();
    auto idle = ReadList<std::int64_t>(instance["onHookHero"]);
    auto team = ReadList<std::int64_t>(instance["formation"]);
    const int pet = ValueOr<int>(instance, "petTabId");
    const bool petChanged = pet != stages.mLastPetTabId;
    stages.mLastPetTabId = pet;
    if (petChanged) player.m_BattlePetTabId = pet;  // otherwise keeps what the player has chosen since then
    player.mHookHeroGuids = std::move(idle);
    player.mHookHeroGuids.resize(GameConfigData::HookCellMax);
    player.mFormationHeroGuids = std::move(team);
}

ON_MESSAGE(InstanceInfo) {
    if (ShowError(msg)) return;
    const JsonData& instance = msg["instance"];
    S_LevelNode stages = Stages();  // a copy, stored once the whole message has been read
    stages.mLastLevelId = instance["instanceId"];
    stages.mLastLevelStatus = instance["instanceStatus"];
    stages.mHookLevelId = instance["onHookMapId"];  // a stage, not a map
    stages.mHookAwardGold = instance["goldNum"];
    stages.mHookAwardStone = instance["heroexp"];
    stages.mHookAwardExp = instance["expNum"];
    stages.mDaySpeedUpNum = ValueOr<int>(instance, "daySpeedUpNum");
    stages.mTotalSpeedUpNum = ValueOr<int>(instance, "totalSpeedUpNum");
    ReadSpoils(stages, instance["itemList"]);
    ReadTeams(stages, instance);
    Stages() = stages;
    Stages().InitData();
    Stages().RefreshRedPoint();
    UIManager::RefreshUIForms(UIFormConst::Battle, {RefreshCampaign::All});
    RefreshMainWindow(RefreshMain::InstanceRedPoint);
}

// ---- Fights. The message contains the result and the rewards.
ON_MESSAGE(InstanceFight) {
    if (ShowError(msg)) return;
    FightResult& result = Player().m_FightResult;
    auto items = ReadList<int>(msg["idList"]);
    auto amounts = ReadList<int>(msg["numList"]);
    result.ItemIdList = std::move(items);
    result.ItemNumList = std::move(amounts);
    Global::GotoBattle(msg, FightType::INSTANCE, -1);  // -1: on the map that was set with the request
}

// ---- Idle rewards
ON_MESSAGE(InstanceHook) {  // the idle stage has changed; the new one is usually sent before this response
    if (ShowError(msg)) return;
    UIManager::CloseUIForms(UIFormConst::WorldMap);
    UIManager::RefreshUIForms(UIFormConst::Battle, {RefreshCampaign::NewStage});
}

ON_MESSAGE(InstanceHookRole) {
    ShowError(msg);
    UIManager::RefreshUIForms(UIFormConst::Battle, {RefreshCampaign::Reset});
}

ON_MESSAGE(InstanceGetExp) {  // requests the new totals, with which the window shows the collected rewards
    const bool collected = !ShowError(msg);
    Player().mGetHookAward = collected;
    if (collected) NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEUPEXPGOLD);
}

ON_MESSAGE(InstanceUpdateHookExp) {
    const int stone = msg["stone"];
    const int gold = msg["gold"];
    const int exp = msg["exp"];
    S_LevelNode& stages = Stages();
    stages.mHookAwardStone = stone;
    stages.mHookAwardGold = gold;
    stages.mHookAwardExp = exp;
    const bool collected = std::exchange(Player().mGetHookAward, false);
    UIManager::RefreshUIForms(UIFormConst::Battle, {collected ? RefreshCampaign::Collected : RefreshCampaign::HookAward});
}

ON_MESSAGE(InstanceSpoils) {
    if (ShowError(msg)) return;
    Stages().mHookAwardItemTabIds.clear();
    Stages().mHookAwardItemNums.clear();
    RefreshMainWindow(RefreshMain::ArtifactNumMore);
}

ON_MESSAGE(InstanceUpdateSpoils) { ReadSpoils(Stages(), msg["itemList"]); }

// ---- Speed-up: several hours of idle rewards at once
ON_MESSAGE(InstanceSpeedUpGet) {
    if (ShowError(msg) || !msg.Contains("result")) return;
    const JsonData& result = msg["result"];
    const int today = result["daySpeedUpNum"];
    const int total = result["totalSpeedUpNum"];
    const auto exp = ValueOr<std::int64_t>(result, "addExpNum");
    const auto gold = ValueOr<std::int64_t>(result, "addGoldNum");
    const auto heroExp = ValueOr<std::int64_t>(result, "addHeroExp");
    std::vector<int> items = ReadList<int>(result["itemIdList"]);
    std::vector<int> amounts = ReadList<int>(result["itemNumList"]);
    S_LevelNode& stages = Stages();
    stages.mDaySpeedUpNum = today;
    stages.mTotalSpeedUpNum = total;
    stages.RefreshRedPoint();
    UIManager::RefreshUIForms(UIFormConst::Battle, {RefreshCampaign::SpeedUpRewards, exp, gold, heroExp, items, amounts});
    RefreshMainWindow(RefreshMain::InstanceRedPoint);
}

// ---- The ranking
static Shared<StageRank> ReadRank(const JsonData& data) {
    auto entry = NewRecord<StageRank>();
    entry->mGuid = data["gid"];
    entry->mRank = data["ranknum"];
    entry->mHeadTabId = data["headId"];
    entry->mName = Text::Plain(data["name"]);
    entry->mPlayerLevel = data["level"];
    entry->mStageId = data["mapId"];
    return entry;
}

ON_MESSAGE(InstanceRank) {
    if (ShowError(msg)) return;
    PlayerData& player = Player();
    auto ranks = ReadList(msg["mapranklist"], ReadRank);
    const int rank = msg["selfRankNum"];
    const int stage = msg["selfMapId"];
    player.mSelfStageRank = rank;
    player.mSelfStageId = stage;
    player.mStageRanks = std::move(ranks);
    UIManager::RefreshUIForms(UIFormConst::Battle, {RefreshCampaign::Ranks});
}
