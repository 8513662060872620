/*
 * Gives tests a Lua state with the sample servers' scripts loaded and adds Lua helpers for playing
 * against them. C++ and Lua share the state's global variables: a test sets up a situation with
 * RunLua, sends requests through ask, and reads results back with Number.
 */
#pragma once
#include <gmock/gmock.h>

#include "support/game/SampleServerScripts.h"

// Tests the balance of the sample world, with the sample servers' own fights and a simulated clock.
struct BalanceTest : testing::Test, SampleServerScripts {
    BalanceTest() {
        // A handler may yield where it would wait, so ask resumes it at once until it ends; assert
        // turns an error inside it into a failure of the calling script. In chance, enemies is a
        // function because each of the 100 fights asks it for a new group.
        RunLua(R"(function ask(name, msg) -- returns the response to a request; handlers do not really wait
                  local answer
                  local work = coroutine.create(function() answer = game[name](msg or {}) end)
                  while coroutine.status(work) ~= "dead" do assert(coroutine.resume(work)) end
                  return answer
              end
              function live() -- does what the servers do every second while the player is in the game
                  for _, f in ipairs(each_second) do f() end
              end
              function letters(title)
                  local found = {}
                  for _, letter in ipairs(ask("MAILLIST").mailList) do
                      if letter.mailTitle == title then found[#found + 1] = letter end
                  end
                  return found
              end
              function guids(team)
                  local ids = {}
                  for place, hero in ipairs(team) do ids[place] = hero.heroId end
                  return ids
              end
              function chance(enemies, team) -- chance of winning in percent
                  local wins = 0
                  for _ = 1, 100 do
                      local _, won = fight { ours = formation(guids(team or strongest(6))), enemies = enemies() }
                      wins = wins + (won and 1 or 0)
                  end
                  return wins
              end)");
    }

    // The value is read from the top of the Lua stack. lua_tointeger gives 0 for nil and booleans,
    // so a condition has to be written as "x and 1 or 0".
    int Number(const std::string& expression) {  // returns the value of a Lua expression
        RunLua("return " + expression);
        return static_cast<int>(lua_tointeger(lua, -1));
    }
};
