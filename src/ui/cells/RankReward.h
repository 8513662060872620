#pragma once
#include <string>
#include <vector>

// The rewards for a range of ranks, in arenas and guild wars.
struct RankReward {
    int first = 0, last = 0;
    std::vector<int> ids, amounts;  // of the reward's items

    std::string Ranks(const std::string& to = "-") const;  // "4", "11-50"
};

std::vector<RankReward> DailyRankRewards();  // of the crystal arena
std::vector<RankReward> SeasonRankRewards(int type);  // PvpEndDropData defines the types
