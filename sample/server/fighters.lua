-- Who fights: the player's heroes as they have become, and the enemies and other players' heroes that a kind and a level tell
-- enough about. A side is a table of fighters by place, 1 to 6; an empty place is nil.

-- What a kind of hero does: a plain attack, and its first skill once its energy is full.
local effects = { [1101] = "stun", [1102] = "burn", [1103] = "heal", [1113] = "heal", [1123] = "heal", [1133] = "heal" } -- by the script of the skill
buffs = { burn = 603, stone = 604, ice = 605, stun = 606 }
local come_back = { [1011] = true } -- once, when they fall
local kinds = {}
fleeting[kinds] = true
local function kind_of(tabId)
    if kinds[tabId] then return kinds[tabId] end
    local hero = tables.Hero[tabId]
    local skill = tables.Skill[hero.Skill[1]]
    local effect = effects[skill.ScriptID]
    for name, buff in pairs(buffs) do
        if skill.Events and skill.Events[1] and skill.Events[1].EventValue == buff then effect = name end
    end
    kinds[tabId] = {
        strike = hero.BaseAttAct, skill = skill.ID, skill_level = skill.Level, camp = hero.Group, effect = effect, revives = come_back[tabId],
        only_front = tables.Skill[hero.BaseAttAct].Note == 8300004, -- as its text says
    }
    return kinds[tabId]
end

-- Adds to attributes as measure() counts them: 19 to 21 raise health, attack and armour by a share.
function gain(attr, kind, number)
    if kind >= 19 then attr[kind - 18] = attr[kind - 18] * (1 + number) else attr[kind] = attr[kind] + number end
end
local function add_talents(attr, hero) -- the skills that a grade opens, and that need no doing
    local row = tables.Hero[hero.tabId]
    for place = 2, #row.Skill do
        local skill = tables.Skill[row.Skill[place]]
        if skill and hero.gradeLevel >= row.OpenSkill[place] then
            local buff = tables.Buff[skill.Events[1].EventValue]
            gain(attr, buff.TypeValue, buff.Value)
        end
    end
end
function fighter(hero, enmid) -- who was measured
    local attr = copy(hero.attr)
    add_talents(attr, hero)
    return { tabId = hero.tabId, heroId = hero.heroId, lv = hero.level, enmid = enmid, kind = kind_of(hero.tabId), attr = attr }
end

-- A hero of somebody else, who has come as far as such a level needs.
function stranger(tabId, level)
    if not tables.Hero[tabId] then tabId = 1001 end
    local grade = math.min(tables.Hero[tabId].MaxAdvLevel, (level - 1) // 30)
    local hero = { tabId = tabId, level = level, gradeLevel = grade, equipList = {}, crystalId = 0 }
    measure(hero)
    return hero
end
function unit(tabId, level, enmid) return fighter(stranger(tabId, level), enmid) end

function formation(guids) -- of the player's heroes, each only once; 0 is an empty place
    local side, used = {}, {}
    for place, guid in ipairs(guids) do
        local hero = find_hero(guid)
        if hero and place <= 6 and not used[guid] then
            side[place], used[guid] = fighter(hero), true
            for _, gains in ipairs { altar_gains(), skill_gains(tables.Hero[hero.tabId].Job) } do
                for _, more in ipairs(gains) do gain(side[place].attr, table.unpack(more)) end
            end
        end
    end
    if not next(side) then lack(98) end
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

-- Wounds that stay: `left` keeps how much of each fighter's health is left, by place. The fallen are gone; tough ones have so many
-- times the health. Also tells how much health there was, and how much of it is left.
function with_wounds(side, left, toughness)
    local most, rest = 0, 0
    for place, one in pairs(side) do
        one.attr[1] = math.floor(one.attr[1] * (toughness or 1))
        one.left = left[place] or 1
        most, rest = most + one.attr[1], rest + math.ceil(one.attr[1] * one.left)
        if one.left == 0 then side[place] = nil end
    end
    return side, most, rest
end
function keep_wounds(side, left) -- after a fight
    for place, one in pairs(side) do left[place] = one.hp / one.mhp end
end

-- The pet that comes along, as it was raised, and what it gives to the heroes of its side. It grows with them.
local nobody = {}
for kind = 1, 22 do nobody[kind] = 0 end
local function pet_of(side, tabId)
    local _, one = next(side)
    if one and one.heroId then return (find(pets, "tabId", tabId)) end -- these are the player's heroes
    return tables.PetBase[tabId] and { level = 1, skillLevel = {} }
end
function companion(tabId, side)
    local raised, kind, gains, attacks = pet_of(side, tabId or 0), tables.PetBase[tabId or 0], {}, {}
    if not raised then return nil, gains end
    for place, level in ipairs(raised.skillLevel) do
        for _, more in ipairs(level > 0 and tables.PetSkill[kind.SkillId[place] + level - 1].ArtAttr or {}) do gains[#gains + 1] = more end
    end
    for _, one in pairs(side) do attacks[#attacks + 1] = one.attr[2] end
    table.sort(attacks)
    local attack = attacks[#attacks // 2 + 1] * (10 + raised.level) / 20
    return { id = 20, attr = copy(nobody, { [2] = attack }), damage = 0, mp = 0 }, gains
end
