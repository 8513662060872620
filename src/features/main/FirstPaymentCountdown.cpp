/*
 * Turns the player's age into an end time on the local clock and counts down to it. CheckTime has
 * to run first, as it sets m_end; after that Update recomputes the time left, and TimeRun either
 * formats it into ShowLab or clears isstop, which makes Update idle.
 */
#include "features/main/FirstPaymentCountdown.h"

#include <fmt/format.h>

#include <cmath>

#include "data/PlayerData.h"
#include "platform/base/Clock.h"

STATIC_FIELDS(TestMillSecond, isstop, ShowLab)

static constexpr std::int64_t kDuration = 1'800'000;  // milliseconds

void TestMillSecond::Awake() {
    HOTFIX(Awake);
    mInstance = this;
}

void TestMillSecond::CheckTime() {
    HOTFIX(CheckTime);
    const PlayerData& player = Player();
    const bool isServerTimeKnown = player.m_serverTime != 0;
    const std::int64_t age = std::int64_t{player.m_serverTime} - player.m_roleCreateTime;  // in seconds
    isstop = 1;
    // A player created 600 seconds ago has 1,800,000 - 600,000 = 1,200,000 milliseconds left,
    // which is 20 minutes. While the server time is unknown the value is 0, and TimeRun ends the
    // countdown at once.
    Timecount = isServerTimeKnown ? kDuration - age * 1000 : 0;
    m_end = Clock::Now() + static_cast<double>(Timecount) / 1000;
    TimeRun();
}

void TestMillSecond::Update() {
    HOTFIX(Update);
    if (isstop == 0) return;
    // The rest is derived from the fixed end time on each update, so rounding errors do not add
    // up.
    Timecount = std::llround((m_end - Clock::Now()) * 1000);
    TimeRun();
}

void TestMillSecond::TimeRun() {
    HOTFIX(TimeRun);
    if (Timecount <= 0) {
        // ShowLab keeps its last text, so readers have to look at isstop to know that the time is
        // up.
        isstop = 0;
        return;
    }
    // 1,799,070 milliseconds give 29 minutes, 59 seconds and 70 / 10 = 7 hundredths, shown as
    // 29:59:07.
    const std::int64_t minutes = Timecount / 60'000 % 60;
    const std::int64_t seconds = Timecount / 1000 % 60;
    const std::int64_t hundredths = Timecount % 1000 / 10;
    ShowLab = fmt::format("{:02}:{:02}:{:02}", minutes, seconds, hundredths);
}
