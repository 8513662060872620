-- Fusing and releasing heroes.

local function add_returned_items(hero, is_released, add) -- calls add(item, count) for what the player gets back for a hero
    for _, worn in ipairs(hero.equipList) do
        if worn > 0 then add(worn, 1) end
    end
    local crystal = tables.GemStone[hero.crystalId] or {}
    add(GOLD, crystal.DecomposeId1)
    add(DUST, crystal.DecomposeNum2)
    if is_released then
        local kind = tables.Hero[hero.tabId]
        add(SOUL_STONE, kind.Decompose1)
        add(HERO_EXP, kind.Decompose2)
        add(GRADE_STONE, kind.Decompose3)
    end
end

local function give_items(counts) -- returns a list for the client
    local list = {}
    for item, count in pairs(counts) do
        if count > 0 then
            add_item(item, count)
            list[#list + 1] = { tabId = item, num = count }
        end
    end
    table.sort(list, function(a, b) return a.tabId < b.tabId end)
    return list
end

-- Removes the heroes. Their equipment is returned, with a part of what was spent on levels and grades. Released heroes bring
-- additional items.
function lose_heroes(lists, are_released)
    local returned = {}
    local spent_exp = 0
    local spent_stones = 0
    local function add(item, count) returned[item] = (returned[item] or 0) + (count or 0) end
    for _, list in ipairs(lists) do
        for _, id in ipairs(list) do
            local hero, index = find_hero(id)
            add_returned_items(hero, are_released, add)
            for level = 1, hero.level do spent_exp = spent_exp + tables.HeroExp[level].ItemNum end
            for grade = 1, hero.gradeLevel do spent_stones = spent_stones + config.gradeCosti[grade] end
            table.remove(heroes, index)
            push("DELETEHERO", { heroId = id })
        end
    end
    add(HERO_EXP, spent_exp * config.herobackper // 100)
    add(GRADE_STONE, spent_stones * config.herobackper // 100)
    return give_items(returned)
end

local function fits_slot(slot, id) -- a slot accepts one type of hero, or all with certain stars, camp and career; 0: any
    local hero = find_hero(id)
    local kind = hero and tables.Hero[hero.tabId]
    if not kind or hero.lock == 1 then return false end
    if slot.HeroId > 0 then return hero.tabId == slot.HeroId end
    local fits_camp = slot.Group == 0 or kind.Group == slot.Group
    local fits_career = (slot.Job or 0) == 0 or kind.Job == slot.Job
    return kind.Star == slot.Star and fits_camp and fits_career
end

-- Checks whether the lists of heroes match the slots of a formula, without using a hero twice.
function fills(formula, lists)
    local used = {}
    for index = 1, math.max(#formula, #lists) do
        local slot = formula[index] or { Number = 0 }
        local list = lists[index] or {}
        if #list ~= slot.Number then return false end
        for _, id in ipairs(list) do
            if used[id] or not fits_slot(slot, id) then return false end
            used[id] = true
        end
    end
    return true
end

function game.COMPOSEHERO(msg)
    local row = tables.HeroFormula[msg.tabId]
    local lists = { { msg.masterId }, msg.attachId, msg.specifyId, msg.randomId }
    if not row or not fills(row.Formula, lists) then return refuse() end
    local back = lose_heroes(lists)
    gain_hero(msg.tabId)
    return { code = 0, itemInfoList = back }
end

function game.DECOMPOSEHERO(msg)
    if #msg.heroIdList >= #heroes then return refuse(1085) end -- one hero has to remain
    local seen = {}
    for _, id in ipairs(msg.heroIdList) do
        local hero = find_hero(id)
        if not hero or seen[id] or hero.lock == 1 then return refuse() end
        seen[id] = true
    end
    return { code = 0, itemInfoList = lose_heroes({ msg.heroIdList }, true) }
end

-- ---- Gaining a star
function game.HEROSTARUP(msg)
    local hero = find_hero(msg.heroId)
    local row = hero and tables.HeroFormula[tables.Hero[hero.tabId].FormulaID]
    if not row then return refuse() end
    if hero.gradeLevel < 6 then return refuse(5143) end -- the hero needs the highest grade first
    local lists = { msg.stuffIdList1, msg.stuffIdList2, msg.stuffIdList3 }
    local slots = {}
    for _, slot in ipairs(row.Formula) do
        if slot.Number == 0 then break end
        slots[#slots + 1] = slot
    end
    if not fills(slots, lists) or not pay { [GRADE_STONE] = row.Cost } then return refuse() end
    lose_heroes(lists)
    local old_attributes = { hero.attr[HEALTH], hero.attr[ATTACK] }
    becomes(hero, row.NextHeroId)
    local new_attributes = { hero.attr[HEALTH], hero.attr[ATTACK] }
    return { code = 0, heroId = hero.heroId, attrold = old_attributes, attrnew = new_attributes }
end

-- ---- Changing a ten-star hero into another one of the same camp. The type of the consumed hero decides which one.
function game.TENSTARREPLACE(msg)
    local hero = find_hero(msg.heroId)
    local consumed = find_hero(msg.delIdList[1])
    local kind = hero and tables.Hero[hero.tabId]
    local row = consumed and tables.HeroChange[consumed.tabId]
    if not kind or not row then return refuse() end
    local change = row.Change[1]
    if kind.MaxStar ~= change.Star or kind.Group ~= row.Group then return refuse() end
    if not fills({ { HeroId = row.HeroID, Number = change.Num } }, { msg.delIdList }) then return refuse() end
    if not pay { [config.tencostid] = config.tencostnum } then return refuse() end
    local ids = {}
    local counts = {}
    for index, item in ipairs(lose_heroes { msg.delIdList }) do
        ids[index] = item.tabId
        counts[index] = item.num
    end
    becomes(hero, change.ID)
    return { code = 0, heroId = hero.heroId, itemIdList = ids, itemNumList = counts }
end
