#include "features/items/ArtifactWindow.h"
#include "support/CityTest.h"
#include "ui/cells/UI_ItemCell.h"

namespace {
// Opens the window of an artifact that a hero is wearing. The bag contains materials for it.
struct ArtifactTest : CityTest {
    ArtifactTest() {
        Run("local hero = heroes[1] hero.equipList[5] = 30101 changed(hero)");
        hero = Player().m_Roles.front()->m_guid;
        for (const auto& role : Player().m_Roles)
            if (role->m_equipDic.at(enumWearEquipPosType::Artifact) == 30101) hero = role->m_guid;
        Open(UIFormConst::Artifact, 0, hero, 30101);
    }

    void SelectMaterial(int item) {
        for (const auto& cell : t.Find<Node>("UI_HeroArtifactPanel", "mLoopListView")->Below<UI_ItemCellUnserval>())
            if (cell->mSelectedItemTabId == item) t.Click(cell->m_SelectedBtn);
        t.Run(0.3);
    }

    std::string Exp() { return t.Find<Text>("UI_HeroArtifactPanel", "mExpNum")->text; }
    int Shown() { return t.Find<UI_ItemCellUnserval>("UI_HeroArtifactPanel", "mCurAritfact")->mSelectedItemTabId; }
    std::int64_t hero = 0;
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
    for (int i = 0; i < 2; ++i) {  // a second tap would feed it nothing, and be refused
        t.Click(t.Find("UI_HeroArtifactPanel", "mUpBtn"));
        t.Step(5);
    }
    EXPECT_EQ(
        Sent(GAME_MSG_ID::ARTIFACT_LEVELUP),
        R"({"heroId":)" + std::to_string(hero) + R"(,"tabId":30101,"itemIdList":[30101,0,0,0,0],"itemNumList":[3,0,0,0,0]})");
    EXPECT_EQ(Exp(), "0/120");
    EXPECT_EQ(Player().GetRole(hero)->m_equipDic.at(enumWearEquipPosType::Artifact), 30102);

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
    Run("local up = game.ARTIFACT_LEVELUP function game.ARTIFACT_LEVELUP(msg) local response = up(msg) wait(2) return response end");
    SelectMaterial(30101);
    Press("ArtifactLevelUpTip", "m_RightBtn");
    CallRecorder tips("TopTips", "ShowTopTips");
    for (int i = 0; i < 2; ++i) {
        t.Click(t.Find("UI_HeroArtifactPanel", "mUpBtn"));
        t.Run(0.5);
    }
    t.Run(4);
    EXPECT_EQ(Shown(), 30102);
    EXPECT_THAT(tips.calls, testing::IsEmpty()) << "the server would refuse a second request";
}

TEST_F(ArtifactTest, ParallelLevelUpsAreShownForTheirHeroes) {
    Run("local other = heroes[2] other.equipList[5] = 30201 changed(other) add_item(30101, 5) "
        "local up = game.ARTIFACT_LEVELUP function game.ARTIFACT_LEVELUP(msg) wait(3) return up(msg) end");
    const auto other = std::ranges::find_if(
        Player().m_Roles, [](const auto& one) { return one->m_equipDic.at(enumWearEquipPosType::Artifact) == 30201; });
    const auto ask = [&] {
        SelectMaterial(30101);
        for (int i = 0; i < 3; ++i) Press("ArtifactLevelUpTip", "m_LeftBtn");
        UIManager::CloseUIForms(UIFormConst::ArtifactLevelUpTip);
        Press("UI_HeroArtifactPanel", "mUpBtn");
        servers->Run("push('UPDATE_PLAYER_INFO', { gold = 5 })");  // removes the waiting overlay
    };
    ask();
    t.Run(0.5);
    Press("UI_HeroArtifactPanel", "mCloseBtn");
    Open(UIFormConst::Artifact, 0, (*other)->m_guid, 30201);
    ask();
    t.Until([&] { return Player().GetRole(hero)->m_equipDic.at(enumWearEquipPosType::Artifact) == 30102; });
    t.Run(0.2);
    EXPECT_THAT(Shown(), 30201);
    t.Run(4);
    EXPECT_THAT(Shown(), 30202);
}

TEST_F(ArtifactTest, LevelUpIsShownWhenRecordArrivesAfterResponse) {
    Run("changed = function(hero) calculate_attributes(hero) late = hero end local up = game.ARTIFACT_LEVELUP "
        "function game.ARTIFACT_LEVELUP(msg) push('ARTIFACT_LEVELUP', up(msg)) push('ONCEHERO', { hero = late }) end");
    SelectMaterial(30101);
    Press("ArtifactLevelUpTip", "m_RightBtn");
    Press("UI_HeroArtifactPanel", "mUpBtn");
    EXPECT_EQ(Shown(), 30102);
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
    servers->Run("push('UPDATE_PLAYER_INFO', { gold = 5 })");  // removes the waiting overlay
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
    Run("for _, hero in ipairs(heroes) do if hero.equipList[5] == 30101 then hero.equipList[5] = 30102 end end");
    EXPECT_EQ(Exp(), "0/60");
    Run("push('HEROLIST', game.HEROLIST())");
    GameManager::m_reconnectEvent.Raise();
    EXPECT_EQ(Exp(), "0/120");
}
