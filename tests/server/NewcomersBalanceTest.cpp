/*
 * Plays the first days of new players with a simulated clock and checks that victories, defeats,
 * waiting times and levels stay within limits. Each test starts a player with begin_newcomer and
 * then repeats prepare_and_fight, which collects income, summons and improves heroes and fights
 * the current stage. Time passes only as far as the scripts move the global clock, so days of play
 * need no real waiting. Results are gathered in Lua globals and compared in C++ at the end.
 */
#include "platform/base/Format.h"
#include "server/BalanceTest.h"

namespace {
struct NewcomersBalanceTest : BalanceTest {
    NewcomersBalanceTest() {
        // Builds on ask, guids and the other helpers, which the base class constructor has already
        // defined. Summoning and upgrading go on until a request is refused, so the refusals end
        // these loops. upgrade_one returns after one success, and improve_team then picks and
        // sorts the strongest six again, because an upgrade can change both. wait_for_income moves
        // the clock by 300 seconds only if the speed-up is refused.
        RunLua(R"(function begin_newcomer(number) -- each number gives another sequence of random results
                  begin("newcomer", true)
                  for _ = 1, number do dice(6) end
                  player.guideId = -1
                  ask("RECEIVENEWPLAYERGIFT")
              end
              function summon_heroes()
                  local scrolls = { [1] = PLAIN_SCROLL, [7] = GREAT_SCROLL } -- by type of summon
                  for type, scroll in pairs(scrolls) do
                      while item_count(scroll) > 0 and ask("CALLHERO", { callType = type }).code == 0 do end
                  end
                  for _, free_type in ipairs { 3, 6 } do ask("CALLHERO", { callType = free_type }) end
              end
              function upgrade_one(team) -- tries the lowest level first; returns whether a hero was upgraded
                  table.sort(team, function(a, b) return a.level < b.level end)
                  for _, hero in ipairs(team) do
                      for type = 1, 2 do -- level and grade
                          if ask("HEROLEVELUP", { heroId = hero.heroId, type = type }).code == 0 then return true end
                      end
                  end
                  return false
              end
              function improve_team()
                  for _, hero in ipairs(strongest(6)) do ask("WEARALLEQUIP", { heroId = hero.heroId }) end
                  while upgrade_one(strongest(6)) do end
              end
              function stage() return ask("INSTANCEINFO").instance.instanceId end
              function prepare_and_fight() -- returns whether the player has won the current stage
                  clock = clock + 90 -- time to select a team and watch the fight
                  ask("INSTANCEGETEXP")
                  ask("INSTANCESPOILS")
                  summon_heroes()
                  improve_team()
                  return ask("INSTANCEFIGHT", { formation = guids(strongest(6)), instanceId = stage(), petTabId = 0 }).win == 1
              end
              function wait_for_income()
                  if ask("INSTANCESPEEDUPGET").code ~= 0 then clock = clock + 300 end
              end)");
    }
};
}  // namespace

TEST_F(NewcomersBalanceTest, FirstEveningIsChallengingButNeverStuck) {
    // Each of the ten evenings lasts until 20 victories; number counts them, and a defeat repeats
    // the same one. Each attempt takes 90 seconds, so two defeats with refused speed-ups and then
    // a victory add 3 * 90 + 2 * 300 = 870 seconds to one stage. The level is noted right before
    // wait_for_income, so most_at_once leaves out levels gained in fights. For the night, the
    // clock moves 12 hours and the income is collected before levels are compared.
    RunLua(R"(evenings = 10
        defeats = 0
        first_defeat = 20 -- number of the stage
        total_longest = 0 -- of each evening's longest time at one stage
        total_time = 0
        total_level = 0 -- of the levels after each evening
        most_at_once = 0 -- most levels gained by a single speed-up
        overnight = 0 -- most levels gained during a night
        for evening = 1, evenings do
            begin_newcomer(evening)
            local start = clock
            local longest = 0 -- time at one stage
            for number = 1, 20 do
                local started = clock
                while not prepare_and_fight() do
                    defeats = defeats + 1
                    first_defeat = math.min(first_defeat, number)
                    local before = player.level
                    wait_for_income()
                    most_at_once = math.max(most_at_once, player.level - before)
                end
                longest = math.max(longest, clock - started)
            end
            total_longest = total_longest + longest
            total_time = total_time + clock - start
            total_level = total_level + player.level
            local before = player.level
            clock = clock + 12 * 3600
            ask("INSTANCEGETEXP")
            overnight = math.max(overnight, player.level - before)
        end)");
    // This is the earliest defeat of all ten evenings, not an average: each player has to win at
    // least four times first.
    EXPECT_GE(Number("first_defeat"), 5) << "the first defeat should not come before the player can improve heroes";
    // The division rounds down, so 20 to 129 defeats in ten evenings pass.
    EXPECT_THAT(Number("defeats // evenings"), testing::AllOf(testing::Ge(2), testing::Le(12)));
    EXPECT_LE(Number("total_longest // evenings // 60"), 20) << "the longest time at one stage, in minutes";
    // The 20 victories alone take 20 * 90 seconds, or 30 minutes, which leaves about an hour for
    // defeats and waiting.
    EXPECT_LE(Number("total_time // evenings // 60"), 90);
    EXPECT_THAT(Number("total_level // evenings"), testing::AllOf(testing::Ge(10), testing::Le(15)))
        << "the level after an evening";
    // This limit and the next apply to the highest value of all evenings, so a single unlucky one
    // is enough to fail.
    EXPECT_LE(Number("most_at_once"), 3) << "levels gained at once; each of them opens new features";
    EXPECT_LE(Number("overnight"), 8) << "levels gained by the income of the first night";
}

TEST_F(NewcomersBalanceTest, NewcomerProgressesOnEachOfTheFirstFiveDays) {
    // A day has three visits five hours apart, each lasting until the first defeat. Then each
    // challenge of the player's last ten levels is fought three times; at level 25 these are the
    // ones with Lv 16 to 25. Moving the clock by rest_of_day comes last, so the next call starts
    // on a new day. Both the level and the stage have to rise.
    RunLua(R"(begin_newcomer(0)
        function play_a_day()
            local level, before = player.level, stage()
            for visit = 1, 3 do
                live()
                while prepare_and_fight() do end
                clock = clock + 5 * 3600
            end
            for id, row in pairs(tables.Challenge) do
                if row.Lv <= player.level and row.Lv > player.level - 10 then
                    for _ = 1, 3 do ask("CHALLENGEFIGHT", { mapId = id, formation = guids(strongest(6)), petTabId = 0 }) end
                end
            end
            clock = clock + rest_of_day()
            return player.level > level and stage() > before
        end)");
    // The calls continue with the same player, so each day builds on the ones before.
    for (int day = 1; day <= 5; ++day) EXPECT_EQ(Number("play_a_day() and 1 or 0"), 1) << day;
}

TEST_F(NewcomersBalanceTest, NewcomerWinsAndLosesOnEachEveningOfTheFirstWeek) {
    // An evening ends after five defeats in a row or once 75 minutes have passed; the time is
    // checked only between fights, so the last one may run over. Setting the clock to started +
    // 86400 keeps evenings exactly a day apart, however long they were. The "won and 0 or" form
    // works because 0 counts as true in Lua.
    RunLua(R"(wins = {} -- number by evening
        defeats = {}
        players = 5
        for number = 1, players do
            begin_newcomer(number)
            for evening = 1, 7 do
                local started = clock
                local in_a_row = 0 -- defeats since the last victory
                live()
                while in_a_row < 5 and clock < started + 75 * 60 do
                    local won = prepare_and_fight()
                    local count = won and wins or defeats
                    count[evening] = (count[evening] or 0) + 1
                    in_a_row = won and 0 or in_a_row + 1
                    if not won then wait_for_income() end
                end
                clock = started + 86400
            end
        end)");
    // Format makes expressions such as "(wins[1] or 0) // players"; the "or 0" covers an evening
    // without any entry. With five players, an average of 2 needs at least 10 victories and 10
    // defeats per evening, as 9 // 5 is only 1.
    for (const char* evening : {"1", "2", "3", "4", "5", "6", "7"})
        for (const char* count : {"wins", "defeats"})
            EXPECT_GE(Number(Format("({0}[{1}] or 0) // players", count, evening)), 2) << count << " on evening " << evening;
}
