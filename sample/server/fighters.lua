-- Creates the fighters for fight(): from the player's own heroes, or from the type and level of an enemy or of another player's
-- hero. A side is a table of fighters by position, 1 to 6. An empty position is nil.

-- ---- What a type of hero does in a fight. It attacks, and uses its first skill when its energy is full.
local effects = { -- by the skill's script
    [1101] = "stun", [1102] = "burn", [1103] = "heal", [1113] = "heal", [1123] = "heal", [1133] = "heal",
}
buffs = { burn = 603, stone = 604, ice = 605, stun = 606 } -- ids in the table Buff
local revived_heroes = { [1011] = true } -- heroes that are revived once per fight
local only_front_text = 8300004 -- describes basic attacks that cannot reach the back row
local kinds = {} -- what kind_of() has returned, by type of hero
temporary[kinds] = true

local function effect_of(skill) -- returns nil if the skill only causes damage
    local event = skill.Events and skill.Events[1]
    for name, id in pairs(buffs) do
        if event and event.EventValue == id then return name end
    end
    return effects[skill.ScriptID]
end

local function kind_of(tabId)
    if kinds[tabId] then return kinds[tabId] end
    local hero = tables.Hero[tabId]
    local skill = tables.Skill[hero.Skill[1]]
    kinds[tabId] = {
        camp = hero.Group, strike = hero.BaseAttAct, only_front = tables.Skill[hero.BaseAttAct].Note == only_front_text,
        skill = skill.ID, skill_level = skill.Level, effect = effect_of(skill), revives = revived_heroes[tabId],
    }
    return kinds[tabId]
end

local increased_by = { [HEALTH_BONUS] = HEALTH, [ATTACK_BONUS] = ATTACK, [ARMOUR_BONUS] = ARMOUR, [SPEED_BONUS] = SPEED }

function gain(attr, attribute, number) -- increases an attribute
    local increased = increased_by[attribute]
    if increased then
        attr[increased] = attr[increased] * (1 + number)
    else
        attr[attribute] = attr[attribute] + number
    end
end

local function add_talents(attr, hero) -- the passive skills that the hero's grade has unlocked
    local row = tables.Hero[hero.tabId]
    for place = 2, #row.Skill do
        local skill = tables.Skill[row.Skill[place]]
        if skill and hero.gradeLevel >= row.OpenSkill[place] then
            local buff = tables.Buff[skill.Events[1].EventValue]
            gain(attr, buff.TypeValue, buff.Value)
        end
    end
end

-- ---- Fighters and sides
function fighter(hero, enmid) -- requires that calculate_attributes(hero) was called; `enmid` is the id of an enemy
    local attr = copy(hero.attr)
    add_talents(attr, hero)
    return { tabId = hero.tabId, heroId = hero.heroId, lv = hero.level, enmid = enmid, kind = kind_of(hero.tabId), attr = attr }
end

-- Returns a hero of another player or an enemy, with the grade that the level requires.
function stranger(tabId, level)
    if not tables.Hero[tabId] then tabId = 1001 end
    local grade = math.min(tables.Hero[tabId].MaxAdvLevel, (level - 1) // 30)
    local hero = { tabId = tabId, level = level, gradeLevel = grade, equipList = {}, crystalId = 0 }
    calculate_attributes(hero)
    return hero
end

function unit(tabId, level, enmid) return fighter(stranger(tabId, level), enmid) end

local function own_fighter(hero) -- gains attributes from the island's altars and the guild's skills
    local result = fighter(hero)
    for _, gained in ipairs(altar_gains()) do gain(result.attr, table.unpack(gained)) end
    for _, gained in ipairs(skill_gains(tables.Hero[hero.tabId].Job)) do gain(result.attr, table.unpack(gained)) end
    return result
end

function formation(guids) -- returns the side made of these heroes of the player, without unknown ones and duplicates
    local side = {}
    local used = {}
    for place, guid in ipairs(guids) do
        local hero = find_hero(guid)
        if hero and place <= 6 and not used[guid] then
            side[place] = own_fighter(hero)
            used[guid] = true
        end
    end
    if not next(side) then fail_with(98) end -- there are no heroes
    return side
end

function enemy_group(id)
    local side = {}
    local group = tables.EnemyGroup[id] or tables.EnemyGroup[1]
    for place, enmid in ipairs(group.EnemyId) do
        local enemy = tables.Enemy[enmid]
        if enemy then side[place] = unit(enemy.HeroId, enemy.Level, enmid) end
    end
    return side
end

-- Applies the wounds of earlier fights to a side: `left` contains the remaining share of each fighter's health, by position.
-- Fallen fighters are removed. `toughness` multiplies the health. Also returns the total and the remaining health.
function with_wounds(side, left, toughness)
    local total = 0
    local remaining = 0
    for place, fighter in pairs(side) do
        local health = math.floor(fighter.attr[HEALTH] * (toughness or 1))
        fighter.attr[HEALTH] = health
        fighter.left = left[place] or 1
        total = total + health
        remaining = remaining + math.ceil(health * fighter.left)
        if fighter.left == 0 then side[place] = nil end
    end
    return side, total, remaining
end

function keep_wounds(side, left) -- stores the remaining health after a fight
    for place, fighter in pairs(side) do left[place] = fighter.hp / fighter.mhp end
end

-- ---- Pets. companion() returns the pet as a fighter, and the attributes that it adds to the heroes of its side. Its attack
-- depends on theirs.
local no_attributes = {}
for attribute = 1, 22 do no_attributes[attribute] = 0 end

local function pet_of(side, tabId) -- returns the player's own pet, or one of another player at the first level
    local _, hero = next(side)
    if hero and hero.heroId then return (find(pets, "tabId", tabId)) end -- only the player's heroes have an id
    return tables.PetBase[tabId] and { level = 1, skillLevel = {} }
end

function companion(tabId, side)
    local pet = pet_of(side, tabId or 0)
    local gains = {}
    if not pet then return nil, gains end
    for place, level in ipairs(pet.skillLevel) do
        if level > 0 then
            local skill = tables.PetSkill[tables.PetBase[tabId].SkillId[place] + level - 1]
            for _, gained in ipairs(skill.ArtAttr or {}) do gains[#gains + 1] = gained end
        end
    end
    local attacks = {}
    for _, hero in pairs(side) do attacks[#attacks + 1] = hero.attr[ATTACK] end
    table.sort(attacks)
    local median = attacks[#attacks // 2 + 1]
    local attack = median * (10 + pet.level) / 20
    return { id = 20, attr = copy(no_attributes, { [ATTACK] = attack }), damage = 0, mp = 0 }, gains
end
