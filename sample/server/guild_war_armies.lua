-- The armies of the guild war and their battles. A team contains its player's name, level and headId; its heroes and their levels
-- by position, 0 for an empty one; its pet; and whether it is hidden from enemies.

war = war or {}
local battles = {} -- for replays, by id; cleared when a new race begins
local player_names = { "Alder", "Brona", "Caspar", "Delphine", "Edda", "Falk", "Gwen", "Hugo", "Isolde", "Jarl", "Katla", "Linus", "Maren", "Nils" }

function war.team(other) -- returns the team of another player
    local team = { name = other.name, level = other.level, headId = other.headId, pet = other.level % 4 + 1, hide = 0 }
    team.heroes, team.levels = shown_team((rival_team(other)))
    return team
end

local function heroes_of(team) -- the player's own heroes in their current state
    local list = {}
    for position, id in ipairs(team.heroes) do
        list[position] = team.guids and find_hero(team.guids[position]) or id > 0 and stranger(id, team.levels[position]) or nil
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
        guild.army[number] = war.team { gid = 10 * guild.guildid + number, name = player_names[name_index], level = guild.level - 2 * number,
                                         headId = 1000 * ((name_index + number) % 6 + 1) + number }
        guild.army[number].hide = number == 2 and 1 or 0
    end
    return guild.army
end

local function deaths(army, first)
    local dead = { 0, 0, 0, 0, 0, 0 }
    for _, fighter in ipairs(army) do dead[fighter.id - first + 1] = fighter.hp == 0 and 1 or 0 end
    return dead
end

local function battle(atk, def)
    local report, won = fight { ours = side_of(heroes_of(atk)), enemies = side_of(heroes_of(def)), pet = atk.pet, enemy_pet = def.pet }
    local record = {
        win = won and 1 or 0, atkHeadId = atk.headId, atkName = atk.name, atkLevel = atk.level, atkHeroId = atk.heroes, atkHeroLv = atk.levels,
        atkDeath = deaths(report.result.stat.ourArmies, 0), atkPetId = atk.pet, defHeadId = def.headId, defName = def.name, defLevel = def.level,
        defHeroId = def.heroes, defHeroLv = def.levels, defDeath = deaths(report.result.stat.enemies, 6), defPetId = def.pet, battleId = #battles + 1 }
    battles[record.battleId] = { battleInfo = report, win = record.win, atkHeadId = atk.headId, atkName = atk.name, atkLevel = atk.level,
                                 defHeadId = def.headId, defName = def.name, defLevel = def.level }
    return record
end

-- ---- Fights between two armies. The first teams meet, then the second ones, and so on. The attacker must win more than half of
-- the battles.
function war.side(guild, won) return { win = won and 1 or 0, guildid = guild.guildid, icon = guild.icon, name = guild.name, sname = guild.sname } end

function war.meet(atk, def)
    local list, wins = {}, 0
    local ours, theirs = war.army_of(atk), war.army_of(def)
    for place = 1, math.min(#ours, #theirs) do
        list[place] = battle(ours[place], theirs[place])
        wins = wins + list[place].win
    end
    local won = 2 * wins > #list
    return { atkinfo = war.side(atk, won), definfo = war.side(def, not won), battles = list }, won
end

function war.forget_battles() battles = {} end
function war.replay(battleId) return show_again(battles[battleId]) end
