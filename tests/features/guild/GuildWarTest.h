/*
 * Takes the client from joining guild 301 through the guild's map to the war window, where each
 * test begins. SignUp sends a team without using the formation window, and Enter builds on it to
 * make the guild take part. The remaining helpers switch tabs, send requests and leave time for
 * the answer, or watch a replay to its end. The constants name the panels in which fields are
 * looked up.
 */
#pragma once
#include "battle/BattleController.h"
#include "features/guild/war/Army.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"

// Joins a guild whose other members have signed up for the war.
struct GuildWarTest : CityTest {
    GuildWarTest() {
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", std::int64_t{301}}});
        t.Run(0.5);
        Open(UIFormConst::GuildMainPanel);
        Press("UI_GuildMainPagePanel", "mNextPageBtn");
        Press("UI_GuildMapPanel", "mGuildWarBtn");
        t.Run(1);
    }

    // Sends two heroes and four empty places.
    void SignUp() {
        SendRequest(GAME_MSG_ID::GUILDWARSIGNUP,
                    {{"heroIdList", std::vector<std::int64_t>{9007, 9008, 0, 0, 0, 0}}, {"petTabId", 1}});
    }

    void SendRequest(GAME_MSG_ID request, JsonDoc body = {}) {
        NetGameManager::sendmsg(request, std::move(body));
        t.Run(0.5);
    }

    // Signs the team up before the guild enters, and leaves the window on its second tab, where
    // the battles take place. Tests that need the hall have to switch back.
    void Enter() {
        SignUp();
        Press(kWar, "m_JoinBtn");
        Tab(kWar, "m_Tog2");
        t.Run(1);
    }

    void Tab(const char* window, const char* field) {
        t.Click(t.Find<Toggle>(window, field));
        t.Run(0.5);
    }

    void WatchReplay() {  // skips to its end and returns to the list of battles
        // The battle may not exist yet, so Active is checked first. Skipping waits until more than
        // one of our fighters is there.
        t.Until([] { return BattleController::Active && BattleController::Active->OurArmyActorList.size() > 1; }, 30);
        BattleController::Active->SkipBattle();
        t.Until([&] { return IsVisible("UI_BattleResultPanel", "m_close"); }, 30);
        t.Run(1);
        SaveScreenshot("GuildWarReplayed");
        Press("UI_BattleResultPanel", "m_close");
        // The replay must lead back to the list of battles, so it has to be started from there.
        t.Until([] { return UIManager::isUIActive(UIFormConst::GuildBattleRecordDetailPanel); }, 30);
        t.Run(1);
    }

    // Lists the names in the army's order and marks hidden teams: a team "Ada" with m_hide 1
    // becomes "Ada hidden".
    static std::vector<std::string> Fighting() {
        std::vector<std::string> names;
        for (const auto& team : Army::Teams()) names.push_back(team->m_name + (team->m_hide == 1 ? " hidden" : ""));
        return names;
    }

    static constexpr const char* kWar = "UI_GuildBattlePanel";
    static constexpr const char* kRace = "UI_PointsRacePanel";
    static constexpr const char* kArmy = "UI_GuildBattleSetFormationPanel";
    static constexpr const char* kTeam = "UI_GuildBattleSetFormationItem";  // a row of the army's window
};
