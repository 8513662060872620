#pragma once
#include "platform/base/Fields.h"

// The heroes and the pet of a team.
struct Teamlist {
    FIELDS(Teamlist, void, m_heroIdList, m_HeroLvList, m_PetTabId, m_hide)
    std::vector<int> m_heroIdList;  // below 1: empty place
    std::vector<int> m_HeroLvList;
    int m_PetTabId = 0;
    int m_hide = 0;  // 1: hidden from the enemy
};

// A member's team in the war.
struct TeamList {
    FIELDS(TeamList, void, m_id, m_gid, m_name, m_level, m_headId, m_power, m_teamList, m_petTabId, m_index, m_jointime, m_hide,
           m_Join, m_myindex)
    int m_id = 0;
    std::int64_t m_gid = 0;
    std::string m_name;
    int m_level = 0, m_headId = 0, m_power = 0;
    Teamlist m_teamList;
    int m_petTabId = 0;
    int m_index = 0;  // position in the army; above 15: not part of it
    std::int64_t m_jointime = 0;
    int m_hide = 0, m_Join = 0;
    int m_myindex = 0;  // position while the army is being edited
};

// The current phase of the guild war, and the player's own part in it.
struct ThehallBaseInfo {
    FIELDS(ThehallBaseInfo, void, m_type, m_timesec, m_ranknum, m_integral, m_join, m_heroIdList, m_petTabId, m_point)
    int m_type = 0;  // 0: finished, 1: points race, 2: before the knockout rounds, 3: knockout rounds
    std::int64_t m_timesec = 0;
    int m_ranknum = 0, m_integral = 0, m_join = 0;
    std::vector<std::int64_t> m_heroIdList;
    int m_petTabId = 0, m_point = 0;
};

// The opposing guild in the points race, and its army.
struct EnemyInfo {
    FIELDS(EnemyInfo, void, guildid, guildicon, guildname, guildrank, sname, m_teamList)
    std::int64_t guildid = 0;  // below 1: no opponent has been found
    int guildicon = 0;
    std::string guildname;
    int guildrank = 0;
    std::string sname;
    std::vector<Teamlist> m_teamList;
};

// The guild's stamina and its current match in the points race.
struct PointRace {
    FIELDS(PointRace, void, m_tili, tilitime, matchtime, fighttime, m_enemyInfo)
    int m_tili = 0;
    std::int64_t tilitime = 0, matchtime = 0, fighttime = 0;
    EnemyInfo m_enemyInfo;
};

// One of the two guilds in a match.
struct GuildInfo {
    FIELDS(GuildInfo, void, m_Icon, m_Name, m_Sname)
    int m_Icon = 0;  // below 1: no guild
    std::string m_Name, m_Sname;
};

// A match of a knockout round.
struct BattleGuildList {
    FIELDS(BattleGuildList, void, m_AtkInfo, m_DefInfo)
    GuildInfo m_AtkInfo, m_DefInfo;
};

// The next knockout round: when it starts, and its matches.
struct OutSixteen {
    FIELDS(OutSixteen, void, m_starttime, m_battleGuildList)
    std::int64_t m_starttime = 0;
    std::vector<BattleGuildList> m_battleGuildList;
};

// Not used by the client, which keeps every coming round in OutSixteen; kept for patches.
struct OutEight : OutSixteen {
    FIELDS(OutEight, OutSixteen)
};

struct OutFour : OutSixteen {
    FIELDS(OutFour, OutSixteen)
};

struct OutTwo : OutSixteen {
    FIELDS(OutTwo, OutSixteen)
};

// One side of a finished match.
struct recordInfo {
    FIELDS(recordInfo, void, m_win, m_guildid, m_icon, m_name, m_sname)
    int m_win = 0;
    std::int64_t m_guildid = 0;  // below 1: no guild
    int m_icon = 0;
    std::string m_name, m_sname;
};

// Both sides of a finished match.
struct recordinfoOne {
    FIELDS(recordinfoOne, void, m_AtkInfo, m_DefInfo)
    recordInfo m_AtkInfo, m_DefInfo;
};

// The results of all knockout rounds.
struct OutOver {
    FIELDS(OutOver, void, m_recordSixteen, m_recordEight, m_recordFour, m_recordTwo)
    std::vector<recordinfoOne> m_recordSixteen, m_recordEight, m_recordFour, m_recordTwo;
};

// The matches of the guild war.
struct BattlehallBaseInfo {
    FIELDS(BattlehallBaseInfo, void, m_type, m_pointRace, m_outSixteen, m_outEight, m_outFour, m_outTwo, m_outOver)
    int m_type = 0;
    PointRace m_pointRace;
    OutSixteen m_outSixteen;
    OutEight m_outEight;
    OutFour m_outFour;
    OutTwo m_outTwo;
    OutOver m_outOver;
};

// A match of the player's guild in the points race.
struct RecordList {
    FIELDS(RecordList, void, m_fightTime, m_Integral, m_record)
    std::int64_t m_fightTime = 0;
    int m_Integral = 0;
    recordinfoOne m_record;
};

// A battle between two players' teams.
struct BattleInfo {
    FIELDS(BattleInfo, void, win, atkHeadId, atkName, atkLv, atkHeroId, atkHeroLv, atkDeath, atkPetId, defHeadId, defName, defLv,
           defHeroId, defHeroLv, defDeath, defPetId, battleId)
    int win = 0, atkHeadId = 0;
    std::string atkName;
    int atkLv = 0;
    std::vector<int> atkHeroId, atkHeroLv;
    std::vector<int> atkDeath;  // 1: the hero has died
    int atkPetId = 0, defHeadId = 0;
    std::string defName;
    int defLv = 0;
    std::vector<int> defHeroId, defHeroLv, defDeath;
    int defPetId = 0;
    std::int64_t battleId = 0;  // id for requesting the replay
};

// A finished match with its battles.
struct GuildWarRecordone {
    FIELDS(GuildWarRecordone, void, m_record, m_BattleList)
    recordinfoOne m_record;
    std::vector<Shared<BattleInfo>> m_BattleList;
};

// A finished match of a knockout round.
struct GuildWarRecordoutInfo {
    FIELDS(GuildWarRecordoutInfo, void, type, m_GuildWarRecordOne)
    int type = 0;
    GuildWarRecordone m_GuildWarRecordOne;
};

// The last match in the points race.
struct GuildBattleFightInfo {
    FIELDS(GuildBattleFightInfo, void, win, atkIcon, atkName, atkSname, defIcon, defName, defSname, integral)
    int win = 0, atkIcon = 0;
    std::string atkName, atkSname;
    int defIcon = 0;
    std::string defName, defSname;
    int integral = 0;
};

// A row of the guild war's ranking.
struct GuildRankInfo {
    FIELDS(GuildRankInfo, void, m_rank, m_name, m_icon, m_sname, m_integral)
    int m_rank = 0;
    std::string m_name;
    int m_icon = 0;
    std::string m_sname;
    int m_integral = 0;
};

// The guild war's ranking, and the own guild's place in it.
struct GuildRank {
    FIELDS(GuildRank, void, m_SelfInfo, m_GuildList)
    GuildRankInfo m_SelfInfo;
    std::vector<GuildRankInfo> m_GuildList;
};
