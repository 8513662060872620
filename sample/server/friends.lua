-- The player's friends, friend requests from other players, and suggestions. Simulated players accept requests after a moment,
-- and send some themselves. Changed lists are sent before the response.

local hour = 3600
local people = {} -- the simulated players by id

-- States of the heart that a friend sends to the player.
local no_heart, heart_ready, heart_collected = 0, 1, 2

local function add_person(person)
    people[person.gid] = copy({
        fgid = person.gid,
        giveHeart = 0, -- 1 if the player has sent a heart today
        getHeart = no_heart,
        haveBoss = false, -- whether the friend has found a boss, see friend_boss.lua
        chatpoint = 0, -- 1 if there are unread messages
    }, person)
end

-- `loginTime` is the number of seconds since the last visit.
add_person { gid = 4001, name = "Willow", level = 46, headId = 2001, loginTime = 240, guildname = "Iron Gate",
             getHeart = heart_ready, haveBoss = true }
add_person { gid = 4002, name = "Marlow", level = 52, headId = 1003, loginTime = 3 * hour, guildname = "Moonfall",
             getHeart = heart_ready, giveHeart = 1 }
add_person { gid = 4003, name = "Ursa", level = 39, headId = 3002, loginTime = 30 * hour,
             getHeart = heart_collected, haveBoss = true }
add_person { gid = 4004, name = "Cato", level = 41, headId = 5003, loginTime = 9 * 24 * hour }
add_person { gid = 4101, name = "Hazel", level = 44, headId = 6002, loginTime = 60, guildname = "Silver Oak" }
add_person { gid = 4102, name = "Pip", level = 28, headId = 4002, loginTime = 900 }
add_person { gid = 4201, name = "Elowen", level = 47, headId = 3001, loginTime = 120 }
add_person { gid = 4202, name = "Dorian", level = 36, headId = 2003, loginTime = 700, guildname = "The Last Keep" }
add_person { gid = 4203, name = "Greta", level = 40, headId = 1002, loginTime = 2 * hour }
add_person { gid = 4204, name = "Finch", level = 33, headId = 4003, loginTime = 5 * hour }

-- The ids of the player's friends, of those who have sent a request, and of the suggested players.
local friends = { 4001, 4002, 4003, 4004 }
local applicants = { 4101, 4102 }
local strangers = { 4201, 4202, 4203, 4204 }

on_newcomer(function()
    friends = {}
    applicants = {}
    strangers = { 4102, 4204, 4202, 4203, 4004, 4001 }
    for _, person in pairs(people) do
        person.giveHeart = 0
        person.getHeart = no_heart
        person.haveBoss = false
    end
end)

local function index_of(gid, list)
    for index, entry in ipairs(list) do
        if entry == gid then return index end
    end
end

local function take(gid, list) -- removes the player from the list, and returns the id if the list contained it
    local index = index_of(gid, list)
    return index and table.remove(list, index)
end

local function records(list)
    local all = {}
    for index, gid in ipairs(list) do all[index] = people[gid] end
    return all
end

local function changed(gid) push("FRIENDUPDATE", people[gid]) end

function friend(gid) return index_of(gid, friends) and people[gid] end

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

local function send_lists() push("FRIENDRECOMMENDINFO", game.FRIENDRECOMMENDINFO()) end -- sends both lists

-- ---- Becoming friends
local function met_elsewhere(gid) -- finds players from guilds and arenas
    for _, list in ipairs { everybody_in_guilds(), game.ARENARANKINGLIST().rankList, team_players } do
        local found = find(list, "gid", gid)
        if found then return found end
    end
end

function game.FRIENDAPPLY(msg)
    local other = people[msg.gid] or met_elsewhere(msg.gid)
    if not other or msg.gid == player.gid then return refuse(8600021) end -- no player has this id
    if index_of(msg.gid, friends) then return refuse(8600022) end -- they are friends already
    if #friends >= config.friendmax then return refuse(8600024) end -- the list of friends is full
    if not people[msg.gid] then
        add_person { gid = msg.gid, name = other.name, level = other.level, headId = other.headId, loginTime = 0,
                     guildname = other.guildname }
    end
    push("FRIENDAPPLY", { code = 0 })
    wait(2)
    if not index_of(msg.gid, friends) then befriend(msg.gid) end
    send_lists()
end

function game.FRIENDACCEPT(msg)
    if not index_of(msg.gid, applicants) then return refuse() end
    if #friends >= config.friendmax then return refuse(8600024) end -- the list of friends is full
    befriend(msg.gid)
    push("FRIENDAPPLYINFO", game.FRIENDAPPLYINFO())
    return { code = 0 }
end

local function add_to_suggestions(gid, list)
    strangers[#strangers + 1] = take(gid, list)
end

function game.FRIENDREFUSE(msg)
    if not index_of(msg.gid, applicants) then return refuse() end
    add_to_suggestions(msg.gid, applicants)
    send_lists()
    return { code = 0 }
end

function game.FRIENDDELALL()
    while applicants[1] do add_to_suggestions(applicants[1], applicants) end
    send_lists()
    return { code = 0 }
end

function game.FRIENDDELETE(msg)
    if not index_of(msg.gid, friends) then return refuse() end
    add_to_suggestions(msg.gid, friends)
    push("FRIENDBASEINFO", game.FRIENDBASEINFO())
    send_lists()
    return { code = 0 }
end

-- ---- Events without the player
local function somebody_applies()
    if #strangers < 3 then return end -- keep some as suggestions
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

-- ---- Hearts. A friend who receives one sends one back.
local function collect(gid) -- returns the number of hearts
    if people[gid].getHeart ~= heart_ready then return 0 end
    people[gid].getHeart = heart_collected
    changed(gid)
    add_item(HEART, 1)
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
    if people[gid].getHeart ~= no_heart then return end
    people[gid].getHeart = heart_ready
    changed(gid)
end

every_day(function()
    for _, person in pairs(people) do
        person.giveHeart = 0
        if person.getHeart == heart_collected then person.getHeart = no_heart end
    end
    push("FRIENDBASEINFO", game.FRIENDBASEINFO())
end)

function game.FRIENDGETHEART(msg)
    if not index_of(msg.gid, friends) or collect(msg.gid) == 0 then return refuse() end
    return { code = 0, gid = msg.gid }
end

function game.FRIENDGIVEHEART(msg)
    if not index_of(msg.gid, friends) or not give(msg.gid) then return refuse() end
    push("FRIENDGIVEHEART", { code = 0, gid = msg.gid })
    wait(2)
    send_back(msg.gid)
end

function game.FRIENDDISPOSEHEART() -- collects and sends all hearts
    local count = 0
    local given = {} -- the friends who have received one
    for _, gid in ipairs(friends) do
        count = count + collect(gid)
        if give(gid) then given[#given + 1] = gid end
    end
    if count == 0 and not given[1] then return refuse(8900165) end -- there are no hearts to send or collect
    push("FRIENDDISPOSEHEART", { code = 0, getCount = count })
    wait(2)
    for _, gid in ipairs(given) do send_back(gid) end
end

-- ---- Player information and friendly fights
local function find_player(gid)
    if gid == player.gid then return { name = player.name, level = player.level, headId = player.headid } end
    return people[gid] or met_elsewhere(gid)
end

local function team_and_pet(gid, person, in_team_arena) -- returns the heroes by position, and the pet or 0
    if gid ~= player.gid then
        local team = rival_team(person)
        return team, person.petTabId or gid % 5
    end
    if in_team_arena then return arena_team() end
    return strongest(6), 0
end

function game.InquirePlayer(msg)
    local person = find_player(msg.gid)
    if not person then return refuse() end
    local team, pet = team_and_pet(msg.gid, person, msg.fcttype == 1)
    local team_list = {}
    local power = 0
    for position = 1, 6 do
        local hero = team[position]
        if hero then
            power = power + hero.power
            team_list[#team_list + 1] = copy(hero, { pos = position - 1, heroId = position })
        end
    end
    return { code = 0, info = {
        type = msg.type, gid = msg.gid, name = person.name, level = person.level, headId = person.headId, vip = 0,
        guildname = person.guildname or name_of_guild(msg.gid), logintime = person.loginTime or 0,
        power = power, petTabId = pet, formation = team_list,
    } }
end

function game.FRIENDFIGHT(msg)
    local foe = people[msg.gid]
    local ours = formation(msg.heroIdList)
    if not foe or not next(ours) then return refuse() end
    local report, won = fight { ours = ours, enemies = side_of(rival_team(foe)), pet = msg.petTabId }
    return { code = 0, fightInfo = {
        battleInfo = report, win = won and 1 or 0,
        atkName = player.name, atkLevel = player.level, atkHeadId = player.headid,
        defName = foe.name, defLevel = foe.level, defHeadId = foe.headId,
    } }
end
