-- The shops. Sold goods are not available again until the shop is restocked.

local shops = {} -- see restock()
local market, coin_shop, monthly_shop = 1, 3, 7 -- kinds of shops, as in the table RandomShop
local kinds = 7 -- number of shops
local market_size = 10 -- the market offers a random selection of its goods

local function goods_of(kind) -- returns the ids of all goods, as a list and as text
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
    while kind == market and #goods > market_size do table.remove(goods, math.random(#goods)) end
    shops[kind] = { goods = goods, all = all }
    -- These shops can be restocked for free from this time on. The others are restocked automatically.
    if kind == market or kind == coin_shop then shops[kind].next_free = now() + 7200 end
end

for kind = 1, kinds do restock(kind) end

local function month_of(time) return os.date("!%Y-%m", time) end -- in UTC, like the servers' days

local month = month_of(now())
local seen -- the last shop that the player has opened, which may still be open

every_day(function() -- restocks the shops without a countdown
    local this_month = month_of(now())
    for kind, shop in ipairs(shops) do
        local is_due = kind ~= monthly_shop or this_month ~= month
        if not shop.next_free and is_due then restock(kind) end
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
    return {
        code = 0, shopType = msg.shopType, sellList = shop.goods, refTime = wait_for(shop),
        refCostId = config.shoprefcostid[msg.shopType], refCostNum = config.shoprefcostnum[msg.shopType],
    }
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
    local shop = shops[msg.shopType]
    local goods = shop and shop.goods[msg.index + 1]
    local row = tables.RandomShop[msg.tabId]
    local count = msg.num or 1
    if not goods or goods.tabId ~= msg.tabId or count < 1 or goods.sellOut + count > row.BuyNumber then return refuse() end
    if not pay { [row.Currency] = row.Price * count } then
        return { code = 520, codeParam = tostring(tables.Item[row.Currency].Name) }
    end
    goods.sellOut = goods.sellOut + count
    local item_total = row.Bundle * count
    add_item(row.ItemID, item_total)
    return {
        code = 0, shopType = msg.shopType, index = msg.index, tabId = msg.tabId, itemId = row.ItemID, itemNum = item_total,
    }
end
