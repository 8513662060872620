#pragma once

// What a guild window has to update: the first argument of UIManager::RefreshUIForms.
enum class RefreshGuildHome {
    Guild = 1,  // also requests the members
    Members,
    All,
    Membership,  // the player's role and next sign-in
    Log,
    Changed,  // the guild's name, flag or notice
    RequestAgain  // requests the guild's data
};

enum class RefreshGuildTown {
    All = 1,  // also subscribes to the mill's countdown again, as it updates only the last window that has asked for it
    RedPoints
};

enum class RefreshGuildEntry {
    Guilds = 1,
    SearchResult,  // next argument: the guild
    Applied,  // next argument: the id of the guild that the player wants to join
    Joined
};

enum class RefreshGuildMill {
    All = 1,
    Orders,
    Order,  // further arguments: the order's id, and whether it was started
    Gold,
    Ranks
};

enum class RefreshGuildSkill { Costs, LevelUp, Levels };
enum class RefreshGuildBoss { Boss = 1, Ranks };
enum class RefreshGuildBossRanks { All = 1 };

// The guild war's window.
enum class RefreshGuildBattle {
    ThehallUI,
    RefreshPointsRace,
    RefreshMatchTime,  // a search has ended; argument: whether an enemy was found
    RefreshFightTime,  // a fight has ended
    ShowTheHallUI,  // the server has sent a new state, maybe of the next phase
    ShowBattleHallUI,  // the same as ShowTheHallUI
    SendThehallMsg  // only when the window opens: requests the state
};

// The other windows of the guild war.
enum class RefreshBattleRecordDetail {
    GuildBattleRecord,  // a fight in the points race
    GuildBattleFinal  // a pair of the finals
};

enum class RefreshGuildFormation {
    AtkFormation,  // the player's own army
    DefFormation  // the enemy's army
};

enum class RefreshSetFormation {
    Tog1,  // shows the teams' order
    Tog2  // shows the selection of the teams
};
