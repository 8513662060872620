#pragma once

// The rankings of the team arena and of the champions' arena. Requests for a ranking and their responses contain one of these
// values as "type".
constexpr int kSeasonRanking = 1;
constexpr int kAllTimeRanking = 2;
