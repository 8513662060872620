-- The player's letters: some are from the system and may contain items, others are from players.

-- Types and states of letters. A letter is `emptied` if it contains no items, or once the player has collected them.
local from_system, from_player = 0, 1
local unread, read, emptied = 0, 1, 2

local hour = 3600
local max_letters = 1000 -- the number is limited, as all letters are sent in a single message
local letters = {}
local last = 0 -- id of the latest letter

-- Adds a letter to the list. Optional fields: `age` in seconds, `items` as a list of { item, count }, and `hero`, whose name
-- replaces "[heroid]" in the text.
local function add_letter(letter)
    last = last + 1
    local time = now() - (letter.age or 0)
    local ids = {}
    local counts = {}
    for index, item in ipairs(letter.items or {}) do
        ids[index] = item[1]
        counts[index] = item[2]
    end
    letters[#letters + 1] = {
        mailId = last, tabId = 0, mailType = letter.type, state = unread, time = time, createTime = date(time),
        mailFrom = letter.from, mailTitle = letter.title, mailContex = letter.text, param = letter.hero or 0,
        itemId = ids, itemNum = counts,
    }
    if #letters > max_letters then table.remove(letters, 1) end
end

add_letter { title = "Welcome!", type = from_system, from = "The Council", age = hour,
             items = { { GOLD, 10000 }, { DIAMONDS, 100 }, { PLAIN_SCROLL, 3 } },
             text = "The gates of the city stand open to you. Take this for the road ahead, and look after your heroes." }
add_letter { title = "A hero has asked for you", type = from_system, from = "The Innkeeper", age = 24 * hour,
             items = { { PET_FOOD, 10 } },
             text = "[heroid] was seen at the tavern, asking who leads the bravest team in town.", hero = 2001 }
add_letter { title = "Repairs", type = from_system, from = "The Council", age = 7 * 24 * hour,
             text = "The bridge is whole again. Thank you for your patience." }
add_letter { title = "Hello", type = from_player, from = "Willow", age = 2 * hour,
             text = "Shall we fight the island's boss together tonight?" }

on_newcomer(function() letters = { letters[1] } end)

-- Sends a letter from the system. The player must be online.
function send_letter(title, text, from, items)
    add_letter { title = title, type = from_system, from = from, text = text, items = items }
    push("MAILONE", { mailInfo = letters[#letters] })
end

function game.MAILLIST() return { mailList = letters } end
on_enter("MAILLIST")

function game.MAILREAD(msg)
    local letter = find(letters, "mailId", msg.mailId)
    if not letter then return refuse() end
    if letter.state == unread then letter.state = #letter.itemId > 0 and read or emptied end
    push("MAILONE", { mailInfo = letter })
    return { code = 0, mailId = msg.mailId }
end

-- ---- Collecting items
local function take_items(from) -- gives the player the items of these letters, and returns the response
    local won = {}
    for _, letter in ipairs(from) do
        for index, item in ipairs(letter.itemId) do won[item] = (won[item] or 0) + letter.itemNum[index] end
        letter.state = emptied
        push("MAILONE", { mailInfo = letter })
    end
    local got = reward({}, won)
    return { code = 0, itemId = got.idList, itemNum = got.numList }
end

function game.MAILRECEIVE(msg)
    local letter = find(letters, "mailId", msg.mailId)
    if not letter or letter.state ~= read then return refuse() end
    return take_items { letter }
end

function game.MAILALLREC(msg)
    local chosen = {}
    for _, letter in ipairs(letters) do
        if letter.mailType == msg.mailType and letter.state ~= emptied then chosen[#chosen + 1] = letter end
    end
    if #chosen == 0 then return refuse(5541) end -- there is nothing to collect
    return take_items(chosen)
end

-- ---- Deleting letters
function game.MAILDEL(msg)
    local letter, index = find(letters, "mailId", msg.mailId)
    if not letter or letter.state ~= emptied then return refuse() end
    table.remove(letters, index)
    return { code = 0, mailId = msg.mailId }
end

function game.MAILALLDEL(msg)
    local kept = {}
    for _, letter in ipairs(letters) do
        if letter.mailType ~= msg.mailType or letter.state ~= emptied then kept[#kept + 1] = letter end
    end
    letters = kept
    push("MAILLIST", game.MAILLIST())
    return { code = 0 }
end
