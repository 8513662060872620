// Messages of the champions' arena, where each player fights with three teams.
#include "battle/BattleController.h"
#include "battle/result/FightSeries.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/Rankings.h"
#include "features/arena/RewardCards.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshArenas.h"
#include "ui/tips/TopTips.h"

constexpr std::size_t kPositions = 6;

static std::string Name(const JsonData& from) { return Text::Plain(from); }

// ---- The player's own teams
static ChampionOneTeam ReadTeam(const JsonData& from) {
    ChampionOneTeam team{from["petTabId"], ReadList<std::int64_t>(from["heroIdList"])};
    team.mHeroIds.resize(kPositions);
    return team;
}

ON_MESSAGE(ChampionArenaBaseInfo) {  // contains only the parts that have changed
    if (ShowError(msg)) return;
    ChampionArenaBaseData base = Player().mChampionBaseData;  // a copy, stored once the whole message has been read
    std::optional<std::int64_t> secondsLeft;
    if (const JsonData* season = msg.TryGetValue("baseinfo")) {
        secondsLeft = (*season)["time"].As<std::int64_t>();
        base.mIsOpened = (*season)["opentype"].As<int>() > 0;
        base.mHasEnroll = (*season)["join"].As<int>() > 0;
    }
    if (const JsonData* own = msg.TryGetValue("seniorbase")) {
        base.mIsSkipFight = (*own)["skip"].As<int>() > 0;
        base.mRank = (*own)["ranknum"];
        base.mPoint = (*own)["integral"];
    }
    if (const JsonData* teams = msg.TryGetValue("atkteam")) base.mChampionAtkTeams = ReadList(*teams, ReadTeam);
    if (const JsonData* teams = msg.TryGetValue("defteam")) base.mChampionDefTeams = ReadList(*teams, ReadTeam);
    Player().mChampionBaseData = std::move(base);
    if (secondsLeft) Player().m_TimerManager.SetTimer(GameConfigData::ChampionArenaTime, *secondsLeft);
    UIManager::RefreshUIForms(UIFormConst::ChampionMain, {RefreshChampion::Base});
    UIManager::RefreshUIForms(UIFormConst::ArenaChoosePanel);
}

ON_MESSAGE(ChampionArenaSetDefFormation) {
    const bool saving = std::exchange(Player().mSetDefFormationType, -1) == 1;
    if (ShowError(msg) || !saving) return;
    ChampionArenaBaseData& base = Player().mChampionBaseData;
    base.mChampionDefTeams = base.mPendingDefTeams;  // the response may not contain them
    UIManager::RefreshUIForms(UIFormConst::ChampionSetFormation, {RefreshChampionTeams::Accepted});
    UIManager::CloseUIForms(UIFormConst::ArenaChoosePanel);
    if (UIManager::isUIActive(UIFormConst::ChampionMain))
        return UIManager::RefreshUIForms(UIFormConst::ChampionMain, {RefreshChampion::Base});
    Player().ClickChampionAddCommand(CommandType_Champion::MainWin);
    UIManager::ShowUIForms(UIFormConst::ChampionMain, {1});
}

ON_MESSAGE(ChampionArenaSkipFight) {
    if (ShowError(msg)) return;
    Player().mChampionBaseData.mIsSkipFight = msg["skip"].As<int>() > 0;
    UIManager::RefreshUIForms(UIFormConst::ChampionSetFormation, {RefreshChampionTeams::Skip});
}

// ---- Other players
static Shared<ChampionArenaTeamLeaderboradData> ReadRank(const JsonData& from) {
    auto row = NewRecord<ChampionArenaTeamLeaderboradData>();
    row->mServerName = Name(from["sname"]);
    row->mPlayerGid = from["gid"];
    row->mRank = from["ranknum"];
    row->mPoint = from["integral"];
    row->mPlayerName = Name(from["name"]);
    row->mHeadTabId = from["headId"];
    row->mLevel = from["level"];
    row->mPower = from["power"];
    return row;
}

ON_MESSAGE(ChampionArenaLeaderboard) {
    if (ShowError(msg)) return;
    const int type = msg["type"];
    Player().mChampionLeaderboard = ReadList(msg["ranklist"], ReadRank);
    if (type == kSeasonRanking) UIManager::RefreshUIForms(UIFormConst::ChampionMain, {RefreshChampion::Ranking});
    if (type == kAllTimeRanking) UIManager::RefreshUIForms(UIFormConst::ChampionHistoryRank, {kRefreshAll});
}

static ChampionTeamData ReadDefence(const JsonData& from) {
    ChampionTeamData team{from["petTabId"], ReadList<int>(from["heroId"]), ReadList<int>(from["heroLv"])};
    team.mHeroHeadTabIds.resize(kPositions);
    team.mHeroLevels.resize(kPositions);
    return team;
}

ON_MESSAGE(ChampionArenaTeamDetailContent) {
    if (ShowError(msg)) return;
    const JsonData& from = msg["playerInfo"];
    Player().mChampionArenaDetailInfo = {.mPlayerGid = from["gid"],
                                         .mPlayerName = Name(from["name"]),
                                         .mHeadTabId = from["headId"],
                                         .mLevel = from["level"],
                                         .mServerName = Name(from["sname"]),
                                         .mPower = from["power"],
                                         .mTeamDatas = ReadList(from["formation"], ReadDefence)};
    UIManager::ShowUIForms(UIFormConst::ChampionFormationDetail);
}

static Shared<ChampionArenaRandomEnemyData> ReadEnemy(const JsonData& from) {
    auto enemy = NewRecord<ChampionArenaRandomEnemyData>();
    enemy->mPlayerGid = from["gid"];
    enemy->mPlayerName = Name(from["name"]);
    enemy->mSeverName = Name(from["sname"]);
    enemy->mPower = from["power"];
    enemy->mPoint = from["integral"];
    enemy->mHeadId = from["headId"];
    enemy->mLevel = from["level"];
    return enemy;
}

ON_MESSAGE(ChampionArenaRandomEnemies) {
    // After a fight the next window waits for this response, even if it is an error.
    if (ShowError(msg)) return UIManager::RefreshUIForms(UIFormConst::ChampionEnemies, {RefreshChampionEnemies::Refused});
    Player().mChampionArenaEnemies = ReadList(msg["playerList"], ReadEnemy);
    Player().mChampionArenaEnemyPage = 1;
    UIManager::RefreshUIForms(UIFormConst::ChampionEnemies, {RefreshChampionEnemies::Batch});
}

// ---- Fight records
static Shared<ChampionArenaBattleHistoryData> ReadBattle(const JsonData& from, const ChampionArenaBattleRecord& record) {
    auto battle = std::make_shared<ChampionArenaBattleHistoryData>();
    battle->mIsWin = from["win"].As<int>() > 0;
    battle->mAtkPetTabId = from["atkPetTabId"];
    battle->mDefPetTabId = from["defPetTabId"];
    battle->mBattleId = from["battleId"];
    battle->mAtkHeads = ReadList<int>(from["atkHeroId"]);
    battle->mAtkLevels = ReadList<int>(from["atkHeroLv"]);
    battle->mDefHeads = ReadList<int>(from["defHeroId"]);
    battle->mDefLevels = ReadList<int>(from["defHeroLv"]);
    battle->mAtkName = record.mAtkName;
    battle->mAtkHeadId = record.mAtkHeadId;
    battle->mAtkLevel = record.mAtkLevel;
    battle->mDefName = record.mDefName;
    battle->mDefHeadId = record.mDefHead;
    battle->mDefLevel = record.mDefLevel;
    return battle;
}

static Shared<ChampionArenaBattleRecord> ReadAttack(const JsonData& from) {
    auto record = NewRecord<ChampionArenaBattleRecord>();
    record->mIsWin = from["win"].As<int>() > 0;
    record->mAtkGid = from["atkGid"];
    record->mAtkName = Name(from["atkName"]);
    record->mAtkHeadId = from["atkHeadId"];
    record->mAtkLevel = from["atkLevel"];
    record->mAtkPoint = from["atkAddIntegral"];
    record->mDefGid = from["defGid"];
    record->mDefName = Name(from["defName"]);
    record->mDefHead = from["defHeadId"];
    record->mDefLevel = from["defLevel"];
    record->mDefPoint = from["defAddIntegral"];
    record->mBattleTime = from["fightTime"];
    record->mHistoryDatas = ReadList(from["battleList"], [&](const JsonData& battle) { return ReadBattle(battle, *record); });
    return record;
}

ON_MESSAGE(ChampionArenaFightRecord) {
    if (ShowError(msg)) return UIManager::RefreshUIForms(UIFormConst::ChampionFightRecord, {RefreshChampionRecords::Refused});
    Player().mChampionBattleRecord = ReadList(msg["recordList"], ReadAttack);
    UIManager::RefreshUIForms(UIFormConst::ChampionFightRecord, {RefreshChampionRecords::Records});
}

ON_MESSAGE(ChampionArenaFightRecordVideo) {
    if (ShowError(msg)) return;
    JsonDoc& fight = Player().mChampionArenaOnceData;
    fight = msg.Remove("fightInfo");
    // Only set if there is a replay. Its end resets the flag, which would otherwise make the next attack end like a replay.
    Player().mIsOnceChampionArenaBattle = fight && HasReport(*fight);
    Global::GotoBattle(*fight, FightType::ChampionFight, GameConfigData::ArenaMapid);
}

// ---- An attack
static ChampionArenaResult ReadResult(const JsonData& from) {
    ChampionArenaResult result;
    result.misWin = from["win"].As<int>() > 0;
    result.mWinNum = from["wincount"];
    result.mFailNum = from["failcount"];
    result.mAtkName = Name(from["atkName"]);
    result.mAtkHeadId = from["atkHeadId"];
    result.mAtkLevel = from["atkLevel"];
    result.mAtkCurPoint = from["atkIntegral"];
    result.mAtkPointAdd = from["atkAdd"];
    result.mDefName = Name(from["defName"]);
    result.mDefHeadId = from["defHeadId"];
    result.mDefLevel = from["defLevel"];
    result.mDefCurPoint = from["defIntegral"];
    result.mDefPointAdd = from["defAdd"];
    result.mRewardIndex = from["rewardIndex"];
    result.mItemList = ReadRewardCards(from);
    return result;
}

ON_MESSAGE(ChampionArenaFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    const int win = fight["win"];
    ChampionArenaResult& result = Player().mChampionArenaResult;
    JsonDoc& battles = Player().mChampionArenaResultJsonData;
    result = ReadResult(fight);
    battles = fight.Remove("battleInfoList");
    result.mFightNum = CanBePlayed(battles, 0) ? battles->Count() : 0;
    Player().mIsOnceChampionArenaBattle = false;  // still set if the player left a replay early
    if (!Player().mChampionBaseData.mIsSkipFight && result.mFightNum > 0)
        return Global::GotoBattle((*battles)[0], FightType::ChampionFight, GameConfigData::ArenaMapid);
    BattleController::FightType = FightType::ChampionFight;
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {win});
    UIManager::RefreshUIForms(UIFormConst::ChampionEnemies, {RefreshChampionEnemies::Batch});
}
