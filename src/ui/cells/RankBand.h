#pragma once
#include <string>
#include <vector>

// What those in a band of ranks are paid, in arenas and guild wars.
struct RankBand {
    int first = 0, last = 0;
    std::vector<int> ids, amounts;  // the items

    std::string Ranks(const std::string& to = "-") const;  // "4", "11-50"
};

std::vector<RankBand> DailyBands();  // of the crystal arena
std::vector<RankBand> SeasonBands(int type);  // PvpEndDropData tells the types
