// The guild war: the teams of the members, the points race with its enemy, and the fights that are over.
#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/guild/war/Army.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/EventMask.h"
#include "ui/tips/TopTips.h"

static PlayerData& Player() { return *GameManager::PlayerData(); }
static std::int64_t Arm(std::int64_t timer, std::int64_t seconds) {
    Player().m_TimerManager.SetTimer(timer, seconds);
    return seconds;
}

// ---- Teams. Members' and enemies' name their heroes by other keys.
static Shared<TeamList> ReadMember(const JsonData& data) {
    constexpr int kPlaces = 16;  // in the army
    auto team = NewRecord<TeamList>();
    team->m_gid = data["gid"];
    team->m_name = Text::Plain(data["name"]);
    team->m_level = data["level"];
    team->m_headId = data["headId"];
    team->m_power = data["power"];
    team->m_petTabId = data["petTabId"];
    team->m_index = team->m_myindex = data["index"];
    team->m_jointime = data["jointime"];
    team->m_hide = data["hide"];
    team->m_Join = team->m_index < kPlaces ? 1 : 0;
    team->m_teamList = {ReadList<int>(data["heroTabId"]), ReadList<int>(data["heroLevel"]), team->m_petTabId, team->m_hide};
    return team;
}
static Teamlist ReadEnemyTeam(const JsonData& data) {
    return {ReadList<int>(data["heroIdList"]), ReadList<int>(data["heroLvList"]), data["petTabId"], data["hide"]};
}
static EnemyInfo ReadEnemy(const JsonData* data) {  // none: nobody was found
    EnemyInfo enemy;
    if (!data || (*data)["guildid"].As<std::int64_t>() <= 0) return enemy;
    enemy.guildid = (*data)["guildid"];
    enemy.guildicon = (*data)["guildicon"];
    enemy.guildname = Text::Plain((*data)["guildname"]);
    enemy.guildrank = (*data)["guildrank"];
    enemy.sname = (*data)["sname"].As<std::string>();
    enemy.m_teamList = ReadList((*data)["teamList"], ReadEnemyTeam);
    return enemy;
}

// ---- Fights that are over
static recordinfoOne ReadSides(const JsonData& data) { return {Utility::JsonRecordInfo(data["atkinfo"]), Utility::JsonRecordInfo(data["definfo"])}; }
static Shared<RecordList> ReadFight(const JsonData& data) {
    auto record = NewRecord<RecordList>();
    *record = {data["fightTime"], data["integral"], ReadSides(data)};
    return record;
}

// ---- The state of the war: what a message leaves out stays as it was
static void ReadHall(const JsonData& info) {
    ThehallBaseInfo& hall = Player().mThehallbaseinfo;
    hall.m_type = info["type"];
    hall.m_timesec = Arm(GameConfigData::GuildWarThehallTime, info["timesec"]);
    Arm(GameConfigData::GuildWarThehallTime1, hall.m_timesec);
    hall.m_ranknum = info["ranknum"];
    hall.m_integral = info["integral"];
    hall.m_join = info["join"];
    hall.m_heroIdList = ReadList<std::int64_t>(info["heroIdList"]);
    hall.m_petTabId = info["petTabId"];
    hall.m_point = info["point"];
}
static void ReadRace(const JsonData& info) {
    PointRace& race = Player().mBattlehallBaseInfo.m_pointRace;
    race.m_tili = info["tili"];
    race.tilitime = Arm(GameConfigData::GuildWarTiliTime, info["tilitime"]);
    race.matchtime = Arm(GameConfigData::GuildWarMatchTime, info["matchtime"]);
    race.fighttime = Arm(GameConfigData::GuildWarFightTime, info["fighttime"]);
    race.m_enemyInfo = ReadEnemy(info.TryGetValue("enemyinfo"));
}
static GuildInfo ReadGuild(const JsonData& data) { return {data["icon"], Text::Plain(data["name"]), data["sname"].As<std::string>()}; }
static void ReadSixteen(const JsonData& info) {
    OutSixteen& round = Player().mBattlehallBaseInfo.m_outSixteen;
    round.m_starttime = Arm(GameConfigData::GuildWarFinalDetailsTime, info["starttime"]);
    round.m_battleGuildList = ReadList(info["guildList"], [](const JsonData& pair) { return BattleGuildList{ReadGuild(pair["atkinfo"]), ReadGuild(pair["definfo"])}; });
}
static void ReadRounds(const JsonData& info) {
    OutOver& over = Player().mBattlehallBaseInfo.m_outOver;
    over.m_recordSixteen = ReadList(info["recordSixteen"], ReadSides);
    over.m_recordEight = ReadList(info["recordEight"], ReadSides);
    over.m_recordFour = ReadList(info["recordFour"], ReadSides);
    over.m_recordTwo = ReadList(info["recordTwo"], ReadSides);
}
static void ReadBattle(const JsonData& info) {
    Player().mBattlehallBaseInfo.m_type = info["type"];
    if (auto* race = info.TryGetValue("pointRace")) ReadRace(*race);
    if (auto* round = info.TryGetValue("outSixteen")) ReadSixteen(*round);
    if (auto* over = info.TryGetValue("outOver")) ReadRounds(*over);
}
ON_MESSAGE(GuildWarInfo) {
    if (ShowError(msg)) return;
    enum { kHall, kBattle };
    if (auto* teams = msg.TryGetValue("teamList")) Army::Sort(Player().mTeamList = ReadList(*teams, ReadMember));
    if (auto* hall = msg.TryGetValue("baseInfo")) ReadHall(*hall);
    if (auto* fights = msg.TryGetValue("fightInfo")) ReadBattle(*fights);
    const int type = msg["type"];
    if (type == kHall) UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::ShowTheHallUI});
    if (type == kBattle) UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::ShowBattleHallUI});
}

// ---- What the player does for it. The new state comes before each answer.
static void ShowWar(RefreshGuildBattle what) { UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {what}); }
ON_MESSAGE(GuildWarSignUp) {
    const int code = msg["code"];
    TopTips::ShowTopTips(code);  // also tells that it worked
    if (code != 0) return;
    ShowWar(RefreshGuildBattle::ThehallUI);
    UIManager::RefreshUIForms(UIFormConst::Formation, {1});
    UIManager::RefreshUIForms(UIFormConst::GuildMap, {1});
}
ON_MESSAGE(GuildWarJoin) {
    if (ShowError(msg)) return;
    TopTips::ShowTopTips(1241);
    ShowWar(RefreshGuildBattle::ThehallUI);
}
ON_MESSAGE(GuildWarArmy) {
    if (ShowError(msg)) return;
    Army::Accepted();
    const bool ordered = msg["type"] == 1;
    UIManager::RefreshUIForms(UIFormConst::GuildBattleSettingFormationPanel, {ordered ? RefreshSetFormation::Tog2 : RefreshSetFormation::Tog1});
    ShowWar(RefreshGuildBattle::ThehallUI);
}
ON_MESSAGE(GuildWarMatch) {
    EventMask::Hide();
    const bool found = !ShowError(msg);
    UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::RefreshMatchTime, found});
}
ON_MESSAGE(GuildWarFight) {
    if (ShowError(msg)) return;
    const JsonData& fight = msg["fightInfo"];
    const int win = fight["win"];
    GuildBattleFightInfo last;
    last.atkIcon = fight["atkIcon"];
    last.atkName = Text::Plain(fight["atkName"]);
    last.atkSname = fight["atkSname"].As<std::string>();
    last.defIcon = fight["defIcon"];
    last.defName = Text::Plain(fight["defName"]);
    last.defSname = fight["defSname"].As<std::string>();
    last.integral = fight["integral"];
    Player().m_FightResult.GuildBattleFight = last;
    BattleController::FightType = FightType::GuildBattle;  // nothing is played
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {win});
    ShowWar(RefreshGuildBattle::RefreshFightTime);
}

// ---- The ranking
static GuildRankInfo ReadRank(const JsonData& data) {
    return {data["ranknum"], Text::Plain(data["name"]), data["icon"], data["sname"].As<std::string>(), data["integral"]};
}
ON_MESSAGE(GuildWarRank) {
    if (msg["code"] != 0) return;  // without a word: there is no ranking yet
    Player().mGuildRankInfo = {ReadRank(msg["selfInfo"]), ReadList(msg["guildList"], ReadRank)};
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRankPanel);
}

// ---- Fights that are over, the battles in them, and their replays
ON_MESSAGE(GuildWarRecordList) {
    if (ShowError(msg)) return;
    Player().mRecordList = ReadList(msg["recordList"], ReadFight);
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRecordPanel);
}
static void ShowBattles(int type, const GuildWarRecordone& record) {
    Player().mGuildWarType = type;
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRecordDetailPanel, {record});
}
ON_MESSAGE(GuildWarRecordOne) {
    if (ShowError(msg)) return;
    Player().mGuildWarRecordone = {ReadSides(msg), ReadList(msg["battleList"], Utility::JsonBattleInfo)};
    ShowBattles(1, Player().mGuildWarRecordone);
}
ON_MESSAGE(GuildWarRecordout) {
    if (ShowError(msg)) return;
    Player().mGuildWarRecordoutInfo = {msg["type"], {ReadSides(msg), ReadList(msg["recordList"], Utility::JsonBattleInfo)}};
    ShowBattles(2, Player().mGuildWarRecordoutInfo.m_GuildWarRecordOne);
}
static void Replay(JsonData& fight) {
    Player().m_FightResult.GuildBattleFightinfo = Utility::JsonFightInfo(fight);
    Global::GotoBattle(fight, FightType::GuildBattleSixteenRecord, GameConfigData::ArenaMapid);
}
ON_MESSAGE(GuildWarVideoPoint) {
    if (!ShowError(msg)) Replay(msg["fightInfo"]);
}
ON_MESSAGE(GuildWarVideoOut) {
    if (msg["code"] == 0) Replay(msg["fightInfo"]);
}
