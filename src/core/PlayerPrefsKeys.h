#pragma once

// Names of the values that the client stores on the device.
namespace PlayerPrefsKeys {
// ---- One value per device
inline constexpr const char* enableMusic = "enableMusic";
inline constexpr const char* enableSF = "enableSF";  // sound effects
inline constexpr const char* enableHD = "enableHD";
inline constexpr const char* enablePowerSave = "enablePowerSave";
inline constexpr const char* enableAdapt = "enableAdapt";
inline constexpr const char* lang = "language";
inline constexpr const char* abMD5 = "abMD5";  // hash of the installed package's list of bundles
inline constexpr const char* account = "acc";
inline constexpr const char* password = "pwd";  // stored in SecretPrefs only
inline constexpr const char* lastsid = "lastsid";  // the game server that the player entered last
inline constexpr const char* review = "review";  // 1: the player has been asked for a review
inline constexpr const char* shieldWorldChat = "shieldWorldChat";  // 1: messages of this channel are hidden
inline constexpr const char* shieldGuildChat = "shieldGuildChat";
inline constexpr const char* shieldRecruitChat = "shieldRecruitChat";
inline constexpr const char* MarKetShopSkip = "MarKetShopSkip";  // 1: the marketplace asks for no confirmation

// ---- One value per player, stored under Utility::PlayerKey(name)
inline constexpr const char* speed = "speed";  // of battles
inline constexpr const char* shieldFriendChat = "shieldFriendChat";

// The last team for each type of battle, see LoadTeam.
inline constexpr const char* crystalArenaDefTeam = "crystalArenaDefTeam";
inline constexpr const char* climbTowerTeam = "climbTowerTeam";
inline constexpr const char* guildboss = "guildbossformtion";
inline constexpr const char* challengFightDefTeam = "challengFightDefTeam";
inline constexpr const char* friendBossDefTeam = "friendBossDefTeam";
inline constexpr const char* IslandChallengeTeam = "IslandChallengeTeam";
inline constexpr const char* worldBossTeam = "worldBossTeam";

// The pet of that team.
inline constexpr const char* crystalArenaPetId = "crystalArenaPetId";
inline constexpr const char* climbTowerPetId = "climbTowerPetId";
inline constexpr const char* guildbossPetId = "guildbossPetId";
inline constexpr const char* challengePetId = "challengePetId";
inline constexpr const char* friendBossPetId = "friendBossPetId";
inline constexpr const char* IslandPetId = "IslandPetId";
inline constexpr const char* worldBossPetId = "worldBossPetId";
}  // namespace PlayerPrefsKeys
