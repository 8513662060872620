#include "features/items/ArtifactWindow.h"
#include "support/CityTest.h"
#include "ui/cells/UI_ItemCell.h"

namespace {
// Opens the window of an artifact that a hero is wearing. The bag contains materials for it.
struct ArtifactTest : CityTest {
    ArtifactTest() {
        Run("local hero = heroes[1] hero.equipList[5] = 30101 changed(hero)");
        hero = WearerOf(30101);
        Open(UIFormConst::Artifact, 0, hero, 30101);
    }

    static std::int64_t WearerOf(int artifact) {
        for (const auto& role : Player().m_Roles)
            if (role->m_equipDic.at(enumWearEquipPosType::Artifact) == artifact) return role->m_guid;
        throw std::runtime_error("no hero wears the artifact " + std::to_string(artifact));
    }

    static int WornBy(std::int64_t guid) { return Player().GetRole(guid)->m_equipDic.at(enumWearEquipPosType::Artifact); }

    void SelectMaterial(int item) {
        for (const auto& cell : t.Find<Node>("UI_HeroArtifactPanel", "mLoopListView")->Below<UI_ItemCellUnserval>())
            if (cell->mSelectedItemTabId == item) t.Click(cell->m_SelectedBtn);
        t.Run(0.3);
    }

    std::string Exp() { return t.Find<Text>("UI_HeroArtifactPanel", "mExpNum")->text; }
    int ShownArtifact() { return t.Find<UI_ItemCellUnserval>("UI_HeroArtifactPanel", "mCurAritfact")->mSelectedItemTabId; }

    std::int64_t hero = 0;  // guid of the wearer
};
}  // namespace

TEST_F(ArtifactTest, ArtifactReachesTopLevel) {
    SelectMaterial(30101);
    SaveScreenshot("ArtifactTip");
    Press("ArtifactLevelUpTip", "m_LeftBtn");
    Press("ArtifactLevelUpTip", "m_RightBtn");  // adds ten, but only two are left; the tip closes
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::ArtifactLevelUpTip));
    EXPECT_EQ(Exp(), "60/60");
    SaveScreenshot("Artifact");
    for (int i = 0; i < 2; ++i) {  // the servers would refuse a second request, as there is no material left
        t.Click(t.Find("UI_HeroArtifactPanel", "mUpBtn"));
        t.Step(5);
    }
    EXPECT_EQ(
        Sent(GAME_MSG_ID::ARTIFACT_LEVELUP),
        R"({"heroId":)" + std::to_string(hero) + R"(,"tabId":30101,"itemIdList":[30101,0,0,0,0],"itemNumList":[3,0,0,0,0]})");
    EXPECT_EQ(Exp(), "0/120");
    EXPECT_EQ(WornBy(hero), 30102);

    Run("add_item(30402, 1)");
    SelectMaterial(30402);
    Press("ArtifactLevelUpTip", "m_RightBtn");
    Press("UI_HeroArtifactPanel", "mUpBtn");
    SaveScreenshot("ArtifactTop");
    Press("MsgBox", "m_OneOkBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Artifact));
}

TEST_F(ArtifactTest, SecondPressIsIgnoredUntilResponse) {
    // The hero's new record arrives at once. It removes the waiting overlay and empties the slots.
    DelayResponses("ARTIFACT_LEVELUP", 2);
    SelectMaterial(30101);
    Press("ArtifactLevelUpTip", "m_RightBtn");
    CallRecorder tips("TopTips", "ShowTopTips");
    for (int i = 0; i < 2; ++i) {
        t.Click(t.Find("UI_HeroArtifactPanel", "mUpBtn"));
        t.Run(0.5);
    }
    t.Run(4);
    EXPECT_EQ(ShownArtifact(), 30102);
    EXPECT_THAT(tips.calls, testing::IsEmpty()) << "the server would refuse a second request";
}

TEST_F(ArtifactTest, ParallelLevelUpsAreShownForTheirHeroes) {
    Run("local other = heroes[2] other.equipList[5] = 30201 changed(other) add_item(30101, 5)");
    DelayRequests("ARTIFACT_LEVELUP", 3);
    const auto requestLevelUp = [&] {
        SelectMaterial(30101);
        for (int i = 0; i < 3; ++i) Press("ArtifactLevelUpTip", "m_LeftBtn");
        UIManager::CloseUIForms(UIFormConst::ArtifactLevelUpTip);
        Press("UI_HeroArtifactPanel", "mUpBtn");
        RemoveWaitingOverlay();
    };
    requestLevelUp();
    t.Run(0.5);
    Press("UI_HeroArtifactPanel", "mCloseBtn");
    Open(UIFormConst::Artifact, 0, WearerOf(30201), 30201);
    requestLevelUp();
    t.Until([&] { return WornBy(hero) == 30102; });
    t.Run(0.2);
    EXPECT_EQ(ShownArtifact(), 30201);
    t.Run(4);
    EXPECT_EQ(ShownArtifact(), 30202);
}

TEST_F(ArtifactTest, LevelUpIsShownWhenRecordArrivesAfterResponse) {
    DelayUpdates();
    SelectMaterial(30101);
    Press("ArtifactLevelUpTip", "m_RightBtn");
    Press("UI_HeroArtifactPanel", "mUpBtn");
    EXPECT_EQ(ShownArtifact(), 30102);
    EXPECT_EQ(Exp(), "0/120");
}

TEST_F(ArtifactTest, UsedMaterialIsRemovedEvenWithoutLevelUp) {
    Run(R"(function game.ARTIFACT_LEVELUP(msg)
            wait(0.5)
            add_item(30101, -1)
            return { code = 0, tabId = 30101, itemId = 0, itemNum = 0 }
        end)");
    SelectMaterial(30101);
    Press("ArtifactLevelUpTip", "m_LeftBtn");
    UIManager::CloseUIForms(UIFormConst::ArtifactLevelUpTip);
    t.Click(t.Find("UI_HeroArtifactPanel", "mUpBtn"));
    RemoveWaitingOverlay();
    t.Run(0.3);
    SelectMaterial(30301);
    Press("ArtifactLevelUpTip", "m_LeftBtn");
    t.Run(1);
    EXPECT_EQ(Exp(), "20/60") << "materials that were added during the request should be kept";
}

TEST_F(ArtifactTest, MissingMaterialShowsMessage) {
    CallRecorder tips("TopTips", "ShowTopTips");
    Press("UI_HeroArtifactPanel", "mUpBtn");
    EXPECT_THAT(tips.First<int>(), testing::ElementsAre(54));
}

TEST_F(ArtifactTest, WindowClosesWhenArtifactIsTakenOff) {
    Run("game.TAKEOFFEQUIP { heroId = " + std::to_string(hero) + ", pos = 5 }");  // requested before the window was opened
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Artifact));
}

TEST_F(ArtifactTest, LostItemsLeaveMaterialSlots) {
    SelectMaterial(30201);
    Press("ArtifactLevelUpTip", "m_RightBtn");
    EXPECT_EQ(Exp(), "40/60");
    Run("add_item(30201, -1)");
    EXPECT_EQ(Exp(), "0/60");
    Run("function game.ARTIFACT_LEVELUP() return refuse() end");
    SelectMaterial(30301);
    Press("ArtifactLevelUpTip", "m_LeftBtn");
    Press("UI_HeroArtifactPanel", "mUpBtn");
    Run("changed(heroes[2])");
    EXPECT_EQ(Exp(), "20/60");  // the selection is kept
    Press("UI_ArtifactLevelUpMatCell", "m_itemCell");
}

TEST_F(ArtifactTest, LevelUpWithLostResponseIsShownAfterReconnect) {
    Run("find_hero(" + std::to_string(hero) + ").equipList[5] = 30102");
    EXPECT_EQ(Exp(), "0/60");
    Run("push('HEROLIST', game.HEROLIST())");
    GameManager::m_reconnectEvent.Raise();
    EXPECT_EQ(Exp(), "0/120");
}
