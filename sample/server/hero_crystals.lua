-- The heroes' crystals. The first one is free. Each crystal has a random attribute in addition to those of its type.

local offers = {} -- results of conversions that the player has not accepted yet, by hero
local first_crystal = 9001
local amounts = { [HEALTH] = 100, [ATTACK] = 10, [ARMOUR] = 10, [SPEED] = 2 } -- of the random attribute, per level of the crystal

local function random_attribute(crystal) -- returns a random attribute that the crystal's type does not have, and its value
    local kinds = {}
    for kind in ipairs(amounts) do
        if kind ~= crystal.AttePool1 and kind ~= crystal.AttePool2 then kinds[#kinds + 1] = kind end
    end
    local kind = kinds[math.random(#kinds)]
    return kind, crystal.Level * amounts[kind]
end

function game.HEROCRYSTUPEVEL(msg)
    local hero = find_hero(msg.heroId)
    if not hero or hero.level < config.crylevel then return refuse() end
    local keeps_attribute = msg.isLock == 1 -- for diamonds
    local old = tables.GemStone[hero.crystalId]
    local new_id = first_crystal
    local price = {}
    if old then
        new_id = old.NextId1 -- nil for the highest level
        price = { [GOLD] = old.GoldNum1, [DUST] = old.UpNum1, [DIAMONDS] = keeps_attribute and old.Cost or 0 }
    end
    local new = tables.GemStone[new_id]
    if not new or not pay(price) then return refuse() end
    hero.crystalId = new.ID
    offers[hero.heroId] = nil
    if not keeps_attribute then hero.crystalAttrType, hero.crystalAttrNum = random_attribute(new) end
    changed(hero)
    return { code = 0, crystalId = new.ID }
end

local function other_crystal(old) -- returns another type of crystal of the same level
    for _, new in pairs(tables.GemStone) do
        if new.Level == old.Level and new ~= old then return new end
    end
end

function game.HEROCRYSTCHANGE(msg)
    local hero = find_hero(msg.heroId)
    local old = hero and tables.GemStone[hero.crystalId]
    if not old or not pay { [GOLD] = old.GoldNum2, [DUST] = old.RefreshNum2 } then return refuse() end
    local new = other_crystal(old)
    local kind, number = random_attribute(new)
    offers[hero.heroId] = { crystalId = new.ID, attrType = kind, attrNum = number }
    return copy(offers[hero.heroId], { code = 0 })
end

function game.HEROCRYSTCHANGESURE(msg)
    local hero = find_hero(msg.heroId)
    local offer = offers[msg.heroId]
    if not hero or not offer then return refuse() end
    offers[msg.heroId] = nil
    hero.crystalId = offer.crystalId
    hero.crystalAttrType = offer.attrType
    hero.crystalAttrNum = offer.attrNum
    changed(hero)
    return { code = 0, crystalId = hero.crystalId }
end
