-- The arena for teams of three players. Simulated players respond to invitations after a moment, and act as captains of their
-- teams, also of the one that the player has joined. A changed team is sent before the response.

-- Ids of the texts that say why a request is refused.
local only_for_captain = 298
local cannot_add_members = 5468 -- as the player is not the captain
local team_is_full = 5201

local max_stamina = config.teammaxtili
local rest_time = 90 * 60 -- seconds after which a team has its full stamina again
local rested = now() + rest_time -- when the player's team is rested
local me = {
    skip = 0, -- 1 if the player does not want to watch the fights
    petTabId = 0,
    formation = {}, -- the ids of the player's heroes
}

-- ---- Players and teams
team_players = {} -- the simulated players; also used by friends.lua

local function add_player(gid, name, level, headId)
    local entry = { gid = gid, name = name, level = level, headId = headId, petTabId = gid % 4 }
    local heroes, power = rival_team(entry)
    entry.power = power
    entry.heroId, entry.heroLevel = shown_team(heroes)
    team_players[#team_players + 1] = entry
    return entry
end

function arena_team() -- returns the player's heroes by position, and the pet
    local team = {}
    for place = 1, 6 do team[place] = find_hero(me.formation[place]) or false end
    return team, me.petTabId
end

local function myself()
    local team, pet = arena_team()
    local power = 0
    for _, hero in ipairs(team) do power = power + (hero and hero.power or 0) end
    local ids, levels = shown_team(team)
    return {
        gid = player.gid, name = player.name, level = player.level, headId = player.headid, power = power, petTabId = pet,
        heroId = ids, heroLevel = levels,
    }
end

local function find_player(gid)
    if gid == player.gid then return myself() end
    return (find(team_players, "gid", gid))
end

local teams = {}
local mine -- the player's team, or nil
local last_team = 8100 -- id of the newest team

local function create_team(name, captain, powerlimit) -- `captain` is the id of a player
    last_team = last_team + 1
    local team = {
        teamgid = last_team, name = name, sname = #teams % 3 == 1 and "Dusk" or "Dawn",
        captain = captain,
        order = { captain, 0, 0 }, -- the members in the order in which they fight; 0 is a free place
        powerlimit = powerlimit, -- the power that new members need
        integral = 1000, -- the team's points in this season
        best = 1000, -- the highest points of all seasons
        registered = false, -- whether the team takes part in matches
        tili = max_stamina,
    }
    teams[#teams + 1] = team
    return team
end

local function is_captain() return mine and mine.captain == player.gid end -- whether the player leads a team

local function team_of(teamgid) return find(teams, "teamgid", teamgid) end

local function place_of(gid, team) -- returns the player's place in the team; gid 0 finds a free place
    for place, member in ipairs(team.order) do
        if member == gid then return place end
    end
end

local function members(team) -- beginning with the captain
    local list = { find_player(team.captain) }
    for _, gid in ipairs(team.order) do
        if gid ~= 0 and gid ~= team.captain then list[#list + 1] = find_player(gid) end
    end
    return list
end

local function summary(team) -- returns the fields that lists of teams contain
    local result = {
        teamgid = team.teamgid, name = team.name, sname = team.sname, powerlimit = team.powerlimit, integral = team.integral,
        power = 0, headId = {}, level = {},
    }
    for place, member in ipairs(members(team)) do
        result.power = result.power + member.power
        result.headId[place] = member.headId
        result.level[place] = member.level
    end
    return result
end

-- ---- The simulated teams
local names = {
    "Alder", "Bryn", "Calla", "Dacre", "Edda", "Farrow", "Ginevra", "Holt", "Isolde", "Jory", "Kestrel", "Linden",
    "Maren", "Nyle", "Orla", "Perrin", "Quilla", "Rowan", "Sable", "Tamsin", "Ulric", "Vesper", "Wilda", "Yarrow",
    "Zephyr", "Ansel", "Blythe", "Corin", "Dove", "Emrys", "Fable", "Garnet", "Hollis", "Ingrid", "Juno", "Keir",
    "Lark", "Merrick", "Nessa", "Oswin", "Petra", "Quentin", "Rhea", "Sorrel", "Thane", "Una", "Vigo", "Wren",
    "Xanthe", "Yorick", "Zinnia", "Arden", "Bellamy", "Clover", "Darcy", "Flint", "Gwen", "Hawke",
}

local function next_player() -- with varying levels and portraits
    local number = #team_players + 1
    local head = hero_of_camp(number * 5 // 3 + 1, number * 2 // 3 % 4 + 1)
    return add_player(700000 + number, names[number], 34 + number * 7 % 23, head)
end

local function add_simulated_team(number, name, size)
    local team = create_team(name, next_player().gid, 1000 * (number % 5) + 500)
    for place = 2, size do team.order[place] = next_player().gid end
    team.registered = size == 3
    team.integral = 900 + number * 37 % 500
    team.best = 1500 + number * 53 % 700
end

local incomplete_teams = {
    "Three Lanterns", "River Wardens", "Copper Foxes", "Night Orchard", "Paper Kites", "The Last Ferry", "Thistle and Thorn",
    "Moonlit Oars", "The Wild Geese", "Bramble Guard", "Candle Court", "The Long Road",
}
local complete_teams = {
    "Stormglass", "Quiet Blades", "Iron Kettle", "Salt and Silver", "Dawn Chorus", "Ember Tide", "Frostlight", "The Grey Tower",
    "Harvest Moon", "Tin Soldiers", "Owl Parliament", "Old Harbour Crew", "Seven Bells",
}
for number, name in ipairs(incomplete_teams) do add_simulated_team(number, name, 1 + number % 2) end
for number, name in ipairs(complete_teams) do add_simulated_team(#incomplete_teams + number, name, 3) end

-- Players without a team, who join the player's.
local ilse = add_player(700101, "Ilse", 43, 3001)
local tobin = add_player(700102, "Tobin", 44, 4002)
local maeve = add_player(700103, "Maeve", 45, 5003)
local to_come = { maeve.gid, tobin.gid, ilse.gid }
local waiting = {} -- ids of the players who have applied to the player's team
local invitations = { teams[3].teamgid, teams[6].teamgid } -- ids of the teams that have invited the player

-- ---- The player's own team
local function ranking(points) -- by the points of this season, "integral", or the best of all seasons, "best"
    local list = {}
    for _, team in ipairs(teams) do
        if team.registered then list[#list + 1] = copy(summary(team), { integral = team[points] }) end
    end
    return rank(list, "integral")
end

local function rank_of(team) -- returns 0 for a team that is not registered
    local entry = find(ranking("integral"), "teamgid", team.teamgid)
    return entry and entry.ranknum or 0
end

local function stamina_left() -- stamina of the player's team, which is refilled at regular times
    if now() >= rested then
        mine.tili = max_stamina
        rested = now() + rest_time
    end
    return mine.tili
end

function game.ARENATEAMBASEINFO()
    local own_info = { skip = me.skip, petTabId = me.petTabId, formation = me.formation, teamgid = mine and mine.teamgid or 0 }
    local answer = { code = 0, baseinfo = { opentype = 1, time = season_left("teams"), teambase = own_info } }
    if not mine then return answer end
    local stamina = stamina_left()
    answer.teaminfo = {
        teamname = mine.name, captaingid = mine.captain, teamplayer = members(mine), fightgid = mine.order,
        teampower = summary(mine).power, integral = mine.integral, ranknum = rank_of(mine),
        fighttype = mine.registered and 1 or 0, teamtili = stamina, tilitime = rested - now(),
    }
    return answer
end
on_enter("ARENATEAMBASEINFO")

local function changed() push("ARENATEAMBASEINFO", game.ARENATEAMBASEINFO()) end

seasons = seasons or {}
seasons.teams = { days = 5, over = function()
    local place = mine and mine.registered and rank_of(mine)
    reward_place(tables.PvpEndDrop, 2, place, "The arena of teams", "The season is over, and your team finished in place %d.")
    start_season(teams)
    changed()
end }

function game.ARENATEAMFORMATION(msg)
    if not next(formation(msg.heroidlist)) then return refuse() end
    me.formation = msg.heroidlist
    me.petTabId = msg.petTabId
    changed()
    return { code = 0 }
end

local function is_in_team(gid)
    for _, team in ipairs(teams) do
        if place_of(gid, team) then return true end
    end
    return false
end

local function join(gid, team) -- returns false if the team is complete, or if the player is in a team already
    local place = place_of(0, team)
    if not place or is_in_team(gid) then return false end
    team.order[place] = gid
    return true
end

local function apply_to(team) -- sends some applications to the player's new team
    for _, gid in ipairs(to_come) do
        if mine ~= team or team.captain ~= player.gid then return end
        if not is_in_team(gid) and find_player(gid).power >= team.powerlimit then
            waiting[#waiting + 1] = gid
            push("ARENATEAMAPPLYLIST", game.ARENATEAMAPPLYLIST())
            wait(4)
        end
    end
end

function game.ARENATEAMCREATE(msg)
    if mine then return refuse(364) end -- the player is in a team already
    local team = create_team(msg.name, player.gid, msg.power)
    mine = team
    waiting = {}
    changed()
    push("ARENATEAMCREATE", { code = 0 })
    wait(2)
    apply_to(team)
end

function game.ARENATEAMDISMISS()
    if not is_captain() then return refuse(only_for_captain) end
    local _, index = team_of(mine.teamgid)
    table.remove(teams, index)
    mine = nil
    changed()
    return { code = 0 }
end

function game.ARENATEAMOUT()
    if not mine or mine.captain == player.gid then return refuse() end
    mine.order = { mine.captain, 0, 0 } -- the others leave as well, so that they can join the player's next team
    mine.registered = false
    mine = nil
    changed()
    return { code = 0 }
end

local function let_captain_register() -- a simulated captain accepts players until the team is complete, and then registers it
    local team = mine
    for _, gid in ipairs(to_come) do
        wait(4)
        if mine ~= team or team.captain == player.gid then return end
        if join(gid, team) then changed() end
        if not place_of(0, team) then
            team.registered = true
            return changed()
        end
    end
end

local function other_member(gid) -- returns another member's place, or nothing unless the player is the captain
    if is_captain() and gid ~= player.gid and gid ~= 0 then return place_of(gid, mine) end
end

function game.ARENATEAMCAPTAIN(msg)
    if not other_member(msg.gid) then return refuse(only_for_captain) end
    mine.captain = msg.gid
    changed()
    push("ARENATEAMCAPTAIN", { code = 0 })
    let_captain_register()
end

function game.ARENATEAMKICKOUT(msg)
    local place = other_member(msg.gid)
    if not place then return refuse(only_for_captain) end
    mine.order[place] = 0
    mine.registered = false
    changed()
    return { code = 0 }
end

local function sorted_ids(order)
    local gids = { table.unpack(order) }
    table.sort(gids)
    return table.concat(gids, " ")
end

function game.ARENATEAMSORT(msg)
    if not is_captain() then return refuse(only_for_captain) end
    if sorted_ids(msg.heroidlist) ~= sorted_ids(mine.order) then return refuse() end -- not the same members
    mine.order = msg.heroidlist
    changed()
    return { code = 0 }
end

-- ---- Joining another team
local function join_refusal(team) -- returns a refusal, or nil if the player can join the team
    if mine then return refuse(364) end -- the player is in a team already
    if not team or not place_of(0, team) then return refuse(team_is_full) end
end

local function enter(team)
    join(player.gid, team)
    mine = team
    changed()
end

function game.ARENATEAMALLTEAM()
    local list = {}
    for place, team in ipairs(teams) do list[place] = summary(team) end
    return { code = 0, teamList = list }
end

function game.ARENATEAMAPPLY(msg)
    local team = team_of(msg.teamgid)
    local refusal = join_refusal(team)
    if refusal then return refusal end
    if myself().power < team.powerlimit then return refuse(365) end -- the player's heroes are too weak
    push("ARENATEAMAPPLY", { code = 0 })
    wait(3)
    if join_refusal(team) then return end
    enter(team)
    let_captain_register()
end

function game.ARENATEAMSENDAPPLY() return { code = 0 } end

local function team_info(team) -- returns the same as summary(), but other messages use other names
    local info = summary(team)
    return {
        teamgid = info.teamgid, teamname = info.name, teampower = info.power, powerlimit = info.powerlimit,
        headIdList = info.headId, levelList = info.level,
    }
end

function game.ARENATEAMFIND(msg)
    local team = team_of(msg.teamgid)
    if not team then return refuse() end
    return { code = 0, teamInfo = team_info(team) }
end

function game.ARENATEAMBEINVITE()
    local list = {}
    for index, teamgid in ipairs(invitations) do list[index] = team_info(team_of(teamgid)) end
    return { code = 0, inviteList = list }
end

local function take(gid, list) -- removes an id from the list, and returns it if the list contained it
    for index, entry in ipairs(list) do
        if entry == gid then return table.remove(list, index) end
    end
end

function game.ARENATEAMACPINVITE(msg)
    local team = team_of(msg.teamgid)
    local refusal = join_refusal(team)
    if refusal then return refusal end
    if not take(msg.teamgid, invitations) then return refuse() end
    enter(team)
    push("ARENATEAMACPINVITE", { code = 0 })
    let_captain_register()
end

function game.ARENATEAMDelINVITE(msg)
    if not take(msg.teamgid, invitations) then return refuse() end
    return { code = 0, teamgid = msg.teamgid }
end

function game.ARENATEAMDelAllINVITE()
    invitations = {}
    return { code = 0 }
end

-- ---- Others who join the player's team
function game.ARENATEAMTOINVITE()
    local list = {}
    for _, invitee in ipairs(game.FRIENDBASEINFO().friendList) do
        if not is_in_team(invitee.fgid) then
            list[#list + 1] = {
                gid = invitee.fgid, name = invitee.name, level = invitee.level, headId = invitee.headId,
                loginTime = invitee.loginTime,
            }
        end
    end
    return { code = 0, inviteList = list }
end

function game.ARENATEAMSENDINVITE(msg)
    if not is_captain() then return refuse(cannot_add_members) end
    if not place_of(0, mine) then return refuse(team_is_full) end
    local team = mine
    push("ARENATEAMSENDINVITE", { code = 0 })
    wait(3)
    local invitee = friend(msg.gid)
    if not invitee or mine ~= team then return end
    if invitee.loginTime >= 86400 then return end -- players who were offline for a day do not respond
    if not find_player(invitee.fgid) then add_player(invitee.fgid, invitee.name, invitee.level, invitee.headId) end
    if join(invitee.fgid, team) then changed() end
end

function game.ARENATEAMAPPLYLIST()
    local list = {}
    for place, gid in ipairs(waiting) do list[place] = find_player(gid) end
    return { code = 0, applyList = list }
end

function game.ARENATEAMACPAPPLY(msg)
    if not is_captain() then return refuse(cannot_add_members) end
    if not place_of(0, mine) then return refuse(team_is_full) end
    if not take(msg.gid, waiting) then return refuse() end
    if not join(msg.gid, mine) then return refuse() end
    changed()
    return { code = 0, gid = msg.gid }
end

function game.ARENATEAMRJTAPPLY(msg)
    if not take(msg.gid, waiting) then return refuse() end
    return { code = 0, gid = msg.gid }
end

function game.ARENATEAMDELAPPLY()
    waiting = {}
    return { code = 0 }
end

-- ---- Matches: each player of one team against one of the other
local matches = {} -- the latest matches of the player's team, newest first
local fights = {} -- their fights, for replays

local function army(member)
    return member.gid == player.gid and formation(me.formation) or side_of(rival_team(member))
end

local function duel(atk, def) -- returns the fight, and its entry for the list of the latest ones
    local report, won = fight { ours = army(atk), enemies = army(def), pet = atk.petTabId, enemy_pet = def.petTabId }
    local names = {
        win = won and 1 or 0,
        atkName = atk.name, atkHeadId = atk.headId, atkLevel = atk.level,
        defName = def.name, defHeadId = def.headId, defLevel = def.level,
    }
    local fight_info = copy(names, { battleInfo = report })
    return fight_info, copy(names, {
        battleId = keep_fight(fights, fight_info),
        atkPetTabId = atk.petTabId, atkheroid = atk.heroId, atkherolv = atk.heroLevel,
        defPetTabId = def.petTabId, defheroid = def.heroId, defherolv = def.heroLevel,
    })
end

local function add_points(team, points)
    team.integral = team.integral + points
    team.best = math.max(team.best, team.integral)
end

local function match(atk, def) -- returns the result for the attacker
    local played = {}
    local kept = {} -- the same fights for the list of the latest ones
    local wins = 0
    for place = 1, 3 do
        local attacker = find_player(atk.order[place])
        local defender = find_player(def.order[place])
        if attacker and defender then
            played[#played + 1], kept[#kept + 1] = duel(attacker, defender)
            wins = wins + played[#played].win
        end
    end
    local won = wins > #played - wins
    local change = won and 15 or -10
    add_points(atk, change)
    add_points(def, -change)
    local atk_members = summary(atk)
    local def_members = summary(def)
    local result = {
        win = won and 1 or 0,
        atkHeadIdList = atk_members.headId, atkLevelList = atk_members.level,
        defHeadIdList = def_members.headId, defLevelList = def_members.level,
    }
    matches[30] = nil -- keep only the latest ones
    table.insert(matches, 1, copy(result, {
        at = now(), battleList = kept,
        atkTeamGid = atk.teamgid, atkTeamName = atk.name, atkAddIntegral = change,
        defTeamGid = def.teamgid, defTeamName = def.name, defAddIntegral = -change,
    }))
    return copy(result, {
        wincount = wins, failcount = #played - wins, battleInfoList = played,
        atkName = atk.name, atkIntegral = atk.integral, atkAdd = change,
        defName = def.name, defIntegral = def.integral, defAdd = -change,
    })
end

function game.ARENATEAMJOIN(msg)
    if not is_captain() then return refuse(only_for_captain) end
    if place_of(0, mine) then return refuse(366) end -- a team needs three players
    if not mine.registered then match(teams[14], mine) end -- another team attacks at once
    mine.registered = true
    changed()
    return { code = 0 }
end

local function opponents(count)
    local others = {}
    for _, team in ipairs(teams) do
        if team.registered and team ~= mine then others[#others + 1] = summary(team) end
    end
    return close_rivals(others, mine and summary(mine).power or best_power(), count)
end

function game.ARENATEAMRANDOM() return { code = 0, teamlist = opponents(9) } end -- the client shows three at a time

local pause = rest_time // max_stamina -- seconds between two matches
local next_match = now() + pause

every_second(function() -- if another player is the captain, the team fights regularly
    if now() < next_match then return end
    next_match = now() + pause
    if not mine or is_captain() or not mine.registered or stamina_left() < 1 then return end
    mine.tili = mine.tili - 1
    match(mine, team_of(opponents(1)[1].teamgid))
    changed()
end)

function game.ARENATEAMFIGHT(msg)
    local foe = team_of(msg.teamgid)
    if not is_captain() then return refuse(only_for_captain) end
    if not mine.registered then return refuse(376) end -- the team is not registered
    if not foe or foe == mine then return refuse() end
    if stamina_left() < 1 then return refuse(406) end -- there is not enough stamina
    mine.tili = mine.tili - 1
    local result = match(mine, foe)
    changed()
    return { code = 0, fightInfo = result }
end

function game.ARENATEAMFIGHTSKIP(msg)
    if not is_flag(msg.skip) then return refuse() end
    me.skip = msg.skip
    return { code = 0, skip = msg.skip }
end

-- ---- Information about teams and matches
function game.ARENATEAMTEAMINFO(msg)
    local team = team_of(msg.teamgid)
    if not team then return refuse() end
    local players = {}
    for _, gid in ipairs(team.order) do players[#players + 1] = find_player(gid) end
    return { code = 0, type = msg.type, teamInfo = {
        teamgid = team.teamgid, teamname = team.name, sname = team.sname, captaingid = team.captain,
        teampower = summary(team).power, teamplayer = players,
    } }
end

function game.ARENATEAMRANKLIST(msg)
    local points = msg.type == 2 and "best" or "integral"
    return { code = 0, type = msg.type, ranklist = ranking(points) }
end

function game.ARENATEAMRECORD()
    local list = {}
    for _, record in ipairs(matches) do
        if mine and (record.atkTeamGid == mine.teamgid or record.defTeamGid == mine.teamgid) then
            list[#list + 1] = copy(record, { fightTime = now() - record.at })
            list[#list].at = nil
        end
    end
    return { code = 0, recordList = list }
end

function game.ARENATEAMVIDEO(msg) return show_again(fights[msg.battleId]) end
