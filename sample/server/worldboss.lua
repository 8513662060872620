-- Three bosses that all players fight together.

local ticket, bought, bosses = 38, 0, {}
local rest = 2 * 3600 -- after that they are back
local function come(life) for kind = 1, 3 do bosses[kind] = { type = kind, tabId = 100 * kind + 1, hpper = life(kind), death = {} } end end
come(function(kind) return 100 - 20 * kind end)

local function can_fight() -- somebody is left, and there are tickets
    for _, boss in ipairs(bosses) do
        if boss.hpper > 0 then return item_count(ticket) > 0 end
    end
    return false
end
local point
function game.SENIORMAPINFO()
    point = can_fight() and 1 or 0
    return { code = 0, baseInfo = { reftime = rest - now() % rest, buycount = bought, point = point }, bossList = bosses }
end
on_enter("SENIORMAPINFO")
local since = now() // rest
every_second(function()
    if now() // rest ~= since then
        since = now() // rest
        come(function() return 100 end)
    elseif can_fight() == (point == 1) then return end
    push("SENIORMAPINFO", game.SENIORMAPINFO())
end)
every_day(function()
    bought = 0
    push("SENIORMAPINFO", game.SENIORMAPINFO())
end)
function game.SENIORMAPFIGHT(msg)
    local boss, ours = bosses[msg.type], formation(msg.heroIdList)
    if not boss or boss.hpper == 0 or not next(ours) or not pay { [ticket] = 1 } then return refuse() end
    local row = tables.WorldBoss[boss.tabId]
    local report, won = fight { ours = ours, enemies = enemy_group(row.EnemyGroup), pet = msg.petTableId }
    boss.hpper = math.max(0, boss.hpper - 15)
    push("SENIORMAPONE", { bossInfo = boss })
    local cards = {}
    for place, item in ipairs(row.Reward) do cards[place] = { tabId = item.RewardId, num = item.RewardNum } end
    add_item(cards[1].tabId, cards[1].num)
    return { code = 0, type = msg.type, fightInfo = { battleInfo = report, win = won and 1 or 0, damagenum = damage_done(report), rewardIndex = 0, reward = cards } }
end
function game.SENIORMAPCLEAR(msg)
    local boss = bosses[msg.type]
    if not next(formation(msg.heroIdList)) then return refuse() end
    if not boss or boss.hpper == 0 or msg.count < 1 or not pay { [ticket] = msg.count } then return refuse() end
    local won = {}
    for _, item in ipairs(tables.WorldBoss[boss.tabId].Reward) do won[item.RewardId] = item.RewardNum * msg.count end
    return copy(gains(won), { type = msg.type })
end
function game.SENIORMAPBUY(msg)
    local config = game.GAMECONFIG().gameConfig
    if msg.count < 1 or bought + msg.count > config.bossbuymax or not pay { [2] = msg.count * config.bossbuyprice } then return refuse() end
    bought = bought + msg.count
    push("SENIORMAPINFO", game.SENIORMAPINFO())
    add_item(ticket, msg.count)
    return { code = 0, itemId = ticket, itemNum = msg.count }
end
