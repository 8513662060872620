-- Goods for money, and rewards for payments. No real money is involved: the client's stand-in for the phone asks whether a
-- payment succeeds. paid("pack_2") simulates a successful one.

local diamond_pack, small_card, big_card, new_card = 0, 1, 2, 8 -- types of goods

local function pack_of_diamonds(pack) -- the bonuses are percentages, for the first purchase and for all others
    return {
        ID = pack.id, GoodCode = "pack_" .. pack.id, ChannelID = 0, Type = diamond_pack, Name = pack.name, Icon = pack.icon,
        Rmb = pack.price, VipExp = pack.exp, BaseDiamond = pack.diamonds, Value1 = pack.first_bonus, Value2 = pack.bonus,
    }
end

local function daily_card(kind) -- gives some diamonds at once, and more on each of the following days
    return {
        ID = kind.id, GoodCode = "card_" .. kind.id, ChannelID = 0, Type = kind.type, Name = kind.name, Icon = kind.icon,
        Rmb = kind.price, VipExp = kind.exp, BaseDiamond = kind.diamonds, Value1 = kind.days, Value2 = kind.diamonds_per_day,
    }
end

local goods = {
    daily_card { id = 11, type = small_card, name = 8600101, icon = "Pay/card_small", price = 4.99, exp = 50,
                 diamonds = 300, days = 30, diamonds_per_day = 100 },
    daily_card { id = 12, type = big_card, name = 8600102, icon = "Pay/card_big", price = 14.99, exp = 150,
                 diamonds = 900, days = 30, diamonds_per_day = 300 },
    pack_of_diamonds { id = 1, name = 8600103, icon = "Pay/diamonds_1", price = 0.99, exp = 10,
                       diamonds = 60, first_bonus = 100, bonus = 0 },
    pack_of_diamonds { id = 2, name = 8600104, icon = "Pay/diamonds_2", price = 4.99, exp = 50,
                       diamonds = 300, first_bonus = 100, bonus = 10 },
    pack_of_diamonds { id = 3, name = 8600105, icon = "Pay/diamonds_3", price = 9.99, exp = 100,
                       diamonds = 680, first_bonus = 100, bonus = 15 },
    pack_of_diamonds { id = 4, name = 8600106, icon = "Pay/diamonds_4", price = 49.99, exp = 500,
                       diamonds = 3600, first_bonus = 100, bonus = 20 },
    daily_card { id = 13, type = new_card, name = 8600107, icon = "Pay/card_new", price = 1.99, exp = 20,
                 diamonds = 100, days = 30, diamonds_per_day = 40 },
}

function game.PAYLIST() return { paylist = goods } end
on_enter("PAYLIST")

-- ---- Investment plans, which are bought once and pay out in steps, as the player makes progress
local function new_plan(id, progress) -- `state` is 1 once it is bought; `getStateList` contains 1 for each collected step
    return { tabId = id, state = 0, actualNum = progress, loopCount = 1, getStateList = { 0, 0 } }
end

local plans = { new_plan(1, 4), new_plan(2, 40), new_plan(3, 150) }

on_newcomer(function()
    for _, plan in ipairs(plans) do plan.actualNum = 0 end
end)

local days_signed_in, level, diamonds_spent = table.unpack(plans)

local function set_progress(plan, number)
    if plan.actualNum == number then return end
    plan.actualNum = number
    push("INVESTPLANLIST", { planList = { plan } })
end

every_second(function() set_progress(level, player.level) end)

on_deed(function(deed, times)
    if deed == "sign in" then set_progress(days_signed_in, days_signed_in.actualNum + 1) end
    if deed == "spend" then set_progress(diamonds_spent, diamonds_spent.actualNum + times) end
end)

function game.ALLINVESTPLAN() return { code = 0, result = { planList = plans } } end
on_enter("ALLINVESTPLAN")

function gm.investplan() -- resets all plans to unpaid
    for _, plan in ipairs(plans) do
        plan.state = 0
        plan.getStateList = { 0, 0 }
    end
    push("INVESTPLANLIST", { planList = plans })
end

function game.BUYINVESTPLAN(msg)
    local plan = find(plans, "tabId", msg.planId)
    if not plan or plan.state ~= 0 then return refuse() end
    return { code = 0, planId = msg.planId }
end

function game.INVESTPLANRECEIVE(msg)
    for _, plan in ipairs(plans) do
        for place, id in ipairs(tables.InvestPlan[plan.tabId].TaskIDList) do
            local task = tables.InvestPlanTask[id]
            local is_available = plan.state == 1 and plan.getStateList[place] == 0 and plan.actualNum >= task.TaskValue1
            if id == msg.taskId and is_available then
                plan.getStateList[place] = 1
                push("INVESTPLANLIST", { planList = { plan } })
                return gains { [task.Items[1].ItemId] = task.Items[1].ItemNum }
            end
        end
    end
    return refuse()
end

-- ---- Rewards for payments per day and per week
local week = 7 * 86400
local today = {
    curDay = 1,
    lastDay = 0, -- 1 if something was paid today
    bigDays = 2, -- number of days with payments since the last big reward
    curBigTabId = 1,
}

local function daily_step(sum, items) -- `items` are the reward for paying this sum in a day
    local list = {}
    for place, item in ipairs(items) do list[place] = { iid = item[1], num = item[2] } end
    return { name = "Spend ¥" .. sum, pni = "Pay/goal", pn = sum, il = list }
end

local steps = {
    daily_step(1, { { DIAMONDS, 50 }, { GREAT_SCROLL, 1 } }),
    daily_step(10, { { DIAMONDS, 200 }, { GREAT_SCROLL, 3 }, { DUST, 100 } }),
    daily_step(50, { { DIAMONDS, 1000 }, { HERO_TOKEN, 1 }, { 40021, 20 } }), -- 40021: fragments of a hero
}
local big_reward = { name = "Spend on three days", day = 3, iid = HERO_TOKEN, inum = 5 }

local paid_today = 0
local taken = { 0, 0, 0 } -- 1 for each of the steps whose reward was collected today

on_newcomer(function()
    today.bigDays = 0
    player.recharge.rechargeRmb = 0
end)

local goals = {} -- for the payments of a week; `status` is 1 once a goal is reached, and 2 once its reward was collected
for id, sum in ipairs { 5, 20, 100 } do
    goals[id] = {
        chargetabid = id, describeid = 8600110 + id, status = 0, needchargenum = sum, curchargenum = 0,
        awarditemid = DIAMONDS, awarditemnum = sum * 20,
    }
end

function game.DAILYPAYINFO()
    local days = math.min(today.bigDays, big_reward.day) -- further days count towards the next big reward
    local info = copy(today, { remaintime = rest_of_day(), bigDays = days })
    local current = { tabDay = 1, realDay = 1, payNum = paid_today, getStatus = taken }
    return { code = 0, result = { info = info, cur = current, big = big_reward, dlist = steps } }
end
on_enter("DAILYPAYINFO")

function game.DAILYPAYRECEIVE(msg)
    local place = msg.index + 1
    if taken[place] ~= 0 or paid_today < steps[place].pn then return refuse() end
    taken[place] = 1
    push("DAILYPAYINFO", game.DAILYPAYINFO())
    local won = {}
    for _, item in ipairs(steps[place].il) do won[item.iid] = item.num end
    return gains(won)
end

function game.DAILYPAYRECEIVEBIG()
    if today.bigDays < big_reward.day then return refuse() end
    today.bigDays = today.bigDays - big_reward.day
    push("DAILYPAYINFO", game.DAILYPAYINFO())
    return gains { [big_reward.iid] = big_reward.inum }
end

function game.UNLIMITCHARGEINFO() return { code = 0, unlimitchargeinfo = { refreshtime = time_left(0, week), infos = goals } } end
on_enter("UNLIMITCHARGEINFO")

function game.UNLIMITCHARGEAWARD(msg)
    local goal = find(goals, "chargetabid", msg.tabId)
    if not goal or goal.status ~= 1 then return refuse() end
    goal.status = 2
    local answer = gains { [goal.awarditemid] = goal.awarditemnum }
    answer.chargetabid = msg.tabId
    answer.status = 2
    return answer
end

local this_week = now() // week

every_day(function()
    today.curDay = today.curDay + 1
    today.lastDay = 0
    paid_today = 0
    taken = { 0, 0, 0 }
    push("DAILYPAYINFO", game.DAILYPAYINFO())
    if now() // week == this_week then return end
    this_week = now() // week
    for _, goal in ipairs(goals) do
        goal.curchargenum = 0
        goal.status = 0
    end
    push("UNLIMITCHARGEINFO", game.UNLIMITCHARGEINFO())
end)

-- ---- Daily diamonds for cards, and daily gifts for VIP levels
local cards = { smallCard = goods[1], bagCard = goods[2], newCard = goods[7] } -- by the field of player.recharge with their days

every_day(function()
    for name, card in pairs(cards) do
        local recharge = player.recharge
        if recharge[name] > 0 then
            recharge[name] = recharge[name] - 1
            set_player("recharge", recharge)
            send_letter("Your card", "These are today's diamonds.", "The Council", { { DIAMONDS, card.Value2 } })
        end
    end
    local gifts = {}
    for place, item in ipairs(tables.Vip[player.vip].VipRewards or {}) do gifts[place] = { item.VipRewards, item.Num } end
    if gifts[1] then send_letter("VIP " .. player.vip, "For our good customers, as every day.", "The Council", gifts) end
end)

-- ---- Orders
local orders = 0 -- number of all orders so far
local ordered = {} -- the code of the goods by order

local function plan_of(code)
    for _, plan in ipairs(plans) do
        if tables.InvestPlan[plan.tabId].PayId == code then return plan end
    end
end

local plan_price = 6.99

local function price_of(code)
    local goods_entry = find(goods, "GoodCode", code)
    return goods_entry and goods_entry.Rmb or pack_price(code) or plan_price
end

function game.GET_PAYINFO(msg)
    local plan = plan_of(msg.goodsid)
    if plan and plan.state ~= 0 or not pack_is_left(msg.goodsid) then return refuse(1015) end -- it cannot be bought again
    orders = orders + 1
    ordered[orders] = msg.goodsid
    return {
        code = 0, goodsid = msg.goodsid, paytype = msg.paytype, sum = price_of(msg.goodsid),
        payinfo = "order-" .. orders, payid = orders,
    }
end

-- The result of a payment, as the client shows it. Nothing is shown for a payment that was already handled.
local paid_result, cancelled_result, repeated_result = 1, 2, 3

function game.PAYINFOSTATE(msg)
    local order = tonumber(msg.payid)
    local code = ordered[order]
    if not code then return push("PAYBACK", { code = repeated_result }) end
    if msg.state ~= "1" then return push("PAYBACK", { code = cancelled_result }) end
    ordered[order] = nil -- the client may report the same payment twice
    paid(code, order)
end

-- ---- A successful payment
local function gain_vip(exp) -- adds VIP experience and raises the level
    set_player("vipExp", player.vipExp + exp)
    while tables.Vip[player.vip + 1] and player.vipExp >= tables.Vip[player.vip + 1].Exp do set_player("vip", player.vip + 1) end
end

local function bonus_for(pack) -- returns the percentage, which is higher for the first purchase
    local bought_packs = player.recharge.doublePay
    for _, code in ipairs(bought_packs) do
        if code == pack.GoodCode then return pack.Value2 end
    end
    table.insert(bought_packs, pack.GoodCode)
    return pack.Value1
end

local function deliver_goods(goods_entry) -- adds the diamonds of a pack or card, and the days of a card
    local bonus = goods_entry.Type == diamond_pack and bonus_for(goods_entry) or 0
    set_player("diamond", player.diamond + goods_entry.BaseDiamond * (100 + bonus) // 100)
    local recharge = player.recharge
    for name, card in pairs(cards) do
        if card == goods_entry then recharge[name] = recharge[name] + card.Value1 end
    end
end

local function activate_plan(plan)
    plan.state = 1
    push("INVESTPLANLIST", { planList = { plan } })
end

local function send_first_gift()
    local gifts = {}
    for place, item in ipairs(config.fpitemid) do gifts[place] = { item, config.fpitemnum[place] } end
    send_letter("Thank you!", "This comes with your first payment.", "The Council", gifts)
end

local function count_payment(amount) -- for the rewards per day and per week
    paid_today = paid_today + amount
    if paid_today >= 1 and today.lastDay == 0 then
        today.lastDay = 1
        today.bigDays = today.bigDays + 1
    end
    for _, goal in ipairs(goals) do
        goal.curchargenum = math.min(goal.needchargenum, goal.curchargenum + amount)
        if goal.status == 0 and goal.curchargenum == goal.needchargenum then goal.status = 1 end
    end
    push("DAILYPAYINFO", game.DAILYPAYINFO())
    push("UNLIMITCHARGEINFO", game.UNLIMITCHARGEINFO())
end

function paid(code, order)
    local goods_entry = find(goods, "GoodCode", code)
    local plan = plan_of(code)
    local price = price_of(code)
    local _, pack_exp = pack_price(code)
    gain_vip(goods_entry and goods_entry.VipExp or pack_exp or 0)
    deliver_pack(code)
    if goods_entry then deliver_goods(goods_entry) end
    if plan then activate_plan(plan) end
    local recharge = player.recharge
    if recharge.firstPay == 0 then send_first_gift() end
    recharge.firstPay = 1
    recharge.rechargeRmb = recharge.rechargeRmb + math.ceil(price)
    set_player("recharge", recharge)
    count_payment(math.ceil(price))
    push("PAYBACK", { code = paid_result, diamond = 0, vipexp = 0 })
    push("PAYSUCCESSINFO", { payid = tostring(order or 0), sum = price, currency = "USD" })
end
