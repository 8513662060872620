#pragma once
#include "core/json/JsonData.h"

inline bool HasReport(const JsonData& fight) {
    const JsonData* report = fight.TryGetValue("battleInfo");
    return report && report->IsObject();
}
// A match of several fights, as its answer lists them. The report of one may be missing.
inline bool CanBePlayed(const JsonDoc& fights, int which) {
    return fights && which < fights->Count() && HasReport((*fights)[which]);
}
