/*
 * Opens the result window of a battle, either directly with the outcome as argument or by playing
 * a fight to its end, and uses its buttons. The window takes what it shows from the player's data
 * and the static fight type, so the tests set these before it opens. The main concern is that the
 * player can get out again: whatever page a fight type leads to, and even if a part of the page
 * fails, a close button has to be active.
 */
#include <gtest/gtest.h>

#include "battle/BattleTest.h"
#include "battle/result/BattleStatistics.h"
#include "battle/result/UI_BattleResultPanel.h"
#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

namespace {
struct ResultTest : BattleTest {
    // Returns the button that closes the result, on whichever page it is.
    Ref<Button> FindCloseButton() {
        for (const char* field : {"m_close", "m_CloseGuildBattleBtn"})
            if (Ref<Button> button = t.Find<Button>("UI_BattleResultPanel", field); button && button->node().ActiveInScene())
                return button;
        // Some results end on this separate window. If no button is active the result is a null
        // Ref, which lets callers poll until one appears.
        Ref<Button> next = t.Find<Button>("UI_FightSeriesResult", "mFinishBtn");
        return next && next->node().ActiveInScene() ? next : Ref<Button>();
    }
};
}  // namespace

TEST_F(ResultTest, ResultOfEveryFightTypeCanBeClosed) {
    PlayerData& player = *GameManager::PlayerData();
    player.mArenaTeamBaseData.mIsSkipBattle = player.mChampionBaseData.mIsSkipFight = true;  // as for a result without a fight
    // Three ids meet one number here, so only the first id has an amount, 5.
    player.m_FightResult.ItemIdList = {1, 2, 3};
    player.m_FightResult.ItemNumList = {5};  // the shorter list counts
    UIManager::ShowMainUI(UIFormConst::MainUIPanel);
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::MainUIPanel); }));
    // Goes through 18 fight types, each won and lost, so 36 windows are opened and closed in turn.
    for (int type = 1; type <= 18; ++type)
        for (int won : {1, 0}) {
            // Names the type and the outcome in each failure message, as the loop would otherwise
            // not tell which round failed.
            SCOPED_TRACE("type " + std::to_string(type) + (won ? " won" : " lost"));
            BattleController::FightType = static_cast<FightType>(type);
            UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {won});
            ASSERT_TRUE(t.Until([&] { return static_cast<bool>(FindCloseButton()); }, 5));
            // The button is dereferenced without a check, so it has to exist on each page, even
            // where it is hidden.
            EXPECT_FALSE(t.Find<Button>("UI_BattleResultPanel", "m_DetailsBtn")->node().ActiveInScene())
                << "no report, no details";
            t.Run(0.5);
            // Searched for again after the wait, so the click goes to the button that is active
            // now.
            t.Click(FindCloseButton());
            // The window has to be gone before the next round, which could otherwise find the
            // button of this one.
            ASSERT_TRUE(t.Until([] { return !UIManager::isUIActive(UIFormConst::BattleResultPanel); }, 5));
        }
}

// Throws as soon as it is asked to show a fight, like a part of the page whose data is missing.
struct BrokenPart : UI_FightResultPart {
    FIELDS(BrokenPart, UI_FightResultPart)
    void ShowFight(const FightResult&) override { throw std::runtime_error("no such record"); }
};

TEST_F(ResultTest, BrokenResultPageCanStillBeClosed) {
    GameManager::PlayerData()->mTeamArenaResult.mFightNum = 3;  // there are no records for them
    // Errors have to be announced before the fights that cause them.
    t.ExpectError("no such record");
    t.ExpectError("");
    for (FightType type : {FightType::ARENA, FightType::Team3V3}) {
        StartFight(CreateReport("ours = side(1001, 2001), enemies = enemy_group(1)"), type);
        // The broken part has to be in place before the fight ends, since that is when the result
        // is shown. So it is added to windows that exist but have not been opened yet.
        for (const auto& window : Scenes::All<UI_BattleResultPanel>(true))
            window->node().Search("m_ArenaWinObj")->Add<BrokenPart>();
        ASSERT_TRUE(PlayToResult());
        ASSERT_TRUE(t.Until([&] { return static_cast<bool>(FindCloseButton()); }, 5));
        // Ends this fight so that the next type begins from a clean state.
        Leave();
    }
}

TEST_F(ResultTest, ResultShowsPlayerNamesWithoutTags) {
    PlayerData& player = *GameManager::PlayerData();
    player.mIsOnceBattle = true;
    player.mTeamArenaOnceData = JsonData::Create();
    // The opponent's name carries a size tag; the window has to show just "Big".
    player.mTeamArenaOnceData->Set("defName", "<size=90>Big</size>");
    BattleController::FightType = FightType::Team3V3;
    UIManager::ShowMainUI(UIFormConst::MainUIPanel);
    ASSERT_TRUE(t.Until([] { return UIManager::isUIActive(UIFormConst::MainUIPanel); }));
    UIManager::ShowUIForms(UIFormConst::BattleResultPanel, {1});
    EXPECT_TRUE(t.Until([this] { return t.HasText("Big"); }, 5));
}

TEST_F(ResultTest, StatisticsSwitchBetweenDamageAndHealing) {
    StartFight(CreateReport("ours = side(1001, 2001, 1002), enemies = enemy_group(1)"), FightType::FRIEND);
    ASSERT_TRUE(PlayToResult());
    t.Run(2);
    // Clicks a control, waits for the page to change and returns the value of the hero item that
    // is found. Looking for a Component lets the same code press buttons and toggles.
    auto press = [this](const char* ofClass, const char* field) {
        t.Click(t.Find<Component>(ofClass, field));
        t.Run(0.5);
        return t.Find<Text>("UI_BattleHeroItem", "m_Value")->text;
    };
    // Opening the details shows damage first, so this value serves as the reference: healing has
    // to differ from it, and switching back has to restore it.
    const std::string damage = press("UI_BattleResultPanel", "m_DetailsBtn");
    EXPECT_NE(press("UI_BattleStatistics", "m_cureTog"), damage);
    EXPECT_EQ(press("UI_BattleStatistics", "m_damageTog"), damage);
}

TEST_F(ResultTest, MissingStatisticsAreNotTakenFromTheLastFight) {
    // Leaves an entry as if from an earlier fight. If the window fell back on it, a hero item
    // would appear below.
    GameManager::PlayerData()->m_FightResult.enemiesList = {{2001, 500, 0, 1}};
    t.ExpectError("the document has no");
    JsonDoc report = CreateReport("ours = side(1001, 2001), enemies = enemy_group(1)");
    // Reading the report without this entry raises the error announced above, and the fight still
    // has to reach its result.
    report->Remove("result");
    StartFight(std::move(report), FightType::FRIEND);
    ASSERT_TRUE(PlayToResult());
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_DetailsBtn"));
    t.Run(0.5);
    // The statistics must be open at this point, or the two checks for missing items would pass
    // without meaning anything.
    ASSERT_FALSE(Scenes::All<UI_BattleStatistics>(false).empty());
    EXPECT_TRUE(Scenes::All<UI_BattleHeroItem>(false).empty());
    EXPECT_TRUE(Scenes::All<UI_BattlePetItem>(false).empty());
    t.Click(t.Find<Button>("UI_BattleResultPanel", "m_CloseDetailsBtn"));
    Leave();
}
