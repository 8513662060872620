/*
 * Checks the expedition, a row of nodes that are fought in order, with chests between them and
 * health that carries over from fight to fight. Most tests open the expedition window, push a
 * position or state from the scripted server and then press nodes to see whether a fight is
 * offered. The position decides everything: nodes before it are won, the one at it can be fought,
 * and those after it send nothing. Other tests send fights directly and compare the health kept by
 * the client and the server.
 */
#include "battle/BattleController.h"
#include "features/formation/FormationWindow.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;

namespace {
struct ExpeditionTest : CityTest {
    // Nodes are counted from 1 and their buttons from 0, so PressNode(4) presses button 3.
    void PressNode(int node) { Press("UI_ExpeditionNodeBtn", "mBtn", node - 1); }
    // Looks at the enemy's window, so it says something about a node only after PressNode has
    // opened that node.
    bool CanFight() { return t.Find<Node>("UI_ExpeditionEnemyWin", "mBattleBtn")->Active(); }
};
}  // namespace

TEST_F(ExpeditionTest, NodesAndChestsOpenInOrder) {
    Open(UIFormConst::ExpeditionPanel);
    Look("Expedition");
    PressNode(2);
    EXPECT_EQ(Sent(GAME_MSG_ID::EXPEDITIONPLAYER), "") << "nothing should be sent for a node that the player has not reached";
    // The player has not reached the chest yet, so this only opens a tip. The same press collects
    // the chest once the position has moved to 4.
    Press("UI_ExpeditionBoxBtn", "mBtn", 0);
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5418)));
    t.Press(Vec2(60, 60));  // outside of the tip
    t.Release();
    t.Run(0.5);

    Run(R"(local expedition = game.EXPEDITIONINFO()
           expedition.pos = 4
           push('EXPEDITIONUPDATE', expedition))");
    // The window is opened afresh so that it is built from the new position.
    Close(UIFormConst::ExpeditionPanel);
    Open(UIFormConst::ExpeditionPanel);
    const int diamonds = Player().m_diamond;
    Press("UI_ExpeditionBoxBtn", "mBtn", 0);
    EXPECT_EQ(Sent(GAME_MSG_ID::EXPEDITIONBOX), R"({"pos":1})");
    EXPECT_EQ(Player().m_diamond, diamonds + 10);
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5419)));
    SaveScreenshot("ExpeditionChest");
    Press("UI_ExpeditionPanel", "mGetAwardBtn");
    PressNode(1);
    EXPECT_FALSE(CanFight()) << "a node that is won should offer no fight";
    Press("UI_ExpeditionEnemyWin", "mCloseBtn");
    // Node 4 is the current position and offers a fight, unlike node 1, which lies behind it.
    PressNode(4);
    SaveScreenshot("ExpeditionEnemy");
    EXPECT_TRUE(CanFight());
    Press("UI_ExpeditionEnemyWin", "mBattleBtn");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
}

TEST_F(ExpeditionTest, FirstTeamConsistsOfEligibleCampaignHeroes) {
    // Each hero tests one condition: 9008 may fight, 9007 is below the minimum level and 9030 has
    // no health left. Only 9008 may therefore remain, followed by five empty places.
    Player().mFormationHeroGuids = {9008, 9007, 9030, 0, 0, 0};
    Player().mExpeditionInfo.mExpeditonHpPresentInfos = {{9030, 0}};
    GameConfigData::ExpeditionMinLevel = 110;  // the level of 9007 is too low
    Open(UIFormConst::ExpeditionPanel);
    PressNode(1);
    Press("UI_ExpeditionEnemyWin", "mBattleBtn");
    auto team = [this] { return t.Find<UI_FormationPanel>("UI_FormationPanel")->CurFormationList; };
    EXPECT_THAT(team(), ElementsAre(9008, 0, 0, 0, 0, 0));
    Close(UIFormConst::Formation);
    // A saved team of zeros is not the same as no saved team: the campaign heroes are taken over
    // only if nothing was saved.
    Player().mExpeditionInfo.mFormationHeroGuids4Expedition = {0, 0, 0, 0, 0, 0};
    Press("UI_ExpeditionEnemyWin", "mBattleBtn");
    EXPECT_THAT(team(), testing::Each(0)) << "an empty team that the player has saved should stay empty";
}

TEST_F(ExpeditionTest, OpenedChestStaysOpenIfItsUpdateArrivesLate) {
    Run(R"(local expedition = game.EXPEDITIONINFO()
           expedition.pos = 4
           push('EXPEDITIONUPDATE', expedition))");
    Open(UIFormConst::ExpeditionPanel);
    // Called after the push above, so the position arrives at once and only the update for the
    // chest is late. The chest must be shown as opened all the same.
    DelayUpdates();
    Press("UI_ExpeditionBoxBtn", "mBtn", 0);
    Press("UI_ExpeditionPanel", "mGetAwardBtn");
    EXPECT_TRUE(t.Find<Node>("UI_ExpeditionBoxBtn", "mOpenedIcon", 0)->Active());
}

TEST_F(ExpeditionTest, VictoryOpensTheNextNodeAndHealthIsKept) {
    Open(UIFormConst::ExpeditionPanel);
    NetGameManager::sendmsg(GAME_MSG_ID::EXPEDITIONFIGHT,
                            {{"heroIdList", std::vector<std::int64_t>{9007, 9008, 0, 0, 0, 0}}, {"pos", 1}, {"petTabId", 0}});
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() == 2; }, 30));
    // The position has already advanced when the battle begins to play, as the server decides the
    // fight when it answers the request.
    EXPECT_EQ(Player().mExpeditionInfo.mCurPos, 2);
    // Replaces the server's fight with a fixed defeat at node 2, so the health left is known: 0 of
    // 100 for both heroes and 60 of 100 for each enemy.
    Run(R"(fight = function(sides) -- a defeat, after which the enemies have 60% of their health
               for _, fighter in pairs(sides.ours) do
                   fighter.mhp = 100
                   fighter.hp = 0
               end
               for _, fighter in pairs(sides.enemies) do
                   fighter.mhp = 100
                   fighter.hp = 60
               end
               return {}, false
           end
           game.EXPEDITIONFIGHT { heroIdList = { 9001, 9002 }, pos = 2 })");
    // The lookups with at() throw if a hero has no entry, so a missing record fails the test too.
    auto& health = Player().mExpeditionInfo.mExpeditonHpPresentInfos;
    EXPECT_GT(health.at(9008), 0) << "the health of other heroes should not change";
    EXPECT_EQ(health.at(9001), 0);
    // The first line sends the enemies of node 2 to the client. The answer to the fight stays
    // within Lua, so its code is written into the player's name, where the test can read it.
    Run(R"(push('EXPEDITIONPLAYER', game.EXPEDITIONPLAYER { pos = 2 })
           local answer = game.EXPEDITIONFIGHT { heroIdList = { 9001 }, pos = 2 }
           set_player('name', 'refused ' .. answer.code))");
    EXPECT_EQ(Player().mExpeditionEnemyInfo.mEnemyGuidList.at(0).mHpPresent, 60) << "the enemies' health should be kept";
    EXPECT_EQ(Player().m_name, "refused 1017") << "dead heroes should not fight";
}

TEST_F(ExpeditionTest, StateMarksOnlyTheLastNodeAsWon) {
    Open(UIFormConst::ExpeditionPanel);
    // Both rows push the same state. At node 2 the fight must still be offered, and only at node
    // 15, the last one, does the state mean that it is won.
    for (const auto& [node, canFight] : {std::pair(2, true), std::pair(15, false)}) {
        Run("push('EXPEDITIONUPDATE', { pos = " + std::to_string(node) + ", state = 1 })");
        PressNode(node);
        EXPECT_EQ(CanFight(), canFight) << node;
        Press("UI_ExpeditionEnemyWin", "mCloseBtn");
    }
}

TEST_F(ExpeditionTest, EndedExpeditionOpensNoNode) {
    Open(UIFormConst::ExpeditionPanel);
    // The current node could normally be fought, but with ttype 2 pressing it must only show a
    // text and send nothing.
    Run("push('EXPEDITIONUPDATE', { ttype = 2 })");
    PressNode(1);
    EXPECT_EQ(Sent(GAME_MSG_ID::EXPEDITIONPLAYER), "");
    EXPECT_THAT(t.Texts(), Contains(Global::GetString(5421)));
}

TEST_F(ExpeditionTest, FightWithALostResponseCountsAfterAReconnect) {
    Open(UIFormConst::ExpeditionPanel);
    PressNode(1);
    EXPECT_TRUE(CanFight());
    // Stands for a victory whose response was lost while the enemy's window is open. After the
    // reconnect, node 1 must be marked as passed and node 2 as selected, at button indexes 0 and
    // 1.
    Run("push('EXPEDITIONUPDATE', { pos = 2 })");
    GameManager::Manager()->TriggerReconnect();
    t.Run(0.5);
    EXPECT_TRUE(t.Find<Node>("UI_ExpeditionNodeBtn", "mIconPass", 0)->Active());
    EXPECT_TRUE(t.Find<Node>("UI_ExpeditionNodeBtn", "mIconSelected", 1)->Active());
    EXPECT_FALSE(t.Find<Node>("UI_ExpeditionEnemyWin", "mChildWin")->Active())
        << "the window of the defeated enemy should have closed";
}
