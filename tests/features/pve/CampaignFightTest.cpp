/*
 * Plays campaign fights from the request to the return to the city: a victory, a defeat with a
 * retry, the ways from the result panel to other windows, and a refused team. Fight() sends the
 * request, then WaitForFight() and ResultCanBeClosed() are polled while frames run, and IsInCity()
 * tells when the way back is complete. Around a won fight, the reference counts of the asset
 * bundles are compared with what showing the city again costs by itself, so a bundle that the
 * fight keeps loaded is noticed.
 */
#include "battle/BattleController.h"
#include "battle/rendering/ShadowProjector.h"
#include "data/tables/StageTables.h"
#include "platform/assets/Memory.h"
#include "support/CityTest.h"
#include "support/MissingTextures.h"

using testing::Contains;

namespace {
struct CampaignFightTest : CityTest {
    void Fight(int stage, const std::vector<std::int64_t>& team) {  // sends the same request as the formation window
        Run("gm.addinstance(" + std::to_string(stage) + ")");
        // The map comes from the table row of the stage and is set before the request; stages
        // 10201 and 10202 both lead to map 2.
        BattleController::InitBattleMapId(TableWrapper<MapStageData>::Instance->GetData(stage)->FightMap);
        NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEFIGHT, {{"formation", team}, {"instanceId", stage}, {"petTabId", 1}});
        // Kept on the player because the result panel can start the stage again: the retry test
        // expects its request to carry this stage and this team.
        Player().m_FightResult.InstanceId = stage;
        Player().m_FightResult.InstanceFormationList = team;
    }

    // All three conditions are needed, as the controller, the scene and the main window need not
    // change in the same frame.
    static bool IsInCity() {
        return !BattleController::Active && LoadScene::Active->CurScene() == "Main" &&
               UIManager::isUIActive(UIFormConst::MainUIPanel);
    }

    using Counts = std::map<std::string, int>;  // references to each bundle

    static Counts Added(const Counts& before) {
        Counts added = ABManager::Active->RefCounts();
        // A bundle that has been released since gets a negative number: {a: 2, b: 1} before and
        // {a: 3} now give {a: 1, b: -1}.
        for (const auto& [bundle, count] : before) added[bundle] -= count;
        std::erase_if(added, [](const auto& bundle) { return bundle.second == 0; });
        return added;
    }

    Counts AddedByShowingTheCityAgain() {  // the main window loads its pictures again and keeps them until it is destroyed
        // If "table" were still counted in the snapshot below, its later release would show up as
        // a difference.
        t.Until([] { return !ABManager::Active->RefCounts().contains("table"); });  // released some time after loading
        UIManager::ReleaseCache();  // as a fight does, to free memory
        const Counts before = ABManager::Active->RefCounts();
        // Raising the two events by hand hides and shows the city without a fight, so the
        // difference contains only what the city itself loads again.
        LoadScene::onBattleBefore.Raise();
        t.Run(1);
        LoadScene::onBattleAfter.Raise();
        t.Run(1);
        return Added(before);
    }

    bool WaitForFight() {
        return t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 30);
    }

    // The button is looked up only after the fight has finished, and it must be visible as well,
    // since the panel may still be on its way at that moment.
    bool ResultCanBeClosed() {
        return BattleController::Active && BattleController::Active->m_BattleFinished &&
               t.Find<Button>("UI_BattleResultPanel", "m_close")->node().ActiveInScene();
    }
};
}  // namespace

TEST_F(CampaignFightTest, WonStagePaysItsRewardAndReturnsToTheCity) {
    const Counts byTheCity = AddedByShowingTheCityAgain();
    const Counts before = ABManager::Active->RefCounts();
    // A zero is an empty position, so these six entries bring four heroes into the fight.
    Fight(10201, {9001, 9002, 0, 9003, 9004, 0});
    ASSERT_TRUE(WaitForFight());
    EXPECT_EQ(BattleController::MapId, 2);
    auto position = [this](const char* field) { return t.Find<Node>("BattleController", field)->Pos(); };
    EXPECT_GT(glm::distance(position("OurArmy.Transforms[0]"), position("OurArmy.TransformsMin[0]")), 0.1F)
        << "should use the positions for screens wider than 4:3";
    EXPECT_EQ(ShadowProjector::Active->node().Get<Projector>()->material->Get<float>("_ShadowAlpha"), 0.6F)
        << "should be the value of the map";
    EXPECT_EQ(BattleController::Active->OurArmyActorList.size(), 4u);
    EXPECT_EQ(BattleController::Active->EnemyActorList.size(), 3u);

    EXPECT_TRUE(t.Until([this] { return t.Music() == "boss"; }, 2)) << "should be the music of the map";
    ASSERT_TRUE(t.Until([this] { return ResultCanBeClosed(); }, 300));
    t.Run(1);
    EXPECT_EQ(t.Music(), "city");
    // 912 is 760 plus 20% (152).
    EXPECT_THAT(t.Texts(), Contains("912")) << "should show the gold, with 20% more for the VIP level";
    SaveScreenshot("CampaignFightResult");
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_close"));
    ASSERT_TRUE(t.Until(IsInCity, 30));
    t.Run(1);
    // The player starts with 2000000 gold, to which the 912 from the result panel are added.
    EXPECT_EQ(Player().m_gold, 2000912);
    EXPECT_EQ(Player().m_exp, 1560);
    // A time scale left over from the fight would change the pace of the city, too.
    EXPECT_EQ(Clock::scale, 1);
    // A bundle that the city loads once more may have grown by one; a bundle missing from
    // byTheCity may not have grown at all.
    for (const auto& [bundle, count] : Added(before))  // fewer are possible, as closed windows may have been released
        EXPECT_LE(count, byTheCity.contains(bundle) ? byTheCity.at(bundle) : 0) << bundle;
}

TEST_F(CampaignFightTest, FreeingUnusedAssetsInEveryFrameRemovesNothingInUse) {
    // An asset that is in use but not recognized as such is lost by the next frame here, instead
    // of at some rare moment.
    t.BeforeFrame([] { Memory::FreeUnused(); });
    Fight(10201, {9001, 9002, 0, 9003, 9004, 0});
    ASSERT_TRUE(WaitForFight());
    std::vector<std::string> missing;
    auto isOver = [&] {
        // Checked at each poll during the fight. The first finding is kept, because a later check
        // could come out empty and hide it.
        if (missing.empty()) missing = FindMissingTextures();
        return ResultCanBeClosed();
    };
    ASSERT_TRUE(t.Until(isOver, 300));
    EXPECT_THAT(missing, testing::IsEmpty());
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_close"));
    ASSERT_TRUE(t.Until(IsInCity, 30));
    // Opened after the fight to check a window that is filled while assets are still being freed
    // in every frame.
    Open(UIFormConst::Bag);
    t.Run(1);
    EXPECT_THAT(FindMissingTextures(), testing::IsEmpty());
}

TEST_F(CampaignFightTest, LostStageCanBeRetriedAtOnce) {
    Fight(10202, {9001});
    ASSERT_TRUE(t.Until([this] { return ResultCanBeClosed(); }, 300));
    t.Run(1);
    SaveScreenshot("CampaignFightLost");
    // The reference becomes empty when the old controller is destroyed. Without waiting for that,
    // WaitForFight() could be satisfied by the fight that was just lost.
    Ref<BattleController> lost = BattleController::Active;
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_InstanceAgainBtn"));
    ASSERT_TRUE(t.Until([&] { return !lost; }));
    ASSERT_TRUE(WaitForFight());
    // Unlike the request of Fight(), the retry carries no petTabId, which is why the selected pet
    // is checked below.
    EXPECT_EQ(Sent(GAME_MSG_ID::INSTANCEFIGHT), R"({"formation":[9001],"instanceId":10202})");
    EXPECT_EQ(BattleController::MapId, 2);
    // A defeat pays no gold, so the starting amount is unchanged.
    EXPECT_EQ(Player().m_gold, 2000000);
    Run("push('INSTANCEINFO', game.INSTANCEINFO())");
    EXPECT_EQ(Player().m_BattlePetTabId, 1) << "the pet should be selected again";
}

TEST_F(CampaignFightTest, LostFightLeadsToTheHeroesAndBackToTheCampaign) {
    // The campaign window has to be open before the fight, or there would be nothing to come back
    // to after the hero window closes.
    Open(UIFormConst::Battle);
    Fight(10202, {9001});
    ASSERT_TRUE(t.Until([this] { return ResultCanBeClosed(); }, 300));
    t.Run(1);
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_upgradeBtn"));
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::Hero); }, 30));
    t.Run(1);
    Close(UIFormConst::Hero);
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Battle));
}

TEST_F(CampaignFightTest, NewFeatureIsIntroducedAfterALostFight) {
    Fight(10202, {9001});
    ASSERT_TRUE(t.Until([this] { return ResultCanBeClosed(); }, 300));
    t.Run(1);
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_summonBtn"));
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::Call); }, 30));
    t.Run(1);
    // Set while the summon window is already open, so the guide has to come from closing it.
    GameManager::GameData()->m_IsNeedGuid = true;  // the guides of all features are pending
    Close(UIFormConst::Call);
    t.Run(1);
    EXPECT_TRUE(GlobalUI::Active->HasGuide());
}

TEST_F(CampaignFightTest, RefusedFightKeepsThePlayerInTheCity) {
    // A team without any hero is what makes the server refuse.
    Fight(10201, {0, 0, 0, 0, 0, 0});
    ASSERT_TRUE(t.Until([this] { return HasText(Global::GetString(98)); }));
    t.Run(1);
    EXPECT_TRUE(IsInCity());
    // The refusal has to end the wait for a response as well, not just show its message.
    EXPECT_FALSE(GameManager::GameNet()->iswaiting());
}
