/*
 * Checks the main window of the city: money and level, red points, locked buttons, countdowns and
 * the start of guides. Most tests use the level 40 player, while those of the growing city begin
 * with a new player at level 1. Red points are tested by changing the player's data and then
 * refreshing the window for one reason, which runs the code that reads this data. Tests of locked
 * features write their own limits into the configuration, and tests of guides call the window's
 * methods directly to control when a guide is considered.
 */
#include "core/ObjectPool.h"
#include "features/guide/NewPlayer.h"
#include "features/main/FirstPaymentCountdown.h"
#include "features/main/UI_Main.h"
#include "features/main/UnlockAtLevel.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/FindElement.h"
#include "support/CityTest.h"
#include "ui/refresh/RefreshMain.h"

using testing::Contains;
using testing::IsEmpty;

namespace {
struct MainWindowTest : CityTest {
    void Refresh(RefreshMain reason) { UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {reason}); }

    // A red point can be hidden by switching off its node or just its image, so both have to be
    // on.
    bool IsLit(const std::string& field) {
        Ref<Image> point = Main<Image>(field);
        return point->node().Active() && point->Enabled();
    }
};

struct GrowingCityTest : NewPlayer {};  // begins at level 1, where few buttons are visible
}  // namespace

TEST_F(MainWindowTest, ShowsThePlayersLevelVipAndMoney) {
    EXPECT_THAT(t.Texts(), testing::IsSupersetOf({"Lv. 40", "VIP 2", "2000K", "5000", "Campaign"}));
    // Large amounts are shortened to thousands, as in 2000K, while a small one such as 7 is
    // written out. At VIP 0 both the label and the icon must go.
    Run("set_player('vip', 0) set_player('gold', 7)");
    EXPECT_THAT(t.Texts(), Contains("7"));
    EXPECT_FALSE(HasText("VIP 2"));
    EXPECT_FALSE(Main<Image>("m_VIPIcon")->node().Active());
}

TEST_F(MainWindowTest, OpenWindowsUpdateTheirGoldAmount) {  // for example after a payment
    int amount = 0;
    // Only the first entry names std::tuple. The others are plain braces that take their type from
    // it.
    for (auto [window, className, gold] : {std::tuple(UIFormConst::IslandMain, "UI_IslandMainPanel", "mGoldNum"),
                                           {UIFormConst::HomelandChallengePanel, "UI_HomelandChallengePanel", "m_GoldNum"},
                                           {UIFormConst::MarketplacePanel, "UI_MarketplacePanel", "m_HaveGoldCount"},
                                           {UIFormConst::GuildSkill, "UI_GuildSkillPanel", "mOwnGold"},
                                           {UIFormConst::GuildTask, "UI_GuildTaskPanel", "mOwnerGold"},
                                           {UIFormConst::PetPanel, "UI_PetPanel", "m_GoldCost"}}) {
        // Each window gets a different amount, so a number that was already there before the
        // message cannot pass.
        ++amount;
        Open(window);
        Run("set_player('gold', " + std::to_string(amount) + ")");
        EXPECT_EQ(t.Find<Text>(className, gold)->text, std::to_string(amount)) << className;
        Close(window);
    }
    // This window needs a camp, a hero and the list of heroes to open, so it does not fit into the
    // loop above.
    Open(UIFormConst::Role, CampTypeEnum::None, Player().m_Roles.at(0), Player().m_Roles);
    Run("set_player('gold', 9)");
    EXPECT_EQ(t.Find<Text>("UI_RolePanel", "mOwnerGold")->text, "9");
}

// The check returns the problems it finds on the different screen sizes, and an empty result means
// there are none.
TEST_F(MainWindowTest, IsReadableOnEveryScreen) { EXPECT_THAT(CheckScreenSizes(t, "Main"), IsEmpty()); }

TEST_F(MainWindowTest, EachRefreshReasonUpdatesItsOwnRedPoint) {
    PlayerData& player = Player();
    // Replaces the list by a single new record, and initializes it.
    const auto setOnly = [](auto& list, auto initialize) {
        using Record = std::decay_t<decltype(*list.front())>;
        // The type of the record comes from what the list's entries point to, so the same helper
        // serves letters, tasks and charges.
        list = {ObjectPool<Record>::Instance().New()};
        initialize(*list.front());
    };

    struct Case {
        RefreshMain reason;
        const char* redPoint;
        std::function<void()> turnOn, turnOff;  // change the state that the red point depends on
    };

    // Turning a point off has to remove all its causes, not just the one that turned it on.
    // Calling heroes, for example, resets both kinds of call. Some values sit right at a border:
    // one challenge below cgtimes lights the point and cgtimes itself does not, and for the world
    // boss 1 lights it while 2 does not.
    const Case cases[] = {
        {RefreshMain::HeadRedPoint, "mHeadRedPoint", [&] { player.mNewHeroTempData = {1001}; },
         [&] { player.mNewHeroTempData.clear(); }},
        {RefreshMain::GoldRedPoint, "m_GoldRedPoint", [&] { player.m_GoldFingerInfo = {0, 3}; },
         [&] { player.m_GoldFingerInfo = {1, 0}; }},
        {RefreshMain::CallHeroRedPoint, "mCallHeroRedPoint", [&] { player.mDiamondCallState = enumCallHeroState::Free; },
         [&] { player.mDiamondCallState = player.mNormalCallState = enumCallHeroState::Prop; }},
        {RefreshMain::GuildRedPoint, "mGuildRedpoint", [&] { player.mGuildBossRed = true; },
         [&] { player.mGuildBossRed = false; }},
        {RefreshMain::ExpeditionRedPoint, "mExpeditionRedPoint", [&] { player.mExpeditionInfo.mPoint = 1; },
         [&] { player.mExpeditionInfo.mPoint = 0; }},
        {RefreshMain::SevenRedPoint, "mSevenRedPoint", [&] { player.mSevenActivityInfo.mRedPoint = true; },
         [&] { player.mSevenActivityInfo.mRedPoint = false; }},
        {RefreshMain::DailyRechargeRedPoint, "mDailyRechargeRedPoint", [&] { player.mDailyRechargeInfo.mRedPoint = true; },
         [&] { player.mDailyRechargeInfo.mRedPoint = false; }},
        {RefreshMain::InvestPlanRedPoint, "m_InvestPlanRedPoint", [&] { player.mInvestPlanInfo.mRedPoint = true; },
         [&] { player.mInvestPlanInfo.mRedPoint = false; }},
        {RefreshMain::DungeonRedPoint, "mDungeonRedPoint", [&] { player.mDungeoninfo.point = 1; },
         [&] { player.mDungeoninfo.point = 0; }},
        {RefreshMain::WorldBossRedPoint, "m_WorldBossRedPoint", [&] { player.mWorldBossBaseInfo.m_point = 1; },
         [&] { player.mWorldBossBaseInfo.m_point = 2; }},
        {RefreshMain::IslandRedPoint, "mIslandRedpoint", [&] { player.mIslandBaseInfo.mShowRed = true; },
         [&] { player.mIslandBaseInfo.mShowRed = false; }},
        {RefreshMain::InstanceRedPoint, "m_InstanceRedPoint", [&] { player.m_LevelNodeData.mSpeedUpRedPoint = true; },
         [&] { player.m_LevelNodeData.mSpeedUpRedPoint = false; }},
        {RefreshMain::ChallengeRedPoint, "mChallengeRedPoint",
         [&] { player.mChallengelist.challengeListdata = {{GameConfigData::cgtimes - 1, 0}}; },
         [&] { player.mChallengelist.challengeListdata = {{GameConfigData::cgtimes, 0}}; }},
        {RefreshMain::FriendRedPoint, "mFriendRedPoint", [&] { player.m_FriendListInfo.m_bosspoint = 1; },
         [&] {
             // The boss point stays at 1 here. The point must go out because no requests are
             // waiting and the fields below describe a boss that is already there.
             player.m_ApplyList.clear();
             player.m_FriendFightInfo.m_IsHave = true;
             player.m_FriendFightInfo.m_bossTabId = 5;
         }},
        {RefreshMain::MailRedPoint, "m_MailRedPoint", [&] { setOnly(player.m_MailList, [](auto& mail) { mail.state = 0; }); },
         [&] { player.m_MailList.front()->state = 1; }},
        {RefreshMain::AchievementRedPoint, "m_AchievementRedPoint",
         [&] {
             // An achievement lights the point in state 0 and no longer does in state 2, which is
             // set when turning it off.
             setOnly(player.m_AchievementList, [](auto& it) {
                 it.m_tabId = 1;
                 it.m_state = 0;
             });
         },
         [&] { player.m_AchievementList.front()->m_state = 2; }},
        {RefreshMain::DailyTaskRedPoint, "m_DailyTaskRedPoint",
         [&] {
             // Daily tasks use other numbers than achievements: state 0 lights the point, and
             // state 1 already puts it out.
             setOnly(player.m_DailyTaskList, [](auto& it) {
                 it.m_tabId = 1;
                 it.m_state = 0;
             });
         },
         [&] { player.m_DailyTaskList.front()->m_state = 1; }},
        {RefreshMain::PubTaskRedPoint, "m_PubTaskRedPoint",
         [&] { setOnly(player.m_PubAllInfo, [](auto& it) { it.m_state = 2; }); }, [&] { player.m_PubAllInfo.clear(); }},
        {RefreshMain::UnlimitChargeRedPoint, "m_UnlimitChargeRed",
         [&] { setOnly(player.mUnlimitChargeDatas.ChargeList, [](auto& it) { it.Status = 1; }); },
         [&] { player.mUnlimitChargeDatas.ChargeList.front()->Status = 2; }},
        {RefreshMain::MailUI, "m_NewTurnRed", [&] { player.mNewTurntableinfo = {1, 9}; },
         [&] { player.mNewTurntableinfo = {1, 10}; }},
    };
    // Each point is seen lit before it is seen dark, so a refresh that did nothing would fail one
    // of the two checks.
    for (const Case& c : cases) {
        c.turnOn();
        Refresh(c.reason);
        EXPECT_TRUE(IsLit(c.redPoint)) << c.redPoint;
        c.turnOff();
        Refresh(c.reason);
        EXPECT_FALSE(IsLit(c.redPoint)) << c.redPoint;
    }
    // The chat point takes its state from the argument and not from the player's data. Without the
    // argument it goes out.
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {RefreshMain::ChatRedPoint, true});
    EXPECT_TRUE(IsLit("m_ChatRedPoint"));
    UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {RefreshMain::ChatRedPoint});
    EXPECT_FALSE(IsLit("m_ChatRedPoint"));
}

TEST_F(MainWindowTest, ErrorInOneRedPointDoesNotStopTheOthers) {
    Player().m_MailList = {{}};  // a letter without a record
    Player().mDungeoninfo.point = 1;
    // The empty entry makes the refresh of the mail point fail, and this keeps the reported error
    // from failing the test.
    t.ExpectError("");
    // This reason refreshes several points, so the dungeon's point can show whether the work went
    // on after the error.
    Refresh(RefreshMain::MailUI);
    EXPECT_TRUE(IsLit("mDungeonRedPoint"));
    // The broken entry must not stay in the list, as later refreshes would stumble over it again.
    Player().m_MailList.clear();
}

// Composing hero 1011 takes 1001, another five-star hero of its camp, 3001, and two five-star heroes of the second camp.
TEST_F(MainWindowTest, HeroCountsForOnlyOneMaterial) {
    Player().m_Roles.clear();
    // The heroes are added one at a time, and the point is checked before each of them, so 0 to 4
    // heroes must leave it dark. With four heroes just the second 1001 is missing. The point would
    // light too early if the one 1001 counted both as the base and as the other hero of its camp.
    for (int id : {1001, 3001, 2001, 2001, 1001}) {
        Refresh(RefreshMain::HeroCompoundRedPoint);
        EXPECT_FALSE(IsLit("m_HeroCompoundRedPoint")) << Player().m_Roles.size();
        Shared<S_Role> role = ObjectPool<S_Role>::Instance().New();
        role->m_tabId = id;
        // The same hero appears twice in the list, so each copy gets its own id, from 500 to 504.
        role->m_guid = 500 + static_cast<int>(Player().m_Roles.size());
        Player().m_Roles.push_back(role);
    }
    Refresh(RefreshMain::HeroCompoundRedPoint);
    EXPECT_TRUE(IsLit("m_HeroCompoundRedPoint"));
}

TEST_F(MainWindowTest, ReceivingMaterialHeroesShowsTheRedPoint) {
    // An empty list takes the player's heroes away, which gives the test a dark point to start
    // from.
    Run("push('HEROLIST', { code = 0, heroList = {} })");
    EXPECT_FALSE(IsLit("m_HeroCompoundRedPoint"));
    // The heroes come back one by one, and the point has to follow these messages without a
    // refresh from the test.
    Run("for _, hero in ipairs(heroes) do push('ONCEHERO', { hero = hero }) end");
    EXPECT_TRUE(IsLit("m_HeroCompoundRedPoint"));
}

TEST_F(MainWindowTest, LockedFeatureShowsTheLevelThatUnlocksIt) {
    struct Gate {
        const char* button;
        // Points into the configuration, so the test can move the limit of the feature itself.
        int* level;
        UIFormConst window;
    };

    const Gate gates[] = {{"m_Arena", &GameConfigData::mCrystalArenaOpenLevel, UIFormConst::ArenaChoosePanel},
                          {"m_Tower", &GameConfigData::mTowerOpenLevel, UIFormConst::Tower},
                          {"m_Drunkery", &GameConfigData::publevel, UIFormConst::DrunkeryPanel},
                          {"m_ProphetTree", &GameConfigData::summonlevel, UIFormConst::ProphetTreePanel},
                          {"m_TurnTableBtn", &GameConfigData::dialopenlv, UIFormConst::TurntChoosePanel},
                          {"m_DungeonBtn", &GameConfigData::dungeonlv, UIFormConst::DungeonPanel},
                          {"m_ExpeditionBtn", &GameConfigData::ExpeditionOpenLevel, UIFormConst::ExpeditionPanel},
                          {"m_PetBtn", &GameConfigData::petopenlv, UIFormConst::PetPanel},
                          {"m_WorldBossBtn", &GameConfigData::bossopenlv, UIFormConst::WorldBossPanel},
                          {"mIslandBtn", &GameConfigData::HomeLandOpenLevel, UIFormConst::IslandMain},
                          {"m_GuildBtn", &GameConfigData::GuildOpenLevel, UIFormConst::GuildNonePanel}};
    // Records the calls that ask for a window, so the test can tell which window a click
    // requested.
    CallRecorder shows("UIManager", "ShowUIForms");
    int level = 20;
    // The limits run from 21 to 31, one for each button. For the arena, a player at 20 must be
    // refused and one at 21 let in. As the numbers differ, the message left by one button cannot
    // satisfy the check of the next.
    for (const Gate& gate : gates) {
        *gate.level = ++level;
        Player().m_level = level - 1;
        // Forgets the window requested for the previous button, which would otherwise be counted
        // again.
        shows.calls.clear();
        t.Click(Main(gate.button));
        t.Run(0.3);
        EXPECT_THAT(shows.First<int>(), IsEmpty()) << gate.button;
        EXPECT_TRUE(HasText("Opens at level " + std::to_string(level))) << gate.button;
        Player().m_level = level;
        t.Click(Main(gate.button));
        EXPECT_THAT(shows.First<int>(), testing::ElementsAre(static_cast<int>(gate.window))) << gate.button;
    }
}

TEST_F(MainWindowTest, NamePlatesOfBuildingsCanBeClicked) {  // even if something is in front of the building
    // The arena's parent holds all the buildings, so a building added there later is checked as
    // well.
    const Ref<Node> buildings = Main("m_Arena")->node().Parent();
    // An empty answer means that nothing catches the click before the name plate.
    for (Node* building : buildings->Children()) EXPECT_EQ(ClickObstacle(*building->Child("NamePlate")), "") << building->name;
}

// A new player's city has to show each button at the level from which on the servers accept its requests.
TEST_F(GrowingCityTest, ButtonsAppearAtTheLevelOfTheirFeature) {
    // The right side is read from the configuration at run time, so the test follows a changed
    // limit and fails if the button does not.
    const std::pair<const char*, int> levels[] = {{"m_Arena", GameConfigData::mCrystalArenaOpenLevel},
                                                  {"m_Tower", GameConfigData::mTowerOpenLevel},
                                                  {"m_Drunkery", GameConfigData::publevel},
                                                  {"m_ProphetTree", GameConfigData::summonlevel},
                                                  {"m_TurnTableBtn", GameConfigData::dialopenlv},
                                                  {"m_DungeonBtn", GameConfigData::dungeonlv},
                                                  {"m_ExpeditionBtn", GameConfigData::ExpeditionOpenLevel},
                                                  {"m_PetBtn", GameConfigData::petopenlv},
                                                  {"m_WorldBossBtn", GameConfigData::bossopenlv},
                                                  {"mIslandBtn", GameConfigData::HomeLandOpenLevel},
                                                  {"m_GuildBtn", GameConfigData::GuildOpenLevel},
                                                  {"m_dailyRecharge", GameConfigData::dailypaylv},
                                                  {"m_InvestPlan", GameConfigData::investplanlv},
                                                  {"m_sevenActivity", GameConfigData::sevenlv}};
    auto unlockLevel = [this](const char* button) { return Main(button)->node().Get<UnlockAtLevel>()->level; };
    for (const auto& [button, level] : levels) EXPECT_EQ(unlockLevel(button), level) << button;
    // The advice on how to become stronger, by id, and the feature that it recommends.
    const std::pair<int, const char*> advices[] = {{4, "m_HeroCompound"},      {5, "m_Equip"},    {6, "m_Tower"},
                                                   {8, "m_ChallengeFightBtn"}, {9, "m_Drunkery"}, {10, "m_DungeonBtn"},
                                                   {11, "m_GuildBtn"}};
    // The advice must not appear before its button does, or it would send the player to something
    // that is still hidden.
    for (const auto& [id, button] : advices)
        EXPECT_EQ(TableWrapper<BeStrongerData>::Instance->GetData(id)->LevelLlimit, unlockLevel(button)) << button;
}

TEST_F(GrowingCityTest, EachEarlyLevelUnlocksAButton) {
    std::set<int> levels;
    for (const Ref<UnlockAtLevel>& button : UI_Main::mInstance->node().Below<UnlockAtLevel>(true)) levels.insert(button->level);
    // From 2 to 12, each level must bring at least one new button, so a gap in the early levels
    // fails here.
    for (int level = 2; level <= 12; ++level) EXPECT_TRUE(levels.contains(level)) << level;
    // Locked buttons stay in the scene and are just transparent, so their alpha tells whether they
    // are shown.
    auto isShown = [this](const char* button) { return Main(button)->node().Get<GroupAlpha>()->alpha > 0; };
    for (const char* button : {"m_Task", "m_Arena", "m_GM"}) EXPECT_FALSE(isShown(button)) << button;
    // One level-up leads from 1 to 2, which is enough for the tasks but not yet for the arena.
    Run("level_up()");
    EXPECT_TRUE(isShown("m_Task"));
    EXPECT_FALSE(isShown("m_Arena"));
}

TEST_F(MainWindowTest, FirstPaymentCountdownEndsAfterHalfAnHour) {
    // Half an hour has 1800 seconds, so a player created 1790 seconds ago has 10 left. After one
    // frame slightly less remains and the text begins with 00:09.
    Player().m_roleCreateTime = Player().m_serverTime - 1790;
    TestMillSecond::mInstance->CheckTime();
    t.Step();
    // The part after the seconds changes with each frame, so it is cut off before comparing.
    EXPECT_EQ(Main<Text>("m_FirstChargeTime")->text.substr(0, 6), "00:09:");
    t.Run(5);
    EXPECT_EQ(Main<Text>("m_FirstChargeTime")->text.substr(0, 6), "00:04:");
    // Together with the 5 seconds before, this passes the end of the remaining 10.
    t.Run(6);
    EXPECT_FALSE(Main<Text>("m_FirstChargeTime")->Enabled());
}

TEST_F(MainWindowTest, DailyRechargeCountdownStartsWhenItsInfoArrives) {
    EXPECT_NE(Main<Text>("m_DailyRechargeTime")->text, "01:00:00");
    // Replaces the timer by one with an empty callback, so the countdown that was started on
    // entering the city no longer writes to the text.
    Player().m_TimerManager.SetTimer(GameConfigData::DailyRechargeTime, TimerCallback());  // as if it had not been started yet
    // Run lets two seconds pass after the message, so 3602 has come down to 3600, which is shown
    // as one hour.
    Run("local info = game.DAILYPAYINFO() info.result.info.remaintime = 3602 push('DAILYPAYINFO', info)");
    EXPECT_EQ(Main<Text>("m_DailyRechargeTime")->text, "01:00:00");
}

TEST_F(MainWindowTest, NoCountdownIsShownWithoutTheServerTime) {
    // A server time of 0 means that it is not known yet, and a remaining time worked out from it
    // would be meaningless.
    Player().m_serverTime = 0;
    TestMillSecond::mInstance->CheckTime();
    EXPECT_EQ(TestMillSecond::isstop, 0);
    t.Step(2);
    EXPECT_FALSE(Main<Text>("m_FirstChargeTime")->Enabled());
}

TEST_F(MainWindowTest, FeatureGuideStartsOncePerPlayer) {
    GameManager::GameData()->m_IsNeedGuid = true;
    // The entry is stored under the player's id. Its value repeats the id and then lists the
    // guides already started, here 0 and 1.
    Prefs::SetText("1001", "1001|0|1");
    Player().m_level = 4;  // the second guide begins at level 5
    UI_Main::mInstance->CheckLevel();
    EXPECT_EQ(Prefs::Text("1001"), "1001|0|1");
    EXPECT_FALSE(UI_Main::mInstance->CheckLevelBg->Active());
    Player().m_level = 5;
    bool open = false;
    // Answers no at the first question and yes from then on, as if the guide had opened in
    // between. The first answer allows the start, and the later ones show the window that the
    // guide is there.
    MethodStub guide("GlobalUI", "HasGuide", [&](std::span<Value>) -> Value { return std::exchange(open, true); });
    UI_Main::mInstance->CheckLevel();
    EXPECT_TRUE(UI_Main::mInstance->CheckLevelBg->Active()) << "the overlay should stay until the guide removes it";
    t.Run(1);
    EXPECT_EQ(Prefs::Text("1001"), "1001|0|1|2");
    // Guide 2 is now on record, so checking again must neither start it nor add a second entry.
    UI_Main::mInstance->CheckLevel();
    EXPECT_EQ(Prefs::Text("1001"), "1001|0|1|2");
    EXPECT_FALSE(UI_Main::mInstance->CheckLevelBg->Active());
}

TEST_F(MainWindowTest, AbortedGuideRemovesItsOverlay) {
    GameManager::GameData()->m_IsNeedGuid = true;
    Player().m_level = 5;
    UI_Main::mInstance->CheckLevel();
    EXPECT_TRUE(UI_Main::mInstance->CheckLevelBg->Active());
    // The window is hidden before the guide had time to open, so the overlay is left without the
    // guide that would remove it.
    UI_Main::mInstance->Hiding();
    // The flag belongs to shared state, so it is set just around this call and reset at once.
    UIManager::isJumpMainUI = true;  // the window reappears behind another one
    UI_Main::mInstance->Display();
    UIManager::isJumpMainUI = false;
    t.Run(1);
    EXPECT_FALSE(GlobalUI::Active->HasGuide());
    EXPECT_FALSE(UI_Main::mInstance->CheckLevelBg->Active());
}

TEST_F(MainWindowTest, GuideThatDoesNotStartLeavesTheCityUsable) {
    GameManager::GameData()->m_IsNeedGuid = true;
    Player().m_level = 5;
    // Another guide seems to be open the whole time, so the new one cannot begin.
    MethodStub another("GlobalUI", "HasGuide", [](std::span<Value>) -> Value { return true; });
    UI_Main::mInstance->CheckLevel();
    t.Run(1);
    // A guide that did not start must not be recorded, or the player would miss it for good.
    EXPECT_EQ(Prefs::Text("1001"), "");
    // An overlay left behind would catch this click, and the settings would not open.
    t.Click(Main("m_Setting"));
    t.Run(1);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::HelpSettingPanel));
}

TEST_F(MainWindowTest, FirstGuideStartsEvenIfTheGiftWindowDoesNotOpen) {
    GameManager::GameData()->m_IsNeedGuid = true;
    // Step 0 is a player who has not begun the first guide.
    Player().m_guideId = 0;
    Player().mNewPlayerGiftData.mNewPlayerGiftFlag = 0;
    CallRecorder guides("UI_Main", "ShowGuidePanel");
    // Calls to show a window do nothing here, so the gift window does not appear and cannot
    // trigger the guide by closing.
    MethodStub gift("UIManager", "ShowUIForms", [](std::span<Value>) -> Value { return {}; });
    // The window has already started once with the city, so its start is repeated by hand with the
    // changed data.
    UI_Main::mInstance->Start();
    t.Run(1);
    EXPECT_EQ(guides.calls.size(), 1U);
}
