-- The armies of the guild war and their battles. A team contains its player's name, level and headId; its heroes and their levels
-- by position, 0 for an empty one; its pet; and whether it is hidden from enemies.

war = war or {}
local battles = {} -- for replays, by id; cleared when a new race begins
local player_names = {
    "Alder", "Brona", "Caspar", "Delphine", "Edda", "Falk", "Gwen", "Hugo", "Isolde", "Jarl", "Katla", "Linus", "Maren", "Nils",
}

function war.team(other) -- returns the team of another player
    local team = { name = other.name, level = other.level, headId = other.headId, pet = other.level % 4 + 1, hide = 0 }
    team.heroes, team.levels = shown_team((rival_team(other)))
    return team
end

local function heroes_of(team) -- returns the heroes by position, those of the player in their current state
    local list = {}
    for position, id in ipairs(team.heroes) do
        local own_hero = team.guids and find_hero(team.guids[position])
        if own_hero then
            list[position] = own_hero
        elseif id > 0 then
            list[position] = stranger(id, team.levels[position])
        end
    end
    return list
end

function war.power(team)
    local power = 0
    for _, hero in pairs(heroes_of(team)) do power = power + hero.power end
    return power
end

function war.army_of(guild) -- creates the army of a simulated guild when it is first needed
    if guild.army then return guild.army end
    guild.army = {}
    for number = 1, 4 do
        local name_index = (guild.guildid * 5 + number * 3) % #player_names + 1
        local team = war.team {
            gid = 10 * guild.guildid + number, name = player_names[name_index], level = guild.level - 2 * number,
            headId = hero_of_camp(name_index + number + 1, number),
        }
        team.hide = number == 2 and 1 or 0
        guild.army[number] = team
    end
    return guild.army
end

local function deaths(army, first_id) -- returns 1 for each position whose fighter has fallen, and 0 for all others
    local dead = { 0, 0, 0, 0, 0, 0 }
    for _, fighter in ipairs(army) do dead[fighter.id - first_id + 1] = fighter.hp == 0 and 1 or 0 end
    return dead
end

local function battle(atk, def) -- returns the entry for the list of battles, and stores the battle for a replay
    local report, won = fight {
        ours = side_of(heroes_of(atk)), pet = atk.pet,
        enemies = side_of(heroes_of(def)), enemy_pet = def.pet,
    }
    local names = {
        win = won and 1 or 0,
        atkHeadId = atk.headId, atkName = atk.name, atkLevel = atk.level,
        defHeadId = def.headId, defName = def.name, defLevel = def.level,
    }
    local id = #battles + 1
    battles[id] = copy(names, { battleInfo = report })
    local stat = report.result.stat
    return copy(names, {
        battleId = id,
        atkHeroId = atk.heroes, atkHeroLv = atk.levels, atkPetId = atk.pet, atkDeath = deaths(stat.ourArmies, 0),
        defHeroId = def.heroes, defHeroLv = def.levels, defPetId = def.pet, defDeath = deaths(stat.enemies, 6),
    })
end

-- ---- Fights between two armies. The first teams meet, then the second ones, and so on. The attacker must win more than half of
-- the battles.
function war.side(guild, won) -- returns one side of a fight as the client receives it
    return { win = won and 1 or 0, guildid = guild.guildid, icon = guild.icon, name = guild.name, sname = guild.sname }
end

function war.meet(atk, def)
    local ours = war.army_of(atk)
    local theirs = war.army_of(def)
    local list = {}
    local wins = 0
    for place = 1, math.min(#ours, #theirs) do
        list[place] = battle(ours[place], theirs[place])
        wins = wins + list[place].win
    end
    local won = 2 * wins > #list
    return { atkinfo = war.side(atk, won), definfo = war.side(def, not won), battles = list }, won
end

function war.forget_battles() battles = {} end
function war.replay(battleId) return show_again(battles[battleId]) end
