-- The prophet tree, which gives fragments of heroes for orbs, and exchanges a hero for another one of the same camp.

local function fragments(camp)
    local ids = { 2003, 2004, 2005 } -- fragments for random heroes with 3, 4 and 5 stars
    for id, item in pairs(tables.Item) do
        if id >= 40000 and id < 50000 and item.Group == camp then ids[#ids + 1] = id end
    end
    table.sort(ids)
    return ids
end

local turn = 0 -- number of all answers so far; selects the next fragments

function game.HEROSUMMON(msg)
    if msg.count ~= 1 and msg.count ~= 10 then return refuse() end
    if not pay { [ORB] = msg.count } then return refuse() end
    local ids = fragments(msg.group)
    local list = {}
    for i = 1, msg.count do
        turn = turn + 1
        local id = ids[turn % #ids + 1]
        local count = turn % 3 == 0 and 10 or 5
        add_item(id, count)
        list[i] = { tabId = id, num = count }
    end
    add_item(BLESSING, msg.count)
    if msg.count == 1 then list[2] = { tabId = BLESSING, num = 1 } end -- with ten results, the window has no space for it
    set_player("treeEnergy", player.treeEnergy + 2 * msg.count)
    return { code = 0, itemInfoList = list }
end

function game.TREEHEROENERGY()
    if player.treeEnergy < config.costtreeenergy then return refuse() end
    set_player("treeEnergy", player.treeEnergy - config.costtreeenergy)
    local item = config.herotreeenergyitemid
    local count = tables.Item[item].Number -- enough fragments for a hero
    add_item(item, count)
    return { code = 0, itemId = item, itemNum = count }
end

local offers = {} -- the suggested replacement by hero

function game.HEROREPLACE(msg)
    local hero = find_hero(msg.heroId)
    local kind = hero and tables.Hero[hero.tabId]
    if not kind or hero.lock == 1 or kind.Group > 4 then return refuse() end
    local price = ({ [4] = config.blessingcost4, [5] = config.blessingcost5 })[kind.Star] -- only for four and five stars
    if not price then return refuse() end
    local other = draw_hero(function(candidate)
        return candidate.Group == kind.Group and candidate.Star == kind.Star and candidate._id ~= hero.tabId
    end)
    if not other then return refuse(8200248) end -- no other hero matches
    if not pay { [BLESSING] = price } then return refuse() end
    offers[hero.heroId] = other
    return { code = 0, tabId = other }
end

function game.REPLACESAVE(msg)
    local hero = find_hero(msg.heroId)
    local offered = offers[msg.heroId]
    if not hero or not offered or msg.tabId ~= offered then return refuse() end
    offers[msg.heroId] = nil
    becomes(hero, offered)
    return { code = 0, heroId = hero.heroId }
end
