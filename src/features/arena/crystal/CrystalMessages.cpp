// Messages of the crystal arena, where players win points against the teams of others. The server decides each fight and sends a
// report of it.
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/RewardCards.h"
#include "features/formation/FormationWindow.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

static void Refresh(RefreshCrystalArena part) { UIManager::RefreshUIForms(UIFormConst::CrystalArena, {part}); }

ON_MESSAGE(CrystalArenaBaseInfo) {
    if (ShowError(msg)) return;
    const int rank = msg["rankNum"];
    const int points = msg["rankIntegral"];
    const int power = msg["power"];
    const int best = msg["bestRankNum"];
    const int fights = msg["fightCount"];
    const int skip = msg["skip"];
    const std::int64_t season = msg["seasonTime"];
    const std::int64_t day = msg["dayTime"];
    PlayerData& player = Player();
    player.mCrystalRank = rank;
    player.mCrystalPoint = points;
    player.mCrystalPower = power;
    player.mCrystalHistoryBestRank = best;
    player.mCrystalSeasonTime = season;
    player.mCrystalArenaTodayNum = fights;
    player.mSkip = skip;
    player.m_TimerManager.SetTimer(GameConfigData::CrystalArenaSeasonTime, season);
    player.m_TimerManager.SetTimer(GameConfigData::CrystalDailyEndTime, day);
    Refresh(RefreshCrystalArena::State);
    UIManager::RefreshUIForms(UIFormConst::CrystalArenaEnemies, {RefreshOpponents::Standing});
    UIManager::RefreshUIForms(UIFormConst::CrystalArenaAward);
}

// ---- Other players
template <class Record>
static Shared<Record> ReadPlayer(const JsonData& from) {
    auto player = NewRecord<Record>();
    player->PlayerGuid = from["gid"];
    player->PlayerName = Text::Plain(from["name"]);
    player->PlayerLevel = from["level"];
    player->PlayerHeadTabId = from["headId"];
    player->PlayerPower = from["power"];
    player->PlayerPoint = from["integral"];
    return player;
}

ON_MESSAGE(CrystalArenaRankList) {
    if (ShowError(msg)) return;
    Player().mCrystalRanklist = ReadList(msg["rankList"], ReadPlayer<CrystalArenaRankData>);
    Refresh(RefreshCrystalArena::Ranks);
}

ON_MESSAGE(CrystalArenaRandomEnemy) {
    if (ShowError(msg)) return;
    Player().mCrystalRandomEnemys = ReadList(msg["enemyList"], ReadPlayer<CrystalArenaRandomEnemyData>);
    UIManager::RefreshUIForms(UIFormConst::CrystalArenaEnemies);
}

static Shared<CrystalArenaBattleRecordData> ReadFight(const JsonData& from) {
    auto record = NewRecord<CrystalArenaBattleRecordData>();
    record->fightRes = from["win"];
    record->atkGuid = from["atkGid"];
    record->atkName = Text::Plain(from["atkName"]);
    record->atkLevel = from["atkLevel"];
    record->atkHeadTabId = from["atkHeadId"];
    record->atkPoint = from["atkIntegral"];
    record->atkPointDelta = from["atkAdd"];
    record->defGuid = from["defGid"];
    record->defName = Text::Plain(from["defName"]);
    record->defLevel = from["defLevel"];
    record->defHeadTabId = from["defHeadId"];
    record->defPoint = from["defIntegral"];
    record->defPointDelta = from["defAdd"];
    record->battleTime = from["fightTime"];
    record->fightId = from["battleId"];
    return record;
}

ON_MESSAGE(CrystalArenaBattleRecord) {
    if (ShowError(msg)) return;
    Player().mCrystalRecords = ReadList(msg["recordList"], ReadFight);
    Refresh(RefreshCrystalArena::Records);
}

// ---- Fights
static void ReadSides(ArenaFightInfo& fight, const JsonData& from) {
    fight.atkName = Text::Plain(from["atkName"]);
    fight.atkLevel = from["atkLevel"];
    fight.atkHeadId = from["atkHeadId"];
    fight.atkIntegral = from["atkIntegral"];
    fight.atkAdd = from["atkAdd"];
    fight.defName = Text::Plain(from["defName"]);
    fight.defLevel = from["defLevel"];
    fight.defHeadId = from["defHeadId"];
    fight.defIntegral = from["defIntegral"];
    fight.defAdd = from["defAdd"];
}

static void ShowResult(JsonData& fight) {
    JsonDoc report = fight.Contains("battleInfo") ? fight.Remove("battleInfo") : JsonDoc();  // optional, for the statistics
    BattleController::InitBattleReport(std::move(report), FightType::ARENA);
    BattleController::FightType = FightType::ARENA;
    UI_TeamWindow::CloseAll();
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {fight["win"].As<int>()});
}

ON_MESSAGE(CrystalArenaBattle) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    ArenaFightInfo last;
    ReadSides(last, fight);
    last.ArenaRewardIndex = fight["rewardIndex"];
    last.ArenaItemList = ReadRewardCards(fight);
    Player().m_FightResult.ArenaFightinfo = last;
    if (Player().mSkip == 0) Global::GotoBattle(fight, FightType::ARENA, GameConfigData::ArenaMapid);
    if (Player().mSkip == 1) ShowResult(fight);
}

ON_MESSAGE(CrystalArenaVideo) {  // always played, even if the player skips fights
    if (ShowError(msg)) return;
    auto replay = Player().m_FightResult.ArenaReplayInfo;
    ReadSides(replay, msg["fightInfo"]);
    Player().m_FightResult.ArenaReplayInfo = replay;
    Global::GotoBattle(msg["fightInfo"], FightType::ARENA_REPLAY, GameConfigData::ArenaMapid);
}

ON_MESSAGE(ArenaSkip) {  // the new setting arrives with the next CrystalArenaBaseInfo
    if (ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::Formation, {UI_FormationPanel::SkipRefused});
}

// The champions' arena uses the same tickets.
ON_MESSAGE(BuyCrystalArenaTicket) {
    if (ShowError(msg)) return;
    TopTips::ShowTopTips(5291);
    UIManager::RefreshUIForms(UIFormConst::CrystalArena, {0, RefreshCrystalValue::Tickets});
    UIManager::RefreshUIForms(UIFormConst::ChampionMain, {RefreshChampion::Ticket});
}
