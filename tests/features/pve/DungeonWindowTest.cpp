/*
 * Plays the dungeon window through its own buttons and checks what it sent, what the player data
 * now holds and what it shows. Each test goes through Enter, which registers a team on the
 * scripted server and then opens the window from the main screen. From there Choose and Press act
 * as the player, while Lua given to Run changes the server's side or pushes messages to the
 * client. Floor() is the client's copy of the dungeon, which tests read after an action or change
 * directly to create a state that the window has not been told about.
 */
#include "battle/BattleController.h"
#include "platform/ui/Slider.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {
struct DungeonWindowTest : CityTest {
    // Sends a team whose first hero is by far the strongest, and runs a script on the server before opening the window.
    void Enter(const std::string& script = "") {
        // The script is appended to the same chunk, so it runs after the team is registered but
        // before the window opens. A handler that it replaces is therefore already in force for
        // the requests of the window.
        Run("game.DUNGEONHEROLIST { heroIdList = { 9008, 9002, 9003, 9004, 9001 } } " + script);
        t.Click(Main<Button>("m_DungeonBtn"));
        t.Run(1);
    }

    // Heroes are counted from 1, as in the messages, but list items from 0: Choose(2) clicks item
    // 1 and selects heroIndex 2.
    void Choose(int hero) {
        t.Click(t.Find<Button>("UI_RoleHeadItem", "m_SelectedBtn", hero - 1));
        t.Run(1);
    }

    using CityTest::Press;
    // Declaring this overload would hide those of the base class, so the using-declaration above
    // is needed for the two-argument call in its body and for the calls that name another window.
    void Press(const char* button) { Press("UI_DungeonPanel", button); }
    Ref<Button> ButtonOf(const char* button) { return t.Find<Button>("UI_DungeonPanel", button); }
    std::string Shown(const char* text) { return t.Find<Text>("UI_DungeonPanel", text)->text; }
    // Returns a reference into the player data, so a write through it changes what the client
    // knows without any message or event.
    static Dungeoninfo& Floor() { return Player().mDungeoninfo; }
};

// Fights on the server alone, before the window exists. The first hero has to be chosen once
// before the loop, and the loop ends only when a fight leaves a positive rewardid in the dungeon's
// base info.
const char* const kFightUntilTheMerchantComes = R"(
    game.DUNGEONCHOOSE { heroIndex = 1 }
    repeat
        game.DUNGEONFIGHT { heroIndex = 1 }
    until game.DUNGEONINFO().baseinfo.rewardid > 0)";
}  // namespace

TEST_F(DungeonWindowTest, FightingRequiresASelectedHero) {
    Enter();
    Look("Dungeon");
    EXPECT_FALSE(ButtonOf("m_FightingBtn")->interactable);
    EXPECT_FALSE(ButtonOf("m_SkipbattleBtn")->interactable);
    // Without a selected hero this press must do nothing. The same press opens the monster's
    // details further down, once Choose(1) has been accepted.
    Press("m_Monster");
    EXPECT_FALSE(t.Find<Node>("UI_DungeonPanel", "m_MonsterObj")->Active());

    Choose(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::DUNGEONCHOOSE), R"({"heroIndex":1})");
    EXPECT_TRUE(ButtonOf("m_FightingBtn")->interactable) << "a fight should be possible with the first hero selected";
    Look("DungeonChosen");
    Press("m_Monster");
    EXPECT_TRUE(t.Find<Node>("UI_DungeonPanel", "m_MonsterObj")->Active());
    SaveScreenshot("DungeonMonsters");
}

// The handlers are replaced only after Choose(2), so that the server accepts hero 2 and refuses
// everything later. The window then has to fall back to hero 2 and leave the skip option unmarked.
TEST_F(DungeonWindowTest, RefusedHeroSelectionIsReverted) {
    Enter();
    Choose(2);
    Run(R"(function game.DUNGEONCHOOSE() return refuse() end
           function game.DUNGEONSKIP() return refuse() end)");
    auto marked = [this](int hero) {
        return t.Find<Image>("UI_DungeonPanel", "m_ChosenList[" + std::to_string(hero - 1) + "]")->node().Active();
    };
    Choose(3);
    EXPECT_TRUE(marked(2));
    EXPECT_FALSE(marked(3));
    Press("m_SkipbattleBtn");
    EXPECT_FALSE(t.Find<Image>("UI_DungeonPanel", "m_Select")->node().Active());
}

TEST_F(DungeonWindowTest, SelectionWithALostResponseAppearsAfterAReconnect) {
    Enter();
    // Changes only the client's data, as if the server had accepted the hero but the window never
    // heard of it. The button must stay disabled until the reconnect event makes the window read
    // the data again.
    Floor().heroIndex = 2;
    EXPECT_FALSE(ButtonOf("m_FightingBtn")->interactable);
    GameManager::m_reconnectEvent.Raise();
    EXPECT_TRUE(ButtonOf("m_FightingBtn")->interactable);
}

TEST_F(DungeonWindowTest, LatePushUpdatesTheFloor) {
    // Has to come before Enter so that it also covers the selection of the hero. The purchase is
    // the one in BoughtItemDisappearsFromTheShop, and the count must still fall from 3 to 2.
    DelayUpdates();
    Enter();
    Choose(1);
    EXPECT_TRUE(ButtonOf("m_FightingBtn")->interactable);
    Press("m_ShopBtn");
    Press("UI_DungeonShopType", "m_Btn", 1);
    Press("UI_DungeonItem", "m_BuyBtn", 2);
    EXPECT_EQ(Shown("m_allCount"), "2");
}

TEST_F(DungeonWindowTest, MonsterMissingInTheTablesIsHidden) {
    Enter();
    auto isShown = [this](int monster) {
        return t.Find<Node>("UI_DungeonPanel", "m_MonsterList[" + std::to_string(monster) + "]")->Active();
    };
    EXPECT_TRUE(isShown(0) && isShown(1));
    // Lua counts from 1 and the widgets from 0, so enemylist[1] belongs to m_MonsterList[0]. Only
    // that monster may disappear; its neighbour shows that the rest of the list is still filled
    // in.
    Run(R"(local update = game.DUNGEONINFO()
           update.enemylist[1].tabId = 987654
           push('DUNGEONUPDATE', update))");
    EXPECT_FALSE(isShown(0));
    EXPECT_TRUE(isShown(1));
}

TEST_F(DungeonWindowTest, WindowFollowsTheDungeonsOpeningAndClosing) {
    Enter();
    Run("gm.dungeon()");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::DunFormation)) << "the player should select a new team";
    // The new team is registered by script instead of through the formation window, which
    // therefore only needs to be closed afterwards.
    Run("game.DUNGEONHEROLIST { heroIdList = { 9001 } }");
    Close(UIFormConst::DunFormation);
    Run(R"(local update = game.DUNGEONINFO()
           update.ttype = 2
           push('DUNGEONUPDATE', update))");
    EXPECT_TRUE(t.Find<Node>("UI_DungeonPanel", "m_UnopenedObj")->Active());
    Look("DungeonClosed");
    // The push with the reopened dungeon arrives while the battle window is open. Once that
    // closes, the dungeon window must show the new state and not the closed one it had before.
    Open(UIFormConst::Battle);
    Run("push('DUNGEONUPDATE', game.DUNGEONINFO())");
    Close(UIFormConst::Battle);
    EXPECT_FALSE(t.Find<Node>("UI_DungeonPanel", "m_UnopenedObj")->Active());
}

TEST_F(DungeonWindowTest, SkippedFightsLeadToTheNextFloor) {
    Enter();
    Choose(1);
    Press("m_SkipbattleBtn");
    // Stops as soon as the floor changes, and after nine fights at the latest, so that a lost run
    // ends in failed expectations instead of an endless loop.
    for (int fights = 0; fights < 9 && Floor().floor == 1; ++fights) {
        Press("m_FightingBtn");
        // An assertion rather than an expectation, because the button pressed below exists only in
        // the result window. With skipping turned on, that window must open without any battle
        // having been created.
        ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::BattleResultPanel); }));
        EXPECT_FALSE(BattleController::Active);
        t.Run(3);
        if (fights == 0) SaveScreenshot("DungeonResult");
        Press("UI_BattleResultPanel", "m_DungeonCloseBtn");
    }
    SaveScreenshot("DungeonWonPotion");
    // The won potion stays in the fight result while it is displayed and is cleared within the
    // next second, so the two checks must lie on either side of that wait. Reward 1 raises the
    // first entry of the list, from 2 potions to 3.
    EXPECT_EQ(Player().m_FightResult.DungeonFightinfo.rewardid, 1) << "the reward should be shown for a moment";
    t.Run(1);
    EXPECT_EQ(Player().m_FightResult.DungeonFightinfo.rewardid, 0);
    EXPECT_EQ(Shown("m_Floor"), "2");
    EXPECT_EQ(Shown("m_DrugsList[0].itemnum"), "3") << "the potion should be added to the two others";
}

TEST_F(DungeonWindowTest, PlayedFightReturnsToTheDungeon) {
    Enter();
    Choose(2);
    Press("m_FightingBtn");
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 30));
    // The team has five heroes, but only the chosen one goes into the battle.
    EXPECT_EQ(BattleController::Active->OurArmyActorList.size(), 1U);
    // The condition may read Active without checking it, since the assertion above has already
    // established that a battle exists.
    ASSERT_TRUE(t.Until([] { return BattleController::Active->m_BattleFinished; }, 300));
    t.Run(4);
    Press("UI_BattleResultPanel", "m_DungeonCloseBtn");
    ASSERT_TRUE(t.Until([] { return !BattleController::Active && UIManager::isUIActive(UIFormConst::DungeonPanel); }, 30));
    t.Run(2);
    // The slider runs from 0 to 1 and hpper from 0 to 100, so a hero left with 55 must give 0.55.
    // Index 1 is the second hero, the one that fought.
    EXPECT_EQ(t.Find<Slider>("UI_DungeonPanel", "HeroHpperSlider[1]")->Value(),
              static_cast<float>(Floor().heroList[1].hpper) / 100);
    SaveScreenshot("DungeonAfterFight");
}

TEST_F(DungeonWindowTest, NewPotionIsShownWithItsOwnIcon) {
    Enter();
    Close(UIFormConst::DungeonPanel);
    // Puts the fifth potion in the second position, so that position and potion no longer match.
    // Reward 2 is the entry at index 1, and its icon has to come from that entry rather than from
    // a fixed order.
    Floor().drugList[1] = Floor().drugList[4];
    Player().m_FightResult.DungeonFightinfo.rewardtype = 2;
    Player().m_FightResult.DungeonFightinfo.rewardid = 2;
    t.Click(Main<Button>("m_DungeonBtn"));
    // Half a second is short enough to catch the icon while the reward is still displayed. The
    // list is read a second later.
    t.Run(0.5);
    const Ref<Sprite> won = t.Find<Image>("UI_DungeonPanel", "m_GetDrugimg")->sprite;
    t.Run(1);
    EXPECT_EQ(won, t.Find<Image>("UI_DungeonPanel", "m_DrugsList[1].itemIcon")->sprite);
}

TEST_F(DungeonWindowTest, WonItemIsShownOnlyOnce) {
    Enter();
    Player().m_FightResult.DungeonFightinfo.rewardtype = 3;
    Player().m_FightResult.DungeonFightinfo.rewardid = 3;
    Player().m_FightResult.DungeonFightinfo.rewardnum = 2;
    // The reward is set once, before the loop. The first opening shows it and must use it up, so
    // that the second opening finds nothing to show.
    for (bool isShown : {true, false}) {
        Close(UIFormConst::DungeonPanel);
        t.Click(Main<Button>("m_DungeonBtn"));
        t.Run(1);
        EXPECT_EQ(UIManager::isUIActive(UIFormConst::MsgBox), isShown);
        Close(UIFormConst::MsgBox);
    }
}

TEST_F(DungeonWindowTest, MerchantSellsAPotion) {
    Enter(kFightUntilTheMerchantComes);
    EXPECT_EQ(Shown("m_DrugInfo"), "Pedlar");
    Look("DungeonMerchant");
    // With the merchant present, the button that otherwise shows the monster's details opens the
    // purchase box.
    Press("m_Monster");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::ItemBuyBox));
    Look("ItemBuyBox");
    // Adds up all kinds of potions, so the test does not depend on which one the merchant offers.
    const auto countPotions = [] {
        int count = 0;
        for (const Druglist& potion : Floor().drugList) count += potion.itemNum;
        return count;
    };
    const int before = countPotions();
    Press("ItemBuyBox", "m_BuyBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::DUNGEONBUY), R"({"type":1})");
    EXPECT_EQ(countPotions(), before + 1) << "the merchant should sell a potion";
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MsgBox)) << "the received potion should be shown";
    Close(UIFormConst::MsgBox);
    EXPECT_EQ(Floor().rewardid, 0);
    EXPECT_FALSE(t.Find<Node>("UI_DungeonPanel", "m_DrugInfoObj")->Active());
}

TEST_F(DungeonWindowTest, MerchantCanBeSkipped) {
    Enter(kFightUntilTheMerchantComes);
    // While the merchant waits, the fight button only sends the player onwards: no hero is sent,
    // and the offer is gone afterwards.
    Press("m_FightingBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::DUNGEONNEXT), "{}");
    EXPECT_EQ(Floor().rewardid, 0);
}

TEST_F(DungeonWindowTest, TapUsesAPotionAndALongPressDescribesIt) {
    Enter();
    Choose(2);
    auto potion = [this](int position) { return t.Find<Node>("UI_DungeonPanel", "m_DrugObj[" + std::to_string(position) + "]"); };
    // Keeps the finger down for 0.4 seconds, which is long enough for the description to open. The
    // caller has to release it.
    auto press = [&](int position) {
        t.Press(potion(position)->Get<Image>());
        t.Run(0.4);
    };
    press(0);
    EXPECT_EQ(TextOf("UI_DrugTips", "m_Title"), "Red potion");
    EXPECT_EQ(TextOf("UI_DrugTips", "m_Des"), "Gives back 30% health.");
    SaveScreenshot("DungeonPotion");
    t.Release();
    t.Run(0.3);
    EXPECT_FALSE(t.Find<Component>("UI_DungeonPanel", "m_TipsObj")->node().Active());
    // Releasing a long press must not count as a tap, or the question whether to use the potion
    // would appear here.
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));

    t.Click(potion(0));
    t.Run(0.5);
    Press("MsgBox", "m_OkBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::DUNGEONDRUG), R"({"type":1})");
    EXPECT_EQ(Floor().drugList[0].itemNum, 1);

    // Leaves only positions 0 and 1 in the data while the window still has a widget at position 4,
    // so pressing it must cope with an index beyond the end of the list.
    Floor().drugList.resize(2);
    press(4);
    EXPECT_FALSE(t.Find<Component>("UI_DungeonPanel", "m_TipsObj")->node().Active())
        << "there should be no tip for a missing potion";
    t.Release();
}

TEST_F(DungeonWindowTest, ElixirRevivesADeadHero) {
    Enter("game.DUNGEONCHOOSE { heroIndex = 2 }");
    // Sent directly, without the window. Type 3 is the potion at index 2, and the single one must
    // still be there after this attempt because no hero is dead.
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONDRUG, {{"type", 3}});
    t.Run(0.5);
    EXPECT_EQ(Floor().drugList[2].itemNum, 1) << "an elixir should not be used if no hero needs it";
    // The hero table in the answer belongs to the server's state, so changing it here is what
    // makes the second elixir find a dead hero.
    Run(R"(local hero = game.DUNGEONINFO().herolist[1]
           hero.dead = 1
           hero.hpper = 0)");
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONDRUG, {{"type", 3}});
    t.Run(0.5);
    EXPECT_EQ(Floor().drugList[2].itemNum, 0);
    EXPECT_EQ(Floor().heroList[0].dead, 0);
    EXPECT_EQ(Floor().heroList[0].hpper, 100);
}

TEST_F(DungeonWindowTest, BoughtItemDisappearsFromTheShop) {
    Enter();
    Press("m_ShopBtn");
    SaveScreenshot("DungeonShops");
    Press("UI_DungeonShopType", "m_Btn", 1);
    SaveScreenshot("DungeonShop");
    EXPECT_EQ(Shown("m_allCount"), "3");
    Press("UI_DungeonItem", "m_BuyBtn", 2);
    // The two button indexes are sent differently: shop button 1 becomes shoptype 2, while
    // purchase button 2 is sent as index 2.
    EXPECT_EQ(Sent(GAME_MSG_ID::DUNGEONBUY), R"({"type":2,"shoptype":2,"index":2})");
    EXPECT_EQ(Shown("m_allCount"), "2");
}

TEST_F(DungeonWindowTest, RefusedPurchaseExplainsTheReason) {
    Enter("game.DUNGEONBUY = function() return { code = 5295, codeParam = '1151' } end");
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONBUY, {{"type", 1}});
    t.Run(0.5);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::MsgBox));
    // The number in codeParam must be replaced by its text in the message, which appears without a
    // message box.
    EXPECT_THAT(t.Texts(), Contains("Reach level Dungeon"));
}

TEST_F(DungeonWindowTest, RewardsOfClearedFloorsAreListed) {
    // The replacement comes after Enter has registered the team, so only the next team sent gets
    // the rewards. All 13 share one item, and their amounts run from 1 to 13, so finding both ends
    // shows that the list is complete.
    Enter(R"(
        function game.DUNGEONHEROLIST()
            local rewards = {}
            for i = 1, 13 do rewards[i] = { itemid = 20101, itemnum = i } end
            return { code = 0, cleartype = 1, rewardlist = rewards }
        end)");
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONHEROLIST, {{"heroIdList", std::vector<std::int64_t>{9001}}});
    t.Run(0.5);
    Open(UIFormConst::Battle);  // hides the window before the rewards are shown
    Close(UIFormConst::Battle);
    t.Run(2.5);
    EXPECT_THAT(t.Texts(), IsSupersetOf({"1", "13"}));
    Look("DungeonCleared");
    Press("m_SweepAwakeClose");
    Press("m_RankBtn");
    EXPECT_THAT(t.Texts(), IsSupersetOf({"Juno", "Abyss", "03:12", "Iris"}));
    SaveScreenshot("DungeonRanks");
}
