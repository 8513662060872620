/*
 * Turns rows of the two arena reward tables into bands of ranks with their items. Both public
 * functions share Band, which works on either row type because both have the same member names.
 */
#include "ui/cells/RankBand.h"

#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "hotpatch/Hotfix.h"

std::string RankBand::Ranks(const std::string& to) const {
    HOTFIX(Ranks, to);
    return std::to_string(first) + (first < last ? to + std::to_string(last) : "");
}

static RankBand Band(const auto& row) {
    RankBand band{row.RankMin, row.RankMax, {}, {}};
    // Both lists grow together, so the amount of ids[i] is at amounts[i].
    for (const auto& item : row.Item) band.ids.push_back(item.ItemId), band.amounts.push_back(item.Num);
    return band;
}
std::vector<RankBand> DailyBands() {
    std::vector<RankBand> bands;
    for (const PvpDailyData& row : TableWrapper<PvpDailyData>::Instance->GetDictionary()) bands.push_back(Band(row));
    return bands;
}
std::vector<RankBand> SeasonBands(int type) {  // ordered by id, as the table may not be
    std::map<int, RankBand> byId;
    // Rows of other types are skipped. The map sorts by id, and a repeated id would keep the last
    // row.
    for (const PvpEndDropData& row : TableWrapper<PvpEndDropData>::Instance->GetDictionary())
        if (row.Type == type) byId[row._id] = Band(row);
    std::vector<RankBand> bands;
    for (auto& [id, band] : byId) bands.push_back(std::move(band));
    return bands;
}
