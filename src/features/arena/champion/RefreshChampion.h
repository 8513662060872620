#pragma once

// What the champion arena's windows are to do: the first argument of UIManager::RefreshUIForms for each. AfterFight: it is shown
// again, and leads on to the window that was open over it.
enum class RefreshChampion { Base = 1, Ranking, Ticket = 4, AfterFight = 99 };
enum class RefreshChampionEnemies { Batch = 1, Next, Refused, AfterFight = 99 };
enum class RefreshChampionRecords { Records = 1, Refused, AfterFight = 99 };
enum class RefreshChampionTeams { Pet = 1, Skip, Accepted };  // Pet: the team, the pet
