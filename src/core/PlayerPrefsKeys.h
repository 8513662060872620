#pragma once

// Names of the values that the client stores on the device.
namespace PlayerPrefsKeys {
// One value per device:
inline constexpr const char *enableMusic = "enableMusic", *enableSF = "enableSF", *enableHD = "enableHD",
                            *enablePowerSave = "enablePowerSave", *enableAdapt = "enableAdapt", *abMD5 = "abMD5",
                            *account = "acc", *lastsid = "lastsid", *lang = "language", *review = "review",
                            *shieldWorldChat = "shieldWorldChat", *shieldGuildChat = "shieldGuildChat",
                            *shieldRecruitChat = "shieldRecruitChat", *MarKetShopSkip = "MarKetShopSkip";
inline constexpr const char* password = "pwd";  // stored in SecretPrefs only

// One value per player, stored under Utility::PlayerKey(name):
inline constexpr const char *crystalArenaDefTeam = "crystalArenaDefTeam", *climbTowerTeam = "climbTowerTeam", *speed = "speed",
                            *guildboss = "guildbossformtion", *guildbossPetId = "guildbossPetId",
                            *challengFightDefTeam = "challengFightDefTeam", *friendBossDefTeam = "friendBossDefTeam",
                            *friendBossPetId = "friendBossPetId", *shieldFriendChat = "shieldFriendChat",
                            *challengePetId = "challengePetId", *climbTowerPetId = "climbTowerPetId",
                            *crystalArenaPetId = "crystalArenaPetId", *IslandChallengeTeam = "IslandChallengeTeam",
                            *IslandPetId = "IslandPetId", *worldBossTeam = "worldBossTeam", *worldBossPetId = "worldBossPetId";
}  // namespace PlayerPrefsKeys
