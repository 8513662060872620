-- The crystal arena: points against the teams of other players. Ten fights a day are free, the others cost a ticket.

local ticket = 3
function season_time() return season_left("crystal") end
local me = { integral = 1000, best = 12, fights = 0, skip = 0 }
local others, records = {}, {}
for place, name in ipairs { "Bramble", "Otto", "Wren", "Sable", "Juniper", "Cato", "Linden", "Marlow", "Pip", "Rowan", "Tamsin", "Ursa",
    "Vale", "Yarrow", "Basil", "Clover", "Dorian", "Elowen", "Finch", "Greta" } do
    others[place] = {
        gid = 500000 + place, name = name, level = 1 + (20 - place) * (20 - place) * 4 // 25,
        headId = 1000 * (place % 6 + 1) + 1, integral = 1400 - 35 * place,
    }
end

local function myself()
    local power = 0
    for _, guid in ipairs(player.defFormation) do power = power + (find_hero(guid) or { power = 0 }).power end
    return { gid = player.gid, name = player.name, level = player.level, headId = player.headid, power = power, integral = me.integral }
end
local function rivals()
    for _, one in ipairs(others) do one.power = select(2, rival_team(one)) end
    return others
end
local function ranking()
    local list = { myself(), table.unpack(rivals()) }
    table.sort(list, function(a, b) return a.integral > b.integral end)
    return list, select(2, find(list, "gid", player.gid))
end
function game.ARENABASEINFO()
    local _, place = ranking()
    me.best = math.min(me.best, place)
    return {
        code = 0, rankNum = place, rankIntegral = me.integral, power = myself().power, bestRankNum = me.best, fightCount = me.fights,
        seasonTime = season_time(), dayTime = rest_of_day(), skip = me.skip,
    }
end
local function place() -- of who takes part
    return next(player.defFormation) and select(2, ranking())
end
every_day(function()
    me.fights = 0
    reward_place(tables.PvpDaily, nil, place(), "The crystal arena", "The day is over, and you finished in place %d.")
    push("ARENABASEINFO", game.ARENABASEINFO())
end)
seasons = seasons or {}
seasons.crystal = { days = 9, over = function()
    reward_place(tables.PvpEndDrop, 1, place(), "The crystal arena", "The season is over, and you finished in place %d.")
    begin_anew { me, table.unpack(others) }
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

-- ---- Fights. One that nobody has watched yet has no report, and only the latest are known.
local fought, most = 0, 30
local function remember(atk, def, won, points, age, report)
    fought, records[most] = fought + 1, nil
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

local function settle(atk, def, won) -- the points of both, and how many went from one to the other
    local ahead = (def.integral - atk.integral) // 25
    local points = math.max(5, math.min(25, won and 15 + ahead or 10 - ahead))
    local change = won and points or -points
    atk.integral, def.integral = atk.integral + change, def.integral - change
    return points
end
local pause, next_attack = 3600, now() + 3600
every_second(function() -- somebody meets the player's defence
    if now() < next_attack then return end
    next_attack = now() + pause
    local defence = next(player.defFormation) and formation(player.defFormation) or {}
    if not next(defence) then return end
    history()
    local foe = close_rivals(rivals(), myself().power, 1)[1]
    local report, won = fight { ours = side_of(rival_team(foe)), enemies = defence, enemy_pet = player.defPetTabId }
    local points = settle(foe, me, won)
    remember(foe, myself(), won, points, 0, report)
    push("ARENABASEINFO", game.ARENABASEINFO())
end)
function game.ARENAFIGHT(msg)
    local foe, ours = others[msg.gid - 500000], formation(msg.formation)
    local cost = me.fights >= config.fightCount and 1 or 0
    if not foe or not next(ours) or not pay { [ticket] = cost } then return refuse() end
    history()
    local report, won = fight { ours = ours, enemies = side_of(rival_team(foe)), pet = msg.petTabId }
    local points = settle(me, foe, won)
    me.fights = me.fights + 1
    local card = draw_card { { tabId = 1, num = 500 * player.level }, { tabId = 35, num = 10 }, { tabId = 6, num = 50 * player.level } }
    card.battleInfo = report
    return { code = 0, fightInfo = copy(remember(myself(), foe, won, points, 0, report), card) }
end
function game.ARENAFIGHTRECORD()
    local list = {}
    for place, one in ipairs(history()) do list[place] = copy(one.info, { fightTime = now() - one.at }) end
    return { code = 0, recordList = list }
end
function game.ARENAFIGHTVIDEO(msg)
    for _, one in ipairs(history()) do
        if one.info.battleId == msg.battleId then
            one.report = one.report or fight_again(one.info.win == 1)
            return { code = 0, fightInfo = copy(one.info, { battleInfo = one.report }) }
        end
    end
    return refuse()
end
