#pragma once

// What the team arena's windows are to do: the first argument of UIManager::RefreshUIForms for each.
enum class RefreshTeamHall { Base = 1, Team, Ranking };
enum class RefreshTeamOrder { Team = 1, Saved, Members };
enum class RefreshTeamEnemies { Batch = 1, State, Fought, BackFromFight };
enum class RefreshTeamInvitations { Over = 1, Refused, AllRefused, List };
enum class RefreshTeamList { Teams = 1, Applied, Refused };
enum class RefreshTeamFriends { Friends = 1, Invited, Refused };
