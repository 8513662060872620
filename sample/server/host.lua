-- What every answer may use. A file adds functions to `launch`, `login` or `game`, named after the request:
--
--     function game.CHANGE_NAME(msg)
--         player.name = msg.name
--         push("UPDATE_PLAYER_INFO", { name = msg.name })   -- the new state first
--         return { code = 0 }                               -- then the answer
--     end
--
-- It may also return refuse(), which tells the player what was missing when pay() or formation() failed, or refuse(code), the
-- code being that of the text that tells why; stay silent by returning nothing, wait(seconds), cut() the connection, cut(n) after
-- n more bytes, or send on byte by byte: bytewise(true).
--
-- A message may be made up: what it names need not be there, or be the player's. Check it before anything is given; pay() refuses less
-- than nothing and parts of a thing, and formation() whoever is not there.
--
--     meanwhile(function() ... end)    -- goes on beside the answers, and may wait, as other players do
--     on_enter("MAILLIST")             -- game.MAILLIST() is also sent when the player enters the city
--     every_second(function() … end)   -- from then on
--     every_day(function() … end)      -- when a new day begins, or the player comes back on another one; rest_of_day() tells how
--                                      -- many seconds are left of it
--     if not is_over(ready) then return refuse() end
--                                      -- for what the client counts down, which may end a second sooner there
--     after("CALLHERO", function(msg, answer) … end)
--                                      -- called once such a request was granted, before its answer is sent
--     on_deed(function(deed, times) … end)
--                                      -- when the player has done something that tasks count, see tasks.lua
--     on_newcomer(function() pets = {} end)
--                                      -- how that part of the world begins for a player who is new
--     on_return(function() … end)      -- when a remembered world is opened: the files and tables may have changed since
--     drop_unknown(pets, tables.PetBase)   -- then those in a list whose rows are gone, by their tabId
--     main.tabId = or_next(tables.MainTaskPre, main.tabId)   -- where the player stands then: there, or at what comes after it
--     tables.Item[8].Price             -- a row of the world's tables, by its id; fields that a row leaves out are nil
--     config.namecost                  -- one of the constants that the client is told, see config.lua
--     return reward({ code = 0 }, { [3] = 2, [1] = 500 })
--                                      -- gives two of item 3 and 500 gold, and names them as "idList" and "numList"
--     find(letters, "mailId", 7)       -- the first entry whose mailId is 7, and its place in the list; or nil
--     rank(players, "integral")        -- sorts a list by that number, the highest first, and writes each one's "ranknum" into it
--     copy(task, { state = 1 })        -- another table with the same fields, but for these
--
-- Whatever a file keeps in variables is remembered when the client is closed, see memory.lua. Only a table that was marked, as by
-- fleeting[report] = true, is gone then.

-- A message that nobody asked for, or an answer before the function is over.
function push(name, message, server)
    local id = ids[server or "game"][name]
    if not id then error("no message is called " .. tostring(name), 2) end
    if not is_closed(name) then send(id, in_players_words(name, message)) end
end
local reason -- the text that tells why the present request cannot be granted
function lack(code)
    reason = code
    return false
end
function refuse(code) return { code = code or reason or 1017 } end
wait = coroutine.yield
function find(list, key, value)
    for place, entry in ipairs(list) do
        if entry[key] == value then return entry, place end
    end
end
function rank(list, by)
    table.sort(list, function(a, b) return a[by] > b[by] end)
    for place, one in ipairs(list) do one.ranknum = place end
    return list
end
function copy(one, changes)
    local other = {}
    for key, value in pairs(one) do other[key] = value end
    for key, value in pairs(changes or {}) do other[key] = value end
    return other
end

function on_enter(name) entering[#entering + 1] = name end
function every_second(f) each_second[#each_second + 1] = f end
function every_day(f) each_day[#each_day + 1] = f end
function is_over(time) return now() + 1 >= time end
function rest_of_day() return time_left(0, 86400) end
function on_deed(f) each_deed[#each_deed + 1] = f end
function after(name, f)
    granted[name] = granted[name] or {}
    table.insert(granted[name], f)
end
function on_newcomer(begin) newcomer[#newcomer + 1] = begin end
function on_return(f) returning[#returning + 1] = f end
function drop_unknown(list, rows, key)
    key = key or "tabId"
    for place = #list, 1, -1 do
        if not rows[list[place][key]] then
            log("dropped from a remembered world, as its table has it no longer: " .. key .. " " .. tostring(list[place][key]))
            table.remove(list, place)
        end
    end
end
function or_next(rows, id, is_meant) -- the last one, where nothing comes after it
    if rows[id] then return id end
    local after, last
    for other, row in pairs(rows) do
        if not is_meant or is_meant(row) then
            if other > id then after = math.min(after or other, other) end
            last = math.max(last or other, other)
        end
    end
    return after or last
end
fleeting = setmetatable({}, { __mode = "k" }) -- tables that nobody has to remember

-- The seconds that are left of a season or the like, which begins again and again.
function time_left(first, length) return length - (now() - first) % length end

tables = setmetatable({}, {
    __index = function(all, name)
        local rows = {}
        for _, row in ipairs(read_table(name)) do rows[row._id] = row end
        all[name] = rows
        return rows
    end,
})

-- The keys that scramble a game connection: as the launch answer tells them, and changed on the way.
keys = { from_client = {}, to_client = {} }
for i = 1, 16 do
    keys.from_client[i] = (i * 37) % 255 + 1
    keys.to_client[i] = (i * 91) % 255 + 1
end
function connected(server)
    if server == "game" then use_keys(keys.from_client, keys.to_client) end
end
function change_keys(from_client, to_client)
    push("FIRST_CHANGE", { a1 = from_client, a2 = to_client })
    use_keys(from_client, to_client)
end

-- The worlds' time never runs back, as a clock does that is put right: the mines would take back what they have made.
local utc, latest, ahead = now, 0, 0
function now()
    local time = utc()
    ahead = time < latest and math.max(ahead, latest - time) or 0 -- a clock that was slow goes right again
    latest = time + ahead
    return latest
end
-- What a player reads goes by the player's own clock and calendar.
function date(time) return os.date("%Y-%m-%d", time - ahead) end
function time_of_day(time) return os.date("%H:%M", time - ahead) end

-- ---- The worlds of the players. One is played, the other waits as it was left: memory.lua tells how.
local playing, began -- an account: "newcomer" is a player who is new, all others are Iris, who has been here for long
local damaged -- what was known of the present one
function was_damaged() return damaged end
local servers
local function make(time) -- as it was at its beginning
    began = nil
    launch, login, game, gm = {}, {}, {}, {} -- what the files add to; the last are the testers' commands
    servers = { launch = launch, login = login, game = game }
    entering, each_second, each_day, each_deed, granted, newcomer, returning = {}, {}, {}, {}, {}, {}, {}
    of_host = of_host or copy(_G, { of_host = true }) -- all other global variables are of this world
    local clock = now
    function now() return time end
    math.randomseed(time)
    for _, file in ipairs(files) do
        local whole, mistake = xpcall(dofile, debug.traceback, file)
        if not whole then error(mistake, 0) end -- with the line that has led to it
    end
    for _, begin in ipairs(playing == "newcomer" and newcomer or {}) do begin() end
    now = clock
    math.randomseed()
    note_beginning()
    began = time
end
-- The text of a world runs as a program, and it may be somebody else's: nothing is in it but values that are put into tables.
local function holds_values(text)
    text = text:gsub("\\.", ""):gsub('"[^"]*"', "@"):gsub("=%(0/0%)", "=@"):gsub("p[+-]", "p"):gsub("%-?%d[%w.]*", "@")
    text = text:gsub("%a+", { ["true"] = "@", ["false"] = "@", gone = "@" }):gsub("[NT]%[@%]", "@")
    text = text:gsub("%[@%]=@,?", ""):gsub("put%(@,{}%)\n", ""):gsub(" latest = @,", "", 1):gsub(" ahead = @,", "", 1)
    return text:match("^return { began = @, changes = function%(put, N, T, @%)\n*end }$")
end
local function go_on_from(changes)
    change_again(changes)
    for _, f in ipairs(returning) do f() end
end
function begin(account, anew)
    playing, damaged = account, false
    local kept = not anew and read_world(account)
    if not kept then return make(now()) end
    local whole, time, happen = pcall(function()
        local past = load(assert(holds_values(kept) and kept), "=" .. account, "t", {})()
        assert(date(past.began // 1) and date((past.latest or 0) + (past.ahead or 0))) -- a calendar has them
        latest, ahead = math.max(latest, past.latest or 0), math.max(ahead, past.ahead or 0)
        return past.began // 1, past.changes
    end)
    make(whole and time or now())
    if whole then whole, time = xpcall(go_on_from, debug.traceback, happen) end
    if whole then return end
    log("the remembered world of " .. account .. " cannot be opened: " .. tostring(time))
    damaged = true
    write_world(account .. "-damaged", kept)
    make(now())
end
function keep()
    local happened = began and changes() -- else it begins when somebody first plays in it
    if not happened then return end
    write_world(playing, ("return { began = %d, latest = %d, ahead = %d, changes = %s }"):format(began, now(), ahead, happened))
end
function log_in(account)
    local new = account == "" and guides == 1 -- the login's button for a new player
    account = (new or account == "newcomer") and "newcomer" or "iris"
    if account == playing and not new then return end
    keep()
    leave_world()
    local last = new and read_world(account)
    if last then write_world(account .. os.date("-before-%Y-%m-%d-%H%M%S", now()), last) end
    begin(account, new)
end

local names = {}
local function name_of(server, id)
    if not names[server] then
        names[server] = {}
        for name, number in pairs(ids[server]) do names[server][number] = name end
    end
    return names[server][id]
end
function answer(server, msg)
    reason = nil
    local name = name_of(server, msg._id)
    local f = servers[server][name]
    if f then
        local result = f(msg)
        for _, f in ipairs(not (result and (result.code or 0) ~= 0) and granted[name] or {}) do f(msg, result or {}) end
        if result then send(msg._id, in_players_words(name, result)) end
    elseif server == "game" then
        send(msg._id, refuse()) -- nothing is known of it: the player is told, and nothing waits
    end
end
