-- What is said in the world, in guilds, by guilds that look for members, and between friends. The others answer, and also talk
-- by themselves. Everything is sent back to the client, the player's own words too.

local world, guild, recruits = 0, 1, 2
local function own_guild() return game.GUILDPLAYERINFO().guildInfo.baseinfo.guildgid end

local function message(channel, gid, text, more, ago)
    local who = game.InquirePlayer({ gid = gid, type = 0 }).info
    local one = { gid = gid, type = channel, name = who.name, level = who.level, vip = who.vip, headId = who.headId, chatText = text,
                  time = time_of_day(now() - (ago or 0)), guildid = 0, textType = 0 }
    if gid == player.gid and player.chatVipShow ~= 1 then one.vip = player.vip end
    return copy(one, more)
end
local function shown(tabId, level, grade) -- a hero, as a message carries it
    local hero = { tabId = tabId, level = level, gradeLevel = grade, equipList = {} }
    measure(hero)
    local attr = {}
    for kind = 1, 4 do attr[kind] = math.floor(hero.attr[kind]) end
    return { textType = 1, heroInfo = { tabId = tabId, level = level, glevel = grade, power = math.floor(hero.power), attr = attr } }
end

-- ---- In public
local said, most = {}, 200
local function keep(one)
    said[#said + 1] = one
    if #said > most then table.remove(said, 1) end
end
local function say(channel, gid, text, more)
    local one = message(channel, gid, text, more)
    if channel == guild then one.guildid = own_guild() end
    keep(one)
    push("CHATONE", { chatInfo = one })
end
function recruit(guildid, text) say(recruits, player.gid, text, { guildid = guildid }) end

local function readable(channel)
    local list, own = {}, own_guild()
    for _, one in ipairs(said) do
        if (not channel or one.type == channel) and (one.type ~= guild or one.guildid == own) then list[#list + 1] = one end
    end
    return list
end
function guild_chat() return { type = guild, chatList = readable(guild) } end

local answers = {
    [world] = { { 4201, "Well said, {name}." }, { 4204, "I was about to write the same." }, { 4203, "{name}, is that you from the arena?" } },
    [guild] = { { 2102, "Aye, {name}!" }, { 2103, "Count me in." }, { 2101, "Good to have you here, {name}." } },
}
local turn = 0
local function reply(channel)
    turn = turn % 3 + 1
    local gid, text = table.unpack(answers[channel][turn])
    if channel == world or own_guild() == 301 then say(channel, gid, (text:gsub("{name}", { ["{name}"] = player.name }))) end
end
function game.ADDCHAT(msg)
    if msg.chatText == "" or not answers[msg.type] then return refuse(1077) end
    if msg.type == guild and own_guild() == 0 then return refuse(337) end
    say(msg.type, player.gid, msg.chatText)
    push("ADDCHAT", { code = 0 })
    wait(3)
    reply(msg.type)
end
function game.CHATSHAREHERO(msg)
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    if msg.type == guild and own_guild() == 0 then return refuse(337) end
    say(msg.type, player.gid, "", shown(hero.tabId, hero.level, hero.gradeLevel))
    return { code = 0 }
end
function game.CHATVIPSHOW(msg)
    set_player("chatVipShow", msg.chatVipShow)
    return { code = 0 }
end

-- ---- Between friends
local letters = {} -- by friend
local function write(with, gid, text, more, ago)
    local one = message(nil, gid, text, more, ago)
    one.fgid, one.teamgid = with, one.teamgid or 0
    letters[with] = letters[with] or {}
    table.insert(letters[with], one)
    if #letters[with] > most then table.remove(letters[with], 1) end
    return one
end
local function unread(gid, point)
    local one = friend(gid)
    if not one or one.chatpoint == point then return end
    one.chatpoint = point
    push("FRIENDUPDATE", one)
end
local function hear(gid, text)
    local said = letters[gid] or {}
    if not friend(gid) or said[1] and said[#said].chatText == text then return end -- nobody repeats what was not answered
    push("FRIENDCHATONE", { chatInfo = write(gid, gid, text) })
    unread(gid, 1)
end
function game.FRIENDCHATLIST(msg)
    if not friend(msg.fgid) then return refuse() end
    return { code = 0, chatList = letters[msg.fgid] or {} }
end
function game.FRIENDCHATTIME(msg) -- the player has read everything
    unread(msg.fgid, 0)
    return { code = 0 }
end
local replies = { "Ha! Tell me more.", "Right. I will bring the rope.", "You always say that.", "Then it is settled." }
local meanwhile_others = { "Are you there? I have found something odd in the dungeon.", "It has teeth.", "Never mind, we are friends now." }
function game.ADDFRIENDCHAT(msg)
    if not friend(msg.fgid) or msg.chatText == "" then return refuse() end
    push("FRIENDCHATONE", { chatInfo = write(msg.fgid, player.gid, msg.chatText) })
    push("ADDFRIENDCHAT", { code = 0 })
    wait(2)
    turn = turn + 1
    hear(msg.fgid, replies[turn % #replies + 1])
    hear(msg.fgid == 4002 and 4001 or 4002, meanwhile_others[(turn - 1) % #meanwhile_others + 1]) -- who never waits for a quiet moment
end

-- ---- What was said before the player came
local function remember()
    keep(message(recruits, 2101, "Dawn Watch takes everybody who checks in each day. We share what the mill brings!", { guildid = 301 }, 9000))
    keep(message(world, 4203, "Good morning! Who else has been up all night for the tower?", nil, 5400))
    keep(message(world, 4204, "Me. Floor 31, and then a door that bites.", nil, 5340))
    keep(message(recruits, 2201, "Silver Oak looks for two calm healers. Level 40 or more, tea provided.", { guildid = 302 }, 4000))
    keep(message(world, 4202, "Quelqu'un pour l'île ce soir ?", nil, 3100))
    keep(message(world, 4201, "Look who came out of the crystal today!", nil, 900))
    keep(message(world, 4201, "", shown(3001, 60, 2), 880))
    keep(message(recruits, 2301, "Night Ferry: small, young, never asleep.", { guildid = 303 }, 700))
    keep(message(guild, 2101, "The mill needs wood again. Who can spare some?", { guildid = 301 }, 2500))
    keep(message(guild, 2103, "I have put in twenty.", { guildid = 301 }, 2300))
    keep(message(guild, 2102, "Boss at eight tonight. Bring whoever hits hardest, and leave the cards to Tess.", { guildid = 301 }, 1200))
    if not friend(4001) then return end -- a newcomer has yet to meet them
    write(4001, 4001, "Are you coming to the island tonight?", nil, 7200)
    write(4001, player.gid, "If the boat is still afloat.", nil, 7100)
    write(4001, 4001, "It is. Mostly.", nil, 7000)
    write(4002, 4002, "We need a third one for the team arena.", { teamgid = 71 }, 3600)
end

-- ---- What others say by themselves, as long as the player is there
local chatter = { -- after how many seconds, and where
    { 20, world, 4204, "The marketplace has moonlight boots again. Two pairs, one of them is mine." },
    { 8, world, 4203, "Then I have the other one." },
    { 15, "friend", 4001, "The boat has sunk. Come anyway!" },
    { 20, world, 4202, "Bonne chance à tous !" },
    { 10, guild, 2104, "I am back. What did I miss?" },
    { 6, guild, 2102, "Everything, Bram." },
    { 30, world, 4201, "Has anybody beaten the island's boss without a healer?" },
    { 8, world, 4204, "Yes. Once. I do not want to talk about it." },
    { 40, recruits, 2201, "Silver Oak: still one place at the fire.", { guildid = 302 } },
    { 20, world, 4203, "New here: does the prophet tree really answer?" },
    { 9, world, 4201, "It does, but never what you asked." },
    { 30, world, 4202, "À demain, mes amis." },
}
local line = 0 -- they go on where they were when the player left
local function talk()
    local me = {}
    talker = me
    while true do
        local pause, where, gid, text, more = table.unpack(chatter[line % #chatter + 1])
        wait(line == #chatter and 3600 or pause) -- nobody says the same again so soon
        if talker ~= me then return end -- the player has come again
        line = line % #chatter + 1
        if where == "friend" then hear(gid, text)
        elseif where ~= guild or own_guild() == 301 then say(where, gid, text, more) end
    end
end
function game.CHATLIST()
    if #said == 0 then remember() end
    meanwhile(talk)
    return { type = -1, chatList = readable() }
end
on_enter("CHATLIST")

-- ---- Other languages
local in_english = {
    ["Quelqu'un pour l'île ce soir ?"] = "Anybody for the island tonight?", ["Bonne chance à tous !"] = "Good luck, everybody!",
    ["À demain, mes amis."] = "Until tomorrow, my friends.",
}
function launch.TRANSLATE(msg) return { code = 0, id = msg.id, ret = in_english[msg.str] or msg.str } end
