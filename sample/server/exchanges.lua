-- Activities that exchange heroes, items or equipment for rewards.

local wonderful = 0 -- the list that shows them
local exchange, equipment = 5, 6 -- kinds of activities
local day = 86400
local limit_reached = 265 -- id of the error text

-- ---- Exchanging items and heroes. An offer has up to two costs. A cost in heroes names the type of hero in `costId`, or accepts
-- all heroes that match `star`, `group` and `profession`.
local function cost(more)
    return copy({ type = 1, costId = 0, costNum = 1, group = 0, profession = 0, star = 0 }, more)
end

local function item(id, count) return cost { costId = id, costNum = count } end

local function hero(more)
    return cost { type = 2, costId = more.id, costNum = more.count,
                  star = more.star, group = more.group, profession = more.profession }
end

local function swap(rewards, costs, limit, made)
    return offer("", rewards, { costlist = costs, buyNum = limit, taskReality = made or 0, taskStatus = made == limit and 1 or 0 })
end

add_activity(202, wonderful, exchange, "Activity/exchange", "Swap meet", "Heroes who long for another life leave gifts behind.", 6 * day, {
    swap({ { 42003, 30 }, { 2, 200 } }, { hero { star = 4, count = 2 }, item(24, 100) }, 2),
    swap({ { 31, 2 }, { 12, 300 } }, { hero { id = 1002, count = 2 } }, 1),
    swap({ { 2005, 20 }, { 9, 3 } }, { hero { star = 5, group = 1, count = 1 }, hero { star = 3, count = 1 } }, 1),
    swap({ { 9, 5 }, { 6, 20000 } }, { item(4, 5), item(12, 500) }, 3),
    swap({ { 7, 500 } }, { item(25, 20) }, 1, 1),
}, { 0, 2 })

local function is_paid_for(costs, chosen)
    local slots, items = {}, {}
    for index, cost_entry in ipairs(costs) do
        local wants_heroes = cost_entry.type == 2
        slots[index] = {
            HeroId = cost_entry.costId, Star = cost_entry.star, Group = cost_entry.group, Job = cost_entry.profession,
            Number = wants_heroes and cost_entry.costNum or 0,
        }
        if not wants_heroes then items[cost_entry.costId] = cost_entry.costNum end
    end
    return fills(slots, chosen) and pay(items)
end

trades[exchange] = function(activity, task, msg)
    local chosen = { msg.heroIdList1, msg.heroIdList2 }
    if task.taskStatus > 0 then return refuse(limit_reached) end
    if not is_paid_for(task.costlist, chosen) then return refuse() end
    lose_heroes(chosen)
    local got = deliver(activity, task, 1)
    return { type = 3, itemId = got.idList, itemNum = got.numList }
end

-- ---- Exchanging equipment, one piece of each kind. What the player receives may depend on the selected career, from 1 to 4.
local gold, diamonds, none = 1, 2, 0 -- ids of the items

local function forge(id, limit, given, got, price, gems)
    local by_career = type(got[1]) == "table"
    return {
        ID = id, Job = by_career and 1 or 0, Limit = limit,
        CostId1 = gold, Num1 = price, CostId2 = gems and diamonds or none, Num2 = gems or 0,
        EquipIdList = given, NewEquipIdList = by_career and got or { got, {}, {}, {} },
    }
end

local deals = {
    forge(1, 3, { 20501, 20502, 20503, 20504 }, { { 20201 }, { 20202 }, { 20203 }, { 20204 } }, 50000),
    forge(2, 2, { 20101, 20102, 20103, 20104 }, { 20501, 20503 }, 8000),
    forge(3, 1, { 20201, 20202, 20203, 20204 }, { { 20301, 20302 }, { 20302, 20303 }, { 20303, 20304 }, { 20304, 20301 } }, 200000, 300),
    forge(4, 1, { 20301, 20302 }, { 20401 }, 3000000, 500),
    forge(5, 2, { 20001, 20002 }, { 20101 }, 1000),
}

local tasks = {}
for place, deal in ipairs(deals) do tasks[place] = offer("", {}, { buyNum = deal.Limit }) end
tasks[5].taskReality, tasks[5].taskStatus = 2, 1
add_activity(203, wonderful, equipment, "main/equip", "Old iron", "The smith melts down what you have outgrown.", 6 * day, tasks)

function game.EquipExchangeTable()
    local all = {}
    for _, deal in ipairs(deals) do all["deal" .. deal.ID] = deal end
    return { code = 0, EquipChange = all }
end
on_enter("EquipExchangeTable")
trades[equipment] = function(activity, task, msg)
    local deal = deals[task.taskID]
    local got = deal.NewEquipIdList[deal.Job > 0 and msg.job or 1]
    local costs = { [deal.CostId1] = deal.Num1 }
    if not got then return refuse(5435) end
    if deal.CostId2 > 0 then costs[deal.CostId2] = deal.Num2 end
    for _, id in ipairs(deal.EquipIdList) do costs[id] = 1 end
    if task.taskStatus > 0 then return refuse(limit_reached) end
    if not pay(costs) then return refuse() end
    task.itemIDList = got
    task.itemNumList = {}
    for place in ipairs(got) do task.itemNumList[place] = 1 end
    local won = deliver(activity, task, 1)
    return { type = 4, itemId = won.idList, itemNum = won.numList }
end
