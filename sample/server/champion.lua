-- The champions' arena, where each player fights with three teams at once.

local ticket = 3 -- id of the item
local me = { join = 0, skip = 0, integral = 1000, best = 1000, atk = {}, def = {} }
local others = {} -- the other players
local attacks = {} -- the latest fights, newest first
local battles = {} -- their battles, for replays
for place, name in ipairs { "Aldous", "Briony", "Corvin", "Dahlia", "Evander", "Fenella", "Gideon", "Hesper", "Ivo", "Jocasta",
    "Kestrel", "Lowen", "Maud", "Nessa" } do
    others[place] = { gid = 600000 + place, name = name, sname = place % 2 == 0 and "Dusk" or "Dawn", level = 57 - 4 * place,
                      headId = 1000 * (place % 6 + 1) + 1, integral = 1500 - 50 * place, best = 1500 + 97 * place % 400 }
end

local function foe_of(gid) return (find(others, "gid", gid)) end

local function heroes_of(team) -- returns the ids and levels of the heroes, as sent to the client
    local list = {}
    for place, guid in ipairs(team.heroIdList or {}) do list[place] = find_hero(guid) or false end
    return shown_team(list)
end

local armies = {} -- the three teams of each other player; the second and third are weaker
temporary[armies] = true

local function army_of(other)
    local key, army = level_key(other), {}
    if armies[key] then return armies[key] end
    armies[key] = army
    other.power = 0
    for place, share in ipairs { 1, 0.5, 0.3 } do
        local power
        army[place], power = team_with_power(usual_power(other.level) * share, 1000 * ((other.headId // 1000 + place) % 6 + 1) + 1)
        other.power = other.power + power
    end
    return army
end

local function ranking(best) -- by the best points of all seasons, or those of the current one
    local list = { { gid = player.gid, name = player.name, sname = "Dawn", level = player.level, headId = player.headid,
                     power = best_power(18), integral = best and me.best or me.integral } }
    for place, other in ipairs(others) do
        army_of(other)
        list[place + 1] = best and copy(other, { integral = other.best }) or other
    end
    return rank(list, "integral")
end

local function myself() return (find(ranking(), "gid", player.gid)) end

function game.ARENASENIORBASEINFO()
    return { code = 0, baseinfo = { opentype = 1, time = season_left("champions"), join = me.join },
             seniorbase = { skip = me.skip, ranknum = myself().ranknum, integral = me.integral }, atkteam = me.atk, defteam = me.def }
end
on_enter("ARENASENIORBASEINFO")
seasons = seasons or {}
seasons.champions = { days = 6, over = function()
    reward_place(tables.PvpEndDrop, 3, me.join == 1 and myself().ranknum, "The champions' arena", "The season is over, and you finished in place %d.")
    start_season { me, table.unpack(others) }
    push("ARENASENIORBASEINFO", game.ARENASENIORBASEINFO())
end }

local function teams(heroes, pets)
    local list, used = {}, {}
    for place = 1, 3 do
        local side = formation(heroes[place] or {})
        if not next(side) then return nil end
        for _, fighter in pairs(side) do
            if used[fighter.heroId] then return nil end -- a hero can only be in one of the teams
            used[fighter.heroId] = true
        end
        list[place] = { petTabId = pets[place] or 0, heroIdList = heroes[place] }
    end
    return list
end

function game.ARENASENIORFORMATION(msg)
    local chosen = teams(msg.heroIdList, msg.petTabId)
    if not chosen then return refuse(5498) end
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

function game.ARENASENIORTEAMINFO(msg)
    local other, shown = foe_of(msg.gid), {}
    for place = 1, 3 do
        if other then
            local ids, levels = shown_team(army_of(other)[place])
            shown[place] = { petTabId = place, heroId = ids, heroLv = levels }
        elseif me.def[place] then
            local ids, levels = heroes_of(me.def[place])
            shown[place] = { petTabId = me.def[place].petTabId, heroId = ids, heroLv = levels }
        end
    end
    other = other or myself()
    return { code = 0, playerInfo = { gid = other.gid, name = other.name, sname = other.sname, headId = other.headId, level = other.level, power = other.power,
                                      formation = shown } }
end

function game.ARENASENIORRANDOM()
    ranking() -- updates the power of the other players
    return { code = 0, playerList = close_rivals(others, best_power(18), 9) } -- the client shows three at a time
end

-- ---- Fights. A team contains its side for fight(), its pet, and the ids and levels of its heroes for the client.
local function own_teams(list)
    local all = {}
    for place, team in ipairs(list) do
        local ids, levels = heroes_of(team)
        all[place] = { side = formation(team.heroIdList), pet = team.petTabId, ids = ids, levels = levels }
    end
    return all
end

local function teams_of(foe)
    local all = {}
    for place, team in ipairs(army_of(foe)) do
        local ids, levels = shown_team(team)
        all[place] = { side = side_of(team), pet = place, ids = ids, levels = levels }
    end
    return all
end

local function names_of(atk, def)
    return { atkName = atk.name, atkHeadId = atk.headId, atkLevel = atk.level, defName = def.name, defHeadId = def.headId, defLevel = def.level }
end

local function fight_all(atk, atk_teams, def, def_teams) -- fights with all three teams, and returns the result for the attacker
    local fights, kept, wins = {}, {}, 0
    for place, ours in ipairs(atk_teams) do
        local theirs, fight_info = def_teams[place], names_of(atk, def)
        local report, won = fight { ours = ours.side, enemies = theirs.side, pet = ours.pet, enemy_pet = theirs.pet }
        fight_info.battleInfo = report
        fight_info.win = won and 1 or 0
        fights[place] = fight_info
        wins = wins + fight_info.win
        kept[place] = { win = fight_info.win, atkPetTabId = ours.pet, defPetTabId = theirs.pet, battleId = keep_fight(battles, fight_info), atkHeroId = ours.ids,
                        atkHeroLv = ours.levels, defHeroId = theirs.ids, defHeroLv = theirs.levels }
    end
    local change = wins >= 2 and 20 or -12
    for participant, points in pairs { [atk] = change, [def] = -change } do
        participant.integral = participant.integral + points
        local record = participant.gid == player.gid and me or participant
        record.integral = participant.integral
        record.best = math.max(record.best, participant.integral)
    end
    local result = copy(names_of(atk, def), { win = wins >= 2 and 1 or 0 })
    attacks[30] = nil -- keep only the latest ones
    table.insert(attacks, 1, copy(result, { atkGid = atk.gid, atkAddIntegral = change, defGid = def.gid, defAddIntegral = -change, at = now(),
                                          battleList = kept }))
    return copy(result, { wincount = wins, failcount = 3 - wins, atkIntegral = atk.integral, atkAdd = change, defIntegral = def.integral,
                        defAdd = -change, battleInfoList = fights })
end

function game.ARENASENIORFIGHT(msg)
    local foe, chosen = foe_of(msg.gid), teams(msg.heroIdList, msg.petTabIdList)
    if not foe or not chosen then return refuse(5498) end
    if not pay { [ticket] = config.seniorcost } then return refuse() end
    me.atk = chosen
    local answer = fight_all(myself(), own_teams(chosen), foe, teams_of(foe))
    local card = draw_card { { tabId = 35, num = 10 }, { tabId = 2, num = 20 }, { tabId = 1, num = 5000 } }
    push("ARENASENIORBASEINFO", game.ARENASENIORBASEINFO())
    return { code = 0, fightInfo = copy(answer, card) }
end

local pause = 3600 -- seconds between two attacks by other players
local next_attack = now() + pause

every_second(function() -- another player attacks the player's defence teams
    if now() < next_attack then return end
    next_attack = now() + pause
    if me.join == 0 then return end
    local foe = close_rivals(others, myself().power, 1)[1]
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
