-- The player's island, with the main tower, which stores stamina, and sites for other buildings. The isles around it are in
-- isles.lua.

local hour = 3600
local bought = 0 -- number of times that stamina was bought today

-- ---- The buildings. Their ids are type * 1000 + level.
local main_tower, harvest_altar = 1, 5 -- types; those between them are mines, all higher ones are altars
local produced = { [2] = GOLD, [3] = DIAMONDS, [4] = DUST, [6] = ISLAND_STAMINA } -- by type of building
local first_altar_pos = 11 -- sites for mines have lower positions; the tower is at position 0

local buildings = {} -- all sites; `tabId` is 0 for an empty one, `produce` the amount that can be collected
local since = {} -- start of the current production by position

local function add_site(pos, tabId, produce)
    buildings[#buildings + 1] = { pos = pos, tabId = tabId, produce = produce or 0 }
    since[pos] = now()
    return buildings[#buildings]
end

add_site(0, 1002, 30) -- the main tower
add_site(1, 2001, 20000) -- mines for gold, diamonds and dust
add_site(2, 3001, 12)
add_site(4, 4001)
add_site(11, 5001) -- altars for the harvest, stamina and speed
add_site(12, 6001, 4)
add_site(14, 7001)

local function building(pos) -- returns the site and the building's row in the table Homeland
    local site = find(buildings, "pos", pos)
    return site, site and tables.Homeland[site.tabId]
end

local function changed(site) push("FIELDUPDATEBUILD", { build = site }) end

local function add_new_sites() -- adds sites for mines and altars, according to the tower's level
    local _, tower = building(0)
    local new_sites = {}
    local function add(first, count)
        for pos = first, first + count - 1 do
            if not building(pos) then new_sites[#new_sites + 1] = add_site(pos, 0) end
        end
    end
    add(1, tower.Build1)
    add(first_altar_pos, tower.Build2)
    return new_sites
end

add_new_sites()

on_newcomer(function()
    buildings = {}
    since = {}
    add_site(0, 1001, 10)
    add_new_sites()
    building(first_altar_pos).tabId = 5001 -- the harvest altar, which the player cannot build
end)

local function is_full(site)
    local row = tables.Homeland[site.tabId]
    return row and produced[row.Type] and site.produce >= row.storage
end

local function production_factor() -- returns the factor by which an altar increases the production
    local factor = 1
    for _, site in ipairs(buildings) do
        local row = tables.Homeland[site.tabId]
        factor = factor + (row and row.Produce2 or 0) / 100
    end
    return factor
end

local function update_production() -- adds what was produced since the last call; an unfinished item is continued
    local factor = production_factor()
    for _, site in ipairs(buildings) do
        local row = tables.Homeland[site.tabId]
        if row and produced[row.Type] then
            local duration = row.Produce1 or hour / (row.Produce3 * factor) -- seconds per item
            local count = math.floor((now() - since[site.pos]) / duration)
            site.produce = math.min(row.storage, site.produce + count)
            since[site.pos] = is_full(site) and now() or since[site.pos] + count * duration
        end
    end
end

function altar_gains() -- returns the attributes that the altars add to all heroes
    local gains = {}
    for _, site in ipairs(buildings) do
        local row = tables.Homeland[site.tabId]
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
    local has_stamina = building(0).produce > 0
    if has_stamina then add_stamina(-1) end
    return has_stamina
end

function isles_in_sight() -- returns the number of isles that the tower can see
    local _, tower = building(0)
    return tower.Build3
end

function gm.fieldisle(_, count) add_stamina(math.max(count, 0)) end

function game.FIELDUPDATEBUILD(msg)
    update_production()
    return { build = building(msg.pos) }
end

local function can_build(row, pos)
    local count = 0 -- of the same type
    for _, site in ipairs(buildings) do
        if site.tabId // 1000 == row.Type then count = count + 1 end
    end
    local is_altar = row.Type >= harvest_altar
    local is_altar_site = pos >= first_altar_pos
    return row.Type ~= main_tower and is_altar == is_altar_site and count < row.Most
end

function game.FIELDCREATEBUILD(msg)
    local site = building(msg.pos)
    local row = tables.Homeland[msg.type * 1000 + 1]
    if not site or site.tabId ~= 0 or not row or not can_build(row, msg.pos) or not pay_for(row) then return refuse() end
    site.tabId = row.ID
    site.produce = 0
    since[msg.pos] = now()
    changed(site)
    return { code = 0, pos = msg.pos }
end

function game.FIELDBUILDUPLEVEL(msg)
    local site, row = building(msg.pos)
    local _, tower = building(0)
    local next_row = row and tables.Homeland[row.NextID]
    if not next_row or (msg.pos ~= 0 and next_row.Limit > tower.Level) or not pay_for(next_row) then return refuse() end
    update_production()
    site.tabId = next_row.ID
    changed(site)
    for _, new_site in ipairs(add_new_sites()) do changed(new_site) end
    return { code = 0, pos = msg.pos }
end

function game.FIELDREMOVEBUILD(msg)
    local site, row = building(msg.pos)
    if msg.pos == 0 or not row then return refuse() end
    if row.Type == harvest_altar then return refuse(5540) end -- the harvest altar has to stay
    local refund = {}
    for _, item in ipairs(row.BackItem) do refund[item.BackItem] = item.BackNum end
    site.tabId = 0
    site.produce = 0
    changed(site)
    return copy(gains(refund), { pos = msg.pos })
end

-- ---- Collecting what was produced
local function collect(site, row)
    local item = produced[row.Type]
    local count = site.produce
    site.produce = 0
    changed(site)
    if item == ISLAND_STAMINA then add_stamina(count) else add_item(item, count) end
    return item, count
end

function game.FIELDRECEIVE(msg)
    update_production()
    local site, row = building(msg.pos)
    if not row or not produced[row.Type] then return refuse() end
    if site.produce < 1 then return refuse(5541) end -- there is nothing to collect
    local item, count = collect(site, row)
    return { code = 0, pos = msg.pos, itemId = item, itemNum = count }
end

function game.FIELDRECEIVEALL()
    update_production()
    local answer = { code = 0, itemIdList = {}, itemNumList = {} }
    for _, site in ipairs(buildings) do
        local row = tables.Homeland[site.tabId]
        if row and produced[row.Type] and site.produce > 0 then
            local item, count = collect(site, row)
            table.insert(answer.itemIdList, item)
            table.insert(answer.itemNumList, count)
        end
    end
    return answer
end

-- ---- The state of the island
local point -- 1 if a building is full and its production can be collected

local function update_point()
    update_production()
    point = 0
    for _, site in ipairs(buildings) do
        if is_full(site) then point = 1 end
    end
end

local function base()
    update_point()
    return { point = point, buyTimes = bought }
end

local function send_base() push("FIELDBASEINFO", { code = 0, type = 1, baseinfo = base() }) end

every_second(function()
    local sent_point = point
    update_point()
    if point ~= sent_point then send_base() end
end)

every_day(function()
    bought = 0
    send_base()
end)

function game.FIELDBUYTIMES()
    local prices = config.fieldbuycost
    if bought >= config.fieldbuytimes then return refuse(5543) end -- stamina cannot be bought more often today
    if not pay { [DIAMONDS] = prices[math.min(bought + 1, #prices)] } then return refuse() end
    bought = bought + 1
    send_base() -- contains the new price
    add_stamina(config.fieldbuycount)
    return { code = 0, itemId = ISLAND_STAMINA, itemNum = config.fieldbuycount }
end

function game.FIELDBASEINFO(msg)
    return { code = 0, type = msg and msg.type or 1, baseinfo = base(), buildList = buildings, isleList = isle_list() }
end
on_enter("FIELDBASEINFO")
