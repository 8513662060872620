#pragma once

// What the windows of the arenas have to update: the first argument of UIManager::RefreshUIForms for each of them. Windows with a
// single list have no enumeration; they get kRefreshAll.
constexpr int kRefreshAll = 1;

// ---- The crystal arena
// For CrystalArena. If there is a second argument, it is a RefreshCrystalValue, and the first one is ignored.
enum class RefreshCrystalArena {
    State = 1,  // the player's team and rank; without a team, the window for choosing one opens
    Ranks,
    RequestAgain,  // the window requests all its data again
    Records = 88
};

enum class RefreshCrystalValue { Tickets = 1, Defence, Power };

// For CrystalArenaEnemies. Without an argument, new opponents are shown.
enum class RefreshOpponents {
    RequestAgain = 1,  // the window requests new opponents
    Power,  // of the player's team
    Standing  // the player's rank and points
};

// ---- Teams of three
// For Team3v3MainWin, the hall.
enum class RefreshTeamHall {
    Base = 1,  // the season and the player's team
    Team,
    Ranking,
    Joined  // the player has joined a team, whose data may still be missing
};

// For Team3v3AdjustSort, where the leader orders the members.
enum class RefreshTeamOrder {
    Team = 1,
    Saved,  // the server has accepted the new order
    Members  // members may have joined or left
};

// For Team3v3Enemy, the opponents.
enum class RefreshTeamEnemies {
    Batch = 1,  // new opponents have arrived
    State,  // the player's power and stamina
    Fought,
    BackFromFight  // the window was restored after a fight
};

// For Team3v3Invite, the teams that invite the player.
enum class RefreshTeamInvitations { Over = 1, Refused, AllRefused, List };

// For Team3v3HallTeams, the teams that the player can apply to.
enum class RefreshTeamList { Teams = 1, Applied, Refused };

// For Team3v3FriendInvite, the friends that the player can invite.
enum class RefreshTeamFriends { Friends = 1, Invited, Refused };

// ---- Champions. AfterFight: the window was restored after a fight and has to request its data again.
// For ChampionMain.
enum class RefreshChampion {
    Base = 1,  // the season and the player's teams
    Ranking,
    Ticket = 4,
    AfterFight = 99
};

// For ChampionEnemies.
enum class RefreshChampionEnemies {
    Batch = 1,  // new opponents have arrived
    Next,  // shows the next page of opponents, or requests new ones after the last page
    Refused,  // the server has refused to send opponents
    AfterFight = 99
};

// For ChampionFightRecord.
enum class RefreshChampionRecords { Records = 1, Refused, AfterFight = 99 };

// For ChampionSetFormation.
enum class RefreshChampionTeams {
    Pet = 1,  // followed by the index of the team and the id of its pet
    Skip,  // whether fights are skipped
    Accepted  // the server has accepted the teams
};
