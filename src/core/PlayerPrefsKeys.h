#pragma once

// Where the client keeps its small values on this device.
namespace PlayerPrefsKeys {
// One value for the device.
inline constexpr const char *enableMusic = "enableMusic", *enableSF = "enableSF", *enableHD = "enableHD",
                            *enablePowerSave = "enablePowerSave", *enableAdapt = "enableAdapt", *abMD5 = "abMD5",
                            *account = "acc", *lastsid = "lastsid", *lang = "language", *review = "review",
                            *shieldWorldChat = "shieldWorldChat", *shieldGuildChat = "shieldGuildChat",
                            *shieldRecruitChat = "shieldRecruitChat", *MarKetShopSkip = "MarKetShopSkip";
inline constexpr const char* password = "pwd";  // only ever in SecretPrefs

// One for each player: the key that is used is that of Utility::PlayerKey.
inline constexpr const char *crystalArenaDefTeam = "crystalArenaDefTeam", *climbTowerTeam = "climbTowerTeam", *speed = "speed",
                            *guildboss = "guildbossformtion", *guildbossPetId = "guildbossPetId",
                            *challengFightDefTeam = "challengFightDefTeam", *friendBossDefTeam = "friendBossDefTeam",
                            *friendBossPetId = "friendBossPetId", *shieldFriendChat = "shieldFriendChat",
                            *challengePetId = "challengePetId", *climbTowerPetId = "climbTowerPetId",
                            *crystalArenaPetId = "crystalArenaPetId", *IslandChallengeTeam = "IslandChallengeTeam",
                            *IslandPetId = "IslandPetId", *worldBossTeam = "worldBossTeam", *worldBossPetId = "worldBossPetId";
}  // namespace PlayerPrefsKeys
