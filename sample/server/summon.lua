-- Who comes is drawn by lot: first the stars, then one of the heroes that have so many.

function draw_hero(fits)
    local kinds = {}
    for id, kind in pairs(tables.Hero) do
        if kind.Star <= 5 and not tables.HeroFormula[id] and fits(kind) then kinds[#kinds + 1] = id end
    end
    table.sort(kinds)
    return kinds[1] and kinds[dice(#kinds)]
end
local lots = { plain = { 5, 4, 4, 4, 4, 3, 3, 2, 2, 1 }, great = { 5, 5, 4, 4, 4, 4, 4, 4, 3, 3 } }
local bags = { plain = {}, great = {} } -- filled again once they are empty, so that nobody waits long for a rare hero
on_newcomer(function() bags.plain, bags.great = { 5, 5, 4, 4 }, { 5 } end) -- the first team
local function draw_stars(kind)
    if #bags[kind] == 0 then bags[kind] = copy(lots[kind]) end
    return table.remove(bags[kind], dice(#bags[kind]))
end
function gain_hero(tabId)
    local hero = add_hero(tabId)
    becomes(hero, tabId)
    return hero
end

local free_at = { normal = 0, great = 0 }
function game.CALLHEROINFO()
    return { tokenTime = math.max(0, free_at.normal - now()), diamondTime = math.max(0, free_at.great - now()) }
end
on_enter("CALLHEROINFO")
every_second(function() -- a free one has come
    for kind, at in pairs(free_at) do
        if at > 0 and at <= now() then
            free_at[kind] = 0
            push("CALLHEROINFO", game.CALLHEROINFO())
        end
    end
end)

local ways = { -- by the number that the client sends
    { price = { [8] = 1 } }, { price = { [8] = 10 }, heroes = 10 }, { free = "normal", hours = 8 },
    { price = { [2] = 250 }, great = true }, { price = { [2] = 2200 }, great = true, heroes = 10 }, { free = "great", hours = 48, great = true },
    { price = { [9] = 1 }, great = true }, { price = { [9] = 10 }, great = true, heroes = 10 },
    { price = { [14] = 10 } }, { price = { [14] = 100 }, heroes = 10 },
}
function game.CALLHERO(msg)
    local way = ways[msg.callType]
    if not way or (way.free and not is_over(free_at[way.free])) or not has_room(way.heroes or 1) then return refuse() end
    if way.price and not pay(way.price) then return refuse() end
    if way.free then
        free_at[way.free] = now() + way.hours * 3600
        push("CALLHEROINFO", game.CALLHEROINFO())
    end
    local ids = {}
    for i = 1, way.heroes or 1 do
        local stars = draw_stars(way.great and "great" or "plain")
        ids[i] = draw_hero(function(kind) return kind.Star == stars end)
        gain_hero(ids[i])
    end
    if way.great then set_player("heroEnergy", player.heroEnergy + 2 * #ids) end
    return { code = 0, heroTabId = ids }
end

-- Full energy brings a hero of five stars.
function game.HEROENERGY()
    local full = config.costenergy
    if player.heroEnergy < full or not has_room(1) then return refuse() end
    set_player("heroEnergy", player.heroEnergy - full)
    local id = draw_hero(function(kind) return kind.Star == 5 end)
    gain_hero(id)
    return { code = 0, itemId = id, itemNum = 1 }
end
