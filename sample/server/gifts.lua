-- Gold three times a day, and what a new player finds in the city.

local prices, taken, comes_back = { 0, config.fingercost2, config.fingercost3 }, { 0, 0, 0 }, now() + 8 * 3600

function game.GOLDFINGERINFO()
    if comes_back <= now() then taken, comes_back = { 0, 0, 0 }, now() + 8 * 3600 end
    return { goldFingerTime = comes_back - now(), goldFingerInfo = taken }
end
on_enter("GOLDFINGERINFO")
every_second(function()
    if comes_back <= now() then push("GOLDFINGERINFO", game.GOLDFINGERINFO()) end
end)
function game.GOLDFINGER(msg)
    local option = msg.type + 1
    if taken[option] ~= 0 then return refuse() end
    if not pay { [2] = prices[option] } then return refuse() end
    local bonus = tables.Vip[player.vip] and tables.Vip[player.vip].GoldValue or 0
    local gold = math.floor(tables.GoldFinger[player.level]["Num" .. option] * (1 + bonus) + 0.5)
    taken[option] = 1
    add_item(1, gold)
    push("GOLDFINGERINFO", game.GOLDFINGERINFO())
    return { code = 0, gold = gold }
end

-- Iris has been here for a while, and has hers: new_player() lets her find it again.
local gift = { newplayergiftflag = 1, itemIdList = { 2, 1, 9, 8, 40021 }, itemNumList = { 300, 50000, 2, 10, 10 } }

on_newcomer(function() gift = { newplayergiftflag = 0, itemIdList = { 2, 1, 8, 6, 7 }, itemNumList = { 100, 3000, 2, 300, 20 } } end)

function game.NEWPLAYERGIFTINFO() return gift end
on_enter("NEWPLAYERGIFTINFO")
function new_player()
    gift.newplayergiftflag = 0
    push("NEWPLAYERGIFTINFO", gift)
end
function game.RECEIVENEWPLAYERGIFT()
    if gift.newplayergiftflag ~= 0 then return refuse() end
    gift.newplayergiftflag = 1
    local won = {}
    for place, item in ipairs(gift.itemIdList) do won[item] = gift.itemNumList[place] end
    local answer = gains(won)
    answer.newplayergiftflag = 1
    return answer
end
