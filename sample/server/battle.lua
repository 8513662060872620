-- Calculates fights by simple rules. The result is a report that the client plays back. All game modes use it:
--
--     local report, won = fight { ours = formation(msg.formation), enemies = enemy_group(2), pet = msg.petTabId }
--     return reward({ code = 0, battleInfo = report }, won and { [1] = 500 } or {})
--
-- A side is a table of fighters by position, see fighters.lua.

local strong_against = { 4, 1, 2, 3, 6, 5 } -- the camp that each camp is strong against: people, undead, machines, beasts, angels, demons

local seed = 1

function dice(sides) -- also used for most other random results
    seed = (seed * 1103515245 + 12345) % 2147483648
    return seed // 65536 % sides + 1
end

local function alive(side, last) -- only up to the position `last`, if it is given
    local list = {}
    for position = 1, last or 6 do
        if side[position] and side[position].hp > 0 then list[#list + 1] = side[position] end
    end
    return list
end

local function random_entry(list) return list[dice(#list)] end

local function weakest(list)
    local result = list[1]
    for _, fighter in ipairs(list) do
        if fighter.hp / fighter.mhp < result.hp / result.mhp then result = fighter end
    end
    return result
end

-- Returns the id of the bonus for a team of six heroes from certain camps, or -1.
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

-- Functions that affect a single fighter, and fill its entry in the report. The name of attribute 1 is the text 901, and so on.
local function hit(from, to, share)
    local armour = to.attr[3] * (1 - from.attr[10])
    local strength = 2.8 * from.attr[2] ^ 2 / (from.attr[2] + armour) * (1 - to.attr[11])
    local damage = math.max(1, math.floor(strength * share * (80 + dice(40)) / 100))
    local crit = dice(100) <= 15 + 100 * from.attr[8]
    local block = dice(100) <= 10 + 100 * (to.attr[7] - from.attr[6])
    if from.kind and strong_against[from.kind.camp] == to.kind.camp then damage = damage * 5 // 4 end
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

local function add_buff(buff, from, on, entry)
    if on.hp == 0 then return end
    if buff ~= "burn" and dice(100) <= (buff == "stun" and 33 or 0) + 100 * on.attr[13] then
        entry.buff = { { id = buffs[buff] } } -- resisted: without a value
        return
    end
    on[buff] = buff == "burn" and 2 or tables.Buff[buffs[buff]].Round
    if buff == "burn" then on.burns = math.ceil(from.attr[2] * tables.Buff[buffs.burn].Value / 100) end
    entry.buff = { { id = buffs[buff], val = 0 } }
end

local function strike(from, foes)
    local front = from.kind.only_front and alive(foes, 3) or {} -- some fighters cannot reach the back row before the front row has fallen
    return { skill = from.kind.strike, sender = from.id, receivers = { hit(from, random_entry(front[1] and front or alive(foes)), 1) } }
end

-- Damage or healing relative to the attack, by the skill's effect and level.
local damage_factors = { heal = { 2.1, 2.9 }, burn = { 0.7, 1 }, plain = { 1.6, 2.4 }, held = { 1.6, 2.2 } }

local function use_skill(from, friends, foes)
    local receivers = {}
    local effect = from.kind.effect
    local level = from.kind.skill_level
    from.mp = 0
    if effect == "heal" then
        receivers[1] = heal(from, weakest(alive(friends)), damage_factors.heal[level])
    elseif effect == "burn" then
        for i, foe in ipairs(alive(foes)) do
            receivers[i] = hit(from, foe, damage_factors.burn[level] * (1 + from.attr[5]))
            add_buff("burn", from, foe, receivers[i])
        end
    else
        local foe = random_entry(alive(foes))
        receivers[1] = hit(from, foe, damage_factors[effect and "held" or "plain"][level] * (1 + from.attr[5]))
        if effect then add_buff(effect, from, foe, receivers[1]) end
    end
    return { skill = from.kind.skill, sender = from.id, receivers = receivers }
end

local function prepare(side, first_id, gains)
    local bonus = camp_bonus(side)
    for _, bonus_attribute in ipairs(bonus > 0 and tables.GroupAdd[bonus].Add or {}) do -- 901 to 904 are percentages here
        local kind = bonus_attribute.AttrType - 900
        gains[#gains + 1] = { ArtAttr = kind <= 4 and kind + 18 or kind, ArtAttrNum = bonus_attribute.AttrVal }
    end
    for place = 1, 6 do
        local fighter = side[place]
        if fighter then
            for _, bonus_attribute in ipairs(gains) do gain(fighter.attr, bonus_attribute.ArtAttr, bonus_attribute.ArtAttrNum) end
            fighter.id = first_id + place - 1
            fighter.mhp = math.floor(fighter.attr[1])
            fighter.hp = math.ceil(fighter.mhp * (fighter.left or 1))
            fighter.mp = fighter.mp or 0
            fighter.damage, fighter.cure = 0, 0
        end
    end
    return bonus
end

local function describe_side(side, row)
    local list = {}
    for place = 1, 6 do
        if side[place] then list[#list + 1] = row(side[place]) end
    end
    return list
end

local function initial_state(fighter)
    return { id = fighter.id, actor = fighter.tabId, mhp = fighter.mhp, hp = fighter.hp, mp = fighter.mp, lv = fighter.lv, enmid = fighter.enmid }
end

local function final_state(fighter)
    return { id = fighter.id, hp = fighter.hp, actor = fighter.tabId, damage = fighter.damage, cure = fighter.cure }
end

function fight(setup)
    local ours = setup.ours
    local enemies = setup.enemies
    local process = {}
    local pet, gains = companion(setup.pet, ours)
    local agid, dgid = prepare(ours, 0, gains), prepare(enemies, 6, {})
    local round = 0
    local function over() return #alive(ours) == 0 or #alive(enemies) == 0 end
    local function report_step(entry)
        entry.round = round
        entry.step = #process + 1
        process[#process + 1] = entry
    end
    local formations = {
        ourArmies = describe_side(ours, initial_state), enemies = describe_side(enemies, initial_state), apet = pet and setup.pet, dpet = setup.enemy_pet,
    }

    local function burn(side)
        local receivers = {}
        for _, fighter in ipairs(alive(side)) do
            if (fighter.burn or 0) > 0 then
                fighter.burn = fighter.burn - 1
                fighter.hp = math.max(0, fighter.hp - fighter.burns)
                receivers[#receivers + 1] = { id = fighter.id, damage = fighter.burns, hp = fighter.hp }
            end
        end
        if #receivers > 0 then report_step { receivers = receivers } end
    end
    local function revive(side)
        for place = 1, 6 do
            local fighter = side[place]
            if fighter and fighter.hp == 0 and fighter.revived == 1 then
                fighter.hp = fighter.mhp // 2
                fighter.revived = 2
                report_step { receivers = { { id = fighter.id, reliveHp = fighter.hp } } }
            end
        end
    end
    local function blocking_buff(fighter) -- returns the buff that keeps the fighter from acting, if any
        for _, buff in ipairs { "stun", "ice", "stone" } do
            if (fighter[buff] or 0) > 0 then return buff end
        end
    end
    local function take_turn(fighter)
        if fighter.hp == 0 or over() then return end
        local buff_name = blocking_buff(fighter)
        if buff_name then
            fighter[buff_name] = fighter[buff_name] - 1
            fighter.stood = round
            return
        end
        local friends, foes = ours, enemies
        if fighter.id >= 6 then friends, foes = enemies, ours end
        local entry
        if fighter.mp >= 100 then
            entry = use_skill(fighter, friends, foes)
        else
            entry = strike(fighter, foes)
            fighter.mp = math.min(100, fighter.mp + 40)
            local helper = random_entry(alive(friends))
            local free = not blocking_buff(helper) and helper.stood ~= round -- the client shows the buff until the end of the round
            if helper ~= fighter and dice(6) == 1 and #alive(foes) > 0 and free then entry.assists = { strike(helper, foes) } end
        end
        report_step(entry)
    end
    local function pet_turn()
        if not pet or over() then return end
        pet.mp = pet.mp + 50
        report_step { petmp = pet.mp }
        if pet.mp < 100 then return end
        local receivers = {}
        for i, foe in ipairs(alive(enemies)) do receivers[i] = hit(pet, foe, 0.5) end
        pet.mp = 0
        report_step { skill = tables.PetBase[setup.pet].SkillBase, sender = pet.id, receivers = receivers }
        report_step { petmp = 0 }
    end

    while not over() and round < (setup.rounds or 15) do
        round = round + 1
        local order = alive(ours)
        for _, fighter in ipairs(alive(enemies)) do order[#order + 1] = fighter end
        table.sort(order, function(a, b)
            if a.attr[4] ~= b.attr[4] then return a.attr[4] > b.attr[4] end
            return a.id < b.id
        end)
        for _, fighter in ipairs(order) do take_turn(fighter) end
        pet_turn()
        burn(ours)
        burn(enemies)
        revive(ours)
        revive(enemies)
    end

    local won = #alive(enemies) == 0 and #alive(ours) > 0
    local stat = { ourArmies = describe_side(ours, final_state), enemies = describe_side(enemies, final_state) }
    if pet then stat.apet = { id = setup.pet, damage = pet.damage, cure = 0 } end
    if (setup.enemy_pet or 0) > 0 then stat.dpet = { id = setup.enemy_pet, damage = 0, cure = 0 } end
    local report = { formations = formations, process = process, result = { victory = won and 1 or 0, agid = agid, dgid = dgid, stat = stat } }
    temporary[report] = true
    return report, won
end

-- Fights against a group of enemies that stays wounded, see fighters.lua. Tough groups need several fights, so each one ends
-- after a few rounds. Also returns how many percent of the group's health remain.
function fight_on(group, left, toughness, ours, pet)
    local function enemies() return with_wounds(enemy_group(group), left, toughness) end
    local side = enemies()
    local report, won = fight { ours = ours, enemies = side, pet = pet, rounds = toughness > 1 and 6 or nil }
    keep_wounds(side, left)
    local _, total, remaining = enemies()
    return report, won, won and 0 or math.max(1, 100 * remaining // total)
end

-- Returns a substitute for a report that was not kept: another fight with the same winner.
function fight_again(won)
    local strong, weak = enemy_group(108), enemy_group(102)
    return (fight { ours = won and strong or weak, enemies = won and weak or strong })
end

function keep_fight(fights, fight_info) -- stores a fight for replays and returns its id; only the latest 100 are kept
    fights.last = (fights.last or #fights) + 1
    fights[fights.last] = fight_info
    fights[fights.last - 100] = nil
    return fights.last
end

function show_again(fight_info) -- returns the response to a request for a replay
    if not fight_info then return refuse() end
    fight_info.battleInfo = fight_info.battleInfo or fight_again(fight_info.win == 1)
    return { code = 0, fightInfo = fight_info }
end

function damage_done(report) -- by the attacking side, including its pet
    local stat, sum = report.result.stat, 0
    for _, fighter in ipairs(stat.ourArmies) do sum = sum + fighter.damage end
    return sum + (stat.apet and stat.apet.damage or 0)
end
