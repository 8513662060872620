-- Other players: the player's friends, those who apply, and those who may be asked. They answer by themselves after a moment,
-- and now and then one applies. The new lists are sent before each answer.

local heart, hour = 14, 3600

local people = {}
local function who(gid, name, level, headId, loginTime, guild)
    people[gid] = { gid = gid, fgid = gid, name = name, level = level, headId = headId, loginTime = loginTime, guildname = guild,
                    giveHeart = 0, getHeart = 0, haveBoss = false, chatpoint = 0 }
end
who(4001, "Willow", 46, 2001, 240, "Dawn Watch")
who(4002, "Marlow", 52, 1003, 3 * hour, "Silver Oak")
who(4003, "Ursa", 39, 3002, 30 * hour)
who(4004, "Cato", 41, 5003, 9 * 24 * hour)
who(4101, "Hazel", 44, 6002, 60, "Silver Oak")
who(4102, "Pip", 28, 4002, 900)
who(4201, "Elowen", 47, 3001, 120)
who(4202, "Dorian", 36, 2003, 700, "Night Ferry")
who(4203, "Greta", 40, 1002, 2 * hour)
who(4204, "Finch", 33, 4003, 5 * hour)
people[4001].getHeart, people[4002].getHeart, people[4003].getHeart = 1, 1, 2
people[4002].giveHeart = 1
people[4001].haveBoss, people[4003].haveBoss = true, true

local friends, applicants, strangers = { 4001, 4002, 4003, 4004 }, { 4101, 4102 }, { 4201, 4202, 4203, 4204 }

on_newcomer(function()
    friends, applicants, strangers = {}, {}, { 4102, 4204, 4202, 4203, 4004, 4001 }
    for _, one in pairs(people) do one.giveHeart, one.getHeart, one.haveBoss = 0, 0, false end
end)

local function place_of(gid, list)
    for place, one in ipairs(list) do
        if one == gid then return place end
    end
end
local function take(gid, list)
    local place = place_of(gid, list)
    return place and table.remove(list, place)
end
local function records(list)
    local all = {}
    for place, gid in ipairs(list) do all[place] = people[gid] end
    return all
end
local function changed(gid) push("FRIENDUPDATE", people[gid]) end
function friend(gid) return place_of(gid, friends) and people[gid] end
local function befriend(gid)
    take(gid, strangers)
    take(gid, applicants)
    friends[#friends + 1] = gid
    changed(gid)
end
on_return(function()
    for _, list in ipairs { friends, applicants, strangers } do
        for place = #list, 1, -1 do
            if not people[list[place]] then table.remove(list, place) end
        end
    end
end)

-- ---- The lists
function game.FRIENDBASEINFO()
    local stamina, next_point = hunting_stamina()
    return { tili = stamina, tiliTime = next_point, bosspoint = hunting_allowed() and 1 or 0, friendList = records(friends) }
end
on_enter("FRIENDBASEINFO")
function game.FRIENDRECOMMENDINFO()
    push("FRIENDAPPLYINFO", game.FRIENDAPPLYINFO())
    return { recommendList = records(strangers) }
end
function game.FRIENDAPPLYINFO() return { applyList = records(applicants) } end
on_enter("FRIENDAPPLYINFO")
local function send_lists() push("FRIENDRECOMMENDINFO", game.FRIENDRECOMMENDINFO()) end

-- ---- Becoming friends
local function met_elsewhere(gid) -- in a guild, or in the arenas
    for _, list in ipairs { everybody_in_guilds(), game.ARENARANKINGLIST().rankList, team_players } do
        local one = find(list, "gid", gid)
        if one then return one end
    end
end
function game.FRIENDAPPLY(msg)
    local one = people[msg.gid] or met_elsewhere(msg.gid)
    if not one or msg.gid == player.gid then return refuse(8600021) end -- nobody has this id
    if place_of(msg.gid, friends) then return refuse(8600022) end
    if #friends >= config.friendmax then return refuse(8600024) end
    if not people[msg.gid] then who(msg.gid, one.name, one.level, one.headId, 0, one.guildname) end
    push("FRIENDAPPLY", { code = 0 })
    wait(2)
    if not place_of(msg.gid, friends) then befriend(msg.gid) end
    send_lists()
end
function game.FRIENDACCEPT(msg)
    if not place_of(msg.gid, applicants) then return refuse() end
    if #friends >= config.friendmax then return refuse(8600024) end
    befriend(msg.gid)
    push("FRIENDAPPLYINFO", game.FRIENDAPPLYINFO())
    return { code = 0 }
end
local function part(gid, list)
    strangers[#strangers + 1] = take(gid, list)
end
function game.FRIENDREFUSE(msg)
    if not place_of(msg.gid, applicants) then return refuse() end
    part(msg.gid, applicants)
    send_lists()
    return { code = 0 }
end
function game.FRIENDDELALL()
    while applicants[1] do part(applicants[1], applicants) end
    send_lists()
    return { code = 0 }
end
function game.FRIENDDELETE(msg)
    if not place_of(msg.gid, friends) then return refuse() end
    part(msg.gid, friends)
    push("FRIENDBASEINFO", game.FRIENDBASEINFO())
    send_lists()
    return { code = 0 }
end

-- ---- What the others do by themselves
local function somebody_applies()
    if #strangers < 3 then return end -- some wait to be asked
    applicants[#applicants + 1] = table.remove(strangers, 1)
    send_lists()
end
local function a_friend_finds_a_boss()
    for _, gid in ipairs(friends) do
        if not people[gid].haveBoss then
            people[gid].haveBoss = true
            return changed(gid)
        end
    end
end
local seconds = 0
every_second(function()
    seconds = seconds + 1
    if seconds % 90 == 0 then somebody_applies() end
    if seconds % 120 == 0 then a_friend_finds_a_boss() end
end)

-- ---- Hearts: whoever gets one sends one back
local function collect(gid)
    if people[gid].getHeart ~= 1 then return 0 end
    people[gid].getHeart = 2
    changed(gid)
    add_item(heart, 1)
    return 1
end
local function give(gid)
    if people[gid].giveHeart ~= 0 then return false end
    people[gid].giveHeart = 1
    changed(gid)
    did("heart")
    return true
end
local function send_back(gid)
    if people[gid].getHeart ~= 0 then return end
    people[gid].getHeart = 1
    changed(gid)
end
every_day(function()
    for _, one in pairs(people) do one.giveHeart, one.getHeart = 0, one.getHeart % 2 end -- what waits to be taken stays
    push("FRIENDBASEINFO", game.FRIENDBASEINFO())
end)
function game.FRIENDGETHEART(msg)
    if not place_of(msg.gid, friends) or collect(msg.gid) == 0 then return refuse() end
    return { code = 0, gid = msg.gid }
end
function game.FRIENDGIVEHEART(msg)
    if not place_of(msg.gid, friends) or not give(msg.gid) then return refuse() end
    push("FRIENDGIVEHEART", { code = 0, gid = msg.gid })
    wait(2)
    send_back(msg.gid)
end
function game.FRIENDDISPOSEHEART()
    local count, given = 0, {}
    for _, gid in ipairs(friends) do
        count = count + collect(gid)
        if give(gid) then given[#given + 1] = gid end
    end
    if count == 0 and not given[1] then return refuse(8900165) end
    push("FRIENDDISPOSEHEART", { code = 0, getCount = count })
    wait(2)
    for _, gid in ipairs(given) do send_back(gid) end
end

-- ---- Looking at somebody, and fighting for fun
function game.InquirePlayer(msg)
    local one = people[msg.gid] or met_elsewhere(msg.gid)
    if msg.gid == player.gid then one = { name = player.name, level = player.level, headId = player.headid } end
    if not one then return refuse() end
    local team, pet, places, power = nil, 0, {}, 0
    if msg.gid ~= player.gid then team, pet = rival_team(one), one.petTabId or msg.gid % 5 -- some have none
    elseif msg.fcttype == 1 then team, pet = arena_team() -- among the teams of three
    else team = strongest(6) end
    for place = 1, 6 do
        local hero = team[place]
        if hero then
            power = power + hero.power
            places[#places + 1] = copy(hero, { pos = place - 1, heroId = place })
        end
    end
    return { code = 0, info = {
        type = msg.type, gid = msg.gid, name = one.name, level = one.level, headId = one.headId, vip = 0, power = power,
        guildname = one.guildname or name_of_guild(msg.gid), logintime = one.loginTime or 0, petTabId = pet, formation = places } }
end
function game.FRIENDFIGHT(msg)
    local foe, ours = people[msg.gid], formation(msg.heroIdList)
    if not foe or not next(ours) then return refuse() end
    local report, won = fight { ours = ours, enemies = side_of(rival_team(foe)), pet = msg.petTabId }
    return { code = 0, fightInfo = {
        battleInfo = report, win = won and 1 or 0, atkName = player.name, atkLevel = player.level, atkHeadId = player.headid,
        defName = foe.name, defLevel = foe.level, defHeadId = foe.headId } }
end
