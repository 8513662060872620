#include "data/Formations.h"

#include "core/IdList.h"
#include "core/Utility.h"
#include "platform/prefs/Prefs.h"

std::vector<std::int64_t> SavedTeam(const std::string& key) {
    const std::string kept = Prefs::Text(Utility::PlayerKey(key));
    return kept.empty() ? std::vector<std::int64_t>(6) : ReadIds(kept);
}
void SaveTeam(const std::string& key, const std::vector<std::int64_t>& team) {
    std::string ids;
    for (std::int64_t guid : team) ids += (ids.empty() ? "" : "!") + std::to_string(guid);
    Prefs::SetText(Utility::PlayerKey(key), ids);
}
