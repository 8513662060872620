-- The crystal arena, where players win points from one another. Ten fights a day are free, each further one costs a ticket.

local ticket = 3 -- id of the item

function season_time() return season_left("crystal") end

local me = { integral = 1000, best = 12, fights = 0, skip = 0 }
local others = {} -- the other players
local records = {} -- the latest fights, newest first
for number, name in ipairs { "Bramble", "Otto", "Wren", "Sable", "Juniper", "Cato", "Linden", "Marlow", "Pip", "Rowan", "Tamsin", "Ursa",
    "Vale", "Yarrow", "Basil", "Clover", "Dorian", "Elowen", "Finch", "Greta" } do
    others[number] = {
        gid = 500000 + number, name = name, level = 1 + (20 - number) * (20 - number) * 4 // 25,
        headId = 1000 * (number % 6 + 1) + 1, integral = 1400 - 35 * number,
    }
end

local function myself()
    local power = 0
    for _, guid in ipairs(player.defFormation) do power = power + (find_hero(guid) or { power = 0 }).power end
    return { gid = player.gid, name = player.name, level = player.level, headId = player.headid, power = power, integral = me.integral }
end

local function rivals()
    for _, entry in ipairs(others) do entry.power = select(2, rival_team(entry)) end
    return others
end

local function ranking()
    local list = { myself(), table.unpack(rivals()) }
    table.sort(list, function(a, b) return a.integral > b.integral end)
    return list, select(2, find(list, "gid", player.gid))
end

function game.ARENABASEINFO()
    local _, rank_number = ranking()
    me.best = math.min(me.best, rank_number)
    return {
        code = 0, rankNum = rank_number, rankIntegral = me.integral, power = myself().power, bestRankNum = me.best, fightCount = me.fights,
        seasonTime = season_time(), dayTime = rest_of_day(), skip = me.skip,
    }
end

local function own_rank() -- the player's rank, or nil without a defence team
    return next(player.defFormation) and select(2, ranking())
end

every_day(function()
    me.fights = 0
    reward_place(tables.PvpDaily, nil, own_rank(), "The crystal arena", "The day is over, and you finished in place %d.")
    push("ARENABASEINFO", game.ARENABASEINFO())
end)

seasons = seasons or {}
seasons.crystal = { days = 9, over = function()
    reward_place(tables.PvpEndDrop, 1, own_rank(), "The crystal arena", "The season is over, and you finished in place %d.")
    start_season { me, table.unpack(others) }
    push("ARENABASEINFO", game.ARENABASEINFO())
end }

function game.ARENARANKINGLIST() return { code = 0, rankList = (ranking()) } end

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
    if msg.num < 1 or not pay { [2] = msg.num * config.arenabuy } then return refuse() end
    add_item(ticket, msg.num)
    return { code = 0 }
end

function game.ARENARANDOMENEMY() return { code = 0, enemyList = close_rivals(rivals(), best_power(), 4) } end

-- ---- Fights. Only the latest are kept. A report may be missing; it is made up when the player watches the fight.
local fought = 0 -- number of all fights so far
local max_records = 30

local function remember(atk, def, won, points, age, report)
    fought = fought + 1
    records[max_records] = nil
    table.insert(records, 1, { at = now() - age, report = report, info = {
        win = won and 1 or 0, atkGid = atk.gid, atkName = atk.name, atkLevel = atk.level, atkHeadId = atk.headId, atkIntegral = atk.integral,
        atkAdd = won and points or -points, defGid = def.gid, defName = def.name, defLevel = def.level, defHeadId = def.headId,
        defIntegral = def.integral, defAdd = won and -points or points, battleId = 7000 + fought,
    } })
    return records[1].info
end

local seen_before = true
on_newcomer(function() seen_before, me.best = false, #others + 1 end)

local function history()
    if #records == 0 and seen_before then
        remember(others[9], myself(), true, 14, 7200)
        remember(myself(), others[11], true, 12, 3000)
        remember(others[4], myself(), false, 9, 40)
    end
    return records
end

local function move_points(atk, def, won) -- moves points from the loser to the winner, and returns how many
    local difference = (def.integral - atk.integral) // 25
    local points = math.max(5, math.min(25, won and 15 + difference or 10 - difference))
    local change = won and points or -points
    atk.integral, def.integral = atk.integral + change, def.integral - change
    return points
end

local pause = 3600 -- seconds between two attacks by other players
local next_attack = now() + pause

every_second(function() -- another player attacks the player's defence team
    if now() < next_attack then return end
    next_attack = now() + pause
    local defence = next(player.defFormation) and formation(player.defFormation) or {}
    if not next(defence) then return end
    history()
    local foe = close_rivals(rivals(), myself().power, 1)[1]
    local report, won = fight { ours = side_of(rival_team(foe)), enemies = defence, enemy_pet = player.defPetTabId }
    local points = move_points(foe, me, won)
    remember(foe, myself(), won, points, 0, report)
    push("ARENABASEINFO", game.ARENABASEINFO())
end)

function game.ARENAFIGHT(msg)
    local foe, ours = others[msg.gid - 500000], formation(msg.formation)
    local cost = me.fights >= config.fightCount and 1 or 0
    if not foe or not next(ours) or not pay { [ticket] = cost } then return refuse() end
    history()
    local report, won = fight { ours = ours, enemies = side_of(rival_team(foe)), pet = msg.petTabId }
    local points = move_points(me, foe, won)
    me.fights = me.fights + 1
    local card = draw_card { { tabId = 1, num = 500 * player.level }, { tabId = 35, num = 10 }, { tabId = 6, num = 50 * player.level } }
    card.battleInfo = report
    return { code = 0, fightInfo = copy(remember(myself(), foe, won, points, 0, report), card) }
end

function game.ARENAFIGHTRECORD()
    local list = {}
    for index, entry in ipairs(history()) do list[index] = copy(entry.info, { fightTime = now() - entry.at }) end
    return { code = 0, recordList = list }
end

function game.ARENAFIGHTVIDEO(msg)
    for _, entry in ipairs(history()) do
        if entry.info.battleId == msg.battleId then
            entry.report = entry.report or fight_again(entry.info.win == 1)
            return { code = 0, fightInfo = copy(entry.info, { battleInfo = entry.report }) }
        end
    end
    return refuse()
end
