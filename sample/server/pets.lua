-- The player's pets. A changed pet is sent before the response.

pets = {}

function game.PETINFOLIST() return { code = 0, petinfolist = pets } end
on_enter("PETINFOLIST")

local function changed(pet) push("PETINFO", { petinfo = pet }) end

local function level_price(pet, level) -- returns the row with the price of the pet's next level in gold and food
    return tables.Pet[pet.tabId * 1000 + level]
end

local function skill_price(pet, skill, level) -- returns the row with the price of the skill's next level in gold and souls
    return tables.PetSkill[tables.PetBase[pet.tabId].SkillId[skill] + level - 1]
end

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
    if not kind or find(pets, "tabId", msg.tabId) or not pay { [PET_SOUL] = kind.ItemNumber } then return refuse() end
    changed(add_pet(msg.tabId))
    return { code = 0, tabId = msg.tabId }
end

-- Type 1 raises the level, type 2 the grade, which unlocks another skill.
function game.PETLEVELUP(msg)
    local pet = find(pets, "tabId", msg.tabId)
    if not pet then return refuse() end
    local has_highest_level = pet.level >= config.petlevel[pet.gradeLevel]
    if msg.type == 2 then
        local grade = pet.gradeLevel + 1
        if not has_highest_level or grade > #config.petlevel then return refuse() end
        if not pay { [PET_FOOD] = config.petcost1[grade], [PET_SOUL] = config.petcost2[grade] } then return refuse() end
        pet.gradeLevel = grade
        pet.skillLevel[grade] = 1
    else
        if has_highest_level then return refuse(5537) end -- the button was pressed again before the last response
        local price = level_price(pet, pet.level)
        if not pay { [GOLD] = price.Num1, [PET_FOOD] = price.Num2 } then return refuse() end
        pet.level = pet.level + 1
    end
    changed(pet)
    return { code = 0, tabId = pet.tabId, type = msg.type }
end

function game.PETSKILLLEVELUP(msg)
    local pet = find(pets, "tabId", msg.tabId)
    local level = pet and pet.skillLevel[msg.skill] or 0
    if level == 0 then return refuse() end
    if level >= config.petskill then return refuse(5537) end -- this is the highest level
    local price = skill_price(pet, msg.skill, level)
    if not pay { [GOLD] = price.Num1, [PET_SOUL] = price.Num2 } then return refuse() end
    pet.skillLevel[msg.skill] = level + 1
    changed(pet)
    return { code = 0, tabId = pet.tabId, skill = msg.skill }
end

local function spent_on(pet) -- returns all items that the player has spent on the pet's levels, grades and skills
    local spent = {}
    local function add(item, count)
        if count > 0 then spent[item] = (spent[item] or 0) + count end
    end
    for level = 1, pet.level - 1 do
        local price = level_price(pet, level)
        add(GOLD, price.Num1)
        add(PET_FOOD, price.Num2)
    end
    for grade = 2, pet.gradeLevel do
        add(PET_FOOD, config.petcost1[grade])
        add(PET_SOUL, config.petcost2[grade])
    end
    for skill, skill_level in ipairs(pet.skillLevel) do
        for level = 1, skill_level - 1 do
            local price = skill_price(pet, skill, level)
            add(GOLD, price.Num1)
            add(PET_SOUL, price.Num2)
        end
    end
    return spent
end

function game.PETREBORN(msg) -- returns the pet to its first level, and all items to the player
    local pet = find(pets, "tabId", msg.tabId)
    if not pet then return refuse() end
    local refund = spent_on(pet)
    if not next(refund) then return refuse(8900148) end -- nothing was spent on the pet
    local gains = reward({}, refund)
    pet.level = 1
    pet.gradeLevel = 1
    pet.skillLevel = { 1, 0, 0, 0 }
    changed(pet)
    return { code = 0, tabId = pet.tabId, itemId = gains.idList, itemNum = gains.numList }
end
