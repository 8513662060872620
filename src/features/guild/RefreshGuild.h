#pragma once

// What a guild window has to update: the first argument of UIManager::RefreshUIForms.
enum class RefreshGuildHome { Guild = 1, Members, All, Membership, Log, Changed, RequestAgain };
enum class RefreshGuildTown { All = 1, RedPoints };  // All: also takes over the mill's countdown, which updates only one window
enum class RefreshGuildEntry { Guilds = 1, SearchResult, Applied, Joined };  // argument: the guild found, or the id applied to
enum class RefreshGuildMill { All = 1, Orders, Order, Gold, Ranks };  // arguments after Order: its id, whether it was started
enum class RefreshGuildSkill { Costs, LevelUp, Levels };
enum class RefreshGuildBoss { Boss = 1, Ranks };
enum class RefreshGuildBossRanks { All = 1 };
enum class RefreshGuildBattle {
    ThehallUI,
    RefreshPointsRace,
    RefreshMatchTime,  // a search has ended; argument: whether an enemy was found
    RefreshFightTime,  // a fight has ended
    ShowTheHallUI,  // the server has sent a new state, maybe of the next phase
    ShowBattleHallUI,  // the same
    SendThehallMsg  // only when the window opens: requests the state
};

enum class RefreshBattleRecordDetail { GuildBattleRecord, GuildBattleFinal };
enum class RefreshGuildFormation { AtkFormation, DefFormation };
enum class RefreshSetFormation { Tog1, Tog2 };  // the view to show: the teams' order, or the selection of the teams
