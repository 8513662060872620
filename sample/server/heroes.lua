-- Requests about the player's heroes. The list of heroes and the calculation of their attributes are in player.lua. The client
-- updates a hero only on ONCEHERO, which is sent before the response.

function game.HEROLIST() return { code = 0, heroList = heroes } end
on_enter("HEROLIST")

-- All types of heroes that the player has ever had. Their portraits can be selected.
local had = {}

function game.HISTORYHEROIDLIST()
    for _, hero in ipairs(heroes) do had[hero.tabId] = true end
    local ids = {}
    for kind in pairs(had) do ids[#ids + 1] = kind end
    table.sort(ids)
    return { heroIdList = ids }
end
on_enter("HISTORYHEROIDLIST")

-- Updates the hero's attributes and sends the hero to the client.
function changed(hero)
    calculate_attributes(hero)
    push("ONCEHERO", { hero = hero })
end

function becomes(hero, kind) -- changes the type of the hero
    hero.tabId = kind
    had[kind] = true
    changed(hero)
    push("HISTORYHEROIDLIST", { newHeroId = kind }) -- makes its portrait available
end

function game.HEROLOCK(msg)
    local hero = find_hero(msg.heroId)
    if not hero or not is_flag(msg.lock) then return refuse() end
    hero.lock = msg.lock
    changed(hero)
    return { code = 0, heroId = hero.heroId, lock = hero.lock }
end

function level_cap(hero) -- returns the highest level that the hero can reach in its grade
    if hero.gradeLevel < 6 then return config.gradelevel5[hero.gradeLevel + 1] end
    local stars = tables.Hero[hero.tabId].MaxStar
    return config.gradelevel6[stars - 5] or config.herolevel
end

function game.HEROLEVELUP(msg) -- type 1 raises the level, all others the grade
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    if msg.type == 1 then
        if hero.level >= level_cap(hero) then return refuse(5537) end -- the button was pressed again before the last response
        local price = tables.HeroExp[hero.level + 1]
        if not pay { [GOLD] = price.Gold, [HERO_EXP] = price.ItemNum } then return refuse() end
        hero.level = hero.level + 1
    else
        local grade = hero.gradeLevel + 1
        if grade > tables.Hero[hero.tabId].MaxAdvLevel or hero.level < level_cap(hero) then return refuse() end
        if not pay { [GOLD] = config.gradeCostg[grade], [GRADE_STONE] = config.gradeCosti[grade] } then return refuse() end
        hero.gradeLevel = grade
    end
    changed(hero)
    return { code = 0, heroId = hero.heroId, level = hero.level, gradeLevel = hero.gradeLevel, type = msg.type }
end

-- ---- Equipment
local function take_off(hero, pos)
    local worn = hero.equipList[pos]
    hero.equipList[pos] = 0
    if worn ~= 0 then add_item(worn, 1) end
end

local function put_on(hero, tabId)
    local pos = tables.Equip[tabId].Pos
    add_item(tabId, -1)
    take_off(hero, pos)
    hero.equipList[pos] = tabId
end

local function quality(tabId) -- of equipment; the stars decide between pieces of the same quality
    local item = tables.Item[tabId] or {}
    return (item.Quality or 0) * 10 + (item.StarNum or 0)
end

local function best_equipment(hero, pos) -- returns the best piece for this slot that the hero wears or the player has
    local best = hero.equipList[pos]
    for tabId in pairs(items) do
        local equip = tables.Equip[tabId]
        if equip and equip.Pos == pos and quality(tabId) > quality(best) then best = tabId end
    end
    return best
end

function game.WEAREQUIP(msg)
    local hero = find_hero(msg.heroId)
    if not hero or not tables.Equip[msg.tabId] or item_count(msg.tabId) < 1 then return refuse() end
    put_on(hero, msg.tabId)
    changed(hero)
    return { code = 0, heroId = hero.heroId }
end

function game.WEARALLEQUIP(msg)
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    local has_changed = false
    for pos = 1, 5 do
        local best = best_equipment(hero, pos)
        if best ~= hero.equipList[pos] then
            put_on(hero, best)
            has_changed = true
        end
    end
    if not has_changed then return refuse(8900130) end -- there is nothing better
    changed(hero)
    return { code = 0, heroId = hero.heroId }
end

function game.TAKEOFFEQUIP(msg)
    local hero = find_hero(msg.heroId)
    if not hero or (hero.equipList[msg.pos] or 0) == 0 then return refuse() end
    take_off(hero, msg.pos)
    changed(hero)
    return { code = 0, heroId = hero.heroId }
end

function game.TAKEOFFALLEQUIP(msg)
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    if math.max(table.unpack(hero.equipList, 1, 5)) == 0 then return refuse(8900164) end -- the hero has no equipment
    for pos = 1, 5 do take_off(hero, pos) end
    changed(hero)
    return { code = 0, heroId = hero.heroId }
end

-- ---- Space for heroes
function has_room(count) -- for `count` more heroes
    local places = config.bagnum + player.heroBagCount + (tables.Vip[player.vip].HeroBag or 0)
    return #heroes + count <= places or fail_with(8200249) -- there is no room
end

function game.BUYHEROBAGPOS()
    local price = math.min(config.bagcost1 + player.heroBagBuy * config.bagcost2, config.bagcostmax)
    if not pay { [DIAMONDS] = price } then return refuse() end
    set_player("heroBagBuy", player.heroBagBuy + 1)
    set_player("heroBagCount", player.heroBagCount + config.bagbuy)
    return { code = 0 }
end
