-- The player's island: a tower that holds stamina, places for buildings, and isles around it to fight for.

local stamina, hour, bought = 39, 3600, 0
local produced = { [2] = 1, [3] = 2, [4] = 12, [6] = stamina } -- by the type of the building

-- ---- The buildings
local buildings, since = {}, {} -- since when the next thing is being made, by place
local function put(pos, tabId, produce)
    buildings[#buildings + 1], since[pos] = { pos = pos, tabId = tabId, produce = produce or 0 }, now()
    return buildings[#buildings]
end
put(0, 1002, 30)
put(1, 2001, 20000)
put(2, 3001, 12)
put(4, 4001)
put(11, 5001)
put(12, 6001, 4)
put(14, 7001)

local function building(pos)
    local one = find(buildings, "pos", pos)
    return one, one and tables.Homeland[one.tabId]
end
local function changed(one) push("FIELDUPDATEBUILD", { build = one }) end
local function open_places() -- for as many mines and altars as the tower allows
    local _, tower = building(0)
    local new = {}
    local function open(first, count)
        for pos = first, first + count - 1 do
            if not building(pos) then new[#new + 1] = put(pos, 0) end
        end
    end
    open(1, tower.Build1)
    open(11, tower.Build2)
    return new
end
open_places()
on_newcomer(function()
    buildings, since = {}, {}
    put(0, 1001, 10)
    open_places()
    building(11).tabId = 5001 -- the one altar that nobody can build
end)
local function is_full(one)
    local row = tables.Homeland[one.tabId]
    return row and produced[row.Type] and one.produce >= row.storage
end
local function harvest() -- by how much an altar raises what the mines bring
    local share = 1
    for _, one in ipairs(buildings) do
        local row = tables.Homeland[one.tabId]
        share = share + (row and row.Produce2 or 0) / 100
    end
    return share
end
local function work() -- whole things only: what was begun goes on
    local share = harvest()
    for _, one in ipairs(buildings) do
        local row = tables.Homeland[one.tabId]
        if row and produced[row.Type] then
            local takes = row.Produce1 or hour / (row.Produce3 * share)
            local made = math.floor((now() - since[one.pos]) / takes)
            one.produce = math.min(row.storage, one.produce + made)
            since[one.pos] = is_full(one) and now() or since[one.pos] + made * takes
        end
    end
end
function altar_gains() -- what the altars add to all heroes
    local gains = {}
    for _, one in ipairs(buildings) do
        local row = tables.Homeland[one.tabId]
        if row and row.Attribute then gains[#gains + 1] = { row.Attribute, row.Value } end
    end
    return gains
end
local function pay_for(row)
    local costs = {}
    for _, cost in ipairs(row.NeedItem) do costs[cost.NeedItem] = cost.NeedNum end
    return pay(costs)
end
local function add_stamina(count)
    local tower = building(0)
    tower.produce = tower.produce + count
    changed(tower)
end
local function take_stamina(count)
    if count < 1 or building(0).produce < count then return false end
    add_stamina(-count)
    return true
end

function gm.fieldisle(_, count) add_stamina(math.max(count, 0)) end

function game.FIELDUPDATEBUILD(msg)
    work()
    return { build = building(msg.pos) }
end
local harvest_altar = 5 -- the types before it are the main tower and the mines, those after it altars
local function may_stand(row, pos)
    local count = 0
    for _, one in ipairs(buildings) do count = count + (one.tabId // 1000 == row.Type and 1 or 0) end
    return row.Type > 1 and (row.Type >= harvest_altar) == (pos > 10) and count < row.Most
end
function game.FIELDCREATEBUILD(msg)
    local place, row = building(msg.pos), tables.Homeland[msg.type * 1000 + 1]
    if not place or place.tabId ~= 0 or not row or not may_stand(row, msg.pos) or not pay_for(row) then return refuse() end
    place.tabId, place.produce, since[msg.pos] = row.ID, 0, now()
    changed(place)
    return { code = 0, pos = msg.pos }
end
function game.FIELDBUILDUPLEVEL(msg)
    local place, row = building(msg.pos)
    local _, tower = building(0)
    local next = row and tables.Homeland[row.NextID]
    if not next or (msg.pos ~= 0 and next.Limit > tower.Level) or not pay_for(next) then return refuse() end
    work()
    place.tabId = next.ID
    changed(place)
    for _, new in ipairs(open_places()) do changed(new) end
    return { code = 0, pos = msg.pos }
end
function game.FIELDREMOVEBUILD(msg)
    local place, row = building(msg.pos)
    if msg.pos == 0 or not row then return refuse() end
    if row.Type == harvest_altar then return refuse(5540) end
    local back = {}
    for _, item in ipairs(row.BackItem) do back[item.BackItem] = item.BackNum end
    place.tabId, place.produce = 0, 0
    changed(place)
    return copy(gains(back), { pos = msg.pos })
end

local function collect(place, row)
    local item, count = produced[row.Type], place.produce
    place.produce = 0
    changed(place)
    if item == stamina then add_stamina(count) else add_item(item, count) end
    return item, count
end
function game.FIELDRECEIVE(msg)
    work()
    local place, row = building(msg.pos)
    if not row or not produced[row.Type] then return refuse() end
    if place.produce < 1 then return refuse(5541) end
    local item, count = collect(place, row)
    return { code = 0, pos = msg.pos, itemId = item, itemNum = count }
end
function game.FIELDRECEIVEALL()
    work()
    local answer = { code = 0, itemIdList = {}, itemNumList = {} }
    for _, place in ipairs(buildings) do
        local row = tables.Homeland[place.tabId]
        if row and produced[row.Type] and place.produce > 0 then
            local item, count = collect(place, row)
            table.insert(answer.itemIdList, item)
            table.insert(answer.itemNumList, count)
        end
    end
    return answer
end
local tell_base
function game.FIELDBUYTIMES()
    local prices = config.fieldbuycost
    if bought >= config.fieldbuytimes then return refuse(5543) end
    if not pay { [2] = prices[math.min(bought + 1, #prices)] } then return refuse() end
    bought = bought + 1
    tell_base() -- the next one has another price
    add_stamina(config.fieldbuycount)
    return { code = 0, itemId = stamina, itemNum = config.fieldbuycount }
end

-- ---- The isles: a boss, plain ones, chests, rich ones. What was beaten comes back.
local boss, plain, chest, rich = 1, 2, 3, 4
local isles = {}
local function fill(place, kind)
    local tabId
    for id, row in pairs(tables.HomeBoss) do
        if row.Type == kind and row.LvMin <= player.level and player.level <= row.LvMax then tabId = id end
    end
    isles[place] = { pos = place - 1, tabId = tabId, hplist = { 100, 100, 100, 100, 100, 100 }, bosshp = 100, death = 0, count = 5,
                     skin = kind == boss and 1 or 0, left = {} }
end
local kinds = { boss, plain, chest, plain, rich, plain, plain, chest, plain, rich, plain }
local function open_isles() -- the boss's, and as many as the tower allows
    local _, tower = building(0)
    for place = #isles + 1, 1 + tower.Build3 do fill(place, kinds[place]) end
end

local function shown(isle)
    local one = copy(isle, { reftime = math.max(0, (isle.ends or 0) - now()) })
    one.ends, one.left = nil, nil
    return one
end
local function isle_changed(isle) push("FIELDUPDATEISLE", { isle = shown(isle), refresh = 0 }) end
local function beat(isle)
    isle.death, isle.bosshp, isle.hplist, isle.ends = 1, 0, { 0, 0, 0, 0, 0, 0 }, now() + 600
end
local function win(isle, times, won)
    local row = tables.HomeBoss[isle.tabId]
    for _, item in ipairs(row.Reward) do won[item.RewardID] = (won[item.RewardID] or 0) + item.RewardNum * times end
    if row.ExtraRewardID then won[row.ExtraRewardID] = (won[row.ExtraRewardID] or 0) + row.ExtraRewardNum end
    return won
end
local function gains(won)
    local answer = reward({}, won)
    return { itemIdList = answer.idList, itemNumList = answer.numList }
end

local function strike(isle, ours, pet) -- it takes several fights to beat the boss
    local row, report, won = tables.HomeBoss[isle.tabId]
    isle.left = isle.left or {}
    report, won, isle.bosshp = fight_on(row.EnemyGroup, isle.left, row.Type == boss and 3 or 1, ours, pet)
    for place = 1, 6 do isle.hplist[place] = math.ceil(100 * (isle.left[place] or 0)) end
    if won then beat(isle) end
    isle_changed(isle)
    return report, won
end

local point -- something is full, and waits to be collected
local function base()
    work()
    point = 0
    for _, one in ipairs(buildings) do
        if is_full(one) then point = 1 end
    end
    return { point = point, buyTimes = bought }
end
function tell_base() push("FIELDBASEINFO", { code = 0, type = 1, baseinfo = base() }) end
every_second(function()
    local told = point
    base()
    if point ~= told then tell_base() end
end)
every_day(function()
    bought = 0
    tell_base()
end)
function game.FIELDBASEINFO(msg)
    open_isles()
    local list = {}
    for place, isle in ipairs(isles) do
        if isle.ends and isle.ends <= now() then fill(place, kinds[place]) end
        list[place] = shown(isles[place])
    end
    return { code = 0, type = msg and msg.type or 1, baseinfo = base(), buildList = buildings, isleList = list }
end
on_enter("FIELDBASEINFO")
function game.FIELDUPDATEISLE(msg)
    local isle = isles[msg.pos + 1]
    if not isle then return refuse() end
    if isle.ends and isle.ends <= now() + 1 then fill(msg.pos + 1, kinds[msg.pos + 1]) end
    return { isle = shown(isles[msg.pos + 1]), refresh = 1 }
end
function game.FIELDFIGHT(msg)
    local isle, ours = isles[msg.pos + 1], formation(msg.heroIdList)
    if not isle or isle.death == 1 or not next(ours) or not take_stamina(1) then return refuse() end
    local report, won = strike(isle, ours, msg.petTableId)
    local info = gains(won and win(isle, 1, {}) or { [37] = 5 })
    info.battleInfo, info.win = report, won and 1 or 0
    return { code = 0, pos = msg.pos, fightInfo = info }
end
function game.FIELDFIGHTBOSS(msg)
    local isle, helper = isles[1], friend(msg.friendgid)
    local ours = helper and side_of(rival_team(helper)) or formation(msg.heroIdList or {})
    if isle.death == 1 or not next(ours) or (helper and isle.count < 1) or not take_stamina(1) then return refuse() end
    if helper then isle.count = isle.count - 1 end
    local report, won = strike(isle, ours, msg.petTableId)
    local gained = win(isle, 1, {})
    reward({}, gained)
    return { code = 0, fightInfo = { battleInfo = report, win = won and 1 or 0, itemId = 37, itemNum = gained[37] } } -- there is room for one
end
function game.FIELDCLEAR(msg)
    local won, any = {}, false
    if not next(formation(msg.heroIdList)) then return refuse() end
    for place, isle in ipairs(isles) do
        local kind = tables.HomeBoss[isle.tabId].Type
        local meant = msg.type == 1 or place == msg.pos + 1
        local times = msg.type == 1 and 1 or msg.count
        local stands = meant and isle.death == 0 and (kind == plain or kind == rich)
        any = any or stands
        if stands and take_stamina(times) then
            win(isle, times, won)
            beat(isle)
            isle_changed(isle)
        end
    end
    if not next(won) then return refuse(any and 406 or 5542) end
    return { code = 0, pos = msg.pos, type = msg.type, fightInfo = gains(won) }
end
function game.FIELDCLEARBOSS(msg)
    local isle = isles[1]
    if not next(formation(msg.heroIdList)) then return refuse() end
    if isle.death == 1 or not take_stamina(msg.count) then return refuse(406) end
    local fights = 0
    while fights < msg.count and isle.death == 0 do
        fights = fights + 1
        strike(isle, formation(msg.heroIdList), msg.petTableId)
    end
    if fights < msg.count then add_stamina(msg.count - fights) end
    local answer = gains(win(isle, fights, {}))
    answer.code = 0
    return answer
end
function game.FIELDBOX(msg)
    local isle = isles[msg.pos + 1]
    if not isle or tables.HomeBoss[isle.tabId].Type ~= chest then return refuse() end
    local item = tables.HomeBoss[isle.tabId].Reward[1]
    fill(msg.pos + 1, plain)
    isle_changed(isles[msg.pos + 1])
    add_item(item.RewardID, item.RewardNum)
    return { code = 0, itemId = item.RewardID, itemNum = item.RewardNum }
end
