/*
 * Converts the daily and season reward tables into lists of rank ranges with their items.
 * ToRankReward is a template over the row type, so both tables can use it. Ranks gives the text
 * for a range.
 */
#include "ui/cells/RankReward.h"

#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "hotpatch/Hotfix.h"

std::string RankReward::Ranks(const std::string& to) const {
    HOTFIX(Ranks, to);
    // With first 11 and last 50 this gives "11-50". If both are 4, it gives just "4".
    return std::to_string(first) + (first < last ? to + std::to_string(last) : "");
}

static RankReward ToRankReward(const auto& row) {
    RankReward reward{row.RankMin, row.RankMax, {}, {}};
    for (const auto& item : row.Item) {
        reward.ids.push_back(item.ItemId);
        reward.amounts.push_back(item.Num);
    }
    return reward;
}

std::vector<RankReward> DailyRankRewards() {
    std::vector<RankReward> rewards;
    for (const PvpDailyData& row : TableWrapper<PvpDailyData>::Instance->GetDictionary()) rewards.push_back(ToRankReward(row));
    return rewards;
}

std::vector<RankReward> SeasonRankRewards(int type) {  // ordered by id, as the table may not be
    // Iterating the map yields ascending ids, which sets the order of the result. The rewards are
    // then moved out, as the map is discarded.
    std::map<int, RankReward> byId;
    for (const PvpEndDropData& row : TableWrapper<PvpEndDropData>::Instance->GetDictionary())
        if (row.Type == type) byId[row._id] = ToRankReward(row);
    std::vector<RankReward> rewards;
    for (auto& [id, reward] : byId) rewards.push_back(std::move(reward));
    return rewards;
}
