-- The wheels of fortune: two lucky wheels, one for each camp, and one that gains free spins over time.

-- Returns a random row. The field named `chance` contains the weight of each row.
function draw(rows, chance)
    local total = 0
    for _, row in ipairs(rows) do total = total + row[chance] end
    local remaining = dice(total)
    for _, row in ipairs(rows) do
        remaining = remaining - row[chance]
        if remaining <= 0 then return row end
    end
end

-- Draws `count` prizes and gives them to the player. `rows` returns the available rows, `on_win` is called for each prize.
local function spin(rows, count, on_win)
    local ids = {}
    for i = 1, count do
        local row = draw(rows(), "Probability")
        ids[i] = row._id
        add_item(row.ItemId, row.Num)
        if on_win then on_win(row) end
    end
    return ids
end

-- ---- The lucky wheels. Some prizes can only be won a few times until the wheel is restocked.
local common, great = 1, 2 -- types of wheels; all tables below are by type
local coin = { 4, 5 } -- the item that pays for spins
local ten_price = { 8, 10 } -- in coins, for ten spins
local refresh_price = { config.dialcost1, config.dialcost2 }
local lucky = {} -- the contents of each wheel
local records = { -- the latest prizes
    {
        { name = "Willow", itemId = 9, itemNum = 1 }, { name = "Bramble", itemId = 2, itemNum = 50 },
        { name = "Juniper", itemId = 13, itemNum = 3 }, { name = "Moss", itemId = 1, itemNum = 5000 },
        { name = "Captain Fig", itemId = 2005, itemNum = 5 },
    },
    { { name = "Hazel", itemId = 9, itemNum = 2 }, { name = "Old Thorn", itemId = 12, itemNum = 20 } },
}

local function restock(type, free)
    local rows, by_place = {}, {}
    for _, row in pairs(tables.Turntable) do
        if row.Type == type then
            by_place[row.Position] = by_place[row.Position] or {}
            table.insert(by_place[row.Position], row)
        end
    end
    for place, choice in ipairs(by_place) do
        table.sort(choice, function(a, b) return a._id < b._id end)
        rows[place] = lucky[type] and choice[math.random(#choice)] or choice[1]
    end
    lucky[type] = { rows = rows, won = {}, changes = now() + 4 * 3600, free = free }
end

restock(common, true)
restock(great, true)
local function count(wheel, row) return wheel.won[row._id] or 0 end

function game.TURNTABLEINFO(msg)
    local wheel = lucky[msg.type]
    local ids = {}
    local counts = {}
    if not wheel then return refuse() end
    if wheel.changes <= now() then restock(msg.type, true) wheel = lucky[msg.type] end
    for place, row in ipairs(wheel.rows) do ids[place], counts[place] = row._id, count(wheel, row) end
    return { code = 0, type = msg.type, turntableinfo = {
        seconds = wheel.changes - now(), tableIdList = ids, countList = counts, refresh = wheel.free and 1 or 0 } }
end

function game.TURNTABLE(msg)
    local wheel = lucky[msg.type]
    if not wheel or (msg.count ~= 1 and msg.count ~= 10) then return refuse() end
    if not pay { [coin[msg.type]] = msg.count == 1 and 1 or ten_price[msg.type] } then return refuse() end
    local function left()
        local rows = {}
        for _, row in ipairs(wheel.rows) do if count(wheel, row) < row.BuyNumber then rows[#rows + 1] = row end end
        return rows
    end
    local ids = spin(left, msg.count, function(row)
        wheel.won[row._id] = count(wheel, row) + 1
        table.insert(records[msg.type], 1, { name = player.name, itemId = row.ItemId, itemNum = row.Num })
        records[msg.type][9] = nil
    end)
    return { code = 0, type = msg.type, count = msg.count, itemId = ids }
end

function game.TURNTABLERECORDALL(msg) return { type = msg.type, recordlist = records[msg.type] or {} } end

function game.TURNTABLEREFRESH(msg)
    local wheel = lucky[msg.type]
    if not wheel or not (wheel.free or pay { [2] = refresh_price[msg.type] }) then return refuse() end
    restock(msg.type)
    meanwhile(function()
        wait(0.5) -- until the client has faded out the old prizes
        push("TURNTABLEINFO", game.TURNTABLEINFO(msg))
    end)
    return { code = 0, type = msg.type }
end

function game.TURNTABLEBUYCOIN(msg)
    if msg.count < 1 or not pay { [2] = config.dialbuy1 * msg.count } then return refuse() end
    add_item(coin[common], msg.count)
    return { code = 0, type = msg.type }
end

-- ---- The wheels of the camps. The last two open some hours after the world began.
local camps = {}
local camp_coin = 303009 -- id of the item
local max_spins = 20 -- per day and wheel
for camp = 1, 6 do camps[camp] = { used = 0, opens = camp < 5 and 0 or now() + (camp - 4) * 7200 } end

function game.CAMPTURNTABLEINFO()
    local infos = {}
    for camp, wheel in ipairs(camps) do
        local seconds = math.max(0, wheel.opens - now())
        infos[camp] = { type = camp, isopen = seconds == 0 and 1 or 0, opentime = seconds, usercount = max_spins - wheel.used }
    end
    return { code = 0, turntableinfo = { refreshtime = rest_of_day(), infos = infos } }
end
on_enter("CAMPTURNTABLEINFO")

function game.CAMPTURNTABLE(msg)
    local wheel = camps[msg.type]
    if not wheel or wheel.opens > now() then return refuse() end
    local count, none_left = math.min(msg.count, max_spins - wheel.used), 2099006
    if count < 1 then return refuse(none_left) end
    if not pay { [camp_coin] = count } then return refuse() end
    wheel.used = wheel.used + count
    local rows = {}
    for _, row in pairs(tables.CampTurntable) do if row.Type == msg.type then rows[#rows + 1] = row end end
    return { code = 0, type = msg.type, count = count, itemIds = spin(function() return rows end, count) }
end

-- ---- The wheel that gains free spins
local timed = {
    add = 2, -- number of free spins
    used = 3, -- number of spins today
    next = now() + 600, -- time of the next free spin
}
local gains_each = 1800 -- seconds between two free spins
on_newcomer(function() timed.add, timed.used = 0, 0 end)

function game.NEWTURNTABLEINFO()
    while timed.next <= now() do
        timed.add = math.min(10, timed.add + 1)
        timed.next = timed.next + gains_each
    end
    return { code = 0, turntableinfo = { addCount = timed.add, useCount = timed.used, seconds = timed.next - now() } }
end
on_enter("NEWTURNTABLEINFO")

function game.NEWTURNTABLE()
    if timed.add < 1 or timed.used > 9 then return refuse() end
    timed.add = timed.add - 1
    timed.used = timed.used + 1
    local rows = {}
    for _, row in pairs(tables.TimeTurntable) do rows[#rows + 1] = row end
    return { code = 0, itemId = spin(function() return rows end, 10) }
end

-- ---- Updates that the main window shows
every_second(function()
    if timed.next <= now() then push("NEWTURNTABLEINFO", game.NEWTURNTABLEINFO()) end
    for _, wheel in ipairs(camps) do
        if wheel.opens > 0 and wheel.opens <= now() then
            wheel.opens = 0
            push("CAMPTURNTABLEINFO", game.CAMPTURNTABLEINFO())
        end
    end
end)

every_day(function()
    for _, wheel in ipairs(camps) do wheel.used = 0 end
    timed.used = 0
    for _, name in ipairs { "CAMPTURNTABLEINFO", "NEWTURNTABLEINFO" } do push(name, game[name]()) end
end)
