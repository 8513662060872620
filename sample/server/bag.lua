-- The player's items. The client updates its counts only on Add_ONEITEM, which contains the new total, and DEL_ITEM.

items = { -- count by item; gold, diamonds and hearts are fields of the player instead
    [ARENA_TICKET] = 20, [LUCKY_COIN] = 20, [SHINING_COIN] = 20, [HERO_EXP] = 200000, [GRADE_STONE] = 20000, [PLAIN_SCROLL] = 20,
    [GREAT_SCROLL] = 20, [ORB] = 50, [BLESSING] = 50, [DUST] = 2000, [SOUL_STONE] = 1000, [GUILD_COIN] = 5000, [TASK_LETTER] = 5,
    [SEALED_LETTER] = 5, [21] = 10, [PET_FOOD] = 500, [PET_SOUL] = 200, [HERO_TOKEN] = 20, [CHAMPION_COIN] = 100,
    [BUILDING_STONE] = 5000, [BOSS_TICKET] = 10, [ISLAND_STAMINA] = 20, [CAMP_TOKEN] = 20,
    -- Bags, boxes and chests
    [3301] = 3, [3302] = 3, [3303] = 1, [3304] = 1, [3401] = 2,
    -- Fragments of heroes and artifacts
    [2003] = 30, [2004] = 45, [FIVE_STAR_FRAGMENT] = 80, [40021] = 35, [41003] = 12, [40900] = 45,
    -- Equipment
    [20001] = 6, [20002] = 6, [20101] = 9, [20102] = 9, [20103] = 9, [20104] = 9, [20501] = 3, [20502] = 3, [20503] = 3,
    [20504] = 3, [20201] = 2, [20202] = 1, [20203] = 1, [20204] = 1, [20301] = 1,
    -- Artifacts
    [30101] = 3, [30201] = 2, [30301] = 1, [30402] = 1,
}
on_newcomer(function() items = { [HERO_EXP] = 500, [PLAIN_SCROLL] = 3 } end)
local player_fields = { [GOLD] = "gold", [DIAMONDS] = "diamond", [HEART] = "friendPoint" } -- where these items are counted

function item_count(tabId)
    local field = player_fields[tabId]
    if field then return player[field] end
    return items[tabId] or 0
end

function add_item(tabId, count) -- a negative count takes items away
    local total = item_count(tabId) + count
    local field = player_fields[tabId]
    if field then
        set_player(field, total)
    elseif total > 0 then
        items[tabId] = total
        push("Add_ONEITEM", { tabId = tabId, num = total })
    else
        items[tabId] = nil
        push("DEL_ITEM", { tabId = tabId })
    end
end

-- The ids of the error texts for missing items.
local missing_texts = { [GOLD] = 51, [DIAMONDS] = 52, [HERO_EXP] = 8100971, [GRADE_STONE] = 8100972 }
local other_missing_text = 54

-- Takes the items { [item] = count } from the player. Returns false, and takes nothing, if one is missing or a count is negative
-- or fractional.
function pay(costs)
    for tabId, count in pairs(costs) do
        local is_valid = math.type(count) == "integer" and count >= 0
        if not is_valid or item_count(tabId) < count then return fail_with(missing_texts[tabId] or other_missing_text) end
    end
    for tabId, count in pairs(costs) do add_item(tabId, -count) end
    local diamonds = costs[DIAMONDS] or 0
    if diamonds > 0 then did("spend", diamonds) end
    return true
end

-- Gives the items { [item] = count } to the player, and adds them to the response as "idList" and "numList".
function reward(answer, won)
    answer.idList = {}
    answer.numList = {}
    for tabId in pairs(won) do answer.idList[#answer.idList + 1] = tabId end
    table.sort(answer.idList)
    for index, tabId in ipairs(answer.idList) do
        answer.numList[index] = won[tabId]
        add_item(tabId, won[tabId])
    end
    return answer
end

-- Gives the items { [item] = count } to the player, and returns a response with "itemIdList" and "itemNumList".
function gains(won)
    local answer = reward({}, won)
    return { code = 0, itemIdList = answer.idList, itemNumList = answer.numList }
end

-- Gives the player one of the reward cards that are shown after a fight. Returns the fields of the response.
function draw_card(cards)
    local drawn = dice(#cards)
    add_item(cards[drawn].tabId, cards[drawn].num)
    return { rewardIndex = drawn - 1, reward = cards }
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
    add_item(GOLD, price * msg.num)
    return { code = 0, gold = price * msg.num, itemId = msg.tabId }
end

function game.USEITEM(msg)
    local item = tables.Item[msg.itemId]
    if not item or not item.ClassValue1 or msg.itemNum < 1 or not pay { [msg.itemId] = msg.itemNum } then return refuse() end
    add_item(item.ClassValue1, item.ClassValue2 * msg.itemNum)
    return { code = 0, itemId = msg.itemId, itemNum = msg.itemNum }
end
