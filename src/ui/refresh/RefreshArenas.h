#pragma once

// What the windows of the arenas have to update: the first argument of UIManager::RefreshUIForms for each of them. Windows with a
// single list have no enumeration; they get kRefreshAll.
constexpr int kRefreshAll = 1;

// ---- The crystal arena. RefreshCrystalValue is passed as second argument, after any first one.
enum class RefreshCrystalArena { State = 1, Ranks, RequestAgain, Records = 88 };
enum class RefreshCrystalValue { Tickets = 1, Defence, Power };
enum class RefreshOpponents { RequestAgain = 1, Power, Standing };  // Power, Standing: the player's; no argument: new opponents

// ---- Teams of three
enum class RefreshTeamHall { Base = 1, Team, Ranking, Joined };  // Joined: the team's data may still be missing
enum class RefreshTeamOrder { Team = 1, Saved, Members };
enum class RefreshTeamEnemies { Batch = 1, State, Fought, BackFromFight };
enum class RefreshTeamInvitations { Over = 1, Refused, AllRefused, List };
enum class RefreshTeamList { Teams = 1, Applied, Refused };
enum class RefreshTeamFriends { Friends = 1, Invited, Refused };

// ---- Champions. AfterFight: the window was restored after a fight and has to request its data again.
enum class RefreshChampion { Base = 1, Ranking, Ticket = 4, AfterFight = 99 };
enum class RefreshChampionEnemies { Batch = 1, Next, Refused, AfterFight = 99 };
enum class RefreshChampionRecords { Records = 1, Refused, AfterFight = 99 };
enum class RefreshChampionTeams { Pet = 1, Skip, Accepted };  // Pet: followed by team and pet
