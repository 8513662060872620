// Clicks at random from the login on, while the servers respond late, twice, incompletely, with an error or not at all, or close
// the connection. No click may cause an error in the log or lead to a screen without a way out, and the money on the screen has
// to be the player's. MONKEY=1000 ./test -R Monkey uses another random seed.
#include <random>

#include "battle/BattleController.h"
#include "core/SysDialog.h"
#include "features/guide/NewPlayer.h"
#include "platform/base/Format.h"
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
// Lua code that lets the servers fail at random while `is_faulty` is true. `test_seed` has to be set before.
constexpr const char* kFaultyServers = R"(
    -- These variables are not saved with the players' worlds.
    of_host.is_faulty = true
    of_host.test_seed = true

    local set_seed = math.randomseed
    function math.randomseed(number) set_seed(number or test_seed) end
    math.randomseed()

    local state = test_seed
    local function random(count) -- returns 1 to `count`; unlike math.random, it is not reset when a world is created
        state = state * 1103515245 + 12345 & 0x7fffffff
        return (state >> 16) % count + 1
    end

    local function remove_random_member(part)
        local keys = {}
        for key in pairs(part) do keys[#keys + 1] = key end
        if not keys[1] then return part end
        table.sort(keys, function(a, b) return tostring(a) < tostring(b) end)
        local key = keys[random(#keys)]
        part = copy(part)
        if type(part[key]) == "table" and random(2) == 1 then part[key] = remove_random_member(part[key])
        elseif part[1] ~= nil then table.remove(part, key)
        else part[key] = nil end
        return part
    end

    local incomplete_id -- id of the message that is sent without one of its members
    local repeated_id -- id of the message that is sent twice
    local send_unchanged = send
    function send(id, msg)
        local sent = msg
        if id == incomplete_id then sent = remove_random_member(msg) end
        send_unchanged(id, sent)
        if id == repeated_id then send_unchanged(id, msg) end
    end

    local answer_properly = answer
    local faults = {
        function() cut() end,
        function(server, msg) -- the connection breaks during the response
            cut(random(300))
            answer_properly(server, msg)
        end,
        function() end, -- no response
        function(server, msg) -- a late response
            wait(random(40))
            answer_properly(server, msg)
        end,
        function(server, msg) send(msg._id, refuse()) end,
        function(server, msg)
            incomplete_id = msg._id
            answer_properly(server, msg)
            incomplete_id = nil
        end,
        function(server, msg)
            repeated_id = msg._id
            answer_properly(server, msg)
            repeated_id = nil
        end,
    }

    function answer(server, msg)
        local fault = is_faulty and faults[random(50)] -- most requests are answered properly
        if fault then fault(server, msg)
        else answer_properly(server, msg) end
    end)";

struct MonkeyTest : PlayedWorld, GuideFollower, testing::WithParamInterface<int> {
    MonkeyTest() : GuideFollower(t) {
        Log::record = [record = Log::record](const std::string& text, Log::Level level) {
            std::fprintf(stderr, "%s\n", text.c_str());  // shows the steps that led to an error
            const std::string firstLine = text.substr(0, text.find('\n'));
            const bool isDueToIncompleteResponse =
                firstLine.find("document") != firstLine.npos || firstLine.ends_with("came without its report");
            record(text, isDueToIncompleteResponse ? Log::LevelWarning : level);
        };
        if (newcomer) InstallPhoneSimulator("newcomer");
        servers.Run(Format("guides = {0} test_seed = {1}", int{newcomer}, static_cast<int>(seed)) + kFaultyServers);
        Random::Seed(seed);
        Start();
        Wait("UI_LoginPanel", "m_PlacardCloseBtn");
        servers.Run("is_faulty = true");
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
    // Returns true for buttons that quit the program, and mostly for those that end the session.
    bool ShouldAvoid(const Node& node) {
        if (!node.Above<SysDialog>()) return false;
        const bool isQuitQuestion = HasText(Global::GetString(5074));
        if (isQuitQuestion) return node.name == "m_OkBtn";
        return node.name == "m_CancelBtn" && RandomIndex(4) > 0;
    }

    // Prefers elements with few clicks so far, or buttons that close a window while returning to the city.
    Ref<Node> ChooseNode(const std::vector<Ref<Node>>& all) {
        auto anyNode = [&] { return all[static_cast<std::size_t>(RandomIndex(all.size()))]; };
        Ref<Node> chosen = anyNode();
        for (int i = 0; i < 3; ++i) {
            const Ref<Node> other = anyNode();
            if (m_clicks[PathOf(*other)] < m_clicks[PathOf(*chosen)]) chosen = other;
        }
        if (!m_returning) return chosen;
        for (const Ref<Node>& node : all) {
            const bool isCloseButton = node->name.find("lose") != std::string::npos;  // "m_CloseBtn", "close"
            if (isCloseButton && RandomIndex(2) == 0) chosen = node;
        }
        return chosen;
    }

    bool PressSomething() {  // returns false for input that does not count as progress
        std::vector<Ref<Node>> all = ClickableNodes();
        std::erase_if(all, [this](const Ref<Node>& node) { return ShouldAvoid(*node); });
        if (RandomIndex(all.size() + 1) == 0) return TapOutside();
        const Ref<Node> node = ChooseNode(all);
        const std::string path = PathOf(*node);
        Log::Info("the monkey presses " + path);
        ++m_clicks[path];
        if (m_clicks[path] > 3) m_returning = true;  // this window has little left to try
        if (IsInCity()) m_returning = false;
        const bool isInputField = static_cast<bool>(node->Get<InputField>());
        Tap(node);
        if (isInputField) TypeSomething();
        return !isInputField;
    }

    void TypeSomething() {
        constexpr std::array kTexts{"-1", "99999999999", "<b>", "\b\b7"};
        Input::FeedText(kTexts[static_cast<std::size_t>(RandomIndex(kTexts.size()))]);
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
        const Vec2 from = anywhere();
        const Vec2 to = anywhere();
        t.Press(from);
        for (int part = 1; part <= 4; ++part) t.Move(glm::mix(from, to, 0.25F * static_cast<float>(part)));
        t.Release();
    }

    bool TapOutside() {  // closes tips
        t.Press(Vec2(5, static_cast<float>(Screen::height) / 2));
        t.Release();
        return false;
    }

    void LetTimePass() {  // up to more than a day
        constexpr std::array kSeconds{20, 700, 90000};
        Clock::Advance(kSeconds[static_cast<std::size_t>(RandomIndex(kSeconds.size()))]);
    }

    void Step() {
        const int action = RandomIndex(40);
        if (action == 0) LetTimePass();
        else if (action == 1) Swipe();
        else if (action == 2) t.Key(Keys::Escape);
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
        servers.Run("is_faulty = false");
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
    std::map<std::string, int> m_clicks;  // by the path of the element
    bool m_returning = false;  // closes windows to return to the city
    int m_stuck = 0;  // frames since the last press
};
}  // namespace

TEST_P(MonkeyTest, CityStaysReachableAfterRandomClicks) {
    Play(300);
    ReturnToCity();
}

INSTANTIATE_TEST_SUITE_P(Seeds, MonkeyTest, testing::Range(0, 3));
