#include "features/chat/ChatChannels.h"

#include <array>

#include "core/PlayerPrefsKeys.h"
#include "platform/prefs/Prefs.h"

namespace ChatChannels {
static constexpr std::array kKeys{PlayerPrefsKeys::shieldWorldChat, PlayerPrefsKeys::shieldGuildChat,
                                  PlayerPrefsKeys::shieldRecruitChat};

static bool IsKnown(int channel) { return channel >= World && channel <= Recruit; }

static std::string StoredSetting(int channel) {
    return IsKnown(channel) ? Prefs::Text(kKeys[static_cast<std::size_t>(channel)]) : "";
}

bool IsShielded(int channel) { return StoredSetting(channel) == "1"; }
bool IsExplicitlyShown(int channel) { return StoredSetting(channel) == "0"; }

void SetShielded(int channel, bool shielded) {
    if (IsKnown(channel)) Prefs::SetText(kKeys[static_cast<std::size_t>(channel)], shielded ? "1" : "0");
}
}  // namespace ChatChannels
