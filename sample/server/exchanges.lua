-- Activities that exchange heroes, items or equipment for rewards.

local wonderful = 0 -- the list that shows them
local exchange, equipment = 5, 6 -- kinds of activities
local day = 86400
local limit_reached = 265 -- id of the error text

-- ---- Exchanging items and heroes. An offer has up to two costs. A cost in heroes names the type of hero in `costId`, or accepts
-- all heroes that match `star`, `group` (the camp) and `profession`.
local function cost(fields)
    return copy({ type = 1, costId = 0, costNum = 1, group = 0, profession = 0, star = 0 }, fields)
end

local function item(id, count) return cost { costId = id, costNum = count } end

local function hero(wanted)
    return cost { type = 2, costId = wanted.id, costNum = wanted.count,
                  star = wanted.star, group = wanted.group, profession = wanted.profession }
end

local function swap(exchanged) -- `limit`: how often the player can do it; `done`: how often Iris has done it already
    local done = exchanged.done or 0
    return offer("", exchanged.rewards, {
        costlist = exchanged.costs, buyNum = exchanged.limit, taskReality = done, taskStatus = done == exchanged.limit and 1 or 0,
    })
end

add_activity {
    id = 202, list = wonderful, kind = exchange, lasts = 6 * day, loops = { 0, 2 }, picture = "Activity/exchange",
    name = "Swap meet", text = "Heroes who long for another life leave gifts behind.",
    offers = {
        swap { limit = 2, costs = { hero { star = 4, count = 2 }, item(PET_FOOD, 100) },
               rewards = { { 42003, 30 }, { DIAMONDS, 200 } } }, -- 42003: fragments of a hero
        swap { limit = 1, costs = { hero { id = 1002, count = 2 } },
               rewards = { { HERO_TOKEN, 2 }, { DUST, 300 } } },
        swap { limit = 1, costs = { hero { star = 5, group = 1, count = 1 }, hero { star = 3, count = 1 } },
               rewards = { { FIVE_STAR_FRAGMENT, 20 }, { GREAT_SCROLL, 3 } } },
        swap { limit = 3, costs = { item(LUCKY_COIN, 5), item(DUST, 500) },
               rewards = { { GREAT_SCROLL, 5 }, { HERO_EXP, 20000 } } },
        swap { limit = 1, done = 1, costs = { item(PET_SOUL, 20) },
               rewards = { { GRADE_STONE, 500 } } },
    },
}

local function pay_with_heroes(costs, chosen) -- checks the chosen heroes, and takes the items
    local slots = {}
    local items = {}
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
    if not pay_with_heroes(task.costlist, chosen) then return refuse() end
    lose_heroes(chosen)
    local got = deliver(activity, task, 1)
    return { type = 3, itemId = got.idList, itemNum = got.numList }
end

-- ---- Exchanging equipment, one piece of each kind. What the player receives may depend on the selected career.
-- Returns a deal as the client receives it. `deal` contains either `gives`, or `gives_by_career` with a list for each of the four
-- careers.
local function forge(id, deal)
    return {
        ID = id, Limit = deal.limit,
        CostId1 = GOLD, Num1 = deal.gold,
        CostId2 = deal.diamonds and DIAMONDS or 0, Num2 = deal.diamonds or 0,
        EquipIdList = deal.takes,
        Job = deal.gives_by_career and 1 or 0,
        NewEquipIdList = deal.gives_by_career or { deal.gives, {}, {}, {} },
    }
end

local deals = { -- the ids of equipment consist of the material and the slot, see sample/README.md
    forge(1, { limit = 3, gold = 50000, takes = { 20501, 20502, 20503, 20504 },
               gives_by_career = { { 20201 }, { 20202 }, { 20203 }, { 20204 } } }),
    forge(2, { limit = 2, gold = 8000, takes = { 20101, 20102, 20103, 20104 }, gives = { 20501, 20503 } }),
    forge(3, { limit = 1, gold = 200000, diamonds = 300, takes = { 20201, 20202, 20203, 20204 },
               gives_by_career = { { 20301, 20302 }, { 20302, 20303 }, { 20303, 20304 }, { 20304, 20301 } } }),
    forge(4, { limit = 1, gold = 3000000, diamonds = 500, takes = { 20301, 20302 }, gives = { 20401 } }),
    forge(5, { limit = 2, gold = 1000, takes = { 20001, 20002 }, gives = { 20101 } }),
}

local tasks = {}
for place, deal in ipairs(deals) do tasks[place] = offer("", {}, { buyNum = deal.Limit }) end
tasks[5].taskReality = 2 -- Iris has used up the last deal
tasks[5].taskStatus = 1
add_activity {
    id = 203, list = wonderful, kind = equipment, lasts = 6 * day, picture = "main/equip",
    name = "Old iron", text = "The smith melts down what you have outgrown.", offers = tasks,
}

function game.EquipExchangeTable()
    local all = {}
    for _, deal in ipairs(deals) do all["deal" .. deal.ID] = deal end
    return { code = 0, EquipChange = all }
end
on_enter("EquipExchangeTable")

trades[equipment] = function(activity, task, msg)
    local deal = deals[task.taskID]
    local got = deal.NewEquipIdList[deal.Job > 0 and msg.job or 1]
    if not got then return refuse(5435) end -- no equipment was selected
    if task.taskStatus > 0 then return refuse(limit_reached) end
    local costs = { [deal.CostId1] = deal.Num1 }
    if deal.CostId2 > 0 then costs[deal.CostId2] = deal.Num2 end
    for _, id in ipairs(deal.EquipIdList) do costs[id] = 1 end
    if not pay(costs) then return refuse() end
    task.itemIDList = got
    task.itemNumList = {}
    for place in ipairs(got) do task.itemNumList[place] = 1 end
    local won = deliver(activity, task, 1)
    return { type = 4, itemId = won.idList, itemNum = won.numList }
end
