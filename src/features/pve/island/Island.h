#pragma once
#include "data/records/IslandRecords.h"
#include "data/tables/StageTables.h"

// What the island's windows ask of the player's state, and what the messages tell them to refresh.
enum class CreateHomelandPosType { None, Mine, Holy };
enum class RefreshHomelandChallenge { Isle, Boss, RefreshHomeland };  // one isle, by its position; the head; everything
enum class RefreshIslandChallenge { Isle, Boss, WorldBoss };
enum class RefreshIsland { All = 1, Slot, Slots, Produce, Collected, GoldFinger, CollectedAll, Money = 99 };
enum class RefreshBuilding { All = 1, Upgraded, Produce, Removed };

namespace Island {
constexpr int kStamina = 39, kMaterial = 37;

Shared<IslandBuildItem> Building(int pos);  // none: the slot is closed
Ptr<const HomelandData> Row(int tabId);
int Stamina();  // the main tower holds it
bool HasStamina();  // tells the player when there is none
std::string StaminaText();  // "12/60"; empty until the tower is known
Shared<IslandData> Isle(int pos);
std::int64_t TimerOf(int pos);  // of an isle's countdown
bool GoldFingerWaits();
std::string Priced(std::int64_t price, int item);  // red while the player has less
void BuyStamina();
}  // namespace Island
