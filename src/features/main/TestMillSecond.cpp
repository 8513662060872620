#include "features/main/TestMillSecond.h"

#include <fmt/format.h>

#include <cmath>

#include "data/PlayerData.h"
#include "platform/base/Clock.h"

// Counts down the half hour after a role's creation. CheckTime fixes the moment of the end, Update
// measures the time left until then, and TimeRun formats it or stops the run. UI_Main reads the
// static results.
STATIC_FIELDS(TestMillSecond, isstop, ShowLab)

static constexpr std::int64_t kDuration = 1'800'000;

void TestMillSecond::Awake() {
    HOTFIX(Awake);
    mInstance = this;
}

void TestMillSecond::CheckTime() {
    HOTFIX(CheckTime);
    const PlayerData& player = Player();
    isstop = 1;
    // A role created 600 seconds ago has 1'800'000 - 600'000 = 1'200'000 milliseconds left.
    // Without a server time the result is 0, so TimeRun stops the countdown at once.
    Timecount = player.m_serverTime == 0 ? 0 : kDuration - (std::int64_t{player.m_serverTime} - player.m_roleCreateTime) * 1000;
    m_end = Clock::Now() + static_cast<double>(Timecount) / 1000;
    TimeRun();
}

void TestMillSecond::Update() {
    HOTFIX(Update);
    if (isstop == 0) return;
    Timecount = std::llround((m_end - Clock::Now()) * 1000);
    TimeRun();
}

void TestMillSecond::TimeRun() {
    HOTFIX(TimeRun);
    if (Timecount <= 0) {
        isstop = 0;
        return;
    }
    // With 1'799'070 milliseconds left this gives 29, 59 and 70 / 10 = 7, thus 29:59:07.
    ShowLab = fmt::format("{:02}:{:02}:{:02}", Timecount / 60'000 % 60, Timecount / 1000 % 60, Timecount % 1000 / 10);
}
