-- The isles around the player's island: a boss, chests, and plain and rich isles with enemies. A fight costs stamina. Defeated
-- enemies return after some time.

local boss, plain, chest, rich = 1, 2, 3, 4 -- types of isles, as in the table HomeBoss
local hour = 3600
local no_stamina = 406 -- id of the error text
local return_times = { [boss] = 8 * hour, [plain] = 600, [chest] = 600, [rich] = 2 * hour } -- seconds until enemies return
local types = { boss, plain, chest, plain, rich, plain, plain, chest, plain, rich, plain } -- by isle
local isles = {} -- by place; the first is the boss's

local function row_of(isle) return tables.HomeBoss[isle.tabId] end

local function create_isle(place, type)
    local tabId
    for id, row in pairs(tables.HomeBoss) do
        if row.Type == type and row.LvMin <= player.level and player.level <= row.LvMax then tabId = id end
    end
    isles[place] = {
        pos = place - 1, tabId = tabId, skin = type == boss and 1 or 0,
        death = 0, -- 1 once the enemies are defeated; they return at the time `ends`
        hplist = { 100, 100, 100, 100, 100, 100 }, -- the remaining health of each enemy in percent
        left = {}, -- the exact remaining health of each enemy as a share, by position
        bosshp = 100, -- the remaining health of all enemies together in percent
        count = 5, -- how many friends can be asked for help
    }
end

on_return(function()
    for place, isle in ipairs(isles) do
        if not row_of(isle) then create_isle(place, types[place]) end
    end
end)

local function shown(isle) -- returns the isle as the client receives it
    local result = copy(isle, { reftime = math.max(0, (isle.ends or 0) - now()) })
    result.ends = nil
    result.left = nil
    return result
end

function isle_list() -- the boss's isle, and others according to the main tower's level
    local list = {}
    for place = 1, 1 + isles_in_sight() do
        if not isles[place] or isles[place].ends and isles[place].ends <= now() then create_isle(place, types[place]) end
        list[place] = shown(isles[place])
    end
    return list
end

function game.FIELDUPDATEISLE(msg)
    local isle = isles[msg.pos + 1]
    if not isle then return refuse() end
    if isle.ends and is_over(isle.ends) then create_isle(msg.pos + 1, types[msg.pos + 1]) end
    return { isle = shown(isles[msg.pos + 1]), refresh = 1 }
end

local function changed(isle) push("FIELDUPDATEISLE", { isle = shown(isle), refresh = 0 }) end

-- ---- Fights. Plain and rich isles give their reward for a victory, and a few stones for a defeat.
local function strike(isle, ours, pet) -- fights on an isle; returns the replay and whether the player has won
    local row = row_of(isle)
    local toughness = row.Type == boss and 3 or 1 -- how many times as much health as usual the enemies have
    local report, won, percent = fight_on(row.EnemyGroup, isle.left, toughness, ours, pet)
    isle.bosshp = percent
    for place = 1, 6 do isle.hplist[place] = math.ceil(100 * (isle.left[place] or 0)) end
    if won then
        isle.death = 1
        isle.ends = now() + return_times[row.Type]
    end
    changed(isle)
    return report, won
end

local function rewards_of(row)
    local won = {}
    for _, item in ipairs(row.Reward) do won[item.RewardID] = item.RewardNum end
    if row.ExtraRewardID then won[row.ExtraRewardID] = row.ExtraRewardNum end
    return won
end

local function reward_for(isle, won)
    if won then return rewards_of(row_of(isle)) end
    return { [BUILDING_STONE] = 5 }
end

local function can_be_won(isle)
    local type = isle and isle.death == 0 and row_of(isle).Type
    return type == plain or type == rich
end

function game.FIELDFIGHT(msg)
    local isle = isles[msg.pos + 1]
    local ours = formation(msg.heroIdList)
    if not can_be_won(isle) or not next(ours) then return refuse() end
    if not spend_island_stamina() then return refuse(no_stamina) end
    local report, won = strike(isle, ours, msg.petTableId)
    local info = gains(reward_for(isle, won))
    return { code = 0, pos = msg.pos, fightInfo = copy(info, { battleInfo = report, win = won and 1 or 0 }) }
end

function game.FIELDCLEAR(msg) -- fights without replays: several times on one isle, or once on each of them
    if not next(formation(msg.heroIdList)) then return refuse() end
    local on_all_isles = msg.type == 1
    local has_stamina = true
    local total = {}
    for place, isle in ipairs(isles) do
        local fights = 0
        if on_all_isles then
            fights = 1
        elseif place == msg.pos + 1 then
            fights = msg.count or 0
        end
        while fights > 0 and can_be_won(isle) and has_stamina do
            fights = fights - 1
            has_stamina = spend_island_stamina()
            if has_stamina then
                local _, won = strike(isle, formation(msg.heroIdList), msg.petTableId)
                for item, count in pairs(reward_for(isle, won)) do total[item] = (total[item] or 0) + count end
            end
        end
    end
    if not has_stamina and not next(total) then return refuse(no_stamina) end
    if not next(total) then return refuse(5542) end -- all isles are won
    return { code = 0, pos = msg.pos, type = msg.type, fightInfo = gains(total) }
end

-- ---- The boss, which takes several fights. Each fight gives stones. The reward for the victory is sent by mail.
local function strike_boss(ours, pet)
    local report, won = strike(isles[1], ours, pet)
    if won then
        local items = {}
        for item, count in pairs(rewards_of(row_of(isles[1]))) do items[#items + 1] = { item, count } end
        table.sort(items, function(a, b) return a[1] < b[1] end)
        send_letter("The isle is free", "This is what its boss has guarded.", "The islanders", items)
    end
    return report, won
end

local stones_per_fight = 20

function game.FIELDFIGHTBOSS(msg)
    local isle = isles[1]
    local helper = friend(msg.friendgid) -- fights instead of the player's heroes
    local ours = helper and side_of(rival_team(helper)) or formation(msg.heroIdList or {})
    if isle.death == 1 or not next(ours) or helper and isle.count < 1 then return refuse() end
    if not spend_island_stamina() then return refuse(no_stamina) end
    if helper then isle.count = isle.count - 1 end
    local report, won = strike_boss(ours, msg.petTableId)
    add_item(BUILDING_STONE, stones_per_fight)
    return { code = 0, fightInfo = {
        battleInfo = report, win = won and 1 or 0, itemId = BUILDING_STONE, itemNum = stones_per_fight,
    } }
end

function game.FIELDCLEARBOSS(msg)
    if isles[1].death == 1 or not next(formation(msg.heroIdList)) then return refuse() end
    local fights = 0
    while fights < msg.count and isles[1].death == 0 and spend_island_stamina() do
        fights = fights + 1
        strike_boss(formation(msg.heroIdList), msg.petTableId)
    end
    if fights == 0 then return refuse(no_stamina) end
    return gains { [BUILDING_STONE] = stones_per_fight * fights }
end

function game.FIELDBOX(msg)
    local isle = isles[msg.pos + 1]
    if not isle or row_of(isle).Type ~= chest then return refuse() end
    local item = row_of(isle).Reward[1]
    create_isle(msg.pos + 1, plain)
    changed(isles[msg.pos + 1])
    add_item(item.RewardID, item.RewardNum)
    return { code = 0, itemId = item.RewardID, itemNum = item.RewardNum }
end
