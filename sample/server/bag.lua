-- Counts change only through Add_ONEITEM, with the new total, and DEL_ITEM.

items = { [1] = 20, [2] = 5 } -- how many of which

function add_item(tabId, count)
    local total = (items[tabId] or 0) + count
    items[tabId] = total > 0 and total or nil
    if total > 0 then push("Add_ONEITEM", { tabId = tabId, num = total }) else push("DEL_ITEM", { tabId = tabId }) end
end

function game.INIT_ALL_ITEMLIST()
    local list = {}
    for tabId, num in pairs(items) do list[#list + 1] = { tabId = tabId, num = num } end
    table.sort(list, function(a, b) return a.tabId < b.tabId end)
    return { code = 0, itemList = list }
end

function game.SELL_ITEM(msg)
    if msg.num < 1 or (items[msg.tabId] or 0) < msg.num then return refuse(1) end
    local gold = 10 * msg.num
    add_item(msg.tabId, -msg.num)
    set_player("gold", player.gold + gold)
    return { code = 0, gold = gold, itemId = msg.tabId }
end

function game.USEITEM(msg)
    if msg.itemNum < 1 or (items[msg.itemId] or 0) < msg.itemNum then return refuse(1) end
    add_item(msg.itemId, -msg.itemNum)
    return { code = 0, itemId = msg.itemId, itemNum = msg.itemNum }
end
