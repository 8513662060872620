#pragma once
#include "core/json/JsonData.h"

// A match of several fights, as its answer lists them. The report of one may be missing.
inline bool CanBePlayed(const JsonDoc& fights, int which) {
    return fights && which < fights->Count() && (*fights)[which].Contains("battleInfo");
}
