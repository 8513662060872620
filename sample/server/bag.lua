-- The player's items. The client updates its counts only on Add_ONEITEM, which contains the new total, and DEL_ITEM.

items = { -- count by item; gold, diamonds and hearts are fields of the player instead
    [3] = 20, [4] = 20, [5] = 20, [6] = 200000, [7] = 20000, [8] = 20, [9] = 20, [10] = 50, [11] = 50, [12] = 2000, [13] = 1000,
    [16] = 5000, [17] = 5, [18] = 5, [21] = 10, [24] = 500, [25] = 200, [31] = 20, [35] = 100, [37] = 5000, [38] = 10, [39] = 20,
    [2003] = 30, [2004] = 45, [2005] = 80, [3301] = 3, [3302] = 3, [3303] = 1, [3304] = 1, [3401] = 2, [40021] = 35,
    [41003] = 12, [40900] = 45, [303009] = 20,
    [20001] = 6, [20002] = 6, [20101] = 9, [20102] = 9, [20103] = 9, [20104] = 9, [20501] = 3, [20502] = 3, [20503] = 3, [20504] = 3,
    [20201] = 2, [20202] = 1, [20203] = 1, [20204] = 1, [20301] = 1, [30101] = 3, [30201] = 2, [30301] = 1, [30402] = 1,
}
on_newcomer(function() items = { [6] = 500, [8] = 3 } end)
local purse = { [1] = "gold", [2] = "diamond", [14] = "friendPoint" }

function item_count(tabId) return purse[tabId] and player[purse[tabId]] or items[tabId] or 0 end

function add_item(tabId, count)
    local total = item_count(tabId) + count
    if purse[tabId] then return set_player(purse[tabId], total) end
    items[tabId] = total > 0 and total or nil
    if total > 0 then push("Add_ONEITEM", { tabId = tabId, num = total }) else push("DEL_ITEM", { tabId = tabId }) end
end

-- Takes the items { [item] = count } from the player. Returns false, and takes nothing, if one is missing or a count is negative
-- or fractional.
local missing_texts = { 51, 52, [6] = 8100971, [7] = 8100972 } -- ids of the error texts, by item; 54 for all others

function pay(costs)
    for tabId, count in pairs(costs) do
        local is_valid = math.type(count) == "integer" and count >= 0
        if not is_valid or item_count(tabId) < count then return fail_with(missing_texts[tabId] or 54) end
    end
    for tabId, count in pairs(costs) do add_item(tabId, -count) end
    if (costs[2] or 0) > 0 then did("spend", costs[2]) end
    return true
end

function reward(answer, won)
    answer.idList, answer.numList = {}, {}
    for tabId in pairs(won) do answer.idList[#answer.idList + 1] = tabId end
    table.sort(answer.idList)
    for index, tabId in ipairs(answer.idList) do
        answer.numList[index] = won[tabId]
        add_item(tabId, won[tabId])
    end
    return answer
end

-- Gives the player one of the reward cards that are shown after a fight. Returns the fields of the response.
function draw_card(cards)
    local drawn = dice(#cards)
    add_item(cards[drawn].tabId, cards[drawn].num)
    return { rewardIndex = drawn - 1, reward = cards }
end

function gains(won) -- like reward(), but the response calls the lists "itemIdList" and "itemNumList"
    local answer = reward({}, won)
    return { code = 0, itemIdList = answer.idList, itemNumList = answer.numList }
end

function game.INIT_ALL_ITEMLIST()
    local list = {}
    for tabId, num in pairs(items) do -- a saved world may contain items that the table no longer has
        if tables.Item[tabId] then list[#list + 1] = { tabId = tabId, num = num } end
    end
    table.sort(list, function(a, b) return a.tabId < b.tabId end)
    return { code = 0, itemList = list }
end
on_enter("INIT_ALL_ITEMLIST")

function game.SELL_ITEM(msg)
    local price = tables.Item[msg.tabId] and tables.Item[msg.tabId].Price or 0
    if price == 0 or msg.num < 1 or not pay { [msg.tabId] = msg.num } then return refuse() end
    add_item(1, price * msg.num)
    return { code = 0, gold = price * msg.num, itemId = msg.tabId }
end

function game.USEITEM(msg)
    local item = tables.Item[msg.itemId]
    if not item or not item.ClassValue1 or msg.itemNum < 1 or not pay { [msg.itemId] = msg.itemNum } then return refuse() end
    add_item(item.ClassValue1, item.ClassValue2 * msg.itemNum)
    return { code = 0, itemId = msg.itemId, itemNum = msg.itemNum }
end
