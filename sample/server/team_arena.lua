-- The arena for teams of three: the player's own team, the others, and their matches. Whoever is asked to join thinks about it
-- for a moment; where the player is no captain, that one decides. The new team is sent before each answer that changes it.

local stamina, minute = 10, 60
local rested = now() + 90 * minute
local me = { skip = 0, petTabId = 0, formation = {} }

-- ---- Who there is
team_players = {} -- by number, for those who look one up
local function who(gid, name, level, headId)
    local one = { gid = gid, name = name, level = level, headId = headId, petTabId = gid % 4 }
    local team, power = rival_team(one)
    one.power, one.heroId, one.heroLevel = power, shown_team(team)
    team_players[#team_players + 1] = one
    return one
end
function arena_team() -- the player's heroes, by place, and the pet
    local team = {}
    for place = 1, 6 do team[place] = find_hero(me.formation[place]) or false end
    return team, me.petTabId
end
local function myself()
    local team, pet = arena_team()
    local one = { gid = player.gid, name = player.name, level = player.level, headId = player.headid, power = 0, petTabId = pet }
    for _, hero in ipairs(team) do one.power = one.power + (hero and hero.power or 0) end
    one.heroId, one.heroLevel = shown_team(team)
    return one
end
local function someone(gid)
    if gid == player.gid then return myself() end
    return (find(team_players, "gid", gid))
end

local teams, mine, last_team = {}, nil, 8100
local function found(name, captain, powerlimit)
    last_team = last_team + 1
    local team = { teamgid = last_team, name = name, sname = #teams % 3 == 1 and "Dusk" or "Dawn", captain = captain,
                   order = { captain, 0, 0 }, powerlimit = powerlimit, integral = 1000, best = 1000, registered = false, tili = stamina }
    teams[#teams + 1] = team
    return team
end
local function team_of(teamgid) return find(teams, "teamgid", teamgid) end
local function place_of(gid, team) -- 0: a free one
    for place, one in ipairs(team.order) do
        if one == gid then return place end
    end
end
local function members(team) -- the captain first
    local list = { someone(team.captain) }
    for _, gid in ipairs(team.order) do
        if gid ~= 0 and gid ~= team.captain then list[#list + 1] = someone(gid) end
    end
    return list
end
local function short(team) -- as lists name it
    local one = { teamgid = team.teamgid, name = team.name, sname = team.sname, powerlimit = team.powerlimit, integral = team.integral,
                  power = 0, headId = {}, level = {} }
    for place, member in ipairs(members(team)) do
        one.power, one.headId[place], one.level[place] = one.power + member.power, member.headId, member.level
    end
    return one
end

local names = {
    "Alder", "Bryn", "Calla", "Dacre", "Edda", "Farrow", "Ginevra", "Holt", "Isolde", "Jory", "Kestrel", "Linden", "Maren", "Nyle", "Orla",
    "Perrin", "Quilla", "Rowan", "Sable", "Tamsin", "Ulric", "Vesper", "Wilda", "Yarrow", "Zephyr", "Ansel", "Blythe", "Corin", "Dove", "Emrys",
    "Fable", "Garnet", "Hollis", "Ingrid", "Juno", "Keir", "Lark", "Merrick", "Nessa", "Oswin", "Petra", "Quentin", "Rhea", "Sorrel", "Thane",
    "Una", "Vigo", "Wren", "Xanthe", "Yorick", "Zinnia", "Arden", "Bellamy", "Clover", "Darcy", "Flint", "Gwen", "Hawke",
}
local function next_player()
    local number = #team_players + 1
    return who(700000 + number, names[number], 34 + number * 7 % 23, 1000 * (number * 5 // 3 % 6 + 1) + 1 + number * 2 // 3 % 4)
end
for number, name in ipairs {
    "Three Lanterns", "River Wardens", "Copper Foxes", "Night Orchard", "Paper Kites", "The Last Ferry", "Thistle and Thorn", "Moonlit Oars",
    "The Wild Geese", "Bramble Guard", "Candle Court", "The Long Road", -- with free places
    "Stormglass", "Quiet Blades", "Iron Kettle", "Salt and Silver", "Dawn Chorus", "Ember Tide", "Frostlight", "The Grey Tower", "Harvest Moon",
    "Tin Soldiers", "Owl Parliament", "Old Harbour Crew", "Seven Bells" } do
    local team, size = found(name, next_player().gid, 1000 * (number % 5) + 500), number > 12 and 3 or 1 + number % 2
    for place = 2, size do team.order[place] = next_player().gid end
    team.registered, team.integral, team.best = size == 3, 900 + number * 37 % 500, 1500 + number * 53 % 700
end
for place, name in ipairs { "Ilse", "Tobin", "Maeve" } do who(700100 + place, name, 42 + place, 2000 + 1000 * place + place) end
local waiting = {} -- applicants to the player's team, by their gids
local to_come = { team_players[#team_players].gid, team_players[#team_players - 1].gid, team_players[#team_players - 2].gid }
local invitations = { teams[3].teamgid, teams[6].teamgid }

-- ---- The player's own team
local function ranking(by)
    local list = {}
    for _, team in ipairs(teams) do
        if team.registered then
            list[#list + 1] = short(team)
            list[#list].integral = team[by]
        end
    end
    return rank(list, "integral")
end
local function rank_of(team)
    for _, one in ipairs(ranking("integral")) do
        if one.teamgid == team.teamgid then return one.ranknum end
    end
    return 0
end
local function stamina_left() -- of the player's team
    if now() >= rested then mine.tili, rested = stamina, now() + 90 * minute end
    return mine.tili
end
function game.ARENATEAMBASEINFO()
    local answer = { code = 0, baseinfo = { opentype = 1, time = season_left("teams"), teambase = {
        skip = me.skip, petTabId = me.petTabId, formation = me.formation, teamgid = mine and mine.teamgid or 0 } } }
    if not mine then return answer end
    local left = stamina_left()
    answer.teaminfo = {
        fighttype = mine.registered and 1 or 0, teamtili = left, tilitime = rested - now(), integral = mine.integral, teamname = mine.name,
        captaingid = mine.captain, teampower = short(mine).power, ranknum = rank_of(mine), fightgid = mine.order, teamplayer = members(mine) }
    return answer
end
on_enter("ARENATEAMBASEINFO")
local function changed() push("ARENATEAMBASEINFO", game.ARENATEAMBASEINFO()) end
seasons = seasons or {}
seasons.teams = { days = 5, over = function()
    reward_place(tables.PvpEndDrop, 2, mine and mine.registered and rank_of(mine), "The arena of teams", "The season is over, and your team finished in place %d.")
    begin_anew(teams)
    changed()
end }

function game.ARENATEAMFORMATION(msg)
    if not next(formation(msg.heroidlist)) then return refuse() end
    me.formation, me.petTabId = msg.heroidlist, msg.petTabId
    changed()
    return { code = 0 }
end
local function join(gid, team)
    local place = place_of(0, team)
    if not place or place_of(gid, team) then return false end
    team.order[place] = gid
    return true
end
local function apply_to_player() -- those who have heard of the new team
    for _, gid in ipairs(to_come) do
        if not mine or mine.captain ~= player.gid then return end
        waiting[#waiting + 1] = gid
        push("ARENATEAMAPPLYLIST", game.ARENATEAMAPPLYLIST())
        wait(4)
    end
end
function game.ARENATEAMCREATE(msg)
    if mine then return refuse(364) end
    mine, waiting = found(msg.name, player.gid, msg.power), {}
    changed()
    push("ARENATEAMCREATE", { code = 0 })
    wait(2)
    apply_to_player()
end
function game.ARENATEAMDISMISS()
    if not mine or mine.captain ~= player.gid then return refuse(298) end
    table.remove(teams, select(2, team_of(mine.teamgid)))
    mine = nil
    changed()
    return { code = 0 }
end
function game.ARENATEAMOUT()
    if not mine or mine.captain == player.gid then return refuse() end
    mine.order[place_of(player.gid, mine)] = 0
    mine.registered, mine = false, nil
    changed()
    return { code = 0 }
end
local function other_member(gid) -- the captain alone decides about them
    return mine and mine.captain == player.gid and gid ~= player.gid and gid ~= 0 and place_of(gid, mine)
end
function game.ARENATEAMCAPTAIN(msg)
    if not other_member(msg.gid) then return refuse(298) end
    mine.captain = msg.gid
    changed()
    return { code = 0 }
end
function game.ARENATEAMKICKOUT(msg)
    local place = other_member(msg.gid)
    if not place then return refuse(298) end
    mine.order[place], mine.registered = 0, false
    changed()
    return { code = 0 }
end
local function sorted(order)
    local gids = { table.unpack(order) }
    table.sort(gids)
    return table.concat(gids, " ")
end
function game.ARENATEAMSORT(msg)
    if not mine or mine.captain ~= player.gid then return refuse(298) end
    if sorted(msg.heroidlist) ~= sorted(mine.order) then return refuse() end -- somebody is missing, or there twice
    mine.order = msg.heroidlist
    changed()
    return { code = 0 }
end

-- ---- Joining another team
local function may_join(team)
    if mine then return refuse(364) end
    if not team or not place_of(0, team) then return refuse(5201) end
end
local function enter(team)
    join(player.gid, team)
    mine = team
    changed()
end
local function be_registered() -- by a captain who has waited for the third player
    wait(4)
    if not mine or mine.captain == player.gid or place_of(0, mine) then return end
    mine.registered = true
    changed()
end
function game.ARENATEAMALLTEAM()
    local list = {}
    for place, team in ipairs(teams) do list[place] = short(team) end
    return { code = 0, teamList = list }
end
function game.ARENATEAMAPPLY(msg)
    local team = team_of(msg.teamgid)
    local refusal = may_join(team) or myself().power < team.powerlimit and refuse(365)
    if refusal then return refusal end
    push("ARENATEAMAPPLY", { code = 0 })
    wait(3)
    if may_join(team) then return end
    enter(team)
    be_registered()
end
function game.ARENATEAMSENDAPPLY() return { code = 0 } end
function game.ARENATEAMFIND(msg)
    local team = team_of(msg.teamgid)
    if not team then return refuse() end
    local one = short(team)
    return { code = 0, teamInfo = { teamgid = one.teamgid, teamname = one.name, teampower = one.power, powerlimit = one.powerlimit,
                                    headIdList = one.headId, levelList = one.level } }
end
function game.ARENATEAMBEINVITE()
    local list = {}
    for place, teamgid in ipairs(invitations) do
        local one = short(team_of(teamgid))
        list[place] = { teamgid = teamgid, teamname = one.name, teampower = one.power, powerlimit = one.powerlimit, headIdList = one.headId,
                        levelList = one.level }
    end
    return { code = 0, inviteList = list }
end
local function take_invitation(teamgid)
    for place, one in ipairs(invitations) do
        if one == teamgid then return table.remove(invitations, place) end
    end
end
function game.ARENATEAMACPINVITE(msg)
    local team = team_of(msg.teamgid)
    local refusal = may_join(team)
    if refusal then return refusal end
    if not take_invitation(msg.teamgid) then return refuse() end
    enter(team)
    push("ARENATEAMACPINVITE", { code = 0 })
    be_registered()
end
function game.ARENATEAMDelINVITE(msg)
    if not take_invitation(msg.teamgid) then return refuse() end
    return { code = 0, teamgid = msg.teamgid }
end
function game.ARENATEAMDelAllINVITE()
    invitations = {}
    return { code = 0 }
end

-- ---- Others who join the player's team
function game.ARENATEAMTOINVITE()
    local list = {}
    for _, one in ipairs(game.FRIENDBASEINFO().friendList) do
        if not mine or not place_of(one.fgid, mine) then
            list[#list + 1] = { gid = one.fgid, name = one.name, level = one.level, headId = one.headId, loginTime = one.loginTime }
        end
    end
    return { code = 0, inviteList = list }
end
function game.ARENATEAMSENDINVITE(msg)
    if not mine or mine.captain ~= player.gid then return refuse(5468) end
    if not place_of(0, mine) then return refuse(5201) end
    push("ARENATEAMSENDINVITE", { code = 0 })
    wait(3)
    local one = friend(msg.gid)
    if not one or one.loginTime >= 86400 or not mine then return end -- who is away for long does not answer
    if not someone(one.fgid) then who(one.fgid, one.name, one.level, one.headId) end
    if join(one.fgid, mine) then changed() end
end
function game.ARENATEAMAPPLYLIST()
    local list = {}
    for place, gid in ipairs(waiting) do list[place] = someone(gid) end
    return { code = 0, applyList = list }
end
local function take_applicant(gid)
    for place, one in ipairs(waiting) do
        if one == gid then return table.remove(waiting, place) end
    end
end
function game.ARENATEAMACPAPPLY(msg)
    if not mine or mine.captain ~= player.gid then return refuse(5468) end
    if not place_of(0, mine) then return refuse(5201) end
    if not take_applicant(msg.gid) then return refuse() end
    join(msg.gid, mine)
    changed()
    return { code = 0, gid = msg.gid }
end
function game.ARENATEAMRJTAPPLY(msg)
    if not take_applicant(msg.gid) then return refuse() end
    return { code = 0, gid = msg.gid }
end
function game.ARENATEAMDELAPPLY()
    waiting = {}
    return { code = 0 }
end

-- ---- Matches: each player of one team against one of the other
local matches, fights = {}, {}
local function army(one) return one.gid == player.gid and formation(me.formation) or side_of(rival_team(one)) end
local function duel(atk, def)
    local report, won = fight { ours = army(atk), enemies = army(def), pet = atk.petTabId, enemy_pet = def.petTabId }
    local one = { battleInfo = report, win = won and 1 or 0, atkName = atk.name, atkHeadId = atk.headId, atkLevel = atk.level, defName = def.name,
                  defHeadId = def.headId, defLevel = def.level }
    return one, { win = one.win, battleId = keep_fight(fights, one), atkName = atk.name, atkHeadId = atk.headId, atkLevel = atk.level, atkPetTabId = atk.petTabId,
                  atkheroid = atk.heroId, atkherolv = atk.heroLevel, defName = def.name, defHeadId = def.headId, defLevel = def.level,
                  defPetTabId = def.petTabId, defheroid = def.heroId, defherolv = def.heroLevel }
end
local function match(atk, def)
    local played, kept, wins = {}, {}, 0
    for place = 1, 3 do
        local ours, theirs = someone(atk.order[place]), someone(def.order[place])
        if ours and theirs then
            played[#played + 1], kept[#kept + 1] = duel(ours, theirs)
            wins = wins + played[#played].win
        end
    end
    local won = wins > #played - wins
    local change = won and 15 or -10
    atk.integral, def.integral = atk.integral + change, def.integral - change
    atk.best, def.best = math.max(atk.best, atk.integral), math.max(def.best, def.integral)
    local ours, theirs = short(atk), short(def)
    matches[30] = nil -- only the latest are listed
    table.insert(matches, 1, {
        win = won and 1 or 0, atkTeamGid = atk.teamgid, atkTeamName = atk.name, atkHeadIdList = ours.headId, atkLevelList = ours.level,
        atkAddIntegral = change, defTeamGid = def.teamgid, defTeamName = def.name, defHeadIdList = theirs.headId, defLevelList = theirs.level,
        defAddIntegral = -change, at = now(), battleList = kept })
    return { win = won and 1 or 0, wincount = wins, failcount = #played - wins, atkName = atk.name, atkHeadIdList = ours.headId,
             atkLevelList = ours.level, atkIntegral = atk.integral, atkAdd = change, defName = def.name, defHeadIdList = theirs.headId,
             defLevelList = theirs.level, defIntegral = def.integral, defAdd = -change, battleInfoList = played }
end
function game.ARENATEAMJOIN(msg)
    if not mine or mine.captain ~= player.gid then return refuse(298) end
    if place_of(0, mine) then return refuse(366) end
    if not mine.registered then match(teams[14], mine) end -- the others don't wait
    mine.registered = true
    changed()
    return { code = 0 }
end
local function opponents(count)
    local others = {}
    for _, team in ipairs(teams) do
        if team.registered and team ~= mine then others[#others + 1] = short(team) end
    end
    return close_rivals(others, mine and short(mine).power or best_power(), count)
end
function game.ARENATEAMRANDOM() return { code = 0, teamlist = opponents(9) } end -- shown three at a time
local pause, next_match = 90 * minute // stamina, now() + 90 * minute // stamina
every_second(function() -- another captain does not leave the stamina unused
    if now() < next_match then return end
    next_match = now() + pause
    if not mine or not mine.registered or mine.captain == player.gid or stamina_left() < 1 then return end
    mine.tili = mine.tili - 1
    match(mine, team_of(opponents(1)[1].teamgid))
    changed()
end)
function game.ARENATEAMFIGHT(msg)
    local foe = team_of(msg.teamgid)
    if not mine or mine.captain ~= player.gid then return refuse(298) end
    if not mine.registered then return refuse(376) end
    if not foe or foe == mine then return refuse() end
    if stamina_left() < 1 then return refuse(406) end
    mine.tili = mine.tili - 1
    local result = match(mine, foe)
    changed()
    return { code = 0, fightInfo = result }
end
function game.ARENATEAMFIGHTSKIP(msg)
    me.skip = msg.skip
    return { code = 0, skip = msg.skip }
end

-- ---- What can be looked up
function game.ARENATEAMTEAMINFO(msg)
    local team = team_of(msg.teamgid)
    if not team then return refuse() end
    local players = {}
    for _, gid in ipairs(team.order) do players[#players + 1] = someone(gid) end
    return { code = 0, type = msg.type, teamInfo = { teamgid = team.teamgid, teamname = team.name, sname = team.sname, captaingid = team.captain,
                                                     teampower = short(team).power, teamplayer = players } }
end
function game.ARENATEAMRANKLIST(msg) return { code = 0, type = msg.type, ranklist = ranking(msg.type == 2 and "best" or "integral") } end
function game.ARENATEAMRECORD()
    local list = {}
    for _, one in ipairs(matches) do
        if mine and (one.atkTeamGid == mine.teamgid or one.defTeamGid == mine.teamgid) then
            list[#list + 1] = copy(one, { fightTime = now() - one.at })
            list[#list].at = nil
        end
    end
    return { code = 0, recordList = list }
end
function game.ARENATEAMVIDEO(msg) return show_again(fights[msg.battleId]) end
