-- The player's friends, friend requests from other players, and suggestions. Simulated players accept requests after a moment,
-- and send some themselves. Changed lists are sent before the response.

local heart = 14 -- id of the item
local hour = 3600

local people = {}

local function add_person(gid, name, level, headId, loginTime, guild)
    people[gid] = { gid = gid, fgid = gid, name = name, level = level, headId = headId, loginTime = loginTime, guildname = guild,
                    giveHeart = 0, getHeart = 0, haveBoss = false, chatpoint = 0 }
end

add_person(4001, "Willow", 46, 2001, 240, "Dawn Watch")
add_person(4002, "Marlow", 52, 1003, 3 * hour, "Silver Oak")
add_person(4003, "Ursa", 39, 3002, 30 * hour)
add_person(4004, "Cato", 41, 5003, 9 * 24 * hour)
add_person(4101, "Hazel", 44, 6002, 60, "Silver Oak")
add_person(4102, "Pip", 28, 4002, 900)
add_person(4201, "Elowen", 47, 3001, 120)
add_person(4202, "Dorian", 36, 2003, 700, "Night Ferry")
add_person(4203, "Greta", 40, 1002, 2 * hour)
add_person(4204, "Finch", 33, 4003, 5 * hour)
people[4001].getHeart, people[4002].getHeart, people[4003].getHeart = 1, 1, 2
people[4002].giveHeart = 1
people[4001].haveBoss, people[4003].haveBoss = true, true

local friends = { 4001, 4002, 4003, 4004 }
local applicants = { 4101, 4102 }
local strangers = { 4201, 4202, 4203, 4204 }

on_newcomer(function()
    friends = {}
    applicants = {}
    strangers = { 4102, 4204, 4202, 4203, 4004, 4001 }
    for _, person in pairs(people) do person.giveHeart, person.getHeart, person.haveBoss = 0, 0, false end
end)

local function index_of(gid, list)
    for index, entry in ipairs(list) do
        if entry == gid then return index end
    end
end

local function take(gid, list)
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
local function send_lists() push("FRIENDRECOMMENDINFO", game.FRIENDRECOMMENDINFO()) end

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
    if index_of(msg.gid, friends) then return refuse(8600022) end
    if #friends >= config.friendmax then return refuse(8600024) end
    if not people[msg.gid] then add_person(msg.gid, other.name, other.level, other.headId, 0, other.guildname) end
    push("FRIENDAPPLY", { code = 0 })
    wait(2)
    if not index_of(msg.gid, friends) then befriend(msg.gid) end
    send_lists()
end

function game.FRIENDACCEPT(msg)
    if not index_of(msg.gid, applicants) then return refuse() end
    if #friends >= config.friendmax then return refuse(8600024) end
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
    for _, person in pairs(people) do person.giveHeart, person.getHeart = 0, person.getHeart % 2 end -- hearts that were not collected remain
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

-- ---- Player information and friendly fights
function game.InquirePlayer(msg)
    local other = people[msg.gid] or met_elsewhere(msg.gid)
    if msg.gid == player.gid then other = { name = player.name, level = player.level, headId = player.headid } end
    if not other then return refuse() end
    local team, pet, team_list, power = nil, 0, {}, 0
    if msg.gid ~= player.gid then team, pet = rival_team(other), other.petTabId or msg.gid % 5 -- 0: no pet
    elseif msg.fcttype == 1 then team, pet = arena_team() -- in the arena of teams
    else team = strongest(6) end
    for position = 1, 6 do
        local hero = team[position]
        if hero then
            power = power + hero.power
            team_list[#team_list + 1] = copy(hero, { pos = position - 1, heroId = position })
        end
    end
    return { code = 0, info = {
        type = msg.type, gid = msg.gid, name = other.name, level = other.level, headId = other.headId, vip = 0, power = power,
        guildname = other.guildname or name_of_guild(msg.gid), logintime = other.loginTime or 0, petTabId = pet, formation = team_list } }
end

function game.FRIENDFIGHT(msg)
    local foe, ours = people[msg.gid], formation(msg.heroIdList)
    if not foe or not next(ours) then return refuse() end
    local report, won = fight { ours = ours, enemies = side_of(rival_team(foe)), pet = msg.petTabId }
    return { code = 0, fightInfo = {
        battleInfo = report, win = won and 1 or 0, atkName = player.name, atkLevel = player.level, atkHeadId = player.headid,
        defName = foe.name, defLevel = foe.level, defHeadId = foe.headId } }
end
