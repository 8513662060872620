#pragma once
#include "core/json/JsonLists.h"
#include "data/records/CrystalArenaRecords.h"

// What the cards after a fight (UI_ArenaAward) may turn out to be, from the fight's answer.
inline std::vector<ArenaRewardItem> ReadRewardCards(const JsonData& fight) {
    return ReadList(fight["reward"], [](const JsonData& item) { return ArenaRewardItem{item["tabId"], item["num"]}; });
}
