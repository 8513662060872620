-- The three world bosses. A defeated boss is replaced by a stronger one. All of them are reset at regular times.

local ticket = 38 -- id of the item
local reset_interval = 2 * 3600 -- seconds between two resets
local toughness = 3 -- how many times as much health as usual the bosses have
local bought = 0 -- number of tickets bought today
local bosses, wounds = {}, {} -- both by type of boss

local function set_boss(kind, tabId, percent)
    bosses[kind] = { type = kind, tabId = tabId, hpper = percent, death = {} }
    wounds[kind] = {}
    for place = 1, 6 do wounds[kind][place] = percent / 100 end
end

for kind = 1, 3 do set_boss(kind, 100 * kind + 1, 100 - 20 * kind) end

on_return(function()
    for kind, boss in ipairs(bosses) do
        if not tables.WorldBoss[boss.tabId] then set_boss(kind, 100 * kind + 1, 100) end
    end
end)

local function can_fight() -- checks for living bosses and tickets
    for _, boss in ipairs(bosses) do
        if boss.hpper > 0 then return item_count(ticket) > 0 end
    end
    return false
end

local point

function game.SENIORMAPINFO()
    point = can_fight() and 1 or 0
    local info = { reftime = reset_interval - now() % reset_interval, buycount = bought, point = point }
    return { code = 0, baseInfo = info, bossList = bosses }
end
on_enter("SENIORMAPINFO")
local since = now() // reset_interval

every_second(function()
    if now() // reset_interval ~= since then
        since = now() // reset_interval
        for kind = 1, 3 do set_boss(kind, 100 * kind + 1, 100) end
    elseif can_fight() == (point == 1) then return end
    push("SENIORMAPINFO", game.SENIORMAPINFO())
end)

every_day(function()
    bought = 0
    push("SENIORMAPINFO", game.SENIORMAPINFO())
end)

local function send_reward(row) -- sends an additional reward for defeating a boss
    local items = {}
    for place, item in ipairs(row.Reward) do items[place] = { item.RewardId, 2 * item.RewardNum } end
    send_letter("The boss has fallen", "Yours was the last blow, and this is yours, too.", "The Council", items)
end

local function strike(boss, msg)
    local row, left = tables.WorldBoss[boss.tabId], wounds[boss.type]
    local report, won, percent = fight_on(row.EnemyGroup, left, toughness, formation(msg.heroIdList), msg.petTableId)
    boss.hpper = percent
    for place = 1, 6 do boss.death[place] = left[place] == 0 and 1 or 0 end
    if won then send_reward(row) end
    if won and row.Next then set_boss(boss.type, row.Next, 100) end
    push("SENIORMAPONE", { bossInfo = bosses[boss.type] })
    return report, won
end

function game.SENIORMAPFIGHT(msg)
    local boss = bosses[msg.type]
    if not next(formation(msg.heroIdList)) or not boss or boss.hpper == 0 or not pay { [ticket] = 1 } then return refuse() end
    local row = tables.WorldBoss[boss.tabId]
    local report, won = strike(boss, msg)
    local cards = {}
    for place, item in ipairs(row.Reward) do cards[place] = { tabId = item.RewardId, num = item.RewardNum } end
    local info = { battleInfo = report, win = won and 1 or 0, damagenum = damage_done(report) }
    return { code = 0, type = msg.type, fightInfo = copy(info, draw_card(cards)) }
end

function game.SENIORMAPCLEAR(msg)
    local boss = bosses[msg.type]
    if not next(formation(msg.heroIdList)) then return refuse() end
    if not boss or boss.hpper == 0 or msg.count < 1 or not pay { [ticket] = msg.count } then return refuse() end
    local won, fights, beaten = {}, 0, false
    while fights < msg.count and not beaten do
        local _, fight_won = strike(boss, msg)
        fights = fights + 1
        beaten = fight_won
    end
    if fights < msg.count then add_item(ticket, msg.count - fights) end
    for _, item in ipairs(tables.WorldBoss[boss.tabId].Reward) do won[item.RewardId] = item.RewardNum * fights end
    return copy(gains(won), { type = msg.type })
end

function game.SENIORMAPBUY(msg)
    if msg.count < 1 or bought + msg.count > config.bossbuymax then return refuse() end
    if not pay { [2] = msg.count * config.bossbuyprice } then return refuse() end
    bought = bought + msg.count
    push("SENIORMAPINFO", game.SENIORMAPINFO())
    add_item(ticket, msg.count)
    return { code = 0, itemId = ticket, itemNum = msg.count }
end
