// Finds the table rows of the expedition's fights for the player's level. The client does not need this, as the server sends the
// rows, but patches may use it.
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "hotpatch/Hotfix.h"

void PlayerData::GetExpeditionTableInfo() {
    HOTFIX(GetExpeditionTableInfo);
    m_allExpeditionInfos.clear();
    std::map<int, int> levels;  // minimum player levels by row id
    for (const CrusadeData& row : TableWrapper<CrusadeData>::Instance->GetDictionary()) levels[row._id] = row.LvMin;
    if (levels.empty()) return;
    constexpr int kFights = 15;  // the first rows are the fights for the lowest level
    const int lowestLevel = levels.begin()->second;
    int rowNumber = 1;
    for (const auto& [id, level] : levels) {
        m_allExpeditionInfos[rowNumber <= kFights ? lowestLevel : level].push_back(rowNumber);
        ++rowNumber;
    }
}

int PlayerData::GetExpeditionTabId(int pos) const {
    HOTFIX(GetExpeditionTabId, pos);
    auto above = m_allExpeditionInfos.upper_bound(m_level);
    if (above == m_allExpeditionInfos.begin()) return -1;
    const auto& [level, rows] = *std::prev(above);
    if (level < 1 || pos < 1 || pos > static_cast<int>(rows.size())) return -1;
    return rows[static_cast<std::size_t>(pos) - 1];
}
