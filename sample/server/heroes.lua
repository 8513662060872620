-- A hero changes only through ONCEHERO, which is sent before the answer.

function game.HEROLIST() return { code = 0, heroList = heroes } end
on_enter("HEROLIST")

-- Tells the client what has become of a hero, with its new attributes.
function changed(hero)
    measure(hero)
    push("ONCEHERO", { hero = hero })
end

function game.HEROLOCK(msg)
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    hero.lock = msg.lock
    changed(hero)
    return { code = 0, heroId = hero.heroId, lock = hero.lock }
end

function game.HEROLEVELUP(msg)
    local hero, cost = find_hero(msg.heroId), 1000
    if not hero or player.gold < cost then return refuse() end
    set_player("gold", player.gold - cost)
    if msg.type == 1 then hero.level = hero.level + 1 else hero.gradeLevel = hero.gradeLevel + 1 end
    changed(hero)
    return { code = 0, heroId = hero.heroId, type = msg.type }
end

function game.TAKEOFFEQUIP(msg)
    local hero = find_hero(msg.heroId)
    local worn = hero and hero.equipList[msg.pos] or 0
    if worn == 0 then return refuse() end
    hero.equipList[msg.pos] = 0
    add_item(worn, 1)
    changed(hero)
    return { code = 0, heroId = hero.heroId }
end

function game.TAKEOFFALLEQUIP(msg)
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    for pos, worn in ipairs(hero.equipList) do
        if worn ~= 0 then add_item(worn, 1) end
        hero.equipList[pos] = 0
    end
    changed(hero)
    return { code = 0, heroId = hero.heroId }
end

function game.BUYHEROBAGPOS()
    local config = game.GAMECONFIG()
    local price = math.min(config.bagcost1 + player.heroBagBuy * config.bagcost2, config.bagcostmax)
    if player.diamond < price then return refuse() end
    set_player("diamond", player.diamond - price)
    set_player("heroBagBuy", player.heroBagBuy + 1)
    set_player("heroBagCount", player.heroBagCount + config.bagbuy)
    return { code = 0 }
end
