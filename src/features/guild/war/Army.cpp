/*
 * Reads and changes the guild's army in the player's team list. A change goes out through Send,
 * which remembers the requested places; ApplySent later writes them into the list, so the two must
 * run in that order. SetPlace keeps the fields that describe a team's place consistent with one
 * another.
 */
#include "features/guild/war/Army.h"

#include "core/GameManager.h"
#include "features/guild/war/WarPhase.h"
#include "net/NetGameManager.h"
#include "ui/tips/TopTips.h"

static std::map<std::int64_t, Army::Place> sentPlaces;  // the places in the last request, by player id

void Army::SetPlace(TeamList& team, const Place& place) {
    team.m_index = place.index;
    team.m_myindex = place.index;
    // Index 15 still joins, while kNotInArmy, being above kMaxTeams, clears the flag.
    team.m_Join = place.index <= kMaxTeams ? 1 : 0;
    team.m_hide = place.hide;
    team.m_teamList.m_hide = place.hide;
}

Records<TeamList> Army::Teams() {
    Records<TeamList> teams;
    // The result shares its records with the player's list and keeps that list's order.
    for (const auto& team : Player().mTeamList)
        if (team->m_index >= 1 && team->m_index <= kMaxTeams) teams.push_back(team);
    return teams;
}

bool Army::CanChange() {
    const WarPhase phase = CurrentWarPhase();
    const bool open = phase == WarPhase::Race || phase == WarPhase::BeforeFinals;
    if (phase == WarPhase::Finals) TopTips::ShowTopTips(339);  // "The teams are fixed for the finals"
    else if (!open) TopTips::ShowTopTips(327);  // "The war has not begun yet"
    return open;
}

void Army::Sort(Records<TeamList>& teams) {
    // The id comes last to give teams with equal place and time a fixed order.
    std::ranges::sort(teams, {}, [](const auto& team) { return std::tuple(team->m_index, team->m_jointime, team->m_gid); });
}

void Army::Send(Change type, const Records<TeamList>& chosen) {
    // Returning before the clear keeps the places of the request that is still pending.
    if (GameManager::GameNet()->iswaiting()) return;  // the session would drop the request
    sentPlaces.clear();
    JsonDoc teams = JsonData::Create();
    for (const auto& team : chosen) {
        sentPlaces[team->m_gid] = {team->m_myindex, team->m_hide};
        teams->Add(JsonDoc{{"gid", team->m_gid}, {"index", team->m_myindex}, {"hide", team->m_hide}});
    }
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDWARARMY, {{"type", static_cast<int>(type)}, {"teamList", std::move(teams)}});
}

void Army::ApplySent() {
    // Without this check, a call with nothing sent would remove every team from the army.
    if (sentPlaces.empty()) return;
    auto& teams = Player().mTeamList;
    for (const auto& team : teams) {
        auto found = sentPlaces.find(team->m_gid);
        // A team that was not in the request leaves the army but keeps its hidden state.
        SetPlace(*team, found == sentPlaces.end() ? Place{kNotInArmy, team->m_hide} : found->second);
    }
    Sort(teams);
    sentPlaces.clear();
}
