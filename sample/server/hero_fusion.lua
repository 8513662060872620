-- Fusing and releasing heroes.

-- Removes the heroes. Their equipment is returned, with a part of what was spent on levels and grades. Released heroes bring
-- additional items.
function lose_heroes(lists, released)
    local returned, level_spent, grade_spent = {}, 0, 0
    local function add(item, count) returned[item] = (returned[item] or 0) + (count or 0) end
    for _, list in ipairs(lists) do
        for _, id in ipairs(list) do
            local hero, index = find_hero(id)
            local kind = tables.Hero[hero.tabId]
            local crystal = tables.GemStone[hero.crystalId] or {}
            for _, worn in ipairs(hero.equipList) do add(worn, worn > 0 and 1 or 0) end
            for level = 1, hero.level do level_spent = level_spent + tables.HeroExp[level].ItemNum end
            for grade = 1, hero.gradeLevel do grade_spent = grade_spent + config.gradeCosti[grade] end
            add(1, crystal.DecomposeId1)
            add(12, crystal.DecomposeNum2)
            if released then
                add(13, kind.Decompose1)
                add(6, kind.Decompose2)
                add(7, kind.Decompose3)
            end
            table.remove(heroes, index)
            push("DELETEHERO", { heroId = id })
        end
    end
    add(6, level_spent * config.herobackper // 100)
    add(7, grade_spent * config.herobackper // 100)
    local list = {}
    for item, count in pairs(returned) do
        if count > 0 then
            add_item(item, count)
            list[#list + 1] = { tabId = item, num = count }
        end
    end
    table.sort(list, function(a, b) return a.tabId < b.tabId end)
    return list
end

local function fits_slot(slot, id)
    local hero = find_hero(id)
    local kind = hero and tables.Hero[hero.tabId]
    if not kind or hero.lock == 1 then return false end
    if slot.HeroId > 0 then return hero.tabId == slot.HeroId end
    local career = slot.Job or 0
    return kind.Star == slot.Star and (slot.Group == 0 or kind.Group == slot.Group) and (career == 0 or kind.Job == career)
end

-- Checks whether the lists of heroes match the slots of a formula, without using a hero twice.
function fills(formula, lists)
    local used = {}
    for index = 1, math.max(#formula, #lists) do
        local slot, list = formula[index] or { Number = 0 }, lists[index] or {}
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
    local seen = {}
    if #msg.heroIdList >= #heroes then return refuse(1085) end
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
    if hero.gradeLevel < 6 then return refuse(5143) end
    local lists = { msg.stuffIdList1, msg.stuffIdList2, msg.stuffIdList3 }
    local slots = {}
    for _, slot in ipairs(row.Formula) do
        if slot.Number == 0 then break end
        slots[#slots + 1] = slot
    end
    if not fills(slots, lists) or not pay { [7] = row.Cost } then return refuse() end
    lose_heroes(lists)
    local before = { hero.attr[1], hero.attr[2] }
    becomes(hero, row.NextHeroId)
    return { code = 0, heroId = hero.heroId, attrold = before, attrnew = { hero.attr[1], hero.attr[2] } }
end

-- ---- Changing a ten-star hero into another one of the same camp. The type of the consumed hero decides which one.
function game.TENSTARREPLACE(msg)
    local hero, material = find_hero(msg.heroId), find_hero(msg.delIdList[1])
    local kind = hero and tables.Hero[hero.tabId]
    local row = material and tables.HeroChange[material.tabId]
    if not kind or not row or kind.MaxStar ~= row.Change[1].Star or kind.Group ~= row.Group then return refuse() end
    if not fills({ { HeroId = row.HeroID, Number = row.Change[1].Num } }, { msg.delIdList }) then return refuse() end
    if not pay { [config.tencostid] = config.tencostnum } then return refuse() end
    local items, counts = {}, {}
    for index, item in ipairs(lose_heroes { msg.delIdList }) do items[index], counts[index] = item.tabId, item.num end
    becomes(hero, row.Change[1].ID)
    return { code = 0, heroId = hero.heroId, itemIdList = items, itemNumList = counts }
end
