-- Calculates fights by simple rules. The result is a report that the client plays back. All game modes use it:
--
--     local report, won = fight { ours = formation(msg.formation), enemies = enemy_group(2), pet = msg.petTabId }
--     return reward({ code = 0, battleInfo = report }, won and { [GOLD] = 500 } or {})
--
-- A side is a table of fighters by position, see fighters.lua.

local strong_against = { 4, 1, 2, 3, 6, 5 } -- by camp: people, undead, machines, beasts, angels, demons
local full_energy = 100
local first_enemy_id = 6 -- in a report, the attackers have the ids 0 to 5, the defenders 6 to 11

local seed = 1

function dice(sides) -- returns a random number from 1 to `sides`; also used for most other random results
    seed = (seed * 1103515245 + 12345) % 2147483648 -- a linear congruential generator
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

-- ---- What can happen to a single fighter. hit() and heal() return the fighter's entry in the report.
local function hit(from, to, share) -- `share` multiplies the usual damage
    local attack = from.attr[ATTACK]
    local armour = to.attr[ARMOUR] * (1 - from.attr[ARMOUR_BREAK])
    -- If attack and armour are equal, the damage is 1.4 times the attack. Each additional point of armour helps less.
    local strength = 2.8 * attack ^ 2 / (attack + armour) * (1 - to.attr[DAMAGE_REDUCTION])
    local luck = 80 + dice(40) -- in percent
    local damage = math.max(1, math.floor(strength * share * luck / 100))
    local is_critical = dice(100) <= 15 + 100 * from.attr[CRITICAL_CHANCE]
    local is_blocked = dice(100) <= 10 + 100 * (to.attr[BLOCK] - from.attr[ACCURACY])
    if from.kind and strong_against[from.kind.camp] == to.kind.camp then damage = damage * 5 // 4 end
    if is_critical then
        damage = math.floor(damage * (1.5 + from.attr[CRITICAL_DAMAGE]))
    elseif is_blocked then
        damage = damage // 2
    end
    to.hp = math.max(0, to.hp - damage)
    to.mp = math.min(full_energy, to.mp + 10)
    from.damage = from.damage + damage
    local entry = { id = to.id, damage = damage, hp = to.hp, mp = to.mp }
    if is_critical then
        entry.crit = 1
    elseif is_blocked and to.hp > 0 then
        entry.block = 1
    end
    if to.hp == 0 and to.kind.revives and not to.revival then
        entry.relive = 1
        to.revival = "due"
    end
    return entry
end

local function heal(from, to, share) -- `share` is relative to the attack
    local cure = math.min(math.floor(from.attr[ATTACK] * share), to.mhp - to.hp)
    to.hp = to.hp + cure
    from.cure = from.cure + cure
    return { id = to.id, cure = cure, hp = to.hp }
end

local function resists(fighter, buff)
    if buff == "burn" then return false end
    local chance = buff == "stun" and 33 or 0 -- in percent
    return dice(100) <= chance + 100 * fighter.attr[CONTROL_IMMUNITY]
end

local function add_buff(buff, from, to, entry) -- adds the buff to the fighter, and to its entry in the report
    if to.hp == 0 then return end
    if resists(to, buff) then
        entry.buff = { { id = buffs[buff] } } -- without a value, the client shows that the fighter resists
        return
    end
    local row = tables.Buff[buffs[buff]]
    if buff == "burn" then
        to.burn = 2
        to.burn_damage = math.ceil(from.attr[ATTACK] * row.Value / 100)
    else
        to[buff] = row.Round
    end
    entry.buff = { { id = buffs[buff], val = 0 } }
end

-- ---- The actions of a fighter. They return a step of the report.
local function strike(from, foes)
    local targets = alive(foes)
    if from.kind.only_front then -- cannot reach the back row before the front row has fallen
        local front_row = alive(foes, 3)
        if front_row[1] then targets = front_row end
    end
    return { skill = from.kind.strike, sender = from.id, receivers = { hit(from, random_entry(targets), 1) } }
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
            receivers[i] = hit(from, foe, damage_factors.burn[level] * (1 + from.attr[SKILL_DAMAGE]))
            add_buff("burn", from, foe, receivers[i])
        end
    else
        local foe = random_entry(alive(foes))
        local factors = effect and damage_factors.held or damage_factors.plain
        receivers[1] = hit(from, foe, factors[level] * (1 + from.attr[SKILL_DAMAGE]))
        if effect then add_buff(effect, from, foe, receivers[1]) end
    end
    return { skill = from.kind.skill, sender = from.id, receivers = receivers }
end

-- ---- The course of a fight. `battle` contains both sides, the pet, the number of the round, and the steps of the report.
local function has_ended(battle) return #alive(battle.ours) == 0 or #alive(battle.enemies) == 0 end

local function report_step(battle, step)
    step.round = battle.round
    step.step = #battle.process + 1
    battle.process[step.step] = step
end

local function blocking_buff(fighter) -- returns the buff that keeps the fighter from acting, if any
    for _, buff in ipairs { "stun", "ice", "stone" } do
        if (fighter[buff] or 0) > 0 then return buff end
    end
end

local function assist(battle, fighter, friends, foes) -- sometimes returns the strike of another fighter of the same side
    local helper = random_entry(alive(friends))
    -- The client shows a buff until the end of the round.
    local can_act = not blocking_buff(helper) and helper.held_in_round ~= battle.round
    if helper ~= fighter and dice(6) == 1 and #alive(foes) > 0 and can_act then return { strike(helper, foes) } end
end

local function take_turn(battle, fighter)
    if fighter.hp == 0 or has_ended(battle) then return end
    local buff = blocking_buff(fighter)
    if buff then
        fighter[buff] = fighter[buff] - 1
        fighter.held_in_round = battle.round
        return
    end
    local friends, foes = battle.ours, battle.enemies
    if fighter.id >= first_enemy_id then friends, foes = foes, friends end
    local step
    if fighter.mp >= full_energy then
        step = use_skill(fighter, friends, foes)
    else
        step = strike(fighter, foes)
        fighter.mp = math.min(full_energy, fighter.mp + 40)
        step.assists = assist(battle, fighter, friends, foes)
    end
    report_step(battle, step)
end

local function take_pet_turn(battle)
    local pet = battle.pet
    if not pet or has_ended(battle) then return end
    pet.mp = pet.mp + 50
    report_step(battle, { petmp = pet.mp })
    if pet.mp < full_energy then return end
    local receivers = {}
    for i, foe in ipairs(alive(battle.enemies)) do receivers[i] = hit(pet, foe, 0.5) end
    pet.mp = 0
    report_step(battle, { skill = tables.PetBase[battle.pet_id].SkillBase, sender = pet.id, receivers = receivers })
    report_step(battle, { petmp = 0 })
end

local function burn(battle, side)
    local receivers = {}
    for _, fighter in ipairs(alive(side)) do
        if (fighter.burn or 0) > 0 then
            fighter.burn = fighter.burn - 1
            fighter.hp = math.max(0, fighter.hp - fighter.burn_damage)
            receivers[#receivers + 1] = { id = fighter.id, damage = fighter.burn_damage, hp = fighter.hp }
        end
    end
    if #receivers > 0 then report_step(battle, { receivers = receivers }) end
end

local function revive(battle, side)
    for place = 1, 6 do
        local fighter = side[place]
        if fighter and fighter.hp == 0 and fighter.revival == "due" then
            fighter.hp = fighter.mhp // 2
            fighter.revival = "done"
            report_step(battle, { receivers = { { id = fighter.id, reliveHp = fighter.hp } } })
        end
    end
end

local function play_round(battle)
    battle.round = battle.round + 1
    local order = alive(battle.ours)
    for _, fighter in ipairs(alive(battle.enemies)) do order[#order + 1] = fighter end
    table.sort(order, function(a, b) -- by speed
        if a.attr[SPEED] ~= b.attr[SPEED] then return a.attr[SPEED] > b.attr[SPEED] end
        return a.id < b.id
    end)
    for _, fighter in ipairs(order) do take_turn(battle, fighter) end
    take_pet_turn(battle)
    burn(battle, battle.ours)
    burn(battle, battle.enemies)
    revive(battle, battle.ours)
    revive(battle, battle.enemies)
end

-- ---- The beginning and the result
local function add_camp_bonus(side, gains) -- returns the id of the bonus
    local id = camp_bonus(side)
    for _, bonus in ipairs(id > 0 and tables.GroupAdd[id].Add or {}) do
        local kind = bonus.AttrType - 900
        if kind <= SPEED then kind = kind + 18 end -- the first attributes are given as percentages
        gains[#gains + 1] = { ArtAttr = kind, ArtAttrNum = bonus.AttrVal }
    end
    return id
end

-- Prepares the fighters of a side, who gain these attributes and a bonus for their camps. Returns the id of the bonus.
local function prepare(side, first_id, gains)
    local bonus_id = add_camp_bonus(side, gains)
    for place = 1, 6 do
        local fighter = side[place]
        if fighter then
            for _, gained in ipairs(gains) do gain(fighter.attr, gained.ArtAttr, gained.ArtAttrNum) end
            fighter.id = first_id + place - 1
            fighter.mhp = math.floor(fighter.attr[HEALTH])
            fighter.hp = math.ceil(fighter.mhp * (fighter.left or 1))
            fighter.mp = fighter.mp or 0
            fighter.damage = 0
            fighter.cure = 0
        end
    end
    return bonus_id
end

local function describe_side(side, describe)
    local list = {}
    for place = 1, 6 do
        if side[place] then list[#list + 1] = describe(side[place]) end
    end
    return list
end

local function initial_state(fighter)
    return {
        id = fighter.id, actor = fighter.tabId, lv = fighter.lv, enmid = fighter.enmid,
        mhp = fighter.mhp, hp = fighter.hp, mp = fighter.mp,
    }
end

local function final_state(fighter)
    return { id = fighter.id, hp = fighter.hp, actor = fighter.tabId, damage = fighter.damage, cure = fighter.cure }
end

function fight(setup)
    local ours = setup.ours
    local enemies = setup.enemies
    local pet, pet_gains = companion(setup.pet, ours)
    local our_bonus = prepare(ours, 0, pet_gains)
    local enemy_bonus = prepare(enemies, first_enemy_id, {})
    local formations = {
        ourArmies = describe_side(ours, initial_state), apet = pet and setup.pet,
        enemies = describe_side(enemies, initial_state), dpet = setup.enemy_pet,
    }
    local battle = { ours = ours, enemies = enemies, pet = pet, pet_id = setup.pet, round = 0, process = {} }
    while not has_ended(battle) and battle.round < (setup.rounds or 15) do play_round(battle) end

    local won = #alive(enemies) == 0 and #alive(ours) > 0
    local stat = { ourArmies = describe_side(ours, final_state), enemies = describe_side(enemies, final_state) }
    if pet then stat.apet = { id = setup.pet, damage = pet.damage, cure = 0 } end
    if (setup.enemy_pet or 0) > 0 then stat.dpet = { id = setup.enemy_pet, damage = 0, cure = 0 } end
    local result = { victory = won and 1 or 0, agid = our_bonus, dgid = enemy_bonus, stat = stat }
    local report = { formations = formations, process = battle.process, result = result }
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
    local strong = enemy_group(108)
    local weak = enemy_group(102)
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
    local stat = report.result.stat
    local sum = 0
    for _, fighter in ipairs(stat.ourArmies) do sum = sum + fighter.damage end
    return sum + (stat.apet and stat.apet.damage or 0)
end
