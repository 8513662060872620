-- Events with tasks, and offers for money, diamonds or items. They are shown in three lists, and some are limited in time.

-- The lists in which activities are shown.
local wonderful, limited, monthly = 0, 1, 2

-- The kinds of activities. Those of exchanges.lua are missing here.
local tasks, for_money, shop, summons, for_diamonds, fusions, for_items = 0, 1, 2, 3, 7, 8, 9

local day = 86400
local activities = {} -- by id, so that saved worlds still match when activities are added
local ended, not_yet = "ended", "awaited" -- reasons why an activity is away

-- ---- The activities. Rewards are pairs of item and amount.
function offer(title, rewards, fields)
    local task = {
        taskTitle = title, taskType = 1, taskReality = 0, taskStatus = 0, needCount = 0, needCount2 = 0, buyNum = 0,
        vipLevel = 0, vipExp = 0, price = 0, payId = "", costId = 0, costNum = 0, itemIDList = {}, itemNumList = {},
    }
    for place, reward in ipairs(rewards) do task.itemIDList[place], task.itemNumList[place] = reward[1], reward[2] end
    return copy(task, fields)
end

local function count_deed(title, deed, done, needed, rewards) -- the deeds are listed in tasks.lua
    return offer(title, rewards, { deed = deed, taskReality = done, needCount = needed, taskStatus = done >= needed and 1 or 0 })
end

local function summon_hero(tabId, rewards, done)
    return offer("", rewards, { deed = "summon " .. tabId, needCount = tabId, taskStatus = done })
end

local function sell(item, count, cost, price, limit, vip)
    return offer("", { { item, count } }, { costId = cost, costNum = price, buyNum = limit or 0, vipLevel = vip })
end

local function pack(id, price, limit, rewards)
    return offer("", rewards, { payId = "offer_" .. id, price = price, vipExp = math.ceil(price * 10), buyNum = limit })
end

-- `duration` is in seconds; nil: the activity does not end. `loops`: { times completed, times it can be completed }
function add_activity(id, list, kind, picture, name, text, duration, offers, loops)
    for place, task in ipairs(offers) do
        -- Saved progress is matched by what the offer requires and gives, as its position may change.
        local key = { task.deed or "", task.needCount, task.payId, task.costId, task.itemIDList[1] or 0 }
        task.taskID = place
        task.ID = table.concat(key, "/"):gsub(" ", "-")
    end
    activities[id] = {
        id = id, list = list, kind = kind, picture = picture, name = name, text = text,
        lasts = duration, offers = offers, loops = loops,
    }
end

add_activity(101, limited, tasks, "Activity/lanterns", "Lantern feast", "The city hangs out its lanterns. Take part, and take something home.", 2 * day, {
    count_deed("Win fights in the arena", "triumph", 4, 10, { { 2, 100 }, { 3, 2 } }),
    count_deed("Summon heroes", "summon", 6, 20, { { 9, 2 }, { 12, 50 } }),
    count_deed("Send hearts to friends", "heart", 10, 10, { { 1, 50000 } }),
    offer("Check in during the feast", { { 2, 50 }, { 24, 20 } }, { deed = "sign in", taskType = 12, needCount = 1, taskReality = 1, taskStatus = 1 }),
    count_deed("Clear floors of the tower", "floor", 2, 15, { { 2, 200 }, { 7, 500 }, { 31, 1 } }),
}, { 1, 3 })
add_activity(102, limited, for_diamonds, "Activity/hourglass", "Before it is gone", "Whoever comes late finds an empty stall.", 90, {
    sell(9, 1, 2, 150, 2), sell(2005, 10, 2, 300, 1),
})
add_activity(103, limited, for_money, "Activity/gift", "Growing up", "For those who have come this far.", 1800, {
    pack(1, 1.99, 1, { { 2, 300 }, { 9, 3 }, { 6, 20000 } }),
})
add_activity(104, limited, for_money, "Activity/cart", "Trader's cart", "There are only a few of each.", 5 * day, {
    pack(2, 0.99, 3, { { 2, 100 }, { 1, 100000 } }), pack(3, 4.99, 2, { { 2, 500 }, { 9, 5 }, { 12, 200 } }),
    pack(4, 19.99, 1, { { 2, 2500 }, { 31, 2 }, { 2005, 50 }, { 24, 200 } }),
})
add_activity(105, limited, for_diamonds, "Activity/market", "Diamond market", "Good things for diamonds, the best for good customers.", 3 * day, {
    sell(3, 5, 2, 80, 5), sell(9, 3, 2, 400, 2, 1), sell(31, 1, 2, 250, 1, 4), sell(1, 200000, 2, 120),
})
add_activity(106, limited, fusions, "Activity/flask", "Week of fusion", "Fuse heroes and be paid for it.", 7 * day, {
    count_deed("Fuse a five-star hero", "fuse 5", 1, 3, { { 2005, 20 }, { 2, 150 } }),
    count_deed("Fuse a six-star hero", "fuse 6", 0, 1, { { 31, 1 }, { 2, 500 } }),
})
add_activity(201, wonderful, summons, "Activity/heralds", "Heralds' call", "Call these heroes while the heralds are in town.", 6 * day, {
    summon_hero(1003, { { 2, 500 }, { 12, 100 } }), summon_hero(2003, { { 42003, 10 }, { 9, 2 } }), summon_hero(4002, { { 31, 1 } }, 1),
})
add_activity(301, monthly, shop, "Activity/fair", "Monthly fair", "New stalls each month.", 20 * day, {
    sell(24, 100, 1, 40000, 5), sell(12, 100, 1, 60000, 3), sell(41003, 5, 2, 250, 4), sell(3, 1, 2, 20), sell(20504, 1, 1, 25000, 2),
    sell(10, 1, 2, 100, 10), sell(2004, 10, 1, 90000, 1),
})
add_activity(302, monthly, for_items, "main/recharge", "Coin collector", "Pays for lucky coins, and asks no questions.", 20 * day, {
    sell(2, 60, 4, 5, 3), sell(9, 1, 4, 8, 2), sell(31, 1, 4, 60, 1), sell(24, 50, 4, 3),
})

function find_offer(id, taskId) return find(activities[id].offers, "taskID", taskId) end

local function current_activities()
    local list = {}
    for _, activity in pairs(activities) do list[#list + 1] = not activity.away and activity or nil end
    table.sort(list, function(a, b) return a.id < b.id end)
    return list
end

local function is_current(id) return activities[id] and not activities[id].away end

local function time_left_of(activity) -- counts from the first call; nil: the activity does not end
    if activity.lasts and not activity.ends then activity.ends = now() + activity.lasts end
    return activity.ends and math.max(0, activity.ends - now())
end

-- ---- Messages to the client
local function describe(activity)
    local loops = activity.loops or { 0, 0 }
    return {
        tabId = activity.id, status = 1, type = 0, actType = activity.list, index = 1000 - activity.id, showType = activity.kind,
        name = activity.name, describe = activity.text, picBtn = activity.picture, picAct = activity.picture,
        surplusTime = time_left_of(activity) or 0, loopType = activity.loops and 3 or 0, loopCount = loops[1], loopValue = loops[2],
        taskNum = #activity.offers, taskInfo = activity.offers,
    }
end

function game.ACTIVITYLIST()
    local list = {}
    for place, activity in ipairs(current_activities()) do list[place] = describe(activity) end
    return { code = 0, actList = list }
end
on_enter("ACTIVITYLIST")

function game.INSTANCEACTIVITYDROP() -- the campaign gives coins for the coin collector
    return { itemIdList = { is_current(302) and 4 or nil } }
end
on_enter("INSTANCEACTIVITYDROP")

local function send_all()
    push("ACTIVITYLIST", game.ACTIVITYLIST())
    push("INSTANCEACTIVITYDROP", game.INSTANCEACTIVITYDROP())
end

function end_activity(id) -- it returns on the next day
    activities[id].away = ended
    send_all()
end

local function send_activity(activity)
    if not activity.away then push("ACTIVITYONE", { code = 0, actInfo = describe(activity) }) end
end

local function begin_round(activity)
    for _, task in ipairs(activity.offers) do task.taskReality, task.taskStatus = 0, 0 end
end

local function end_round(activity) -- if everything is done, restarts the activity until its loops are used up
    if not activity.loops or find(activity.offers, "taskStatus", 0) then return end
    activity.loops[1] = activity.loops[1] + 1
    if activity.loops[1] < activity.loops[2] then begin_round(activity) end
end

local function restart(activity)
    activity.away, activity.ends = nil, nil
    if activity.loops then activity.loops[1] = 0 end
    begin_round(activity)
end

local function bring_back(reason, is_due)
    local changed
    for _, activity in pairs(activities) do
        if activity.away == reason and is_due(activity) then
            restart(activity)
            changed = true
        end
    end
    if changed then send_all() end
end

every_day(function() bring_back(ended, function() return true end) end)

every_second(function()
    for _, activity in ipairs(current_activities()) do
        if time_left_of(activity) == 0 then return end_activity(activity.id) end
    end
end)

-- The levels at which activities begin for a new player. Those that are not listed begin at once.
local start_levels = {
    [103] = 4, [101] = 5, [104] = 5, [201] = 6, [105] = 7, [202] = 7, [102] = 8, [106] = 8, [203] = 9, [301] = 10, [302] = 11,
}

on_newcomer(function()
    for _, activity in pairs(activities) do activity.away = not_yet end
end)

every_second(function() bring_back(not_yet, function(activity) return player.level >= (start_levels[activity.id] or 1) end) end)

-- ---- Tasks. Their rewards are sent by mail.
local function finish(activity, task)
    local items = {}
    for place, item in ipairs(task.itemIDList) do items[place] = { item, task.itemNumList[place] } end
    send_letter(activity.name, "Well done! This is for you.", "The Council", items)
    task.taskStatus = 1
    end_round(activity)
end

on_deed(function(deed, times)
    for _, activity in ipairs(current_activities()) do
        for _, task in ipairs(activity.offers) do
            if task.deed == deed and task.taskStatus == 0 then
                task.taskReality = math.min(task.needCount, task.taskReality + times)
                if activity.kind == summons or task.taskReality >= task.needCount then finish(activity, task) end
                send_activity(activity)
            end
        end
    end
end)

-- ---- Buying. The new state is sent first, the response then contains the items.
local function is_available(task, times) return times >= 1 and (task.buyNum == 0 or task.taskReality + times <= task.buyNum) end

function deliver(activity, task, times)
    local won = {}
    for place, item in ipairs(task.itemIDList) do won[item] = task.itemNumList[place] * times end
    task.taskReality = task.taskReality + times
    if not is_available(task, 1) then task.taskStatus = 1 end
    end_round(activity)
    send_activity(activity)
    return reward({}, won)
end

local function buy(activity, task, msg)
    if not is_available(task, msg.buynum) or player.vip < task.vipLevel then return refuse() end
    if not pay { [task.costId] = task.costNum * msg.buynum } then
        return { code = 520, codeParam = tostring(tables.Item[task.costId].Name) }
    end
    local got = deliver(activity, task, msg.buynum)
    return { type = 2, itemId = got.idList, itemNum = got.numList }
end

trades = { -- functions by the activity's kind; game.ACTIVITYREC completes the response that they return
    [for_money] = function(_, task) return is_available(task, 1) and { type = 1 } or refuse() end,
    [for_diamonds] = buy, [shop] = buy, [for_items] = buy,
}

function game.ACTIVITYREC(msg)
    local activity = activities[msg.tabId]
    local task = is_current(msg.tabId) and find(activity.offers, "taskID", msg.taskId)
    local trade = task and trades[activity.kind]
    if not trade then return refuse() end
    local answer = trade(activity, task, msg)
    answer.code = answer.code or 0
    answer.tabId = msg.tabId
    answer.taskId = msg.taskId
    return answer
end

-- ---- Packs for money: see pay.lua
local function find_pack(code)
    for _, activity in pairs(activities) do -- also ended ones, whose packs can still be delivered
        local task = activity.away ~= not_yet and find(activity.offers, "payId", code)
        if task then return activity, task end
    end
end

function pack_price(code)
    local _, task = find_pack(code)
    if task then return task.price, task.vipExp end
end

function pack_is_left(code) -- also true for goods that are not packs
    local _, task = find_pack(code)
    return not task or is_available(task, 1)
end

function deliver_pack(code)
    local activity, task = find_pack(code)
    if not task then return end
    local got = deliver(activity, task, 1)
    push("ACTIVITYREC", { code = 0, type = 2, tabId = activity.id, taskId = task.taskID,
                          itemId = got.idList, itemNum = got.numList })
    if not activity.offers[2] and task.taskStatus == 1 and not activity.away then end_activity(activity.id) end
end
