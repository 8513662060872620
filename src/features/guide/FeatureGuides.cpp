#include "features/guide/FeatureGuides.h"

#include <charconv>

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"
#include "platform/prefs/Prefs.h"

static std::string PlayerKey() { return std::to_string(Player().m_gid); }

// Parses a saved list such as "1001|0|7|12": the player's id, then the ids of the guides that were shown. 0 is no guide.
static std::vector<int> Finished() {
    std::vector<int> ids;
    const std::string list = Prefs::Text(PlayerKey());
    for (std::size_t at = list.find('|'); at != list.npos; at = list.find('|', at + 1)) {
        int id = 0;
        std::from_chars(list.data() + at + 1, list.data() + list.size(), id);
        ids.push_back(id);
    }
    return ids;
}

std::vector<int> FeatureGuides::GetPending() {
    HOTFIX_STATIC(FeatureGuides, GetPending);
    const std::vector<int> finished = Finished();
    std::vector<int> pending;
    for (const GuidSystemData& guide : TableWrapper<GuidSystemData>::Instance->GetDictionary())
        if (guide.TriggerLevel <= Player().m_level && std::ranges::find(finished, guide.ID) == finished.end())
            pending.push_back(guide.ID);
    return pending;
}

void FeatureGuides::SetFinshSysetmSteoId(int id) {
    HOTFIX_STATIC(FeatureGuides, SetFinshSysetmSteoId, id);
    Prefs::SetText(PlayerKey(), Prefs::Text(PlayerKey()) + "|" + std::to_string(id));
    Prefs::Save();
}

void FeatureGuides::Reset() {
    HOTFIX_STATIC(FeatureGuides, Reset);
    Prefs::SetText(PlayerKey(), PlayerKey() + "|0");
    Prefs::Save();
}
