-- The guild's mill: each member has some orders, which take their time, and all give gold for it to grow.

guild_info, member_info = guild_info or {}, member_info or {}
local gold, diamonds = 1, 2
local level, given, next_orders = 2, 60000, now() + 1800
local orders, last, earned = {}, 70000, nil
local givers = { { name = "Orla", level = 52, headId = 1003, identity = 1, gold = 90000 }, { name = "Finn", level = 47, headId = 2003, identity = 2, gold = 20000 } }

local function order(kind)
    last = last + 1
    orders[#orders + 1] = { taskGid = last, taskId = kind }
end
for kind = 1, 3 do order(kind) end
orders[3].ends = now() + 4000
on_newcomer(function() orders[3].ends = nil end)

function guild_info.millinfo() return { millLevel = level, millGold = given } end
local function rewards(one)
    local ids, amounts = {}, {}
    for place, item in ipairs(tables.GuildMill[one.taskId].Item) do ids[place], amounts[place] = item.ItemId, item.Num end
    return ids, amounts
end
local function collect() -- what is done brings its rewards and goes
    for place = #orders, 1, -1 do
        local one = orders[place]
        if one.ends and one.ends <= now() then
            local ids, amounts = rewards(one)
            earned = earned or { itemid = {}, itemnum = {} }
            for i, id in ipairs(ids) do
                add_item(id, amounts[i])
                table.insert(earned.itemid, id)
                table.insert(earned.itemnum, amounts[i])
            end
            table.remove(orders, place)
        end
    end
end
function member_info.millinfo(msg)
    collect()
    local list = {}
    for place, one in ipairs(orders) do
        local ids, amounts = rewards(one)
        list[place] = { taskGid = one.taskGid, taskId = one.taskId, time = one.ends and one.ends - now() or -1, itemid = ids, itemnum = amounts }
    end
    local waits, won = math.max(0, next_orders - now()), nil
    if msg.msgType == 3 then won, earned = earned, nil end -- shown once, in the mill
    return { point = waits == 0 and 1 or 0, millTime = waits, millList = list, rewardlist = won }
end
local function changed() push("GUILDPLAYERINFO", game.GUILDPLAYERINFO {}) end

function game.GUILDGETMILLTASK()
    if now() < next_orders then return refuse() end
    next_orders = now() + 28800
    for _ = 1, tables.GuildMillUp[level].TaskNumber do order(1) end
    changed()
    return { code = 0 }
end
function game.GUILDSTARTMILLTASK(msg)
    local one = find(orders, "taskGid", msg.taskGid)
    if not one or one.ends then return refuse() end
    local seconds = tables.GuildMill[one.taskId].Time * 60
    one.ends = now() + seconds
    return { code = 0, taskGid = one.taskGid, time = seconds }
end
function game.GUILDUPMILLTASK(msg)
    local one = find(orders, "taskGid", msg.taskGid)
    local row = one and tables.GuildMill[one.taskId]
    if not row or one.ends or (row.NextId or 0) < 1 or not pay { [diamonds] = row.Cost } then return refuse() end
    one.taskId = row.NextId
    local ids, amounts = rewards(one)
    return { code = 0, taskGid = one.taskGid, taskId = one.taskId, itemid = ids, itemnum = amounts }
end
function game.GUILDDONATEMILL(msg)
    local amount = game.GAMECONFIG().gameConfig.gdonate * (msg.type == 2 and 10 or 1)
    if not pay { [gold] = amount } then return refuse() end
    given = given + amount
    local own
    for _, giver in ipairs(givers) do own = giver.name == player.name and giver or own end
    if not own then
        own = { name = player.name, level = player.level, headId = player.headid, identity = 3, gold = 0 }
        givers[#givers + 1] = own
    end
    own.gold = own.gold + amount
    while (tables.GuildMillUp[level].LvUpCost or 0) > 0 and given >= tables.GuildMillUp[level].LvUpCost do
        given, level = given - tables.GuildMillUp[level].LvUpCost, level + 1
    end
    push("GUILDINFO", game.GUILDINFO())
    return { code = 0 }
end
function game.GUILDMILLRANK()
    table.sort(givers, function(a, b) return a.gold > b.gold end)
    return { code = 0, ranklist = givers }
end
