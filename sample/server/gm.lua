-- Commands for testers, named after their buttons. Other files can add more functions to `gm`. Their parameters are the two
-- numbers that the tester has entered.

function gm.additem(id, count)
    if tables.Item[id] and count ~= 0 and item_count(id) + count >= 0 then add_item(id, count) end
end

function gm.addhero(id, level)
    if not tables.Hero[id] then return end
    local hero = add_hero(id, math.max(1, math.min(level, config.herolevel)))
    becomes(hero, id)
end

function gm.wearequip() -- equips all heroes with the best available items
    for _, hero in ipairs(heroes) do game.WEARALLEQUIP { heroId = hero.heroId } end
end

function gm.artifact() -- adds one of each artifact
    for id = 30101, 30603 do gm.additem(id, 1) end
end

function gm.tower(_, floor)
    if tables.Tower[floor] then set_player("towerFloor", { floor = floor, state = 0 }) end
end

function gm.monthcard() paid("card_11") end

function game.GM(msg)
    local command = gm[msg.name]
    if not command then return refuse() end
    command(tonumber(msg.num1) or 0, msg.num2)
    return { code = 0 }
end
