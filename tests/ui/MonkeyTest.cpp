// Clicks at random from the login on, while the servers respond late, twice, incompletely, with an error or not at all, or close
// the connection. No click may cause an error in the log or lead to a screen without a way out, and the money on the screen has
// to be the player's. MONKEY=1000 ./test -R Monkey uses another random seed.
#include <random>

#include "battle/BattleController.h"
#include "core/SysDialog.h"
#include "features/guide/NewPlayer.h"
#include "platform/base/Random.h"
#include "platform/device/Screen.h"
#include "platform/ui/FindElement.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "sdk/PhoneSimulator.h"
#include "start/PlayedWorld.h"
#include "support/ClickableNodes.h"
#include "support/Screenshots.h"

namespace {
constexpr const char* kBadServers = R"(
    of_host.bad, of_host.fate = true, true -- not saved with the players' worlds
    local answer_well, send_well, seed = answer, send, math.randomseed
    function math.randomseed(number) seed(number or fate) end
    math.randomseed()

    local state = fate
    local function luck(sides) -- keeps its state when a world is created
        state = state * 1103515245 + 12345 & 0x7fffffff
        return (state >> 16) % sides + 1
    end
    local function tear(part) -- removes a random member
        local keys = {}
        for key in pairs(part) do keys[#keys + 1] = key end
        if not keys[1] then return part end
        table.sort(keys, function(a, b) return tostring(a) < tostring(b) end)
        local key = keys[luck(#keys)]
        part = copy(part)
        if type(part[key]) == "table" and luck(2) == 1 then part[key] = tear(part[key])
        elseif part[1] ~= nil then table.remove(part, key)
        else part[key] = nil end
        return part
    end
    local torn, doubled
    function send(id, msg)
        send_well(id, id == torn and tear(msg) or msg)
        if id == doubled then send_well(id, msg) end
    end

    local ways = {
        function() cut() end,
        function(server, msg) cut(luck(300)) answer_well(server, msg) end,
        function() end,
        function(server, msg) wait(luck(40)) answer_well(server, msg) end,
        function(server, msg) send(msg._id, refuse()) end,
        function(server, msg) torn = msg._id answer_well(server, msg) torn = nil end,
        function(server, msg) doubled = msg._id answer_well(server, msg) doubled = nil end,
    }
    function answer(server, msg) return (ways[bad and luck(50)] or answer_well)(server, msg) end)";

struct MonkeyTest : PlayedWorld, GuideFollower, testing::WithParamInterface<int> {
    MonkeyTest() : GuideFollower(t) {
        Log::record = [record = Log::record](const std::string& text, Log::Level level) {
            std::fprintf(stderr, "%s\n", text.c_str());  // shows the steps that led to an error
            const std::string what = text.substr(0, text.find('\n'));
            // Errors due to incomplete responses are expected.
            const bool torn = what.find("document") != what.npos || what.ends_with("came without its report");
            record(text, torn ? Log::LevelWarning : level);
        };
        if (newcomer) InstallPhoneSimulator("newcomer");
        servers.Run("guides, fate = " + std::to_string(newcomer) + ", " + std::to_string(seed) + kBadServers);
        Random::Seed(seed);
        Start();
        Wait("UI_LoginPanel", "m_PlacardCloseBtn");
        servers.Run("bad = true");
    }

    void TearDown() override {
        if (HasFailure()) SaveScreenshot("Monkey" + std::to_string(seed));
    }

    static unsigned FirstSeed() {
        const char* first = std::getenv("MONKEY");
        return first ? static_cast<unsigned>(std::atoi(first)) : 0;
    }

    const unsigned seed = FirstSeed() + static_cast<unsigned>(GetParam());
    const bool newcomer = seed % 3 == 2;  // other seeds play as Iris, an advanced player
    int RandomIndex(std::size_t count) { return static_cast<int>(m_dice() % count); }

    // ---- Random input
    bool ShouldAvoid(const Node& node) {  // true for buttons that quit the program, and mostly for those that end the session
        if (!node.Above<SysDialog>()) return false;
        return HasText(Global::GetString(5074)) ? node.name == "m_OkBtn" : node.name == "m_CancelBtn" && RandomIndex(4) > 0;
    }

    bool PressSomething() {  // returns false for input that does not count as progress
        std::vector<Ref<Node>> all = ClickableNodes();
        std::erase_if(all, [this](const Ref<Node>& node) { return ShouldAvoid(*node); });
        if (RandomIndex(all.size() + 1) == 0) return TapOutside();
        Ref<Node> node = all[static_cast<std::size_t>(RandomIndex(all.size()))];
        for (int i = 0; i < 3; ++i)  // prefers elements with fewer clicks so far
            if (Ref<Node> other = all[static_cast<std::size_t>(RandomIndex(all.size()))];
                m_known[PathOf(*other)] < m_known[PathOf(*node)])
                node = other;
        if (m_returning)
            for (const Ref<Node>& way : all)
                if (way->name.find("lose") != std::string::npos && RandomIndex(2) == 0) node = way;
        const std::string path = PathOf(*node);
        const bool bored = m_known[path]++ > 2;
        m_returning = !IsInCity() && (m_returning || bored);
        Log::Info("the monkey presses " + path);
        const bool typed = static_cast<bool>(node->Get<InputField>());
        Tap(node);
        if (typed) Input::FeedText(std::array{"-1", "99999999999", "<b>", "\b\b7"}[static_cast<std::size_t>(RandomIndex(4))]);
        return !typed;
    }

    void Tap(const Ref<Node>& node) {
        const Vec2 at = *ScreenCenterOf(*node);
        t.Click(node);
        for (int more = RandomIndex(9) - 6; more > 0; --more) {  // sometimes taps repeatedly
            t.Step(RandomIndex(6));
            t.Press(at);
            t.Release();
        }
    }

    void Swipe() {
        auto anywhere = [this] {
            return Vec2(RandomIndex(static_cast<std::size_t>(Screen::width)),
                        RandomIndex(static_cast<std::size_t>(Screen::height)));
        };
        const Vec2 from = anywhere(), to = anywhere();
        t.Press(from);
        for (int part = 1; part <= 4; ++part) t.Move(glm::mix(from, to, 0.25F * static_cast<float>(part)));
        t.Release();
    }

    bool TapOutside() {  // closes tips
        t.Press(Vec2(5, static_cast<float>(Screen::height) / 2));
        t.Release();
        return false;
    }

    void Step() {
        const int what = RandomIndex(40);
        if (what == 0) Clock::Advance(std::array{20, 700, 90000}[static_cast<std::size_t>(RandomIndex(3))]);
        else if (what == 1) Swipe();
        else if (what == 2) t.Key(Keys::Escape);
        else if (IsGuided() && RandomIndex(2) == 0) FollowOnce();
        else if (PressSomething()) m_stuck = 0;
        const int frames = 1 + RandomIndex(BattleController::Active ? 60 : 15);  // waits longer during fights
        t.Step(frames);
        m_stuck += frames;
    }

    // ---- Checks
    void CheckMoney() {
        Ref<Text> gold = t.Find<Text>("UI_Main", "m_GoldNum");
        if (!gold || BattleController::Active || GameManager::GameNet()->iswaiting()) return;  // values may be outdated
        EXPECT_EQ(gold->text, Global::SetCurrencyShow(GameManager::PlayerData()->m_gold));
        EXPECT_EQ(t.Find<Text>("UI_Main", "m_DiamondNum")->text, std::to_string(GameManager::PlayerData()->m_diamond));
    }

    bool IsInCity() {
        Ref<Node> bag = t.Find<Node>("UI_Main", "m_Bag");
        return bag && ClickObstacle(*bag).empty();
    }

    void Play(int presses) {
        constexpr int kLongestWait = 60 * 30;
        for (int i = 0; i < presses; ++i) {
            Step();
            CheckMoney();
            ASSERT_LT(m_stuck, kLongestWait) << "nothing could be clicked for a minute";
        }
    }

    void ReturnToCity() {  // once the servers work properly, clicks have to lead back to the city
        servers.Run("bad = false");
        for (int i = 0; i < 500 && !IsInCity(); ++i) {
            m_returning = true;
            Play(1);
        }
        ASSERT_TRUE(IsInCity());
        t.Click(t.Find<Node>("UI_Main", "m_Bag"));
        t.Until([] { return UIManager::isUIActive(UIFormConst::Bag); });
    }

private:
    std::mt19937 m_dice{seed};
    std::map<std::string, int> m_known;
    bool m_returning = false;
    int m_stuck = 0;  // frames since the last press
};
}  // namespace

TEST_P(MonkeyTest, CityStaysReachableAfterRandomClicks) {
    Play(300);
    ReturnToCity();
}
INSTANTIATE_TEST_SUITE_P(Seeds, MonkeyTest, testing::Range(0, 3));
