-- Fights by simple rules, told as the reports that the client plays. Every mode makes its own here:
--
--     local report, won = fight { ours = formation(msg.formation), enemies = enemy_group(2), pet = msg.petTabId }
--     return reward({ code = 0, battleInfo = report }, won and { [1] = 500 } or {})
--
-- A side is a table of units by place, 1 to 6; an empty place is nil. `unit` makes one.

-- What a kind of hero does: a plain attack, and its first skill once its energy is full.
local effects = { [1101] = "stun", [1102] = "burn", [1103] = "heal" } -- by the script of the skill
local buffs = { burn = 603, stone = 604, ice = 605, stun = 606 }
local come_back = { [1011] = true } -- once, when they fall
local beats = { 4, 1, 2, 3, 6, 5 } -- by camp: people, undead, machines, beasts; angels and demons each other
local kinds = {}
fleeting[kinds] = true
local function kind_of(tabId)
    local hero = tables.Hero[tabId]
    local skill = tables.Skill[hero.Skill[1]]
    local effect = effects[skill.ScriptID]
    for name, buff in pairs(buffs) do
        if skill.Events and skill.Events[1] and skill.Events[1].EventValue == buff then effect = name end
    end
    return {
        hp = hero.BaseHp, attack = hero.BaseAtt, speed = hero.BaseSpeed, strike = hero.BaseAttAct, skill = skill.ID,
        camp = hero.Group, effect = effect, revives = come_back[tabId],
    }
end
local our_pet = 20 -- its place in a report

function unit(tabId, level, enmid)
    if not tables.Hero[tabId] then tabId = 1001 end
    kinds[tabId] = kinds[tabId] or kind_of(tabId)
    local kind = kinds[tabId]
    local growth = 1 + level * 0.05
    return {
        tabId = tabId, lv = level, enmid = enmid, kind = kind,
        mhp = math.floor(kind.hp * growth), attack = math.floor(kind.attack * growth),
    }
end
function formation(guids) -- of the player's heroes; 0 is an empty place
    local side = {}
    for place, guid in ipairs(guids) do
        local hero = find_hero(guid)
        if hero and place <= 6 then side[place] = unit(hero.tabId, hero.level) end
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

local seed = 1
local function dice(sides)
    seed = (seed * 1103515245 + 12345) % 2147483648
    return seed // 65536 % sides + 1
end

local function living(side)
    local list = {}
    for place = 1, 6 do
        if side[place] and side[place].hp > 0 then list[#list + 1] = side[place] end
    end
    return list
end
local function any(list) return list[dice(#list)] end
local function weakest(list)
    local found = list[1]
    for _, one in ipairs(list) do
        if one.hp / one.mhp < found.hp / found.mhp then found = one end
    end
    return found
end

-- What six heroes of the right camps give each other: the id of that bonus, or -1.
local function camp_bonus(side)
    local camps = { 0, 0, 0, 0, 0, 0 }
    for place = 1, 6 do
        if not side[place] then return -1 end
        local camp = side[place].kind.camp
        camps[camp] = camps[camp] + 1
    end
    for id, bonus in pairs(tables.GroupAdd) do
        if table.concat(bonus.Group) == table.concat(camps) then return id end
    end
    return -1
end
local health, attack = 901, 902 -- as the bonuses name them
local function grown(one, attribute) return 1 + (one.gains and one.gains[attribute] or 0) end

-- One receiver each.
local function hit(from, to, share)
    local strength = from.attack * grown(from, attack) / grown(to, health)
    local damage = math.max(1, math.floor(strength * share * (80 + dice(40)) / 100))
    local crit, block = dice(100) <= 15, dice(100) <= 10
    if from.kind and to.kind and beats[from.kind.camp] == to.kind.camp then damage = damage * 5 // 4 end
    if crit then damage = damage * 2 elseif block then damage = damage // 2 end
    to.hp = math.max(0, to.hp - damage)
    to.mp = math.min(100, to.mp + 10)
    from.damage = from.damage + damage
    local entry = { id = to.id, damage = damage, hp = to.hp, mp = to.mp }
    if crit then entry.crit = 1 elseif block and to.hp > 0 then entry.block = 1 end
    if to.hp == 0 and to.kind and to.kind.revives and not to.revived then entry.relive, to.revived = 1, 1 end
    return entry
end
local function heal(from, to)
    local cure = math.min(math.floor(from.attack * 1.5), to.mhp - to.hp)
    to.hp = to.hp + cure
    from.cure = from.cure + cure
    return { id = to.id, cure = cure, hp = to.hp }
end
local function put(buff, on, entry)
    if on.hp == 0 then return end
    if buff == "stun" and dice(3) == 1 then
        entry.buff = { { id = buffs[buff] } } -- missed
        return
    end
    on[buff] = buff == "burn" and 2 or tables.Buff[buffs[buff]].Round
    entry.buff = { { id = buffs[buff], val = 0 } }
end

local function strike(from, foes)
    return { skill = from.kind.strike, sender = from.id, receivers = { hit(from, any(living(foes)), 1) } }
end
local function use_skill(from, friends, foes)
    local receivers, effect = {}, from.kind.effect
    from.mp = 0
    if effect == "heal" then
        receivers[1] = heal(from, weakest(living(friends)))
    elseif effect == "burn" then
        for i, foe in ipairs(living(foes)) do
            receivers[i] = hit(from, foe, 0.7)
            put("burn", foe, receivers[i])
        end
    else
        local foe = any(living(foes))
        receivers[1] = hit(from, foe, 1.6)
        if effect then put(effect, foe, receivers[1]) end
    end
    return { skill = from.kind.skill, sender = from.id, receivers = receivers }
end

local function prepare(side, first)
    local bonus, gains = camp_bonus(side), {}
    for _, gain in ipairs(bonus > 0 and tables.GroupAdd[bonus].Add or {}) do gains[gain.AttrType] = gain.AttrVal end
    for place = 1, 6 do
        local one = side[place]
        if one then
            one.id, one.hp, one.mp = first + place - 1, one.hp or one.mhp, one.mp or 0
            one.damage, one.cure, one.gains = 0, 0, gains
        end
    end
    return bonus
end
local function units(side, row)
    local list = {}
    for place = 1, 6 do
        if side[place] then list[#list + 1] = row(side[place]) end
    end
    return list
end
local function line_up(one)
    return { id = one.id, actor = one.tabId, mhp = one.mhp, hp = one.hp, mp = one.mp, lv = one.lv, enmid = one.enmid }
end
local function outcome(one)
    return { id = one.id, hp = one.hp, actor = one.tabId, damage = one.damage, cure = one.cure, star = one.star or 5 }
end

function fight(what)
    local ours, enemies, process = what.ours, what.enemies, {}
    local agid, dgid = prepare(ours, 0), prepare(enemies, 6)
    local pet = tables.PetBase[what.pet or 0] and { id = our_pet, attack = 150, damage = 0, mp = 0 } or nil
    local round = 0
    local function over() return #living(ours) == 0 or #living(enemies) == 0 end
    local function tell(entry)
        entry.round, entry.step = round, #process + 1
        process[#process + 1] = entry
    end
    local formations = {
        ourArmies = units(ours, line_up), enemies = units(enemies, line_up), apet = pet and what.pet, dpet = what.enemy_pet,
    }

    local function burn(side)
        local receivers = {}
        for _, one in ipairs(living(side)) do
            if (one.burn or 0) > 0 then
                one.burn = one.burn - 1
                one.hp = math.max(0, one.hp - 30)
                receivers[#receivers + 1] = { id = one.id, damage = 30, hp = one.hp }
            end
        end
        if #receivers > 0 then tell { receivers = receivers } end
    end
    local function revive(side)
        for place = 1, 6 do
            local one = side[place]
            if one and one.hp == 0 and one.revived == 1 then
                one.hp, one.revived = one.mhp // 2, 2
                tell { receivers = { { id = one.id, reliveHp = one.hp } } }
            end
        end
    end
    local function held(one) -- and by what
        for _, buff in ipairs { "stun", "ice", "stone" } do
            if (one[buff] or 0) > 0 then return buff end
        end
    end
    local function turn(one)
        if one.hp == 0 or over() then return end
        local by = held(one)
        if by then
            one[by], one.stood = one[by] - 1, round
            return
        end
        local friends, foes = ours, enemies
        if one.id >= 6 then friends, foes = enemies, ours end
        local entry
        if one.mp >= 100 then
            entry = use_skill(one, friends, foes)
        else
            entry = strike(one, foes)
            one.mp = math.min(100, one.mp + 40)
            local helper = any(living(friends))
            local free = not held(helper) and helper.stood ~= round -- it is seen to be held until the round is over
            if helper ~= one and dice(6) == 1 and #living(foes) > 0 and free then entry.assists = { strike(helper, foes) } end
        end
        tell(entry)
    end
    local function pet_turn()
        if not pet or over() then return end
        pet.mp = pet.mp + 50
        tell { petmp = pet.mp }
        if pet.mp < 100 then return end
        local receivers = {}
        for i, foe in ipairs(living(enemies)) do receivers[i] = hit(pet, foe, 0.5) end
        pet.mp = 0
        tell { skill = tables.PetBase[what.pet].SkillBase, sender = our_pet, receivers = receivers }
        tell { petmp = 0 }
    end

    while not over() and round < 15 do
        round = round + 1
        local order = living(ours)
        for _, one in ipairs(living(enemies)) do order[#order + 1] = one end
        table.sort(order, function(a, b)
            if a.kind.speed ~= b.kind.speed then return a.kind.speed > b.kind.speed end
            return a.id < b.id
        end)
        for _, one in ipairs(order) do turn(one) end
        pet_turn()
        burn(ours)
        burn(enemies)
        revive(ours)
        revive(enemies)
    end

    local won = #living(enemies) == 0 and #living(ours) > 0
    local stat = { ourArmies = units(ours, outcome), enemies = units(enemies, outcome) }
    if pet then stat.apet = { id = what.pet, damage = pet.damage, cure = 0 } end
    if (what.enemy_pet or 0) > 0 then stat.dpet = { id = what.enemy_pet, damage = 0, cure = 0 } end
    local report = { formations = formations, process = process, result = { victory = won and 1 or 0, agid = agid, dgid = dgid, stat = stat } }
    fleeting[report] = true
    return report, won
end
-- What is shown of a fight whose report is gone: another one that ends the same way.
function fight_again(won)
    local strong, weak = enemy_group(108), enemy_group(102)
    return (fight { ours = won and strong or weak, enemies = won and weak or strong })
end
function show_again(one) -- the answer to who asks for that fight
    if not one then return refuse() end
    one.battleInfo = one.battleInfo or fight_again(one.win == 1)
    return { code = 0, fightInfo = one }
end
