#pragma once
#include <cstdint>
#include <string>
#include <vector>

// What a team of six heroes and a pet is chosen for in the formation window. Whoever wants one opens it:
//
//     UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::Tower, SavedTeam(PlayerPrefsKeys::climbTowerTeam)});
//
// Some kinds take more: see their rows in features/formation/FormationKinds.cpp.
enum class FormationType {
    Hook,  // who gathers idle rewards: only shown
    Instance,
    Tower,
    ArenaAttack,
    ArenaDefence,
    Friend,
    Challenge,
    FriendBoss,
    GuildBoss = 9,
    Expedition,
    Team3v3Defence = 13,
    GuildWar,
    Field,
    FieldBoss,
    FieldClear,
    FieldBossClear,
    WorldBoss,
    WorldBossClear
};

// The team that a kind of fight was last begun with, kept on the device for each player; six empty places at first.
std::vector<std::int64_t> SavedTeam(const std::string& key);
void SaveTeam(const std::string& key, const std::vector<std::int64_t>& team);
