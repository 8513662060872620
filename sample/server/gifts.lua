-- The golden touch, gifts for time spent online, and the gift for new players.

-- ---- The golden touch: gold for free, and more for diamonds. Each of the three options can be used once every eight hours.
local pause = 8 * 3600
local prices = { 0, config.fingercost2, config.fingercost3 } -- in diamonds, by option
local taken = { 0, 0, 0 } -- 1 for each option that was used
local comes_back = now() + pause -- when all options are available again

function game.GOLDFINGERINFO()
    if comes_back <= now() then
        taken = { 0, 0, 0 }
        comes_back = now() + pause
    end
    return { goldFingerTime = comes_back - now(), goldFingerInfo = taken }
end
on_enter("GOLDFINGERINFO")

every_second(function()
    if comes_back <= now() then push("GOLDFINGERINFO", game.GOLDFINGERINFO()) end
end)

function game.GOLDFINGER(msg)
    local option = msg.type + 1
    if taken[option] ~= 0 then return refuse() end
    if not pay { [DIAMONDS] = prices[option] } then return refuse() end
    local vip = tables.Vip[player.vip] or {}
    local bonus = vip.GoldValue or 0
    local gold = math.floor(tables.GoldFinger[player.level]["Num" .. option] * (1 + bonus) + 0.5)
    taken[option] = 1
    add_item(GOLD, gold)
    push("GOLDFINGERINFO", game.GOLDFINGERINFO())
    return { code = 0, gold = gold }
end

-- ---- Arena tickets for time spent online. Each gift of a day takes longer than the previous one and contains more.
local gift = { timeGiftId = 1, itemId = ARENA_TICKET, itemNum = 1 }
local ready = now() + 20 -- when the gift can be collected

function game.TIMEGIFTINFO() return { timeGifeInfo = copy(gift, { timeGiftTime = math.max(0, ready - now()) }) } end
on_enter("TIMEGIFTINFO")

local function prepare(tickets, seconds)
    gift.timeGiftId = gift.timeGiftId + 1
    gift.itemNum = tickets
    ready = now() + seconds
    push("TIMEGIFTINFO", game.TIMEGIFTINFO())
end

function game.GETTIMEGIFT(msg)
    if msg.timeGiftId ~= gift.timeGiftId or not is_over(ready) then return refuse() end
    local count = gift.itemNum
    add_item(ARENA_TICKET, count)
    prepare(count + 1, 60 * (count + 1))
    return { code = 0, itemId = ARENA_TICKET, itemNum = count }
end

every_day(function() prepare(1, 20) end)

-- ---- The new player's gift
-- Iris has already received it. new_player() offers it to her again.
local welcome = {
    newplayergiftflag = 1, -- whether the player has received the gift
    itemIdList = { DIAMONDS, GOLD, GREAT_SCROLL, PLAIN_SCROLL, 40021 }, -- the last item is a fragment of a hero
    itemNumList = { 300, 50000, 2, 10, 10 },
}

on_newcomer(function()
    welcome = {
        newplayergiftflag = 0,
        itemIdList = { DIAMONDS, GOLD, PLAIN_SCROLL, HERO_EXP, GRADE_STONE },
        itemNumList = { 100, 3000, 2, 300, 20 },
    }
end)

function game.NEWPLAYERGIFTINFO() return welcome end
on_enter("NEWPLAYERGIFTINFO")

function new_player()
    welcome.newplayergiftflag = 0
    push("NEWPLAYERGIFTINFO", welcome)
end

function game.RECEIVENEWPLAYERGIFT()
    if welcome.newplayergiftflag ~= 0 then return refuse() end
    welcome.newplayergiftflag = 1
    local won = {}
    for place, item in ipairs(welcome.itemIdList) do won[item] = welcome.itemNumList[place] end
    local answer = gains(won)
    answer.newplayergiftflag = 1
    return answer
end
