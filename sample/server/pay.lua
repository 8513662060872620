-- Goods for money, and rewards for payments. No real money is involved: the client's stand-in for the phone asks whether a
-- payment succeeds. paid("pack_2") simulates a successful one.

local function good(id, kind, price, diamonds, bonus, repeat_bonus, exp, icon, name)
    return {
        ID = id, GoodCode = (kind == 0 and "pack_" or "card_") .. id, ChannelID = 0, Type = kind, Name = name, Icon = icon,
        Rmb = price, BaseDiamond = diamonds, Value1 = bonus, Value2 = repeat_bonus, VipExp = exp,
    }
end

local goods = {
    good(11, 1, 4.99, 300, 30, 100, 50, "Pay/card_small", 8600101),
    good(12, 2, 14.99, 900, 30, 300, 150, "Pay/card_big", 8600102),
    good(1, 0, 0.99, 60, 100, 0, 10, "Pay/diamonds_1", 8600103),
    good(2, 0, 4.99, 300, 100, 10, 50, "Pay/diamonds_2", 8600104),
    good(3, 0, 9.99, 680, 100, 15, 100, "Pay/diamonds_3", 8600105),
    good(4, 0, 49.99, 3600, 100, 20, 500, "Pay/diamonds_4", 8600106),
    good(13, 8, 1.99, 100, 30, 40, 20, "Pay/card_new", 8600107),
}

function game.PAYLIST() return { paylist = goods } end
on_enter("PAYLIST")

-- ---- Investment plans, which are bought once and pay out in steps
local plans = {}
for id, progress in ipairs { 4, 40, 150 } do
    plans[id] = { tabId = id, state = 0, actualNum = progress, loopCount = 1, getStateList = { 0, 0 } }
end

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
    for _, plan in ipairs(plans) do plan.state, plan.getStateList = 0, { 0, 0 } end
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
            if id == msg.taskId and plan.state == 1 and plan.getStateList[place] == 0 and plan.actualNum >= task.TaskValue1 then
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
local today = { curDay = 1, lastDay = 0, bigDays = 2, curBigTabId = 1 } -- lastDay: 1 if something was paid today
local steps = {
    { name = "Spend ¥1", pni = "Pay/goal", pn = 1, il = { { iid = 2, num = 50 }, { iid = 9, num = 1 } } },
    { name = "Spend ¥10", pni = "Pay/goal", pn = 10, il = { { iid = 2, num = 200 }, { iid = 9, num = 3 }, { iid = 12, num = 100 } } },
    { name = "Spend ¥50", pni = "Pay/goal", pn = 50, il = { { iid = 2, num = 1000 }, { iid = 31, num = 1 }, { iid = 40021, num = 20 } } },
}

local paid_today = 0
local taken = { 0, 0, 0 } -- 1 for each of the steps whose reward was collected today
on_newcomer(function() today.bigDays, player.recharge.rechargeRmb = 0, 0 end)
local goals = {} -- for the payments of a week
for id, need in ipairs { 5, 20, 100 } do
    goals[id] = {
        chargetabid = id, describeid = 8600110 + id, status = 0, needchargenum = need, curchargenum = 0,
        awarditemid = 2, awarditemnum = need * 20,
    }
end

function game.DAILYPAYINFO()
    today.remaintime = rest_of_day()
    return { code = 0, result = { info = today, cur = { tabDay = 1, realDay = 1, payNum = paid_today, getStatus = taken },
                                  big = { name = "Spend on three days", day = 3, iid = 31, inum = 5 }, dlist = steps } }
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
    if today.bigDays < 3 then return refuse() end
    today.bigDays = 0
    push("DAILYPAYINFO", game.DAILYPAYINFO())
    return gains { [31] = 5 }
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
    for _, goal in ipairs(goals) do goal.curchargenum, goal.status = 0, 0 end
    push("UNLIMITCHARGEINFO", game.UNLIMITCHARGEINFO())
end)

-- ---- Daily diamonds for cards, and daily gifts for VIP levels
local cards = { smallCard = goods[1], bagCard = goods[2], newCard = goods[7] }

every_day(function()
    for name, card in pairs(cards) do
        local recharge = player.recharge -- contains the remaining days of each card
        if recharge[name] > 0 then
            recharge[name] = recharge[name] - 1
            set_player("recharge", recharge)
            send_letter("Your card", "These are today's diamonds.", "The Council", { { 2, card.Value2 } })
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

local function price_of(code)
    local goods_entry = find(goods, "GoodCode", code)
    return goods_entry and goods_entry.Rmb or pack_price(code) or 6.99
end

function game.GET_PAYINFO(msg)
    local plan = plan_of(msg.goodsid)
    if plan and plan.state ~= 0 or not pack_is_left(msg.goodsid) then return refuse(1015) end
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

local function deliver_goods(goods_entry) -- adds the diamonds, with a bonus that is higher for the first purchase
    local recharge = player.recharge
    local is_pack, is_first = goods_entry.Type == 0, true
    for _, code in ipairs(recharge.doublePay) do is_first = is_first and code ~= goods_entry.GoodCode end
    local bonus = not is_pack and 0 or is_first and goods_entry.Value1 or goods_entry.Value2
    set_player("diamond", player.diamond + goods_entry.BaseDiamond * (100 + bonus) // 100)
    if is_pack and is_first then table.insert(recharge.doublePay, goods_entry.GoodCode) end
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
    if paid_today >= 1 and today.lastDay == 0 then today.lastDay, today.bigDays = 1, today.bigDays + 1 end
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
