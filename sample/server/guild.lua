-- Guilds and their members. The player begins without a guild. Changes are sent before the response.

-- Functions that add parts to GUILDINFO and GUILDPLAYERINFO, by the name of the part. Other files add more.
guild_info = guild_info or {}
member_info = member_info or {}
local leader, officer, member = 1, 2, 3 -- the ranks of members
local only_for_leader = 8600027 -- id of the error text
local day = 86400
local online = -1 -- instead of the seconds since a member's last visit
local guild -- the player's guild, or nil
local signed_until = 0 -- when the player can check in again

local function new_member(gid, name, level, headId, identity, loginTime)
    return {
        gid = gid, name = name, level = level, headId = headId, identity = identity or member,
        loginTime = loginTime or online, isgFight = 0,
    }
end

local guilds = {
    {
        gid = 301, name = "Dawn Watch", level = 5, exp = 9000, head = 3, log = {},
        notice = "Everybody is welcome.\nCheck in each day, please.",
        members = {
            new_member(2101, "Orla", 52, 1003, leader),
            new_member(2102, "Finn", 47, 2003, officer, 1200),
            new_member(2103, "Tess", 41, 3002, member, 7400),
            new_member(2104, "Bram", 38, 4002, member, 3 * day),
            new_member(2105, "Wren", 35, 5003, member, 70 * day),
        },
    },
    {
        gid = 302, name = "Silver Oak", level = 3, exp = 2000, head = 7, log = {}, notice = "",
        members = { new_member(2201, "Hazel", 44, 6002, leader, 300) },
    },
    {
        gid = 303, name = "Night Ferry", level = 1, exp = 10, head = 9, log = {}, notice = "",
        members = { new_member(2301, "Corin", 30, 2001, leader, 9000) },
    },
}

function dawn_watch() return guilds[1] end -- this guild accepts the player at once

local last_guild = 303 -- id of the newest guild
local applicants = { -- players who want to join the player's guild
    { gid = 2001, name = "Juno", headId = 2001, level = 31 },
    { gid = 2002, name = "Mira", headId = 3001, level = 17 },
}
local readers = {} -- players without a guild, who apply when a guild advertises
for place, name in ipairs { "Alwin", "Britta", "Cosmo", "Dunja", "Emil", "Flora", "Gero", "Hedda" } do
    readers[place] = { gid = 2002 + place, name = name, headId = hero_of_camp(place + 1, 2), level = 15 + place * 7 % 20 }
end

local function max_members(entry) return tables.GuildExp[entry.level].Number end

local function summary(entry)
    return {
        gid = entry.gid, name = entry.name, level = entry.level, head = entry.head, pCount = #entry.members,
        mCount = max_members(entry),
    }
end

function everybody_in_guilds()
    local all = {}
    for _, entry in ipairs(guilds) do table.move(entry.members, 1, #entry.members, #all + 1, all) end
    return all
end

function name_of_guild(gid) -- returns the name of a player's guild, or ""
    for _, entry in ipairs(guilds) do
        if find(entry.members, "gid", gid) then return entry.name end
    end
    return ""
end

local function me()
    if guild then return find(guild.members, "gid", player.gid) end
end

function guild_of_player() return guild, me() end -- also returns the player's entry in the list of members

local function is_full(entry) return #entry.members >= max_members(entry) end

local event_types = {
    joined = 1, left = 2, was_expelled = 3, became_leader = 4, was_promoted = 5, was_demoted = 6, upgraded_mill = 7,
    renamed_guild = 8,
}

function log_guild_event(event, name) -- `name` is the member's
    guild.log[50] = nil -- keep only the latest events
    table.insert(guild.log, 1, { time = time_of_day(now()), name = name, type = event_types[event] })
    push("GUILDLOG", game.GUILDLOG()) -- the client requests it only once
end

function add_guild_exp(exp)
    guild.exp = guild.exp + exp
    while tables.GuildExp[guild.level + 1] and guild.exp >= tables.GuildExp[guild.level].Exp do
        guild.exp = guild.exp - tables.GuildExp[guild.level].Exp
        guild.level = guild.level + 1
    end
end

-- ---- Messages to the client
local function add_parts(info, parts, msg) -- calls the functions of the other files
    if not guild then return end
    for name, part in pairs(parts) do info[name] = part(msg or {}) end
end

function game.GUILDINFO(msg)
    if not guild then return refuse() end
    local info = { baseinfo = {
        point = #applicants, gid = guild.gid, name = guild.name, level = guild.level, exp = guild.exp, head = guild.head,
        notice = guild.notice, signinCount = 1, joinLevel = 1,
    } }
    add_parts(info, guild_info, msg)
    return { code = 0, guildInfo = info }
end

function game.GUILDPLAYERLIST()
    local mine = me()
    if mine then
        mine.name = player.name
        mine.level = player.level
        mine.headId = player.headid
    end
    return { code = 0, playerList = guild and guild.members or {} }
end

function game.GUILDPLAYERINFO(msg)
    local seconds = math.max(0, signed_until - now())
    local info = { baseinfo = {
        guildgid = guild and guild.gid or 0, gid = player.gid, identity = guild and me().identity or 0,
        point = guild and seconds == 0 and 1 or 0, signinTime = seconds,
    } }
    add_parts(info, member_info, msg)
    return { code = 0, guildInfo = info }
end
on_enter("GUILDPLAYERINFO")

local function changed(...) -- sends the new state of these messages
    for _, name in ipairs { ... } do push(name, game[name]({})) end
end

function game.GUILDLOG() return { code = 0, guildLog = guild and guild.log or {} } end

-- ---- Joining a guild
function game.GUILDLIST()
    local list = {}
    for index, entry in ipairs(guilds) do list[index] = summary(entry) end
    return { code = 0, guildList = list }
end

function game.GUILDFIND(msg)
    local entry = find(guilds, "gid", tonumber(msg.guildgid))
    return entry and { code = 0, guildinfo = summary(entry) } or refuse(8600025) -- no guild has this id
end

local applications = {} -- the player's applications in the order in which they were sent, and when each is accepted

local function enter(new_guild, identity)
    guild = new_guild
    applications = {}
    table.insert(guild.members, new_member(player.gid, player.name, player.level, player.headid, identity))
    war.enter_guild(guild.gid)
    log_guild_event("joined", player.name)
    changed("GUILDPLAYERINFO")
    push("CHATLIST", guild_chat())
end

function game.GUILDJOIN(msg)
    local target = find(guilds, "gid", msg.guildgid)
    if guild then return refuse(8600026) end -- the player is in a guild already
    if not target then return refuse() end
    if is_full(target) then return refuse(5201) end -- all places are taken
    if target == dawn_watch() then
        enter(target, member)
    elseif not find(applications, "gid", target.gid) then
        applications[#applications + 1] = { gid = target.gid, accepted = now() + 60 }
    end
    return { code = 0, guildgid = target.gid }
end

every_second(function()
    local first = applications[1]
    if not first or now() < first.accepted then return end
    table.remove(applications, 1)
    local new_guild = find(guilds, "gid", first.gid)
    if not new_guild then return end -- the server files have changed since the world was saved
    enter(new_guild, member)
    send_letter(new_guild.name, "You are one of us now. Welcome!", new_guild.members[1].name)
end)

function game.GUILDCREATE(msg)
    if guild then return refuse(8600026) end -- the player is in a guild already
    if msg.name == "" then return refuse(5378) end -- the name is empty
    if not pay { [DIAMONDS] = config.gccost } then return refuse() end
    last_guild = last_guild + 1
    local new_guild = {
        gid = last_guild, name = msg.name, level = 1, exp = 0, head = msg.head, notice = msg.notice, log = {}, members = {},
    }
    guilds[#guilds + 1] = new_guild
    enter(new_guild, leader)
    return { code = 0 }
end

-- ---- Members
function game.GUILDAPPLYLIST() return { code = 0, playerList = applicants } end

local function decide(msg, accept)
    local applicant, index = find(applicants, "gid", msg.gid)
    if not applicant or not guild then return refuse() end
    if me().identity == member then return refuse(5410) end -- only the leader and officers can do this
    if accept and is_full(guild) then return refuse(5201) end -- all places are taken
    table.remove(applicants, index)
    if accept then
        table.insert(guild.members, new_member(applicant.gid, applicant.name, applicant.level, applicant.headId))
        log_guild_event("joined", applicant.name)
        changed("GUILDPLAYERLIST")
    end
    changed("GUILDAPPLYLIST")
    return { code = 0, gid = msg.gid }
end

function game.GUILDAGREE(msg) return decide(msg, true) end
function game.GUILDREFUSE(msg) return decide(msg, false) end

local function managed_member(gid) -- returns another member and the index, or nothing unless the player is the leader
    local mine = me()
    if not mine or mine.identity ~= leader then return fail_with(only_for_leader) end
    if gid ~= player.gid then return find(guild.members, "gid", gid) end
end

function promote(member_entry)
    member_entry.identity = officer
    log_guild_event("was_promoted", member_entry.name)
    changed("GUILDPLAYERLIST")
end

function game.GUILDMANAGER(msg)
    local member_entry = managed_member(msg.gid)
    if not member_entry then return refuse() end
    if msg.type == 1 then
        promote(member_entry)
    else
        member_entry.identity = member
        log_guild_event("was_demoted", member_entry.name)
        changed("GUILDPLAYERLIST")
    end
    return { code = 0 }
end

function game.GUILDABDICATION(msg)
    local member_entry = managed_member(msg.gid)
    if not member_entry then return refuse() end
    member_entry.identity = leader
    me().identity = member
    log_guild_event("became_leader", member_entry.name)
    changed("GUILDPLAYERINFO", "GUILDPLAYERLIST")
    return { code = 0 }
end

function game.GUILDEXPEL(msg)
    local member_entry, index = managed_member(msg.gid)
    if not member_entry then return refuse() end
    table.remove(guild.members, index)
    log_guild_event("was_expelled", member_entry.name)
    changed("GUILDPLAYERLIST")
    return { code = 0 }
end

-- ---- The guild
function game.GUILDREVISE(msg)
    if not guild or me().identity ~= leader then return refuse(only_for_leader) end
    local field = ({ "name", "head", "notice" })[msg.type]
    if not msg[field] then return refuse() end
    if field == "name" then
        if msg.name == "" then return refuse(5378) end -- the name is empty
        if not pay { [DIAMONDS] = config.gcname } then return refuse() end
        log_guild_event("renamed_guild", player.name)
    end
    guild[field] = msg[field]
    changed("GUILDINFO")
    return { code = 0 }
end

local function leave()
    local _, index = me()
    table.remove(guild.members, index)
    guild = nil
    changed("GUILDPLAYERINFO")
    push("CHATLIST", guild_chat())
    return { code = 0 }
end

function game.GUILDOUT()
    if not guild or me().identity == leader then return refuse(5387) end -- the leader cannot leave
    log_guild_event("left", player.name)
    return leave()
end

function game.GUILDDISMISS()
    if not guild or me().identity ~= leader then return refuse(only_for_leader) end
    local _, index = find(guilds, "gid", guild.gid)
    table.remove(guilds, index)
    return leave()
end

function game.GUILDSENDRecruit(msg)
    if not guild or msg.text == "" then return refuse(1077) end -- the text is empty
    recruit(guild.gid, msg.text)
    push("GUILDSENDRecruit", { code = 0 })
    wait(10)
    if not guild or not readers[1] then return end
    table.insert(applicants, table.remove(readers, 1))
    changed("GUILDAPPLYLIST", "GUILDINFO")
end

every_day(function() -- the other members check in
    if guild then add_guild_exp(100 * (#guild.members - 1)) end
end)

function game.GUILDSIGNIN()
    if not guild or now() < signed_until then return refuse() end
    signed_until = now() + rest_of_day()
    add_guild_exp(100)
    local won = reward({}, { [GUILD_COIN] = 50 })
    changed("GUILDPLAYERINFO", "GUILDINFO")
    return { code = 0, itemid = won.idList, itemnum = won.numList }
end
