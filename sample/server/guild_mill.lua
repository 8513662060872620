-- The guild's mill. Each member works on orders, which bring rewards after some time. Members donate gold to upgrade the mill.

guild_info = guild_info or {}
member_info = member_info or {}
local next_orders = now() + 1800 -- when the player can get new orders
local orders = {} -- the player's orders. `ends` is only set for those that have been started
local last = 70000 -- the id of the newest order
local earned -- rewards that the client has not shown yet, or nil
dawn_watch().mill = { level = 2, gold = 60000, givers = { [2101] = 90000, [2102] = 20000 } } -- givers: the donated gold by member

local function mill() -- returns the mill of the player's guild
    local guild = guild_of_player()
    guild.mill = guild.mill or { level = 1, gold = 0, givers = {} }
    return guild.mill
end

local function add_order(kind)
    last = last + 1
    orders[#orders + 1] = { taskGid = last, taskId = kind }
end

for kind = 1, 3 do add_order(kind) end
orders[3].ends = now() + 4000
on_newcomer(function() orders[3].ends = nil end)
on_return(function() drop_unknown(orders, tables.GuildMill, "taskId") end)

function guild_info.millinfo() return { millLevel = mill().level, millGold = mill().gold } end

local function rewards(order) -- increase with the mill's level
    local ids = {}
    local amounts = {}
    local percent = 100 + (tables.GuildMillUp[mill().level].Effec or 0)
    for index, item in ipairs(tables.GuildMill[order.taskId].Item) do
        ids[index] = item.ItemId
        amounts[index] = item.Num * percent // 100
    end
    return ids, amounts
end

local function add_earned(id, amount)
    earned = earned or { itemid = {}, itemnum = {} }
    local index = 1
    while earned.itemid[index] and earned.itemid[index] ~= id do index = index + 1 end
    earned.itemid[index] = id
    earned.itemnum[index] = (earned.itemnum[index] or 0) + amount
end

local function collect() -- gives the rewards of finished orders and removes these
    for position = #orders, 1, -1 do
        local order = orders[position]
        if order.ends and order.ends <= now() then
            local ids, amounts = rewards(order)
            for index, id in ipairs(ids) do
                add_item(id, amounts[index])
                add_earned(id, amounts[index])
            end
            table.remove(orders, position)
        end
    end
end

function member_info.millinfo(msg)
    collect()
    local list = {}
    for index, order in ipairs(orders) do
        local ids, amounts = rewards(order)
        local time = order.ends and order.ends - now() or -1
        list[index] = { taskGid = order.taskGid, taskId = order.taskId, time = time, itemid = ids, itemnum = amounts }
    end
    local remaining = math.max(0, next_orders - now())
    local won
    if msg.msgType == 3 then -- the request of the mill's window, which shows the received rewards once
        won = earned
        earned = nil
    end
    return { point = remaining == 0 and 1 or 0, millTime = remaining, millList = list, rewardlist = won }
end

local function changed() push("GUILDPLAYERINFO", game.GUILDPLAYERINFO {}) end

function game.GUILDGETMILLTASK()
    if not guild_of_player() or not is_over(next_orders) then return refuse() end
    next_orders = now() + 8 * 3600
    for _ = 1, tables.GuildMillUp[mill().level].TaskNumber do add_order(1) end
    changed()
    return { code = 0 }
end

function game.GUILDSTARTMILLTASK(msg)
    local order = find(orders, "taskGid", msg.taskGid)
    if not order or order.ends then return refuse() end
    local seconds = tables.GuildMill[order.taskId].Time * 60
    order.ends = now() + seconds
    return { code = 0, taskGid = order.taskGid, time = seconds }
end

function game.GUILDUPMILLTASK(msg)
    if not guild_of_player() then return refuse(337) end -- the player has no guild
    local order = find(orders, "taskGid", msg.taskGid)
    local row = order and tables.GuildMill[order.taskId]
    if not row or order.ends or (row.NextId or 0) < 1 or not pay { [DIAMONDS] = row.Cost } then return refuse() end
    order.taskId = row.NextId
    local ids, amounts = rewards(order)
    return { code = 0, taskGid = order.taskGid, taskId = order.taskId, itemid = ids, itemnum = amounts }
end

function game.GUILDDONATEMILL(msg)
    if not guild_of_player() then return refuse(337) end -- the player has no guild
    local amount = config.gdonate * (msg.type == 2 and 10 or 1)
    if not pay { [GOLD] = amount } then return refuse() end
    local guild_mill = mill()
    guild_mill.gold = guild_mill.gold + amount
    guild_mill.givers[player.gid] = (guild_mill.givers[player.gid] or 0) + amount
    while guild_mill.gold >= (tables.GuildMillUp[guild_mill.level].LvUpCost or math.huge) do
        guild_mill.gold = guild_mill.gold - tables.GuildMillUp[guild_mill.level].LvUpCost
        guild_mill.level = guild_mill.level + 1
        log_guild_event("upgraded_mill", player.name)
    end
    push("GUILDINFO", game.GUILDINFO())
    return { code = 0 }
end

function game.GUILDMILLRANK()
    local list = {}
    for _, member in ipairs(game.GUILDPLAYERLIST().playerList) do
        local given = mill().givers[member.gid]
        if given then
            list[#list + 1] = {
                name = member.name, level = member.level, headId = member.headId, identity = member.identity, gold = given,
            }
        end
    end
    table.sort(list, function(a, b) return a.gold > b.gold end)
    return { code = 0, ranklist = list }
end
