#include "features/hero/tree/ProphetTreeWindow.h"

#include "platform/base/Format.h"
#include "support/CityTest.h"
#include "ui/carousel/Ellipse.h"
#include "ui/cells/UI_RoleHeadItem.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct ProphetTreeTest : CityTest {
    void SetUp() override { Open(UIFormConst::ProphetTreePanel); }
    std::vector<Ref<UI_RoleHeadItem>> Heads() { return t.Find("ProphetTreePanel")->node().Below<UI_RoleHeadItem>(); }
    bool HasOffer() { return t.Find<Component>("TreeReplacePage", "m_SaveBtn")->node().ActiveInScene(); }

    // Selects the first hero that can be replaced.
    Shared<S_Role> ChooseFirst() {
        Press("ProphetTreePanel", "mReplaceTog");
        Press("TreeReplacePage", "m_SelectBtn");
        auto hero = Heads().front()->mItemInfo();
        t.Click(Heads().front()->m_SelectedBtn);
        t.Run(1);
        return hero;
    }
};
}  // namespace

TEST_F(ProphetTreeTest, SummonsComeFromFrontCamp) {
    EXPECT_THAT(CheckScreenSizes(t, "ProphetTree"), IsEmpty());
    Press("TreeSummonPage", "m_SummonBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROSUMMON), R"({"group":1,"count":1})");
    SaveScreenshot("ProphetTreeOne");
    Press("TreeSummonPage", "m_GetItemOKBtn");
    Ellipse2::mInstance->RightButtonEvent();
    t.Run(0.2);
    t.Click(t.Find<Component>("TreeSummonPage", "m_SummonTenBtn"));  // while the ring is turning
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROSUMMON), R"({"group":1,"count":1})");
    t.Run(1);
    Press("TreeSummonPage", "m_SummonTenBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROSUMMON), Format(R"({"group":{0},"count":10})", Ellipse2::mInstance->FrontCamp()));
    EXPECT_NE(Ellipse2::mInstance->FrontCamp(), 1);
    t.Run(1);
    SaveScreenshot("ProphetTreeTen");
    Press("TreeSummonPage", "m_GetItemOKBtn");
    EXPECT_EQ(t.Find<Text>("HeroEnergyBar", "mSliderNum")->text, "22/20");
    Press("HeroEnergyBar", "mGetHeroBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::TREEHEROENERGY), "{}");
    EXPECT_EQ(t.Find<Text>("HeroEnergyBar", "mSliderNum")->text, "2/20");
}

TEST_F(ProphetTreeTest, ResultIsShownAfterWindowHasClosed) {
    DelayRequests("HEROSUMMON", 1);
    t.Click(t.Find("TreeSummonPage", "m_SummonBtn"));
    RemoveWaitingOverlay();
    t.Run(0.3);
    Press("ProphetTreePanel", "m_CloseBtn");
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::CallResWin));
}

TEST_F(ProphetTreeTest, OfferIsAcceptedOrDeclined) {
    Run("add_item(11, 500)");
    Press("ProphetTreePanel", "mReplaceTog");
    Press("TreeReplacePage", "m_ReplaceBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROREPLACE), "");  // not sent without a selected hero
    Press("TreeReplacePage", "m_SelectBtn");
    for (int i = 0; i < 2; ++i) t.Click(t.Find("TreeReplacePage", "m_ChooseBtn"));  // a double tap opens the filter, too
    t.Run(0.5);
    EXPECT_TRUE(t.Find<Node>("TreeReplacePage", "m_ChooseObj")->ActiveInScene());
    SaveScreenshot("ProphetTreeHeroes");
    Press("TreeReplacePage", "m_SelectBtn");
    auto hero = ChooseFirst();
    SaveScreenshot("ProphetTreeChosen");
    Press("TreeReplacePage", "m_ReplaceBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROREPLACE), Format(R"({"heroId":{0}})", hero->m_guid));
    t.Run(1);
    EXPECT_THAT(CheckScreenSizes(t, "ProphetTreeOffer"), IsEmpty());
    Press("ProphetTreePanel", "m_CloseBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox));
    Press("MsgBox", "m_CancelBtn");
    EXPECT_TRUE(HasOffer());
    Press("TreeReplacePage", "m_CancelBtn");
    EXPECT_FALSE(HasOffer());
    Press("TreeReplacePage", "m_ReplaceBtn");
    const int before = hero->m_tabId;
    Press("TreeReplacePage", "m_SaveBtn");
    EXPECT_NE(hero->m_tabId, before);
    EXPECT_EQ(Sent(GAME_MSG_ID::REPLACESAVE), Format(R"({"heroId":{0},"tabId":{1}})", hero->m_guid, hero->m_tabId));
    SaveScreenshot("ProphetTreeSaved");
    Close(UIFormConst::MsgBox);
    Press("ProphetTreePanel", "m_CloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ProphetTreePanel));
}

TEST_F(ProphetTreeTest, NewHeroIsShownWithLateUpdates) {
    Run("add_item(11, 500)");
    DelayUpdates();
    const auto hero = ChooseFirst();
    Press("TreeReplacePage", "m_ReplaceBtn");
    Press("TreeReplacePage", "m_SaveBtn");
    const Ref<Image> head = t.Find<Image>("UI_HeroHeadGridItem", "m_HeroIcon");
    EXPECT_THAT(hero->m_heroData->HeroCard, testing::EndsWith("/" + head->sprite->name));
}

TEST_F(ProphetTreeTest, SecondPressOnSaveIsIgnoredUntilResponse) {
    Run("add_item(11, 500)");
    DelayRequests("REPLACESAVE", 3);
    const auto hero = ChooseFirst();
    Press("TreeReplacePage", "m_ReplaceBtn");
    const int before = hero->m_tabId;
    CallRecorder tips("TopTips", "ShowTopTips");
    for (int i = 0; i < 2; ++i) {
        t.Click(t.Find("TreeReplacePage", "m_SaveBtn"));
        t.Run(1.5);
    }
    t.Run(4);
    EXPECT_NE(hero->m_tabId, before);
    EXPECT_THAT(tips.calls, IsEmpty()) << "the server would refuse a second request";
}

TEST_F(ProphetTreeTest, LateOfferSelectsItsHeroAgain) {
    Run("add_item(11, 500)");
    DelayRequests("HEROREPLACE", 3);
    auto hero = ChooseFirst();
    Press("TreeReplacePage", "m_ReplaceBtn");
    RemoveWaitingOverlay();
    t.Run(0.5);
    Press("TreeReplacePage", "m_SelectBtn");
    const auto other = Heads().at(1)->mItemInfo();
    t.Click(Heads().at(1)->m_SelectedBtn);
    t.Run(4);
    ASSERT_NE(other, hero);
    ASSERT_TRUE(HasOffer());
    const int before = hero->m_tabId;
    Press("TreeReplacePage", "m_SaveBtn");
    EXPECT_NE(hero->m_tabId, before) << "the player has paid for the offer, so saving should work";
}

TEST_F(ProphetTreeTest, ReplacingWithoutSelectionShowsMessage) {
    Press("ProphetTreePanel", "mReplaceTog");
    t.Click(t.Find("TreeReplacePage", "m_ReplaceBtn"));
    t.Run(0.3);
    EXPECT_TRUE(HasText(Global::TextOf(2099029)));
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROREPLACE), "");
}

TEST_F(ProphetTreeTest, OfferIsAnotherHeroAndRefusalIsFree) {
    Run(R"(add_item(11, 5000)
        for _, hero in ipairs(heroes) do
            for _ = 1, 5 do -- offers are random
                local before = item_count(11)
                local response = game.HEROREPLACE { heroId = hero.heroId }
                assert(response.tabId ~= hero.tabId, "the offer is the same hero")
                assert(response.code == 0 or item_count(11) == before, "a refused offer has a price")
            end
        end)");
}

TEST_F(ProphetTreeTest, GoneHeroIsDeselectedAfterReconnect) {
    auto hero = ChooseFirst();
    Player().DelRole(hero->m_guid);
    GameManager::Manager()->TriggerReconnect();
    Press("TreeReplacePage", "m_ReplaceBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROREPLACE), "");
}

TEST_F(ProphetTreeTest, AcceptedOfferEndsEvenWithLostResponse) {
    Run("add_item(11, 500)");
    auto hero = ChooseFirst();
    const int offered = hero->m_tabId == 4001 ? 4002 : 4001;
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel, {RefreshProphetTree::ShowGetHero, offered});
    GameManager::Manager()->TriggerReconnect();
    EXPECT_TRUE(HasOffer());
    hero->m_tabId = offered;  // accepted
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(HasOffer());
    Press("ProphetTreePanel", "m_CloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ProphetTreePanel));
}

TEST_F(ProphetTreeTest, ClosingWithPendingOfferNeedsConfirmation) {
    ChooseFirst();
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel, {RefreshProphetTree::ShowGetHero, 4001});
    Press("ProphetTreePanel", "m_CloseBtn");
    Press("MsgBox", "m_OkBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ProphetTreePanel));
    Open(UIFormConst::ProphetTreePanel);
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel, {RefreshProphetTree::ShowGetHero, 4001});  // a late response
    Press("ProphetTreePanel", "mReplaceTog");
    EXPECT_FALSE(HasOffer());
    Press("ProphetTreePanel", "m_CloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ProphetTreePanel));
}
