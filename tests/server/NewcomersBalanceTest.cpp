#include "platform/base/Format.h"
#include "server/BalanceTest.h"

namespace {
struct NewcomersBalanceTest : BalanceTest {
    NewcomersBalanceTest() {
        RunLua(R"(function begin_newcomer(number) -- summons and fights differ with the number
                  begin("newcomer", true)
                  for _ = 1, number do dice(6) end
                  player.guideId = -1
                  ask("RECEIVENEWPLAYERGIFT")
              end
              function improve_heroes() -- levels the six strongest heroes, beginning with the lowest
                  for call, price in pairs { [1] = 8, [7] = 9 } do
                      while item_count(price) > 0 and ask("CALLHERO", { callType = call }).code == 0 do end
                  end
                  ask("CALLHERO", { callType = 3 })
                  ask("CALLHERO", { callType = 6 })
                  for _, hero in ipairs(strongest(6)) do ask("WEARALLEQUIP", { heroId = hero.heroId }) end
                  local improved
                  repeat
                      local team = strongest(6)
                      table.sort(team, function(a, b) return a.level < b.level end)
                      improved = false
                      for _, hero in ipairs(team) do
                          for type = 1, 2 do improved = improved or ask("HEROLEVELUP", { heroId = hero.heroId, type = type }).code == 0 end
                      end
                  until not improved
              end
              function stage() return ask("INSTANCEINFO").instance.instanceId end
              function wins_stage()
                  clock = clock + 90 -- time to select a team and watch the fight
                  ask("INSTANCEGETEXP")
                  ask("INSTANCESPOILS")
                  improve_heroes()
                  return ask("INSTANCEFIGHT", { formation = guids(strongest(6)), instanceId = stage(), petTabId = 0 }).win == 1
              end
              function wait_for_income()
                  if ask("INSTANCESPEEDUPGET").code ~= 0 then clock = clock + 300 end
              end)");
    }
};
}  // namespace

TEST_F(NewcomersBalanceTest, FirstEveningIsChallengingButNeverStuck) {
    RunLua(R"(evenings = 10
        defeats = 0
        first_defeat = 20 -- number of the stage
        longest = 0 -- sum of each evening's longest time at one stage
        time = 0 -- sum over all evenings
        level = 0 -- sum of the levels after each evening
        most_at_once = 0
        overnight = 0
        for evening = 1, evenings do
            begin_newcomer(evening)
            local start = clock
            local longest_here = 0
            for number = 1, 20 do
                local started = clock
                while not wins_stage() do
                    defeats = defeats + 1
                    first_defeat = math.min(first_defeat, number)
                    local before = player.level
                    wait_for_income()
                    most_at_once = math.max(most_at_once, player.level - before)
                end
                longest_here = math.max(longest_here, clock - started)
            end
            longest = longest + longest_here
            time = time + clock - start
            level = level + player.level
            local before = player.level
            clock = clock + 12 * 3600
            ask("INSTANCEGETEXP")
            overnight = math.max(overnight, player.level - before)
        end)");
    EXPECT_GE(Number("first_defeat"), 5) << "the first defeat should not come before the player can improve heroes";
    EXPECT_THAT(Number("defeats // evenings"), testing::AllOf(testing::Ge(2), testing::Le(12)));
    EXPECT_LE(Number("longest // evenings // 60"), 20) << "the longest time at one stage, in minutes";
    EXPECT_LE(Number("time // evenings // 60"), 90);
    EXPECT_THAT(Number("level // evenings"), testing::AllOf(testing::Ge(10), testing::Le(15))) << "the level after an evening";
    EXPECT_LE(Number("most_at_once"), 3) << "levels gained at once; each of them opens new features";
    EXPECT_LE(Number("overnight"), 8) << "levels gained by the income of the first night";
}

TEST_F(NewcomersBalanceTest, NewcomerProgressesOnEachOfTheFirstFiveDays) {
    RunLua(R"(begin_newcomer(0)
        function play_a_day()
            local level, before = player.level, stage()
            for visit = 1, 3 do
                live()
                while wins_stage() do end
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
    for (int day = 1; day <= 5; ++day) EXPECT_EQ(Number("play_a_day() and 1 or 0"), 1) << day;
}

TEST_F(NewcomersBalanceTest, NewcomerWinsAndLosesOnEachEveningOfTheFirstWeek) {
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
                    local won = wins_stage()
                    local count = won and wins or defeats
                    count[evening] = (count[evening] or 0) + 1
                    in_a_row = won and 0 or in_a_row + 1
                    if not won then wait_for_income() end
                end
                clock = started + 86400
            end
        end)");
    for (const char* evening : {"1", "2", "3", "4", "5", "6", "7"})
        for (const char* count : {"wins", "defeats"})
            EXPECT_GE(Number(Format("({0}[{1}] or 0) // players", count, evening)), 2) << count << " on evening " << evening;
}
