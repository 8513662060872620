/*
 * Checks the island, where buildings produce goods over time, and the isles that are fought, swept
 * or looted from there. The tests press the windows' buttons and compare the messages sent, the
 * player's building and isle lists and the visible texts. Lua handlers are often wrapped or
 * replaced to make a respawn, a refusal or a slow answer happen at a known moment, and this has to
 * be done before the window sends the request concerned. Several tests concern windows that are
 * covered, outdated or waiting, and check that each request is sent once and at the right time.
 */
#include "battle/BattleController.h"
#include "features/pve/island/Island.h"
#include "platform/base/Format.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct IslandTest : CityTest {
    // Tells three cases apart: -1 if the position has no slot yet, 0 if the slot is empty, and
    // otherwise the table id of the building, such as 3001.
    int BuildingAt(int pos) const {
        for (const auto& building : Player().mIslandBaseInfo.mBuildList)
            if (building->mPos == pos) return building->mTabId;
        return -1;
    }

    // Shares its name with the Island used in Island::Building. That call still works inside the
    // fixture, because a name before :: is looked up without regard to functions.
    std::string Island(const char* field) { return t.Find<Text>("UI_IslandMainPanel", field)->text; }
    std::string Stamina() { return Island("mFightCostNum"); }
    // Position 0 is the main tower, which has its own button, so the mine at position 1 is button
    // 0.
    void PressMine(int pos) { Press("UI_IslandBuildingMine", "mSelectedMineBtn", pos - 1); }

    // Wraps the server's handler and changes only the respawn time, so the rest of the answer
    // stays real. Lua counts from 1 and the first entry has position 0, so isleList[2] is the isle
    // at position 1. Call it before opening the window that requests the list.
    void LetFirstIsleRespawnAfter(int seconds) {
        Run(Format(R"(local original = game.FIELDBASEINFO
                      function game.FIELDBASEINFO(msg)
                          local response = original(msg)
                          response.isleList[2].reftime = {0}
                          return response
                      end)",
                   seconds));
    }

    // Expects the formation window to be open already. The pause after each click lets the hero
    // take a place before the next one is clicked.
    void FightWith(std::initializer_list<int> heroes) {  // indexes in the list of the open formation window
        for (int hero : heroes) {
            t.Click(t.Find<Node>("UI_FormationHeroListItem", "mHeroHead", hero));
            t.Run(0.5);
        }
        Press("UI_BattleFormationWin", "m_BattleBtn");
    }
};
}  // namespace

TEST_F(IslandTest, MineCanBeBuiltUpgradedAndDemolished) {
    Open(UIFormConst::IslandMain);
    Look("Island");
    PressMine(3);
    Look("IslandChoice");
    // The second choice is sent as type 3, and the building created from it is 3001.
    Press("UI_IslandChooseBuildItem", "mSelectedBtn", 1);
    Press("UI_IslandChoosePanel", "mCreateBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDCREATEBUILD), R"({"pos":3,"type":3})");
    EXPECT_EQ(BuildingAt(3), 3001);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::IslandBuildChoose));

    PressMine(1);
    Look("IslandBuilding");
    Press("UI_IslandLevelUpPanel", "mRedBtn");
    EXPECT_EQ(BuildingAt(1), 2002);
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("Lv.2 ")));
    // The second upgrade must be refused with a text that names level 3, and the building stays as
    // it is.
    Press("UI_IslandLevelUpPanel", "mGrayBtn2");
    EXPECT_THAT(t.Texts(), Contains(Format(Global::GetString(5520), 3))) << "the level of the main tower should be too low";
    const auto gold = Player().m_gold;
    Press("UI_IslandLevelUpPanel", "mGetCostBtn");
    EXPECT_GT(Player().m_gold, gold);
    Press("UI_IslandLevelUpPanel", "mGreenBtn");
    Press("MsgBox", "m_OkBtn");
    // Demolishing leaves an empty slot, which is 0 here. A result of -1 would mean that the slot
    // itself had vanished.
    EXPECT_EQ(BuildingAt(1), 0);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::IslandBuildLevelUp));
}

TEST_F(IslandTest, LatePushUpdatesTheBuildings) {
    Open(UIFormConst::IslandMain);
    DelayUpdates();
    PressMine(3);
    Press("UI_IslandChoosePanel", "mCreateBtn");
    // Pressing the same mine shows what the client believes: the upgrade window opens for a
    // building and the choice window for an empty slot. The test uses this after building and
    // again after demolishing.
    PressMine(3);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::IslandBuildLevelUp)) << "the new mine should exist";
    Press("UI_IslandLevelUpPanel", "mRedBtn");
    EXPECT_THAT(t.Texts(), Contains(HasSubstr("Lv.2 ")));
    Press("UI_IslandLevelUpPanel", "mGreenBtn");
    Press("MsgBox", "m_OkBtn");
    PressMine(3);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::IslandBuildChoose)) << "the mine should have been demolished";
}

TEST_F(IslandTest, WindowOfADemolishedBuildingClosesBehindItsTip) {
    Open(UIFormConst::IslandMain);
    PressMine(1);
    Press("UI_IslandLevelUpPanel", "mCurDetailBtn");
    // The building disappears while its tip covers the upgrade window. When the tip closes, the
    // window below must notice that its building is gone and close as well.
    Run("game.FIELDREMOVEBUILD { pos = 1 }");
    Close(UIFormConst::HomelandBuildAttrDesc);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::IslandBuildLevelUp));
}

TEST_F(IslandTest, LateResponseKeepsAnotherBuildingsWindowOpen) {
    Open(UIFormConst::IslandMain);
    PressMine(1);
    // Both responses concern other positions than the open mine at 1, so neither may close its
    // window or change the position it sends. The same is checked below for position 4 while the
    // choice for position 3 is open.
    Run(R"(push('FIELDBUILDUPLEVEL', { code = 0, pos = 0 })
           push('FIELDREMOVEBUILD', { code = 0, pos = 2, itemIdList = {}, itemNumList = {} }))");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::IslandBuildLevelUp));
    Press("UI_IslandLevelUpPanel", "mRedBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDBUILDUPLEVEL), R"({"pos":1})");
    Press("UI_IslandLevelUpPanel", "mCloseBtn");
    PressMine(3);
    Run("push('FIELDCREATEBUILD', { code = 0, pos = 4 })");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::IslandBuildChoose));
}

TEST_F(IslandTest, UpgradingTheMainTowerUnlocksBuildingSlots) {
    Open(UIFormConst::IslandMain);
    EXPECT_EQ(BuildingAt(5), -1);
    Press("UI_IslandBuildingMainTower", "mSelectedBtn");
    Press("UI_IslandLevelUpPanel", "mRedBtn");
    EXPECT_EQ(BuildingAt(0), 1003);
    // Slots 5 and 15 go from missing to empty, which is why the result is 0 here and was -1 for
    // slot 5 before the upgrade.
    for (const int pos : {5, 15}) EXPECT_EQ(BuildingAt(pos), 0);
    Close(UIFormConst::IslandBuildLevelUp);
    PressMine(5);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::IslandBuildChoose));
}

TEST_F(IslandTest, MinesKeepProducingWhileTheyArePolled) {
    Open(UIFormConst::IslandMain);
    // Freezes the server's clock so that only the loop moves it: 4320 steps of 10 seconds are
    // 43200 seconds, or 12 hours. Polling mine 1 must not use up the time of the others, and mine
    // 2, which is asked twice at the same moment, must keep its goods although no time passes in
    // between.
    Run(R"(local clock = now()
           now = function() return clock end
           game.FIELDRECEIVEALL()
           for _ = 1, 4320 do  -- a request every ten seconds for half a day
               clock = clock + 10
               game.FIELDUPDATEBUILD { pos = 1 }
           end
           game.FIELDUPDATEBUILD { pos = 2 }
           for _, pos in ipairs { 2, 4, 12 } do push('FIELDUPDATEBUILD', game.FIELDUPDATEBUILD { pos = pos }) end)");
    for (const int pos : {2, 4, 12}) EXPECT_GT(Island::Building(pos)->mProduce, 0) << pos;
}

TEST_F(IslandTest, CollectingFromAllMinesClearsTheRedPoint) {
    // The red point is not there at once, so the test waits before looking for it, and again after
    // the mines have been emptied.
    t.Run(2);
    EXPECT_TRUE(Main<Image>("mIslandRedpoint")->Enabled()) << "there should be a point for a full mine";
    Open(UIFormConst::IslandMain);
    Press("UI_IslandMainPanel", "mOneKeyBtn");
    t.Run(2);
    Close(UIFormConst::IslandMain);
    EXPECT_FALSE(Main<Image>("mIslandRedpoint")->Enabled());
}

TEST_F(IslandTest, BuildingTipShowsItsProductionRate) {
    Open(UIFormConst::IslandMain);
    PressMine(1);
    Press("UI_IslandLevelUpPanel", "mCurDetailBtn");
    Look("IslandBuildingTip");
    // At 2000 an hour, a storage of 20K is full after ten hours.
    EXPECT_EQ(TextOf("HomeLandBuildDescTip", "mVal"), "+2000/h\r\n20K\r\n") << "should show the rate and the storage";
}

TEST_F(IslandTest, StaminaCanBeCollectedOrBoughtAtARisingPrice) {
    Open(UIFormConst::IslandMain);
    Press("UI_IslandMainPanel", "mOneKeyBtn");
    // Collecting empties every building except the main tower at position 0. Its 34 are the
    // stamina, which is spent from there and is the number shown before the slash.
    for (const auto& building : Player().mIslandBaseInfo.mBuildList) EXPECT_EQ(building->mProduce, building->mPos == 0 ? 34 : 0);
    EXPECT_EQ(Stamina(), "34/70");
    t.Run(3);  // while the received items are shown
    // The price doubles from the first purchase to the second. Each one adds 20 stamina, so 34
    // becomes 54 and then 74, which shows that buying may exceed the limit of 70.
    for (const int price : {20, 40}) {
        const auto diamonds = Player().m_diamond;
        Press("UI_IslandMainPanel", "mTiliBtn");
        if (price == 20) Look("IslandStamina");
        EXPECT_THAT(t.Find<Text>("BuyItemHasMaxTip", "m_PriceDesc")->text, HasSubstr("/" + std::to_string(price)));
        Press("BuyItemHasMaxTip", "mBuyBtn");
        EXPECT_EQ(diamonds - Player().m_diamond, price);
    }
    EXPECT_EQ(Stamina(), "74/70");
}

TEST_F(IslandTest, IsleIsFoughtWithTheSelectedTeam) {
    Open(UIFormConst::IslandMain);
    Press("UI_IslandMainPanel", "mFightBtn");
    Look("Isles");
    Press("UI_IsleItem", "m_IsleIcon", 0);
    Look("Isle");
    Press("UI_IslandChallengePanel", "m_BossFightBtn");
    FightWith({0, 1});
    EXPECT_THAT(Sent(GAME_MSG_ID::FIELDFIGHT), HasSubstr(R"("pos":1)"));
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 2; }, 30));
    // The fight costs 5 stamina, which leaves 29 of the 34 in the main tower.
    EXPECT_EQ(Player().mIslandBaseInfo.mBuildList[0]->mProduce, 29);
}

TEST_F(IslandTest, IsleChestCanBeOpened) {
    Open(UIFormConst::HomelandChallengePanel);
    // Isle buttons are counted from 0 and positions from 1, so button 1 sends position 2. Position
    // 0 is the boss.
    Press("UI_IsleItem", "m_GoldIcon", 1);
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDBOX), R"({"pos":2})");
    EXPECT_TRUE(t.Find<Node>("UI_IsleItem", "m_GoldIcon1", 1)->Active()) << "the chest should be open while its content is shown";
    Press("MsgBox", "m_OneOkBtn");
    // Closing the box with the content ends the display of the open chest and brings the isle's
    // own icon back.
    EXPECT_TRUE(t.Find<Node>("UI_IsleItem", "m_IsleIcon", 1)->Active());
}

TEST_F(IslandTest, IsleBossCanBeSwept) {
    Open(UIFormConst::HomelandChallengePanel);
    Press("UI_HomelandChallengePanel", "m_Boss1Btn");
    Look("IsleBoss");
    Press("UI_IslandChallengePanel", "m_MopupBtn");
    // The number typed here must arrive as the count in the message, after the team has been
    // selected in the next window.
    t.Type(t.Find<Component>("ItemDealNoItem", "mInputItemNum"), "3");
    Press("ItemDealNoItem", "m_DealBtn");
    FightWith({0});
    EXPECT_THAT(Sent(GAME_MSG_ID::FIELDCLEARBOSS), HasSubstr(R"("count":3)"));
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::MopupAwardPanel));
    EXPECT_LT(Player().mIslandBaseInfo.mIslandList[0]->mBossRemainHp, 100);
}

TEST_F(IslandTest, LatePushMarksSweptIslesAsBeaten) {
    Open(UIFormConst::HomelandChallengePanel);
    DelayUpdates();
    Press("UI_IsleItem", "m_GoldIcon", 1);
    EXPECT_TRUE(t.Find<Node>("UI_IsleItem", "m_GoldIcon1", 1)->Active()) << "the chest should be open while its content is shown";
    Press("MsgBox", "m_OneOkBtn");
    const Ref<Node> beaten = t.Find<Node>("UI_IsleItem", "m_IsleIcon1", 0);
    // Makes sure that the mark is still off, as otherwise the last check would pass without the
    // sweep having changed anything.
    ASSERT_FALSE(beaten->Active());
    // A team has six places, and zeros stand for the empty ones.
    const std::vector<std::int64_t> heroes{9007, 9008, 0, 0, 0, 0};
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDCLEAR,
                            {{"type", 1}, {"pos", 0}, {"count", 1}, {"heroIdList", heroes}, {"petTableId", 0}});
    t.Run(1);
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::MopupAwardPanel));
    EXPECT_TRUE(beaten->Active());
}

TEST_F(IslandTest, FriendCanBeAskedToFightTheBoss) {
    // Starts without friends to see the text for an empty list. The friend is then added only to
    // the client's data, and the list is closed and opened again so that it is filled anew.
    Player().m_FriendListInfo.m_FriendListData.clear();
    Open(UIFormConst::HomelandChallengePanel);
    Press("UI_HomelandChallengePanel", "m_Boss1Btn");
    Press("UI_IslandChallengePanel", "m_HelpBattleBtn");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5021))) << "there should be no friend to ask yet";
    Press("UI_IslandChallengePanel", "m_HelpBattleFriendPanelCloseBtn");
    auto helper = std::make_shared<S_FriendListData>();
    helper->m_guid = 77;
    helper->m_name = "Willow";
    helper->m_headId = 2001;
    Player().m_FriendListInfo.m_FriendListData.push_back(helper);
    Press("UI_IslandChallengePanel", "m_HelpBattleBtn");
    SaveScreenshot("IsleFriends");
    Press("UI_HelpBattleFriendItem", "mHeadUI");
    EXPECT_THAT(Sent(GAME_MSG_ID::InquirePlayer), testing::HasSubstr(R"("gid":77)"));
    Press("UI_HelpBattleFriendItem", "m_BattleBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDFIGHTBOSS), R"({"friendgid":77})");
}

TEST_F(IslandTest, RespawnedIsleIsRequestedOnlyOnce) {
    LetFirstIsleRespawnAfter(3);
    // Counts the requests on the server. The answer has a respawn time of 0, so it gives no reason
    // for another request, and the 20 seconds leave plenty of time for a wrong repetition after
    // the respawn at 3 seconds.
    Run(R"(requests = 0
           function game.FIELDUPDATEISLE(msg)
               requests = requests + 1
               local isle = { pos = msg.pos, tabId = 2, hplist = {}, bosshp = 0, reftime = 0, death = 0, count = 0, skin = 0 }
               return { isle = isle, refresh = 1 }
           end)");
    Open(UIFormConst::HomelandChallengePanel);
    t.Run(20);
    Run("assert(requests == 1, 'the isle was requested ' .. requests .. ' times')");
}

TEST_F(IslandTest, RefusedIsleRequestKeepsTheBoss) {
    Open(UIFormConst::HomelandChallengePanel);
    const int boss = Player().mIslandBaseInfo.mIslandList[0]->mTabId;
    // The refusal arrives as if it answered a request for an isle. It must not be taken for isle
    // data and overwrite the boss.
    Run("push('FIELDUPDATEISLE', refuse())");
    EXPECT_EQ(Player().mIslandBaseInfo.mIslandList[0]->mTabId, boss);
}

TEST_F(IslandTest, HiddenWindowRequestsRespawnedIslesWhenShownAgain) {
    LetFirstIsleRespawnAfter(4);
    Open(UIFormConst::HomelandChallengePanel);
    Open(UIFormConst::DrunkeryPanel);
    // Waits well past the respawn at 4 seconds while another window covers the isles. Nothing may
    // be sent in that time, and the request has to follow when the covering window closes.
    t.Run(8);
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDUPDATEISLE), "");
    Close(UIFormConst::DrunkeryPanel);
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDUPDATEISLE), R"({"pos":1})");
}

TEST_F(IslandTest, ReconnectUpdatesTheBuildingsLevel) {
    Open(UIFormConst::IslandMain);
    PressMine(1);
    // The level changes only in the server's answer, in the second entry, which is the mine at
    // position 1. The reconnect must request the list again and redraw the open upgrade window.
    Run(R"(local original = game.FIELDBASEINFO
           function game.FIELDBASEINFO(msg)
               local response = original(msg)
               response.buildList[2].tabId = 2002
               return response
           end)");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_THAT(t.Find<Text>("UI_IslandLevelUpPanel", "mCurName")->text, HasSubstr("Lv.2 "));
}

TEST_F(IslandTest, IdleWindowsOnlyPollTheMines) {
    // Wraps the function that answers the client, so the requests of every window are seen in one
    // place. Polls of the mines are only counted, while the ids of all others are kept so that the
    // failed assertion can name them.
    Run(Format(R"(function forget_requests()
                      mine_requests = 0
                      other_requests = {}
                  end
                  forget_requests()
                  local original = answer
                  function answer(server, msg)
                      if msg._id == {0} then
                          mine_requests = mine_requests + 1
                      else
                          other_requests[#other_requests + 1] = msg._id
                      end
                      return original(server, msg)
                  end)",
               static_cast<int>(GAME_MSG_ID::FIELDUPDATEBUILD)));
    for (const UIFormConst window : {UIFormConst::IslandMain, UIFormConst::HomelandChallengePanel, UIFormConst::WorldBossPanel,
                                     UIFormConst::ExpeditionPanel, UIFormConst::DrunkeryPanel}) {
        SCOPED_TRACE(static_cast<int>(window));
        Open(window);
        // Forgets the requests that opening the window has caused, since only those of an idle
        // window matter.
        Run("forget_requests()");
        // Simulates two hours by ticking the timers directly, a little over a second at a time. A
        // full step of the game runs only at every 60th tick, which makes 120 steps per window
        // instead of 7200.
        for (int second = 0; second < 7200; ++second) {
            Clock::realDelta = 1.001F;
            Player().m_TimerManager.tick();
            if (second % 60 == 0) t.Step();
        }
        t.Run(1);
        // One poll every ten seconds gives about 720 in two hours, so the limit of 700 leaves some
        // room. It applies to all five windows, including those that show no mines.
        Run(R"(assert(mine_requests > 700)
               assert(#other_requests == 0, 'unexpected requests: ' .. table.concat(other_requests, ' ')))");
        Close(window);
    }
}

TEST_F(IslandTest, OnlyTheOpenWindowSendsARequestAfterAFight) {
    Open(UIFormConst::IslandMain);
    Press("UI_IslandMainPanel", "mFightBtn");
    // Both windows are open at this point, with the isles on top. After the change of scene only
    // the upper one may send its request, of type 3, and the lower one follows with type 2 when
    // the player goes back to it.
    UIManager::ChangeSceneBefore();
    UIManager::ChangeSceneAfter();  // reopens all windows
    t.Run(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDBASEINFO), R"({"type":3})") << "only the request of the open window should be sent";
    Press("UI_HomelandChallengePanel", "m_BackBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::FIELDBASEINFO), R"({"type":2})");
}

TEST_F(IslandTest, CollectedGoldEnablesTheUpgradeButton) {
    Open(UIFormConst::IslandMain);
    // Without gold the upgrade button is grey when the window opens. Collecting from the mine
    // brings gold, and the button must change while the window stays open.
    Player().m_gold = 0;
    PressMine(1);
    EXPECT_TRUE(t.Find<Node>("UI_IslandLevelUpPanel", "mGrayRedObj")->Active());
    Press("UI_IslandLevelUpPanel", "mGetCostBtn");
    EXPECT_TRUE(t.Find<Node>("UI_IslandLevelUpPanel", "mRedBtnObj")->Active());
}

TEST_F(IslandTest, OutdatedDialogsCloseAfterAReconnect) {
    Open(UIFormConst::IslandMain);
    PressMine(3);
    // Builds on the server without telling the client, so the choice window is still open for a
    // slot that is already taken. The reconnect has to reveal this and close it.
    Run("game.FIELDCREATEBUILD { pos = 3, type = 3 }");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::IslandBuildChoose));
    Press("UI_IslandMainPanel", "mTiliBtn");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::BuyItemMaxTip)) << "the box should have closed, as its price may be outdated";
}

TEST_F(IslandTest, WindowOpenedDuringARequestSendsItsOwnLater) {
    struct Case {
        UIFormConst window;
        GAME_MSG_ID request;
        std::string body;
    };

    // Keeps the server busy for two seconds and then refuses, so the waiting request must be sent
    // even after a failed one.
    Run(R"(function game.FIELDRECEIVEALL()
               wait(2)
               return refuse()
           end)");
    // The first row names its type so that the type of the whole list can be deduced. The bodies
    // differ although two rows use the same message, so the request of one row cannot be mistaken
    // for that of the next.
    for (const Case& row : {Case{UIFormConst::IslandMain, GAME_MSG_ID::FIELDBASEINFO, R"({"type":2})"},
                            {UIFormConst::HomelandChallengePanel, GAME_MSG_ID::FIELDBASEINFO, R"({"type":3})"},
                            {UIFormConst::DrunkeryPanel, GAME_MSG_ID::PUBALLINFO, "{}"}}) {
        NetGameManager::sendmsg(GAME_MSG_ID::FIELDRECEIVEALL);
        Open(row.window);
        EXPECT_NE(Sent(row.request), row.body);
        // Three seconds outlast the two that the server waits, so the window's own request must
        // have been sent by then.
        t.Run(3);
        EXPECT_EQ(Sent(row.request), row.body);
        Close(row.window);
    }
}
