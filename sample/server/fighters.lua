-- Creates the fighters for fight(): from the player's own heroes, or from the type and level of an enemy or of another player's
-- hero. A side is a table of fighters by position, 1 to 6. An empty position is nil.

-- What a type of hero does in a fight. It attacks, and uses its first skill when its energy is full.
local effects = { [1101] = "stun", [1102] = "burn", [1103] = "heal", [1113] = "heal", [1123] = "heal", [1133] = "heal" } -- by the skill's script
buffs = { burn = 603, stone = 604, ice = 605, stun = 606 }
local revived_heroes = { [1011] = true } -- heroes that are revived once per fight
local kinds = {}
temporary[kinds] = true

local function kind_of(tabId)
    if kinds[tabId] then return kinds[tabId] end
    local hero = tables.Hero[tabId]
    local skill = tables.Skill[hero.Skill[1]]
    local effect = effects[skill.ScriptID]
    for name, buff in pairs(buffs) do
        if skill.Events and skill.Events[1] and skill.Events[1].EventValue == buff then effect = name end
    end
    kinds[tabId] = {
        strike = hero.BaseAttAct, skill = skill.ID, skill_level = skill.Level, camp = hero.Group, effect = effect, revives = revived_heroes[tabId],
        only_front = tables.Skill[hero.BaseAttAct].Note == 8300004, -- the text that says so
    }
    return kinds[tabId]
end

-- Increases an attribute, numbered as in calculate_attributes(): 19 to 21 increase health, attack and armour by a percentage.
function gain(attr, kind, number)
    if kind >= 19 then attr[kind - 18] = attr[kind - 18] * (1 + number) else attr[kind] = attr[kind] + number end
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

function fighter(hero, enmid) -- requires that calculate_attributes(hero) was called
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

function formation(guids) -- returns the side made of these heroes of the player, without unknown ones and duplicates
    local side, used = {}, {}
    for place, guid in ipairs(guids) do
        local hero = find_hero(guid)
        if hero and place <= 6 and not used[guid] then
            side[place] = fighter(hero)
            used[guid] = true
            for _, gains in ipairs { altar_gains(), skill_gains(tables.Hero[hero.tabId].Job) } do
                for _, attribute in ipairs(gains) do gain(side[place].attr, table.unpack(attribute)) end
            end
        end
    end
    if not next(side) then fail_with(98) end
    return side
end

function enemy_group(id)
    local side = {}
    for place, enmid in ipairs((tables.EnemyGroup[id] or tables.EnemyGroup[1]).EnemyId) do
        local enemy = tables.Enemy[enmid]
        if enemy then side[place] = unit(enemy.HeroId, enemy.Level, enmid) end
    end
    return side
end

-- Applies the wounds of earlier fights to a side: `left` contains the remaining share of each fighter's health, by position.
-- Fallen fighters are removed. `toughness` multiplies the health. Also returns the total and the remaining health.
function with_wounds(side, left, toughness)
    local total, remaining = 0, 0
    for place, fighter in pairs(side) do
        fighter.attr[1] = math.floor(fighter.attr[1] * (toughness or 1))
        fighter.left = left[place] or 1
        total = total + fighter.attr[1]
        remaining = remaining + math.ceil(fighter.attr[1] * fighter.left)
        if fighter.left == 0 then side[place] = nil end
    end
    return side, total, remaining
end

function keep_wounds(side, left) -- stores the remaining health after a fight
    for place, fighter in pairs(side) do left[place] = fighter.hp / fighter.mhp end
end

-- ---- Pets. companion() returns the pet as a fighter, and the attributes that it adds to the heroes of its side. Its attack
-- depends on theirs.
local nobody = {}
for kind = 1, 22 do nobody[kind] = 0 end

local function pet_of(side, tabId)
    local _, hero = next(side)
    if hero and hero.heroId then return (find(pets, "tabId", tabId)) end -- only the player's heroes have an id
    return tables.PetBase[tabId] and { level = 1, skillLevel = {} }
end

function companion(tabId, side)
    local pet = pet_of(side, tabId or 0)
    local kind = tables.PetBase[tabId or 0]
    local gains = {}
    local attacks = {}
    if not pet then return nil, gains end
    for place, level in ipairs(pet.skillLevel) do
        for _, attribute in ipairs(level > 0 and tables.PetSkill[kind.SkillId[place] + level - 1].ArtAttr or {}) do gains[#gains + 1] = attribute end
    end
    for _, hero in pairs(side) do attacks[#attacks + 1] = hero.attr[2] end
    table.sort(attacks)
    local attack = attacks[#attacks // 2 + 1] * (10 + pet.level) / 20
    return { id = 20, attr = copy(nobody, { [2] = attack }), damage = 0, mp = 0 }, gains
end
