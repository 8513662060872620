-- The armies of the guild war, and the battles between them. A team: its player's name, level and headId; its heroes and
-- their levels by place, 0 for nobody; its pet; whether it is hidden from enemies.

war = war or {}
local battles = {} -- all since the points race began, by their number: no list shows older ones
local names = { "Alder", "Brona", "Caspar", "Delphine", "Edda", "Falk", "Gwen", "Hugo", "Isolde", "Jarl", "Katla", "Linus", "Maren", "Nils" }

function war.team(one) -- of another player
    local team = { name = one.name, level = one.level, headId = one.headId, pet = one.level % 4 + 1, hide = 0 }
    team.heroes, team.levels = shown_team((rival_team(one)))
    return team
end
local function heroes_of(team) -- the player's are as they have become since
    local list = {}
    for place, id in ipairs(team.heroes) do
        list[place] = team.guids and find_hero(team.guids[place]) or id > 0 and stranger(id, team.levels[place]) or nil
    end
    return list
end
function war.power(team)
    local power = 0
    for _, hero in pairs(heroes_of(team)) do power = power + hero.power end
    return power
end
function war.army_of(guild) -- of one that is played here
    if guild.army then return guild.army end
    guild.army = {}
    for place = 1, 4 do
        local who = (guild.guildid * 5 + place * 3) % #names + 1
        guild.army[place] = war.team { gid = 10 * guild.guildid + place, name = names[who], level = guild.level - 2 * place, headId = 1000 * ((who + place) % 6 + 1) + place }
        guild.army[place].hide = place == 2 and 1 or 0
    end
    return guild.army
end

local function deaths(army, first)
    local dead = { 0, 0, 0, 0, 0, 0 }
    for _, one in ipairs(army) do dead[one.id - first + 1] = one.hp == 0 and 1 or 0 end
    return dead
end
local function battle(atk, def)
    local report, won = fight { ours = side_of(heroes_of(atk)), enemies = side_of(heroes_of(def)), pet = atk.pet, enemy_pet = def.pet }
    local one = {
        win = won and 1 or 0, atkHeadId = atk.headId, atkName = atk.name, atkLevel = atk.level, atkHeroId = atk.heroes, atkHeroLv = atk.levels,
        atkDeath = deaths(report.result.stat.ourArmies, 0), atkPetId = atk.pet, defHeadId = def.headId, defName = def.name, defLevel = def.level,
        defHeroId = def.heroes, defHeroLv = def.levels, defDeath = deaths(report.result.stat.enemies, 6), defPetId = def.pet, battleId = #battles + 1 }
    battles[one.battleId] = { battleInfo = report, win = one.win, atkHeadId = atk.headId, atkName = atk.name, atkLevel = atk.level,
                              defHeadId = def.headId, defName = def.name, defLevel = def.level }
    return one
end

-- The first team meets the first, and so on. Whoever wins more battles wins; the attacker needs one more.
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
