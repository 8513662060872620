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
#include "features/guild/war/WarRecords.h"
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
    team->m_teamList.m_heroIdList = ReadList<int>(data["heroTabId"]);
    team->m_teamList.m_HeroLvList = ReadList<int>(data["heroLevel"]);
    // The pet is kept twice: in the team itself and in its lineup. SetPlayerInfo hands only the
    // lineup to ShowLineup, so without this copy the row would be drawn without the pet that was
    // read.
    team->m_teamList.m_PetTabId = team->m_petTabId;
    // The place is set through Army instead of field by field. It has to be set before
    // GuildWarInfo passes the finished list to Army::Sort.
    Army::SetPlace(*team, {data["index"], data["hide"]});
    return team;
}

// Here the hide flag is part of the lineup itself, whereas ReadMember hands it to Army::SetPlace
// together with the index.
static Teamlist ReadEnemyTeam(const JsonData& data) {
    Teamlist team;
    team.m_heroIdList = ReadList<int>(data["heroIdList"]);
    team.m_HeroLvList = ReadList<int>(data["heroLvList"]);
    team.m_PetTabId = data["petTabId"];
    team.m_hide = data["hide"];
    return team;
}

static EnemyInfo ReadEnemy(const JsonData* data) {  // null: no enemy was found
    EnemyInfo enemy;
    // The guild id is tested before any other key is read. A null pointer and an object such as
    // {"guildid": 0} therefore give the same result, a default EnemyInfo, so callers need no
    // separate check.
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
    // The attacker comes first, then the defender; the order must match the members of
    // recordinfoOne. The function takes the object that contains both keys, which may be an entry
    // of a list or, for the detailed records, the message itself.
    return {Utility::JsonRecordInfo(data["atkinfo"]), Utility::JsonRecordInfo(data["definfo"])};
}

static Shared<RecordList> ReadFight(const JsonData& data) {
    auto record = NewRecord<RecordList>();
    *record = {data["fightTime"], data["integral"], ReadSides(data)};
    return record;
}

// ---- The state of the war. A message contains only some of its parts, and leaves the others unchanged.
static ThehallBaseInfo ReadHall(const JsonData& info) {
    // Starts from an empty hall, not from the stored one, so baseInfo replaces the hall as a
    // whole. The type read here is the number that CurrentWarPhase casts to a WarPhase.
    ThehallBaseInfo hall;
    hall.m_type = info["type"];
    hall.m_timesec = info["timesec"];
    hall.m_ranknum = info["ranknum"];
    hall.m_integral = info["integral"];
    hall.m_join = info["join"];
    hall.m_heroIdList = ReadList<std::int64_t>(info["heroIdList"]);
    hall.m_petTabId = info["petTabId"];
    hall.m_point = info["point"];
    return hall;
}

static PointRace ReadRace(const JsonData& info) {
    PointRace race;
    race.m_tili = info["tili"];
    race.tilitime = info["tilitime"];
    race.matchtime = info["matchtime"];
    race.fighttime = info["fighttime"];
    // If the key is absent, ReadEnemy gets null and returns a default enemy. A pointRace part
    // without "enemyinfo" thus clears the enemy that was stored before.
    race.m_enemyInfo = ReadEnemy(info.TryGetValue("enemyinfo"));
    return race;
}

static GuildInfo ReadGuild(const JsonData& data) {
    // The values are matched by position: icon, name, then sname. The order must follow the
    // members of GuildInfo.
    return {data["icon"], Text::Plain(data["name"]), data["sname"].As<std::string>()};
}

static BattleGuildList ReadPair(const JsonData& pair) { return {ReadGuild(pair["atkinfo"]), ReadGuild(pair["definfo"])}; }

static OutOver ReadRounds(const JsonData& info) {
    OutOver rounds;
    rounds.m_recordSixteen = ReadList(info["recordSixteen"], ReadSides);
    rounds.m_recordEight = ReadList(info["recordEight"], ReadSides);
    rounds.m_recordFour = ReadList(info["recordFour"], ReadSides);
    rounds.m_recordTwo = ReadList(info["recordTwo"], ReadSides);
    return rounds;
}

// Writes into the caller's copy of the battle. The type is read in any case, while each optional
// part is replaced as a whole if its key is present. With only "outSixteen" in the message, for
// example, m_pointRace and m_outOver keep the values of the copy.
static void ReadBattle(const JsonData& info, BattlehallBaseInfo& battle) {
    battle.m_type = info["type"];
    if (auto* race = info.TryGetValue("pointRace")) battle.m_pointRace = ReadRace(*race);
    if (auto* round = info.TryGetValue("outSixteen"))
        battle.m_outSixteen = {(*round)["starttime"], ReadList((*round)["guildList"], ReadPair)};
    if (auto* over = info.TryGetValue("outOver")) battle.m_outOver = ReadRounds(*over);
}

// Starts the countdowns of those parts of the war's state that have arrived.
static void StartCountdowns(bool hall, bool race, bool round) {
    // The seconds come from the stored state, not from the message, so this must be called after
    // GuildWarInfo has stored the new state. Called earlier, it would start the timers with the
    // previous values.
    const ThehallBaseInfo& state = Player().mThehallbaseinfo;
    const PointRace& points = Player().mBattlehallBaseInfo.m_pointRace;
    auto start = [](bool received, std::int64_t timer, std::int64_t seconds) {
        // A part that has not arrived must not restart its timer, because its stored seconds date
        // from an earlier message. If 300 seconds were received 100 seconds ago, starting again
        // would show 300 instead of the 200 that are left.
        if (received) Player().m_TimerManager.SetTimer(timer, seconds);
    };
    start(hall, GameConfigData::GuildWarThehallTime, state.m_timesec);
    // Both timers of the hall start from the same seconds. The war window shows the first of them.
    start(hall, GameConfigData::GuildWarThehallTime1, state.m_timesec);
    start(race, GameConfigData::GuildWarTiliTime, points.tilitime);
    start(race, GameConfigData::GuildWarMatchTime, points.matchtime);
    start(race, GameConfigData::GuildWarFightTime, points.fighttime);
    start(round, GameConfigData::GuildWarFinalDetailsTime, Player().mBattlehallBaseInfo.m_outSixteen.m_starttime);
}

ON_MESSAGE(GuildWarInfo) {
    if (ShowError(msg)) return;
    // The values match the tabs of the war window, which sends its tab as "type" in the request: 0
    // for the hall, 1 for the battle. The type only selects the refresh at the end; which parts
    // are read depends on the keys in the message.
    enum { kHall, kBattle };
    const int type = msg["type"];
    // These are copies, so that an invalid message changes nothing.
    Records<TeamList> teams = Player().mTeamList;
    ThehallBaseInfo hall = Player().mThehallbaseinfo;
    BattlehallBaseInfo battle = Player().mBattlehallBaseInfo;
    const JsonData* members = msg.TryGetValue("teamList");
    const JsonData* base = msg.TryGetValue("baseInfo");
    const JsonData* fights = msg.TryGetValue("fightInfo");
    // A received list replaces the old one, so members who are no longer in it disappear. It is
    // sorted while still a local copy, and the window reads its rows from the stored list by
    // index.
    if (members) {
        teams = ReadList(*members, ReadMember);
        Army::Sort(teams);
    }
    if (base) hall = ReadHall(*base);
    if (fights) ReadBattle(*fights, battle);
    Player().mTeamList = std::move(teams);
    Player().mThehallbaseinfo = std::move(hall);
    Player().mBattlehallBaseInfo = std::move(battle);
    // The checks for null come first, since a message without "fightInfo" has no keys to look up.
    // If "fightInfo" arrives without "pointRace", the timers of the race run on untouched.
    StartCountdowns(base != nullptr, fights && fights->Contains("pointRace"), fights && fights->Contains("outSixteen"));
    // A message of another type still updates the state and the timers, but refreshes no window.
    if (type == kHall) UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::ShowTheHallUI});
    if (type == kBattle) UIManager::RefreshUIForms(UIFormConst::GuildBattlePanel, {RefreshGuildBattle::ShowBattleHallUI});
}

// ---- Responses to the player's actions. The server usually sends the new state before each of them.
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
    TopTips::ShowTopTips(1241);  // "Your guild is in the war!"
    RefreshWar(RefreshGuildBattle::ThehallUI);
}

ON_MESSAGE(GuildWarArmy) {
    if (ShowError(msg)) return;
    const bool ordered = msg["type"] == Army::Order;
    // Only the code and the type are read from the response; ApplySent gets nothing from it. It
    // runs before both refreshes, so that they draw the teams as they are afterwards.
    Army::ApplySent();
    UIManager::RefreshUIForms(UIFormConst::GuildBattleSettingFormationPanel,
                              {ordered ? RefreshSetFormation::Tog2 : RefreshSetFormation::Tog1});
    RefreshWar(RefreshGuildBattle::ThehallUI);
}

ON_MESSAGE(GuildWarMatch) {
    // Comes before the error check, so that the mask also disappears after a failed search.
    EventMask::Hide();
    const bool found = !ShowError(msg);
    // The window is refreshed after an error too: with false as the second argument it ends the
    // search, with true it shows the match.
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
    // Must be stored before the result window opens. That window gets only the win value as an
    // argument, while UI_GuildBattleGuildHead reads the guilds and the points from m_FightResult.
    Player().m_FightResult.GuildBattleFight = last;
    BattleController::FightType = FightType::GuildBattle;  // shows only the result, without a battle
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {win});
    RefreshWar(RefreshGuildBattle::RefreshFightTime);
}

// ---- The ranking
static GuildRankInfo ReadRank(const JsonData& data) {
    GuildRankInfo rank;
    rank.m_rank = data["ranknum"];
    rank.m_name = Text::Plain(data["name"]);
    rank.m_icon = data["icon"];
    rank.m_sname = data["sname"].As<std::string>();
    rank.m_integral = data["integral"];
    return rank;
}

ON_MESSAGE(GuildWarRank) {
    // The ranking stored before is kept, and an open window is not redrawn.
    if (msg["code"] != 0) return;  // no error message: there is no ranking yet
    // The player's own guild and the list are replaced together, so they come from the same
    // response. If the own entry has an empty name, the window hides its row.
    Player().mGuildRankInfo = {ReadRank(msg["selfInfo"]), ReadList(msg["guildList"], ReadRank)};
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRankPanel);
}

// ---- Records of finished fights, their battles and replays
ON_MESSAGE(GuildWarRecordList) {
    if (ShowError(msg)) return;
    // Replaces the whole list. A row that still shows an old fight shares ownership of its record,
    // so the record lives on until the row lets go of it.
    Player().mRecordList = ReadList(msg["recordList"], ReadFight);
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRecordPanel);
}

using BattlesWindow = UI_GuildBattleRecordDetailPanel;

static void ShowBattles(BattlesWindow::Loaded type, const GuildWarRecordone& record) {
    // The type is set before the refresh, because the window uses it to choose the replay message,
    // and ShowCached uses it to find the matching battles. Callers store the battles first, so
    // that type and data agree.
    Player().mGuildWarType = type;
    UIManager::RefreshUIForms(UIFormConst::GuildBattleRecordDetailPanel, {record});
}

ON_MESSAGE(GuildWarRecordOne) {
    if (ShowError(msg)) return;
    Player().mGuildWarRecordone = {ReadSides(msg), ReadList(msg["battleList"], Utility::JsonBattleInfo)};
    ShowBattles(BattlesWindow::Fight, Player().mGuildWarRecordone);
}

ON_MESSAGE(GuildWarRecordout) {
    if (ShowError(msg)) return;
    // Built like the record of a single fight, except that the battles are under "recordList"
    // instead of "battleList". It is stored separately from that record, and mGuildWarType tells
    // which of the two was loaded last.
    const GuildWarRecordone pair{ReadSides(msg), ReadList(msg["recordList"], Utility::JsonBattleInfo)};
    Player().mGuildWarRecordoutInfo = {msg["type"], pair};
    ShowBattles(BattlesWindow::Pair, pair);
}

static void Replay(JsonData& fight) {
    // Stored before the battle starts, since UI_GuildBattleHead takes the two players from here
    // when the replay has ended. Replays from the points race and from the finals both pass
    // through this function.
    Player().m_FightResult.GuildBattleFightinfo = Utility::JsonFightInfo(fight);
    Global::GotoBattle(fight, FightType::GuildBattleSixteenRecord, GameConfigData::ArenaMapid);
}

ON_MESSAGE(GuildWarVideoPoint) {
    if (!ShowError(msg)) Replay(msg["fightInfo"]);
}

ON_MESSAGE(GuildWarVideoOut) {
    if (msg["code"] == 0) Replay(msg["fightInfo"]);
}
