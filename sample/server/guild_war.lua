-- The guild war between the player's guild and simulated ones. It has four phases: a race for points, the pairing of the best
-- sixteen guilds, the finals between them, and a rest, in which the results are shown. The phases change automatically once the
-- player has opened the guild war. next_phase() skips to the next one.

local rest, race, pairing, finals = 0, 1, 2, 3 -- the phases
local wrong_phase = 327 -- id of the error text
local durations = { [rest] = 2 * 86400, [race] = 600, [pairing] = 90, [finals] = 45 } -- seconds
local phase = race
local ends = now() + durations[phase]
local not_in_army = 99 -- the position of teams that do not fight

-- Stamina. Fights use it up, and it recovers over time.
local max_stamina = 40
local fight_cost = 5
local recovery_time = 60 -- seconds per point
local stamina = max_stamina
local next_stamina = 0 -- when the next point is added

-- The player's guild in the current war.
local may_search = 0 -- when it can search for an enemy again
local may_fight = 0 -- when it can fight again
local joined = false
local points = 0
local enemy -- the guild that was found last, or nil
local fights = {}

local watcher -- identifies the latest GUILDWARINFO request, which waits for the next phase

war = war or {} -- what the files of the guild war share
war.guilds = {} -- the simulated guilds
local names = {
    "Iron Gate", "Red Lanterns", "Moonfall", "Hearthguard", "The Last Keep", "Wild Geese", "Ember Circle", "Saltmarsh",
    "High Table", "Grey Wolves", "Thornfield", "River Lords", "Nightjars", "Golden Mile",
}
for place, name in ipairs(names) do
    war.guilds[place] = {
        guildid = 800 + place, name = name, sname = place % 2 == 0 and "Dusk" or "Dawn", icon = (place + 4) % 12 + 1,
        level = 62 - 2 * place,
    }
end

local function reset_points() -- sets the points with which the guilds begin a race
    for index, guild in ipairs(war.guilds) do guild.points = 215 - 15 * index end
end

reset_points()

-- ---- The player's guild. All other members have signed up, and at first, three of them fight.
local signed = {} -- the members' teams by player id
local signed_for -- id of the guild that these teams have signed up for

function war.enter_guild(gid) -- when the player joins another guild, nothing of the former guild's war remains
    if signed_for == gid then return end
    signed = {}
    signed_for = gid
    joined = false
    points = 0
    fights = {}
    enemy = nil
end

local function sign_up(gid, team, index)
    team.index = index
    team.jointime = now()
    signed[gid] = team
end

local function own_teams() -- returns all members who have signed up, with their teams, in the order of the army
    local guild, me = guild_of_player()
    if not guild then return {} end
    local list = {}
    for index, entry in ipairs(guild.members) do
        if entry ~= me and not signed[entry.gid] then
            sign_up(entry.gid, war.team(entry), index <= 3 and index or not_in_army)
        end
        if signed[entry.gid] then list[#list + 1] = { gid = entry.gid, team = signed[entry.gid] } end
    end
    table.sort(list, function(a, b) return a.team.index < b.team.index end)
    for index, entry in ipairs(list) do -- close the gaps left by members who have left
        if entry.team.index < not_in_army then entry.team.index = index end
    end
    return list
end

function war.own() -- returns the player's guild with its army
    local guild = guild_of_player()
    local army = {}
    for _, entry in ipairs(own_teams()) do
        if entry.team.index < not_in_army then army[#army + 1] = entry.team end
    end
    return { own = true, guildid = guild.gid, name = guild.name, sname = "Dawn", icon = guild.head, points = points, army = army }
end

local function in_war() return joined and guild_of_player() ~= nil end

function war.ranking() -- returns all guilds by points, and the entry of the player's guild if it takes part
    local list = { table.unpack(war.guilds) }
    local own = in_war() and war.own() or nil
    list[#list + 1] = own
    return rank(list, "points"), own
end

-- ---- Messages to the client
local function remaining(time) return math.max(0, time - now()) end

local function team_list()
    local list = {}
    for index, entry in ipairs(own_teams()) do
        local team = entry.team
        list[index] = {
            gid = entry.gid, name = team.name, level = team.level, headId = team.headId, power = war.power(team),
            heroTabId = team.heroes, heroLevel = team.levels, petTabId = team.pet,
            index = team.index, jointime = team.jointime, hide = team.hide,
        }
    end
    return list
end

local function enemy_info()
    if not enemy then return { guildid = 0 } end
    local teams = {}
    for index, team in ipairs(war.army_of(enemy)) do
        teams[index] = { heroIdList = team.heroes, heroLvList = team.levels, petTabId = team.pet, hide = team.hide }
    end
    return {
        guildid = enemy.guildid, guildicon = enemy.icon, guildname = enemy.name, guildrank = enemy.ranknum, sname = enemy.sname,
        teamList = teams,
    }
end

local function recover_stamina()
    while stamina < max_stamina and remaining(next_stamina) == 0 do
        stamina = stamina + 1
        next_stamina = next_stamina + recovery_time
    end
end

local function phase_info()
    local info = { type = phase }
    if phase == race then
        info.pointRace = {
            tili = stamina, tilitime = stamina < max_stamina and remaining(next_stamina) or 0,
            matchtime = remaining(may_search), fighttime = remaining(may_fight), enemyinfo = enemy_info(),
        }
    elseif phase == rest then
        info.outOver = war.results()
    else
        info.outSixteen = { starttime = remaining(ends), guildList = war.coming_round() }
    end
    return info
end

local function war_info(type) -- `type` is that of the request
    recover_stamina()
    local _, own = war.ranking()
    local mine = signed[player.gid]
    local heroes, pet = campaign_team() -- suggested if the player has not signed up yet
    if mine then heroes, pet = mine.guids, mine.pet end
    local base_info = {
        type = phase, timesec = remaining(ends),
        join = joined and 1 or 0, ranknum = own and own.ranknum or 0, integral = points,
        heroIdList = heroes, petTabId = pet, point = mine and 0 or 1,
    }
    return { code = 0, type = type, teamList = team_list(), fightInfo = phase_info(), baseInfo = base_info }
end

local function send_info(type) push("GUILDWARINFO", war_info(type)) end

every_second(function() -- updates the shown stamina
    local grown = stamina < max_stamina and remaining(next_stamina) == 0
    if grown and watcher and phase == race and guild_of_player() then send_info(1) end
end)

function member_info.warinfo() return { point = phase == race and not signed[player.gid] and 1 or 0 } end

-- ---- The phases
local race_rewards, finals_rewards = 4, 5 -- types in the table PvpEndDrop

local function reward_player(type, rank, text) -- `rank` is that of the guild
    reward_place(tables.PvpEndDrop, type, rank, "The guild war", text .. ": your guild finished in place %d.")
end

local function begin_race()
    joined = false
    points = 0
    fights = {}
    enemy = nil
    reset_points()
    war.forget_battles()
end

function next_phase()
    phase = (phase + 1) % 4
    ends = now() + durations[phase]
    if phase == race then
        begin_race()
    elseif phase == pairing then
        local _, own = war.ranking()
        reward_player(race_rewards, own and own.ranknum, "The points race is over")
        war.draw_pairs()
    elseif phase == rest then
        war.fight_finals()
        reward_player(finals_rewards, in_war() and war.final_rank(guild_of_player().gid), "The finals are over")
    end
    if guild_of_player() then
        send_info(0)
        send_info(1)
    end
end

local function extend_race() -- the race does not end before the player's guild takes part; returns whether it was extended
    if phase ~= race or joined or remaining(ends) > 0 then return false end
    ends = now() + durations[race]
    return true
end

function game.GUILDWARINFO(msg)
    if not guild_of_player() then return refuse() end
    extend_race()
    send_info(msg.type)
    local this_request = {}
    watcher = this_request
    while true do
        wait(math.min(remaining(ends), 1) + 0.1) -- next_phase() may change `ends` meanwhile
        if watcher ~= this_request or not guild_of_player() then return end
        if extend_race() then send_info(0) elseif remaining(ends) == 0 then next_phase() end
    end
end

-- ---- Signing up
function game.GUILDWARSIGNUP(msg)
    local guild, me = guild_of_player()
    local side = formation(msg.heroIdList)
    if not guild or not next(side) then return refuse() end
    local is_first = #war.own().army == 0 -- the first team joins the army at once
    local previous = signed[player.gid] or { index = not_in_army, hide = 0 }
    local team = {
        name = player.name, level = player.level, headId = player.headid, pet = msg.petTabId, hide = previous.hide,
        heroes = {}, levels = {}, guids = {},
    }
    for position = 1, 6 do
        local fighter = side[position] or { heroId = 0, tabId = 0, lv = 0 }
        team.guids[position] = fighter.heroId
        team.heroes[position] = fighter.tabId
        team.levels[position] = fighter.lv
    end
    sign_up(player.gid, team, is_first and 1 or previous.index)
    if me.identity == 3 then promote(me) end -- only officers can arrange the army
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
    send_info(0)
    return { code = 0 }
end

function game.GUILDWARJOIN()
    if phase > race then return refuse(1247) end -- the finals have begun
    if not guild_of_player() or joined or phase ~= race then return refuse(wrong_phase) end
    joined = true
    send_info(0)
    return { code = 0 }
end

function game.GUILDWARARMY(msg)
    local _, me = guild_of_player()
    if not me or me.identity == 3 then return refuse(5410) end -- only the leader and officers can do this
    if phase == finals then return refuse(339) end -- the teams are fixed for the finals
    if phase == rest then return refuse(wrong_phase) end
    for _, team in pairs(signed) do team.index = not_in_army end
    for _, entry in ipairs(msg.teamList) do
        local team = signed[entry.gid]
        if team then
            team.index = entry.index
            team.hide = entry.hide
        end
    end
    send_info(0)
    return { code = 0, type = msg.type }
end

function game.GUILDWARRANK()
    local list, own = war.ranking()
    if not own then return refuse() end
    local function row(guild)
        return { ranknum = guild.ranknum, name = guild.name, icon = guild.icon, sname = guild.sname, integral = guild.points }
    end
    local rows = {}
    for index, guild in ipairs(list) do rows[index] = row(guild) end
    return { code = 0, selfInfo = row(own), guildList = rows }
end

-- ---- The points race
function game.GUILDWARMATCH()
    if phase ~= race or not in_war() or not is_over(may_search) then return refuse(wrong_phase) end
    local list, own = war.ranking()
    local above = list[own.ranknum - 1]
    local below = list[own.ranknum + 1]
    -- Alternates between the neighbours in the ranking, if there are two.
    if below and below ~= enemy then enemy = below else enemy = above or below end
    may_search = now() + 20
    send_info(1)
    return { code = 0 }
end

function game.GUILDWARFIGHT()
    if phase ~= race or not in_war() or not enemy then return refuse(1220) end -- the player has not searched for an enemy
    recover_stamina()
    if stamina < fight_cost then return refuse(406) end -- there is not enough stamina
    if not is_over(may_fight) then return refuse() end
    if #war.own().army == 0 then return refuse(8600028) end -- no team fights for the guild yet
    local result, won = war.meet(war.own(), enemy)
    result.integral = won and 30 or -10
    points = math.max(0, points + result.integral)
    enemy.points = enemy.points - result.integral // 2
    result.fightTime = now()
    table.insert(fights, 1, result)
    if stamina == max_stamina then next_stamina = now() + recovery_time end
    stamina = stamina - fight_cost
    may_fight = now() + 15
    send_info(1)
    local atk = result.atkinfo
    local def = result.definfo
    return { code = 0, fightInfo = {
        win = atk.win, integral = result.integral,
        atkIcon = atk.icon, atkName = atk.name, atkSname = atk.sname,
        defIcon = def.icon, defName = def.name, defSname = def.sname,
    } }
end

function game.GUILDWARRECORDLIST()
    local list = {}
    for index, war_fight in ipairs(fights) do
        list[index] = {
            fightTime = war_fight.fightTime, integral = war_fight.integral,
            atkinfo = war_fight.atkinfo, definfo = war_fight.definfo,
        }
    end
    return { code = 0, recordList = list }
end

function game.GUILDWARRECORDONE(msg)
    for _, war_fight in ipairs(fights) do
        if war_fight.fightTime == msg.fightTime and war_fight.definfo.guildid == msg.guildid then
            return { code = 0, atkinfo = war_fight.atkinfo, definfo = war_fight.definfo, battleList = war_fight.battles }
        end
    end
    return refuse()
end

function game.GUILDWARVIDEOPOINT(msg) return war.replay(msg.battleId) end
