-- The activities, in three lists: tasks to follow, and goods for money, diamonds or other things. Some end soon.

local wonderful, limited, monthly = 0, 1, 2
local tasks, for_money, shop, summons, for_diamonds, fusions, for_items = 0, 1, 2, 3, 7, 8, 9
local day = 86400
local activities = {} -- by id: a world that is remembered finds each of them again, also when there are more since
local ended, awaited = "ended", "awaited" -- why one of them is away

-- ---- What there is. Rewards are pairs of item and amount.
function offer(title, rewards, more)
    local task = { taskTitle = title, taskType = 1, taskReality = 0, taskStatus = 0, needCount = 0, needCount2 = 0, buyNum = 0, vipLevel = 0, vipExp = 0,
                   price = 0, payId = "", costId = 0, costNum = 0, itemIDList = {}, itemNumList = {} }
    for place, reward in ipairs(rewards) do task.itemIDList[place], task.itemNumList[place] = reward[1], reward[2] end
    return copy(task, more)
end
local function follow(title, deed, done, needed, rewards) -- what counts, see tasks.lua
    return offer(title, rewards, { deed = deed, taskReality = done, needCount = needed, taskStatus = done >= needed and 1 or 0 })
end
local function herald(tabId, rewards, done) return offer("", rewards, { deed = "summon " .. tabId, needCount = tabId, taskStatus = done }) end
local function sell(item, count, cost, price, limit, vip)
    return offer("", { { item, count } }, { costId = cost, costNum = price, buyNum = limit or 0, vipLevel = vip })
end
local function pack(id, price, limit, rewards) return offer("", rewards, { payId = "offer_" .. id, price = price, vipExp = math.ceil(price * 10), buyNum = limit }) end

-- `lasts`: seconds; without it there is no end.
function add_activity(id, list, kind, picture, name, text, lasts, offers, loops)
    for place, task in ipairs(offers) do -- what was bought or done is remembered by what it asks and gives: others may come before it
        local asks = { task.deed or "", task.needCount, task.payId, task.costId, task.itemIDList[1] or 0 }
        task.taskID, task.ID = place, table.concat(asks, "/"):gsub(" ", "-")
    end
    activities[id] = { id = id, list = list, kind = kind, picture = picture, name = name, text = text, lasts = lasts, offers = offers, loops = loops }
end
add_activity(101, limited, tasks, "Activity/lanterns", "Lantern feast", "The city hangs out its lanterns. Take part, and take something home.", 2 * day, {
    follow("Win fights in the arena", "triumph", 4, 10, { { 2, 100 }, { 3, 2 } }),
    follow("Summon heroes", "summon", 6, 20, { { 9, 2 }, { 12, 50 } }),
    follow("Send hearts to friends", "heart", 10, 10, { { 1, 50000 } }),
    offer("Check in during the feast", { { 2, 50 }, { 24, 20 } }, { deed = "sign in", taskType = 12, needCount = 1, taskReality = 1, taskStatus = 1 }),
    follow("Clear floors of the tower", "floor", 2, 15, { { 2, 200 }, { 7, 500 }, { 31, 1 } }),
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
    follow("Fuse a five-star hero", "fuse 5", 1, 3, { { 2005, 20 }, { 2, 150 } }),
    follow("Fuse a six-star hero", "fuse 6", 0, 1, { { 31, 1 }, { 2, 500 } }),
})
add_activity(201, wonderful, summons, "Activity/heralds", "Heralds' call", "Call these heroes while the heralds are in town.", 6 * day, {
    herald(1003, { { 2, 500 }, { 12, 100 } }), herald(2003, { { 42003, 10 }, { 9, 2 } }), herald(4002, { { 31, 1 } }, 1),
})
add_activity(301, monthly, shop, "Activity/fair", "Monthly fair", "New stalls each month.", 20 * day, {
    sell(24, 100, 1, 40000, 5), sell(12, 100, 1, 60000, 3), sell(41003, 5, 2, 250, 4), sell(3, 1, 2, 20), sell(20504, 1, 1, 25000, 2),
    sell(10, 1, 2, 100, 10), sell(2004, 10, 1, 90000, 1),
})
add_activity(302, monthly, for_items, "main/recharge", "Coin collector", "Pays for lucky coins, and asks no questions.", 20 * day, {
    sell(2, 60, 4, 5, 3), sell(9, 1, 4, 8, 2), sell(31, 1, 4, 60, 1), sell(24, 50, 4, 3),
})

function find_offer(id, taskId) return find(activities[id].offers, "taskID", taskId) end
local function present()
    local list = {}
    for _, one in pairs(activities) do list[#list + 1] = not one.away and one or nil end
    table.sort(list, function(a, b) return a.id < b.id end)
    return list
end
local function is_present(id) return activities[id] and not activities[id].away end
local function time_left_of(one) -- from when it is first there; nil: there is no end
    if one.lasts and not one.ends then one.ends = now() + one.lasts end
    return one.ends and math.max(0, one.ends - now())
end

-- ---- What the client is told
local function describe(one)
    local loops = one.loops or { 0, 0 }
    return { tabId = one.id, status = 1, type = 0, actType = one.list, index = 1000 - one.id, showType = one.kind, picBtn = one.picture, picAct = one.picture,
             name = one.name, describe = one.text, surplusTime = time_left_of(one) or 0, loopCount = loops[1],
             loopType = one.loops and 3 or 0, loopValue = loops[2], taskNum = #one.offers, taskInfo = one.offers }
end
function game.ACTIVITYLIST()
    local list = {}
    for place, one in ipairs(present()) do list[place] = describe(one) end
    return { code = 0, actList = list }
end
on_enter("ACTIVITYLIST")
function game.INSTANCEACTIVITYDROP() return { itemIdList = { is_present(302) and 4 or nil } } end -- the coins that the collector takes
on_enter("INSTANCEACTIVITYDROP")
local function tell_all()
    push("ACTIVITYLIST", game.ACTIVITYLIST())
    push("INSTANCEACTIVITYDROP", game.INSTANCEACTIVITYDROP())
end

function end_activity(id) -- it comes again on another day
    activities[id].away = ended
    tell_all()
end
local function tell(one)
    if not one.away then push("ACTIVITYONE", { code = 0, actInfo = describe(one) }) end
end
local function begin_round(one)
    for _, task in ipairs(one.offers) do task.taskReality, task.taskStatus = 0, 0 end
end
local function end_round(one) -- once all is done it begins again, a few times
    if not one.loops or find(one.offers, "taskStatus", 0) then return end
    one.loops[1] = one.loops[1] + 1
    if one.loops[1] < one.loops[2] then begin_round(one) end
end
local function restart(one)
    one.away, one.ends = nil, nil
    if one.loops then one.loops[1] = 0 end
    begin_round(one)
end
local function bring_back(why, is_due)
    local any
    for _, one in pairs(activities) do
        if one.away == why and is_due(one) then
            restart(one)
            any = true
        end
    end
    if any then tell_all() end
end
every_day(function() bring_back(ended, function() return true end) end)
every_second(function()
    for _, one in ipairs(present()) do
        if time_left_of(one) == 0 then return end_activity(one.id) end
    end
end)

-- To a newcomer they come step by step, from these levels on; those that are not named here at once.
local begins = { [103] = 4, [101] = 5, [104] = 5, [201] = 6, [105] = 7, [202] = 7, [102] = 8, [106] = 8, [203] = 9, [301] = 10, [302] = 11 }
on_newcomer(function()
    for _, one in pairs(activities) do one.away = awaited end
end)
every_second(function() bring_back(awaited, function(one) return player.level >= (begins[one.id] or 1) end) end)

-- ---- Tasks: whoever has done one finds the reward in a letter
local function finish(one, task)
    local items = {}
    for place, item in ipairs(task.itemIDList) do items[place] = { item, task.itemNumList[place] } end
    send_letter(one.name, "Well done! This is for you.", "The Council", items)
    task.taskStatus = 1
    end_round(one)
end
on_deed(function(deed, times)
    for _, one in ipairs(present()) do
        for _, task in ipairs(one.offers) do
            if task.deed == deed and task.taskStatus == 0 then
                task.taskReality = math.min(task.needCount, task.taskReality + times)
                if one.kind == summons or task.taskReality >= task.needCount then finish(one, task) end
                tell(one)
            end
        end
    end
end)

-- ---- Buying: answers say what was bought, the new state comes before them
local function is_left(task, times) return times >= 1 and (task.buyNum == 0 or task.taskReality + times <= task.buyNum) end
function deliver(one, task, times)
    local won = {}
    for place, item in ipairs(task.itemIDList) do won[item] = task.itemNumList[place] * times end
    task.taskReality = task.taskReality + times
    if not is_left(task, 1) then task.taskStatus = 1 end
    end_round(one)
    tell(one)
    return reward({}, won)
end
local function buy(one, task, msg)
    if not is_left(task, msg.buynum) or player.vip < task.vipLevel then return refuse() end
    if not pay { [task.costId] = task.costNum * msg.buynum } then return { code = 520, codeParam = tostring(tables.Item[task.costId].Name) } end
    local got = deliver(one, task, msg.buynum)
    return { type = 2, itemId = got.idList, itemNum = got.numList }
end
trades = { -- by kind; what they return is completed to the answer
    [for_money] = function(_, task) return is_left(task, 1) and { type = 1 } or refuse() end,
    [for_diamonds] = buy, [shop] = buy, [for_items] = buy,
}
function game.ACTIVITYREC(msg)
    local one = activities[msg.tabId]
    local task = is_present(msg.tabId) and find(one.offers, "taskID", msg.taskId)
    local trade = task and trades[one.kind]
    if not trade then return refuse() end
    local answer = trade(one, task, msg)
    answer.code, answer.tabId, answer.taskId = answer.code or 0, msg.tabId, msg.taskId
    return answer
end

-- ---- Money: the price of a pack, and its delivery once it was paid for
local function find_pack(code)
    for _, one in pairs(activities) do
        local task = one.away ~= awaited and find(one.offers, "payId", code) -- what was ordered in time is delivered
        if task then return one, task end
    end
end
function pack_price(code)
    local _, task = find_pack(code)
    if task then return task.price, task.vipExp end
end
function pack_is_left(code) -- so is what is no pack
    local _, task = find_pack(code)
    return not task or is_left(task, 1)
end
function deliver_pack(code)
    local one, task = find_pack(code)
    if not task then return end
    local got = deliver(one, task, 1)
    push("ACTIVITYREC", { code = 0, type = 2, tabId = one.id, taskId = task.taskID, itemId = got.idList, itemNum = got.numList })
    if not one.offers[2] and task.taskStatus == 1 and not one.away then end_activity(one.id) end
end
