-- The player's mail: letters from the system, which may contain items, and from other players.

local letters, last, hour, max_letters = {}, 0, 3600, 1000 -- the number is limited, as all letters are sent in a single message
local function write(kind, title, text, from, age, items, param)
    last = last + 1
    local ids, counts = {}, {}
    for index, item in ipairs(items or {}) do ids[index], counts[index] = item[1], item[2] end
    letters[#letters + 1] = {
        mailId = last, tabId = 0, createTime = date(now() - age), time = now() - age, state = 0, mailType = kind, itemId = ids, itemNum = counts,
        mailFrom = from, mailTitle = title, mailContex = text, param = param or 0,
    }
    if #letters > max_letters then table.remove(letters, 1) end
end
write(0, "Welcome!", "The gates of the city stand open to you. Take this for the road ahead, and look after your heroes.", "The Council", hour,
    { { 1, 10000 }, { 2, 100 }, { 8, 3 } })
write(0, "A hero has asked for you", "[heroid] was seen at the tavern, asking who leads the bravest team in town.", "The Innkeeper", 24 * hour,
    { { 24, 10 } }, 2001)
write(0, "Repairs", "The bridge is whole again. Thank you for your patience.", "The Council", 7 * 24 * hour)
write(1, "Hello", "Shall we fight the island's boss together tonight?", "Willow", 2 * hour)

on_newcomer(function() letters = { letters[1] } end)

function send_letter(title, text, from, items) -- requires that the player is online
    write(0, title, text, from, 0, items)
    push("MAILONE", { mailInfo = letters[#letters] })
end

local function take_items(letter, won)
    for index, item in ipairs(letter.itemId) do won[item] = (won[item] or 0) + letter.itemNum[index] end
    letter.state = 2
    push("MAILONE", { mailInfo = letter })
end
local function gains(won)
    local got = reward({}, won)
    return { code = 0, itemId = got.idList, itemNum = got.numList }
end

function game.MAILLIST() return { mailList = letters } end
on_enter("MAILLIST")
function game.MAILREAD(msg)
    local letter = find(letters, "mailId", msg.mailId)
    if not letter then return refuse() end
    letter.state = math.max(letter.state, #letter.itemId > 0 and 1 or 2)
    push("MAILONE", { mailInfo = letter })
    return { code = 0, mailId = msg.mailId }
end
function game.MAILRECEIVE(msg)
    local letter, won = find(letters, "mailId", msg.mailId), {}
    if not letter or letter.state ~= 1 then return refuse() end
    take_items(letter, won)
    return gains(won)
end
function game.MAILDEL(msg)
    local letter, place = find(letters, "mailId", msg.mailId)
    if not letter or letter.state ~= 2 then return refuse() end
    table.remove(letters, place)
    return { code = 0, mailId = msg.mailId }
end
function game.MAILALLREC(msg)
    local won, found = {}, false
    for _, letter in ipairs(letters) do
        if letter.mailType == msg.mailType and letter.state ~= 2 then
            found = true
            take_items(letter, won)
        end
    end
    return found and gains(won) or refuse(5541)
end
function game.MAILALLDEL(msg)
    local kept = {}
    for _, letter in ipairs(letters) do
        if letter.mailType ~= msg.mailType or letter.state ~= 2 then kept[#kept + 1] = letter end
    end
    letters = kept
    push("MAILLIST", game.MAILLIST())
    return { code = 0 }
end
