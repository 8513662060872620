#include "features/hero/summon/SummonWindow.h"

#include "features/hero/summon/SummonReceiveWindow.h"
#include "support/CityTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct SummonTest : CityTest {
    void OpenSummons() { Open(UIFormConst::Call); }
    void PressSummon(SummonKind kind, int button) { Press("UI_CallBtn", "mCallBtn", static_cast<int>(kind) * 2 + button); }
    std::string Price(int button) { return t.Find<Text>("UI_CallBtn", "mNeedNum", button)->text; }
    std::string Caption(int button) { return t.Find<Text>("UI_CallBtn", "mBtnDesc", button)->text; }

    bool Sees(std::string_view field, std::string_view of = "UI_CallResultWin") {
        return t.Find<Node>(of, field)->ActiveInScene();
    }

    int Heads() {
        int seen = 0;
        for (int i = 0; i < 10; ++i) seen += Sees("mAwardItemIcons[" + std::to_string(i) + "]");
        return seen;
    }

    void Reveal(double longest) {
        t.Until([this] { return Sees("btns"); }, longest);
    }
};
}  // namespace

TEST_F(SummonTest, FirstSummonIsFreeThenCostsTickets) {
    OpenSummons();
    EXPECT_THAT(CheckScreenSizes(t, "Summons"), IsEmpty());
    EXPECT_EQ(Caption(0), "Free");
    PressSummon(SummonKind::Normal, 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":3})");
    Reveal(5);
    SaveScreenshot("SummonOne");
    EXPECT_TRUE(Sees("mCenterItem"));
    EXPECT_TRUE(HasText(Global::TextOf(Player().m_Roles.back()->m_heroData->Name)));
    EXPECT_EQ(Heads(), 0);
    const auto before = Player().GetItemCount(8);
    Press("UI_CallResultWin", "m_leftBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":1})");
    EXPECT_EQ(Player().GetItemCount(8), before - 1);
    Reveal(5);
    Press("UI_CallResultWin", "mCloseBtn");
    EXPECT_TRUE(Sees("mWinObj", "UI_CallSelectTypeWin"));
    EXPECT_EQ(Price(0), "1");
    EXPECT_THAT(t.Find<Text>("UI_CallHeroAloneTable", "m_TimeDesc")->text, testing::HasSubstr("07:59:"));
    SaveScreenshot("SummonsWaiting");
    Run("local before = now function now() return before() + 8 * 3600 end");
    EXPECT_EQ(Caption(0), "Free");
}

TEST_F(SummonTest, SingleRareHeroIsRevealedAtItsPosition) {
    OpenSummons();
    Run("function game.CALLHERO() return { code = 0, heroTabId = { 5001 } } end");
    PressSummon(SummonKind::Normal, 0);
    ASSERT_TRUE(t.Until([this] { return Sees("bigRoot"); }, 5));
    const auto where = [this](const char* field) { return t.Find<Node>("UI_CallResultWin", field)->Pos().x; };
    EXPECT_NEAR(where("bigItem"), where("mCenterItem"), 1);
}

TEST_F(SummonTest, TenHeroesAppearOneByOneAndSummonCanBeRepeated) {
    OpenSummons();
    const auto owned = Player().m_Roles.size();
    PressSummon(SummonKind::Diamond, 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":8})");
    t.Run(2.2);
    SaveScreenshot("SummonRare");
    EXPECT_FALSE(Sees("btns"));
    Reveal(30);
    SaveScreenshot("SummonTen");
    EXPECT_EQ(Heads(), 10);
    EXPECT_EQ(Player().m_Roles.size(), owned + 10);
    Press("UI_CallResultWin", "m_rightBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":5})");
    EXPECT_EQ(Heads(), 0);  // the new heroes appear one by one
    Press("UI_CallResultWin", "mCloseBtn");  // closes the window before all of them are shown
    t.Run(3);
    EXPECT_FALSE(Sees("mWinObj"));
    EXPECT_TRUE(Sees("mWinObj", "UI_CallSelectTypeWin"));
}

TEST_F(SummonTest, DiamondsReplaceMissingTickets) {
    Run("set_player('diamond', 5000) add_item(9, 5 - item_count(9)) push('CALLHEROINFO', { tokenTime = 9, diamondTime = 9 })");
    OpenSummons();
    EXPECT_EQ(Price(2), "1");
    EXPECT_EQ(Price(3), "2200");
    PressSummon(SummonKind::Diamond, 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":7})");
    Press("UI_CallResultWin", "mCloseBtn");
    PressSummon(SummonKind::Diamond, 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":5})");
}

TEST_F(SummonTest, RefusedSummonKeepsPage) {
    OpenSummons();
    CallRecorder tips("TopTips", "ShowTopTips");
    PressSummon(SummonKind::Friendship, 1);  // the player has only ten points
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":10})");
    EXPECT_THAT(tips.First<int>(), ElementsAre(54));
    EXPECT_TRUE(Sees("mWinObj", "UI_CallSelectTypeWin"));
    Player().m_friendPoint = 77;
    GameManager::Manager()->TriggerReconnect();
    EXPECT_TRUE(HasText("77"));
    Press("UI_CallHeroPanel", "mCloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Call));
}

TEST_F(SummonTest, FullEnergyGivesHero) {
    OpenSummons();
    Press("HeroEnergyBar", "mGetHeroBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::HelpPanel));
    Close(UIFormConst::HelpPanel);
    Run("set_player('heroEnergy', 25) local energy = game.HEROENERGY function game.HEROENERGY() wait(0.5) return energy() end");
    EXPECT_EQ(t.Find<Text>("HeroEnergyBar", "mSliderNum")->text, "25/20");
    CallRecorder tips("TopTips", "ShowTopTips");
    for (int i = 0; i < 2; ++i) t.Click(t.Find<Component>("HeroEnergyBar", "mGetHeroBtn"));
    t.Run(2);
    EXPECT_THAT(tips.calls, IsEmpty()) << "a double tap should send one request";
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROENERGY), "{}");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox));
    EXPECT_EQ(t.Find<Text>("HeroEnergyBar", "mSliderNum")->text, "5/20");
}

TEST_F(SummonTest, ReceivedHeroesAndItemsAreListedWithAmounts) {
    CallReceiveWin::SetUI({1001, 1002, 2003, 3001, 4001, 5001, 6001}, {1, 2, 3, 4, 5, 6, 7}, true);
    t.Run(1);
    SaveScreenshot("ReceivedHeroes");
    EXPECT_TRUE(HasText("X1") && HasText("X2"));
    Close(UIFormConst::CallResWin);
    CallReceiveWin::SetUI({1, 2003, 20001}, {500, 2, 3}, false);
    t.Run(1);
    SaveScreenshot("ReceivedItems");
    EXPECT_TRUE(HasText("X500"));
    Press("CallReceiveWin", "m_CloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::CallResWin));
}

TEST_F(SummonTest, InterruptedRevealRestartsWhenWindowReappears) {
    OpenSummons();
    PressSummon(SummonKind::Diamond, 1);
    t.Run(2.2);
    auto window = UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::Call));
    window->Hiding();
    t.Run(1);
    Run("set_player('diamond', 4321)");
    window->Display();
    EXPECT_TRUE(HasText("4321"));
    Reveal(30);
    EXPECT_EQ(Heads(), 10);
}

TEST_F(SummonTest, OnlyOneSummonIsSentUntilResponse) {
    Run("add_item(9, 100) local call = game.CALLHERO function game.CALLHERO(msg) wait(1.5) return call(msg) end");
    Open(UIFormConst::Call);
    const auto had = Player().GetItemCount(9);
    const Ref<Component> ten = t.Find("UI_CallBtn", "mCallBtn", 3);
    t.Click(ten);
    t.Run(0.3);
    servers->Run("push('UPDATE_PLAYER_INFO', { gold = 5 })");
    t.Run(0.3);
    t.Click(ten);
    t.Click(t.Find("UI_CallBtn", "mCallBtn", 2));  // another kind of summon
    Press("UI_CallHeroPanel", "mCloseBtn");
    t.Run(5);
    EXPECT_EQ(had - Player().GetItemCount(9), 10);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::CallResWin));
}
