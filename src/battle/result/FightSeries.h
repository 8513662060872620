#pragma once
#include "core/json/JsonData.h"

inline bool HasReport(const JsonData& fight) {
    const JsonData* report = fight.TryGetValue("battleInfo");
    return report && report->IsObject();
}

// Returns whether a fight of a series can be played back. The server's response may lack the reports of some fights.
inline bool CanBePlayed(const JsonDoc& fights, int index) {
    return fights && index < fights->Count() && HasReport((*fights)[index]);
}
