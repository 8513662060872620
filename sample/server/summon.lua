-- Summoning heroes. The number of stars is drawn first, then a random hero with that many stars.

-- Returns a random type of hero for which fits(row) is true, or nil. Heroes that can only be fused are left out.
function draw_hero(fits)
    local kinds = {}
    for id, kind in pairs(tables.Hero) do
        if kind.Star <= 5 and not tables.HeroFormula[id] and fits(kind) then kinds[#kinds + 1] = id end
    end
    table.sort(kinds)
    return kinds[1] and kinds[dice(#kinds)]
end

-- Numbers of stars, which are drawn from a bag. An empty bag is refilled from `lots`, so that rare heroes come regularly.
local lots = { plain = { 5, 4, 4, 4, 4, 3, 3, 2, 2, 1 }, great = { 5, 5, 4, 4, 4, 4, 4, 4, 3, 3 } }
local bags = { plain = {}, great = {} }

on_newcomer(function() -- the first draws give a new player a good team
    bags.plain = { 5, 5, 4, 4 }
    bags.great = { 5 }
end)

local function draw_stars(kind)
    if #bags[kind] == 0 then bags[kind] = copy(lots[kind]) end
    return table.remove(bags[kind], dice(#bags[kind]))
end

function gain_hero(tabId)
    local hero = add_hero(tabId)
    becomes(hero, tabId)
    return hero
end

local free_at = { normal = 0, great = 0 } -- when the next free summons are available; 0: now

function game.CALLHEROINFO()
    return { tokenTime = math.max(0, free_at.normal - now()), diamondTime = math.max(0, free_at.great - now()) }
end
on_enter("CALLHEROINFO")

every_second(function() -- a free summon has become available
    for kind, at in pairs(free_at) do
        if at > 0 and at <= now() then
            free_at[kind] = 0
            push("CALLHEROINFO", game.CALLHEROINFO())
        end
    end
end)

-- The prices. Rows 1 to 3 of the table are for one hero, rows 4 to 6 for ten; the client shows them too.
local function scrolls(row)
    local price = tables.ExtractCard[row]
    return { [price.ItemId] = price.ItemCost }
end

local function diamonds(row) return { [DIAMONDS] = tables.ExtractCard[row].DiamondCost } end
local function hearts(row) return { [HEART] = tables.ExtractCard[row].FriendshipCost } end

local options = { -- by the callType that the client sends
    [1] = { price = scrolls(1) },
    [2] = { price = scrolls(4), heroes = 10 },
    [3] = { free = "normal", hours = 8 },
    [4] = { price = diamonds(2), great = true },
    [5] = { price = diamonds(5), great = true, heroes = 10 },
    [6] = { free = "great", hours = 48, great = true },
    [7] = { price = scrolls(2), great = true },
    [8] = { price = scrolls(5), great = true, heroes = 10 },
    [9] = { price = hearts(3) },
    [10] = { price = hearts(6), heroes = 10 },
}

function game.CALLHERO(msg)
    local option = options[msg.callType]
    if not option or not has_room(option.heroes or 1) then return refuse() end
    if option.free and not is_over(free_at[option.free]) then return refuse() end
    if option.price and not pay(option.price) then return refuse() end
    if option.free then
        free_at[option.free] = now() + option.hours * 3600
        push("CALLHEROINFO", game.CALLHEROINFO())
    end
    local ids = {}
    for i = 1, option.heroes or 1 do
        local stars = draw_stars(option.great and "great" or "plain")
        ids[i] = draw_hero(function(kind) return kind.Star == stars end)
        gain_hero(ids[i])
    end
    if option.great then set_player("heroEnergy", player.heroEnergy + 2 * #ids) end
    return { code = 0, heroTabId = ids }
end

-- Exchanges full energy for a five-star hero.
function game.HEROENERGY()
    local full = config.costenergy
    if player.heroEnergy < full or not has_room(1) then return refuse() end
    set_player("heroEnergy", player.heroEnergy - full)
    local id = draw_hero(function(kind) return kind.Star == 5 end)
    gain_hero(id)
    return { code = 0, itemId = id, itemNum = 1 }
end
