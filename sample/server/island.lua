-- The player's island: a tower that holds stamina, and places for buildings. The isles around it are in isles.lua.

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
function spend_island_stamina()
    local enough = building(0).produce > 0
    if enough then add_stamina(-1) end
    return enough
end
function isles_in_sight() return select(2, building(0)).Build3 end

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
    return { code = 0, type = msg and msg.type or 1, baseinfo = base(), buildList = buildings, isleList = isle_list() }
end
on_enter("FIELDBASEINFO")
