#include <random>

#include "battle/BattleController.h"
#include "core/NetWait.h"
#include "core/SysDialog.h"
#include "platform/base/Log.h"
#include "platform/device/Screen.h"
#include "platform/ui/InputField.h"
#include "support/CityTest.h"
#include "support/Pressable.h"

// Somebody who presses whatever can be pressed, while the line to the servers is bad. Nothing may be logged as an error by that
// (each test looks after it), and the player always gets on.
namespace {
constexpr const char* kBadLine = R"(
    local answer_well = answer
    function answer(server, msg)
        local way = trouble
        if server ~= "game" or msg._id == ids.game.ENTER_GAME then return answer_well(server, msg) end
        trouble = nil
        if way == "lost" then return end
        if way == "cut" then return cut() end
        if way == "late" then wait(3) end
        return answer_well(server, msg)
    end)";

struct MonkeyTest : CityTest, testing::WithParamInterface<unsigned> {
    MonkeyTest() { servers->Run(kBadLine + std::string(" math.randomseed(") + std::to_string(GetParam()) + ")"); }
    int Dice(std::size_t sides) { return static_cast<int>(m_dice() % sides); }

    // ---- What it does
    static bool LeadsOut(const Node& node) {  // to the login, where this test ends
        const bool dialog = static_cast<bool>(node.Above<SysDialog>());
        for (Ref<Node> n(const_cast<Node*>(&node)); n; n = n->Parent())
            if (n->name.starts_with("UI_OptionHelpPanel")) return true;
        return dialog && node.name == "m_CancelBtn";
    }
    void PressSomething() {
        std::vector<Ref<Node>> all = Pressable();
        std::erase_if(all, [](const Ref<Node>& node) { return LeadsOut(*node); });
        if (all.empty() || Dice(10) == 0) return TapBeside();
        Ref<Node> node = all[static_cast<std::size_t>(Dice(all.size()))];
        for (int i = 0; i < 3; ++i)  // what it does not know yet draws it
            if (Ref<Node> other = all[static_cast<std::size_t>(Dice(all.size()))]; m_known[other->name] < m_known[node->name]) node = other;
        ++m_known[node->name];
        Log::Info("the monkey presses " + node->name);
        const bool typed = static_cast<bool>(node->Get<InputField>());
        t.Click(node);
        if (typed) Input::FeedText(std::array{"-1", "99999999999", "<b>", "\b\b7"}[static_cast<std::size_t>(Dice(4))]);
    }
    void TapBeside() {  // closes a tip
        t.Press(Vec2(5, static_cast<float>(Screen::height) / 2));
        t.Release();
    }
    void MakeTrouble() {
        const std::string way = std::array{"late", "lost", "cut"}[static_cast<std::size_t>(Dice(3))];
        Log::Info("the next answer: " + way);
        servers->Run("trouble = '" + way + "'");
    }
    void Step() {
        const int what = Dice(30);
        if (what == 0) Clock::Turn(std::array{20, 700, 90000}[static_cast<std::size_t>(Dice(3))]);
        else if (what < 4) MakeTrouble();
        else PressSomething();
        t.Step(1 + Dice(20));
    }

    // ---- What always holds
    void CheckMoney() {
        Ref<Text> gold = Main<Text>("m_GoldNum");
        if (!gold || BattleController::Active) return;
        EXPECT_EQ(gold->text, Global::SetCurrencyShow(Player().m_gold));
        EXPECT_EQ(Main<Text>("m_DiamondNum")->text, std::to_string(Player().m_diamond));
    }
    static bool Asked() { return SysDialog::mInstance->node().Active(); }
    void AnswerTheLine() {  // the time-outs lead to an answer, or to the question whether to connect again
        t.Run(4);
        t.Until(
            [this] {
                if (Asked()) t.Click(t.Find("SysDialog", "m_OkBtn"));
                return !Asked() && !GameManager::GameNet()->iswaiting();
            },
            100);
        EXPECT_FALSE(NetWait::Shown());
    }
    void GoHome() {
        servers->Run("trouble = nil");
        AnswerTheLine();
        if (BattleController::Active) BattleController::Active->OnBattleExit();
        t.Until([] { return !BattleController::Active && !LoadScene::Active->node().Active(); }, 30);
        t.Run(1);
        for (std::vector<int> shown; (shown = UIManager::GetInstance()->Shown()).size() > 1; t.Step(5)) UIManager::CloseUIForms(shown.back());
        t.Run(1);
    }

private:
    std::mt19937 m_dice{GetParam()};
    std::map<std::string, int> m_known;
};
}  // namespace

TEST_P(MonkeyTest, FindsTheCityAsItWasAfterPressingEverythingOnABadLine) {
    for (int i = 0; i < 120; ++i) {
        Step();
        CheckMoney();
    }
    GoHome();
    CheckMoney();
    Press("UI_Main", "m_Bag");
    t.Until([] { return UIManager::isUIActive(UIFormConst::Bag); });
}
INSTANTIATE_TEST_SUITE_P(Seeds, MonkeyTest, testing::Range(1U, 9U));
