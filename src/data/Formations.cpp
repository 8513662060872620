/*
 * Keeps each team as one preference text of ids joined by "!", under a key that PlayerKey derives
 * for the player.
 */
#include "data/Formations.h"

#include "core/IdList.h"
#include "core/Utility.h"
#include "platform/prefs/Prefs.h"

std::vector<std::int64_t> LoadTeam(const std::string& key) {
    const std::string stored = Prefs::Text(Utility::PlayerKey(key));
    // Saving an empty team also leads here.
    return stored.empty() ? std::vector<std::int64_t>(6) : ReadIds(stored);
}

void SaveTeam(const std::string& key, const std::vector<std::int64_t>& team) {
    std::string ids;
    for (std::int64_t guid : team) ids += (ids.empty() ? "" : "!") + std::to_string(guid);
    Prefs::SetText(Utility::PlayerKey(key), ids);
}
