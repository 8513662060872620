-- The three world bosses. A defeated boss is replaced by a stronger one. All of them are reset at regular times.

local reset_interval = 2 * 3600 -- seconds between two resets
local toughness = 3 -- how many times as much health as usual the bosses have
local bought = 0 -- number of tickets bought today
local bosses = {} -- by type, as the client receives them
local wounds = {} -- the remaining share of health of each enemy, by type of boss and position

local function set_boss(kind, tabId, percent)
    bosses[kind] = { type = kind, tabId = tabId, hpper = percent, death = {} }
    wounds[kind] = {}
    for place = 1, 6 do wounds[kind][place] = percent / 100 end
end

local function first_boss(kind) return 100 * kind + 1 end -- returns its id

for kind = 1, 3 do set_boss(kind, first_boss(kind), 100 - 20 * kind) end

on_return(function()
    for kind, boss in ipairs(bosses) do
        if not tables.WorldBoss[boss.tabId] then set_boss(kind, first_boss(kind), 100) end
    end
end)

local function can_fight() -- checks for living bosses and tickets
    for _, boss in ipairs(bosses) do
        if boss.hpper > 0 then return item_count(BOSS_TICKET) > 0 end
    end
    return false
end

local point -- 1 if the player can fight, which the city shows as a red point

function game.SENIORMAPINFO()
    point = can_fight() and 1 or 0
    local info = { reftime = reset_interval - now() % reset_interval, buycount = bought, point = point }
    return { code = 0, baseInfo = info, bossList = bosses }
end
on_enter("SENIORMAPINFO")

local since = now() // reset_interval -- number of the current interval

every_second(function()
    local is_reset = now() // reset_interval ~= since
    if is_reset then
        since = now() // reset_interval
        for kind = 1, 3 do set_boss(kind, first_boss(kind), 100) end
    end
    local has_point_changed = can_fight() ~= (point == 1)
    if is_reset or has_point_changed then push("SENIORMAPINFO", game.SENIORMAPINFO()) end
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
    local row = tables.WorldBoss[boss.tabId]
    local left = wounds[boss.type]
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
    if not next(formation(msg.heroIdList)) or not boss or boss.hpper == 0 then return refuse() end
    if not pay { [BOSS_TICKET] = 1 } then return refuse() end
    local row = tables.WorldBoss[boss.tabId]
    local report, won = strike(boss, msg)
    local cards = {}
    for place, item in ipairs(row.Reward) do cards[place] = { tabId = item.RewardId, num = item.RewardNum } end
    local info = { battleInfo = report, win = won and 1 or 0, damagenum = damage_done(report) }
    return { code = 0, type = msg.type, fightInfo = copy(info, draw_card(cards)) }
end

function game.SENIORMAPCLEAR(msg) -- fights up to `count` times without replays
    local boss = bosses[msg.type]
    if not next(formation(msg.heroIdList)) then return refuse() end
    if not boss or boss.hpper == 0 or msg.count < 1 or not pay { [BOSS_TICKET] = msg.count } then return refuse() end
    local fights = 0
    local is_defeated = false
    while fights < msg.count and not is_defeated do
        local _, won = strike(boss, msg)
        fights = fights + 1
        is_defeated = won
    end
    if fights < msg.count then add_item(BOSS_TICKET, msg.count - fights) end -- returns the unused tickets
    local prize = {}
    for _, item in ipairs(tables.WorldBoss[boss.tabId].Reward) do prize[item.RewardId] = item.RewardNum * fights end
    return copy(gains(prize), { type = msg.type })
end

function game.SENIORMAPBUY(msg)
    if msg.count < 1 or bought + msg.count > config.bossbuymax then return refuse() end
    if not pay { [DIAMONDS] = msg.count * config.bossbuyprice } then return refuse() end
    bought = bought + msg.count
    push("SENIORMAPINFO", game.SENIORMAPINFO())
    add_item(BOSS_TICKET, msg.count)
    return { code = 0, itemId = BOSS_TICKET, itemNum = msg.count }
end
