-- The champions' arena, where each player fights with three teams at once.

local me = {
    join = 0, -- 1 once the player has selected defence teams
    skip = 0, -- 1 if the player does not want to watch the fights
    integral = 1000, -- the player's points in this season
    best = 1000, -- the highest points of all seasons
    atk = {}, -- the player's three teams for attacks
    def = {}, -- the player's three defence teams
}
local others = {} -- the other players, with the same fields as `me` for their points
local attacks = {} -- the latest fights, newest first
local battles = {} -- their battles, for replays

local names = {
    "Aldous", "Briony", "Corvin", "Dahlia", "Evander", "Fenella", "Gideon", "Hesper", "Ivo", "Jocasta", "Kestrel", "Lowen",
    "Maud", "Nessa",
}
for place, name in ipairs(names) do
    others[place] = {
        gid = 600000 + place, name = name, sname = place % 2 == 0 and "Dusk" or "Dawn",
        level = 57 - 4 * place, headId = hero_of_camp(place + 1),
        integral = 1500 - 50 * place, best = 1500 + 97 * place % 400,
    }
end

-- ---- Teams and ranking
local armies = {} -- the three teams of each other player and their total power, by level key
temporary[armies] = true
local strengths = { 1, 0.5, 0.3 } -- of the three teams, relative to the power that is usual for the player's level

local function create_army(other)
    local army = { teams = {}, power = 0 }
    for place, strength in ipairs(strengths) do
        local camp = other.headId // 1000 + place + 1
        local team, power = team_with_power(usual_power(other.level) * strength, hero_of_camp(camp))
        army.teams[place] = team
        army.power = army.power + power
    end
    return army
end

local function army_of(other)
    local key = level_key(other)
    armies[key] = armies[key] or create_army(other)
    return armies[key]
end

local function rivals() -- returns the other players with their current power
    for _, other in ipairs(others) do other.power = army_of(other).power end
    return others
end

local function foe_of(gid) return (find(rivals(), "gid", gid)) end

local function ranking(best) -- by the best points of all seasons, or those of the current one
    local list = { {
        gid = player.gid, name = player.name, sname = "Dawn", level = player.level, headId = player.headid,
        power = best_power(18), integral = best and me.best or me.integral,
    } }
    for place, other in ipairs(rivals()) do
        list[place + 1] = best and copy(other, { integral = other.best }) or other
    end
    return rank(list, "integral")
end

local function myself() return (find(ranking(), "gid", player.gid)) end

function game.ARENASENIORBASEINFO()
    return {
        code = 0, baseinfo = { opentype = 1, time = season_left("champions"), join = me.join },
        seniorbase = { skip = me.skip, ranknum = myself().ranknum, integral = me.integral },
        atkteam = me.atk, defteam = me.def,
    }
end
on_enter("ARENASENIORBASEINFO")

seasons = seasons or {}
seasons.champions = { days = 6, over = function()
    local place = me.join == 1 and myself().ranknum
    reward_place(tables.PvpEndDrop, 3, place, "The champions' arena", "The season is over, and you finished in place %d.")
    start_season { me, table.unpack(others) }
    push("ARENASENIORBASEINFO", game.ARENASENIORBASEINFO())
end }

local function checked_teams(heroes, pets) -- returns nil unless there are three teams, with each hero in only one of them
    local list = {}
    local used = {}
    for place = 1, 3 do
        local side = formation(heroes[place] or {})
        if not next(side) then return nil end
        for _, fighter in pairs(side) do
            if used[fighter.heroId] then return nil end
            used[fighter.heroId] = true
        end
        list[place] = { petTabId = pets[place] or 0, heroIdList = heroes[place] }
    end
    return list
end

function game.ARENASENIORFORMATION(msg)
    local chosen = checked_teams(msg.heroIdList, msg.petTabId)
    if not chosen then return refuse(5498) end -- each team needs a hero
    me.def = chosen
    me.join = 1
    if not next(me.atk) then me.atk = chosen end
    push("ARENASENIORBASEINFO", game.ARENASENIORBASEINFO())
    return { code = 0 }
end

function game.ARENASENIORRANKLIST(msg) return { code = 0, type = msg.type, ranklist = ranking(msg.type == 2) } end

function game.ARENASENIORFIGHTSKIP(msg)
    if not is_flag(msg.skip) then return refuse() end
    me.skip = msg.skip
    return { code = 0, skip = msg.skip }
end

-- ---- The teams in a fight: the side for fight(), the pet, and the types and levels of the heroes for the client
local function own_teams(list)
    local teams = {}
    for place, team in ipairs(list) do
        local heroes_in_team = {}
        for position, guid in ipairs(team.heroIdList) do heroes_in_team[position] = find_hero(guid) or false end
        local ids, levels = shown_team(heroes_in_team)
        teams[place] = { side = formation(team.heroIdList), pet = team.petTabId, ids = ids, levels = levels }
    end
    return teams
end

local function teams_of(other)
    local teams = {}
    for place, team in ipairs(army_of(other).teams) do
        local ids, levels = shown_team(team)
        teams[place] = { side = side_of(team), pet = place, ids = ids, levels = levels }
    end
    return teams
end

function game.ARENASENIORTEAMINFO(msg)
    local other = foe_of(msg.gid)
    local shown = {}
    for place, team in ipairs(other and teams_of(other) or own_teams(me.def)) do
        shown[place] = { petTabId = team.pet, heroId = team.ids, heroLv = team.levels }
    end
    local owner = other or myself()
    return { code = 0, playerInfo = {
        gid = owner.gid, name = owner.name, sname = owner.sname, headId = owner.headId, level = owner.level, power = owner.power,
        formation = shown,
    } }
end

function game.ARENASENIORRANDOM()
    return { code = 0, playerList = close_rivals(rivals(), best_power(18), 9) } -- the client shows three at a time
end

-- ---- Fights
local function names_of(atk, def)
    return {
        atkName = atk.name, atkHeadId = atk.headId, atkLevel = atk.level,
        defName = def.name, defHeadId = def.headId, defLevel = def.level,
    }
end

local function add_points(participant, points)
    participant.integral = participant.integral + points
    local record = participant.gid == player.gid and me or participant -- myself() returns a copy of the player's data
    record.integral = participant.integral
    record.best = math.max(record.best, participant.integral)
end

local function fight_all(atk, atk_teams, def, def_teams) -- fights with all three teams, and returns the result for the attacker
    local fights = {}
    local kept = {} -- the same fights for the list of the latest ones
    local wins = 0
    for place, ours in ipairs(atk_teams) do
        local theirs = def_teams[place]
        local report, won = fight { ours = ours.side, enemies = theirs.side, pet = ours.pet, enemy_pet = theirs.pet }
        local win = won and 1 or 0
        wins = wins + win
        fights[place] = copy(names_of(atk, def), { battleInfo = report, win = win })
        kept[place] = {
            win = win, battleId = keep_fight(battles, fights[place]),
            atkPetTabId = ours.pet, atkHeroId = ours.ids, atkHeroLv = ours.levels,
            defPetTabId = theirs.pet, defHeroId = theirs.ids, defHeroLv = theirs.levels,
        }
    end
    local won = wins >= 2
    local change = won and 20 or -12
    add_points(atk, change)
    add_points(def, -change)
    local result = copy(names_of(atk, def), { win = won and 1 or 0 })
    attacks[30] = nil -- keep only the latest ones
    table.insert(attacks, 1, copy(result, {
        at = now(), battleList = kept,
        atkGid = atk.gid, atkAddIntegral = change,
        defGid = def.gid, defAddIntegral = -change,
    }))
    return copy(result, {
        wincount = wins, failcount = 3 - wins, battleInfoList = fights,
        atkIntegral = atk.integral, atkAdd = change,
        defIntegral = def.integral, defAdd = -change,
    })
end

function game.ARENASENIORFIGHT(msg)
    local foe = foe_of(msg.gid)
    local chosen = checked_teams(msg.heroIdList, msg.petTabIdList)
    if not foe or not chosen then return refuse(5498) end -- each team needs a hero
    if not pay { [ARENA_TICKET] = config.seniorcost } then return refuse() end
    me.atk = chosen
    local answer = fight_all(myself(), own_teams(chosen), foe, teams_of(foe))
    local card = draw_card {
        { tabId = CHAMPION_COIN, num = 10 }, { tabId = DIAMONDS, num = 20 }, { tabId = GOLD, num = 5000 },
    }
    push("ARENASENIORBASEINFO", game.ARENASENIORBASEINFO())
    return { code = 0, fightInfo = copy(answer, card) }
end

local pause = 3600 -- seconds between two attacks by other players
local next_attack = now() + pause

every_second(function() -- another player attacks the player's defence teams
    if now() < next_attack then return end
    next_attack = now() + pause
    if me.join == 0 then return end
    local foe = close_rivals(rivals(), myself().power, 1)[1]
    fight_all(foe, teams_of(foe), myself(), own_teams(me.def))
    push("ARENASENIORBASEINFO", game.ARENASENIORBASEINFO())
end)

function game.ARENASENIORRECORD()
    local list = {}
    for index, attack in ipairs(attacks) do
        list[index] = copy(attack, { fightTime = now() - attack.at })
        list[index].at = nil
    end
    return { code = 0, recordList = list }
end

function game.ARENASENIORVIDEO(msg) return show_again(battles[msg.battleId]) end
