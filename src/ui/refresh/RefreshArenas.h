#pragma once

// What the arenas' windows are to do: the first argument of UIManager::RefreshUIForms for each. One that is not here shows a
// single list, and is told kShowAnew.
constexpr int kShowAnew = 1;

// ---- The crystal arena. A value comes after any first argument.
enum class RefreshCrystalArena { State = 1, Ranks, AskAgain, Records = 88 };
enum class RefreshCrystalValue { Tickets = 1, Defence, Power };
enum class RefreshOpponents { AskAgain = 1, Power, Standing };  // the player's own; without an argument: others have come

// ---- Teams of three
enum class RefreshTeamHall { Base = 1, Team, Ranking, Joined };  // Joined: a team whose news may still be to come
enum class RefreshTeamOrder { Team = 1, Saved, Members };
enum class RefreshTeamEnemies { Batch = 1, State, Fought, BackFromFight };
enum class RefreshTeamInvitations { Over = 1, Refused, AllRefused, List };
enum class RefreshTeamList { Teams = 1, Applied, Refused };
enum class RefreshTeamFriends { Friends = 1, Invited, Refused };

// ---- Champions. AfterFight: it is shown again, and leads on to the window that was open over it.
enum class RefreshChampion { Base = 1, Ranking, Ticket = 4, AfterFight = 99 };
enum class RefreshChampionEnemies { Batch = 1, Next, Refused, AfterFight = 99 };
enum class RefreshChampionRecords { Records = 1, Refused, AfterFight = 99 };
enum class RefreshChampionTeams { Pet = 1, Skip, Accepted };  // Pet: the team, the pet
