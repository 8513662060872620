#pragma once
#include "data/PlayerData.h"

// The phases of the guild war. In the race guilds win points, then the best sixteen meet in the finals. While the war is over,
// the results are shown.
enum class WarPhase { Over, Race, BeforeFinals, Finals };

inline WarPhase CurrentWarPhase() { return static_cast<WarPhase>(Player().mThehallbaseinfo.m_type); }
