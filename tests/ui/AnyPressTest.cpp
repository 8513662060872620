// Somebody who presses whatever can be pressed, while the game server loses requests, answers late or cuts the connection:
// no press may end in an error, nor in a screen that has no way on.
#include "start/PlayedWorld.h"
#include "platform/base/Random.h"
#include "platform/ui/InputField.h"
#include "support/Pressable.h"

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
    bool PressAnything() {  // whether that may lead on
        const std::vector<Ref<Node>> all = Pressable();
        if (all.empty()) return false;
        const Ref<Node> node = all[static_cast<std::size_t>(Random::Int(0, static_cast<int>(all.size())))];
        const bool typed = static_cast<bool>(node->Get<InputField>());
        t.Click(node);
        return !typed;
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
