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

-- Draws `count` prizes and gives them to the player. Returns their ids. available() returns the rows that can be drawn, and
-- on_win(row) is called for each prize.
local function spin(available, count, on_win)
    local ids = {}
    for i = 1, count do
        local row = draw(available(), "Probability")
        ids[i] = row._id
        add_item(row.ItemId, row.Num)
        if on_win then on_win(row) end
    end
    return ids
end

-- ---- The lucky wheels. Some prizes can only be won a few times until the wheel is restocked.
local common, great = 1, 2 -- types of wheels; all tables below are by type
local coin = { LUCKY_COIN, SHINING_COIN } -- the item that pays for spins
local ten_price = { 8, 10 } -- in coins, for ten spins
local refresh_price = { config.dialcost1, config.dialcost2 }
local lucky = {} -- the contents of each wheel
local records = { -- the latest prizes
    [common] = {
        { name = "Willow", itemId = GREAT_SCROLL, itemNum = 1 },
        { name = "Bramble", itemId = DIAMONDS, itemNum = 50 },
        { name = "Juniper", itemId = SOUL_STONE, itemNum = 3 },
        { name = "Moss", itemId = GOLD, itemNum = 5000 },
        { name = "Captain Fig", itemId = FIVE_STAR_FRAGMENT, itemNum = 5 },
    },
    [great] = {
        { name = "Hazel", itemId = GREAT_SCROLL, itemNum = 2 },
        { name = "Old Thorn", itemId = DUST, itemNum = 20 },
    },
}

local function prizes_by_place(type) -- returns the rows that can be shown at each place of the wheel
    local by_place = {}
    for _, row in pairs(tables.Turntable) do
        if row.Type == type then
            by_place[row.Position] = by_place[row.Position] or {}
            table.insert(by_place[row.Position], row)
        end
    end
    for _, rows in ipairs(by_place) do table.sort(rows, function(a, b) return a._id < b._id end) end
    return by_place
end

local function restock(type, is_free) -- selects random prizes, but always the same ones at the beginning
    local prizes = {}
    for place, rows in ipairs(prizes_by_place(type)) do
        prizes[place] = lucky[type] and rows[math.random(#rows)] or rows[1]
    end
    lucky[type] = {
        rows = prizes,
        won = {}, -- how often each prize was won, by id
        changes = now() + 4 * 3600, -- when the wheel is restocked
        free = is_free, -- whether the player can restock it once for free
    }
end

restock(common, true)
restock(great, true)

local function times_won(wheel, row) return wheel.won[row._id] or 0 end

function game.TURNTABLEINFO(msg)
    if not lucky[msg.type] then return refuse() end
    if lucky[msg.type].changes <= now() then restock(msg.type, true) end
    local wheel = lucky[msg.type]
    local ids = {}
    local counts = {}
    for place, row in ipairs(wheel.rows) do
        ids[place] = row._id
        counts[place] = times_won(wheel, row)
    end
    return { code = 0, type = msg.type, turntableinfo = {
        seconds = wheel.changes - now(), tableIdList = ids, countList = counts, refresh = wheel.free and 1 or 0,
    } }
end

local function add_record(type, row)
    table.insert(records[type], 1, { name = player.name, itemId = row.ItemId, itemNum = row.Num })
    records[type][9] = nil -- keep only the latest ones
end

function game.TURNTABLE(msg)
    local wheel = lucky[msg.type]
    if not wheel or (msg.count ~= 1 and msg.count ~= 10) then return refuse() end
    if not pay { [coin[msg.type]] = msg.count == 1 and 1 or ten_price[msg.type] } then return refuse() end
    local function available()
        local rows = {}
        for _, row in ipairs(wheel.rows) do
            if times_won(wheel, row) < row.BuyNumber then rows[#rows + 1] = row end
        end
        return rows
    end
    local ids = spin(available, msg.count, function(row)
        wheel.won[row._id] = times_won(wheel, row) + 1
        add_record(msg.type, row)
    end)
    return { code = 0, type = msg.type, count = msg.count, itemId = ids }
end

function game.TURNTABLERECORDALL(msg) return { type = msg.type, recordlist = records[msg.type] or {} } end

function game.TURNTABLEREFRESH(msg)
    local wheel = lucky[msg.type]
    if not wheel or not (wheel.free or pay { [DIAMONDS] = refresh_price[msg.type] }) then return refuse() end
    restock(msg.type)
    meanwhile(function()
        wait(0.5) -- until the client has faded out the old prizes
        push("TURNTABLEINFO", game.TURNTABLEINFO(msg))
    end)
    return { code = 0, type = msg.type }
end

function game.TURNTABLEBUYCOIN(msg)
    if msg.count < 1 or not pay { [DIAMONDS] = config.dialbuy1 * msg.count } then return refuse() end
    add_item(coin[common], msg.count)
    return { code = 0, type = msg.type }
end

-- ---- The wheels of the camps. The last two open some hours after the world began.
local camps = {} -- for each wheel, the number of today's spins and the time when it opens
local max_spins = 20 -- per day and wheel
for camp = 1, 4 do camps[camp] = { used = 0, opens = 0 } end
camps[5] = { used = 0, opens = now() + 2 * 3600 }
camps[6] = { used = 0, opens = now() + 4 * 3600 }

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
    local count = math.min(msg.count, max_spins - wheel.used)
    if count < 1 then return refuse(2099006) end -- there are no spins left today
    if not pay { [CAMP_TOKEN] = count } then return refuse() end
    wheel.used = wheel.used + count
    local rows = {}
    for _, row in pairs(tables.CampTurntable) do
        if row.Type == msg.type then rows[#rows + 1] = row end
    end
    local ids = spin(function() return rows end, count)
    return { code = 0, type = msg.type, count = count, itemIds = ids }
end

-- ---- The wheel that gains free spins
local timed = {
    add = 2, -- number of free spins
    used = 3, -- number of spins today
    next = now() + 600, -- time of the next free spin
}
local spin_interval = 1800 -- seconds between two free spins
local max_free_spins = 10
local max_timed_spins = 10 -- per day

on_newcomer(function()
    timed.add = 0
    timed.used = 0
end)

function game.NEWTURNTABLEINFO()
    while timed.next <= now() do
        timed.add = math.min(max_free_spins, timed.add + 1)
        timed.next = timed.next + spin_interval
    end
    return { code = 0, turntableinfo = { addCount = timed.add, useCount = timed.used, seconds = timed.next - now() } }
end
on_enter("NEWTURNTABLEINFO")

function game.NEWTURNTABLE()
    if timed.add < 1 or timed.used >= max_timed_spins then return refuse() end
    timed.add = timed.add - 1
    timed.used = timed.used + 1
    local rows = {}
    for _, row in pairs(tables.TimeTurntable) do rows[#rows + 1] = row end
    local ids = spin(function() return rows end, 10) -- each spin brings ten prizes
    return { code = 0, itemId = ids }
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
    push("CAMPTURNTABLEINFO", game.CAMPTURNTABLEINFO())
    push("NEWTURNTABLEINFO", game.NEWTURNTABLEINFO())
end)
