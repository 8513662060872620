/*
 * Plays the game's server from the player's side and checks that its rules and tables give a fair
 * game. RunLua runs a script, Number evaluates an expression and returns a whole number, and
 * globals set by one call are there for the next, so a test prepares its state in Lua and compares
 * it in C++. Scripts send requests with ask, move time by changing clock, and call live() to let
 * the world act on the time that has passed. Many limits are ranges or minimum distances, because
 * fights and summons are random.
 */
#include "server/BalanceTest.h"

TEST_F(BalanceTest, EveryHeroCanBeSummonedAndGreatSummonsAreBetter) {
    // Emptying heroes before each call keeps the bag from filling up, and seen collects the heroes
    // of both kinds of summons.
    RunLua(R"(items[PLAIN_SCROLL] = 1000
        items[GREAT_SCROLL] = 1000
        seen = {}
        function best_of(call)
            local best = 0
            for _ = 1, 1000 do
                heroes = {} -- makes room for new heroes
                local id = ask("CALLHERO", { callType = call }).heroTabId[1]
                seen[id] = true
                if tables.Hero[id].Star == 5 then best = best + 1 end
            end
            return best
        end)");
    // Stored first, because each evaluation of best_of makes a thousand new summons and would give
    // another number.
    const int plain = Number("best_of(1)");
    EXPECT_GE(Number("best_of(7)"), 2 * plain);
    // Has to follow both runs, which fill seen. Heroes above five stars or with a formula are left
    // out, as they are obtained in another way; for any other the assert reports the id.
    RunLua("for id, hero in pairs(tables.Hero) do assert(hero.Star > 5 or tables.HeroFormula[id] or seen[id], id) end");
}

TEST_F(BalanceTest, SummonWithAFullHeroBagCostsNothing) {
    // The negative count lowers the room for heroes far enough that the bag counts as full,
    // without having to fill it.
    RunLua("player.heroBagCount = -200 before = item_count(GREAT_SCROLL)");
    EXPECT_EQ(Number("ask('CALLHERO', { callType = 7 }).code"), 8200249);
    // The refusal must come before the scroll is taken.
    EXPECT_EQ(Number("item_count(GREAT_SCROLL) - before"), 0);
}

TEST_F(BalanceTest, GuidedFirstFightsAreAlwaysWon) {
    RunLua("log_in('newcomer')");
    for (const char* stage : {"10101", "10102"})
        EXPECT_EQ(Number("chance(function() return enemy_group(tables.MapStage[" + std::string(stage) + "].PveId) end)"), 100)
            << stage;
}

TEST_F(BalanceTest, IrisWinsTheNextCampaignFight) {
    // Turns the saved formation, which holds ids, into the heroes themselves, so that the fight is
    // tried with exactly the team the player would see.
    RunLua(R"(campaign = ask("INSTANCEINFO").instance
        team = {}
        for place, guid in ipairs(campaign.formation) do team[place] = find_hero(guid) end)");
    EXPECT_GE(Number("chance(function() return enemy_group(tables.MapStage[campaign.instanceId].PveId) end, team)"), 99)
        << "the tour shows this fight, so it should be won";
}

TEST_F(BalanceTest, TheFirstFightsAreShort) {
    // Each of the five stages is fought 20 times, and adding a twentieth of each report's length
    // gives the average. The result is the largest of these averages, so a single long fight does
    // not decide.
    RunLua(R"(log_in("newcomer")
        for _ = 1, 3 do ask("CALLHERO", { callType = 1 }) end -- the heroes are not improved
        longest = 0
        for stage = 10101, 10105 do
            local steps = 0
            for _ = 1, 20 do
                local report = fight { ours = formation(guids(heroes)), enemies = enemy_group(tables.MapStage[stage].PveId) }
                steps = steps + #report.process / 20
            end
            longest = math.max(longest, steps)
        end)");
    // The integer division makes a whole number for Number. Thirty entries of 1.5 seconds are 45
    // seconds.
    EXPECT_LE(Number("longest // 1"), 30) << "entries in the battle report; each takes 1.5 seconds";
}

TEST_F(BalanceTest, EveryHeroUpgradeImprovesTheWinChance) {
    // Both sides have the same kinds at level 30, so a change in the chance comes from the upgrade
    // alone. Each of the four items is there six times, one for each hero.
    RunLua(R"(kinds = { 1001, 5001, 5001, 4001, 2001, 3001 } -- the strongest are in front
        function six() -- creates the same heroes as the enemies have
            heroes = {}
            for _, kind in ipairs(kinds) do add_hero(kind, 30) end
            for _, item in ipairs { 20201, 20202, 20203, 20204 } do items[item] = 6 end
        end
        function enemies()
            local side = {}
            for place, kind in ipairs(kinds) do side[place] = unit(kind, 30) end
            return side
        end
        six()
        before = chance(enemies))");
    // Leaves room in both directions: near 100 an upgrade could not add 10 points, and near 0 a
    // worse order could not lose them.
    EXPECT_THAT(Number("before"), testing::AllOf(testing::Ge(25), testing::Le(80)));
    // Sorting by rising power puts the weakest heroes in the first places, the reverse of the
    // order in kinds.
    RunLua("weak_first = strongest(6) table.sort(weak_first, function(a, b) return a.power < b.power end)");
    EXPECT_LT(Number("chance(enemies, weak_first)"), Number("before") - 10)
        << "the weakest heroes in front should lower the chance of winning";
    // Makes 4 * 8 * 30 = 960 requests, paid from amounts that do not run out. The answers are not
    // checked, so a skill at its limit does not stop the loop.
    const std::string learnAllGuildSkills = R"(
        items[GUILD_COIN] = 1e9
        player.gold = 1e9
        for career = 1, 4 do
            for skill = 1, 8 do
                for _ = 1, 30 do ask("GUILDSKILLUP", { type = career, index = skill }) end
            end
        end)";
    // Changes made directly to a hero need changed() afterwards to take effect in its attributes;
    // upgrades by request do not. heroes[3] is the second hero of kind 5001, so replacing it
    // leaves six different kinds. The guild skills come last because six() renews only heroes and
    // items, so they would also strengthen any upgrade tried after them.
    const std::string upgrades[] = {
        "for _, hero in ipairs(heroes) do hero.level = 33 changed(hero) end",
        "for _, hero in ipairs(heroes) do hero.gradeLevel = 1 changed(hero) end",
        "for _, hero in ipairs(heroes) do ask('WEARALLEQUIP', { heroId = hero.heroId }) end",
        "for _, hero in ipairs(heroes) do ask('HEROCRYSTUPEVEL', { heroId = hero.heroId, isLock = 0 }) end",
        "heroes[3].tabId = 6001 changed(heroes[3])",  // one hero of each camp
        learnAllGuildSkills,
    };
    for (const std::string& upgrade : upgrades) {
        // Calling six() first undoes the previous upgrade of the heroes, so each one is measured
        // on its own.
        RunLua("six() " + upgrade);
        EXPECT_GT(Number("chance(enemies)"), Number("before") + 10) << upgrade;
    }
}

TEST_F(BalanceTest, ArtifactAddsSpeedOnlyToHeroesOfItsCamp) {
    // Compares the speed before and after the artifact is put on. changed() has to run in between,
    // as it recalculates the attributes from the equipment.
    RunLua(R"(function speed(kind) -- what the artifact of the humans adds to the hero's speed
            local hero = add_hero(kind)
            local before = hero.attr[SPEED]
            hero.equipList[5] = 30101
            changed(hero)
            return hero.attr[SPEED] - before
        end)");
    EXPECT_EQ(Number("speed(1001)"), 4);
    EXPECT_EQ(Number("speed(2001)"), 0);
}

TEST_F(BalanceTest, IdleCampaignRewardsIncludeEquipment) {
    // Asks for the spoils every 10 seconds for 25 * 6 = 150 rounds, which is 25 minutes of play,
    // and then collects them.
    RunLua(R"(log_in("newcomer")
        for _ = 1, 25 * 6 do
            clock = clock + 10
            ask("INSTANCEUPSPOILS")
        end
        ask("INSTANCESPOILS")
        bare = ask("WEARALLEQUIP", { heroId = heroes[1].heroId }).code)");
    // The code 0 means that there was something to put on, so equipment must have been among the
    // spoils.
    EXPECT_EQ(Number("bare"), 0);
}

TEST_F(BalanceTest, EveryModeOffersOpponentsOfSimilarPower) {
    // The search starts at 1000, so an empty list fails the check. With a power of 200, an
    // opponent of 230 gives 100 * 30 // 200 = 15.
    RunLua(R"(function closest(list, power) -- the smallest difference in percent
            local least = 1000
            for _, opponent in ipairs(list) do least = math.min(least, 100 * math.abs(opponent.power - power) // power) end
            return least
        end)");
    for (const char* account : {"newcomer", "iris"}) {
        RunLua("log_in('" + std::string(account) + "')");
        EXPECT_LE(Number("closest(ask('ARENARANDOMENEMY').enemyList, best_power())"), 25) << account;
    }
    // This and the checks below use the account logged in last, "iris". This arena is fought with
    // three teams, hence the power of the best 18 heroes.
    EXPECT_LE(Number("closest(ask('ARENASENIORRANDOM').playerList, best_power(18))"), 25);
    // Wraps the power of each guild's first army in a table with the field power, the only one
    // that closest reads.
    RunLua(R"(armies = {}
        for place, guild in ipairs(war.guilds) do armies[place] = { power = war.power(war.army_of(guild)[1]) } end)");
    EXPECT_LE(Number("closest(armies, best_power())"), 25) << "the guild war should have an opponent of similar power";
    for (const char* group : {"tables.MapStage[ask('INSTANCEINFO').instance.instanceId + 102].PveId",  // in the next chapter
                              "tables.Tower[player.towerFloor.floor].EnemyGroupId"}) {
        const int chance = Number("chance(function() return enemy_group(" + std::string(group) + ") end)");
        // The upper limit matters as much as the lower one: the fight should be open, neither
        // hopeless nor certain.
        EXPECT_THAT(chance, testing::AllOf(testing::Ge(30), testing::Le(95))) << group;
    }
}

TEST_F(BalanceTest, PowerInTheTablesMatchesTheEnemies) {
    // Adds up the power of the enemies of a group, where ids without an enemy count as 0, and
    // compares it with the number in the table. The first difference ends the script; level 0
    // keeps Lua from putting a script position before the message, which names the table, the row
    // and the right value.
    RunLua(R"(function power(group)
            local sum = 0
            for _, id in ipairs(tables.EnemyGroup[group].EnemyId) do
                local enemy = tables.Enemy[id]
                sum = sum + (enemy and stranger(enemy.HeroId, enemy.Level).power or 0)
            end
            return sum
        end
        for _, fights in ipairs { "MapStage", "Tower", "Challenge" } do
            for id, row in pairs(tables[fights]) do
                local sum = power(row.PveId or row.EnemyGroupId)
                if row.Power ~= sum then error(("tables/%s.json, row %d: Power should be %d"):format(fights, id, sum), 0) end
            end
        end)");
}

TEST_F(BalanceTest, StrongerTeamsDealMoreBossDamage) {
    // Measures damage as the drop of a number that goes on falling when a boss dies. If boss 1 has
    // 30 percent left, left() is 30 - 100 = -70. If it falls and boss 2 appears unhurt, left() is
    // 100 - 200 = -100, so the damage is 30.
    RunLua(R"(function hurt(kind, team) -- the damage in percent of the boss's health, which is saved
            local function left()
                if not kind then return ask("FIELDBASEINFO", { type = 3 }).isleList[1].bosshp end
                local boss = ask("SENIORMAPINFO").bossList[kind]
                return boss.hpper - 100 * boss.tabId -- the next boss appears at once
            end
            local before = left()
            local fought = kind and ask("SENIORMAPFIGHT", { type = kind, heroIdList = team, petTableId = 0 })
                or ask("FIELDFIGHTBOSS", { friendgid = 0, heroIdList = team, petTableId = 0 })
            assert(fought.code == 0)
            return before - left()
        end
        weak = { 9001 }
        strong = guids(strongest(6)))");
    // The texts are pasted into the script, so "nil" becomes Lua's nil and selects the field boss
    // instead of one from the list.
    for (const char* boss : {"3", "nil"}) {
        const std::string kind = boss;
        // The weak hero fights first, but the order does not matter for the result, as only the
        // damage of the one fight is counted.
        EXPECT_THAT(Number("hurt(" + kind + ", weak)"), testing::AllOf(testing::Ge(0), testing::Le(5))) << boss;
        EXPECT_GE(Number("hurt(" + kind + ", strong)"), 20) << boss;
    }
}

TEST_F(BalanceTest, EmptiedChestsReappearAfterTenMinutes) {
    // Position 2 in the request is entry 3 of the list, because positions start at 0 and Lua's
    // lists at 1. The second sweep asks for the same as the first, so nothing can be left for it.
    RunLua(R"(function kind() return tables.HomeBoss[ask("FIELDBASEINFO", { type = 3 }).isleList[3].tabId].Type end
        local all = { type = 1, count = 0, pos = 0, heroIdList = guids(strongest(6)) }
        first = kind()
        ask("FIELDBOX", { pos = 2 })
        emptied = kind()
        ask("FIELDCLEAR", all)
        refused = ask("FIELDCLEAR", all).code
        clock = clock + 600)");
    EXPECT_EQ(Number("first"), 3);
    EXPECT_EQ(Number("emptied"), 2) << "an enemy should have taken the place of the chest";
    EXPECT_EQ(Number("refused"), 5542) << "there should be nothing left to win";
    // The kind is read again only after the clock has moved by 600 seconds.
    EXPECT_EQ(Number("kind()"), 3);
}

TEST_F(BalanceTest, LostIsleSweepStillGivesAReward) {
    // Health and attack of 1 make sure that the hero loses. changed() is not called, since it
    // would recalculate the attributes.
    RunLua(R"(ask("FIELDBASEINFO")
        weak = find_hero(9001)
        weak.attr[HEALTH] = 1
        weak.attr[ATTACK] = 1
        lost = ask("FIELDCLEAR", { type = 0, count = 2, pos = 1, heroIdList = { 9001 } }))");
    // A lost fight is still a valid request, so its code is 0 and it brings a reward.
    EXPECT_EQ(Number("lost.code"), 0);
    EXPECT_EQ(Number("lost.fightInfo.itemNumList[1]"), 10);
}

TEST_F(BalanceTest, DailyCountersAreResetEachDay) {
    // Adds up four counters, each raised by exactly one of the requests below, so the sum must be
    // 4. A counter that was not raised, or raised twice, would show at once.
    RunLua(R"(function used()
            local fights = 0
            for _, kind in ipairs(ask("CHALLENGEINFO").challengelist) do fights = fights + kind.fightnum end
            return ask("INSTANCEINFO").instance.daySpeedUpNum + ask("ARENABASEINFO").fightCount + #ask("DUNGEONINFO").herolist + fights
        end
        ask("INSTANCESPEEDUPGET")
        ask("ARENAFIGHT", { gid = 500020, formation = { 9008 }, petTabId = 0 })
        ask("DUNGEONHEROLIST", { heroIdList = { 9008 } })
        ask("CHALLENGEFIGHT", { mapId = 101, formation = { 9008 }, petTabId = 0 })
        live())");
    EXPECT_EQ(Number("used()"), 4);
    // Moves to the start of the next day, where live() clears the counters.
    RunLua("clock = clock + rest_of_day() live()");
    EXPECT_EQ(Number("used()"), 0);
    // A second live() on the same day must leave the new fight counted.
    RunLua("ask('ARENAFIGHT', { gid = 500020, formation = { 9008 }, petTabId = 0 }) live()");
    EXPECT_EQ(Number("used()"), 1) << "counters should be reset only once a day";
}

TEST_F(BalanceTest, StrongerArenaOpponentsGiveMorePoints) {
    RunLua(R"(function points(gid)
            return ask("ARENAFIGHT", { gid = gid, formation = guids(strongest(6)), petTabId = 0 }).fightInfo.atkAdd
        end)");
    const int weak = Number("points(500020)"), strong = Number("points(500014)");
    // Makes sure that the weaker opponent gives points at all, so the comparison is between two
    // gains.
    EXPECT_GT(weak, 0);
    EXPECT_GT(strong, weak);
}

TEST_F(BalanceTest, ArenaDefenceFightsWhileThePlayerIsAway) {
    // Sets the defending teams first, as they are what the other players fight. The table arenas
    // lets both arenas run through the same checks although their requests and fields have
    // different names.
    RunLua(R"(ask("DEFFORMATION", { heroIdList = guids(strongest(6)), petTabId = 0 })
        ask("ARENASENIORFORMATION", { heroIdList = { { 9007 }, { 9008 }, { 9009 } }, petTabId = { 0, 0, 0 } })
        function crystal_points() return ask("ARENABASEINFO").rankIntegral end
        function champion_points() return ask("ARENASENIORBASEINFO").seniorbase.integral end
        arenas = {
            { list = "ARENAFIGHTRECORD", points = crystal_points, change = "defAdd" },
            { list = "ARENASENIORRECORD", points = champion_points, change = "defAddIntegral" },
        }
        live()
        for _, arena in ipairs(arenas) do
            arena.fights_before = #ask(arena.list).recordList
            arena.points_before = arena.points()
        end
        clock = clock + 8 * 3600
        live()
        live()
        for _, arena in ipairs(arenas) do
            local fights = ask(arena.list).recordList
            assert(#fights == arena.fights_before + 1, arena.list)
            assert(fights[1].defGid == player.gid, arena.list)
            assert(arena.points() == arena.points_before + fights[1][arena.change], arena.list)
        end)");
}

TEST_F(BalanceTest, ArenaGivesDailyAndSeasonRewards) {
    // Zeros mark empty places in the formation. lead accepts both spellings of the list, as the
    // answers do not agree on it. Calling live() twice after midnight checks that the daily reward
    // is sent once.
    RunLua(R"(team = { 9007, 9008, 0, 0, 0, 0 }
        ask("DEFFORMATION", { heroIdList = team, petTabId = 0 })
        ask("ARENASENIORFORMATION", { heroIdList = { { 9001 }, { 9002 }, { 9003 } }, petTabId = { 0, 0, 0 } })
        function lead(request) -- points between the first and the second place
            local info = ask(request)
            local list = info.rankList or info.ranklist
            return list[1].integral - list[2].integral
        end
        ahead = lead("ARENARANKINGLIST")
        live()
        clock = clock + rest_of_day()
        live()
        live())");
    EXPECT_EQ(Number("#letters('The crystal arena')"), 1);
    EXPECT_EQ(Number("letters('The crystal arena')[1].itemNum[1]"), 20) << "should be the reward for places from 11 on";
    RunLua("clock = clock + 8 * 86400 live()");
    // Eight days pass in a single live(), which adds one daily letter and not eight.
    EXPECT_EQ(Number("#letters('The crystal arena')"), 2) << "the season's reward should not come a day early";
    RunLua("clock = clock + 86400 live()");
    // The last day brings two letters, the daily one and that of the season.
    EXPECT_EQ(Number("#letters('The crystal arena')"), 4);
    // The end of the season must bring the leaders closer together.
    EXPECT_LT(Number("lead('ARENARANKINGLIST')"), Number("ahead"));
    EXPECT_EQ(Number("#letters(\"The champions' arena\")"), 1);
    EXPECT_EQ(Number("#letters('The arena of teams')"), 0) << "a player without a team should get no reward";
}

TEST_F(BalanceTest, BestHeroesStillFindEqualArenaOpponents) {
    // Replaces the heroes by six of the strongest level and then lets 45 days pass one at a time,
    // so that the opponents can develop as they would in real play.
    RunLua(R"(heroes = {}
        for _, kind in ipairs { 1051, 2051, 3052, 4052, 5051, 7041 } do add_hero(kind, config.herolevel, 6) end
        function closest(list) -- the smallest difference in percent
            local least = 1000
            for _, opponent in ipairs(list) do
                least = math.min(least, 100 * math.abs(opponent.power - best_power()) // best_power())
            end
            return least
        end
        for _ = 1, 45 do clock = clock + 86400 live() end)");
    EXPECT_LE(Number("closest(ask('ARENARANDOMENEMY').enemyList)"), 25);
    EXPECT_LE(Number("closest(ask('ARENASENIORRANDOM').playerList)"), 25);
}

TEST_F(BalanceTest, FriendBelongsToOnlyOneArenaTeam) {
    // Hands the first team over to the friend before leaving it. The friend then leads that team,
    // so the invitation to the second one must have no effect.
    RunLua(R"(ask("ARENATEAMCREATE", { name = "Early Birds", power = 1 })
              ask("ARENATEAMSENDINVITE", { gid = 4001 })
              members = #ask("ARENATEAMBASEINFO").teaminfo.teamplayer
              ask("ARENATEAMCAPTAIN", { gid = 4001 })
              ask("ARENATEAMOUT")
              ask("ARENATEAMCREATE", { name = "Owls", power = 1 })
              ask("ARENATEAMSENDINVITE", { gid = 4001 }))");
    EXPECT_EQ(Number("members"), 2);
    EXPECT_EQ(Number("#ask('ARENATEAMBASEINFO').teaminfo.teamplayer"), 1);
    // find returns a value or nil, and "and 1 or 0" makes a number of it for Number.
    EXPECT_EQ(Number("find(ask('ARENATEAMTOINVITE').inviteList, 'gid', 4001) and 1 or 0"), 0);
}

TEST_F(BalanceTest, FormerTeammatesCanJoinAgainUnlessTheyLeadATeam) {
    // Two players come into the first team, one by application and one by invitation, and only the
    // applicant becomes its captain. After the player has left, the friend can be invited again,
    // while the new captain is bound to the old team.
    RunLua(R"(ask("ARENATEAMCREATE", { name = "Early Birds", power = 1 })
              applicants = ask("ARENATEAMAPPLYLIST").applyList
              ask("ARENATEAMACPAPPLY", { gid = applicants[1].gid })
              ask("ARENATEAMSENDINVITE", { gid = 4001 })
              members = #ask("ARENATEAMBASEINFO").teaminfo.teamplayer
              ask("ARENATEAMCAPTAIN", { gid = applicants[1].gid })
              ask("ARENATEAMOUT")
              ask("ARENATEAMCREATE", { name = "Owls", power = 1 })
              again = ask("ARENATEAMAPPLYLIST").applyList)");
    EXPECT_EQ(Number("members"), 3);
    EXPECT_EQ(Number("find(ask('ARENATEAMTOINVITE').inviteList, 'gid', 4001) and 1 or 0"), 1);
    EXPECT_EQ(Number("#applicants"), 3);
    // One less than before, because the applicant who now leads the first team does not apply.
    EXPECT_EQ(Number("#again"), 2);
    EXPECT_EQ(Number("find(again, 'gid', applicants[1].gid) and 1 or 0"), 0);
}

TEST_F(BalanceTest, OnlyPlayersWithEnoughPowerApplyToATeam) {
    // No applicant reaches the required power of a million, so the list must be empty.
    RunLua(R"(ask("ARENATEAMCREATE", { name = "Early Birds", power = 1000000 }))");
    EXPECT_EQ(Number("#ask('ARENATEAMAPPLYLIST').applyList"), 0);
}

TEST_F(BalanceTest, TheFirstGuildThatThePlayerHasAppliedToAcceptsFirst) {
    // The higher id applies first, so the order of the applications decides and not that of the
    // guilds. Both are due when the clock moves.
    RunLua("for _, gid in ipairs { 303, 302 } do ask('GUILDJOIN', { guildgid = gid }) end clock = clock + 60 live()");
    EXPECT_EQ(Number("guild_of_player().gid"), 303);
}

TEST_F(BalanceTest, GuildWarFinalsAreFoughtByTheGuildThatEnteredThem) {
    // The player enters the war with guild 301, then leaves it and founds another before the later
    // phases. The names of both sides of each fight are gathered as keys, so a guild that did not
    // take part gives nil and counts as 0.
    RunLua(R"(ask("GUILDJOIN", { guildgid = 301 })
              ask("GUILDWARJOIN")
              next_phase()
              ask("GUILDOUT")
              ask("GUILDCREATE", { name = "Owls", head = 1, notice = "" })
              next_phase()
              next_phase()
              names = {}
              for _, pair in ipairs(war.results().recordSixteen) do
                  names[pair.atkinfo.name] = 1
                  names[pair.definfo.name] = 1
              end)");
    EXPECT_EQ(Number("names['Dawn Watch'] or 0"), 1);
    EXPECT_EQ(Number("names['Owls'] or 0"), 0) << "the player's next guild should not replace the former one";
}

TEST_F(BalanceTest, GuildWarPointsAreResetForEachRace) {
    RunLua("ask('GUILDCREATE', { name = 'Owls', head = 1, notice = '' }) before = war.guilds[3].points");
    // The value of -500 cannot come from a normal race. Four phases lead once through the whole
    // race, after which the points must be what they were before.
    RunLua("war.guilds[3].points = -500 for phase = 1, 4 do next_phase() end");
    EXPECT_EQ(Number("war.guilds[3].points - before"), 0);
}

TEST_F(BalanceTest, SavedWorldDoesNotGrowOverMonthsOfPlay) {
    // Plays many parts of the game each day, especially those that leave records, chats and
    // letters behind, and returns the size of what would be saved. The tickets are renewed daily
    // so that the fights are not refused for lack of them.
    RunLua(R"(team = guids(strongest(6))
        teams = { { team[1] }, { team[2] }, { team[3] } }
        function play_for(days)
            for _ = 1, days do
                clock = clock + 86400
                live()
                items[ARENA_TICKET] = 50
                for _ = 1, 3 do
                    ask("ARENAFIGHT", { gid = 500020, formation = team, petTabId = 0 })
                    ask("ARENASENIORFIGHT", { gid = 600014, heroIdList = teams, petTabIdList = {} })
                    ask("ARENATEAMFIGHT", { teamgid = ask("ARENATEAMRANDOM").teamlist[1].teamgid })
                    ask("ADDCHAT", { type = 0, chatText = "Good evening!" })
                    ask("ADDFRIENDCHAT", { fgid = 4001, chatText = "Are you there?" })
                end
                ask("GUILDSIGNIN")
                ask("GUILDBOSSFIGHT", { formation = team, petTabId = 0 })
                ask("FRIENDFINDBOSS")
                ask("FRIENDBOSSFIGHT", { gid = player.gid, heroIdList = team, petTabId = 0 })
                ask("TURNTABLE", { type = 1, count = 1 })
                ask("MAILALLREC", { mailType = 0 })
                ask("MAILALLDEL", { mailType = 0 })
            end
            return #changes()
        end
        ask("GUILDJOIN", { guildgid = 301 })
        ask("ARENATEAMFORMATION", { heroidlist = team, petTabId = 0 })
        ask("ARENATEAMCREATE", { name = "Early Birds", power = 0 })
        for _ = 1, 2 do ask("ARENATEAMACPAPPLY", { gid = ask("ARENATEAMAPPLYLIST").applyList[1].gid }) end
        ask("ARENATEAMJOIN")
        before = play_for(70))");
    // The first 70 days fill lists that have a limit; after that, 50 more days may add at most
    // about two percent.
    EXPECT_LE(Number("100 * play_for(50) // before"), 102);
}

TEST_F(BalanceTest, BossHuntGivesADailyReward) {
    // The boss is fought on the first day only, so the two days that follow must bring a single
    // letter.
    RunLua(R"(live()
        ask("FRIENDFINDBOSS")
        ask("FRIENDBOSSFIGHT", { gid = player.gid, heroIdList = guids(strongest(6)), petTabId = 0 })
        for _ = 1, 2 do
            clock = clock + rest_of_day()
            live()
        end)");
    EXPECT_EQ(Number("#letters('The boss hunt')"), 1);
}

TEST_F(BalanceTest, PetSkillsAreRefundedOnlyOnce) {
    RunLua(R"(pets = {}
        add_pet(1)
        ask("PETSKILLLEVELUP", { tabId = 1, skill = 1 }))");
    EXPECT_EQ(Number("ask('PETREBORN', { tabId = 1 }).code"), 0);
    // The first request has reset the pet, so a second one has nothing to refund and must be
    // refused.
    EXPECT_NE(Number("ask('PETREBORN', { tabId = 1 }).code"), 0);
}

TEST_F(BalanceTest, SignInsAndBossVictoriesAdvanceTheGuild) {
    // Ten sign-ins, one a day, have to be enough for the second level.
    RunLua(R"(ask("GUILDCREATE", { name = "Owls", head = 1, notice = "" })
        function base() return ask("GUILDINFO").guildInfo.baseinfo end
        function boss() return ask("GUILDINFO").guildInfo.bossinfo end
        for _ = 1, 10 do
            ask("GUILDSIGNIN")
            clock = clock + 86400
        end
        live())");
    EXPECT_EQ(Number("base().level"), 2);
    EXPECT_EQ(Number("boss().bossid"), 1) << "should be the own guild's boss";
    EXPECT_EQ(Number("#ask('GUILDMILLRANK').ranklist"), 0);
    // The same player fights twice, so the ranking below would show a second entry if it listed
    // fights instead of members.
    RunLua("ask('GUILDBOSSFIGHT', { formation = { 9017 }, petTabId = 0 })");
    RunLua("ask('GUILDBOSSFIGHT', { formation = guids(strongest(6)), petTabId = 0 })");
    // The next boss must follow when the first has fallen.
    EXPECT_EQ(Number("boss().bossid"), 2);
    EXPECT_EQ(Number("base().exp"), 100);
    EXPECT_EQ(Number("letters(\"The guild's boss has fallen\")[1].itemNum[1]"), 20000);
    EXPECT_EQ(Number("#ask('GUILDBDRANK', { bossid = 1 }).ranklist"), 1) << "each member should be listed once";
}

TEST_F(BalanceTest, GuildBossKeepsItsDamageBetweenFights) {
    RunLua(R"(ask("GUILDJOIN", { guildgid = 301 })
        function life() return ask("GUILDINFO").guildInfo.bossinfo.bossper end
        before = life()
        won = ask("GUILDBOSSFIGHT", { formation = { 9009, 9010, 9011, 9012, 9013, 9014 }, petTabId = 0 }).fightInfo.win
        after = life())");
    // An assertion, since after a victory the health would belong to the next boss and the
    // comparisons below would mean nothing.
    ASSERT_EQ(Number("won"), 0);
    EXPECT_LT(Number("after"), Number("before"));
    // The player does not fight during this day, so any further loss comes from the other members.
    RunLua("live() clock = clock + 86400 live()");
    EXPECT_LT(Number("life()"), Number("after")) << "other members should have fought the boss, too";
}

TEST_F(BalanceTest, RecruitingMessageBringsAGuildApplicant) {
    RunLua(R"(ask("GUILDCREATE", { name = "Owls", head = 1, notice = "" })
        before = #ask("GUILDAPPLYLIST").playerList
        ask("GUILDSENDRecruit", { text = "Tea at five." }))");
    // Compares with the number before, as a new guild may already have applicants.
    EXPECT_EQ(Number("#ask('GUILDAPPLYLIST').playerList - before"), 1);
}

TEST_F(BalanceTest, GuildAcceptsAnApplicationAfterAMinute) {
    // This live() comes without moving the clock, so the guild must not have answered yet; an id
    // of 0 means no guild.
    RunLua("ask('GUILDJOIN', { guildgid = 302 }) live()");
    EXPECT_EQ(Number("ask('GUILDPLAYERINFO').guildInfo.baseinfo.guildgid"), 0);
    RunLua("clock = clock + 60 live()");
    EXPECT_EQ(Number("ask('GUILDPLAYERINFO').guildInfo.baseinfo.guildgid"), 302);
    // Being accepted brings exactly one letter.
    EXPECT_EQ(Number("#letters('Silver Oak')"), 1);
}
