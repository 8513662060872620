-- The player's pets. A changed pet is sent before the response.

local gold, food, soul = 1, 24, 25 -- ids of the items
pets = {}

function game.PETINFOLIST() return { code = 0, petinfolist = pets } end
on_enter("PETINFOLIST")

local function changed(pet) push("PETINFO", { petinfo = pet }) end

function add_pet(tabId, level, grade)
    local pet = { tabId = tabId, level = level or 1, gradeLevel = grade or 1, skillLevel = { 0, 0, 0, 0 } }
    for skill = 1, pet.gradeLevel do pet.skillLevel[skill] = 1 end
    pets[#pets + 1] = pet
    return pet
end

add_pet(1, 9, 2)
on_newcomer(function() pets = {} end)
on_return(function() drop_unknown(pets, tables.PetBase) end)

function game.PETACTIVATION(msg)
    local kind = tables.PetBase[msg.tabId]
    if not kind or find(pets, "tabId", msg.tabId) or not pay { [soul] = kind.ItemNumber } then return refuse() end
    changed(add_pet(msg.tabId))
    return { code = 0, tabId = msg.tabId }
end

-- Type 1 raises the level, type 2 the grade, which unlocks another skill.
function game.PETLEVELUP(msg)
    local pet = find(pets, "tabId", msg.tabId)
    if not pet then return refuse() end
    local full = pet.level >= config.petlevel[pet.gradeLevel]
    if msg.type == 2 then
        local grade = pet.gradeLevel + 1
        if not full or grade > 4 or not pay { [food] = config.petcost1[grade], [soul] = config.petcost2[grade] } then return refuse() end
        pet.gradeLevel = grade
        pet.skillLevel[grade] = 1
    else
        if full then return refuse(5537) end -- the button was pressed again before the last response
        local cost = tables.Pet[pet.tabId * 1000 + pet.level]
        if not pay { [gold] = cost.Num1, [food] = cost.Num2 } then return refuse() end
        pet.level = pet.level + 1
    end
    changed(pet)
    return { code = 0, tabId = pet.tabId, type = msg.type }
end

function game.PETSKILLLEVELUP(msg)
    local pet = find(pets, "tabId", msg.tabId)
    local level = pet and pet.skillLevel[msg.skill] or 0
    if level == 0 then return refuse() end
    if level >= config.petskill then return refuse(5537) end
    local cost = tables.PetSkill[tables.PetBase[pet.tabId].SkillId[msg.skill] + level - 1]
    if not pay { [gold] = cost.Num1, [soul] = cost.Num2 } then return refuse() end
    pet.skillLevel[msg.skill] = level + 1
    changed(pet)
    return { code = 0, tabId = pet.tabId, skill = msg.skill }
end

function game.PETREBORN(msg)
    local pet = find(pets, "tabId", msg.tabId)
    if not pet then return refuse() end
    local refund = {}
    local function add(item, count) if count > 0 then refund[item] = (refund[item] or 0) + count end end
    for level = 1, pet.level - 1 do
        local cost = tables.Pet[pet.tabId * 1000 + level]
        add(gold, cost.Num1)
        add(food, cost.Num2)
    end
    for grade = 2, pet.gradeLevel do
        add(food, config.petcost1[grade])
        add(soul, config.petcost2[grade])
    end
    for skill, skill_level in ipairs(pet.skillLevel) do
        for level = 1, skill_level - 1 do
            local cost = tables.PetSkill[tables.PetBase[pet.tabId].SkillId[skill] + level - 1]
            add(gold, cost.Num1)
            add(soul, cost.Num2)
        end
    end
    if not next(refund) then return refuse(8900148) end
    local gains = reward({}, refund)
    pet.level = 1
    pet.gradeLevel = 1
    pet.skillLevel = { 1, 0, 0, 0 }
    changed(pet)
    return { code = 0, tabId = pet.tabId, itemId = gains.idList, itemNum = gains.numList }
end
