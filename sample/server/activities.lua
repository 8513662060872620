-- Events with tasks, and offers for money, diamonds or items. They are shown in three lists, and some are limited in time.

-- The lists in which activities are shown.
local wonderful, limited, monthly = 0, 1, 2

-- The kinds of activities; exchanges.lua contains two more.
local tasks = 0
local for_money = 1 -- sells packs of items for money
local shop = 2 -- sells items for items of several kinds
local summons = 3
local for_diamonds = 7
local fusions = 8
local for_items = 9

local day = 86400
local activities = {} -- by id, so that saved worlds still match when activities are added
local ended, not_yet = "ended", "awaited" -- reasons why an activity is away

-- ---- Offers. An activity is a list of them: tasks to complete, or goods to buy. Rewards are pairs of item and amount.
function offer(title, rewards, fields) -- `fields` replaces default values; the client expects these names
    local task = {
        taskTitle = title, taskType = 1, needCount = 0, needCount2 = 0,
        taskReality = 0, -- how often the player has done or bought it
        taskStatus = 0, -- 1 if the task is completed, or the goods are sold out
        buyNum = 0, -- how often the player can buy it; 0: without a limit
        payId = "", price = 0, vipExp = 0, -- for money
        costId = 0, costNum = 0, vipLevel = 0, -- for items; the VIP level is the lowest that can buy it
        itemIDList = {}, itemNumList = {},
    }
    for place, reward in ipairs(rewards) do
        task.itemIDList[place] = reward[1]
        task.itemNumList[place] = reward[2]
    end
    return copy(task, fields)
end

local function count_deed(task) -- the deeds are listed in tasks.lua
    return offer(task.title, task.rewards, {
        deed = task.deed, taskReality = task.done, needCount = task.needed, taskStatus = task.done >= task.needed and 1 or 0,
    })
end

local function summon_hero(tabId, rewards, is_done)
    return offer("", rewards, { deed = "summon " .. tabId, needCount = tabId, taskStatus = is_done and 1 or 0 })
end

local function sell(goods, price, limit, vip) -- `limit`: how often it can be bought; `vip`: the required VIP level
    return offer("", { goods }, { costId = price[1], costNum = price[2], buyNum = limit or 0, vipLevel = vip })
end

local function sell_for_money(pack)
    return offer("", pack.rewards, {
        payId = "offer_" .. pack.id, price = pack.price, vipExp = math.ceil(pack.price * 10), buyNum = pack.limit,
    })
end

-- ---- The activities. Optional fields: `picture`, `text`, `lasts` (in seconds) if the activity ends, and `loops` if it restarts
-- when it is completed: { times completed, times it can be completed }
function add_activity(activity)
    for place, task in ipairs(activity.offers) do
        -- Saved progress is matched by what the offer requires and gives, as its position may change.
        local key = { task.deed or "", task.needCount, task.payId, task.costId, task.itemIDList[1] or 0 }
        task.taskID = place
        task.ID = table.concat(key, "/"):gsub(" ", "-")
    end
    activities[activity.id] = activity
end

add_activity {
    id = 101, list = limited, kind = tasks, lasts = 2 * day, loops = { 1, 3 }, picture = "Activity/lanterns",
    name = "Lantern feast", text = "The city hangs out its lanterns. Take part, and take something home.",
    offers = {
        count_deed { title = "Win fights in the arena", deed = "triumph", done = 4, needed = 10,
                     rewards = { { DIAMONDS, 100 }, { ARENA_TICKET, 2 } } },
        count_deed { title = "Summon heroes", deed = "summon", done = 6, needed = 20,
                     rewards = { { GREAT_SCROLL, 2 }, { DUST, 50 } } },
        count_deed { title = "Send hearts to friends", deed = "heart", done = 10, needed = 10,
                     rewards = { { GOLD, 50000 } } },
        offer("Check in during the feast", { { DIAMONDS, 50 }, { PET_FOOD, 20 } },
              { deed = "sign in", taskType = 12, needCount = 1, taskReality = 1, taskStatus = 1 }),
        count_deed { title = "Clear floors of the tower", deed = "floor", done = 2, needed = 15,
                     rewards = { { DIAMONDS, 200 }, { GRADE_STONE, 500 }, { HERO_TOKEN, 1 } } },
    },
}
add_activity {
    id = 102, list = limited, kind = for_diamonds, lasts = 90, picture = "Activity/hourglass",
    name = "Before it is gone", text = "Whoever comes late finds an empty stall.",
    offers = {
        sell({ GREAT_SCROLL, 1 }, { DIAMONDS, 150 }, 2),
        sell({ FIVE_STAR_FRAGMENT, 10 }, { DIAMONDS, 300 }, 1),
    },
}
add_activity {
    id = 103, list = limited, kind = for_money, lasts = 1800, picture = "Activity/gift",
    name = "Growing up", text = "For those who have come this far.",
    offers = {
        sell_for_money { id = 1, price = 1.99, limit = 1,
                         rewards = { { DIAMONDS, 300 }, { GREAT_SCROLL, 3 }, { HERO_EXP, 20000 } } },
    },
}
add_activity {
    id = 104, list = limited, kind = for_money, lasts = 5 * day, picture = "Activity/cart",
    name = "Trader's cart", text = "There are only a few of each.",
    offers = {
        sell_for_money { id = 2, price = 0.99, limit = 3, rewards = { { DIAMONDS, 100 }, { GOLD, 100000 } } },
        sell_for_money { id = 3, price = 4.99, limit = 2, rewards = { { DIAMONDS, 500 }, { GREAT_SCROLL, 5 }, { DUST, 200 } } },
        sell_for_money { id = 4, price = 19.99, limit = 1,
                         rewards = { { DIAMONDS, 2500 }, { HERO_TOKEN, 2 }, { FIVE_STAR_FRAGMENT, 50 }, { PET_FOOD, 200 } } },
    },
}
add_activity {
    id = 105, list = limited, kind = for_diamonds, lasts = 3 * day, picture = "Activity/market",
    name = "Diamond market", text = "Good things for diamonds, the best for good customers.",
    offers = {
        sell({ ARENA_TICKET, 5 }, { DIAMONDS, 80 }, 5),
        sell({ GREAT_SCROLL, 3 }, { DIAMONDS, 400 }, 2, 1),
        sell({ HERO_TOKEN, 1 }, { DIAMONDS, 250 }, 1, 4),
        sell({ GOLD, 200000 }, { DIAMONDS, 120 }),
    },
}
add_activity {
    id = 106, list = limited, kind = fusions, lasts = 7 * day, picture = "Activity/flask",
    name = "Week of fusion", text = "Fuse heroes and be paid for it.",
    offers = {
        count_deed { title = "Fuse a five-star hero", deed = "fuse 5", done = 1, needed = 3,
                     rewards = { { FIVE_STAR_FRAGMENT, 20 }, { DIAMONDS, 150 } } },
        count_deed { title = "Fuse a six-star hero", deed = "fuse 6", done = 0, needed = 1,
                     rewards = { { HERO_TOKEN, 1 }, { DIAMONDS, 500 } } },
    },
}
add_activity {
    id = 201, list = wonderful, kind = summons, lasts = 6 * day, picture = "Activity/heralds",
    name = "Heralds' call", text = "Call these heroes while the heralds are in town.",
    offers = {
        summon_hero(1003, { { DIAMONDS, 500 }, { DUST, 100 } }),
        summon_hero(2003, { { 42003, 10 }, { GREAT_SCROLL, 2 } }), -- 42003: fragments of a hero
        summon_hero(4002, { { HERO_TOKEN, 1 } }, true),
    },
}
add_activity {
    id = 301, list = monthly, kind = shop, lasts = 20 * day, picture = "Activity/fair",
    name = "Monthly fair", text = "New stalls each month.",
    offers = {
        sell({ PET_FOOD, 100 }, { GOLD, 40000 }, 5),
        sell({ DUST, 100 }, { GOLD, 60000 }, 3),
        sell({ 41003, 5 }, { DIAMONDS, 250 }, 4), -- fragments of a hero
        sell({ ARENA_TICKET, 1 }, { DIAMONDS, 20 }),
        sell({ 20504, 1 }, { GOLD, 25000 }, 2), -- steel boots
        sell({ ORB, 1 }, { DIAMONDS, 100 }, 10),
        sell({ 2004, 10 }, { GOLD, 90000 }, 1), -- fragments of four-star heroes
    },
}
add_activity {
    id = 302, list = monthly, kind = for_items, lasts = 20 * day, picture = "main/recharge",
    name = "Coin collector", text = "Pays for lucky coins, and asks no questions.",
    offers = {
        sell({ DIAMONDS, 60 }, { LUCKY_COIN, 5 }, 3),
        sell({ GREAT_SCROLL, 1 }, { LUCKY_COIN, 8 }, 2),
        sell({ HERO_TOKEN, 1 }, { LUCKY_COIN, 60 }, 1),
        sell({ PET_FOOD, 50 }, { LUCKY_COIN, 3 }),
    },
}

function find_offer(id, taskId) return find(activities[id].offers, "taskID", taskId) end

local function current_activities()
    local list = {}
    for _, activity in pairs(activities) do
        if not activity.away then list[#list + 1] = activity end
    end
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
        tabId = activity.id, status = 1, type = 0, actType = activity.list, showType = activity.kind,
        index = 1000 - activity.id, -- the highest index comes first in the list
        name = activity.name, describe = activity.text or "", picBtn = activity.picture or "", picAct = activity.picture or "",
        surplusTime = time_left_of(activity) or 0,
        loopType = activity.loops and 3 or 0, loopCount = loops[1], loopValue = loops[2],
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
    return { itemIdList = is_current(302) and { LUCKY_COIN } or {} }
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
    for _, task in ipairs(activity.offers) do
        task.taskReality = 0
        task.taskStatus = 0
    end
end

local function end_round(activity) -- if everything is done, restarts the activity until its loops are used up
    if not activity.loops or find(activity.offers, "taskStatus", 0) then return end
    activity.loops[1] = activity.loops[1] + 1
    if activity.loops[1] < activity.loops[2] then begin_round(activity) end
end

local function restart(activity)
    activity.away = nil
    activity.ends = nil
    if activity.loops then activity.loops[1] = 0 end
    begin_round(activity)
end

local function bring_back(reason, is_due) -- restarts the activities that are away for this reason, if they are due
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

local function is_unlocked(activity) return player.level >= (start_levels[activity.id] or 1) end

every_second(function() bring_back(not_yet, is_unlocked) end)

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
local function is_available(task, times)
    local is_within_limit = task.buyNum == 0 or task.taskReality + times <= task.buyNum
    return times >= 1 and is_within_limit
end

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

local function allow_payment(_, task) -- the client then starts the payment, see pay.lua
    return is_available(task, 1) and { type = 1 } or refuse()
end

-- Functions by the activity's kind; game.ACTIVITYREC completes the response that they return.
trades = { [for_money] = allow_payment, [for_diamonds] = buy, [shop] = buy, [for_items] = buy }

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
    local is_sold_out = not activity.offers[2] and task.taskStatus == 1
    if is_sold_out and not activity.away then end_activity(activity.id) end
end
