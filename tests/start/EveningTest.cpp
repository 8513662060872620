// Plays the game as a new player would, only by clicking: first the guide, then rewards in the city and one fight after another.
// Fails if a level takes too long or there is nothing left to do. Stops at level 5, or at a higher one with
// EVENING=15 build/develop/game_tests --gtest_filter=Evening*. Saves a screenshot at each level.
#include "features/formation/FormationTeam.h"
#include "features/guide/NewPlayer.h"
#include "platform/ui/FindElement.h"
#include "support/ClickableNodes.h"
#include "support/Screenshots.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

namespace {
// PlayTo is the script of the evening and the other methods are its steps. Most steps rest on Try,
// which returns false when an element is missing or covered, so that steps can be chained with &&
// and an activity that is not available yet is skipped without failing the test.
struct EveningTest : NewPlayer {
    // EVENING replaces the usual goal of both tests. A value that does not begin with a number
    // gives 0, which ends the levelling loop before its first round.
    static int Goal(int usual) { return std::getenv("EVENING") ? std::atoi(std::getenv("EVENING")) : usual; }
    double Minutes() const { return (Clock::Now() - m_begun) / 60; }

    // ---- Clicking
    bool Try(std::string_view window, std::string_view field, int which = 0) {  // returns false if it cannot be clicked
        const Ref<Node> node = t.Find<Node>(window, field, which);
        if (!node || !ClickObstacle(*node).empty()) return false;
        t.Run(0.5);  // time to read
        // Checked again because the window may have closed or been covered during the pause. The
        // result is true even if the click is left out here.
        if (node && ClickObstacle(*node).empty()) t.Click(node);
        t.Run(0.7);
        // Gives the servers up to 30 * 0.3 = 9 seconds to answer, so that the next step sees the
        // new state. After that it goes on regardless.
        for (int waits = 0; waits < 30 && NetGameManager::HasPendingRequest(); ++waits) t.Run(0.3);
        return true;
    }

    // Clicks the first clickable node that fits. Unlike Try, it does not wait for pending
    // requests.
    template <class Fits>
    bool PressAny(Fits fits) {
        const std::vector<Ref<Node>> nodes = ClickableNodes();
        const auto found = std::ranges::find_if(nodes, [&](const Ref<Node>& node) { return fits(*node); });
        if (found == nodes.end()) return false;
        t.Click(*found);
        t.Run(0.7);
        return true;
    }

    void GoHome() {  // closes everything that covers the city
        auto closesWindow = [](const Node& node) {
            constexpr std::array others{"m_BackBtn", "m_OneOkBtn", "mReceivedBtn"};
            // The part "lose" fits names with "Close" as well as "close", such as
            // m_PlacardCloseBtn and m_close.
            return node.name.find("lose") != node.name.npos || std::ranges::count(others, node.name) > 0;
        };
        auto home = [this] {
            // The hero button stands for the whole city: it must exist and nothing may cover it.
            return t.Find<Node>("UI_Main", "m_Hero") && ClickObstacle(*t.Find<Node>("UI_Main", "m_Hero")).empty();
        };
        // A guide comes first, then the pointing finger and the tutorial mask, and only then the
        // buttons that close windows. If nothing can be pressed, time passes until something
        // appears. The assertion leaves only GoHome, so the caller continues after a failure.
        for (int presses = 0; !home(); ++presses) {
            ASSERT_LT(presses, 60) << "the windows above the city cannot be closed";
            if (IsGuided()) FollowOnce();
            else if (!Try("GuidSystem", "mFinger") && !Try("Tutorial", "m_mask") && !PressAny(closesWindow)) t.Run(0.5);
        }
    }

    // ---- Activities in the city
    void Collect(const char* way) {  // clicks all buttons with the text "Collect"
        if (!Try("UI_Main", way)) return;
        auto isCollectButton = [this](const Node& node) {
            // The node must have "Collect" as its one and only text, so a container with more
            // texts does not fit. The cast is needed because the node arrives as const, while the
            // reference takes a pointer that is not.
            return t.Texts(Ref<Node>(const_cast<Node*>(&node))) == std::vector<std::string>{"Collect"};
        };
        // Limited to eight presses, as a button may stay clickable after it was pressed.
        for (int presses = 0; presses < 8 && PressAny(isCollectButton); ++presses) {}
        GoHome();
    }

    void Summon() {
        if (!Try("UI_Main", "m_CallHero")) return;
        // The index selects the summon button: 0 is pressed while item 8 lasts, 2 while there are
        // 300 diamonds or item 9. Both loops rely on a call using up what they count.
        auto call = [this](int which) {
            Try("UI_CallBtn", "mCallBtn", which);
            t.Run(2.5);
            Try("UI_CallResultWin", "mCloseBtn");
        };
        while (Player().GetItemCount(8) > 0) call(0);
        while (Player().m_diamond >= 300 || Player().GetItemCount(9) > 0) call(2);  // saves the rest to speed up the income
        GoHome();
    }

    // ---- Levelling up heroes, beginning with the lowest
    bool OpenHero(std::int64_t guid) {
        Try("UI_Main", "m_Hero");
        // The position of a hero in the list is not known from its guid, so the cells are searched
        // one by one until an index has no cell.
        for (int head = 0; auto cell = FindComponent("UI_HeroHeadGridItem", head).As<UI_HeroHeadGridItem>(); ++head)
            if (cell->m_itemInfo && cell->m_itemInfo->m_guid == guid) return Try("UI_HeroHeadGridItem", "m_SelectedBtn", head);
        return false;
    }

    // Adds level and grade, so that either kind of upgrade raises the value: level 20 with grade 1
    // gives 21. An unknown hero gives 0.
    int AgeOf(std::int64_t guid) {
        auto role = Player().GetRole(guid);
        return role ? role->m_roleLevel + role->m_roleGradLevel : 0;
    }

    bool Grow(std::int64_t guid) {
        const int before = AgeOf(guid);
        // The grade is raised only if the level-up button cannot be clicked. If no success window
        // follows, the upgrade window itself is closed, so that it does not cover the hero.
        if (!Try("UI_HeroAttrWin", "m_LevelUpBtn") && Try("UI_HeroAttrWin", "m_GradeUpBtn")) {
            Try("UI_GradeUpWin", "mQuestBtn");
            t.Run(1);
            if (!Try("UI_GradeUpSuccessWin", "mCloseBtn")) Try("UI_GradeUpWin", "mCloseBtn");
        }
        // The new value comes with the server's answer, so it gets up to 8 * 0.3 = 2.4 seconds. An
        // unchanged value returns false and ends the loop in RaiseHeroes.
        for (int waits = 0; waits < 8 && AgeOf(guid) == before; ++waits) t.Run(0.3);
        return AgeOf(guid) > before;
    }

    void RaiseHeroes() {
        const std::vector<std::int64_t> team = Player().mFormationHeroGuids;
        // Measured once, before any hero grows, so the limit of youngest + 8 is the same for the
        // whole team. With 10, 14 and 20 the limit is 18: the first two may grow until they reach
        // it and the third is left alone.
        int youngest = 1000;
        for (std::int64_t guid : team)
            if (guid > 0) youngest = std::min(youngest, AgeOf(guid));
        for (std::int64_t guid : team) {
            if (guid <= 0 || !OpenHero(guid)) continue;
            Try("UI_RolePanel", "m_HeroEquipToggle");
            Try("UI_HeroEquipWin", "mOneKeyPutOnBtn");
            Try("UI_RolePanel", "m_HeroAttrToggle");
            while (AgeOf(guid) < youngest + 8 && Grow(guid)) {}
            GoHome();
        }
    }

    // ---- Fights
    int EmptyPlaces() { return t.Find<UI_BattleFormationWin>("UI_BattleFormationWin")->GetFormationCampCount()[0]; }

    void FillTeam() {
        for (int hero = 0; EmptyPlaces() > 0; ++hero) {
            // A click on a hero toggles its place in the team. If 2 places were empty and 3 are
            // now, the hero was already in the team, and the second click puts it back. The loop
            // ends when the team is full or no further hero can be clicked.
            const int before = EmptyPlaces();
            if (!Try("UI_HeroHeadGridItem", "m_SelectedBtn", hero)) return;
            if (EmptyPlaces() > before) Try("UI_HeroHeadGridItem", "m_SelectedBtn", hero);  // it was in the team: add it again
        }
    }

    // True means that a fight was started and waited for, not that it was won. WinStage compares
    // the stage to find that out.
    bool Battle() {  // selects a team in the open formation window and fights
        if (!t.Find<UI_BattleFormationWin>("UI_BattleFormationWin")) return false;
        FillTeam();
        t.Until(
            [this] {
                Try("UI_BattleFormationWin", "m_BattleBtn");  // again whenever possible, as the first request may be lost
                return Try("UI_BattleResultPanel", "m_close");
            },
            200);
        t.Run(2);
        return true;
    }

    // Rewards and level-up windows left from earlier are cleared first, since they could cover the
    // battle button. A victory is recognised by the change of the last level id, so a lost fight
    // returns false.
    bool WinStage() {
        const int stage = Player().m_LevelNodeData.mLastLevelId;
        Try("UI_BattleMainWin", "mReceivedBtn");
        Celebrate();
        Try("UI_LevelNodeAwardItemsWin", "mReceivedBtn");
        if (!Try("UI_BattleMainWin", "mBattleBtn") || !Battle()) return false;
        Celebrate();
        return Player().m_LevelNodeData.mLastLevelId != stage;
    }

    void TakeTrials() {  // fights the hardest open trial of each kind
        for (int kind = 0; kind < 3 && Player().m_level >= 7; ++kind) {
            Try("UI_Main", "m_ChallengeFightBtn");
            Try("UI_ChallengeType", "m_ChallengeBtn", kind);
            // Integer division turns the level into the index of the trial: level 7 gives 0, level
            // 12 gives 1. Below level 5 it would be -1, which the condition on the level above
            // prevents.
            while (Try("UI_ChallengeItem", "m_ChallengeBtn", Player().m_level / 5 - 1) && Battle()) {}
            GoHome();
        }
    }

    void ClimbTower() {
        int floor = 0;
        // Stores the current floor and compares it with the one of the previous round, so climbing
        // goes on only while fights are won. From 0 to floor 1 the first round starts; if the
        // floor is still 1 afterwards, the loop ends.
        while (std::exchange(floor, Player().mTowerFloor) != Player().mTowerFloor && Try("UI_Main", "m_Tower")) {
            // The two doors alternate: floor 1 uses index 0, floor 2 index 1 and floor 3 index 0
            // again.
            Try("UI_ClimbTowerFloorBtn", "mDoorBtn", (Player().mTowerFloor - 1) % 2);
            if (Try("UI_ClimbBattleWin", "mBattleBtn")) Battle();
            GoHome();
        }
    }

    void MakeGold() {  // uses the free attempt
        if (Try("UI_Main", "m_GoldFinger") && Try("GoldFingerPanel", "m_GoldItemList[0].m_Button")) Try("MsgBox", "m_OneOkBtn");
        GoHome();
    }

    void HurryIncome() {
        if (Try("UI_BattleMainWin", "mSpeedUpBtn") && Try("UI_SpeedUpWin", "mStartBtn") && Try("MsgBox", "m_OkBtn")) Celebrate();
        Try("UI_SpeedUpAwardItemsWin", "mReceivedBtn");
    }

    void Celebrate() {
        if (!UIManager::isUIActive(UIFormConst::LevelUp)) return;
        SaveScreenshot("Evening" + std::to_string(Player().m_level));
        std::printf("level %d after %.0f minutes\n", Player().m_level, Minutes());
        Close(UIFormConst::LevelUp);
        t.Run(0.5);
    }

    void PlayTo(int level) {
        WaitForGuide();
        FollowUntil([] { return !IsGuided(); });
        // Holds the minute of the last victory, beginning with the end of the guide, so that the
        // guide does not count as time without one.
        for (double won = Minutes(); Player().m_level < level;) {
            ASSERT_LT(Minutes(), won + 20) << "20 minutes without a victory at stage " << Player().m_LevelNodeData.mLastLevelId;
            // Limits the whole time as well, by the level reached: at level 4 the player may have
            // needed up to 3 + 8 * 4 = 35 minutes.
            ASSERT_LT(Minutes(), 3 + 8 * Player().m_level) << "too little progress at level " << Player().m_level;
            GoHome();
            while (Player().m_CurMainTaskPreInfo.m_isShowRedPoint && Try("UI_MainTaskPreTips", "m_JumpBtn")) {}
            for (const char* way : {"m_Mail", "m_Task", "m_Achievement", "m_sevenActivity"}) Collect(way);
            Summon();
            RaiseHeroes();
            Try("UI_Main", "m_Battle");
            while (Player().m_level < level && WinStage()) won = Minutes();
            // After a recent victory another round of rewards and fights comes first. With a
            // victory at minute 30, the slower activities below are skipped at 31.5 but done at
            // 33.
            if (won >= Minutes() - 2) continue;
            HurryIncome();
            GoHome();
            MakeGold();
            TakeTrials();
            ClimbTower();
        }
        GoHome();
        SaveScreenshot("EveningEnds");
    }

private:
    const double m_begun = Clock::Now();
};
}  // namespace

TEST_F(EveningTest, NewPlayerReachesEachLevelInTime) { PlayTo(Goal(5)); }

TEST_F(EveningTest, NewPlayerCanPlayOnABadConnection) {
    // Wraps the servers' answer function: each request is delayed, every fifth one longer, every
    // 17th cuts the connection and every 23rd stays without an answer. The order decides when
    // several apply: request 85 waits 4 and is then cut, and request 391 = 17 * 23 is cut, not
    // lost.
    Run(R"(
        local number = 0 -- of the request
        local handle = answer
        function answer(server, msg)
            number = number + 1
            wait(number % 5 == 0 and 4 or 0.7)
            if number % 17 == 0 then return cut() end
            if number % 23 == 0 then return end -- the request is lost
            handle(server, msg)
        end)");
    PlayTo(Goal(3));
}
