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

    bool IsResultVisible(std::string_view field) { return IsVisible("UI_CallResultWin", field); }
    bool IsFirstPageOpen() { return IsVisible("UI_CallSelectTypeWin", "mWinObj"); }

    int VisibleHeroes() {  // of ten
        int count = 0;
        for (int i = 0; i < 10; ++i)
            if (IsResultVisible("mAwardItemIcons[" + std::to_string(i) + "]")) ++count;
        return count;
    }

    // Waits until all heroes of a summon are shown.
    void WaitForResult(double timeout) {
        t.Until([this] { return IsResultVisible("btns"); }, timeout);
    }
};
}  // namespace

TEST_F(SummonTest, FirstSummonIsFreeThenCostsTickets) {
    OpenSummons();
    EXPECT_THAT(CheckScreenSizes(t, "Summons"), IsEmpty());
    EXPECT_EQ(Caption(0), "Free");
    PressSummon(SummonKind::Normal, 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":3})");
    WaitForResult(5);
    SaveScreenshot("SummonOne");
    EXPECT_TRUE(IsResultVisible("mCenterItem"));
    EXPECT_TRUE(HasText(Global::TextOf(Player().m_Roles.back()->m_heroData->Name)));
    EXPECT_EQ(VisibleHeroes(), 0);
    const auto before = Player().GetItemCount(8);
    Press("UI_CallResultWin", "m_leftBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":1})");
    EXPECT_EQ(Player().GetItemCount(8), before - 1);
    WaitForResult(5);
    Press("UI_CallResultWin", "mCloseBtn");
    EXPECT_TRUE(IsFirstPageOpen());
    EXPECT_EQ(Price(0), "1");
    EXPECT_THAT(t.Find<Text>("UI_CallHeroAloneTable", "m_TimeDesc")->text, testing::HasSubstr("07:59:"));
    SaveScreenshot("SummonsWaiting");
    Run("local start = now function now() return start() + 8 * 3600 end");  // eight hours later
    EXPECT_EQ(Caption(0), "Free");
}

TEST_F(SummonTest, SingleRareHeroIsRevealedAtItsPosition) {
    OpenSummons();
    Run("function game.CALLHERO() return { code = 0, heroTabId = { 5001 } } end");
    PressSummon(SummonKind::Normal, 0);
    ASSERT_TRUE(t.Until([this] { return IsResultVisible("bigRoot"); }, 5));
    const auto position = [this](const char* field) { return t.Find<Node>("UI_CallResultWin", field)->Pos().x; };
    EXPECT_NEAR(position("bigItem"), position("mCenterItem"), 1);
}

TEST_F(SummonTest, TenHeroesAppearOneByOneAndSummonCanBeRepeated) {
    OpenSummons();
    const auto owned = Player().m_Roles.size();
    PressSummon(SummonKind::Diamond, 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":8})");
    t.Run(2.2);
    SaveScreenshot("SummonRare");
    EXPECT_FALSE(IsResultVisible("btns"));
    WaitForResult(30);
    SaveScreenshot("SummonTen");
    EXPECT_EQ(VisibleHeroes(), 10);
    EXPECT_EQ(Player().m_Roles.size(), owned + 10);
    Press("UI_CallResultWin", "m_rightBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::CALLHERO), R"({"callType":5})");
    EXPECT_EQ(VisibleHeroes(), 0);  // the new heroes appear one by one
    Press("UI_CallResultWin", "mCloseBtn");  // closes the window before all of them are shown
    t.Run(3);
    EXPECT_FALSE(IsResultVisible("mWinObj"));
    EXPECT_TRUE(IsFirstPageOpen());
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
    EXPECT_TRUE(IsFirstPageOpen());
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
    Run("set_player('heroEnergy', 25)");
    DelayRequests("HEROENERGY", 0.5);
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
    WaitForResult(30);
    EXPECT_EQ(VisibleHeroes(), 10);
}

TEST_F(SummonTest, OnlyOneSummonIsSentUntilResponse) {
    Run("add_item(9, 100)");
    DelayRequests("CALLHERO", 1.5);
    Open(UIFormConst::Call);
    const auto oldTickets = Player().GetItemCount(9);
    const Ref<Component> summonTen = t.Find("UI_CallBtn", "mCallBtn", 3);
    const Ref<Component> summonOne = t.Find("UI_CallBtn", "mCallBtn", 2);
    t.Click(summonTen);
    t.Run(0.3);
    RemoveWaitingOverlay();
    t.Run(0.3);
    t.Click(summonTen);
    t.Click(summonOne);
    Press("UI_CallHeroPanel", "mCloseBtn");
    t.Run(5);
    EXPECT_EQ(oldTickets - Player().GetItemCount(9), 10);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::CallResWin));
}
