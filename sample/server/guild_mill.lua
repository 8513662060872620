-- The guild's mill: each member has some orders, which take their time, and all give gold for it to grow.

guild_info, member_info = guild_info or {}, member_info or {}
local gold, diamonds = 1, 2
local next_orders = now() + 1800
local orders, last, earned = {}, 70000, nil
dawn_watch().mill = { level = 2, gold = 60000, givers = { [2101] = 90000, [2102] = 20000 } }
local function mill() -- of the player's guild
    local guild = guild_of_player()
    guild.mill = guild.mill or { level = 1, gold = 0, givers = {} }
    return guild.mill
end

local function order(kind)
    last = last + 1
    orders[#orders + 1] = { taskGid = last, taskId = kind }
end
for kind = 1, 3 do order(kind) end
orders[3].ends = now() + 4000
on_newcomer(function() orders[3].ends = nil end)
on_return(function() drop_unknown(orders, tables.GuildMill, "taskId") end)

function guild_info.millinfo() return { millLevel = mill().level, millGold = mill().gold } end
local function rewards(one) -- more, the larger the mill
    local ids, amounts, share = {}, {}, 100 + (tables.GuildMillUp[mill().level].Effec or 0)
    for place, item in ipairs(tables.GuildMill[one.taskId].Item) do ids[place], amounts[place] = item.ItemId, item.Num * share // 100 end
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
                local at = 1
                while earned.itemid[at] and earned.itemid[at] ~= id do at = at + 1 end
                earned.itemid[at], earned.itemnum[at] = id, (earned.itemnum[at] or 0) + amounts[i]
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
    if not guild_of_player() or not is_over(next_orders) then return refuse() end
    next_orders = now() + 28800
    for _ = 1, tables.GuildMillUp[mill().level].TaskNumber do order(1) end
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
    if not guild_of_player() then return refuse(337) end
    local amount, fed = config.gdonate * (msg.type == 2 and 10 or 1), mill()
    if not pay { [gold] = amount } then return refuse() end
    fed.gold, fed.givers[player.gid] = fed.gold + amount, (fed.givers[player.gid] or 0) + amount
    while fed.gold >= (tables.GuildMillUp[fed.level].LvUpCost or math.huge) do
        fed.gold, fed.level = fed.gold - tables.GuildMillUp[fed.level].LvUpCost, fed.level + 1
        guild_note(7, player.name)
    end
    push("GUILDINFO", game.GUILDINFO())
    return { code = 0 }
end
function game.GUILDMILLRANK()
    local list = {}
    for _, one in ipairs(game.GUILDPLAYERLIST().playerList) do
        local given = mill().givers[one.gid]
        if given then list[#list + 1] = { name = one.name, level = one.level, headId = one.headId, identity = one.identity, gold = given } end
    end
    table.sort(list, function(a, b) return a.gold > b.gold end)
    return { code = 0, ranklist = list }
end
