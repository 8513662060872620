#pragma once
#include "data/records/IslandRecords.h"
#include "data/tables/StageTables.h"

// Helpers for the island's windows, and the arguments with which its messages refresh them.
enum class CreateHomelandPosType { None, Mine, Holy };
enum class RefreshHomelandChallenge { Isle, Boss, RefreshHomeland };  // Isle: the second argument is its position
enum class RefreshIslandChallenge { Isle, Boss, WorldBoss };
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

enum class RefreshBuilding { All = 1, Upgraded, Produce, Removed };  // except for All, the second argument is the position

namespace Island {
constexpr int kMaterial = 37, kBossTicket = 38, kStamina = 39;  // items
enum IsleType { BossIsle = 1, PlainIsle, ChestIsle, RichIsle };  // HomeBossData::Type
enum InfoType { BuildingInfo = 2, IsleInfo };  // "type" of a FIELDBASEINFO request, and of the response

Shared<IslandBuildItem> Building(int pos);  // null if the slot is locked
Ptr<const HomelandData> Row(int tabId);
constexpr int TypeOf(int tabId) { return tabId / 1000; }  // the IslandLevelupType of a row in HomelandData
int ProductOf(int buildingType);  // the item that a building produces; 0: none
int Stamina();  // stored in the main tower
bool HasStamina();  // shows a message if there is none
std::string StaminaText();  // such as "12/60"; empty until the main tower's data has arrived
Shared<IslandData> Isle(int pos);
std::int64_t TimerOf(int pos);  // the id of an isle's countdown
bool IsGoldFingerReady();
std::string PriceLabel(std::int64_t price, int item);  // red if the player cannot pay the price
void BuyStamina();
}  // namespace Island
