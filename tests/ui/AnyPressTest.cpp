// Somebody who presses whatever can be pressed, while the game server loses requests, answers late or cuts the connection:
// no press may end in an error, nor in a screen that has no way on.
#include "core/PlayedWorld.h"
#include "platform/base/Random.h"
#include "platform/ui/Reach.h"
#include "platform/ui/Toggle.h"

namespace {
struct AnyPressTest : PlayedWorld, testing::WithParamInterface<int> {
    AnyPressTest() {
        Start();
        EnterCity();
        Random::Seed(static_cast<std::uint32_t>(GetParam()));
        servers.Run("math.randomseed(" + std::to_string(GetParam()) + R"()
            for name, answer in pairs(game) do
                game[name] = function(msg)
                    local luck = msg and msg._id and math.random(25) -- what the server pushes by itself always comes
                    if luck == 1 then return cut() elseif luck == 2 then return nil elseif luck == 3 then wait(math.random(6)) end
                    return answer(msg)
                end
            end)");
    }
    template <class T>
    void Collect(std::vector<Ref<Component>>& to) {
        for (const Ref<T>& one : Scenes::All<T>())
            if (WhatBlocks(one->node()).empty()) to.push_back(one);
    }
    bool PressAnything() {
        std::vector<Ref<Component>> all;
        Collect<Button>(all), Collect<Toggle>(all);
        if (all.empty()) return false;
        t.Click(all[static_cast<std::size_t>(Random::Int(0, static_cast<int>(all.size())))]);
        return true;
    }
    void PressBeside() {  // closes a tip
        t.Press({20, 500});
        t.Step();
        t.Release();
    }
};
}  // namespace

TEST_P(AnyPressTest, LeadsOn) {
    constexpr double kWhole = 240, kLongestWait = 60;
    const double end = Clock::Now() + kWhole;
    for (double pressed = Clock::Now(); Clock::Now() < end;) {
        t.Run(Random::Int(0, 4) == 0 ? 1.5 : 0.25);
        if (Random::Int(0, 5) == 0) PressBeside();
        else if (PressAnything()) pressed = Clock::Now();
        ASSERT_LT(Clock::Now() - pressed, kLongestWait) << "nothing can be pressed";
    }
}
INSTANTIATE_TEST_SUITE_P(Seeds, AnyPressTest, testing::Values(2, 5));
