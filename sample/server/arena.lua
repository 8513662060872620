-- The crystal arena, where players win points from one another. Ten fights a day are free, each further one costs a ticket.

function season_time() return season_left("crystal") end

local me = {
    integral = 1000, -- the player's points
    best = 12, -- the player's best place
    fights = 0, -- number of today's fights
    skip = 0, -- 1 if the player does not want to watch the fights
}
local others = {} -- the other players
local records = {} -- the latest fights, newest first

local names = {
    "Bramble", "Otto", "Wren", "Sable", "Juniper", "Cato", "Linden", "Marlow", "Pip", "Rowan", "Tamsin", "Ursa", "Vale", "Yarrow",
    "Basil", "Clover", "Dorian", "Elowen", "Finch", "Greta",
}
for place, name in ipairs(names) do
    local players_below = #names - place
    others[place] = {
        gid = 500000 + place, name = name, headId = hero_of_camp(place + 1), integral = 1400 - 35 * place,
        level = 1 + players_below * players_below * 4 // 25, -- from 1 to 58; the levels are closer together at the lower end
    }
end

local function myself()
    local power = 0
    for _, guid in ipairs(player.defFormation) do
        local hero = find_hero(guid)
        power = power + (hero and hero.power or 0)
    end
    return {
        gid = player.gid, name = player.name, level = player.level, headId = player.headid, power = power, integral = me.integral,
    }
end

local function rivals() -- returns the other players with their current power
    for _, entry in ipairs(others) do entry.power = select(2, rival_team(entry)) end
    return others
end

local function ranking() -- returns all players by points, and the player's place
    local list = { myself(), table.unpack(rivals()) }
    table.sort(list, function(a, b) return a.integral > b.integral end)
    local _, own_place = find(list, "gid", player.gid)
    return list, own_place
end

function game.ARENABASEINFO()
    local _, own_place = ranking()
    me.best = math.min(me.best, own_place)
    return {
        code = 0, rankNum = own_place, rankIntegral = me.integral, power = myself().power, bestRankNum = me.best,
        fightCount = me.fights, seasonTime = season_time(), dayTime = rest_of_day(), skip = me.skip,
    }
end

local function rewarded_place() -- returns the player's place, or nil without a defence team
    if not next(player.defFormation) then return nil end
    local _, own_place = ranking()
    return own_place
end

every_day(function()
    me.fights = 0
    reward_place(tables.PvpDaily, nil, rewarded_place(), "The crystal arena", "The day is over, and you finished in place %d.")
    push("ARENABASEINFO", game.ARENABASEINFO())
end)

seasons = seasons or {}
seasons.crystal = { days = 9, over = function()
    reward_place(tables.PvpEndDrop, 1, rewarded_place(), "The crystal arena", "The season is over, and you finished in place %d.")
    start_season { me, table.unpack(others) }
    push("ARENABASEINFO", game.ARENABASEINFO())
end }

function game.ARENARANKINGLIST()
    local list = ranking()
    return { code = 0, rankList = list }
end

function game.DEFFORMATION(msg)
    if not next(formation(msg.heroIdList)) then return refuse() end
    set_player("defFormation", msg.heroIdList)
    set_player("defPetTabId", msg.petTabId)
    push("ARENABASEINFO", game.ARENABASEINFO())
    return { code = 0 }
end

function game.ARENASKIP(msg)
    if not is_flag(msg.skip) then return refuse() end
    me.skip = msg.skip
    push("ARENABASEINFO", game.ARENABASEINFO())
    return { code = 0 }
end

function game.ARENABUYTICKET(msg)
    if msg.num < 1 or not pay { [DIAMONDS] = msg.num * config.arenabuy } then return refuse() end
    add_item(ARENA_TICKET, msg.num)
    return { code = 0 }
end

function game.ARENARANDOMENEMY() return { code = 0, enemyList = close_rivals(rivals(), best_power(), 4) } end

-- ---- Fights. Only the latest are kept. A fight without a report gets one when the player watches it.
local fought = 0 -- number of all fights so far
local max_records = 30

-- Stores a fight and returns it as the client receives it. `points` went from the loser to the winner. `time` is nil for now.
local function store_fight(atk, def, won, points, report, time)
    fought = fought + 1
    records[max_records] = nil
    local attacker_points = won and points or -points
    local info = {
        battleId = 7000 + fought, win = won and 1 or 0,
        atkGid = atk.gid, atkName = atk.name, atkLevel = atk.level, atkHeadId = atk.headId,
        atkIntegral = atk.integral, atkAdd = attacker_points,
        defGid = def.gid, defName = def.name, defLevel = def.level, defHeadId = def.headId,
        defIntegral = def.integral, defAdd = -attacker_points,
    }
    table.insert(records, 1, { at = time or now(), report = report, info = info })
    return info
end

local seen_before = true -- whether the player has been in the arena before the world began
on_newcomer(function()
    seen_before = false
    me.best = #others + 1
end)

local function add_earlier_fights() -- from before the world began, unless the list already contains them
    if #records > 0 or not seen_before then return end
    store_fight(others[9], myself(), true, 14, nil, now() - 7200)
    store_fight(myself(), others[11], true, 12, nil, now() - 3000)
    store_fight(others[4], myself(), false, 9, nil, now() - 40)
end

-- Moves points from the loser to the winner, and returns how many. Unexpected results move more points.
local function move_points(atk, def, won)
    local lead = (def.integral - atk.integral) // 25 -- of the defender
    local points = won and 15 + lead or 10 - lead
    points = math.max(5, math.min(25, points))
    local change = won and points or -points
    atk.integral = atk.integral + change
    def.integral = def.integral - change
    return points
end

local pause = 3600 -- seconds between two attacks by other players
local next_attack = now() + pause

every_second(function() -- another player attacks the player's defence team
    if now() < next_attack then return end
    next_attack = now() + pause
    local defence = next(player.defFormation) and formation(player.defFormation) or {}
    if not next(defence) then return end
    add_earlier_fights()
    local foe = close_rivals(rivals(), myself().power, 1)[1]
    local report, won = fight { ours = side_of(rival_team(foe)), enemies = defence, enemy_pet = player.defPetTabId }
    local points = move_points(foe, me, won)
    store_fight(foe, myself(), won, points, report)
    push("ARENABASEINFO", game.ARENABASEINFO())
end)

function game.ARENAFIGHT(msg)
    local foe = find(others, "gid", msg.gid)
    local ours = formation(msg.formation)
    local cost = me.fights >= config.fightCount and 1 or 0 -- in tickets
    if not foe or not next(ours) or not pay { [ARENA_TICKET] = cost } then return refuse() end
    add_earlier_fights()
    local report, won = fight { ours = ours, enemies = side_of(rival_team(foe)), pet = msg.petTabId }
    local points = move_points(me, foe, won)
    me.fights = me.fights + 1
    local fight_info = copy(store_fight(myself(), foe, won, points, report), draw_card {
        { tabId = GOLD, num = 500 * player.level },
        { tabId = CHAMPION_COIN, num = 10 },
        { tabId = HERO_EXP, num = 50 * player.level },
    })
    fight_info.battleInfo = report
    return { code = 0, fightInfo = fight_info }
end

function game.ARENAFIGHTRECORD()
    add_earlier_fights()
    local list = {}
    for index, entry in ipairs(records) do list[index] = copy(entry.info, { fightTime = now() - entry.at }) end
    return { code = 0, recordList = list }
end

function game.ARENAFIGHTVIDEO(msg)
    for _, entry in ipairs(records) do
        if entry.info.battleId == msg.battleId then
            entry.report = entry.report or fight_again(entry.info.win == 1)
            return { code = 0, fightInfo = copy(entry.info, { battleInfo = entry.report }) }
        end
    end
    return refuse()
end
