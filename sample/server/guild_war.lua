-- The guild war: the player's guild, and all others, which are played here. It goes on by itself, and tells whoever has
-- looked at it: the points race; the pairs of the sixteen best; their fights; and a rest, in which the results can be seen.
-- next_phase() goes on at once.

local rest, race, pairing, finals = 0, 1, 2, 3
local lasts = { [rest] = 2 * 86400, [race] = 600, [pairing] = 90, [finals] = 45 } -- seconds
local phase, ends = race, now() + lasts[race]
local outside, most, fight_costs, recovers = 99, 40, 5, 60
local stamina, next_stamina, may_search, may_fight = most, 0, 0, 0
local joined, points, enemy, fights = false, 0, nil, {}
local watcher -- the request that waits for the next phase

war = war or {}
war.guilds = {}
for place, name in ipairs { "Iron Gate", "Red Lanterns", "Moonfall", "Hearthguard", "The Last Keep", "Wild Geese", "Ember Circle", "Saltmarsh",
                            "High Table", "Grey Wolves", "Thornfield", "River Lords", "Nightjars", "Golden Mile" } do
    war.guilds[place] = { guildid = 800 + place, name = name, sname = place % 2 == 0 and "Dusk" or "Dawn",
                          icon = (place + 4) % 12 + 1, level = 62 - 2 * place }
end
local function line_up() -- as a race begins
    for place, one in ipairs(war.guilds) do one.points = 215 - 15 * place end
end
line_up()

-- ---- The player's guild: its members have signed up, three of them fight at first
local signed, signed_for = {}, nil
local function sign(gid, team, index)
    team.index, team.jointime = index, now()
    signed[gid] = team
end
local function own_teams()
    local guild, me = guild_of_player()
    if not guild then return {} end
    if signed_for ~= guild.gid then signed, signed_for, joined, points, fights, enemy = {}, guild.gid, false, 0, {}, nil end
    local list = {}
    for place, one in ipairs(guild.members) do
        if one ~= me and not signed[one.gid] then sign(one.gid, war.team(one), place <= 3 and place or outside) end
        if signed[one.gid] then list[#list + 1] = { gid = one.gid, team = signed[one.gid] } end
    end
    table.sort(list, function(a, b) return a.team.index < b.team.index end)
    for place, one in ipairs(list) do -- without the gaps of those who have left, or not signed up
        if one.team.index < outside then one.team.index = place end
    end
    return list
end
function war.own()
    local guild = guild_of_player()
    local army = {}
    for _, one in ipairs(own_teams()) do
        if one.team.index < outside then army[#army + 1] = one.team end
    end
    return { own = true, guildid = guild.gid, name = guild.name, sname = "Dawn", icon = guild.head, points = points, army = army }
end
local function in_war() return joined and guild_of_player() ~= nil end
function war.ranking() -- and the player's guild in it
    local list, own = { table.unpack(war.guilds) }, in_war() and war.own() or nil
    list[#list + 1] = own
    return rank(list, "points"), own
end

-- ---- What the client is told
local function left(time) return math.max(0, time - now()) end
local function team_list()
    local list = {}
    for place, one in ipairs(own_teams()) do
        local team = one.team
        list[place] = { gid = one.gid, name = team.name, level = team.level, headId = team.headId, power = war.power(team), heroTabId = team.heroes,
                        heroLevel = team.levels, petTabId = team.pet, index = team.index, jointime = team.jointime, hide = team.hide }
    end
    return list
end
local function enemy_info()
    if not enemy then return { guildid = 0 } end
    local teams = {}
    for place, team in ipairs(war.army_of(enemy)) do
        teams[place] = { heroIdList = team.heroes, heroLvList = team.levels, petTabId = team.pet, hide = team.hide }
    end
    return { guildid = enemy.guildid, guildicon = enemy.icon, guildname = enemy.name, guildrank = enemy.ranknum, sname = enemy.sname, teamList = teams }
end
local function rest_up()
    while stamina < most and left(next_stamina) == 0 do stamina, next_stamina = stamina + 1, next_stamina + recovers end
end
local function state(type)
    rest_up()
    local _, own = war.ranking()
    local mine = signed[player.gid]
    local heroes, pet = campaign_team() -- for who is still to sign up
    if mine then heroes, pet = mine.guids, mine.pet end
    local info = { type = phase }
    if phase == race then
        info.pointRace = { tili = stamina, tilitime = stamina < most and left(next_stamina) or 0, matchtime = left(may_search),
                           fighttime = left(may_fight), enemyinfo = enemy_info() }
    elseif phase == rest then info.outOver = war.results()
    else info.outSixteen = { starttime = left(ends), guildList = war.coming_round() } end
    return { code = 0, type = type, teamList = team_list(), fightInfo = info, baseInfo = {
        type = phase, timesec = left(ends), ranknum = own and own.ranknum or 0, integral = points, join = joined and 1 or 0,
        heroIdList = heroes, petTabId = pet, point = mine and 0 or 1 } }
end
local function tell(type) push("GUILDWARINFO", state(type)) end
every_second(function() -- whoever looks at it sees the stamina grow
    local grown = stamina < most and left(next_stamina) == 0
    if grown and watcher and phase == race and guild_of_player() then tell(1) end
end)
function member_info.warinfo() return { point = phase == race and not signed[player.gid] and 1 or 0 } end

-- ---- The phases
local function pay_awards(type, rank, what) -- to the members, by the rank that their guild has come to
    reward_place(tables.PvpEndDrop, type, rank, "The guild war", what .. ": your guild finished in place %d.")
end
function next_phase()
    phase = (phase + 1) % 4
    ends = now() + lasts[phase]
    if phase == race then
        joined, points, fights, enemy = false, 0, {}, nil
        line_up()
        war.forget_battles()
    end
    if phase == pairing then
        local _, own = war.ranking()
        pay_awards(4, own and own.ranknum, "The points race is over")
        war.draw_pairs()
    end
    if phase == rest then
        war.fight_finals()
        pay_awards(5, in_war() and war.final_rank(guild_of_player().gid), "The finals are over")
    end
    if guild_of_player() then
        tell(0)
        tell(1)
    end
end
function game.GUILDWARINFO(msg)
    if not guild_of_player() then return refuse() end
    if phase == race and not joined and left(ends) == 0 then ends = now() + lasts[race] end -- it has waited for the player
    tell(msg.type)
    local me = {}
    watcher = me
    while true do
        wait(math.min(left(ends), 1) + 0.1) -- next_phase() may have changed it meanwhile
        if watcher ~= me or not guild_of_player() then return end
        if left(ends) == 0 then next_phase() end
    end
end

-- ---- The hall
function game.GUILDWARSIGNUP(msg)
    local guild, me = guild_of_player()
    local side = formation(msg.heroIdList)
    if not guild or not next(side) then return refuse() end
    local first = #war.own().army == 0 -- it fights at once, as in a guild that the player has founded
    local before = signed[player.gid] or { index = outside, hide = 0 }
    local team = { name = player.name, level = player.level, headId = player.headid, heroes = {}, levels = {}, guids = {}, pet = msg.petTabId,
                   hide = before.hide }
    for place = 1, 6 do
        local one = side[place] or { heroId = 0, tabId = 0, lv = 0 }
        team.guids[place], team.heroes[place], team.levels[place] = one.heroId, one.tabId, one.lv
    end
    sign(player.gid, team, first and 1 or before.index)
    if me.identity == 3 then promote(me) end -- so that the army's order can be tried here by everybody
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
    tell(0)
    return { code = 0 }
end
function game.GUILDWARJOIN()
    if not guild_of_player() or joined or phase ~= race then return refuse(phase > race and 1247 or 327) end
    joined = true
    tell(0)
    return { code = 0 }
end
function game.GUILDWARARMY(msg)
    local _, me = guild_of_player()
    if not me or me.identity == 3 then return refuse(5410) end
    if phase ~= race and phase ~= pairing then return refuse(phase == finals and 339 or 327) end
    for _, team in pairs(signed) do team.index = outside end
    for _, one in ipairs(msg.teamList) do
        local team = signed[one.gid]
        if team then team.index, team.hide = one.index, one.hide end
    end
    tell(0)
    return { code = 0, type = msg.type }
end
function game.GUILDWARRANK()
    local list, own = war.ranking()
    local function row(one) return { ranknum = one.ranknum, name = one.name, icon = one.icon, sname = one.sname, integral = one.points } end
    local rows = {}
    for place, one in ipairs(list) do rows[place] = row(one) end
    return own and { code = 0, selfInfo = row(own), guildList = rows } or refuse()
end

-- ---- The points race
function game.GUILDWARMATCH()
    if phase ~= race or not in_war() or not is_over(may_search) then return refuse(327) end
    local list, own = war.ranking()
    local above, below = list[own.ranknum - 1], list[own.ranknum + 1]
    enemy, may_search = below ~= enemy and below or above or below, now() + 20 -- not the same at once, if there is another
    tell(1)
    return { code = 0 }
end
function game.GUILDWARFIGHT()
    if phase ~= race or not in_war() or not enemy then return refuse(1220) end
    rest_up()
    if stamina < fight_costs then return refuse(406) end
    if not is_over(may_fight) then return refuse() end
    if #war.own().army == 0 then return refuse(8600028) end
    local fought, won = war.meet(war.own(), enemy)
    fought.integral = won and 30 or -10
    points, enemy.points = math.max(0, points + fought.integral), enemy.points - fought.integral // 2
    fought.fightTime = now()
    table.insert(fights, 1, fought)
    if stamina == most then next_stamina = now() + recovers end
    stamina, may_fight = stamina - fight_costs, now() + 15
    tell(1)
    local atk, def = fought.atkinfo, fought.definfo
    return { code = 0, fightInfo = { win = atk.win, atkIcon = atk.icon, atkName = atk.name, atkSname = atk.sname, defIcon = def.icon, defName = def.name,
                                     defSname = def.sname, integral = fought.integral } }
end
function game.GUILDWARRECORDLIST()
    local list = {}
    for place, one in ipairs(fights) do
        list[place] = { fightTime = one.fightTime, integral = one.integral, atkinfo = one.atkinfo, definfo = one.definfo }
    end
    return { code = 0, recordList = list }
end
function game.GUILDWARRECORDONE(msg)
    for _, one in ipairs(fights) do
        if one.fightTime == msg.fightTime and one.definfo.guildid == msg.guildid then
            return { code = 0, atkinfo = one.atkinfo, definfo = one.definfo, battleList = one.battles }
        end
    end
    return refuse()
end
function game.GUILDWARVIDEOPOINT(msg) return war.replay(msg.battleId) end
