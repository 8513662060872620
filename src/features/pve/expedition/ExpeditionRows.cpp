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
    constexpr int kFights = 15;  // the first rows are the fights for the lowest level
    for (int rowNumber = 1; const auto& [id, level] : levels) {
        m_allExpeditionInfos[rowNumber <= kFights ? levels.begin()->second : level].push_back(rowNumber);
        ++rowNumber;
    }
}

int PlayerData::GetExpeditionTabId(int pos) const {
    HOTFIX(GetExpeditionTabId, pos);
    auto above = m_allExpeditionInfos.upper_bound(m_level);
    if (above == m_allExpeditionInfos.begin()) return -1;
    const auto& [level, rows] = *std::prev(above);
    return level < 1 || pos < 1 || pos > static_cast<int>(rows.size()) ? -1 : rows.at(static_cast<std::size_t>(pos) - 1);
}
