-- The chat of the world, of guilds, of guilds that look for members, and between friends. Simulated players respond to the
-- player, and also write on their own. All messages are sent to the client, including those by the player.

local world, guild, recruits = 0, 1, 2 -- the public channels

local function own_guild() return game.GUILDPLAYERINFO().guildInfo.baseinfo.guildgid end

-- Returns a message by this player, with additional fields. `ago`: how many seconds before now it was written.
local function message(channel, gid, text, fields, ago)
    local sender = game.InquirePlayer({ gid = gid, type = 0 }).info
    local chat_message = {
        gid = gid, name = sender.name, level = sender.level, vip = sender.vip, headId = sender.headId,
        type = channel, guildid = 0, textType = 0, chatText = text, time = time_of_day(now() - (ago or 0)),
    }
    local hides_vip = player.chatVipShow == 1
    if gid == player.gid and not hides_vip then chat_message.vip = player.vip end
    return copy(chat_message, fields)
end

local function hero_fields(tabId, level, grade) -- returns the fields of a message that shows a hero
    local hero = { tabId = tabId, level = level, gradeLevel = grade, equipList = {} }
    calculate_attributes(hero)
    local attr = {}
    for attribute = HEALTH, SPEED do attr[attribute] = math.floor(hero.attr[attribute]) end
    local info = { tabId = tabId, level = level, glevel = grade, power = math.floor(hero.power), attr = attr }
    return { textType = 1, heroInfo = info }
end

local function is_text(value) return type(value) == "string" and value ~= "" end

-- ---- Public channels
local said = {} -- the latest messages, oldest first
local max_messages = 200

local function store(chat_message)
    said[#said + 1] = chat_message
    if #said > max_messages then table.remove(said, 1) end
end

local function send_message(channel, gid, text, fields)
    local chat_message = message(channel, gid, text, fields)
    if channel == guild then chat_message.guildid = own_guild() end
    store(chat_message)
    push("CHATONE", { chatInfo = chat_message })
end

function recruit(guildid, text) send_message(recruits, player.gid, text, { guildid = guildid }) end

local function visible_messages(channel)
    local list = {}
    local own = own_guild()
    for _, chat_message in ipairs(said) do
        local is_wanted = not channel or chat_message.type == channel
        local is_visible = chat_message.type ~= guild or chat_message.guildid == own
        if is_wanted and is_visible then list[#list + 1] = chat_message end
    end
    return list
end

function guild_chat() return { type = guild, chatList = visible_messages(guild) } end

local answers = {
    [world] = {
        { 4201, "Well said, {name}." }, { 4204, "I was about to write the same." },
        { 4203, "{name}, is that you from the arena?" },
    },
    [guild] = { { 2102, "Aye, {name}!" }, { 2103, "Count me in." }, { 2101, "Good to have you here, {name}." } },
}

local turn = 0 -- selects the next answer

local function reply(channel)
    turn = turn % 3 + 1
    local gid, template = table.unpack(answers[channel][turn])
    local text = template:gsub("{name}", { ["{name}"] = player.name })
    if channel == world or own_guild() == dawn_watch().gid then send_message(channel, gid, text) end
end

function game.ADDCHAT(msg)
    if not is_text(msg.chatText) or not answers[msg.type] then return refuse(1077) end -- the text is empty
    if msg.type == guild and own_guild() == 0 then return refuse(337) end -- the player has no guild
    send_message(msg.type, player.gid, msg.chatText)
    push("ADDCHAT", { code = 0 })
    wait(3)
    reply(msg.type)
end

function game.CHATSHAREHERO(msg)
    local hero = find_hero(msg.heroId)
    if not hero then return refuse() end
    if msg.type == guild and own_guild() == 0 then return refuse(337) end -- the player has no guild
    send_message(msg.type, player.gid, "", hero_fields(hero.tabId, hero.level, hero.gradeLevel))
    return { code = 0 }
end

function game.CHATVIPSHOW(msg)
    if not is_flag(msg.chatVipShow) then return refuse() end
    set_player("chatVipShow", msg.chatVipShow)
    return { code = 0 }
end

-- ---- Private messages
local letters = {} -- a list of messages for each friend

local function add_private_message(friend_gid, gid, text, fields, ago) -- `gid` is the writer's: the friend or the player
    local letter = message(nil, gid, text, fields, ago)
    letter.fgid = friend_gid
    letter.teamgid = letter.teamgid or 0
    letters[friend_gid] = letters[friend_gid] or {}
    table.insert(letters[friend_gid], letter)
    if #letters[friend_gid] > max_messages then table.remove(letters[friend_gid], 1) end
    return letter
end

local function set_unread(gid, point) -- 1 shows a red point at the friend, 0 hides it
    local sender = friend(gid)
    if not sender or sender.chatpoint == point then return end
    sender.chatpoint = point
    push("FRIENDUPDATE", sender)
end

local function receive_private_message(gid, text)
    if not friend(gid) then return end
    local conversation = letters[gid] or {}
    local latest = conversation[#conversation]
    if latest and latest.chatText == text then return end -- do not repeat a message that the player has not answered
    push("FRIENDCHATONE", { chatInfo = add_private_message(gid, gid, text) })
    set_unread(gid, 1)
end

function game.FRIENDCHATLIST(msg)
    if not friend(msg.fgid) then return refuse() end
    return { code = 0, chatList = letters[msg.fgid] or {} }
end

function game.FRIENDCHATTIME(msg) -- marks all messages of a friend as read
    set_unread(msg.fgid, 0)
    return { code = 0 }
end

local replies = { "Ha! Tell me more.", "Right. I will bring the rope.", "You always say that.", "Then it is settled." }
local texts_of_another = { -- messages from another friend, who writes as well
    "Are you there? I have found something odd in the dungeon.", "It has teeth.", "Never mind, we are friends now.",
}

function game.ADDFRIENDCHAT(msg)
    if not friend(msg.fgid) or not is_text(msg.chatText) then return refuse() end
    push("FRIENDCHATONE", { chatInfo = add_private_message(msg.fgid, player.gid, msg.chatText) })
    push("ADDFRIENDCHAT", { code = 0 })
    wait(2)
    turn = turn + 1
    receive_private_message(msg.fgid, replies[turn % #replies + 1])
    local another = msg.fgid == 4002 and 4001 or 4002
    receive_private_message(another, texts_of_another[(turn - 1) % #texts_of_another + 1])
end

-- ---- Messages from before the world began
local function add_history()
    local function write(channel, gid, ago, text, fields) store(message(channel, gid, text, fields, ago)) end
    write(recruits, 2101, 9000, "Dawn Watch takes everybody who checks in each day. We share what the mill brings!",
          { guildid = 301 })
    write(world, 4203, 5400, "Good morning! Who else has been up all night for the tower?")
    write(world, 4204, 5340, "Me. Floor 31, and then a door that bites.")
    write(recruits, 2201, 4000, "Silver Oak looks for two calm healers. Level 40 or more, tea provided.", { guildid = 302 })
    write(world, 4202, 3100, "Quelqu'un pour l'île ce soir ?")
    write(world, 4201, 900, "Look who came out of the crystal today!")
    write(world, 4201, 880, "", hero_fields(3001, 60, 2))
    write(recruits, 2301, 700, "Night Ferry: small, young, never asleep.", { guildid = 303 })
    write(guild, 2101, 2500, "The mill needs wood again. Who can spare some?", { guildid = 301 })
    write(guild, 2103, 2300, "I have put in twenty.", { guildid = 301 })
    write(guild, 2102, 1200, "Boss at eight tonight. Bring whoever hits hardest, and leave the cards to Tess.",
          { guildid = 301 })
    if not friend(4001) then return end -- a new player has no friends yet
    add_private_message(4001, 4001, "Are you coming to the island tonight?", nil, 7200)
    add_private_message(4001, player.gid, "If the boat is still afloat.", nil, 7100)
    add_private_message(4001, 4001, "It is. Mostly.", nil, 7000)
    add_private_message(4002, 4002, "We need a third one for the team arena.", { teamgid = 71 }, 3600)
end

-- ---- Messages by others while the player is online
local chatter = { -- delay in seconds, channel, sender, text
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

local line = 0 -- index of the last sent message, also after a restart

local function talk()
    local this_talk = {}
    talker = this_talk
    while true do
        local delay, channel, gid, text, fields = table.unpack(chatter[line % #chatter + 1])
        wait(line == #chatter and 3600 or delay) -- wait longer before the messages repeat
        if talker ~= this_talk then return end -- the player has logged in again, which has started another talk()
        line = line % #chatter + 1
        if channel == "friend" then
            receive_private_message(gid, text)
        elseif channel ~= guild or own_guild() == dawn_watch().gid then
            send_message(channel, gid, text, fields)
        end
    end
end

function game.CHATLIST()
    if #said == 0 then add_history() end
    meanwhile(talk)
    return { type = -1, chatList = visible_messages() }
end
on_enter("CHATLIST")

-- ---- Translation
local in_english = {
    ["Quelqu'un pour l'île ce soir ?"] = "Anybody for the island tonight?", ["Bonne chance à tous !"] = "Good luck, everybody!",
    ["À demain, mes amis."] = "Until tomorrow, my friends.",
}

function launch.TRANSLATE(msg) return { code = 0, id = msg.id, ret = in_english[msg.str] or msg.str } end
