-- Fights by simple rules, told as the reports that the client plays. Every mode makes its own here:
--
--     local report, won = fight { ours = formation(msg.formation), enemies = enemy_group(2), pet = msg.petTabId }
--     return reward({ code = 0, battleInfo = report }, won and { [1] = 500 } or {})
--
-- A side is a table of fighters by place, see fighters.lua.

local beats = { 4, 1, 2, 3, 6, 5 } -- by camp: people, undead, machines, beasts; angels and demons each other

local seed = 1
function dice(sides) -- also for all that is drawn by lot
    seed = (seed * 1103515245 + 12345) % 2147483648
    return seed // 65536 % sides + 1
end

local function living(side, last) -- up to this place
    local list = {}
    for place = 1, last or 6 do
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

-- One receiver each. Attributes have the numbers of their texts, less 900.
local function hit(from, to, share)
    local armour = to.attr[3] * (1 - from.attr[10])
    local strength = 2.8 * from.attr[2] ^ 2 / (from.attr[2] + armour) * (1 - to.attr[11])
    local damage = math.max(1, math.floor(strength * share * (80 + dice(40)) / 100))
    local crit, block = dice(100) <= 15 + 100 * from.attr[8], dice(100) <= 10 + 100 * (to.attr[7] - from.attr[6])
    if from.kind and beats[from.kind.camp] == to.kind.camp then damage = damage * 5 // 4 end
    if crit then damage = math.floor(damage * (1.5 + from.attr[9])) elseif block then damage = damage // 2 end
    to.hp = math.max(0, to.hp - damage)
    to.mp = math.min(100, to.mp + 10)
    from.damage = from.damage + damage
    local entry = { id = to.id, damage = damage, hp = to.hp, mp = to.mp }
    if crit then entry.crit = 1 elseif block and to.hp > 0 then entry.block = 1 end
    if to.hp == 0 and to.kind.revives and not to.revived then entry.relive, to.revived = 1, 1 end
    return entry
end
local function heal(from, to, share)
    local cure = math.min(math.floor(from.attr[2] * share), to.mhp - to.hp)
    to.hp = to.hp + cure
    from.cure = from.cure + cure
    return { id = to.id, cure = cure, hp = to.hp }
end
local function put(buff, from, on, entry)
    if on.hp == 0 then return end
    if buff ~= "burn" and dice(100) <= (buff == "stun" and 33 or 0) + 100 * on.attr[13] then
        entry.buff = { { id = buffs[buff] } } -- missed
        return
    end
    on[buff] = buff == "burn" and 2 or tables.Buff[buffs[buff]].Round
    if buff == "burn" then on.burns = math.ceil(from.attr[2] * tables.Buff[buffs.burn].Value / 100) end
    entry.buff = { { id = buffs[buff], val = 0 } }
end

local function strike(from, foes)
    local front = from.kind.only_front and living(foes, 3) or {} -- nobody gets past it
    return { skill = from.kind.strike, sender = from.id, receivers = { hit(from, any(front[1] and front or living(foes)), 1) } }
end
local shares = { heal = { 2.1, 2.9 }, burn = { 0.7, 1 }, plain = { 1.6, 2.4 }, held = { 1.6, 2.2 } } -- of the attack, by the skill's level
local function use_skill(from, friends, foes)
    local receivers, effect, level = {}, from.kind.effect, from.kind.skill_level
    from.mp = 0
    if effect == "heal" then
        receivers[1] = heal(from, weakest(living(friends)), shares.heal[level])
    elseif effect == "burn" then
        for i, foe in ipairs(living(foes)) do
            receivers[i] = hit(from, foe, shares.burn[level] * (1 + from.attr[5]))
            put("burn", from, foe, receivers[i])
        end
    else
        local foe = any(living(foes))
        receivers[1] = hit(from, foe, shares[effect and "held" or "plain"][level] * (1 + from.attr[5]))
        if effect then put(effect, from, foe, receivers[1]) end
    end
    return { skill = from.kind.skill, sender = from.id, receivers = receivers }
end

local function prepare(side, first, gains)
    local bonus = camp_bonus(side)
    for _, more in ipairs(bonus > 0 and tables.GroupAdd[bonus].Add or {}) do -- 901 is health: a share of it
        local kind = more.AttrType - 900
        gains[#gains + 1] = { ArtAttr = kind <= 4 and kind + 18 or kind, ArtAttrNum = more.AttrVal }
    end
    for place = 1, 6 do
        local one = side[place]
        if one then
            for _, more in ipairs(gains) do gain(one.attr, more.ArtAttr, more.ArtAttrNum) end
            one.id, one.mhp = first + place - 1, math.floor(one.attr[1])
            one.hp, one.mp = math.ceil(one.mhp * (one.left or 1)), one.mp or 0
            one.damage, one.cure = 0, 0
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
    return { id = one.id, hp = one.hp, actor = one.tabId, damage = one.damage, cure = one.cure }
end

function fight(what)
    local ours, enemies, process = what.ours, what.enemies, {}
    local pet, gains = companion(what.pet, ours)
    local agid, dgid = prepare(ours, 0, gains), prepare(enemies, 6, {})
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
                one.hp = math.max(0, one.hp - one.burns)
                receivers[#receivers + 1] = { id = one.id, damage = one.burns, hp = one.hp }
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
        tell { skill = tables.PetBase[what.pet].SkillBase, sender = pet.id, receivers = receivers }
        tell { petmp = 0 }
    end

    while not over() and round < (what.rounds or 15) do
        round = round + 1
        local order = living(ours)
        for _, one in ipairs(living(enemies)) do order[#order + 1] = one end
        table.sort(order, function(a, b)
            if a.attr[4] ~= b.attr[4] then return a.attr[4] > b.attr[4] end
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
-- Against a group that stays wounded, see fighters.lua. It ends early, as it will go on another time. Also tells how many percent of
-- the group's health are left.
function fight_on(group, left, toughness, ours, pet)
    local function enemies() return with_wounds(enemy_group(group), left, toughness) end
    local side = enemies()
    local report, won = fight { ours = ours, enemies = side, pet = pet, rounds = toughness > 1 and 6 or nil }
    keep_wounds(side, left)
    local _, most, rest = enemies()
    return report, won, won and 0 or math.max(1, 100 * rest // most)
end
-- What is shown of a fight whose report is gone: another one that ends the same way.
function fight_again(won)
    local strong, weak = enemy_group(108), enemy_group(102)
    return (fight { ours = won and strong or weak, enemies = won and weak or strong })
end
function keep_fight(fights, one) -- to be watched again, under the number that it gives: no list shows more than the latest
    fights.last = (fights.last or #fights) + 1
    fights[fights.last], fights[fights.last - 100] = one, nil
    return fights.last
end
function show_again(one) -- the answer to who asks for that fight
    if not one then return refuse() end
    one.battleInfo = one.battleInfo or fight_again(one.win == 1)
    return { code = 0, fightInfo = one }
end
function damage_done(report) -- by the attacker
    local stat, sum = report.result.stat, 0
    for _, one in ipairs(stat.ourArmies) do sum = sum + one.damage end
    return sum + (stat.apet and stat.apet.damage or 0)
end
