#pragma once

// What the guild's windows are to do: the first argument of UIManager::RefreshUIForms for each.
enum class RefreshGuildHome { Guild = 1, Members, All, Membership, Log, Changed, AskAgain };
enum class RefreshGuildTown { All = 1, RedPoints };  // All: also the time of the mill, which only one window can follow
enum class RefreshGuildEntry { Guilds = 1, Found, Asked, TakenIn };  // Found: the guild; Asked: its id
enum class RefreshGuildMill { All = 1, Orders, Order, Gold, Ranks };  // Order: its id, whether it has just begun
enum class RefreshGuildSkill { Costs, LevelUp, Levels };
enum class RefreshGuildBoss { Boss = 1, Ranks };
enum class RefreshGuildBossRanks { All = 1 };
enum class RefreshGuildBattle {
    ThehallUI,
    RefreshPointsRace,
    RefreshMatchTime,
    RefreshFightTime,
    ShowTheHallUI,
    ShowBattleHallUI,
    SendThehallMsg
};
enum class RefreshBattleRecordDetail { GuildBattleRecord, GuildBattleFinal };
enum class RefreshGuildFormation { AtkFormation, DefFormation };
enum class RefreshSetFormation { Tog1, Tog2 };
