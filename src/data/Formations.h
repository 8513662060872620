#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Purposes for which the player chooses a team of six heroes and a pet. The formation window is opened like this:
//
//     UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::Tower, LoadTeam(PlayerPrefsKeys::climbTowerTeam)});
//
// Some types take more parameters: see their rows in features/formation/FormationKinds.cpp.
enum class FormationType {
    Hook,  // the heroes who gather idle rewards; display only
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

// The team that the player last used for a type of battle, stored on the device. Initially it has six empty places.
std::vector<std::int64_t> LoadTeam(const std::string& key);
void SaveTeam(const std::string& key, const std::vector<std::int64_t>& team);
