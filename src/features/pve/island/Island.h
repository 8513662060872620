#pragma once
#include "data/records/IslandRecords.h"
#include "data/tables/StageTables.h"

enum class CreateHomelandPosType { None, Mine, Holy };  // which buildings a slot is for
enum class RefreshIslandChallenge { Isle, Boss, WorldBoss };  // the opponent in the window for a fight

// What the window with the isles has to update: the first argument of UIManager::RefreshUIForms for HomelandChallengePanel. For
// Isle, the second argument is the isle's position.
enum class RefreshHomelandChallenge { Isle, Boss, RefreshHomeland };

// The same for the island's window, IslandMain.
enum class RefreshIsland {
    All = 1,
    Slot,  // second argument: its position
    Slots,  // all of them, with the main tower
    Produce,  // further arguments: the building's position, its id in HomelandData, the stored amount
    Collected,  // second argument: the building's position
    GoldFinger,  // whether the daily gold can be collected has changed
    CollectedAll,
    Money = 99
};

// The same for the window of a building, IslandBuildLevelUp. Except for All, the second argument is the building's position.
enum class RefreshBuilding { All = 1, Upgraded, Produce, Removed };

// Helpers for the island's windows.
namespace Island {
// Ids of items.
constexpr int kMaterial = 37;
constexpr int kBossTicket = 38;
constexpr int kStamina = 39;

enum IsleType { BossIsle = 1, PlainIsle, ChestIsle, RichIsle };  // HomeBossData::Type
enum InfoType { BuildingInfo = 2, IsleInfo };  // "type" of a FIELDBASEINFO request, and of the response

// ---- Buildings
Shared<IslandBuildItem> Building(int pos);  // null if the slot is locked
Ptr<const HomelandData> Row(int tabId);
constexpr int TypeOf(int tabId) { return tabId / 1000; }  // the IslandLevelupType of a row in HomelandData
int ProductOf(int buildingType);  // the item that a building produces; 0: none

// ---- The stamina that fights for the isles cost
int Stamina();  // stored in the main tower
bool HasStamina();  // shows a message if there is none
std::string StaminaText();  // such as "12/60"; empty until the main tower's data has arrived
void BuyStamina();  // opens a dialog

// ---- Isles
Shared<IslandData> Isle(int pos);  // null if there is none
std::int64_t TimerOf(int pos);  // the id of an isle's countdown

bool IsGoldFingerReady();  // the daily gold can be collected
std::string PriceLabel(std::int64_t price, int item);  // red if the player cannot pay the price
}  // namespace Island
