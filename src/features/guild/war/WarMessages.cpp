// Messages of the guild war: the members' teams, the points race, the ranking, and the records of finished fights.
#include "battle/BattleController.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/formation/FormationWindow.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/Army.h"
#include "net/MessageHandler.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/EventMask.h"
#include "ui/tips/TopTips.h"

// ---- Teams. The keys of the heroes differ between members' and enemies' teams.
static Shared<TeamList> ReadMember(const JsonData& data) {
    auto team = NewRecord<TeamList>();
    team->m_gid = data["gid"];
    team->m_name = Text::Plain(data["name"]);
    team->m_level = data["level"];
    team->m_headId = data["headId"];
    team->m_power = data["power"];
    team->m_petTabId = data["petTabId"];
    team->m_jointime = data["jointime"];
    team->m_teamList = {ReadList<int>(data["heroTabId"]), ReadList<int>(data["heroLevel"]), team->m_petTabId};
    Army::SetPlace(*team, {data["index"], data["hide"]});
    return team;
}

static Teamlist ReadEnemyTeam(const JsonData& data) {
    return {ReadList<int>(data["heroIdList"]), ReadList<int>(data["heroLvList"]), data["petTabId"], data["hide"]};
}

static EnemyInfo ReadEnemy(const JsonData* data) {  // null: no enemy was found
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

// ---- Finished fights
static recordinfoOne ReadSides(const JsonData& data) {
    return {Utility::JsonRecordInfo(data["atkinfo"]), Utility::JsonRecordInfo(data["definfo"])};
}

static Shared<RecordList> ReadFight(const JsonData& data) {
    auto record = NewRecord<RecordList>();
    *record = {data["fightTime"], data["integral"], ReadSides(data)};
    return record;
}

// ---- The state of the war. A message contains only some of its parts, and leaves the others unchanged.
static ThehallBaseInfo ReadHall(const JsonData& info) {
    return {info["type"],     info["timesec"], info["ranknum"],
            info["integral"], info["join"],    ReadList<std::int64_t>(info["heroIdList"]),
            info["petTabId"], info["point"]};
}

static PointRace ReadRace(const JsonData& info) {
    return {info["tili"], info["tilitime"], info["matchtime"], info["fighttime"], ReadEnemy(info.TryGetValue("enemyinfo"))};
}

static GuildInfo ReadGuild(const JsonData& data) {
    return {data["icon"], Text::Plain(data["name"]), data["sname"].As<std::string>()};
}

static BattleGuildList ReadPair(const JsonData& pair) { return {ReadGuild(pair["atkinfo"]), ReadGuild(pair["definfo"])}; }

static OutOver ReadRounds(const JsonData& info) {
    return {ReadList(info["recordSixteen"], ReadSides), ReadList(info["recordEight"], ReadSides),
            ReadList(info["recordFour"], ReadSides), ReadList(info["recordTwo"], ReadSides)};
}

static void ReadBattle(const JsonData& info, BattlehallBaseInfo& battle) {
    battle.m_type = info["type"];
    if (auto* race = info.TryGetValue("pointRace")) battle.m_pointRace = ReadRace(*race);
    if (auto* round = info.TryGetValue("outSixteen"))
        battle.m_outSixteen = {(*round)["starttime"], ReadList((*round)["guildList"], ReadPair)};
    if (auto* over = info.TryGetValue("outOver")) battle.m_outOver = ReadRounds(*over);
}

static void StartCountdowns(bool hall, bool race, bool round) {  // of the parts that have arrived
    const ThehallBaseInfo& state = Player().mThehallbaseinfo;
    const PointRace& points = Player().mBattlehallBaseInfo.m_pointRace;
    auto start = [](bool received, std::int64_t timer, std::int64_t seconds) {
        if (received) Player().m_TimerManager.SetTimer(timer, seconds);
    };
    start(hall, GameConfigData::GuildWarThehallTime, state.m_timesec);
    start(hall, GameConfigData::GuildWarThehallTime1, state.m_timesec);
    start(race, GameConfigData::GuildWarTiliTime, points.tilitime);
    start(race, GameConfigData::GuildWarMatchTime, points.matchtime);
    start(race, GameConfigData::GuildWarFightTime, points.fighttime);
    start(round, GameConfigData::GuildWarFinalDetailsTime, Player().mBattlehallBaseInfo.m_outSixteen.m_starttime);
}

ON_MESSAGE(GuildWarInfo) {
    if (ShowError(msg)) return;
    enum { kHall, kBattle };
    const int type = msg["type"];
    Records<TeamList> teams = Player().mTeamList;
    ThehallBaseInfo hall = Player().mThehallbaseinfo;
    BattlehallBaseInfo battle = Player().mBattlehallBaseInfo;  // copies, so that an invalid message changes nothing
    const JsonData* members = msg.TryGetValue("teamList");
    const JsonData* base = msg.TryGetValue("baseInfo");
    const JsonData* fights = msg.TryGetValue("fightInfo");
    if (members) {
        teams = ReadList(*members, ReadMember);
        Army::Sort(teams);
    }
    if (base) hall = ReadHall(*base);
    if (fights) ReadBattle(*fights, battle);
    Player().mTeamList = std::move(teams);
    Player().mThehallbaseinfo = std::move(hall);
    Player().mBattlehallBaseInfo = std::move(battle);
    StartCountdowns(base != nullptr, fights && fights->Contains("pointRace"), fights && fights->Contains("outSixteen"));
    if (type == kHall) UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::ShowTheHallUI});
    if (type == kBattle) UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::ShowBattleHallUI});
}

// ---- Responses to the player's actions. The server sends the new state before each of them.
static void RefreshWar(RefreshGuildBattle part) { UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {part}); }

ON_MESSAGE(GuildWarSignUp) {
    const int code = msg["code"];
    TopTips::ShowTopTips(code);  // also shows a message on success
    if (code != 0) return;
    RefreshWar(RefreshGuildBattle::ThehallUI);
    UIManager::RefreshUIForms(UIFormConst::Formation, {UI_FormationPanel::TeamSaved});
    UIManager::RefreshUIForms(UIFormConst::GuildMap, {RefreshGuildTown::All});
}

ON_MESSAGE(GuildWarJoin) {
    if (ShowError(msg)) return;
    TopTips::ShowTopTips(1241);
    RefreshWar(RefreshGuildBattle::ThehallUI);
}

ON_MESSAGE(GuildWarArmy) {
    if (ShowError(msg)) return;
    const bool ordered = msg["type"] == 1;
    Army::ApplySent();
    UIManager::RefreshUIForms(UIFormConst::GuildBattleSettingFormationPanel,
                              {ordered ? RefreshSetFormation::Tog2 : RefreshSetFormation::Tog1});
    RefreshWar(RefreshGuildBattle::ThehallUI);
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
    BattleController::FightType = FightType::GuildBattle;  // shows only the result, without a battle
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {win});
    RefreshWar(RefreshGuildBattle::RefreshFightTime);
}

// ---- The ranking
static GuildRankInfo ReadRank(const JsonData& data) {
    return {data["ranknum"], Text::Plain(data["name"]), data["icon"], data["sname"].As<std::string>(), data["integral"]};
}

ON_MESSAGE(GuildWarRank) {
    if (msg["code"] != 0) return;  // no error message: there is no ranking yet
    Player().mGuildRankInfo = {ReadRank(msg["selfInfo"]), ReadList(msg["guildList"], ReadRank)};
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRankPanel);
}

// ---- Records of finished fights, their battles and replays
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
