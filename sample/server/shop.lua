-- The shops. Sold goods are not available again until the shop is restocked.

local shops = {}
local kinds = 7 -- number of shops; the last one is restocked every month

local function goods_of(kind)
    local ids = {}
    for id, row in pairs(tables.RandomShop) do
        if row.Type == kind then ids[#ids + 1] = id end
    end
    table.sort(ids)
    return ids, table.concat(ids, " ")
end

local function restock(kind)
    local goods, all = goods_of(kind)
    for place, id in ipairs(goods) do goods[place] = { tabId = id, sellOut = 0, starttime = 0 } end
    if kind == 1 then while #goods > 10 do table.remove(goods, math.random(#goods)) end end
    shops[kind] = { goods = goods, all = all, next_free = (kind == 1 or kind == 3) and now() + 7200 or nil }
end

for kind = 1, kinds do restock(kind) end

local function month_of(time) return os.date("!%Y-%m", time) end -- in UTC, like the servers' days

local month = month_of(now())
local seen -- the last shop that the player has opened, which may still be open

every_day(function() -- restocks the shops without a countdown
    local this_month = month_of(now())
    for kind, shop in ipairs(shops) do
        if not shop.next_free and (kind < kinds or this_month ~= month) then restock(kind) end
    end
    month = this_month
    if seen then push("SHOPINFO", game.SHOPINFO { shopType = seen }) end
end)

local function wait_for(shop) return math.max(0, (shop.next_free or 0) - now()) end

function game.SHOPINFO(msg)
    if not shops[msg.shopType] then return refuse() end
    local _, all = goods_of(msg.shopType)
    if shops[msg.shopType].all ~= all then restock(msg.shopType) end -- the table has changed since the world was saved
    local shop = shops[msg.shopType]
    seen = msg.shopType
    return { code = 0, shopType = msg.shopType, refTime = wait_for(shop), refCostId = config.shoprefcostid[msg.shopType],
             refCostNum = config.shoprefcostnum[msg.shopType], sellList = shop.goods }
end

function game.SHOPREFRESH(msg)
    local shop = shops[msg.shopType]
    if not shop then return refuse() end
    local free = shop.next_free and is_over(shop.next_free)
    local price = { [config.shoprefcostid[msg.shopType]] = config.shoprefcostnum[msg.shopType] }
    if not free and not pay(price) then return refuse() end
    restock(msg.shopType)
    push("SHOPINFO", game.SHOPINFO(msg))
    return { code = 0 }
end

function game.SHOPBUY(msg)
    local goods = shops[msg.shopType] and shops[msg.shopType].goods[msg.index + 1]
    local row, count = tables.RandomShop[msg.tabId], msg.num or 1
    if not goods or goods.tabId ~= msg.tabId or count < 1 or goods.sellOut + count > row.BuyNumber then return refuse() end
    if not pay { [row.Currency] = row.Price * count } then
        return { code = 520, codeParam = tostring(tables.Item[row.Currency].Name) }
    end
    goods.sellOut = goods.sellOut + count
    add_item(row.ItemID, row.Bundle * count)
    return { code = 0, shopType = msg.shopType, index = msg.index, tabId = msg.tabId,
             itemId = row.ItemID, itemNum = row.Bundle * count }
end
