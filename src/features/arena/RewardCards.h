#pragma once
#include "core/json/JsonLists.h"
#include "data/records/CrystalArenaRecords.h"

// Reads the rewards for the cards after a fight (UI_ArenaAward) from the server's response.
inline std::vector<ArenaRewardItem> ReadRewardCards(const JsonData& fight) {
    return ReadList(fight["reward"], [](const JsonData& item) { return ArenaRewardItem{item["tabId"], item["num"]}; });
}
